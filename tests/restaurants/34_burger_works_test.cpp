/*
 * Checks restaurant 34 by scripted taps, above all the way of a bun: from the oven to a tray, from
 * the tray to a plate, and only then the patty and its toppings. The second test follows whole
 * batches for each level of the oven.
 */
#include "restaurants/tap_cases.h"

TEST(BurgerWorks, Taps) {
    // The patty goes on the first of two buns, and so do both toppings, which makes 13; the bare
    // bun beside it stays 1500.
    expectOfTaps(
        34,
        {
            {"BurgerOvenHolder, PlateHolder 3, BurgerTikkiStorage, wait, !TikkiFryerHolder", "burger", ""},
            {"BurgerStorage, BurgerTikkiStorage, !BurgerOvenHolder, wait, BurgerOvenHolder, PlateHolder 3, "
             "!VeggiesStall, "
             "TikkiFryerHolder, PlateHolder 3, VeggiesStall, CabbageStall, !CabbageStall",
             "burger", "13 1500", "ToppingTwoFinal"},
            {"SausageHolder, SausageHolder, wait, SausageFry1, SausageFry1 2, FriesStall, ChutanyStall, ChutanyStall",
             "sausage", "02 03"},
            {"wait, StrawStall, LemonStall, LemonStall", "lemonade", "32 31 3"},
            {"PizzaOven, PizzaOven, wait, MintStall", "pizza", "21 2 2"},
        });
}

TEST(BurgerWorks, ABatchHasAsManyBunsAsTheOvenHasUpgradesAndWaitsForAnEmptyTray) {
    for (int batch = 1; batch <= 3; ++batch) {
        SCOPED_TRACE(batch);
        // Upgrades count from 0, so a batch has one bun more than that, and just the tray made for
        // its size is active.
        Kitchen kitchen(34, batch - 1);
        kitchen.listen();
        const Places& trays = kitchen.station("buns").Plates;
        for (int size = 1; size <= 3; ++size) EXPECT_EQ(trays[size_t(size - 1)]->node().active(), size == batch);
        const Animator& buns = kitchen.thing("BunPlate").find("look")->need<Animator>();
        const std::string tray = "PlateHolder " + std::to_string(batch);

        // The second batch is baked but stays in the oven, so that the taps below have something
        // to be refused.
        tapThrough(kitchen, "BurgerStorage, wait, BurgerOvenHolder, BurgerStorage, wait");
        for (int left = batch; left > 0; --left) {
            // The state's number is one less than the buns left: a batch of three goes BunPlate2,
            // BunPlate1, BunPlate0, and then Idle.
            EXPECT_EQ(buns.state(), "BunPlate" + std::to_string(left - 1));
            tapThrough(kitchen, "!BurgerOvenHolder, " + tray);
        }
        EXPECT_EQ(buns.state(), "Idle");
        // A code has four letters and a space follows it, so one, two or three buns take the first
        // 4, 9 or 14 characters.
        EXPECT_EQ(kitchen.dishes("burger"), std::string("1500 1500 1500").substr(0, size_t(5 * batch - 1)));

        // No plate is free for the next batch.
        tapThrough(kitchen, "BurgerOvenHolder, " + tray);
        EXPECT_EQ(buns.state(), "BunPlate" + std::to_string(batch - 1));
    }
}
