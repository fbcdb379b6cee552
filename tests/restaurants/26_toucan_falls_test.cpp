/*
 * Checks by scripted taps which toppings the dishes of restaurant 26 take and in what order.
 */
#include "restaurants/tap_cases.h"

TEST(ToucanFalls, Taps) {
    // RedSauceStall is refused by quindim but tops cheese bread, one plate per tap: 4 4 4 becomes
    // 41 41 4.
    expectOfTaps(26, {
                         {"FishStall, !Fish, wait, Fish, SouceStall, !SouceStall, !Couve", "fish", "02"},
                         {"FishStall, wait, Fish, TometoStall, SouceStall", "fish", "03", "ToppingOneFinal"},
                         {"FeliJoada, wait, FelijuadaFryer, Couve, !Couve", "feijoada", "21"},
                         {"QuinDimMaker, !QuinDimMaker, wait, !RedSauceStall", "quindim", "3 3 3"},
                         {"PaodeQuijo, !PaodeQuijo, wait, RedSauceStall, RedSauceStall", "cheese bread", "41 41 4"},
                     });
}
