// The canteen of the burger factory. Buns bake a batch at a time and wait on a tray, from which each tap lays one on a
// plate; a tikki and two toppings follow. Sausages and lemonade take two toppings, pizza one.
#include <algorithm>

#include "kitchen/kitchen_items.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/taps/tap_words.h"

using namespace tap;

static constexpr const char *burgerNonAuto = "buns", *burgerTikkiNonAuto = "burger";  // stations

// The bun station's plates are three trays on one place, for batches of one, two and three. A tray is "ItemInPlate"
// while it has any bun; how many is shown by the thing "BunPlate" on top of it.
class Truck34ClickAnimation : public TapRouter {
  public:
    int currentindex = 0;  // on a tray's router: its buns less one

    void onStart() override {
        TapRouter::onStart();
        if (ThisObjectName.starts_with("PlateHolder")) SetOnOffUpgrades();
    }

    void fillTray() {
        auto& shown = tray().node().need<Truck34ClickAnimation>();
        shown.currentindex = batch() - 1;
        shown.showBuns();
    }

    // After a bun was taken, which leaves a tray empty unless it has more.
    void burgerplateupgradrDecress() {
        if (currentindex == 0) return perform({play("Idle", "BunPlate")});
        --currentindex;
        tray().play("ItemInPlate");
        showBuns();
    }

  private:
    NonAutoItemScript& buns() const { return station(burgerNonAuto).node().need<NonAutoItemScript>(); }
    int batch() const { return std::clamp(buns().CookingMachineData->TotalServing, 1, int(buns().Plates.size())); }
    Animator& tray() const { return *buns().Plates[size_t(batch() - 1)]; }

    void SetOnOffUpgrades() { node().setActive(&node() == &tray().node()); }
    void showBuns() { perform({play("BunPlate" + std::to_string(currentindex), "BunPlate")}); }
};

using Router = Truck34ClickAnimation;

static TapSteps BurgerOvenClick() {
    return {
        sound("CommonTap"),
        put({{"Idle", "ItemInPlate", rawCode}}).fromStove().done({own(&Router::fillTray)}).otherwise({invalidTap()})};
}

// A bun alone has a code that nobody orders.
static TapStep BurgerPlateClick() {
    return put({{"Idle", "RawItemOnPlate", "1500"}})
        .onto(burgerTikkiNonAuto)
        .fromTapped()
        .done({own(&Router::burgerplateupgradrDecress)});
}

static TapSteps ItemInPlate() {
    return {
        sound("CommonTap"),
        put({{"RawItemOnPlate", "TikkiItemOnPlate", rawCode}}).fromStove().otherwise({invalidTap(), clickParent()})};
}

static TapStep BurgerTopping(const char* topping, const char* only) {
    return put(oneOfTwo(topping, only, "13", {"TikkiItemOnPlate"})).refused({invalidTap()});
}

static const TapTable table{.rows =
                                {
                                    {{"BurgerStorage", "BurgerTikkiStorage", "SausageHolder"}, {toFryer()}},
                                    {{"SausageFry1"}, {toPlate()}},
                                    {{"BurgerOvenHolder"}, BurgerOvenClick()},
                                    {{"PlateHolder 1", "PlateHolder 2", "PlateHolder 3"}, {BurgerPlateClick()}},
                                    {{"TikkiFryerHolder"}, ItemInPlate()},
                                    {{"VeggiesStall"}, {BurgerTopping("ToppingOne", "12")}},
                                    {{"CabbageStall"}, {BurgerTopping("ToppingTwo", "11")}},
                                    {{"ChutanyStall"}, {topping("ToppingOne", "03", "02")}},
                                    {{"FriesStall"}, {topping("ToppingTwo", "01", "02")}},
                                    {{"LemonStall"}, {machineTopping("ToppingOne", "31", "32")}},
                                    {{"StrawStall"}, {machineTopping("ToppingTwo", "33", "32")}},
                                    {{"MintStall"}, {machineTopping("ToppingOne", "21", "")}},
                                    {{"PizzaOven"}, {startMachine()}},
                                },
                            .effectAfterEveryTap = true};

static const auto restaurant34 = RestaurantTaps::of<Router>(34, table);
