/*
 * Plays restaurant 13, where dishes are put together from several pans. Sausages with vegetables
 * are 52, and with an omelette as well 02, whichever comes first. A catfish needs its Hot-Chutney
 * before it takes egg or leaf.
 */
#include "restaurants/tap_cases.h"

TEST(SunriseOmelets, Taps) {
    expectOfTaps(
        13,
        {
            {"OmletFry1, Machine, !OmletFry1, wait, !OmletFry1", "sausages", ""},
            {"SausaceMachine, wait, FishFry1, VeggiesStall", "sausages", "52"},
            {"SausaceMachine, Machine, wait, FishFry1, VeggiesStall, OmletFry1", "sausages", "02", "ToppingOneFinal"},
            {"SausaceMachine, Machine, wait, FishFry1, OmletFry1, VeggiesStall", "sausages", "02", "ToppingTwoFinal"},
            {"FishStorage, wait, Fish1, !EggStall, !LeafStall, Hot-Chutney, !Hot-Chutney, EggStall", "catfish", "22"},
            {"FishStorage, wait, Fish1, Hot-Chutney, LeafStall, EggStall", "catfish", "24", "ToppiongThreeFinal"},
            {"BeatMachineHolder, !BeatMachineHolder, wait", "smoothies", "1 1 1"},
        });
}
