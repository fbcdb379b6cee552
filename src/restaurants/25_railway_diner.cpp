// The dining car: frankies, which take cabbage before fries or cream; sausages, which start by a tap on an empty grill
// and go with a cup of soup from the boiler; chebureki; and buns with berries.
#include "kitchen/taps/tap_words.h"

class Truck25ClickAnimation : public TapRouter {};

using namespace tap;

static constexpr const char* ChickenScript = "sausages";  // the station whose plates take the soup

static TapStep CabbageOnPlate() { return stall({{"RawItemOnPlate", "ToppingOne", "01", Sound::topping3}}); }

static const Ways fries{
    {"ToppingOne", "ToppingTwo", "02", Sound::topping2},
    {"ToppingThree", "ToppingTwoFinal", "04", Sound::topping1},
};
static const Ways cream{
    {"ToppingOne", "ToppingThree", "03", Sound::topping2},
    {"ToppingTwo", "ToppingThreeFinal", "04", Sound::topping2},
};
static TapStep FrankieTopping(const Ways& ways) { return stall(ways); }

// A sausage for which no plate is free stays where it is, without a complaint.
static TapStep ItemOnPlate() {
    return put({{"Idle", "RawItemOnPlate", rawCode, Sound::plate}}).fromStove().lacking({clickParent(), invalidTap()});
}

// The start itself shows "MachineMaking" at once, so the state of its own needs no look.
static TapStep bake(const char* making) { return machineStart({clickEffect(), sound("CommonTap"), play(making)}); }

static const TapTable table{
    .rows =
        {
            {{"FrankiStorage"}, {toFryer(), sound("CommonTap")}},
            {{"FrankiFryer"}, {toPlate()}},
            {{"SausageFryers1"}, {whenIn("Idle", {toFryer()}, {ItemOnPlate()})}},
            {{"CabbageStall"}, {CabbageOnPlate()}},
            {{"FriesStall"}, {FrankieTopping(fries)}},
            {{"Cream"}, {FrankieTopping(cream)}},
            {{"SoupPlate"}, {topping("ToppingOne", "11", "02").onto(ChickenScript).fromTapped()}},
            {{"BerriesStall"}, {machineTopping("ToppingOne", "21", "")}},
            {{"SoupMaker"}, {sound("CommonTap"), startMachine()}},
            {{"CheburekiStall"}, {bake("CheburekiMachinMaking")}},
            {{"BunStall"}, {bake("BunMachineMaking")}},
        },
    .effectAfterEveryTap = true};

static const auto restaurant25 = RestaurantTaps::of<Truck25ClickAnimation>(25, table);
