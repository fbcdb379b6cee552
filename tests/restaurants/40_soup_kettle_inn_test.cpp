/*
 * Checks restaurant 40: a soup kettle that needs its ingredients in a fixed order, sausages with
 * vegetables, and bread with gravies. The second test empties a kettle bowl by bowl, twice.
 */
#include "restaurants/tap_cases.h"

// Meat, potato, carrot and then broth is the one order that gives soup here; with carrot before
// potato the same script ends without a bowl.
#define FILLED "MeatStorage, PotatoStorage, CarrotStorage, SuopStorage, "
#define WITH_VEGGIES "SausageStorage, VeggiesStorage, wait, SausagePan1, "

TEST(SoupKettleInn, Taps) {
    // The first SoupPan tap starts the cooking and a later one serves. Of paste and cucumber, the
    // one tapped first settles the sausage's code: 03 or 05.
    expectOfTaps(
        40, {
                {FILLED "wait 2, SoupPan, SoupPan, wait, SoupPan", "soup", "1"},
                {FILLED "wait 1, SoupPan, wait, SoupPan", "soup", ""},  // the broth was still running in
                {"MeatStorage, CarrotStorage, PotatoStorage, SuopStorage, wait 2, SoupPan, wait, SoupPan", "soup", ""},
                {WITH_VEGGIES "PasteStorage, CucumberStorage, VaggiePan1", "sausage", "03", "ToppingTwoFinal"},
                {WITH_VEGGIES "CucumberStorage, PasteStorage, VaggiePan1", "sausage", "05", "ToppingTwoFinal1"},
                {WITH_VEGGIES "VaggiePan1, CucumberStorage", "sausage", "05", "ToppingThreeFinal"},
                {"VeggiesStorage, wait, !VaggiePan1, SausageStorage, !SausagePan1", "sausage", ""},
                {"GreenGravy, BreadStorage, !BreadStorage, wait, PaneerGravy, GreenGravy", "bread", "22 21 2"},
            });
}

TEST(SoupKettleInn, TheSoupSinksWithEachBowlUntilTheKettleIsEmpty) {
    Kitchen kitchen(40, 1);
    Node& kettle = kitchen.thing("SoupPan");
    // The second round shows that an emptied kettle can be filled and cooked again.
    for (int round = 0; round < 2; ++round) {
        tapThrough(kitchen, FILLED "wait 2, SoupPan, wait");
        float level = 0;
        for (int left = 3; left >= 0; --left) {
            tapThrough(kitchen, "SoupPan, wait 0.6");
            EXPECT_EQ(kitchen.dishes("soup"), "1");
            if (left == 1) kitchen.picture("restaurant40_last_bowl");
            // Makes room for the next bowl.
            kitchen.station("soup").Plates.front()->play("Idle");
            const float before = std::exchange(level, kettle.at("Food").position().y);
            // The level starts at 0 and must be lower after each of the first three bowls. With
            // the fourth the kettle is empty, and the food has to be back at exactly 0, ready for
            // the next filling.
            EXPECT_TRUE(left > 0 ? level < before : level == 0) << left << " bowls stand at " << level;
        }
        // A fifth tap must pour nothing.
        tapThrough(kitchen, "SoupPan");
        EXPECT_EQ(kitchen.dishes("soup"), "");
        EXPECT_EQ(kettle.need<Animator>().state(), "Idle");
    }
}
