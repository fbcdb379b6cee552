#include "restaurants/tap_cases.h"

TEST(SnowLodge, Taps) {
    expectOfTaps(10, {
{"BBQStorage, !Mutton1, wait, Mutton1, FishStall, !FishStall, !SauceStall", "lamb", "01"},
{"BBQStorage, wait, Mutton1, AvacadoStall, FishStall", "lamb", "03", "ToppingOneFinal"},
{"ShrimpMachine, wait, ShrimpFry1, SauceStall, VeggiesStall", "prawns", "23", "ToppingTwoFinal"},
{"PestriMachine, !PestriMachine, !StowBerryStall, wait, StowBerryStall", "cakes", "31 3 3", "TopingOne"},
    });
}
