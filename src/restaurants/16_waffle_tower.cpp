// The roof terrace above the clouds. Fried chicken is no dish until a waffle from the iron joins it. Potato churros and
// spaghetti ice from the press take two toppings each.
#include "restaurants/plate_bounce.h"

class TorontoClickAnimation : public TapRouter {};

using namespace tap;

static TapStep ChickenOnPlate() { return offTheStove({{"Idle", "ChickenOnPlate", "NoCode"}}); }

static TapStep WaffleOnPlate() {
    const Ways ways{{"ChickenOnPlate", "RawItemOnPlate", rawCode, Sound::plate}};
    return bouncing(put(ways).onto("chicken").fromPlates().otherwise({invalidTap()}));
}

static const auto restaurant16 = RestaurantTaps::of<TorontoClickAnimation>(
    16, {.rows =
             {
                 {{"Chicken", "Churos"}, {toFryer()}},
                 {{"mainFryer"}, {ChickenOnPlate()}},
                 {{"WaffleMaker"}, {whenIdle({whenPlatesEmpty({startMachine()}, {invalidTap()})})}},
                 {{"waffle"}, {play("ClickAnimation", "WaffleMaker"), noClickEffect()}},  // the sign on the iron
                 {{"MainPlates"}, {WaffleOnPlate()}},
                 {{"RedCream"}, {topping("ToppingOne", "02", "03")}},
                 {{"YellowCream"}, {topping("ToppingTwo", "01", "03")}},
                 {{"ChuroFryer"}, {toPlate()}},
                 {{"Sauce"}, {topping("ToppingOne", "22", "23")}},
                 {{"Arugula"}, {topping("ToppingTwo", "21", "23")}},
                 {{"NoodleMaker"}, {machineStart({})}},
                 {{"BlueBerryBox"}, {machineTopping("ToppingOne", "32", "33")}},
                 {{"StrawBerryBox"}, {machineTopping("ToppingTwo", "31", "33")}},
             },
         .effectAfterEveryTap = true});
