// The beach in Mumbai: a bun on the plate takes a fried vada, bread takes a fried egg, then come the toppings. Halwa
// boils in a kettle of its own.
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/station.h"
#include "restaurants/tap_router.h"

class Truck2ClickScript : public TapRouter {
  public:
    void PavOnPlate() { lay("AddVada_In_Pav"); }
    void BreadOnPlate() { lay("AddBread_In_Plate"); }

  private:
    // The plate is no dish yet and keeps its name.
    void lay(std::string_view base) {
        Animator* plate = kitchen::firstIn(NonAutoScript->Plates, "Idle");
        if (!plate) return kitchen::invalidTap(&node());
        plate->play(base);
        kitchen::play("CommonTap");
    }
};

using namespace tap;

static const auto restaurant2 = RestaurantTaps::of<Truck2ClickScript>(
    2, {{
           {{"VadaStorage", "EggOnionTable"}, {sound("CommonTap"), clickEffect(), toFryer()}},
           {{"Stove1", "Stove2", "Stove3"}, {clickEffect(), toPlate("AddVada_In_Pav")}},
           {{"StovePan1", "StovePan2", "StovePan3"}, {clickEffect(), toPlate("AddBread_In_Plate")}},
           {{"BreadStorage"}, {clickEffect(), own({"AddVada_In_Pav"}, &Truck2ClickScript::PavOnPlate)}},
           {{"EggBreadStorage"}, {clickEffect(), own({"AddBread_In_Plate"}, &Truck2ClickScript::BreadOnPlate)}},
           {{"EggTamatoStorage"}, {clickEffect(), topping("ToppingOne", "01", "01")}},
           {{"ChatniStorage"}, {clickEffect(), topping("ToppingOne", "11", "11")}},
           {{"ChilliStorage"}, {sound("CommonTap"), clickEffect(), topping("ToppingTwo", "12", "12")}},
           {{"HalvaMaker"}, {whenIdle({startMachine()}, {invalidTap(), clickEffect()})}},
       }});
