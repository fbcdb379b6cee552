/*
 * Plays restaurant 8 by taps, then watches its egg basket and listens to its pans. A topping that
 * a dish already has is refused, and so is rice without a leaf to lie on.
 */
#include "restaurants/tap_cases.h"

TEST(LanternAlley, Taps) {
    expectOfTaps(
        8, {
               {"EggStorage, wait, Fryer, KetchupBowl, !KetchupBowl", "omelette", "13"},
               {"EggStorage, wait, Fryer, CabageBox, KetchupBowl", "omelette", "12", "ToppingOneFinal"},
               // Rice waits for its leaf, and a leaf takes nothing else.
               {"RiceStorage, wait, !RiceSteamer", "rice", ""},
               {"RiceStorage, wait, !RiceSteamer, LeafStorage, RiceSteamer", "rice", "0", "RawItemOnPlate"},
               {"LeafStorage, EggStorage, wait, Fryer, !Chutni, !FishStorage", "rice", "Plate", "LeafOnPlate"},
               {"LeafStorage, LeafStorage, LeafStorage, !LeafStorage", "rice", "Plate Plate Plate"},
               {"LeafStorage, RiceStorage, wait, RiceSteamer, Chutni, FishStorage", "rice", "03", "ToppingTwoFinal"},
               {"SoupMachine, !SoupMachine, wait", "soup", "2 2 2"},
           });
}

TEST(LanternAlley, AnEggIsCrackedToTheEndBeforeTheNext) {
    Kitchen kitchen(8);
    auto& basket = kitchen.thing("EggStorage").find("look")->need<Animator>();
    kitchen.tap("EggStorage");
    Kitchen::seconds(.3f);
    EXPECT_TRUE(basket.in("EggStorage"));
    kitchen.tap("EggStorage");
    Kitchen::seconds(.3f);
    // Had the second tap begun the cracking anew, the basket would be .3 seconds into it and still
    // in EggStorage, as it was above after the first.
    EXPECT_TRUE(basket.in("Idle"));
}

TEST(LanternAlley, PansAndPotsAreHeard) {
    Kitchen kitchen(8);
    kitchen.listen();
    for (const char* thing : {"EggStorage", "RiceStorage", "SoupMachine"}) kitchen.tap(thing);
    Kitchen::seconds(7);
    // Fetched once and kept, because asking again would give only the clips begun since. Each clip
    // must be there exactly once, so one that is started twice fails too.
    const auto heard = Audio::begun();
    for (const char* clip : {"MumbaiEggFry1", "GujaratDrinkBoil", "IdliRelease1", "DrinkPour_Newyork"})
        EXPECT_EQ(std::ranges::count_if(heard, [&](auto& one) { return one.ends_with(clip); }), 1) << clip;
}
