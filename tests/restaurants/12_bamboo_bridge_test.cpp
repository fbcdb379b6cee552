#include "restaurants/tap_cases.h"

TEST(BambooBridge, Taps) {
    expectOfTaps(
        12,
        {
            // The trout has the first stone, so the pork lies on the second.
            {"Fish, MeatMachine, !MeatFry1 2, wait, MeatFry1 2, RiceStall, CarrotStall, !AvacadoStall", "pork", "03"},
            {"Fish, MeatMachine, Fish, !MeatMachine, !Fish", "trout", ""},
            {"Fish, wait, FishFry1, AvacadoStall, VeggiesStall, !RiceStall", "trout", "21", "ToppingOneFinal"},
            // Trout on every place leaves none for the pork.
            {"Fish, Fish, Fish, wait, FishFry1, FishFry1 2, FishFry1 3, MeatMachine, wait, !MeatFry1", "pork", ""},
            {"MomoMachine, !MomoMachine, !ChutneyStall, wait, ChutneyStall", "dumplings", "11 1 1", "TopingOne"},
        });
}
