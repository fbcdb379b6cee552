// A hilltop among the berry fields. The big grill turns out chops, paneer and sausages for as long as the player holds
// its heat; each goes on a plate and takes up to three toppings. Burgers are made in two steps, and pancakes take jam
// or blueberries.

#include "kitchen/stations/heat_fryer.h"
#include "kitchen/taps/tap_words.h"

class Truck39ClickScript : public TapRouter {
  public:
    static constexpr float nearlyTooHot = .62f;  // of the heat bar

    NonAutoFryerController& fryer() const { return *node().above<NonAutoFryerController>(); }
    bool isBurnt() const {
        auto* timer = fryer().node().below<ProcessTimerController>();
        return timer && timer->IsBurned;
    }

    void onStart() override {
        TapRouter::onStart();
        if (ThisObjectName != "Griller") return;
        auto showHeat = [this](bool cooled, bool warmed) {
            FryerCoolIcone(cooled, warmed);
            AnimateButtons(cooled ? "PlusButton" : fryer().heat() > nearlyTooHot ? "MinueButton" : "");
        };
        fryer()._FryercoolDown.add(showHeat);
        fryer().FryerFunction.add([showHeat] { showHeat(true, false); });
        showHeat(true, false);
    }

    // Taps count also while the game is paused or takes none.
    void OnClick() override {
        if (mouseClicks.complete(2) && node().below<ProcessTimerController>())
            fryer().RemoveToDustbinStoveItems(node());
    }

    void press(void (NonAutoFryerController::*button)()) {
        if (isBurnt()) return;
        Clickanima(node());
        kitchen::play("CommonTap");
        (fryer().*button)();
    }

  private:
    static void Clickanima(Node& button) {
        Node& look = button.child(0);
        tween::stopAll(look);
        sequence()
            .append(tween::scale(look, .95f, .1f))
            .append(tween::scale(look, 1.12f, .05f))
            .append(tween::scale(look, 1, .2f))
            .with(look);
    }
    void FryerCoolIcone(bool IsOn, bool isOffs) {
        if (IsOn || isOffs) thing("CoolIcone").setActive(IsOn);
    }
    // The button that should be pressed next grows.
    void AnimateButtons(std::string_view button) {
        if (std::exchange(grown_, button) != button && !button.empty())
            tween::scale(thing(button).child(0), 1.2f, .6f).ease(Ease::linear);
    }

    std::string_view grown_;
};

using namespace tap;
using Router = Truck39ClickScript;

static NonAutoFryerController& fryerOf(TapRouter& router) { return static_cast<Router&>(router).fryer(); }

// ------------------------------------------------------------------ The grill

static TapStep heatUp() {
    auto helps = [](TapRouter& button) {
        auto& grill = fryerOf(button);
        return !grill.IsProcessBarInscress && grill.heat() < grill.warm + .1f && grill.CheckPlateAveblity() &&
               !static_cast<Router&>(button).isBurnt();
    };
    return like(when(helps, {put({{"Idle", "ItemInPlate"}}), chore(helps)}),
                own(&Router::press, &NonAutoFryerController::PluseButton));
}

static TapStep coolDown() {
    auto helps = [](TapRouter& button) {
        auto& grill = fryerOf(button);
        return !grill.IsProcessBarDecress && grill.heat() > Router::nearlyTooHot &&
               !static_cast<Router&>(button).isBurnt();
    };
    return like(chore(helps), own(&Router::press, &NonAutoFryerController::MinuesButton));
}

enum Kind { meat = 1, paneer, sausage };  // it ends the names of a plate's states; the grill's rows are in this order

// The last portion of its row goes on the first empty plate.
static TapStep AddMultiItemInPlate(Kind kind, const char* code) {
    auto row = [kind](TapRouter& router) {
        Places portions;
        for (auto& plate : fryerOf(router).PlateForUnlock.at(kind - 1).Plates)
            portions.insert(portions.begin(), plate->get<Animator>());
        return portions;
    };
    return put({{"Idle", "RawItemOnPlate" + std::to_string(kind), code}})
        .onto("platters")
        .from(row, "ItemInPlate")
        .done({sound("Pick2")})
        .refused({invalidTap()});
}

// ------------------------------------------------------------------ Toppings

// The first plate that holds anything decides which kind gets a topping.
static int CheckItemIndex(TapRouter& router) {
    for (auto& plate : router.station().Plates)
        if (plate->node().active() && !plate->in("Idle")) return plate->state().back() - '0';
    return -1;
}

namespace {
struct Codes {
    const char *only, *withLower, *withHigher, *final;
};
}  // namespace

static TapSteps MixedTopping(const char* topping, const std::array<Codes, 3>& byKind) {
    TapSteps steps{clickEffect()};
    for (Kind kind : {meat, paneer, sausage}) {
        auto [only, withLower, withHigher, final] = byKind[kind - 1];
        Ways ways = oneOfThree(topping, only, withLower, withHigher, final, {"RawItemOnPlate", std::to_string(kind)});
        steps.push_back(when([kind](TapRouter& router) { return CheckItemIndex(router) == kind; },
                             {put(ways).refused({sound("CommonTap")})}));
    }
    return steps;
}

// "000" and "200" are no dishes.
static const auto restaurant39 = RestaurantTaps::of<Router>(
    39,
    {{
        {{"BunStorage"}, {clickEffect(), firstStep()}},
        {{"MeatStorage"}, {clickEffect(), secondStep()}},
        {{"BunPan1", "BunPan2", "BunPan3"},
         {clickEffect(), sound("CommonTap"), secondStepToPlate("2", {clickParent(), invalidTap()})}},
        {{"SweetPan"}, {sound("CommonTap"), whenIdle({startMachine()})}},
        {{"JamStorage"}, {machineTopping("ToppingOne", "3", "31").done({play("ItemApply")}).refused({clickEffect()})}},
        {{"Bluebery Storage"}, {clickEffect(), machineTopping("ToppingTwo", "31", "31")}},
        {{"MeatPlate"}, {clickEffect(), AddMultiItemInPlate(meat, "000")}},
        {{"PaneerPlate"}, {clickEffect(), AddMultiItemInPlate(paneer, "01")}},
        {{"SausagePlate"}, {clickEffect(), AddMultiItemInPlate(sausage, "0")}},
        {{"CabbageStorage"},
         MixedTopping("ToppingOne",
                      {{{"04", "06", "200", "011"}, {"03", "200", "200", "200"}, {"02", "200", "08", "07"}}})},
        {{"TomatoStorage"},
         MixedTopping("ToppingTwo",
                      {{{"05", "06", "200", "011"}, {"200", "200", "09", "200"}, {"200", "200", "200", "07"}}})},
        {{"GreenChutny"},
         MixedTopping("ToppingThree",
                      {{{"200", "200", "200", "011"}, {"010", "200", "09", "200"}, {"200", "08", "200", "07"}}})},
        {{"PlusButton"}, {heatUp()}},
        {{"MinueButton"}, {coolDown()}},
        {{"Griller"}, {}},
    }});
