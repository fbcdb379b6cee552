// The grill under the lighthouse. Steaks take cheese, green dip and a fried fish straight from its pan; chops take
// avocado and roots, and the toaster's slices strawberries and kiwi.
#include "kitchen/taps/tap_words.h"

class Truck30ClickAnimation : public TapRouter {};

using namespace tap;

static constexpr const char* ChickenScript = "steak";  // the station whose plates take the fish

// A chop that finds no plate isn't an invalid tap.
static TapStep MeatOnPlate() {
    return put({{"Idle", "RawItemOnPlate", rawCode, Sound::plate}})
        .fromStove()
        .done({clickParent()})
        .refused({clickParent()})
        .lacking({clickParent(), invalidTap()});
}

static TapStep ItemOnPlate() {
    const TapStep sounds{[](TapRouter& router) {
        kitchen::Station& steaks = router.station(ChickenScript);
        steaks.PlaySound(steaks.MainItemInPlateSound);
        steaks.PlaySound(steaks.Topping3Sound);
    }};
    return put(oneOfThree("ToppingThree", "01", "03", "02", "06"))
        .sounding(Sound::none)
        .onto(ChickenScript)
        .fromStove()
        .done({sounds})
        .otherwise({clickParent(), invalidTap()});
}

// Cheese has one code with the dip and with the fish, so nobody orders either pair.
static const TapTable table{.rows =
                                {
                                    {{"MeatStorage", "ChopMeatStorage", "FishStorage"}, {toFryer()}},
                                    {{"MeatGrill"}, {toPlate()}},
                                    {{"ChopMeatGriller1"}, {MeatOnPlate()}},
                                    {{"FishFry1"}, {ItemOnPlate()}},
                                    {{"AvacadoStall"}, {topping("ToppingOne", "22", "23")}},
                                    {{"RootStall"}, {topping("ToppingTwo", "21", "23")}},
                                    {{"CheeseTopping"}, {threeToppings("ToppingOne", "05", "03", "03", "06")}},
                                    {{"GreenDip"}, {threeToppings("ToppingTwo", "04", "03", "02", "06")}},
                                    {{"StrawberryStall"}, {machineTopping("ToppingOne", "32", "33")}},
                                    {{"KiwiStall"}, {machineTopping("ToppingTwo", "31", "33")}},
                                    {{"ToasterMaker"}, {machineStart()}},
                                },
                            .effectAfterEveryTap = true};

static const auto restaurant30 = RestaurantTaps::of<Truck30ClickAnimation>(30, table);
