#include "restaurants/tap_cases.h"

TEST(RailwayDiner, Taps) {
    expectOfTaps(
        25,
        {
            {"!CabbageStall, FrankiStorage, wait, FrankiFryer, !FriesStall, !Cream, CabbageStall, FriesStall",
             "frankies", "02", "ToppingTwo"},
            {"FrankiStorage, wait, FrankiFryer, CabbageStall, FriesStall, !FriesStall, Cream", "frankies", "04",
             "ToppingThreeFinal"},
            {"FrankiStorage, wait, FrankiFryer, CabbageStall, Cream, FriesStall", "frankies", "04", "ToppingTwoFinal"},
            {"SausageFryers1 2, !SausageFryers1, wait, SausageFryers1", "sausages", "1"},
            // With no plate free the fourth sausage stays on the grill, silently.
            {"SausageFryers1, SausageFryers1 2, SausageFryers1 3, wait, SausageFryers1, SausageFryers1 2, "
             "SausageFryers1 3, SausageFryers1, wait, SausageFryers1",
             "sausages", "1 1 1"},
            // An empty cup says nothing, and a full one is kept until a plate takes it.
            {"SoupPlate, SoupMaker, SoupMaker, SausageFryers1, wait, !SoupPlate, SausageFryers1, SoupPlate, SoupPlate, "
             "!SoupPlate 2",
             "sausages", "11"},
            {"!BerriesStall, BunStall, !BunStall, wait, BerriesStall", "buns", "21 2 2"},
            {"CheburekiStall, !CheburekiStall, wait", "chebureki", "3 3 3"},
        });
}
