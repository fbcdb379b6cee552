// A hut on a summer pasture. Sausages take two of three sides at most, one of which comes from the potato oven;
// schnitzels take two, and strudel bakes by itself.
#include "kitchen/taps/tap_words.h"

class Truck35ClickAnimation : public TapRouter {};

using namespace tap;

static Put ThreeToppings(const char* topping, const char* only, const char* withLower, const char* withHigher) {
    return stall(twoOfThree(topping, only, withLower, withHigher)).onto("sausage");
}

static const auto restaurant35 = RestaurantTaps::of<Truck35ClickAnimation>(
    35, {.rows =
             {
                 {{"SausageStorage", "shnitzelHolder"}, {toFryer()}},
                 {{"SausageFryerHolder", "ShnitzelFry"}, {toPlate()}},
                 {{"ChutanyStall"}, {topping("ToppingOne", "11", "13")}},
                 {{"FriesStall"}, {topping("ToppingTwo", "12", "13")}},
                 {{"BringleStall"}, {ThreeToppings("ToppingOne", "03", "05", "06")}},
                 {{"DipStall"}, {ThreeToppings("ToppingTwo", "02", "05", "04")}},
                 {{"PotatoPlateHolder1"}, {ThreeToppings("ToppingThree", "01", "06", "04").fromTapped()}},
                 {{"PastryOven", "PotatoOvenHolder"}, {startMachine()}},
             },
         .effectAfterEveryTap = true});
