// The picnic table in the orchard: steaks from the grill and chickens from the oven, each with two toppings, and juice
// from the apple press. One of the chicken's toppings has to be made first: the fries, in their own machine.
#include "kitchen/taps/tap_words.h"

class Truck6ClickAnimations : public TapRouter {};

using namespace tap;

static constexpr const char* ChickenScript = "chicken";  // the station whose plates take the fries

static const auto restaurant6 = RestaurantTaps::of<Truck6ClickAnimations>(
    6, {.rows =
            {
                {{"MeatStorage", "ChiceknStorage"}, {toFryer(), sound("CommonTap")}},
                {{"MeatFryerAnim", "ChickenFryer"}, {toPlate()}},
                {{"MeatBreadStorage"}, {topping("ToppingOne", "01", "03")}},
                {{"CucumberChutni"}, {topping("ToppingTwo", "02", "03")}},
                {{"ChickenSos"}, {topping("ToppingTwo", "12", "13")}},
                {{"FrenchFries"}, {topping("ToppingOne", "11", "13").onto(ChickenScript).fromTapped()}},
                {{"FrenchFriesOven"}, {sound("CommonTap"), startMachine()}},
                {{"PestriMachine"}, {machineStart()}},
                {{"OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite"}, {}},
            },
        .effectAfterEveryTap = true});
