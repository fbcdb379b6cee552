// The Punjabi market: a roti from the pan takes yellow chickpeas and then onion, or green ones and then red chilli. The
// lassi machine works by itself.
#include "kitchen/taps/tap_words.h"

class Truck1ClickScript : public TapRouter {
  public:
    void PlayItemClickEffect() override { CommanClickAnimator->play("ClickAnimation", 0); }
    void bounceRotiMaker() {
        auto& place = node().parent()->need<Animator>();
        place.bind("CheckForRotimakerAnimation", [this] { CheckForRotimakerAnimation(); });
        place.play("RotiMakerBounce");
    }
    void CheckForRotimakerAnimation() { PlayItemClickEffect(); }  // the dough has landed again
};

using namespace tap;

// Goes on the first plate in the state that it follows; where there is none, the tap passes in silence.
static TapStep special(const char* topping, const char* follows, const char* code, Sound sound = Sound::none) {
    return put({{follows, topping, code, sound}});
}

static const auto restaurant1 = RestaurantTaps::of<Truck1ClickScript>(
    1, {{
           {{"RotimakerContainerButton"},
            {own(&Truck1ClickScript::bounceRotiMaker), sound("common_row_food_tap"), toFryer(), clickEffect()}},
           {{"frypan-back"}, {toPlate(), clickEffect()}},
           {{"yellowChholeContainerButton"},
            {special("ToppingOne", "RawItemOnPlate", "12", Sound::topping1), clickEffect()}},
           {{"OnionbasketHolder"}, {special("ToppingOneFinal", "ToppingOne", "14"), clickEffect()}},
           {{"GreenChholeContainerButton"},
            {special("ToppingTwo", "RawItemOnPlate", "11", Sound::topping2), clickEffect()}},
           {{"RedChilliStorageContainerButton"}, {special("ToppingTwoFinal", "ToppingTwo", "13"), clickEffect()}},
       }});
