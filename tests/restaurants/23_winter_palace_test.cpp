/*
 * Checks by scripted taps how cakes, khachapuri and blini are built up in restaurant 23, and which
 * taps are refused on the way.
 */
#include "restaurants/tap_cases.h"

TEST(WinterPalace, Taps) {
    // Each further CakeStall tap raises the same cake from 3 to 4 to 5, and a fourth tap starts
    // the next plate, hence "5 3". An apple closes a cake at its height: 3 becomes 32, so the next
    // two layers go on a second plate, which ends as 42.
    expectOfTaps(
        23,
        {
            {"!Apple, CakeStall, CakeStall, CakeStall, CakeStall", "cakes", "5 3"},
            {"CakeStall, Apple, CakeStall, CakeStall, Apple, !Apple", "cakes", "32 42", "appleOnSingleBread"},
            {"CakeStall, CakeStall, CakeStall, BatterStorageHolder, wait, BatterStorageHolder, Apple", "cakes", "53",
             "AppleOnCreamAndTripleBread"},
            // The churn never complains: not while it works, nor when apple has come before the cream.
            {"CakeStall, BatterStorageHolder, BatterStorageHolder, Apple, wait, BatterStorageHolder", "cakes", "32"},
            {"BatterStorageHolder, wait, CakeStall, BatterStorageHolder, CakeStall, CakeStall, BatterStorageHolder",
             "cakes", "31 41"},
            {"KachaPuriStorage, wait, KachapuriOven, !TomatoStall, EggStall, !EggStall, SpinachStall, !TomatoStall",
             "khachapuri", "03", "ToppingThree"},
            {"BliniStorage, wait, BliniFry1, BlueStall, !BlueStall, OrangeStall", "blini", "23"},
        });
}
