/*
 * Checks the kofta, chicken and kataifi of restaurant 42 by scripted taps, including food and
 * dishes that are thrown away.
 */
#include "restaurants/tap_cases.h"

// Fries the chicken and adds the salad; the pan then has to cook once more before it can be
// served.
#define SECOND_STEP "ChickenStorage, wait, Salad_Storage, "

TEST(PistachioSouk, Taps) {
    // New chicken in another pan takes the common step back, so the first pan is refused until
    // Salad_Storage is tapped again. Kataifi needs its pistachios a second ahead, and two early
    // taps on them are enough for one piece only.
    expectOfTaps(
        42,
        {
            {"MeatOven, MeatStorage, !MeatOven, wait, MeatOven, CheeseStorage, OleaveStorage", "kofta", "06"},
            {"Salad_Storage, !DatesStorage, ChickenStorage, wait, !ChickenFryer1", "chicken", ""},
            {SECOND_STEP "wait, ChickenFryer1, DatesStorage, CapsicumStorage, PotatoStorege", "chicken", "27"},
            // The fryer has one step for all its pans.
            {SECOND_STEP "ChickenStorage, wait, !ChickenFryer1, Salad_Storage, ChickenFryer1", "chicken", "2"},
            // Burnt chicken can be thrown away.
            {SECOND_STEP "wait 20, !ChickenFryer1, !ChickenFryer1, wait 1.5, " SECOND_STEP "wait, ChickenFryer1",
             "chicken", "2"},
            // So can a dish.
            {SECOND_STEP "wait, ChickenFryer1, DatesStorage, !21, !21, wait 1.5", "chicken", ""},
            {"KataifiStorage, PistaStorage, KataifiStorage, wait, KataifOven1", "kataifi", ""},
            {"PistaStorage, PistaStorage, wait 1, KataifiStorage, wait, KataifOven1, KataifiStorage, wait, KataifOven1",
             "kataifi", "1"},
        });
}
