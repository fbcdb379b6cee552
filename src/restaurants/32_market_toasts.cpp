// The breakfast bar in the market hall: beans with egg and toast, chips with chutney, and two ovens, for pies and for
// eclairs, which take chocolate.
#include "kitchen/taps/tap_words.h"

class Truck32ClickAnimation : public TapRouter {};

using namespace tap;

// Chips and eclairs have no second topping, and so no code for both.
static const auto restaurant32 = RestaurantTaps::of<Truck32ClickAnimation>(
    32, {.rows =
             {
                 {{"BeanStorage", "FriesMachine"}, {toFryer()}},
                 {{"BeanFry1", "FrenchFry1"}, {toPlate()}},
                 {{"EggStall"}, {topping("ToppingOne", "01", "03")}},
                 {{"BreadStall"}, {topping("ToppingTwo", "02", "03")}},
                 {{"ChutneyStall"}, {topping("ToppingOne", "31", "")}},
                 {{"ChocolateStall"}, {machineTopping("ToppingOne", "41", "")}},
                 {{"PastryOven", "PieOven"}, {machineStart()}},
             },
         .effectAfterEveryTap = true});
