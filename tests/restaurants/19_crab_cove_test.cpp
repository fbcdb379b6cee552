/*
 * Plays restaurant 19 by taps, then puts rice on a satay while another one is flying. One batch of
 * MeatStick serves three plates, and a new one is refused until the third has been taken.
 */
#include "kitchen/serving_flight.h"
#include "restaurants/tap_cases.h"

TEST(CrabCove, Taps) {
    expectOfTaps(19, {
                         // A new batch only when the last is used up; a machine at work doesn't complain.
                         {"MeatStick, MeatStick, wait, MeatTopping, !MeatStick, MeatTopping, MeatTopping, MeatStick",
                          "satay", "0 0 0"},
                         {"MeatStick, wait, MeatTopping, MeatTopping, MeatTopping, !MeatTopping", "satay", "0 0 0"},
                         // What isn't ready is silently missed, if a plate would take it.
                         {"MeatTopping, !RiceTopping", "satay", ""},
                         {"MeatStick, wait, MeatTopping, RiceTopping", "satay", "0"},
                         {"MeatStick, Rice, wait, MeatTopping, KetchUp, RiceTopping, !RiceTopping", "satay", "07",
                          "ToppingOneAddTwo"},
                         {"MeatStick, Rice, wait, MeatTopping, LeafStall, KetchUp, RiceTopping", "satay", "03",
                          "ToppingFinalOne"},
                         {"CrabStorage, wait, CrabFry1, GreenStall, LemonStall, !LemonStall", "crabs", "13"},
                         {"MeatBallFryer, !MeatBallFryer, wait", "meatballs", "2 2 2"},
                     });
}

TEST(CrabCove, RiceGoesOnTheDishBehindOneInFlight) {
    Kitchen kitchen(19);
    kitchen.listen();
    tapThrough(kitchen, "MeatStick, Rice, wait, MeatTopping, MeatTopping");
    auto& plates = kitchen.station("satay").Plates;
    // Makes the first satay look as if it were on its way to a guest, without having to time a
    // real flight.
    plates[0]->node().need<MoveToDestinationItem>().Move = true;
    // Pressed directly between the two changes of the flag, so no frame passes in which the plate
    // could really move.
    kitchen.thing("RiceTopping").need<TapRouter>().onPress({});
    plates[0]->node().need<MoveToDestinationItem>().Move = false;
    // The first satay is still plain and the second has the rice. Had the flying one taken it, the
    // codes would stand the other way round.
    EXPECT_EQ(kitchen.dishes("satay"), "0 05");
}
