/*
 * Plays restaurant 14, where fried chicken is both a station and a topping for noodles. One tap on
 * ChickenFryer fills both baskets and a second adds nothing, so one helping on the noodles leaves
 * a single 3.
 */
#include "restaurants/tap_cases.h"

TEST(NoodleLane, Taps) {
    expectOfTaps(
        14, {
                {"NoodlesStorage, wait, NoodleFry1, ChickenPlate, SpinachStall", "noodles", "03"},
                {"ChickenFryer, ChickenFryer, wait, !ChickenPlate", "chicken", "3 3"},
                {"ChickenFryer, NoodlesStorage, wait, NoodleFry1, SpinachStall, ChickenPlate", "noodles", "02"},
                // Whichever basket is tapped, the first that is full is emptied.
                {"ChickenFryer, NoodlesStorage, wait, NoodleFry1, ChickenPlate 2", "chicken", "3", "Idle"},
                {"MomosStorage, wait, MomosFry, Garlic-Chutney, ChutnetStall", "dumplings", "22", "ToppingOneFinal"},
                {"OvenMachineHolder, !OvenMachineHolder, wait", "tea", "1 1 1"},
            });
}
