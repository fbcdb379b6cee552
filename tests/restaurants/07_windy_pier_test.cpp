/*
 * Plays sausages, fish and popcorn in restaurant 7. Toppings add up in the code whatever the dish
 * is called: lemon makes a fish 12, cabbage and lemon 13. A tap on Machine midway draws no
 * complaint, and the popcorn is ready all the same.
 */
#include "restaurants/tap_cases.h"

TEST(WindyPier, Taps) {
    expectOfTaps(7, {
                        {"MeatMachine, !MeatFry1, wait, MeatFry1, CrabStall, !CrabStall, !LemonStall", "sausage", "01"},
                        {"MeatMachine, wait, MeatFry1, AsparagusStall, CrabStall", "sausage", "03", "ToppingOneFinal"},
                        {"FishStorage, FishStorage, wait, Fish1, LemonStall, Fish1 2, LemonStall", "fish", "12 12"},
                        {"FishStorage, wait, Fish1, CabbageStall, LemonStall", "fish", "13", "ToppingTwoFinal"},
                        // Only the cart itself complains while it is at work.
                        {"MachineHolder, !MachineHolder, Machine, wait", "popcorn", "2 2 2"},
                        {"Machine, wait 3, Machine, wait 2.5", "popcorn", "2 2 2"},
                    });
}
