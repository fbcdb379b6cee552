// The terrace on the quay: croissants with up to three sweet toppings, scallops with one sauce or the other, and ham
// from the roaster with bread and egg.
#include "kitchen/taps/tap_words.h"

class Truck29ClickAnimation : public TapRouter {};

using namespace tap;

// The two sauces don't go together.
static TapStep AddStartTopings(const char* topping, const char* code) {
    return stall({{"RawItemOnPlate", topping, code, kitchen::soundOf(topping)}});
}

// Chocolate makes no dish without the sauce: such a plate has no code.
static const TapTable table{.rows =
                                {
                                    {{"ShellStorage", "CrossientStorage"}, {toFryer()}},
                                    {{"ShellFry1", "CrossientOven"}, {toPlate()}},
                                    {{"Sauce"}, {threeToppings("ToppingOne", "01", "02", "04", "03")}},
                                    {{"KiwiTopping"}, {threeToppings("ToppingTwo", "05", "02", "", "03")}},
                                    {{"ChocolateTopping"}, {threeToppings("ToppingThree", "", "04", "", "03")}},
                                    {{"RedStall"}, {AddStartTopings("ToppingOne", "21")}},
                                    {{"GreenStall"}, {AddStartTopings("ToppingTwo", "22")}},
                                    {{"BreadStall"}, {machineTopping("ToppingOne", "31", "33")}},
                                    {{"EggStall"}, {machineTopping("ToppingTwo", "32", "33")}},
                                    {{"MeatMachine"}, {machineStart()}},
                                    {{"OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite"}, {}},
                                },
                            .effectAfterEveryTap = true};

static const auto restaurant29 = RestaurantTaps::of<Truck29ClickAnimation>(29, table);
