/*
 * Plays restaurant 9, where the order of toppings shows in the code: rice and then broccoli gives
 * 02, the other way round 01. A topping is refused the second time, even with another one on top
 * of it.
 */
#include "restaurants/tap_cases.h"

TEST(MapleGarden, Taps) {
    expectOfTaps(
        9, {
               {"VeggieStorage, !VeggieFryer1, wait, VeggieFryer1, RiceStall, !RiceStall, !OnionStall", "vegetables",
                "01"},
               // With both toppings a dish has the name of the last.
               {"VeggieStorage, wait, VeggieFryer1, RiceStall, BroccoliStall", "vegetables", "02", "ToppingTwoFinal"},
               {"VeggieStorage, wait, VeggieFryer1, BroccoliStall, RiceStall", "vegetables", "01", "ToppingOneFinal"},
               {"EggMachine, wait, BeanFryer, BallStall, OnionStall, !BallStall", "pancake", "12", "ToppingTwoFinal"},
               {"EggMachine, wait, BeanFryer, OnionStall, BallStall", "pancake", "11", "ToppingOneFinal"},
               {"MomijiMajnu, !MomijiMajnu, wait", "cakes", "2 2 2"},
           });
}
