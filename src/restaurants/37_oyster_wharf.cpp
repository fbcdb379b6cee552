// A wharf at low tide. Grilled oysters take two of three sides at most, one of them ham from the slicer. Prawns are no
// dish until rice from the cooker lies beside them, and puffs bake by themselves.
#include "kitchen/taps/tap_words.h"

class Truck37ClickAnimation : public TapRouter {};

using namespace tap;

static Put ThreeToppings(const char* topping, const char* only, const char* withLower, const char* withHigher) {
    return stall(twoOfThree(topping, only, withLower, withHigher)).onto("oysters");
}

static TapStep ZingaOnPlate() {
    return put({{"Idle", "ZingaOnPlate", rawCode}}).fromStove().otherwise({clickParent(), invalidTap()});
}

static TapStep RiceOnZingaPlate(const char* code) {
    return put({{"ZingaOnPlate", "RawItemOnPlate", code}}).onto("prawns").fromPlates();
}

static const auto restaurant37 = RestaurantTaps::of<Truck37ClickAnimation>(
    37, {.rows =
             {
                 {{"ZingalHolder", "OyesterStorage"}, {toFryer()}},
                 {{"OyesterFry"}, {toPlate()}},
                 {{"ZingaFry"}, {sound("CommonTap"), ZingaOnPlate()}},
                 {{"RicePlatting1"}, {RiceOnZingaPlate("0")}},
                 {{"ChutanyStall"}, {topping("ToppingOne", "01", "03")}},
                 {{"CocumberStall"}, {topping("ToppingTwo", "02", "03")}},
                 {{"LemonStorage"}, {ThreeToppings("ToppingOne", "13", "16", "15")}},
                 {{"BroccoliStorage"}, {ThreeToppings("ToppingTwo", "12", "16", "14")}},
                 {{"MeatPlate"}, {ThreeToppings("ToppingThree", "11", "15", "14").fromTapped()}},
                 {{"RiceOvenHolder", "PuffOven", "meatcutter"}, {startMachine()}},
             },
         .effectAfterEveryTap = true});
