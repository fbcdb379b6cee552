// New York in autumn: donuts take chocolate or strawberry, and whipped cream before or after it. The pizza is cut and
// baked by one machine. What the third and fourth well of the fryers sit in is a second unit, which comes with them.
#include "kitchen/kitchen_items.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/taps/tap_words.h"
#include "platform/draw/draw.h"

class NewyorkClickAnimations : public TapRouter {
  public:
    void onStart() override {
        TapRouter::onStart();
        if (ThisObjectName == "DonutFryer2") OnDonutFryerUnlock();
        if (ThisObjectName == "PizzaBox") look().bind("MakePizzaIdle", [this] { MakePizzaIdle(); });
    }

    void OnDonutFryerUnlock() {
        int wells = NonAutoItemScript::instance->CookingMachineData->TotalServing;
        Node& unit = node().child(0);
        if (wells > 2) unit.setActive(true);
        unit.findBelow("LockedFryer")->need<Picture>().visible = wells != 4;
    }

    void cutPizza() { look().play("PizzaCutter"); }
    void MakePizzaIdle() { look().play("PizzaStorageIdle"); }

  private:
    Animator& look() { return node().child(0).need<Animator>(); }
};

using namespace tap;

// Chocolate or strawberry, on a plain donut or on one with cream.
static TapStep glaze(const char* topping, const char* code, const char* onCream, const char* withCream) {
    return put({{"RawItemOnPlate", topping, code}, {"Common", onCream, withCream}})
        .done({sound("CreamAdd"), sound("CommonTap")})
        .refused({invalidTap(), sound("CommonTap")});
}

// The can is shaken for a chocolate donut.
static TapStep cream() {
    const Put cream = put({{"FirstMixStep1", "FirstMixStep2", "04"},
                           {"SecondMixStep1", "SecondMixStep2", "05"},
                           {"RawItemOnPlate", "Common", "01"}});
    auto onChocolate = [cream](TapRouter& can) { return cream.target(can)->in("FirstMixStep1"); };
    return cream.done({when(onChocolate, {play("FirstMixStep2")}), sound("CreamAdd")}).refused({invalidTap()});
}

static const auto restaurant5 = RestaurantTaps::of<NewyorkClickAnimations>(
    5, {{
            {{"DonutStorage"}, {toFryer(), sound("CommonTap")}},
            {{"DonutFryerAnim"}, {toPlate()}},
            {{"DonutFryer2"}, {noClickEffect()}},
            {{"ChocolateStorage"}, {glaze("FirstMixStep1", "02", "ChocoOnCreamyDonut", "04")}},
            {{"PinkCreamHolder"}, {glaze("SecondMixStep1", "03", "PinkOnCreamyDonut", "05")}},
            {{"CreamAnim"}, {sound("CommonTap"), cream()}},
            {{"PizzaBox"},
             {whenIdle({sound("CommonTap"), own(&NewyorkClickAnimations::cutPizza), startMachine(), noClickEffect()},
                       {invalidTap()})}},
            {{"PizzaOvenAnim"}, {whenIdle({sound("CommonTap"), startMachine(), noClickEffect()}, {invalidTap()})}},
        },
        true});
