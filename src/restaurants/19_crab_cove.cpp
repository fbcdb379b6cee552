// The cave on the green bay: crabs from the pot with lemon and greens, meatballs from the fryer, and satay with rice,
// leaves and ketchup. Satay and rice are made in batches, and a new batch only when the last is used up.
#include "kitchen/stations/station.h"
#include "kitchen/taps/tap_words.h"

class Truck19ClickAnimation : public TapRouter {};

using namespace tap;

static constexpr const char* MeatToppingsOnly = "satay";  // the station whose plates carry the meat

static TapStep MeatOnPlate() {
    return put({{"Idle", "RawItemOnPlate", rawCode}})
        .onto(MeatToppingsOnly)
        .fromPlates()
        .plateFirst()
        .done({clickParent()})
        .lacking({clickParent()})
        .refused({clickParent(), invalidTap()});
}

static TapStep RiceOnlyTopping() {
    const Put rice = put(oneOfThree("ToppingOne", "05", "04", "07", "03")).onto(MeatToppingsOnly).fromPlates();
    // Plain satay sounds as if it got its rice even when there is none.
    auto pretend = [rice](TapRouter& router) {
        auto& plates = router.station(MeatToppingsOnly);
        if (rice.target(router)->in("RawItemOnPlate")) plates.PlaySound(plates.Topping1Sound);
    };
    return rice.plateFirst()
        .done({clickParent()})
        .lacking({{pretend}, clickParent()})
        .refused({clickParent(), invalidTap(), sound("CommonTap")});
}

static const TapTable table{
    .rows =
        {
            {{"MeatBallFryer"}, {machineStart()}},
            {{"MeatStick", "Rice"},
             {sound("CommonTap"), whenIdle({whenPlatesEmpty({startMachine()}, {invalidTap()})}), noClickEffect()}},
            {{"CrabStorage"}, {toFryer(), sound("CommonTap")}},
            {{"CrabFry1"}, {toPlate()}},
            {{"MeatTopping"}, {MeatOnPlate()}},
            {{"GreenStall"}, {topping("ToppingTwo", "12", "13")}},
            {{"LemonStall"}, {topping("ToppingOne", "11", "13")}},
            {{"KetchUp"}, {threeToppings("ToppingThree", "06", "07", "02", "03")}},
            {{"LeafStall"}, {threeToppings("ToppingTwo", "01", "04", "02", "03")}},
            {{"RiceTopping"}, {RiceOnlyTopping()}},
            {{"OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite"}, {}},
        },
    .effectAfterEveryTap = true};

static const auto restaurant19 = RestaurantTaps::of<Truck19ClickAnimation>(19, table);
