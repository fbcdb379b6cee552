// The pavilion on the frozen river: khachapuri with an egg and then tomato or spinach, blini with two fruits, and cakes
// of one to three tiers. The same tap whips the cakes' cream and, once there is some, spreads it; apple always comes
// last.
#include "kitchen/taps/tap_words.h"

// Treats each plate as a named state and each tap as a move to another state with a new code. The
// Ways lists hold the cake moves, small helpers turn them into steps, and the table ties those
// steps to the tapped names. Cream bowls filled at the router's own station are spent on plates of
// the cake station.
class Truck23ClickAnimation : public TapRouter {};

using namespace tap;

static constexpr const char* MeatToppingsOnly = "cakes";  // the station of the cake plates

// No way starts from three tiers or from a topped cake, so bread can go no higher and never onto
// cream or apple.
static const Ways bread{
    {"Idle", "OneBreadOnPlate", "3"},
    {"OneBreadOnPlate", "TwoBreadOnPlate", "4"},
    {"TwoBreadOnPlate", "ThreeBreadOnPlate", "5"},
};
static const Ways cream{
    {"OneBreadOnPlate", "CreamOnSingleBreadPlate", "31"},
    {"TwoBreadOnPlate", "CreamOnDoubleBreadPlate", "41"},
    {"ThreeBreadOnPlate", "CreamOnTripleBreadPlate", "51"},
};
// The first digit is the tiers plus two; the second is 1 for cream, 2 for apple, 3 for both. Two
// tiers go from 4 to 41 with cream, then 43 with apple. No list starts from an apple state.
static const Ways apple{
    {"OneBreadOnPlate", "appleOnSingleBread", "32"},
    {"TwoBreadOnPlate", "AppleOnDoubleBread", "42"},
    {"ThreeBreadOnPlate", "AppleOnTripleBread", "52"},
    {"CreamOnSingleBreadPlate", "AppleAndCreamOnSingleBread", "33"},
    {"CreamOnDoubleBreadPlate", "AppleAndCreamOnDoubleBread", "43"},
    {"CreamOnTripleBreadPlate", "AppleOnCreamAndTripleBread", "53"},
};

static Put CakeToppings(const Ways& ways, Sound sound) { return stall(ways).onto(MeatToppingsOnly).sounding(sound); }

static TapStep spreadCream() {
    // Without the size test, resize would lengthen a shorter list to three.
    auto firstThreeBowls = [](TapRouter& router) {
        Places bowls = router.station().Plates;
        if (bowls.size() > 3) bowls.resize(3);
        return bowls;
    };
    return CakeToppings(cream, Sound::topping2).from(firstThreeBowls, "ItemInPlate").done({clickParent()}).refused({});
}

static TapStep EggTopping() { return stall({{"RawItemOnPlate", "ToppingOne", "01", Sound::topping1}}); }
// Starts from the state EggTopping leaves, and leads to one that neither stall accepts, so tomato
// and spinach exclude each other.
static TapStep Toppings(const char* topping, const char* code) {
    return stall({{"ToppingOne", topping, code, Sound::topping2}});
}

static const TapTable table{
    .rows =
        {
            {{"BatterStorageHolder"},
             {sound("CommonTap"), whenIdle({whenPlatesEmpty({startMachine()}, {spreadCream()})}), noClickEffect()}},
            {{"BliniStorage", "KachaPuriStorage"}, {toFryer(), sound("CommonTap")}},
            {{"BliniFry1", "KachapuriOven"}, {toPlate()}},
            {{"EggStall"}, {EggTopping()}},
            {{"TomatoStall"}, {Toppings("ToppingTwo", "02")}},
            {{"SpinachStall"}, {Toppings("ToppingThree", "03")}},
            {{"BlueStall"}, {topping("ToppingTwo", "21", "23")}},
            {{"OrangeStall"}, {topping("ToppingOne", "22", "23")}},
            {{"CakeStall"}, {CakeToppings(bread, Sound::topping1)}},
            {{"Apple"}, {CakeToppings(apple, Sound::topping3)}},
            {{"OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite"}, {}},
        },
    .effectAfterEveryTap = true};

static const auto restaurant23 = RestaurantTaps::of<Truck23ClickAnimation>(23, table);
