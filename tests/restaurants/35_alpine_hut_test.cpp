/*
 * Checks the sausages and schnitzels of restaurant 35 by scripted taps, with the baked potatoes as
 * a side.
 */
#include "restaurants/tap_cases.h"

// Cooks and serves one sausage. The trailing comma lets the script go on after it.
#define SAUSAGE "SausageStorage, wait, SausageFryerHolder, "

TEST(AlpineHut, Taps) {
    // Tapped without baked potatoes, PotatoPlateHolder1 is silent and the sausage stays 0; with
    // them it becomes 01.
    expectOfTaps(
        35, {
                {SAUSAGE "DipStall, BringleStall, !DipStall", "sausage", "05", "ToppingOneAddTwo"},
                {SAUSAGE "PotatoPlateHolder1", "sausage", "0"},
                {"PotatoOvenHolder, " SAUSAGE SAUSAGE "PotatoPlateHolder1, PotatoPlateHolder1", "sausage", "01 0"},
                // The potatoes wait for a plate, and none takes a third side.
                {"PotatoOvenHolder, wait, !PotatoPlateHolder1, " SAUSAGE "PotatoPlateHolder1, DipStall, !BringleStall",
                 "sausage", "04"},
                {"!FriesStall, shnitzelHolder, !ShnitzelFry, wait, ShnitzelFry, FriesStall, ChutanyStall", "schnitzel",
                 "13"},
            });
}
