// The landing in the bay. A falafel wrap takes up to three of four toppings in any order, but never onion with tomato.
// Cheese rolls come from their fryer in batches and go on plates of their own; the smoker makes sausages in a bun.
#include "restaurants/plate_bounce.h"

using namespace tap;

class VancouverClickAnimation : public TapRouter {
  public:
    // For animations to call: sounds like a tap only when it finds a free fryer.
    void ItemOnFryer() { perform({toSharedFryer({invalidTap()})}); }
};

static constexpr const char* CheeseRollScript = "rolls";  // the station whose plates take the cheese rolls

static const Ways onion{
    {"RawItemOnPlate", "ToppingThree", "010"},
    {"ToppingOne", "ToppingThreeStep8", "08"},
    {"ToppingTwo", "ToppingThreeStep2", "02"},
    {"ToppingTwoStep5 or ToppingOneStep5", "ToppingThreeStep6", "06"},
};
static const Ways tomato{
    {"RawItemOnPlate", "ToppingFour", "011"},
    {"ToppingOne", "ToppingFourStep9", "09"},
    {"ToppingTwo", "ToppingFourStep3", "03"},
    {"ToppingTwoStep5 or ToppingOneStep5", "ToppingFourStep7", "07"},
};
static const Ways spinach{
    {"RawItemOnPlate", "ToppingOne", "04"},
    {"ToppingTwo", "ToppingOneStep5", "05"},
    {"ToppingThree", "ToppingOneStepThree", "08"},
    {"ToppingFour", "ToppingOneStep9", "09"},
    {"ToppongTwoStep2 or ToppingThreeStep2", "ToppingOneStep6", "06"},
    {"ToppingFourStep3 or ToppingTwoStep3", "ToppingOneStep7", "07"},
};
static const Ways tzatziki{
    {"RawItemOnPlate", "ToppingTwo", "01"},
    {"ToppingOne", "ToppingTwoStep5", "05"},
    {"ToppingThree", "ToppongTwoStep2", "02"},
    {"ToppingFour", "ToppingTwoStep3", "03"},
    {"ToppingThreeStep8 or ToppingOneStepThree", "ToppingTwoStep6", "06"},
    {"ToppingFourStep9 or ToppingOneStep9", "ToppingTwoStep7", "07"},
};

static TapStep onWrap(Ways ways, const char* clip) {
    return put(std::move(ways)).done({sound(clip)}).refused({invalidTap()});
}

static TapStep CheesePlate() {
    return bouncing(put({{"Idle", "RawItemOnPlate", rawCode, Sound::plate}}).onto(CheeseRollScript).fromPlates());
}

// The usual two toppings, on plates that have no stoves.
static TapStep onRolls(const char* topping, const char* only) {
    return put(oneOfTwo(topping, only, "23")).refused({invalidTap()});
}

static const auto restaurant17 = RestaurantTaps::of<VancouverClickAnimation>(
    17, {.rows =
             {
                 {{"GermanSausage"}, {machineStart()}},
                 {{"CheeseRollFryer"},
                  {sound("CommonTap"), whenIdle({whenPlatesEmpty({startMachine()}, {invalidTap()})}), noClickEffect()}},
                 {{"CheeseRollHolder"}, {CheesePlate()}},
                 {{"FalaFelMachine"}, {toFryer(), sound("CommonTap")}},
                 {{"FalafelFryer"}, {toPlate()}},
                 {{"17OnionStall"}, {sound("CommonTap"), onWrap(onion, "ExtraItemAdd")}},
                 {{"TomatoStall"}, {sound("CommonTap"), onWrap(tomato, "ExtraItemAdd")}},
                 {{"SpinachStall"}, {onWrap(spinach, "ExtraItemAdd")}},
                 {{"TzatzakiStall"}, {onWrap(tzatziki, "CreamAdd")}},
                 {{"17CabbageStall"}, {onRolls("ToppingOne", "21")}},
                 {{"SauceStall"}, {onRolls("ToppingTwo", "22")}},
                 {{"GrillUnlockTwoSprite", "GrillUnlockThreeSprite"}, {}},
             },
         .effectAfterEveryTap = true});
