/*
 * Carries out the player's taps at a station worked by hand. Raw food takes a free stove and gets
 * a clock, cooked food moves to a free plate, and toppings then change the dish there. Each step
 * first looks for a stove or plate in a fitting state and refuses the tap if there is none.
 */
#include "kitchen/stations/manual_station.h"

#include <algorithm>

#include "kitchen/kitchen_items.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/station.h"

void NonAutoItemScript::SetOnOffUpgrades() {
    // Stoves and plates are bought apart, and a row without its data is left as it is.
    if (CookingMachineData) kitchen::switchOn(FryerForUnlock, CookingMachineData->TotalServing);
    if (CookingPlatesData) kitchen::switchOn(PlatesForUnlock, CookingPlatesData->TotalServing);
}

bool NonAutoItemScript::ItemOnFryer(Node* invalidTap) {
    Animator* stove = freeStove();
    if (!stove) return kitchen::invalidTap(invalidTap), false;
    fry(*stove, "Frying");
    return true;
}

void NonAutoItemScript::SpawnTimer(Node& holder) {
    // The old clock goes first, so that a holder does not collect them.
    if (holder.childCount() > 0) holder.child(0).destroy();
    if (auto* timer = CookTimerScript::Spawn(holder, CookingMachineData.get())) Timer = timer->node();
}

void NonAutoItemScript::ItemOnPlate(Node& stove, std::string_view freePlate) {
    kitchen::play("CommonTap");
    // A node that is none of the stoves leaves the last `TempFryer` in place, and the food is
    // taken from there.
    if (std::ranges::any_of(Fryers, [&](auto& fryer) { return fryer && &fryer->node() == &stove; })) TempFryer = stove;
    auto* timer = TempFryer ? TempFryer->below<CookTimerScript>() : nullptr;
    if (!timer) return kitchen::play("common_empty_tap");
    // Food is ready between two moments: its clock has gone on to the burning stage, but has not
    // yet run out. Raw and burnt food stay on the stove.
    bool ready = timer->CookState == CookTimerScript::Burn && !timer->IsBurned;
    if (Animator* plate = ready ? kitchen::firstIn(Plates, freePlate) : nullptr) {
        // The stove is free again, the plate takes the code of the raw dish, and the clock goes
        // last, so food cannot be taken twice.
        TempFryer->need<Animator>().play("Idle");
        kitchen::become(*plate, "RawItemOnPlate", RawItemCode);
        PlaySound(MainItemInPlateSound);
        timer->node().destroy();
        return;
    }
    // Reached when the food is not ready or no plate is free; nothing has moved by then.
    if (auto* animator = stove.parent()->get<Animator>()) animator->play("ClickAnimation");
    kitchen::invalidTap(&stove);
}

bool NonAutoItemScript::AddStartTopings(std::string_view topping, std::string_view only, std::string_view final,
                                        Node* tapped) {
    bool done = add(kitchen::oneOfTwo(topping, only, final));
    if (!done) kitchen::invalidTap(tapped);
    return done;
}

bool NonAutoItemScript::ThreeToppings(std::string_view topping, std::string_view only, std::string_view withLower,
                                      std::string_view withHigher, std::string_view final, Node* tapped) {
    return addOrRefuse(kitchen::oneOfThree(topping, only, withLower, withHigher, final), tapped);
}

bool NonAutoItemScript::CanPutOnFryer() const { return freeStove(); }
bool NonAutoItemScript::CanServeOnPlate(std::string_view state) const { return kitchen::firstIn(Plates, state); }

void NonAutoItemScript::RemoveToDustbinStoveItems(Node& stove, const std::function<void()>& thrown) {
    auto* timer = stove.below<CookTimerScript>();
    if (!timer || !timer->IsBurned) return;
    // The callback runs only if the throw was accepted, and may be empty.
    if (kitchen::throwAway(stove) && thrown) thrown();
}

void NonAutoItemScript::RemoveToDestbin(Node& plate) {
    if (!plate.need<Animator>().in("Idle")) kitchen::throwDishAway(plate);
}

void NonAutoItemScript::OnTutorial_AddItemInPlate(std::string_view state, std::string_view code) {
    // Needs at least one plate; at() throws on an empty list.
    Animator& plate = *Plates.at(0);
    plate.play(state, 1);
    // Sets the name by hand, since the state alone would not tell serving which dish this is.
    plate.node().name = code;
}
