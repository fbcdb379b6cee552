// The deck of a pearling dhow by night. Curry from the pot waits in bowls, goes on a plate and takes up to three of
// four toppings, of which the aubergine is fried first. Harees is made in two steps, and dumplings take banana.
#include "kitchen/taps/tap_words.h"

class Truck43ClickScript : public TapRouter {};

using namespace tap;

// A tap starts the pan; the next one takes what it cooked to a bowl, where that waits.
static TapStep cookOrKeep() {
    return whenIn("Idle", {toFryer()},
                  {sound("CommonTap"), put({{"Idle", "ItemInPlate"}}).fromStove().otherwise({invalidTap()})});
}

// Vegetables and egg never meet. With egg, "07", "09", "010" and "011" depend on the order of the taps, so nobody
// orders them.
static const Ways olive{{"RawItemOnPlate", "ToppingOne", "01"},
                        {"ToppingTwo", "ToppingOneStep5", "03"},
                        {"ToppingThree", "ToppingOneStepThree", "05"},
                        {"ToppingFour", "ToppingOneStep9", "09"},
                        {"ToppongTwoStep2 or ToppingThreeStep2", "ToppingOneStep6", "07"},
                        {"ToppingTwoStep3 or ToppingFourStep3", "ToppingOneStep7", "010"}};
static const Ways brinjal{{"RawItemOnPlate", "ToppingTwo", "02"},
                          {"ToppingOne", "ToppingTwoStep5", "03"},
                          {"ToppingThree", "ToppongTwoStep2", "06"},
                          {"ToppingFour", "ToppingTwoStep3", "09"},
                          {"ToppingOneStepThree or ToppingThreeStep8", "ToppingTwoStep6", "07"},
                          {"ToppingOneStep9 or ToppingFourStep9", "ToppingTwoStep7", "07"}};
static const Ways vegetables{{"RawItemOnPlate", "ToppingThree", "04"},
                             {"ToppingOne", "ToppingThreeStep8", "05"},
                             {"ToppingTwo", "ToppingThreeStep2", "06"},
                             {"ToppingOneStep5 or ToppingTwoStep5", "ToppingThreeStep6", "07"}};
static const Ways egg{{"RawItemOnPlate", "ToppingFour", "08"},
                      {"ToppingOne", "ToppingFourStep9", "011"},
                      {"ToppingTwo", "ToppingFourStep3", "09"},
                      {"ToppingOneStep5 or ToppingTwoStep5", "ToppingFourStep7", "010"}};

static Put onCurry(const Ways& topping) { return put(topping).onto("curry").done({sound("ExtraItemAdd")}); }

// "200" is no dish.
static TapStep EggGravyToppingPlate() {
    return put({{"Idle", "RawItemOnPlate", "200"}}).onto("curry").fromTapped().lacking({invalidTap()});
}

static const auto restaurant43 = RestaurantTaps::of<Truck43ClickScript>(
    43, {{
            {{"BringalFryer"}, {cookOrKeep()}},
            {{"EggCurryPan"}, {clickEffect(), cookOrKeep()}},
            {{"BananaStorage"}, {clickEffect(), machineTopping("ToppingOne", "11", "11")}},
            {{"MakerHolder"}, {machineStart()}},
            {{"HareesPan1", "HareesPan2", "HareesPan3"},
             {clickEffect(), sound("CommonTap"), secondStepToPlate("2", {invalidTap()})}},
            {{"WhiteGravyStorage"}, {clickEffect(), firstStep()}},
            {{"Meat_Storage"}, {clickEffect(), secondStep()}},
            {{"RotiStorage"}, {clickEffect(), sound("CommonTap"), put({{"RawItemOnPlate", "ToppingOne", "21"}})}},
            {{"EggCurryPlate-1", "EggCurryPlate-2", "EggCurryPlate-3"}, {clickEffect(), EggGravyToppingPlate()}},
            {{"OliveStorage"}, {clickEffect(), onCurry(olive)}},
            {{"BringalPlate-1", "BringalPlate-2", "BringalPlate-3"},
             {clickEffect(), onCurry(brinjal).fromTapped().lacking({invalidTap()})}},
            {{"VeggieStorage"}, {clickEffect(), sound("CommonTap"), onCurry(vegetables).refused({invalidTap()})}},
            {{"EggStorage"}, {sound("CommonTap"), onCurry(egg).refused({invalidTap()}), clickEffect()}},
        }});
