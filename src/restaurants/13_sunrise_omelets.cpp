// Breakfast in the canyon. An omelette goes only on a plate that has its sausages, and the vegetables are no dish
// without it. Catfish takes egg and leaves only after its hot chutney.
#include "restaurants/plate_bounce.h"

class Truck13ClickAnimation : public TapRouter {};

using namespace tap;

static const Ways omelette{{"RawItemOnPlate", "ToppingOne", "01"}, {"ToppingTwo", "ToppingOneFinal", "02"}};
static const Ways chutney{{"RawItemOnPlate", "ToppingOne", "21", Sound::topping1}};
static const Ways egg{
    {"ToppingOne", "ToppingThree", "22", Sound::topping1},
    {"ToppingTwo", "ToppiongThreeFinal", "24", Sound::topping2},
};
static const Ways leaves{
    {"ToppingOne", "ToppingTwo", "23", Sound::topping1},
    {"ToppingThree", "ToppingTwoFinal", "24", Sound::topping2},
};

static const auto restaurant13 = RestaurantTaps::of<Truck13ClickAnimation>(
    13, {.rows =
             {
                 {{"BeatMachineHolder"}, {machineStart()}},
                 {{"OmletFry1"}, {offTheStove(omelette)}},
                 {{"FishStorage", "SausaceMachine"}, {toFryer(), sound("CommonTap")}},
                 {{"FishFry1", "Fish1"}, {toPlate()}},
                 {{"VeggiesStall"}, {topping("ToppingTwo", "52", "02")}},
                 {{"Machine"}, {sound("CommonTap"), toFryer()}},
                 {{"Hot-Chutney"}, {stall(chutney)}},
                 {{"EggStall"}, {stall(egg)}},
                 {{"LeafStall"}, {stall(leaves)}},
                 {{"GrillUnlockTwoSprite", "GrillUnlockThreeSprite"}, {}},
             },
         .effectAfterEveryTap = true});
