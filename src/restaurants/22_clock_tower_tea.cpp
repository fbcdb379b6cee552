// The tea room behind the great clock: eggs on toast with bacon or tomato, fish and chips that meet on one plate in
// either order, crumpets with maple syrup, and pies. Eggs and chips have no stall: a tap on an empty pan starts the
// first one.
#include "kitchen/taps/tap_words.h"

class Truck22ClickAnimation : public TapRouter {};

using namespace tap;

static constexpr const char* ChickenScript = "eggs";  // the station whose plates take the toast

static Put offTheFryer(Ways ways) {
    return put(std::move(ways)).sounding(Sound::plate).fromStove().lacking({clickParent(), invalidTap()});
}

static TapStep ItemOnPlate() { return offTheFryer({{"Idle", "RawItemOnPlate", rawCode}}); }

// Fish or chips alone are no dish, and leave their plate's name as it is.
static TapStep FishItemOnPlate() {
    return offTheFryer({{"Idle", "RawItemOnPlate"}, {"ToppingTwo", "ToppingOne", "0"}})
        .refused({clickParent(), invalidTap()});
}
static TapStep PotatoOnPlate() {
    return offTheFryer({{"RawItemOnPlate", "ToppingTwoFinal", "0"}, {"Idle", "ToppingTwo"}});
}

static TapStep ToastOnPlate() {
    return put({{"RawItemOnPlate", "ToppingOne", "21"}})
        .onto(ChickenScript)
        .fromPlates()
        .plateFirst()
        .done({clickParent()})
        .lacking({clickParent()})
        .refused({clickParent(), invalidTap()});
}

static TapStep Toppings(const char* topping, const char* code) {
    return stall({{"ToppingOne", topping, code, Sound::topping2}});
}
static TapStep AutoMachineTopping() { return stall({{"ItemInPlate", "ToppingOne", "31"}}).done({sound("CommonTap")}); }

static const TapTable table{.rows =
                                {
                                    {{"BreadMachine", "PieMachine", "ToastFryer"}, {machineStart()}},
                                    {{"EggFryers1"}, {whenIn("Idle", {toFryer()}, {ItemOnPlate()})}},
                                    {{"FishMachine"}, {toFryer()}},
                                    {{"FishFry1"}, {FishItemOnPlate()}},
                                    {{"PotatoFry1"}, {whenIn("Idle", {toFryer()}, {PotatoOnPlate()})}},
                                    {{"Toast"}, {ToastOnPlate()}},
                                    {{"BaconStall"}, {Toppings("ToppingTwo", "22")}},
                                    {{"TometoStall"}, {Toppings("ToppingThree", "23")}},
                                    {{"MapleStall"}, {AutoMachineTopping()}},
                                    {{"GrillUnlockTwoSprite", "GrillUnlockThreeSprite"}, {}},
                                },
                            .effectAfterEveryTap = true};

static const auto restaurant22 = RestaurantTaps::of<Truck22ClickAnimation>(22, table);
