// The bakery among the brick warehouses. A pie takes kiwi and strawberries, or berries and cream, but never something
// of both pairs. The carvery's roast beef takes one side dish of three.
#include "kitchen/taps/tap_words.h"

class YokohamaClickAnimation : public TapRouter {};

using namespace tap;

static TapStep pieTopping(const std::string& state, const char* partner, Sound sound, const char* only,
                          const char* final) {
    return stall({{"RawItemOnPlate", state, only}, {partner, state + "Final", final}}).sounding(sound);
}

static TapStep AutoMachineTopping(const char* state, const char* code) {
    return stall({{"ItemInPlate", state, code}}).done({sound("CommonTap")});
}

static const auto restaurant11 = RestaurantTaps::of<YokohamaClickAnimation>(
    11, {.rows =
             {
                 {{"PieMachine"}, {toFryer()}},
                 {{"OvenAnimator"}, {toPlate()}},
                 {{"KiwiStall"}, {pieTopping("ToppingOne", "ToppingTwo", Sound::topping1, "04", "06")}},
                 {{"StrowberryStall"}, {pieTopping("ToppingTwo", "ToppingOne", Sound::topping2, "05", "06")}},
                 {{"BerrisStall"}, {pieTopping("StepOne", "StepTwo", Sound::topping1, "01", "03")}},
                 {{"CremeStall"}, {pieTopping("StepTwo", "StepOne", Sound::topping2, "02", "03")}},
                 {{"RiceStall"}, {AutoMachineTopping("MixOne", "1")}},
                 {{"SpegettiStall"}, {AutoMachineTopping("MixTwo", "11")}},
                 {{"ChutneyStall"}, {AutoMachineTopping("ChutneyOne", "21")}},
                 {{"MeatStorage"}, {machineStart({})}},
                 {{"PiePlate1"}, {clickParent()}},
                 {{"GrillUnlockTwoSprite", "GrillUnlockThreeSprite"}, {}},
             },
         .effectAfterEveryTap = true});
