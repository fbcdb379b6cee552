// A fry shop in Andalusia. Potatoes, prawns and chorizo share three baskets in one oil, which burns after ten portions.
// Aubergine fritters and potato cakes come from pans of their own onto one row of plates, where they take churros, and
// after those tomato and peas. Custard tarts bake by themselves.
#include <algorithm>

#include "kitchen/stations/oil_fryer.h"
#include "kitchen/taps/tap_words.h"
#include "shell/popups/open_popups.h"

class Truck38ClickScript : public TapRouter {
  public:
    OilFreyerTimeController& oil() const { return thing("Oil").need<OilFreyerTimeController>(); }
    void countPortion() { oil().IncressFyerCount(); }
};

using namespace tap;
using Router = Truck38ClickScript;
using kitchen::States;

// ------------------------------------------------------------------ The deep fryer

static void addOil(Node& kitchen) {
    Node* trough = kitchen.findBelow("Oil");
    Node* gauge = kitchen.findBelow("OilGauge");
    if (!trough || !gauge) throw std::runtime_error("there is no 'Oil', or no 'OilGauge'");
    auto& oil = trough->attach<OilFreyerTimeController>();
    oil.OilFryerAnimator = trough->child(0).need<Animator>();
    oil.TimerHolder = gauge->child(0);
    oil.ProccessBar = gauge->child(0).child(0).need<Picture>();
}

static bool isOilFresh(TapRouter& router) {
    return static_cast<Router&>(router).oil().freyrstate == OilFreyerTimeController::FreyrState::FreshOlidAdded;
}
static bool isOilFreshOrLesson(TapRouter& router) {
    auto& popups = OpenPopupContainer::instance;
    return isOilFresh(router) || (popups && popups->CheckTutorialIsRunning());
}

static TapStep FryerCall() {
    return put({{"Idle", "ItemInPlate", rawCode, Sound::plate}}).fromStove().done({own(&Router::countPortion)});
}

// ------------------------------------------------------------------ The row of plates

static const std::string brinjal = "1", tikki = "2";  // end the names of a plate's states

static TapStep RibeyeSteaksPlate(const std::string& kind, const char* code) {
    return put({{"Idle", "RawItemOnPlate" + kind, code}}).onto("tapas").fromPlates().done({sound("Pick4")});
}

// The state of the last plate that is in one of these; "" when none is.
static std::string lastIn(TapRouter& router, const States& states) {
    std::string last;
    for (auto& plate : router.station("tapas").Plates)
        if (states.has(plate->state())) last = plate->state();
    return last;
}

// A stall opens only for a plate in certain states, but its food then goes on the first of that kind that takes it: an
// earlier plate may get it by accident. Each kind has its turn, so one tap can top two plates.
static Put behindGate(const States& gate, Ways ways) {
    for (kitchen::Way& way : ways)
        way.byAccident = std::ranges::none_of(way.from, [&](auto& state) { return gate.has(state); });
    return put(std::move(ways)).onto("tapas");
}
static Condition anyIn(const States& gate) {
    return [gate](TapRouter& router) { return !lastIn(router, gate).empty(); };
}

static TapStep churros(const std::string& kind, const char* only, const char* withTomato, const char* final) {
    const std::string raw = "RawItemOnPlate" + kind;
    const Put put =
        behindGate(raw, oneOfThree("ToppingOne", only, withTomato, "35", final, {"RawItemOnPlate", kind})).fromPlates();
    auto onRaw = [put, raw](TapRouter& router) { return put.target(router) && put.target(router)->in(raw); };
    return when(anyIn(raw), {put.lacking({when(onRaw, {sound("ExtraItemAdd")})})});
}

static Put vegetable(const char* topping, const std::string& kind, const States& gate, const char* withChurros) {
    Ways ways = oneOfThree(topping, "3", withChurros, "35", kind == brinjal ? "06" : "07", {"RawItemOnPlate", kind});
    return behindGate(gate, ways).refused({sound("CommonTap")});
}

static TapSteps TomatoTopping() {
    const States onBrinjal = "ToppingOne1 or ToppingThreeAddOne1", onTikki = "ToppingOne2 or ToppingThreeAddOne2";
    auto lastHasNoPeas = [onTikki](TapRouter& router) { return lastIn(router, onTikki) == "ToppingOne2"; };
    return {clickEffect(), when(anyIn(onBrinjal), {vegetable("ToppingTwo", brinjal, onBrinjal, "04")}),
            when(anyIn(onTikki), {when(lastHasNoPeas, {vegetable("ToppingTwo", tikki, "ToppingOne2", "05")},
                                       {vegetable("ToppingTwo", tikki, "ToppingThreeAddOne2", "04")})})};
}

static TapSteps BeasTopping() {
    const States onBrinjal = "ToppingOne1 or ToppingTwoAddOne1", onTikki = "ToppingOne2 or ToppingTwoAddOne2";
    return {clickEffect(), when(anyIn(onBrinjal), {vegetable("ToppingThree", brinjal, onBrinjal, "05")}),
            when(anyIn(onTikki), {vegetable("ToppingThree", tikki, onTikki, "05")})};
}

static const auto restaurant38 = RestaurantTaps::of<Router>(
    38, {.rows =
             {
                 {{"PotetoHolder"}, {clickEffect(), when(isOilFreshOrLesson, {toSharedFryer({})})}},
                 {{"ShrimplHolder", "SausageHolder"}, {clickEffect(), when(isOilFresh, {toSharedFryer({})})}},
                 {{"PotetoFryer", "SrimpFryer", "SausageFryer"}, {clickEffect(), sound("CommonTap"), FryerCall()}},
                 {{"BrinjelFryer", "TikkiFryer", "ChurrosPan", "PastryOven"},
                  {sound("CommonTap"), whenIdle({startMachine()})}},
                 {{"BrinjelStorage"}, {clickEffect(), RibeyeSteaksPlate(brinjal, "0")}},
                 {{"TikkiStorage"}, {clickEffect(), RibeyeSteaksPlate(tikki, "02")}},
                 {{"ChurrosStorage"},
                  {clickEffect(), churros(tikki, "03", "04", "06"), churros(brinjal, "01", "05", "07")}},
                 {{"TomatoStorage"}, TomatoTopping()},
                 {{"MatterStorage"}, BeasTopping()},
             },
         .furnish = addOil});
