// The cantina under the volcano. Grilled beef takes rice from the steamer, asparagus and sauce in any order. Pupusas,
// soup and punch each come from a machine and take one topping at most.
#include "kitchen/taps/tap_words.h"

class Truck28ClickAnimation : public TapRouter {};

using namespace tap;

static constexpr const char* ChickenScript = "beef";  // the station whose plates take the rice
static constexpr const char* ParentAnim = "RiceSteamer";

// Without rice only the steamer moves; without a plate for it the tap is invalid.
static TapStep RiceOnPlate() {
    const TapStep nod = play("ClickAnimation", ParentAnim);
    return put(oneOfThree("ToppingOne", "01", "03", "04", "06"))
        .sounding(Sound::none)
        .onto(ChickenScript)
        .fromPlates()
        .plateFirst()
        .done({nod})
        .lacking({nod})
        .refused({nod, invalidTap()});
}

static TapStep AutoMachineTopping(const char* topping, const char* code) {
    return stall({{"ItemInPlate", topping, code}}).done({sound("CommonTap")});
}

static const TapTable table{.rows =
                                {
                                    {{"MeatStorage"}, {toFryer()}},
                                    {{"MeatGrill"}, {toPlate()}},
                                    {{"Rice"}, {RiceOnPlate()}},
                                    {{"AsparagusTopping"}, {threeToppings("ToppingTwo", "02", "03", "05", "06")}},
                                    {{"Sauce"}, {threeToppings("ToppingThree", "07", "04", "05", "06")}},
                                    {{"RiceSteamer", "PapusaPanfry", "SoupMachine"}, {machineStart()}},
                                    {{"UmbrellaStall"}, {AutoMachineTopping("ToppingOne", "11")}},
                                    {{"CheeseStall"}, {AutoMachineTopping("ToppingTwo", "21")}},
                                    {{"BreadStall"}, {AutoMachineTopping("ToppingOne", "31")}},
                                    {{"RedSauceStall"}, {AutoMachineTopping("ToppingOne", "2")}},
                                    {{"GrillUnlockTwoSprite", "GrillUnlockThreeSprite"}, {}},
                                },
                            .effectAfterEveryTap = true};

static const auto restaurant28 = RestaurantTaps::of<Truck28ClickAnimation>(28, table);
