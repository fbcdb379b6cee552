/*
 * Checks the solyanka and fish of restaurant 24 by scripted taps, and then the movement of the
 * cream spoon when its tap is refused.
 */
#include "restaurants/tap_cases.h"

TEST(SamovarHouse, Taps) {
    expectOfTaps(
        24, {
                {"SolyankaMachine, !SolyankaFry1, wait, SolyankaFry1, CreamStall, !CreamStall, !LemonStall", "solyanka",
                 "22"},
                {"SolyankaMachine, wait, SolyankaFry1, BreadStal, CreamStall", "solyanka", "23", "ToppingTwoFinal"},
                {"FishStorage, FishStorage, wait, FishFry1, FishFry1 2, LemonStall, LemonStall, AsparagusStall", "fish",
                 "03 02"},
            });
}

// A refused tap still has to play the click.
TEST(SamovarHouse, TheSpoonIsLiftedAlsoWhenNoBowlWantsCream) {
    Kitchen kitchen(24);
    kitchen.listen();
    const auto& look = kitchen.thing("CreamStall").find("look")->need<Animator>();
    tapThrough(kitchen, "!CreamStall");
    EXPECT_EQ(look.state(), "CreamStallClick");
    // No other tap follows, so within this second the click must run out and return to Idle by
    // itself.
    Kitchen::seconds(1);
    EXPECT_EQ(look.state(), "Idle");
}
