/*
 * Turns taps on kitchen things into the steps that their restaurant's table tells. Each
 * RestaurantTaps object files its table and a way to attach the right router class under the
 * restaurant's number; attachRouter later gives a thing its router and points it at that table. A
 * press looks up the thing's name and runs the steps of its row in order, while releases are
 * counted apart from that to notice quick taps. The functions in tap build the steps, which reach
 * the station or machine through the router.
 */
#include "restaurants/tap_router.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "kitchen/kitchen_builder.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/station.h"
#include "restaurants/cook_speed.h"

const TapRow* TapTable::find(std::string_view thing) const {
    // The first row that names the thing wins, so a second row for the same name would never run.
    auto row = std::ranges::find_if(
        rows, [&](const TapRow& row) { return std::ranges::find(row.things, thing) != row.things.end(); });
    return row == rows.end() ? nullptr : &*row;
}

void TapRouter::onStart() {
    ThisObjectName = node().name;
    AutoMachineScript = node().above<AutoMachine>();
    NonAutoScript = node().above<NonAutoItemScript>();
    // Needs the name and the station that are set above.
    uncoverBoughtSlot();
    followCookTime(node(), taps->restaurant);
}

// Ovens and grills come with covers over their second and third slot.
void TapRouter::uncoverBoughtSlot() {
    bool second = ThisObjectName == "OvenTwoUnlockedSprite" || ThisObjectName == "GrillUnlockTwoSprite";
    bool third = ThisObjectName == "OvenThreeUnlockedSprite" || ThisObjectName == "GrillUnlockThreeSprite";
    if (!second && !third) return;
    auto& slots = NonAutoScript->FryerForUnlock;
    auto bought = [&](size_t slot) { return slot < slots.size() && slots[slot]->active(); };
    // Slots count from 0. If slot 2 is active, both covers go; if only slot 1 is, the second
    // slot's cover goes and the third's stays.
    if (bought(2) || (second && bought(1))) node().setActive(false);
}

void TapRouter::onPress(Vec2) {
    if (timeScale() == 0 || !isInteractable) return;
    ItemClickedOnce();
    // Set anew for each press and read after the last step, so noClickEffect() works anywhere in a
    // row and only for that press.
    effectWanted_ = taps->effectAfterEveryTap;
    if (const TapRow* row = taps->find(ThisObjectName))
        for (const TapStep& step : row->steps) step.run(*this);
    if (effectWanted_) PlayItemClickEffect();
}

void TapRouter::PlayItemClickEffect() {
    if (CommanClickAnimator) CommanClickAnimator->play("ClickAnimation");
}

void TapRouter::OnClick() {
    if (timeScale() == 0) return;
    ++mouseClicks;
    // Only the first tap of a series starts the wait; the later ones just raise the count.
    if (std::exchange(mouseClicksStarted, true)) return;
    after(MoveToDustbinTouchMode::NextTouchTime, [this] { CheckMouseDoubleClick(); });
}

void TapRouter::CheckMouseDoubleClick() {
    bool quick = mouseClicks >= MoveToDustbinTouchMode::TouchCount;
    // Cleared before anything is thrown away, so the next tap begins a new series.
    mouseClicksStarted = false;
    mouseClicks = 0;
    // Only things with a cook timer below them can be emptied this way.
    if (quick && isInteractable && node().below<CookTimerScript>() && NonAutoItemScript::instance)
        NonAutoItemScript::instance->RemoveToDustbinStoveItems(node(), [this] { MultipleClicked(); });
}

// ------------------------------------------------------------------ Each restaurant's taps

struct Known {
    TapTable table;
    std::function<TapRouter&(Node&)> attach;
};
static std::map<int, Known>& known() {
    // Built at the first call, because static objects of other source files register here and
    // their order of construction is not fixed.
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
    // Telling the same number twice replaces the earlier table.
    known()[restaurant] = {std::move(table), std::move(attach)};
    TemplateDefinition("TruckSpawner/" + std::to_string(restaurant),
                       [restaurant](Node& node) { kitchen::build(node, restaurant); });
}

// The reference stays good while other restaurants are added, since a std::map does not move its
// entries; routers keep it as a pointer.
const TapTable& tapsOf(int restaurant) { return knownOf(restaurant).table; }

TapRouter& attachRouter(Node& thing, int restaurant) {
    TapRouter& router = knownOf(restaurant).attach(thing);
    // onStart reads taps->restaurant, so this must be set before it runs.
    router.taps = &tapsOf(restaurant);
    return router;
}

// ------------------------------------------------------------------ The words of the tables

namespace tap {

// Null for a thing without children, as child(0) would not exist.
static Node* firstChild(TapRouter& router) { return router.node().childCount() ? &router.node().child(0) : nullptr; }

TapStep sound(std::string clip) {
    return {[clip](TapRouter&) { kitchen::play(clip); }};
}
TapStep clickEffect() {
    return {[](TapRouter& router) { router.PlayItemClickEffect(); }};
}
TapStep noClickEffect() {
    return {[](TapRouter& router) { router.noEffectNow(); }};
}
TapStep invalidTap() {
    return {[](TapRouter& router) { kitchen::invalidTap(&router.node()); }};
}
TapStep toFryer() {
    return {[](TapRouter& router) { router.NonAutoScript->ItemOnFryer(firstChild(router)); }, {"Idle"}};
}
TapStep toPlate(std::string freePlate) {
    return {[freePlate](TapRouter& router) { router.NonAutoScript->ItemOnPlate(router.node(), freePlate); },
            {freePlate, "RawItemOnPlate"}};
}
TapStep topping(std::string topping, std::string only, std::string final) {
    return {[=](TapRouter& router) { router.NonAutoScript->AddStartTopings(topping, only, final, &router.node()); },
            {topping}};
}
TapStep startMachine() {
    return {[](TapRouter& router) { router.AutoMachineScript->SpawnTimer(); }};
}

TapStep whenIdle(std::vector<TapStep> steps, std::vector<TapStep> busy) {
    return {[=](TapRouter& router) {
        // Asked once before the steps, so a step that starts the machine does not switch to the
        // other list halfway.
        bool idle = router.AutoMachineScript->MachineAnim->in("Idle");
        for (const TapStep& step : idle ? steps : busy) step.run(router);
    }};
}

}  // namespace tap
