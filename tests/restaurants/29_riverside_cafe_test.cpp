/*
 * Checks the croissants, scallops and ham of restaurant 29 by scripted taps.
 */
#include "restaurants/tap_cases.h"

TEST(RiversideCafe, Taps) {
    // Scallops take a single sauce, so green goes on the first plate (22) and red must pass on to
    // the second (21). Chocolate with kiwi has an empty code, and only the state shows those
    // toppings.
    expectOfTaps(
        29,
        {
            {"CrossientStorage, wait, CrossientOven, ChocolateTopping, KiwiTopping", "croissant", "",
             "ToppingTwoAddTwo"},
            {"CrossientStorage, wait, CrossientOven, ChocolateTopping, Sauce", "croissant", "04", "ToppingOneAddTwo"},
            {"CrossientStorage, wait, CrossientOven, KiwiTopping, Sauce, ChocolateTopping, !Sauce", "croissant", "03"},
            {"ShellStorage, wait, ShellFry1, RedStall, !GreenStall", "scallops", "21"},
            {"ShellStorage, ShellStorage, wait, ShellFry1, ShellFry1 2, GreenStall, RedStall", "scallops", "22 21"},
            {"!EggStall, MeatMachine, !MeatMachine, wait, EggStall, BreadStall, BreadStall", "ham", "33 31 3"},
        });
}
