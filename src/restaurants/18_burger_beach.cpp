// The surfers' shack at sundown: burgers with up to three toppings, fried eggs with beans and toast, and bowls of
// fruit, which need no stove at all.
#include "kitchen/taps/tap_words.h"

// Ties the names that can be tapped to the steps a tap performs, and hands that list to restaurant
// 18 together with a router that adds nothing to TapRouter.
class Truck18ClickAnimation : public TapRouter {};

using namespace tap;

// Rows of one dish must give the same mix the same code: the first two burger toppings both list
// 04, the first and third 05, the last two 03, and all three 06. Changed in one row alone, a code
// would depend on the order of taps.
static const TapTable table{.rows =
                                {
                                    {{"EggStorage", "BurferStorage"}, {toFryer(), sound("CommonTap")}},
                                    {{"EggFry1", "BurgerFryer"}, {toPlate()}},
                                    {{"BeansStall"}, {topping("ToppingOne", "21", "22")}},
                                    {{"ToastStall"}, {topping("ToppingTwo", "23", "22")}},
                                    {{"FrenchStall"}, {threeToppings("ToppingOne", "02", "04", "05", "06")}},
                                    {{"Tomato"}, {threeToppings("ToppingTwo", "01", "04", "03", "06")}},
                                    {{"CabbageStall"}, {threeToppings("ToppingThree", "07", "05", "03", "06")}},
                                    {{"Melons"}, {threeOnEmpty("ToppingOne", "32", "34", "33", "36")}},
                                    {{"GrapesStall"}, {threeOnEmpty("ToppingTwo", "3", "34", "35", "36")}},
                                    {{"PineAppleStall"}, {threeOnEmpty("ToppingThree", "31", "33", "35", "36")}},
                                    {{"OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite"}, {}},
                                },
                            .effectAfterEveryTap = true};

// Statics in one file are initialised from top to bottom, so table must stay above this.
static const auto restaurant18 = RestaurantTaps::of<Truck18ClickAnimation>(18, table);
