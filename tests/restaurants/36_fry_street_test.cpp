/*
 * Checks the fish, sausages and rolls of restaurant 36 by scripted taps, and which fryers are
 * locked at each upgrade.
 */
#include "restaurants/tap_cases.h"

TEST(FryStreet, Taps) {
    expectOfTaps(
        36, {
                {"Fryer2, !Fryer2, wait, Fryer2, MayoStorage, MattarStorage, !MayoStorage", "fish", "03"},
                {"Fryer1, Fryer3, wait, Fryer3, Fryer1, TometoStorage, MayoStorage, MattarStorage, MayoStorage", "fish",
                 "04 06"},
                {"SausageFryer1, SausageStorage, wait, SausageFryer1, Onionstorage, EggStorage", "sausage", "22"},
                {"!SauceStorage, SpringStorage, !DeepPan, wait, DeepPan, AvocadoStorage, SauceStorage", "rolls", "36"},
            });
}

TEST(FryStreet, OnlyFryersThatAreNotBoughtAreLocked) {
    for (int upgrade : {0, 1, 2}) {
        Kitchen kitchen(36, upgrade);
        // Without upgrades both locks show, the first one opens the second fryer and the next the
        // third. An open lock is still found below the top node, but is inactive.
        EXPECT_EQ(kitchen.top->findBelow("SecondFryerLock")->active(), upgrade < 1);
        EXPECT_EQ(kitchen.top->findBelow("ThirdFryerLock")->active(), upgrade < 2);
    }
}
