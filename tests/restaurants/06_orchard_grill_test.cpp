/*
 * Plays restaurant 6 by taps and compares the dishes that result. A row gives the taps, the
 * station to look at, the codes of its dishes and sometimes the name of the state the dish is in.
 * A tap with ! must be refused with a complaint, and a number after a name picks one of several
 * things that share it. The second test builds the kitchen once for each upgrade.
 */
#include "restaurants/tap_cases.h"

TEST(OrchardGrill, Taps) {
    expectOfTaps(
        6,
        {
            {"MeatStorage, !MeatFryerAnim, wait, MeatFryerAnim, MeatBreadStorage, !MeatBreadStorage", "steak", "01"},
            {"MeatStorage, wait, MeatFryerAnim, CucumberChutni, MeatBreadStorage", "steak", "03", "ToppingOneFinal"},
            {"MeatStorage, MeatStorage, MeatStorage, !MeatStorage, !CucumberChutni", "steak", ""},
            {"PestriMachine, !PestriMachine, wait", "juice", "2 2 2"},
            {"FrenchFriesOven, FrenchFriesOven, wait", "fries", "3 3 3"},
            // A carton is named by its code once it is filled. An empty one does nothing; fries that no chicken takes
            // stay in theirs.
            {"ChiceknStorage, wait, ChickenFryer, FrenchFries", "chicken", "1"},
            {"FrenchFriesOven, MeatStorage, wait, MeatFryerAnim, !3", "fries", "3 3 3"},
            {"FrenchFriesOven, ChiceknStorage, wait, ChickenFryer, 3, 3, !3 2", "fries", "3 3"},
            {"FrenchFriesOven, ChiceknStorage, wait, ChickenFryer, 3", "chicken", "11", "ToppingOne"},
            {"FrenchFriesOven, ChiceknStorage, wait, ChickenFryer, 3, ChickenSos", "chicken", "13", "ToppingTwoFinal"},
            {"FrenchFriesOven, ChiceknStorage, wait, ChickenFryer, ChickenSos, 3", "chicken", "13", "ToppingOneFinal"},
        });
}

TEST(OrchardGrill, UpgradesOpenTheOvensAndHurryThePress) {
    const float speeds[] = {1, 2.3f, 1.51f};  // for 7, 6 and 5 seconds
    for (int upgrade : {0, 1, 2}) {
        Kitchen kitchen(6, upgrade);
        // The cover of the second oven is there only without upgrades, that of the third until the
        // second upgrade.
        EXPECT_EQ(kitchen.top->findBelow("OvenTwoUnlockedSprite")->active(), upgrade < 1);
        EXPECT_EQ(kitchen.top->findBelow("OvenThreeUnlockedSprite")->active(), upgrade < 2);
        kitchen.tap("PestriMachine");
        // Lets the press begin its work before its speed is read.
        Kitchen::seconds(1);
        EXPECT_EQ(kitchen.thing("PestriMachine").need<Animator>().speed, speeds[upgrade]);
    }
}
