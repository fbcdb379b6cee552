/*
 * Plays restaurant 15, where some toppings shut others out: a soup takes eggs or carrot, and
 * spinach with either. Meatballs refuse the leaf until they have sauce. Sweets need no cooking,
 * and GreenSweet goes on one plate at a time, so three yellow ones end as 35 31 31.
 */
#include "restaurants/tap_cases.h"

TEST(LotusRiver, Taps) {
    expectOfTaps(
        15, {
                {"SoupStorage, wait, RootSoupMaker, EggsStall, !Carrot, SpinachStall", "soup", "04", "ToppingFive"},
                {"SoupStorage, wait, RootSoupMaker, Carrot, !EggsStall, SpinachStall", "soup", "03", "ToppingFour"},
                {"SoupStorage, wait, RootSoupMaker, SpinachStall, Carrot, !EggsStall", "soup", "03", "ToppingTwoFinal"},
                // The sauce never complains.
                {"CetchUpPlate, CetchUpFryer, CetchUpFryer, wait, CetchUpPlate", "sauce", "4 4"},
                {"CetchUpFryer, MeetBallStorage, wait, MeatBallFry1, !LeafStall, CetchUpPlate, LeafStall", "meatballs",
                 "22"},
                {"ChocolateSweetStall, YellowSweetStall, GreenSweet", "sweets", "36", "GreenToppingFour"},
                {"YellowSweetStall, YellowSweetStall, YellowSweetStall, !YellowSweetStall, GreenSweet", "sweets",
                 "35 31 31"},
                {"PatatoSagoMaking, !PatatoSagoMaking, wait", "sago", "1 1 1"},
            });
}
