// A Caribbean carnival by night. Beef skewers and aubergines take turns on the same grills and meet on the same plates,
// with onion rings and garlic mayonnaise in any order. Jerk chicken comes from the drums, with corn and pepper sauce.
#include "kitchen/taps/tap_words.h"

class Truck21ClickAnimation : public TapRouter {
    // Two drums are there from the start, so their covers lie one place further on.
    void uncoverBoughtSlots() override {
        uncoverBoughtSlot("GrillUnlockTwoSprite", "GrillUnlockThreeSprite");
        uncoverBoughtSlot("OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite", 2);
    }
};

using namespace tap;

static TapStep ItemPlate(Ways ways) {
    return put(std::move(ways)).sounding(Sound::plate).fromStove().refused({clickParent(), invalidTap()});
}

static const Ways brinjal{
    {"Idle", "RawItemOnPlate", "11"},
    {"MeatOnPlate", "BrinjalOnMeatPlate", "14"},
    {"ToppingTwoAddOne", "BrinjalOnMAyoAndMeatPlate", "111"},
    {"ToppingOneAddOne", "BrinjalOnOnionANdMeatPlate", "110"},
    {"ToppingOneAddFour or ToppingTwoAddFour", "BrinjalWithAllToppings", "19"},
};
static const Ways meat{
    {"Idle", "MeatOnPlate", "18"},
    {"RawItemOnPlate", "MeatOnBrinjalPlate", "14"},
    {"ToppingTwo", "MeatOnMAyoAndBrinjalPlate", "111"},
    {"ToppingOne", "MeatOnOnionANdBrinjalPlate", "110"},
    {"ToppingTwoAddThree or ToppingOneAddThree", "MeatWithAllToppings", "19"},
};
static const Ways onion{
    {"RawItemOnPlate", "ToppingOne", "12"},
    {"MeatOnPlate", "ToppingOneAddOne", "15"},
    {"ToppingTwo", "ToppingOneAddThree", "1"},
    {"ToppingTwoAddOne", "ToppingOneAddFour", "17"},
    {"MeatOnBrinjalPlate or BrinjalOnMeatPlate", "ToppingOneAddTwo", "110"},
    {"ToppingTwoAddTwo or BrinjalOnMAyoAndMeatPlate or MeatOnMAyoAndBrinjalPlate", "ToppingOneFinal", "19"},
};
static const Ways mayonnaise{
    {"RawItemOnPlate", "ToppingTwo", "13"},
    {"MeatOnPlate", "ToppingTwoAddOne", "16"},
    {"ToppingOne", "ToppingTwoAddThree", "1"},
    {"ToppingOneAddOne", "ToppingTwoAddFour", "17"},
    {"MeatOnBrinjalPlate or BrinjalOnMeatPlate", "ToppingTwoAddTwo", "111"},
    {"ToppingOneAddTwo or BrinjalOnOnionANdMeatPlate or MeatOnOnionANdBrinjalPlate", "ToppingTwoFinal", "19"},
};

static const auto restaurant21 = RestaurantTaps::of<Truck21ClickAnimation>(
    21,
    {{
         {{"ChickenStall"}, {toFryer(), sound("CommonTap")}},
         {{"Chicken"}, {toPlate()}},
         {{"Brinjal", "MeatMachine"}, {toSharedFryer({invalidTap()}), sound("CommonTap")}},
         {{"BrinjalFry1"}, {ItemPlate(brinjal)}},
         {{"MeatFry"}, {ItemPlate(meat)}},
         {{"OnionStall"}, {stall(onion).sounding(Sound::topping1)}},
         {{"MayonesseStall"}, {stall(mayonnaise).sounding(Sound::topping2)}},
         {{"ChilliSauceStall"}, {topping("ToppingOne", "02", "03")}},
         {{"CornStall"}, {topping("ToppingTwo", "01", "03")}},
         {{"GrillUnlockTwoSprite", "GrillUnlockThreeSprite", "OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite"}, {}},
     },
     true});
