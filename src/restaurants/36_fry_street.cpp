// A fry shop in a rainy street. Fish starts by a tap on its fryer and comes out by another; it, the sausages and the
// spring rolls each take up to three sides of their own.
#include "kitchen/stations/manual_station.h"
#include "kitchen/taps/tap_words.h"

class Truck36ClickScript : public TapRouter {
    void uncoverBoughtSlots() override { FryerUnalock(); }

    // A fryer takes the locks off those up to the next, once that is bought.
    void FryerUnalock() {
        static constexpr const char* LockObject[] = {"SecondFryerLock", "ThirdFryerLock"};
        const size_t next = ThisObjectName == "Fryer1" ? 1 : ThisObjectName == "Fryer2" ? 2 : 0;
        if (next == 0 || !NonAutoScript->FryerForUnlock.at(next)->active()) return;
        for (const char* lock : std::span(LockObject, next)) thing(lock).setActive(false);
    }
};

using namespace tap;

static TapSteps ItemOnPlateCall() {
    return {sound("CommonTap"), put({{"Idle", "RawItemOnPlate", rawCode}}).fromStove().otherwise({invalidTap()})};
}

// A pan hands its food over as a fish fryer does.
static TapSteps SpringOninOven() {
    TapSteps steps = ItemOnPlateCall();
    steps.insert(steps.begin(), clickEffect());
    return steps;
}

static const auto restaurant36 = RestaurantTaps::of<Truck36ClickScript>(
    36, {{
            {{"SpringStorage"}, {toFryer(), sound("CommonTap"), clickEffect()}},
            {{"SausageStorage"}, {clickEffect(), toFryer()}},
            {{"SausageFryer1", "DeepPan"}, SpringOninOven()},
            {{"Fryer1", "Fryer2", "Fryer3"}, {clickEffect(), whenIn("Idle", {fryHere()}, ItemOnPlateCall())}},
            {{"MattarStorage"}, {clickEffect(), threeToppings("ToppingOne", "01", "02", "03", "04")}},
            {{"TometoStorage"}, {clickEffect(), threeToppings("ToppingTwo", "05", "02", "07", "04")}},
            {{"MayoStorage"}, {clickEffect(), threeToppings("ToppingThree", "06", "03", "07", "04")}},
            {{"BreadStorage"}, {clickEffect(), threeToppings("ToppingOne", "23", "24", "26", "25")}},
            {{"EggStorage"}, {clickEffect(), threeToppings("ToppingTwo", "21", "24", "22", "25")}},
            {{"Onionstorage"}, {clickEffect(), threeToppings("ToppingThree", "27", "26", "22", "25")}},
            {{"SauceStorage"}, {clickEffect(), threeToppings("ToppingOne", "34", "35", "36", "37")}},
            {{"FrenchFryStorage"}, {clickEffect(), threeToppings("ToppingTwo", "31", "35", "32", "37")}},
            {{"AvocadoStorage"}, {clickEffect(), threeToppings("ToppingThree", "33", "36", "32", "37")}},
        }});
