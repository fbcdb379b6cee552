/*
 * Checks by scripted taps the toppings of beans and chips in restaurant 32, and that chocolate
 * goes on eclairs but is refused by pies.
 */
#include "restaurants/tap_cases.h"

TEST(MarketToasts, Taps) {
    // Egg must come before bread: bread alone closes the beans at 02, both make 03.
    expectOfTaps(32, {
                         {"BeanStorage, !BeanFry1, wait, BeanFry1, BreadStall, !ChutneyStall", "beans", "02"},
                         {"BeanStorage, wait, BeanFry1, EggStall, BreadStall, !EggStall", "beans", "03"},
                         {"FriesMachine, wait, FrenchFry1, ChutneyStall, !ChutneyStall", "chips", "31"},
                         {"PastryOven, !PastryOven, wait, ChocolateStall", "eclairs", "41 4 4"},
                         {"PieOven, !PieOven, wait, !ChocolateStall", "pies", "1 1 1"},
                     });
}
