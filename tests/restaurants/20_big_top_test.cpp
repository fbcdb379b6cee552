/*
 * Plays restaurant 20, where ribs and vegetables share three grills and three plates, so either
 * food can crowd out the other. A hot dog needs its bun on the plate before the sausage, and an
 * empty bun refuses sauce. Three buns fill the places.
 */
#include "restaurants/tap_cases.h"

TEST(BigTop, Taps) {
    expectOfTaps(
        20, {
                // The vegetables take the second grill, and the place for a plate that the ribs have left.
                {"MeatMachine, Veggies, !Meat1, wait, Meat1, Veggies1 2", "vegetables", "2", "Idle"},
                {"MeatMachine, Veggies, wait, Veggies1 2, Meat1", "ribs", "1", "Idle"},
                {"MeatMachine, Veggies, MeatMachine, !Veggies, !MeatMachine", "ribs", ""},
                {"Veggies, Veggies, Veggies, wait, Veggies1, Veggies1 2, Veggies1 3, MeatMachine, wait, !Meat1", "ribs",
                 ""},
                {"SausageMachine, wait, !Hotdog, BunMachine, Hotdog", "hot dogs", "0", "RawItemOnPlate"},
                {"BunMachine, !SauceStall, SausageMachine, wait, Hotdog, SauceStall, FrenchStall", "hot dogs", "03"},
                {"BunMachine, BunMachine, BunMachine, !BunMachine", "hot dogs", "Plate Plate Plate"},
                {"PestryMachine, !PestryMachine, wait", "pastries", "3 3 3"},
            });
}
