// The tea house by the bay: vegetables from the wok and pancakes from the iron plate, and cakes baked as maple leaves.
// A dish with both of its toppings is served as the one with the topping that came last.
#include "kitchen/taps/tap_words.h"

class HiroshimaClickAnimation : public TapRouter {};

using namespace tap;

static const auto restaurant9 = RestaurantTaps::of<HiroshimaClickAnimation>(
    9, {.rows =
            {
                {{"VeggieStorage", "EggMachine"}, {toFryer(), sound("CommonTap")}},
                {{"VeggieFryer1", "BeanFryer"}, {toPlate()}},
                {{"RiceStall"}, {topping("ToppingOne", "01", "01")}},
                {{"BroccoliStall"}, {topping("ToppingTwo", "02", "02")}},
                {{"BallStall"}, {topping("ToppingOne", "11", "11")}},
                {{"OnionStall"}, {topping("ToppingTwo", "12", "12")}},
                {{"MomijiMajnu"}, {machineStart()}},
            },
        .effectAfterEveryTap = true});
