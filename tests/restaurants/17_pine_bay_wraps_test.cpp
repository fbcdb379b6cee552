/*
 * Plays restaurant 17. A wrap takes onion or tomato but not both, so with two wraps the tomato and
 * the onion end on different ones, 011 and 010. Rolls wait in their fryer until CheeseRollHolder
 * is tapped, and until then SauceStall is refused.
 */
#include "restaurants/tap_cases.h"

TEST(PineBayWraps, Taps) {
    expectOfTaps(
        17, {
                {"FalaFelMachine, wait, FalafelFryer, SpinachStall, TzatzakiStall, 17OnionStall, !TomatoStall", "wraps",
                 "06", "ToppingThreeStep6"},
                {"FalaFelMachine, wait, FalafelFryer, 17OnionStall, !TomatoStall, TzatzakiStall, SpinachStall", "wraps",
                 "06", "ToppingOneStep6"},
                {"FalaFelMachine, wait, FalafelFryer, TzatzakiStall, !TzatzakiStall, TomatoStall", "wraps", "03"},
                {"FalaFelMachine, FalaFelMachine, wait, FalafelFryer, FalafelFryer 2, TomatoStall, 17OnionStall",
                 "wraps", "011 010"},
                {"CheeseRollHolder, CheeseRollFryer, CheeseRollFryer, wait, !CheeseRollFryer", "roll_fryer", "3 3 3"},
                {"CheeseRollFryer, wait, !SauceStall, CheeseRollHolder, SauceStall, 17CabbageStall", "rolls", "23"},
                {"GermanSausage, !GermanSausage, wait", "sausages", "1 1 1"},
            });
}
