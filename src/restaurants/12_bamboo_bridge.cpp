// The stall in the bamboo forest. Pork and trout take turns on the same hot stones and on the same places for plates,
// each with two toppings of its own. Dumplings come from the steamer, and may get chutney.
#include "restaurants/plate_bounce.h"

class Truck12ClickAnimation : public TapRouter {};

using namespace tap;

static const auto restaurant12 = RestaurantTaps::of<Truck12ClickAnimation>(
    12, {.rows =
             {
                 {{"MomoMachine"}, {machineStart()}},
                 {{"MeatMachine", "Fish"}, {toSharedFryer({invalidTap()})}},
                 {{"MeatFry1", "FishFry1"}, {offTheStove({{"Idle", "RawItemOnPlate", rawCode}})}},
                 {{"CarrotStall"}, {topping("ToppingOne", "01", "03")}},
                 {{"RiceStall"}, {topping("ToppingTwo", "02", "03")}},
                 {{"VeggiesStall"}, {topping("ToppingOne", "22", "21")}},
                 {{"AvacadoStall"}, {topping("ToppingTwo", "23", "21")}},
                 {{"ChutneyStall"}, {stall({{"ItemInPlate", "TopingOne", "11"}}).done({sound("CommonTap")})}},
             },
         .effectAfterEveryTap = true});
