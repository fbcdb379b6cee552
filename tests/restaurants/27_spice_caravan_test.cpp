/*
 * Checks by scripted taps how kebabs, samosas and fruit are put together in restaurant 27, where
 * the order of the steps decides what is accepted.
 */
#include "restaurants/tap_cases.h"

TEST(SpiceCaravan, Taps) {
    // Meat is refused until a roto lies on a plate, and a bare roto has an empty code, so there
    // the state has to prove it. Onion straight after the sauce is refused, but after cabbage and
    // sauce it completes the kebab as 04.
    expectOfTaps(
        27, {
                {"MeatStorage, wait, !RotoFryer, RotoStorage, !Sauce, RotoFryer", "kebab", "0", "RawItemOnPlate"},
                {"RotoStorage, RotoStorage, RotoStorage, !RotoStorage, RotoFryer", "kebab", "", "RotoOnPlate"},
                {"RotoStorage, MeatStorage, !RotoFryer, wait, RotoFryer, OnionStall, !CabbageTopping, !Sauce", "kebab",
                 "02", "ToppingThree"},
                {"RotoStorage, MeatStorage, wait, RotoFryer, Sauce, !OnionStall, CabbageTopping", "kebab", "03",
                 "ToppingOneAddOne"},
                {"RotoStorage, MeatStorage, wait, RotoFryer, CabbageTopping, Sauce, OnionStall", "kebab", "04",
                 "ToppingThreeFinal"},
                {"SamosaStorage, wait, SamosaFry1, BeetRootStall, GreenSauceStall, !GreenSauceStall", "samosa", "23"},
                {"DragonFriut, DragonFriut, DragonFriut, !DragonFriut, GrapesStall, GrapesStall, PineAppleStall",
                 "fruit", "36 35 3"},
            });
}
