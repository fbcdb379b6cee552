// The tent on the caravan road. Kebabs go only on a plate that has its flatbread, and take cabbage, sauce and, last of
// all, onion. Samosas have two dips, and the fruit bowls any of three fruits.
#include "kitchen/taps/tap_words.h"

class Truck27ClickAnimation : public TapRouter {};

using namespace tap;

static TapStep onRoto(Ways ways) { return stall(std::move(ways)); }

static TapStep RotoOnPlate() { return onRoto({{"Idle", "RotoOnPlate", "", Sound::topping2}}); }

static TapStep ItemOnPlate() {
    return put({{"RotoOnPlate", "RawItemOnPlate", "0", Sound::plate}})
        .fromStove()
        .otherwise({clickParent(), invalidTap()});
}

static TapStep CabbageOnPlate() {
    return onRoto({{"RawItemOnPlate", "ToppingOne", "01"}, {"ToppingTwo", "ToppingOneAddOne", "03"}});
}

static TapStep RedSauceOnPlate() {
    return onRoto({{"RawItemOnPlate", "ToppingTwo", "02"}, {"ToppingOne", "ToppingTwoAddTwo", "03"}});
}

// Onion alone has the code of sauce alone, so nobody orders either.
static TapStep OnionOnPlate() {
    return onRoto({{"RawItemOnPlate", "ToppingThree", "02"},
                   {"ToppingOneAddOne or ToppingTwoAddTwo", "ToppingThreeFinal", "04"}});
}

static const TapTable table{.rows =
                                {
                                    {{"MeatStorage", "SamosaStorage"}, {toFryer()}},
                                    {{"SamosaFry1"}, {toPlate()}},
                                    {{"RotoStorage"}, {RotoOnPlate()}},
                                    {{"RotoFryer"}, {ItemOnPlate()}},
                                    {{"CabbageTopping"}, {CabbageOnPlate()}},
                                    {{"Sauce"}, {RedSauceOnPlate()}},
                                    {{"OnionStall"}, {OnionOnPlate()}},
                                    {{"GreenSauceStall"}, {topping("ToppingOne", "21", "23")}},
                                    {{"BeetRootStall"}, {topping("ToppingTwo", "22", "23")}},
                                    {{"DragonFriut"}, {threeOnEmpty("ToppingOne", "3", "32", "35", "36")}},
                                    {{"PineAppleStall"}, {threeOnEmpty("ToppingTwo", "31", "32", "34", "36")}},
                                    {{"GrapesStall"}, {threeOnEmpty("ToppingThree", "33", "35", "34", "36")}},
                                    {{"OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite"}, {}},
                                },
                            .effectAfterEveryTap = true};

static const auto restaurant27 = RestaurantTaps::of<Truck27ClickAnimation>(27, table);
