/*
 * Checks restaurant 38, where fried food depends on the state of the oil and tapas on pans filled
 * beforehand. The second test wears the oil out and waits for it to be changed.
 */
#include "kitchen/stations/oil_fryer.h"
#include "restaurants/tap_cases.h"

// Cooks all three tapas pans, since a storage whose pan is empty adds nothing to a plate.
#define PANS "BrinjelFryer, TikkiFryer, ChurrosPan, wait, "

// No tap here is answered as invalid.
TEST(GoldenFryer, Taps) {
    // In the last row two quick taps throw the first 03 away. The tomato then goes to the new
    // portion in its place, so the second plate stays 03 and does not become 05.
    expectOfTaps(
        38,
        {
            {"ShrimplHolder, wait, SrimpFryer", "prawns", ""},  // the oil was still being poured
            {"wait 2, PotetoHolder, ShrimplHolder, SausageHolder, ShrimplHolder, wait, SrimpFryer 2", "prawns", "2"},
            {"wait 2, SausageHolder, SausageFryer, wait, SausageFryer", "chorizo", "4"},
            {"BrinjelStorage, TomatoStorage, ChurrosStorage", "tapas", ""},
            {"BrinjelFryer, wait, BrinjelStorage, ChurrosStorage, TomatoStorage, MatterStorage", "tapas", "0"},
            {PANS "BrinjelStorage, ChurrosStorage, MatterStorage, TomatoStorage", "tapas", "06", "ToppingFinalTwo1"},
            // One tap tops a plate of each kind.
            {PANS "BrinjelStorage, TikkiStorage, ChurrosStorage", "tapas", "01 03"},
            {PANS "BrinjelStorage, TikkiStorage, ChurrosStorage, TomatoStorage", "tapas", "04 05"},
            // An earlier plate gets what was meant for a later one.
            {PANS "TikkiStorage, TikkiStorage, ChurrosStorage, ChurrosStorage, !03, !03, wait 1, TikkiStorage, "
                  "TomatoStorage",
             "tapas", "3 03", "ToppingTwo2"},
        });
}

TEST(GoldenFryer, TheTenthPortionBurnsTheOil) {
    Kitchen kitchen(38);
    kitchen.listen();
    auto& oil = *OilFreyerTimeController::Instance;
    auto& potatoes = kitchen.station("potatoes");
    for (int portion = 1; portion <= 10; ++portion) {
        // The plate is cleared for each round, so that the next portion finds room; the oil's
        // count goes on.
        potatoes.Plates.front()->play("Idle");
        tapThrough(kitchen, "wait 1.5, PotetoHolder, wait 4.5, PotetoFryer");
        EXPECT_EQ(oil.CurruntFryCount, portion);
    }
    // These two taps come while the oil is burnt or being changed. No cooking timer may appear, so
    // neither has put potatoes in.
    tapThrough(kitchen, "wait .6, PotetoHolder");
    kitchen.picture("restaurant38_burnt_oil");
    tapThrough(kitchen, "wait 2, PotetoHolder");
    kitchen.picture("restaurant38_fresh_oil");
    EXPECT_FALSE(kitchen.top->below<CookTimerScript>());
    tapThrough(kitchen, "wait 1, PotetoHolder");
    EXPECT_TRUE(kitchen.top->below<CookTimerScript>());
    // Potatoes are in the new oil by now, yet the count is still 0: putting them in does not count
    // as a portion.
    EXPECT_EQ(oil.CurruntFryCount, 0);
}
