// The beach in Mumbai: a bun on the plate takes a fried vada, bread takes a fried egg, then come the toppings. Halwa
// boils in a kettle of its own.
#include "kitchen/taps/tap_words.h"

class Truck2ClickScript : public TapRouter {};

using namespace tap;

static const auto restaurant2 = RestaurantTaps::of<Truck2ClickScript>(
    2, {{
           {{"VadaStorage", "EggOnionTable"}, {sound("CommonTap"), clickEffect(), toFryer()}},
           {{"Stove1", "Stove2", "Stove3"}, {clickEffect(), toPlate("AddVada_In_Pav")}},
           {{"StovePan1", "StovePan2", "StovePan3"}, {clickEffect(), toPlate("AddBread_In_Plate")}},
           {{"BreadStorage"}, {clickEffect(), lay("AddVada_In_Pav")}},
           {{"EggBreadStorage"}, {clickEffect(), lay("AddBread_In_Plate")}},
           {{"EggTamatoStorage"}, {clickEffect(), topping("ToppingOne", "01", "01")}},
           {{"ChatniStorage"}, {clickEffect(), topping("ToppingOne", "11", "11")}},
           {{"ChilliStorage"}, {sound("CommonTap"), clickEffect(), topping("ToppingTwo", "12", "12")}},
           {{"HalvaMaker"}, {whenIdle({startMachine()}, {invalidTap(), clickEffect()})}},
       }});
