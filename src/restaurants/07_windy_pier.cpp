// The stall on the pier: sausages from the grill and fish from the pan, each with two toppings, and popcorn, whose cart
// also starts by a tap on the sack of corn beside it.
#include "kitchen/taps/tap_words.h"

class ChicagoClickAnimation : public TapRouter {};

using namespace tap;

static const auto restaurant7 = RestaurantTaps::of<ChicagoClickAnimation>(
    7, {.rows =
            {
                {{"FishStorage", "MeatMachine"}, {toFryer(), sound("CommonTap")}},
                {{"Fish1", "MeatFry1"}, {toPlate()}},
                {{"CrabStall"}, {topping("ToppingOne", "01", "03")}},
                {{"AsparagusStall"}, {topping("ToppingTwo", "02", "03")}},
                {{"CabbageStall"}, {topping("ToppingOne", "11", "13")}},
                {{"LemonStall"}, {topping("ToppingTwo", "12", "13")}},
                {{"MachineHolder"}, {machineStart({})}},
                {{"Machine"}, {startMachine()}},
                {{"GrillUnlockTwoSprite", "GrillUnlockThreeSprite"}, {}},
            },
        .effectAfterEveryTap = true});
