#include "kitchen/stations/manual_station.h"

#include <algorithm>

#include "kitchen/kitchen_items.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/station.h"
#include "level/game_controller.h"

void NonAutoItemScript::SetOnOffUpgrades() {
    if (CookingMachineData) kitchen::switchOn(FryerForUnlock, CookingMachineData->TotalServing);
    if (CookingPlatesData) kitchen::switchOn(PlatesForUnlock, CookingPlatesData->TotalServing);
}

bool NonAutoItemScript::ItemOnFryer(Node* invalidTap) {
    Animator* stove = kitchen::firstIn(Fryers, "Idle");
    if (!stove) return kitchen::invalidTap(invalidTap), false;
    PlaySound(FryerSound);
    SpawnTimer(*TimerHolder.at(std::ranges::find(Fryers, stove) - Fryers.begin()));
    stove->play("Frying");
    stove->speed = GameController::instance && GameController::instance->InstaCookBooster ? 500 : 1;
    return true;
}

void NonAutoItemScript::SpawnTimer(Node& holder) {
    if (holder.childCount() > 0) holder.child(0).destroy();
    if (auto* timer = CookTimerScript::Spawn(holder, CookingMachineData.get())) Timer = timer->node();
}

void NonAutoItemScript::ItemOnPlate(Node& stove, std::string_view freePlate) {
    kitchen::play("CommonTap");
    if (std::ranges::any_of(Fryers, [&](auto& fryer) { return fryer && &fryer->node() == &stove; })) TempFryer = stove;
    auto* timer = TempFryer ? TempFryer->below<CookTimerScript>() : nullptr;
    if (!timer) return kitchen::play("common_empty_tap");
    bool ready = timer->CookState == CookTimerScript::Burn && !timer->IsBurned;
    if (Animator* plate = ready ? kitchen::firstIn(Plates, freePlate) : nullptr) {
        TempFryer->need<Animator>().play("Idle");
        kitchen::become(*plate, "RawItemOnPlate", RawItemCode);
        PlaySound(MainItemInPlateSound);
        timer->node().destroy();
        return;
    }
    if (auto* animator = stove.parent()->get<Animator>()) animator->play("ClickAnimation");
    kitchen::invalidTap(&stove);
}

bool NonAutoItemScript::AddStartTopings(std::string_view topping, std::string_view only, std::string_view final,
                                        Node* tapped) {
    if (!kitchen::add(kitchen::TwoToppings{topping, only, final}, Plates, "RawItemOnPlate"))
        return kitchen::invalidTap(tapped), false;
    kitchen::playTopping(topping, Topping1Sound, Topping2Sound);
    return true;
}

bool NonAutoItemScript::AddOptionalToppings(std::string_view topping, std::string_view only, std::string_view,
                                            std::string_view final, Node* tapped) {
    bool done = AddStartTopings(topping, only, final, tapped);
    if (!done) kitchen::play("CommonTap");
    return done;
}

bool NonAutoItemScript::ThreeToppings(std::string_view topping, std::string_view only, std::string_view withLower,
                                      std::string_view withHigher, std::string_view final, Node* tapped) {
    static constexpr std::string_view thirdOn[] = {"ToopingOneAddOne", "ToppingTwoAddOne", "ToppingOneAddOne"};
    kitchen::ThreeToppings rule{topping, only, withLower, withHigher, final};
    if (!kitchen::add(rule, Plates, "RawItemOnPlate", thirdOn)) {
        kitchen::invalidTap(tapped);
        kitchen::play("CommonTap");
        return false;
    }
    kitchen::playTopping(topping, Topping1Sound, Topping2Sound, Topping3Sound);
    return true;
}

bool NonAutoItemScript::CanPutOnFryer() const { return kitchen::firstIn(Fryers, "Idle"); }
bool NonAutoItemScript::CanServeOnPlate(std::string_view state) const { return kitchen::firstIn(Plates, state); }

void NonAutoItemScript::RemoveToDustbinStoveItems(Node& stove, const std::function<void()>& thrown) {
    auto* timer = stove.below<CookTimerScript>();
    if (!timer || !timer->IsBurned) return;
    if (kitchen::throwAway(stove) && thrown) thrown();
}

void NonAutoItemScript::RemoveToDestbin(Node& plate) {
    if (!plate.need<Animator>().in("Idle")) kitchen::throwDishAway(plate);
}

void NonAutoItemScript::OnTutorial_AddItemInPlate(std::string_view state, std::string_view code) {
    Animator& plate = *Plates.at(0);
    plate.play(state, 1);
    plate.node().name = code;
}

void NonAutoItemScript::PlaySound(const std::vector<std::string>& clips) { kitchen::play(clips); }
