/*
 * Plays restaurant 18. Fruit goes straight onto a plate, without waiting: grapes are 3, with melon
 * 34, with pineapple too 36. There is room for three plates, so a fourth melon is refused, and the
 * pineapple tops only the first.
 */
#include "restaurants/tap_cases.h"

TEST(BurgerBeach, Taps) {
    expectOfTaps(18,
                 {
                     {"GrapesStall", "fruit", "3"},
                     {"GrapesStall, Melons", "fruit", "34", "ToppingOneAddOne"},
                     {"GrapesStall, Melons, PineAppleStall", "fruit", "36", "ToppingFinalThree"},
                     {"Melons, Melons, Melons, !Melons, PineAppleStall", "fruit", "33 32 32"},
                     {"!Tomato, BurferStorage, !BurgerFryer, wait, BurgerFryer, CabbageStall, Tomato", "burgers", "03",
                      "ToppingTwoAddTwo"},
                     {"BurferStorage, wait, BurgerFryer, FrenchStall, CabbageStall, Tomato, !Tomato", "burgers", "06"},
                     {"EggStorage, wait, EggFry1, ToastStall, !ToastStall, BeansStall", "eggs", "22"},
                 });
}
