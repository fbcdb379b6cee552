// The Punjabi market: a roti from the pan takes yellow chickpeas and then onion, or green ones and then red chilli. The
// lassi machine works by itself.
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/station.h"
#include "restaurants/tap_router.h"

class Truck1ClickScript : public TapRouter {
  public:
    void PlayItemClickEffect() override { CommanClickAnimator->play("ClickAnimation", 0); }
    void bounceRotiMaker() {
        auto& place = node().parent()->need<Animator>();
        place.bind("CheckForRotimakerAnimation", [this] { CheckForRotimakerAnimation(); });
        place.play("RotiMakerBounce");
    }
    void CheckForRotimakerAnimation() { PlayItemClickEffect(); }  // the dough has landed again

    // Goes on the first plate in the state that it follows; where there is none, the tap passes in silence.
    void AddSpecialTopping(const std::string& topping, const std::string& follows, const std::string& code) {
        Animator* plate = kitchen::firstIn(NonAutoScript->Plates, follows);
        if (!plate) return;
        kitchen::become(*plate, topping, code);
        auto& station = *NonAutoScript;
        kitchen::playTopping(topping, station.Topping1Sound, station.Topping2Sound, station.Topping3Sound);
    }
};

using namespace tap;

static TapStep special(const std::string& topping, const std::string& follows, const std::string& code) {
    return own({topping}, &Truck1ClickScript::AddSpecialTopping, topping, follows, code);
}

static const auto restaurant1 = RestaurantTaps::of<Truck1ClickScript>(
    1, {{
           {{"RotimakerContainerButton"},
            {own({}, &Truck1ClickScript::bounceRotiMaker), sound("common_row_food_tap"), toFryer(), clickEffect()}},
           {{"frypan-back"}, {toPlate(), clickEffect()}},
           {{"yellowChholeContainerButton"}, {special("ToppingOne", "RawItemOnPlate", "12"), clickEffect()}},
           {{"OnionbasketHolder"}, {special("ToppingOneFinal", "ToppingOne", "14"), clickEffect()}},
           {{"GreenChholeContainerButton"}, {special("ToppingTwo", "RawItemOnPlate", "11"), clickEffect()}},
           {{"RedChilliStorageContainerButton"}, {special("ToppingTwoFinal", "ToppingTwo", "13"), clickEffect()}},
       }});
