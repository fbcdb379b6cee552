#include "kitchen/stations/topping_station.h"

#include "kitchen/kitchen_items.h"
#include "kitchen/stations/station.h"

void OnlyToppingScript::OnOffPlatesData() {
    if (ToppingPlateData) kitchen::switchOn(PlatesForUnLock, ToppingPlateData->TotalServing);
}

bool OnlyToppingScript::ThreeToppings(std::string_view topping, std::string_view only, std::string_view withLower,
                                      std::string_view withHigher, std::string_view final, Node* tapped) {
    static constexpr std::string_view thirdOn[] = {"ToopingOneAddOne", "ToppingTwoAddOne", "ToppingFinalOne",
                                                   "ToppingOneAddOne"};
    return add({topping, only, withLower, withHigher, final}, "Idle", thirdOn, tapped);
}

bool OnlyToppingScript::ThreeToppingsWithRaw(std::string_view topping, std::string_view only,
                                             std::string_view withLower, std::string_view withHigher,
                                             std::string_view final, Node* tapped) {
    static constexpr std::string_view thirdOn[] = {"ToppingOneAddOne", "ToppingTwoAddOne"};
    return add({topping, only, withLower, withHigher, final}, "RawItemOnPlate", thirdOn, tapped);
}

bool OnlyToppingScript::add(const kitchen::ThreeToppings& rule, std::string_view base,
                            std::span<const std::string_view> thirdOn, Node* tapped) {
    if (!kitchen::add(rule, Plates, base, thirdOn)) {
        kitchen::invalidTap(tapped);
        kitchen::play("CommonTap");
        return false;
    }
    kitchen::playTopping(rule.topping, Topping1Sound, Topping2Sound, Topping3Sound);
    return true;
}

void OnlyToppingScript::RemoveToDustbin(Node& plate) {
    if (!plate.need<Animator>().in("Idle")) kitchen::throwDishAway(plate);
}

void OnlyToppingScript::PlaySound(const std::vector<std::string>& clips) { kitchen::play(clips); }
