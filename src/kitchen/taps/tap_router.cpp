/*
 * A tap becomes the steps of its thing's row, looked up by the node's name in its restaurant's
 * table. Tables are registered in one map by restaurant number, and attachRouter gives a node the
 * router kept there together with a pointer to the table. A press asks the row's tellers what it
 * could bring about, then either runs the steps at once or leaves a routine to run them later. A
 * release goes another way: it counts quick taps, which throw food out.
 */
#include "kitchen/taps/tap_router.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "kitchen/kitchen_builder.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/stations/heat_fryer.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/station.h"
#include "kitchen/taps/cook_speed.h"

const TapRow* TapTable::find(std::string_view thing) const {
    auto row = std::ranges::find_if(
        rows, [&](const TapRow& row) { return std::ranges::find(row.things, thing) != row.things.end(); });
    return row == rows.end() ? nullptr : &*row;
}

void TapRouter::onStart() {
    ThisObjectName = node().name;
    AutoMachineScript = node().above<AutoMachine>();
    NonAutoScript = node().above<NonAutoItemScript>();
    // Has to come last but one, or later: it compares ThisObjectName and reads the slots of
    // NonAutoScript, both set above.
    uncoverBoughtSlots();
    followCookTime(node(), taps->restaurant);
}

// Ovens and grills come with covers over their second and third slot.
void TapRouter::uncoverBoughtSlots() {
    uncoverBoughtSlot("OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite");
    uncoverBoughtSlot("GrillUnlockTwoSprite", "GrillUnlockThreeSprite");
}

void TapRouter::uncoverBoughtSlot(std::string_view secondCover, std::string_view thirdCover, size_t second) {
    if (ThisObjectName != secondCover && ThisObjectName != thirdCover) return;
    auto& slots = NonAutoScript->FryerForUnlock;
    // Slots count from 0, so by default the second is index 1 and the third index 2. An active
    // third slot hides both covers, an active second only its own.
    auto bought = [&](size_t slot) { return slot < slots.size() && slots[slot]->active(); };
    if (bought(second + 1) || (ThisObjectName == secondCover && bought(second))) node().setActive(false);
}

Node& TapRouter::thing(std::string_view name) const {
    if (Node* found = node().above<Food_Container_For_Hint>()->node().findBelow(name)) return *found;
    throw std::runtime_error("there is no '" + std::string(name) + "', which a tap on '" + node().name + "' needs");
}

kitchen::Station& TapRouter::station(std::string_view name) const {
    // An unknown name leaves `from` null and ends in the throw below, as does a thing without a
    // station above it.
    Node* from = name.empty() ? &node() : thing("Stations").find(name);
    if (auto* station = from ? from->above<kitchen::Station>() : nullptr) return *station;
    throw std::runtime_error("'" + node().name + "' finds no station '" + std::string(name) + "'");
}

void TapRouter::perform(const TapSteps& steps) {
    for (const TapStep& step : steps) step.run(*this);
}

// No tap gets lost because something flies.
void TapRouter::onPress(Vec2) {
    if (timeScale() == 0 || !isInteractable) return;
    ItemClickedOnce();
    if (!waitsForLanding()) return act();
    kitchen::play("CommonTap");
    PlayItemClickEffect();
    // One routine is enough: three presses during the wait give sound and effect three times, but
    // the steps run once.
    if (!waiting_.running()) waiting_ = run(actOnceLanded());
}

bool TapRouter::waitsForLanding() {
    Deeds deeds;
    if (const TapRow* row = taps->find(ThisObjectName))
        for (const TapStep& step : row->steps)
            if (step.tell) step.tell(*this, deeds);
    // If the row tells no deeds, any_of is false and the tap acts at once.
    return std::ranges::none_of(deeds, &Deed::isPossible) && std::ranges::any_of(deeds, &Deed::waitsForLanding);
}

Routine TapRouter::actOnceLanded() {
    // The wait also ends when nothing is left to land, and act() then gives the usual refusal.
    co_await until([this] { return !waitsForLanding(); });
    co_await nextFrame();  // the place shows by then that it is empty
    co_await nextFrame();
    if (isInteractable) act();
}

void TapRouter::act() {
    // Set before the steps run, because one of them may clear it through noEffectNow().
    effectWanted_ = taps->effectAfterEveryTap;
    if (const TapRow* row = taps->find(ThisObjectName)) perform(row->steps);
    if (effectWanted_) PlayItemClickEffect();
}

void TapRouter::PlayItemClickEffect() {
    if (CommanClickAnimator) CommanClickAnimator->play("ClickAnimation");
}

void TapRouter::OnClick() {
    if (timeScale() != 0 && mouseClicks.complete()) CheckMouseDoubleClick();
}

void TapRouter::CheckMouseDoubleClick() {
    // A cook timer below the node is the sign that there is food to throw away.
    if (!isInteractable || !node().below<CookTimerScript>()) return;
    if (auto* fryer = node().above<NonAutoFryerController>())
        fryer->RemoveToDustbinStoveItems(node());
    else if (NonAutoItemScript::instance)
        NonAutoItemScript::instance->RemoveToDustbinStoveItems(node(), [this] { MultipleClicked(); });
}

// ------------------------------------------------------------------ Each restaurant's taps

struct Known {
    TapTable table;
    std::function<TapRouter&(Node&)> attach;
};
static std::map<int, Known>& known() {
    // Made on first use, so tables registered during static initialisation find it ready in
    // whatever order they come.
    static std::map<int, Known> all;
    return all;
}
static const Known& knownOf(int restaurant) {
    auto found = known().find(restaurant);
    if (found != known().end()) return found->second;
    throw std::runtime_error("nobody has told the taps of restaurant " + std::to_string(restaurant));
}

RestaurantTaps::RestaurantTaps(int restaurant, TapTable table, std::function<TapRouter&(Node&)> attach) {
    table.restaurant = restaurant;
    known()[restaurant] = {std::move(table), std::move(attach)};
    TemplateDefinition("TruckSpawner/" + std::to_string(restaurant),
                       [restaurant](Node& node) { kitchen::build(node, restaurant); });
}

std::vector<int> restaurantsWithTaps() {
    std::vector<int> numbers;
    for (auto& [number, taps] : known()) numbers.push_back(number);
    return numbers;
}

const TapTable& tapsOf(int restaurant) { return knownOf(restaurant).table; }

TapRouter& attachRouter(Node& thing, int restaurant) {
    TapRouter& router = knownOf(restaurant).attach(thing);
    // A map keeps its entries in place, so this pointer stays good while other restaurants are
    // added.
    router.taps = &tapsOf(restaurant);
    return router;
}
