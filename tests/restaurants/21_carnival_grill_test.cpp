/*
 * Plays restaurant 21, where meat and brinjal share the grills and may meet on one plate: meat
 * alone is 18, brinjal alone 11, both together 14. The later tests try the full platter in its
 * possible orders and check the covers at each upgrade.
 */
#include <algorithm>
#include <array>

#include "restaurants/tap_cases.h"

TEST(CarnivalGrill, Taps) {
    expectOfTaps(
        21,
        {
            // A place holds one food, and a finger finds that one.
            {"MeatMachine, Brinjal, MeatMachine, !Brinjal, wait, BrinjalFry1 2", "skewers", "11"},
            {"MeatMachine, wait, MeatFry, Brinjal, wait, BrinjalFry1", "skewers", "14", "BrinjalOnMeatPlate"},
            {"MeatMachine, MeatFry, BrinjalFry1 2", "skewers", ""},  // raw, and empty: no answer
            {"Brinjal, wait, BrinjalFry1, MayonesseStall, OnionStall", "skewers", "1", "ToppingOneAddThree"},
            {"!OnionStall, MeatMachine, wait, MeatFry, OnionStall, !OnionStall", "skewers", "15"},
            // The earlier of two plates takes it.
            {"MeatMachine, MeatMachine, Brinjal, wait, MeatFry, MeatFry 2, BrinjalFry1 3", "skewers", "14 18"},
            {"MeatMachine, MeatMachine, MeatMachine, wait, MeatFry, MeatFry 2, MeatFry 3, MeatMachine, wait, !MeatFry",
             "skewers", "18 18 18"},
            // Burnt food is thrown away, and the place takes the other kind.
            {"Brinjal, wait 15, BrinjalFry1, BrinjalFry1, wait 1, MeatMachine, wait, MeatFry", "skewers", "18"},
            {"ChickenStall, !Chicken, wait, Chicken, CornStall, ChilliSauceStall, !CornStall", "chicken", "03"},
        });
}

TEST(CarnivalGrill, TheFullPlatterComesAboutInEveryOrder) {
    // Must stay sorted, since next_permutation reaches all 24 orders only from the first and
    // reports the end when it returns to it. MeatMachine is tapped before Brinjal, so the brinjal
    // lies on the second grill.
    std::array<std::string, 4> parts{"BrinjalFry1 2", "MayonesseStall", "MeatFry", "OnionStall"};
    do {
        // A topping finds no food on an empty plate and would be refused, so 12 orders drop out.
        // In a do loop, continue still goes through the condition, and the next order follows.
        if (parts[0].ends_with("Stall")) continue;
        std::string taps = "MeatMachine, Brinjal, wait";
        for (auto& part : parts) taps += ", " + part;
        expectOfTaps(21, {{taps.c_str(), "skewers", "19"}});
    } while (std::ranges::next_permutation(parts).found);
}

TEST(CarnivalGrill, CoversGoWithTheUpgrades) {
    for (int upgrade : {0, 1, 2}) {
        Kitchen kitchen(21, upgrade);
        // Without upgrades both pairs of covers are there, after the first only the pair for the
        // third places, after the second none.
        for (const char* cover : {"GrillUnlockTwoSprite", "OvenTwoUnlockedSprite"})
            EXPECT_EQ(kitchen.top->findBelow(cover)->active(), upgrade < 1) << cover;
        for (const char* cover : {"GrillUnlockThreeSprite", "OvenThreeUnlockedSprite"})
            EXPECT_EQ(kitchen.top->findBelow(cover)->active(), upgrade < 2) << cover;
    }
}
