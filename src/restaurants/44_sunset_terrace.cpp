// The journey's end, on a terrace above the sea. Steak takes toast, fried aubergine and, only where there is toast,
// green sauce; prawns take two toppings.
#include "kitchen/taps/tap_words.h"

// Gives restaurant 44 its tap table; the router class adds nothing of its own. Each entry of a
// Ways list names the plate state that a topping needs, the state that follows and the dish's
// code, so the three lists together fix which orders of toppings work.
class Truck44ClickScript : public TapRouter {};

using namespace tap;

// No way starts at "ToppingThree", since a plate with sauce has its toast already.
static const Ways bread{{"RawItemOnPlate", "ToppingOne", "21"}, {"ToppingTwo", "ToppingOneAddOne", "23"}};
static const Ways brinjal{{"RawItemOnPlate", "ToppingTwo", "22"},
                          {"ToppingOne", "ToppingTwoAddOne", "23"},
                          {"ToppingThree", "ToppingTwoFinal", "25"}};
// Neither bare steak nor aubergine alone is listed. Toast, aubergine, sauce gives "21", "23",
// "25"; toast, sauce, aubergine gives "21", "24", "25".
static const Ways greenSauce{{"ToppingOne", "ToppingThree", "24"},
                             {"ToppingOneAddOne or ToppingTwoAddOne", "ToppingThreeFinal", "25"}};

// Returns the Put still open, so that the toast and aubergine rows can add fromPlates().
static Put addTopping(const Ways& topping, Sound heard) { return stall(topping).onto("steak").sounding(heard); }

static const auto restaurant44 = RestaurantTaps::of<Truck44ClickScript>(
    44, {{
            {{"MeatStorage", "PrawnStorage"}, {clickEffect(), toFryer()}},
            {{"MeataGriller-1", "MeataGriller-2", "MeataGriller-3", "PrawnPan-1", "PrawnPan-2", "PrawnPan-3"},
             {clickEffect(), toPlate()}},
            {{"BrinjelFryer-1"},
             {clickEffect(), whenIn("Idle", {toFryer()},
                                    {sound("CommonTap"),
                                     put({{"Idle", "ItemInPlate", rawCode}}).fromStove().otherwise({invalidTap()})})}},
            {{"TosterHolder"}, {machineStart()}},
            {{"BreadPlateHolder"}, {clickEffect(), addTopping(bread, Sound::topping1).fromPlates()}},
            {{"BrinjelPlateHolder"}, {clickEffect(), addTopping(brinjal, Sound::topping2).fromPlates()}},
            {{"GreenSauce"}, {clickEffect(), addTopping(greenSauce, Sound::topping3)}},
            {{"PurbleCabbageStorage"}, {clickEffect(), topping("ToppingOne", "01", "03")}},
            {{"VeggieStorage"}, {clickEffect(), topping("ToppingTwo", "02", "03")}},
        }});
