// The log house among the birches: solyanka with rye bread and sour cream, and fish with asparagus and lemon. The
// cream's spoon is lifted at every tap, also when no bowl wants any.
#include "kitchen/taps/tap_words.h"

class Truck24ClickAnimation : public TapRouter {};

using namespace tap;

static constexpr const char* CreamAnim = "CreamStall";

static const TapTable table{
    .rows =
        {
            {{"SolyankaMachine", "FishStorage"}, {toFryer()}},
            {{"SolyankaFry1", "FishFry1"}, {toPlate()}},
            {{"BreadStal"}, {topping("ToppingOne", "21", "23")}},
            {{"CreamStall"}, {play("CreamStallClick", CreamAnim), topping("ToppingTwo", "22", "23")}},
            {{"LemonStall"}, {topping("ToppingTwo", "02", "03")}},
            {{"AsparagusStall"}, {topping("ToppingOne", "01", "03")}},
            {{"OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite"}, {}},
        },
    .effectAfterEveryTap = true};

static const auto restaurant24 = RestaurantTaps::of<Truck24ClickAnimation>(24, table);
