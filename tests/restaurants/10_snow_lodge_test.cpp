/*
 * Plays restaurant 10 by taps, then times its oven by sound and speed. Toppings need cooked food
 * to lie on, so StowBerryStall is refused until the cakes are done.
 */
#include "restaurants/tap_cases.h"

TEST(SnowLodge, Taps) {
    expectOfTaps(
        10,
        {
            {"BBQStorage, !Mutton1, wait, Mutton1, FishStall, !FishStall, !SauceStall", "lamb", "01"},
            {"BBQStorage, wait, Mutton1, AvacadoStall, FishStall", "lamb", "03", "ToppingOneFinal"},
            {"ShrimpMachine, wait, ShrimpFry1, SauceStall, VeggiesStall", "prawns", "23", "ToppingTwoFinal"},
            {"PestriMachine, !PestriMachine, !StowBerryStall, wait, StowBerryStall", "cakes", "31 3 3", "TopingOne"},
        });
}

TEST(SnowLodge, TheOvenFollowsItsCookTimeAndShutsItsDoorOnce) {
    Kitchen kitchen(10);
    kitchen.listen();
    // Asking for the clips also empties the list, so each call counts those begun since the last.
    // The first call below only clears it.
    auto doors = [] {
        return std::ranges::count_if(Audio::begun(), [](auto& clip) { return clip.ends_with("sopporo_truck"); });
    };
    doors();
    kitchen.tap("PestriMachine");
    Kitchen::seconds(.3f);
    EXPECT_EQ(doors(), 1);
    EXPECT_EQ(kitchen.thing("PestriMachine").need<Animator>().speed, .6f);
    Kitchen::seconds(3);
    EXPECT_EQ(doors(), 0);
}
