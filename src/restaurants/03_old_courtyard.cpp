// The kite festival of Gujarat: theplas from the griddle, dabelis from the deep pan, each with its two toppings, and
// jalebis that fry by themselves.
#include "kitchen/taps/tap_words.h"

class Truck3ClickScript : public TapRouter {};

using namespace tap;

static const auto restaurant3 = RestaurantTaps::of<Truck3ClickScript>(
    3, {{
           {{"TheplaDough", "DabeliStorage"}, {sound("CommonTap"), clickEffect(), toFryer()}},
           {{"TheplaTawa1", "TheplaTawa2", "TheplaTawa3"}, {clickEffect(), toPlate()}},
           {{"DabeliDeepPan1", "DabeliDeepPan2", "DabeliDeepPan3"}, {clickEffect(), toPlate()}},
           {{"CurdStorage"}, {clickEffect(), topping("ToppingOne", "01", "03")}},
           {{"VegStorage"}, {clickEffect(), topping("ToppingTwo", "02", "03")}},
           {{"TomatoSause"}, {clickEffect(), topping("ToppingOne", "11", "11")}},
           {{"GreenChatni"}, {sound("CommonTap"), clickEffect(), topping("ToppingTwo", "12", "12")}},
           {{"JalebiFryPan"}, {whenIdle({startMachine()}, {invalidTap(), clickEffect()})}},
       }});
