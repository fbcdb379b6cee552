// The lane in the rain: noodles from the wok, dumplings from the steamers, and tea. One of the noodles' toppings has to
// be made first: the chicken, in its own fryer.
#include "kitchen/taps/tap_words.h"

class Truck14ClickAnimation : public TapRouter {};

using namespace tap;

static constexpr const char* ChickenScript = "noodles";  // the station whose plates take the chicken

static const auto restaurant14 = RestaurantTaps::of<Truck14ClickAnimation>(
    14, {.rows =
             {
                 {{"OvenMachineHolder"}, {machineStart()}},
                 {{"NoodlesStorage", "MomosStorage"}, {toFryer(), sound("CommonTap")}},
                 {{"NoodleFry1", "MomosFry"}, {toPlate()}},
                 {{"ChickenFryer"}, {sound("CommonTap"), startMachine()}},
                 {{"ChutnetStall"}, {topping("ToppingOne", "23", "22")}},
                 {{"Garlic-Chutney"}, {topping("ToppingTwo", "21", "22")}},
                 {{"SpinachStall"}, {topping("ToppingTwo", "03", "02")}},
                 {{"ChickenPlate"}, {topping("ToppingOne", "01", "02").onto(ChickenScript).fromPlates()}},
                 {{"OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite"}, {}},
             },
         .effectAfterEveryTap = true});
