/*
 * Lays toppings on plates that have no stove. Both topping calls build their ways from the same
 * table of three and differ in where a dish begins: on an empty plate or on a base that is already
 * there. The station's common code then picks the plate or refuses the tap.
 */
#include "kitchen/stations/topping_station.h"

#include "kitchen/kitchen_items.h"
#include "kitchen/stations/station.h"

void OnlyToppingScript::OnOffPlatesData() {
    if (ToppingPlateData) kitchen::switchOn(PlatesForUnLock, ToppingPlateData->TotalServing);
}

bool OnlyToppingScript::ThreeToppings(std::string_view topping, std::string_view only, std::string_view withLower,
                                      std::string_view withHigher, std::string_view final, Node* tapped) {
    kitchen::Ways ways = kitchen::oneOfThree(topping, only, withLower, withHigher, final, {"Idle"});
    // The table's last row for this topping is the one that completes the dish, and waysOf keeps
    // the order, so back() is that way.
    if (topping == "ToppingThree") ways.back().from.push_back("ToppingFinalOne");
    return addOrRefuse(ways, tapped);
}

bool OnlyToppingScript::ThreeToppingsWithRaw(std::string_view topping, std::string_view only,
                                             std::string_view withLower, std::string_view withHigher,
                                             std::string_view final, Node* tapped) {
    return addOrRefuse(kitchen::oneOfThree(topping, only, withLower, withHigher, final), tapped);
}

void OnlyToppingScript::RemoveToDustbin(Node& plate) {
    // An idle plate is empty and has nothing to throw away.
    if (!plate.need<Animator>().in("Idle")) kitchen::throwDishAway(plate);
}
