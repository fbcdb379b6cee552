/*
 * Checks the dishes of restaurant 33 by scripted taps, and the answer of the meat tin when the
 * griddles are full.
 */
#include "restaurants/tap_cases.h"

TEST(StarlightDriveIn, Taps) {
    // A plated aubergine can be moved on to a meatloaf by tapping Plate1. That leaves the
    // aubergine station empty and Idle and turns the meatloaf into 03; with no meatloaf there, the
    // tap is refused and the aubergine stays.
    expectOfTaps(33,
                 {
                     {"MeatStorage, wait, MeatFry1, Plate2, MayoStall", "meatloaf", "02"},
                     {"BringleFry1, BringleStorage, !BringleFry1, wait, BringleFry1, !Plate1", "aubergine", "aubergine",
                      "ItemInPlate"},
                     {"BringleStorage, MeatStorage, wait, BringleFry1, MeatFry1, MayoStall, Plate1", "meatloaf", "03"},
                     {"BringleStorage, MeatStorage, wait, BringleFry1, MeatFry1, Plate1", "aubergine", "", "Idle"},
                     {"ChickenStorage, ChickenStorage, wait, ChickenGrillTwo, ChickenGrillOne, FriesStall, "
                      "ChutneyStall, ChutneyStall",
                      "chicken", "23 21"},
                     {"BunStorage, !BunMaking, wait, BunMaking", "buns", "1", "ItemInPlate"},
                 });
}

TEST(StarlightDriveIn, TheMeatTinShakesWhenNoGriddleIsFree) {
    Kitchen kitchen(33);
    kitchen.listen();
    const Animator& tin = kitchen.thing("MeatStorage").find("look")->need<Animator>();
    tapThrough(kitchen, "MeatStorage, MeatStorage, MeatStorage");
    // Three accepted taps must not leave the tin in this state, or the check after the fourth
    // would prove nothing.
    EXPECT_NE(tin.state(), "PlateClick");
    tapThrough(kitchen, "!MeatStorage");
    EXPECT_EQ(tin.state(), "PlateClick");
}
