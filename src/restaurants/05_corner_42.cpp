// New York in autumn: donuts take chocolate or strawberry, and whipped cream before or after it. The pizza is cut and
// baked by one machine. What the third and fourth well of the fryers sit in is a second unit, which comes with them.
#include "kitchen/kitchen_items.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/station.h"
#include "platform/draw/draw.h"
#include "restaurants/tap_router.h"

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

    // Chocolate or strawberry, on a plain donut or on one with cream.
    void AddStartTopings(const std::string& topping, const std::string& code, const std::string& storage) {
        bool chocolate = storage == "Choco";
        std::string_view done = change(
            {{"RawItemOnPlate", topping, code},
             chocolate ? Change{"Common", "ChocoOnCreamyDonut", "04"} : Change{"Common", "PinkOnCreamyDonut", "05"}});
        done.empty() ? kitchen::invalidTap(&node()) : kitchen::play("CreamAdd");
        kitchen::play("CommonTap");
    }

    void AddSecondPhaseTopping(const std::string& onChocolate, const std::string& onPink, const std::string& alone) {
        kitchen::play("CommonTap");
        std::string_view done = change({{"FirstMixStep1", "FirstMixStep2", onChocolate},
                                        {"SecondMixStep1", "SecondMixStep2", onPink},
                                        {"RawItemOnPlate", "Common", alone}});
        if (done.empty()) return kitchen::invalidTap(&node());
        if (done == "FirstMixStep2") look().play(done);
        kitchen::play("CreamAdd");
    }

  private:
    struct Change {
        std::string_view from, to, code;
    };
    // On the first plate that one of them fits; returns its new state.
    static std::string_view change(std::initializer_list<Change> changes) {
        for (auto& plate : NonAutoItemScript::instance->Plates)
            for (const Change& change : changes)
                if (kitchen::firstIn({&plate, 1}, change.from))
                    return kitchen::become(*plate, change.to, change.code), change.to;
        return {};
    }
    Animator& look() { return node().child(0).need<Animator>(); }
};

using namespace tap;

static TapStep glaze(const std::string& topping, const std::string& code, const std::string& storage,
                     const std::string& onCream) {
    return own({topping, onCream}, &NewyorkClickAnimations::AddStartTopings, topping, code, storage);
}

static const auto restaurant5 = RestaurantTaps::of<NewyorkClickAnimations>(
    5,
    {{
         {{"DonutStorage"}, {toFryer(), sound("CommonTap")}},
         {{"DonutFryerAnim"}, {toPlate()}},
         {{"DonutFryer2"}, {noClickEffect()}},
         {{"ChocolateStorage"}, {glaze("FirstMixStep1", "02", "Choco", "ChocoOnCreamyDonut")}},
         {{"PinkCreamHolder"}, {glaze("SecondMixStep1", "03", "Pink", "PinkOnCreamyDonut")}},
         {{"CreamAnim"},
          {own({"Common", "FirstMixStep2", "SecondMixStep2"}, &NewyorkClickAnimations::AddSecondPhaseTopping, "04",
               "05", "01")}},
         {{"PizzaBox"},
          {whenIdle({sound("CommonTap"), own({}, &NewyorkClickAnimations::cutPizza), startMachine(), noClickEffect()},
                    {invalidTap()})}},
         {{"PizzaOvenAnim"}, {whenIdle({sound("CommonTap"), startMachine(), noClickEffect()}, {invalidTap()})}},
     },
     true});
