// The temple town in the south: dosas from the griddle, idlis from the steamer, each with its two toppings, and coconut
// water from the barrel.
#include "kitchen/taps/tap_words.h"

class Truck4ClickScript : public TapRouter {};

using namespace tap;

static const auto restaurant4 = RestaurantTaps::of<Truck4ClickScript>(
    4, {{
           {{"CoconutStorage"}, {whenIdle({startMachine()}, {invalidTap()}), clickEffect()}},
           {{"DosaKhira", "IdliKhira"}, {sound("CommonTap"), clickEffect(), toFryer()}},
           {{"DosaPan1", "DosaPan2", "DosaPan3"}, {clickEffect(), toPlate()}},
           {{"IdliSteamer1", "IdliSteamer2", "IdliSteamer3"}, {clickEffect(), toPlate()}},
           {{"CoconutChutni"}, {clickEffect(), topping("ToppingOne", "01", "02")}},
           {{"Samber"}, {clickEffect(), topping("ToppingTwo", "03", "02")}},
           {{"IdliCream"}, {clickEffect(), topping("ToppingOne", "11", "12")}},
           {{"GreenChutni"}, {clickEffect(), topping("ToppingTwo", "13", "12")}},
       }});
