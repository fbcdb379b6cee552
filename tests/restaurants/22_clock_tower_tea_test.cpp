/*
 * Plays scripts of taps in restaurant 22 and compares the dishes that a station then holds. A row
 * names the script, the station, the codes of its dishes and, in some rows, an animator state. A
 * "!" marks a tap that must be answered with a complaint, and a number after a name picks one of
 * several things that share it.
 */
#include "restaurants/tap_cases.h"

TEST(ClockTowerTea, Taps) {
    // Maple is refused until a batch of crumpets has come as 3 3 3, and then tops one plate per
    // tap, so two taps make 31 31 3. Fish with chips reads 0 in either order, and just the state
    // tells which was served first.
    expectOfTaps(22, {
                         // Any empty pan starts the first one, and an egg goes on one plate only.
                         {"EggFryers1 3, !EggFryers1, wait, EggFryers1", "eggs", "2"},
                         {"EggFryers1, ToastFryer, !ToastFryer, wait, !Toast, EggFryers1, !BaconStall, Toast, "
                          "BaconStall, !TometoStall",
                          "eggs", "22", "ToppingTwo"},
                         {"EggFryers1, ToastFryer, wait, EggFryers1, Toast 3, TometoStall", "eggs", "23"},
                         {"EggFryers1, wait, EggFryers1, Toast", "eggs", "2"},
                         {"FishMachine, PotatoFry1, wait, FishFry1, PotatoFry1", "fish", "0", "ToppingTwoFinal"},
                         {"FishMachine, PotatoFry1, wait, PotatoFry1, FishFry1", "fish", "0", "ToppingOne"},
                         // Without a plate for them, the fish complains and the chips don't.
                         {"FishMachine, FishMachine, FishMachine, wait, FishFry1, FishFry1 2, FishFry1 3, FishMachine, "
                          "wait, !FishFry1",
                          "fish", "Plate Plate Plate"},
                         {"PotatoFry1, PotatoFry1 2, PotatoFry1 3, wait, PotatoFry1, PotatoFry1 2, PotatoFry1 3, "
                          "PotatoFry1, wait, PotatoFry1",
                          "fish", "Plate Plate Plate", "ToppingTwo"},
                         {"!MapleStall, BreadMachine, wait, MapleStall, MapleStall", "crumpets", "31 31 3"},
                         {"PieMachine, !PieMachine, wait, !MapleStall", "pies", "1 1 1"},
                     });
}
