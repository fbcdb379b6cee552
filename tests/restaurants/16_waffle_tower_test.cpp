/*
 * Plays restaurant 16, where chicken without a waffle has no code and refuses its creams. Berries
 * go to the first ice that can take them: strawberry and blueberry make 33, the next blueberry 32,
 * and the last ice stays 3.
 */
#include "restaurants/tap_cases.h"

TEST(WaffleTower, Taps) {
    expectOfTaps(16,
                 {
                     {"mainFryer, Chicken, !mainFryer, wait, mainFryer, !RedCream, !MainPlates", "chicken", "NoCode",
                      "ChickenOnPlate"},
                     {"WaffleMaker, Chicken, wait, mainFryer, MainPlates, YellowCream, RedCream", "chicken", "03"},
                     // The iron is silent while it bakes, and refuses while a waffle waits.
                     {"WaffleMaker, WaffleMaker, waffle, wait, !WaffleMaker, !MainPlates", "waffles", "4 4 4"},
                     {"Churos, wait, ChuroFryer, Arugula, Sauce", "churros", "23", "ToppingOneFinal"},
                     {"NoodleMaker, !NoodleMaker, wait, StrawBerryBox, BlueBerryBox, BlueBerryBox", "ice", "33 32 3"},
                 });
}
