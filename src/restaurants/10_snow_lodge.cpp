// The lodge under the northern lights: lamb from the iron domes and prawns from the hearths, each with two toppings,
// and snow cakes from the tiled oven, which may get a strawberry.
#include "kitchen/taps/tap_words.h"

class Truck10ClickAnimation : public TapRouter {};

using namespace tap;

static const auto restaurant10 = RestaurantTaps::of<Truck10ClickAnimation>(
    10, {.rows =
             {
                 {{"BBQStorage", "ShrimpMachine"}, {toFryer(), sound("CommonTap")}},
                 {{"Mutton1", "ShrimpFry1"}, {toPlate()}},
                 {{"FishStall"}, {topping("ToppingOne", "01", "03")}},
                 {{"AvacadoStall"}, {topping("ToppingTwo", "02", "03")}},
                 {{"SauceStall"}, {topping("ToppingOne", "21", "23")}},
                 {{"VeggiesStall"}, {topping("ToppingTwo", "22", "23")}},
                 {{"StowBerryStall"}, {stall({{"ItemInPlate", "TopingOne", "31"}}).done({sound("CommonTap")})}},
                 {{"PestriMachine"}, {machineStart()}},
                 {{"GrillUnlockTwoSprite", "GrillUnlockThreeSprite"}, {}},
             },
         .effectAfterEveryTap = true});
