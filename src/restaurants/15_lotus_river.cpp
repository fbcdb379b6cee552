// The tea house on the river. Lotus root soup takes spinach with carrot or with egg. Meatballs take a sauce that has to
// be cooked first, and leaves only after it. Three sweets share a plate in any order, and sago comes from the urn.
#include "kitchen/taps/tap_words.h"

class WuhanClickAnimation : public TapRouter {};

using namespace tap;

static constexpr const char* ChickenScript = "meatballs";  // the station whose plates take the sauce

static const Ways ketchup{{"RawItemOnPlate", "ToppingOne", "21", Sound::topping1}};
static const Ways leaves{{"ToppingOne", "ToppingTwo", "22", Sound::topping2}};

// Spinach alone and egg alone have one code, so nobody orders either.
static const Ways spinach{
    {"RawItemOnPlate", "ToppingThree", "02"},
    {"ToppingOne", "ToppingFive", "04"},
    {"ToppingTwo", "ToppingFour", "03"},
};
static const Ways carrot{{"RawItemOnPlate", "ToppingTwo", "01"}, {"ToppingThree", "ToppingTwoFinal", "03"}};
static const Ways egg{{"RawItemOnPlate", "ToppingOne", "02"}, {"ToppingThree", "ToppingOneFinal", "04"}};

static const Ways yellow{
    {"Idle", "YellowToppingOne", "31"},
    {"GreenToppingOne", "YellowToppingTwo", "35"},
    {"ChocolateToppingOne", "YellowToppingThree", "33"},
    {"GreenToppingThree or ChocolateToppingThree", "YellowToppingFour", "36"},
};
static const Ways green{
    {"Idle", "GreenToppingOne", "32"},
    {"YellowToppingOne", "GreenToppingTwo", "35"},
    {"ChocolateToppingOne", "GreenToppingThree", "34"},
    {"YellowToppingThree or ChocolateToppingTwo", "GreenToppingFour", "36"},
};
static const Ways chocolate{
    {"Idle", "ChocolateToppingOne", "3"},
    {"YellowToppingOne", "ChocolateToppingTwo", "33"},
    {"GreenToppingOne", "ChocolateToppingThree", "34"},
    {"YellowToppingTwo or GreenToppingTwo", "ChocolateToppingFour", "36"},
};

static const auto restaurant15 = RestaurantTaps::of<WuhanClickAnimation>(
    15, {.rows =
             {
                 {{"PatatoSagoMaking"}, {machineStart()}},
                 {{"CetchUpFryer"}, {sound("CommonTap"), startMachine()}},
                 {{"MeetBallStorage", "SoupStorage"}, {toFryer(), sound("CommonTap")}},
                 {{"RootSoupMaker", "MeatBallFry1"}, {toPlate()}},
                 {{"LeafStall"}, {stall(leaves)}},
                 {{"SpinachStall"}, {stall(spinach).sounding(Sound::topping3)}},
                 {{"Carrot"}, {stall(carrot).sounding(Sound::topping2)}},
                 {{"EggsStall"}, {stall(egg).sounding(Sound::topping1)}},
                 {{"CetchUpPlate"}, {put(ketchup).onto(ChickenScript).fromTapped()}},
                 {{"YellowSweetStall"}, {stall(yellow).sounding(Sound::topping1)}},
                 {{"GreenSweet"}, {stall(green).sounding(Sound::topping2)}},
                 {{"ChocolateSweetStall"}, {stall(chocolate).sounding(Sound::topping3)}},
             },
         .effectAfterEveryTap = true});
