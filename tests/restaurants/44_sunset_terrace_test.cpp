/*
 * Plays rows of taps in fresh kitchens of restaurant 44 and compares what the plates then hold.
 */
#include "restaurants/tap_cases.h"

#define STEAK "MeatStorage, TosterHolder, BrinjelFryer-1, wait, MeataGriller-1, BrinjelFryer-1, "

TEST(SunsetTerrace, Taps) {
    expectOfTaps(
        44,
        {
            {"BreadPlateHolder, TosterHolder, !TosterHolder, wait, !BreadPlateHolder", "toast", "toast toast toast"},
            {STEAK "!GreenSauce, BreadPlateHolder, GreenSauce", "steak", "24"},
            {STEAK "BreadPlateHolder, GreenSauce, BrinjelPlateHolder", "steak", "25", "ToppingTwoFinal"},
            {STEAK "BrinjelPlateHolder, !GreenSauce, BreadPlateHolder, GreenSauce", "steak", "25", "ToppingThreeFinal"},
            {"BrinjelFryer-1, !BrinjelFryer-1, wait, BrinjelFryer-1", "aubergine", "1"},
            {"PrawnStorage, wait, PrawnPan-1, VeggieStorage, PurbleCabbageStorage", "prawns", "03"},
        });
}
