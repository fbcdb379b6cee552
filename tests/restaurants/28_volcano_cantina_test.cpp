/*
 * Checks the beef, rice, pupusas, soup and punch of restaurant 28 by scripted taps.
 */
#include "restaurants/tap_cases.h"

TEST(VolcanoCantina, Taps) {
    // Rice complains while no beef is served, but with beef on the plate and none steamed the tap
    // is silent and the dish stays 0. Punch needs no tap at all: waiting fills three glasses, and
    // one umbrella makes them 11 1 1.
    expectOfTaps(28, {
                         {"!Rice, MeatStorage, wait, MeatGrill, Rice", "beef", "0"},
                         {"RiceSteamer, !RiceSteamer, MeatStorage, wait, MeatGrill, Sauce, Rice, !Rice", "beef", "04",
                          "ToppingOneAddTwo"},
                         {"RiceSteamer, MeatStorage, wait, MeatGrill, Sauce, AsparagusTopping, Rice", "beef", "06",
                          "ToppingFinalOne"},
                         {"RiceSteamer, MeatStorage, wait, MeatGrill, Rice 3", "rice", "4 4", "Idle"},
                         {"!CheeseStall, PapusaPanfry, wait, RedSauceStall, CheeseStall", "pupusa", "2 21 22"},
                         {"SoupMachine, wait, BreadStall, BreadStall, BreadStall, !BreadStall", "soup", "31 31 31"},
                         {"wait, UmbrellaStall", "punch", "11 1 1"},
                     });
}
