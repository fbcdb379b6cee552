// The kitchen of the build-up event: crescent rolls from the oven and star pancakes from the pan, each with two
// toppings, and lavender milk from the urn.
#include "core/state/event_restaurant.h"
#include "kitchen/taps/tap_words.h"

using namespace tap;

static const auto eventRestaurant = RestaurantTaps::of<TapRouter>(
    EventRestaurant::number, {.rows =
                                  {
                                      {{"DoughBoard", "BatterBowl"}, {toFryer(), sound("CommonTap")}},
                                      {{"MoonOven", "StarPan"}, {toPlate()}},
                                      {{"ChocolatePot"}, {topping("ToppingOne", "01", "03")}},
                                      {{"StrawberryBasket"}, {topping("ToppingTwo", "02", "03")}},
                                      {{"CreamBowl"}, {topping("ToppingOne", "11", "13")}},
                                      {{"BlueberryCrate"}, {topping("ToppingTwo", "12", "13")}},
                                      {{"MilkUrn"}, {machineStart()}},
                                  },
                              .effectAfterEveryTap = true});
