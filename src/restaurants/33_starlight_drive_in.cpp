// The snack bar of a drive-in cinema. Meatloaf takes mayonnaise and fried aubergine, which waits on plates of its own;
// chicken takes chutney and fries, and cinnamon buns are served as they come from the oven.
#include "kitchen/stations/manual_station.h"
#include "kitchen/taps/tap_words.h"

class Truck33ClickAnimation : public TapRouter {};

using namespace tap;

static constexpr const char* nonauto = "meatloaf";  // the station that takes what the holding plates have

// The tin shakes when no griddle is free.
static TapStep meatOnFryer() {
    return when([](TapRouter& router) { return router.NonAutoScript->CanPutOnFryer(); },
                {toFryer(), play("ClickAnimation")}, {invalidTap(), play("PlateClick")});
}

static TapSteps AddBunOrBringleInPlate() {
    return {sound("CommonTap"), put({{"Idle", "ItemInPlate", rawCode}}).fromStove().otherwise({invalidTap()})};
}

static TapStep SetBringlePlateIdle() { return topping("ToppingOne", "01", "03").onto(nonauto).fromTapped(); }

static const auto restaurant33 = RestaurantTaps::of<Truck33ClickAnimation>(
    33, {.rows =
             {
                 {{"ChickenStorage", "BunStorage", "BringleStorage"}, {toFryer()}},
                 {{"MeatStorage"}, {meatOnFryer()}},
                 {{"ChickenGrillOne", "ChickenGrillTwo", "ChickenGrillThree", "MeatFry1", "MeatFry2", "MeatFry3"},
                  {toPlate()}},
                 {{"BunMaking", "BringleFry1"}, AddBunOrBringleInPlate()},
                 {{"Plate1", "Plate2", "Plate3"}, {SetBringlePlateIdle()}},
                 {{"ChutneyStall"}, {topping("ToppingOne", "21", "23")}},
                 {{"FriesStall"}, {topping("ToppingTwo", "22", "23")}},
                 {{"MayoStall"}, {topping("ToppingTwo", "02", "03")}},
             },
         .effectAfterEveryTap = true});
