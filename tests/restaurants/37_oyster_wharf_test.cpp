/*
 * Checks restaurant 37 by scripted taps: prawns that need rice, and oysters with their toppings.
 */
#include "restaurants/tap_cases.h"

#define PRAWNS "ZingalHolder, wait, ZingaFry, "
#define OYSTERS "OyesterStorage, wait, OyesterFry, "

TEST(OysterWharf, Taps) {
    // Prawns refuse chutney until rice lies with them. Rice stays on its own three plates when no
    // prawns wait for it, and otherwise one portion moves over and leaves two. MeatPlate is silent
    // unless meatcutter was tapped before.
    expectOfTaps(37, {
                         {PRAWNS "RicePlatting1, !ChutanyStall", "prawns", "NoRice", "ZingaOnPlate"},
                         {"RiceOvenHolder, wait, RicePlatting1", "rice", "rice rice rice"},
                         {"RiceOvenHolder, " PRAWNS "RicePlatting1", "rice", "rice rice"},
                         {"RiceOvenHolder, " PRAWNS "RicePlatting1, CocumberStall, ChutanyStall", "prawns", "03"},
                         {"ZingalHolder, !ZingaFry", "prawns", ""},
                         {"meatcutter, " OYSTERS "LemonStorage, MeatPlate, !BroccoliStorage", "oysters", "15",
                          "ToppingThreeAddOne"},
                         {OYSTERS "MeatPlate, BroccoliStorage, LemonStorage", "oysters", "16"},
                     });
}
