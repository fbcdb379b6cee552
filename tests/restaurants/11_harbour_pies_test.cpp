/*
 * Plays pies and roasts. A pie's first topping decides its partner: BerrisStall goes with
 * CremeStall, KiwiStall with StrowberryStall, and a topping of the other pair is refused.
 */
#include "restaurants/tap_cases.h"

TEST(HarbourPies, Taps) {
    expectOfTaps(
        11,
        {
            {"PieMachine, wait, OvenAnimator, BerrisStall, !KiwiStall, CremeStall", "pies", "03", "StepTwoFinal"},
            {"PieMachine, wait, OvenAnimator, CremeStall, BerrisStall, !StrowberryStall", "pies", "03", "StepOneFinal"},
            {"PieMachine, wait, OvenAnimator, KiwiStall, !CremeStall, StrowberryStall", "pies", "06",
             "ToppingTwoFinal"},
            {"MeatStorage, !MeatStorage, wait, RiceStall, SpegettiStall, ChutneyStall, !RiceStall", "roast", "1 11 21"},
        });
}
