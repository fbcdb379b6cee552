/*
 * Plays orders of taps in the kitchen of restaurant 43, a fresh one for each row, and compares the
 * codes then on the plates of the row's station.
 */
#include "restaurants/tap_cases.h"

// The comma at its end keeps the last tap apart from the first of the row that is joined on.
#define CURRY "EggCurryPan, BringalFryer, wait, EggCurryPan, BringalFryer, EggCurryPlate-1, "

TEST(PearlBayCurry, Taps) {
    expectOfTaps(
        43, {
                {"!EggCurryPlate-1, !BringalPlate-1, OliveStorage, !VeggieStorage, !EggStorage", "curry", ""},
                {CURRY "OliveStorage, BringalPlate-1, VeggieStorage", "curry", "07"},
                {CURRY "BringalPlate-1, OliveStorage, EggStorage", "curry", "010"},
                {CURRY "VeggieStorage, !EggStorage, BringalPlate-1", "curry", "06", "ToppongTwoStep2"},
                {CURRY "EggStorage, !VeggieStorage, OliveStorage", "curry", "09"},
                {CURRY "OliveStorage, EggStorage", "curry", "011"},
                {CURRY "OliveStorage, EggStorage, BringalPlate-1", "curry", "07"},
                {"BringalFryer, wait, BringalFryer, BringalPlate-1", "aubergine", "BringalPlate-1"},
                {"RotiStorage, WhiteGravyStorage, wait, Meat_Storage, wait, HareesPan1, RotiStorage", "harees", "21"},
                {"!BananaStorage, MakerHolder, !MakerHolder, wait, BananaStorage", "dumplings", "11 1 1"},
            });
}
