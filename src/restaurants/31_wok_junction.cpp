// The stall at the crossroads. Vegetables, meat, noodles and potatoes each fry in woks of their own and wait in a dish,
// from which they go into the bowls in any order. Churros and coconut ice take two toppings each.
#include <algorithm>

#include "kitchen/taps/tap_words.h"

// Turns the taps of restaurant 31 into steps through one table. Four lists say how a bowl changes
// when a portion is added, and AllToppings makes two steps from such a list: the cat's nod, then
// the move from the dish to the bowl. A bowl's state string is all that these lists know of
// earlier taps, so a state that one of them leaves must be spelled the same in those that accept
// it, or the bowl can't be filled further.
class Truck31ClickAnimation : public TapRouter {};

using namespace tap;

static constexpr const char* MeatPlate = "bowls";  // the station whose plates are served
static constexpr const char* ParentAnim = "LuckyCat";

// A bowl's state tells what it holds and what came last; its code only what it holds.
static Ways withVeggies() {
    // A row gives the states it accepts, the state it leaves and the code. Meat and then noodles
    // leave "ToppingThreeAddTwo" with 09, from which vegetables make "ToppingOneAddFour" with 012.
    // The word after Add has a meaning only together with its topping: AddTwo stands for noodles
    // here, but for meat in withNoodles.
    return {
        {"Idle", "ToppingOne", "01"},
        {"ToppingTwo", "ToppingOneAddOne", "04"},
        {"ToppingThree", "ToppingOneAddTwo", "08"},
        {"ToppingFour", "ToppingOneAddThree", "05"},
        {"ToppingTwoAddTwo or ToppingThreeAddTwo", "ToppingOneAddFour", "012"},
        {"ToppingTwoAddThree or ToppingFourAddTwo", "ToppingOneAddFive", "010"},
        {"ToppingThreeAddThree or ToppingFourAddThree", "ToppingOneAddSix", "013"},
        {"ToppingTwoAddSix or ToppingThreeAddFive or ToppingFourAddFour", "ToppingOneFinal", "014"},
    };
}

// No row accepts a state that already holds meat, so a second portion of it has no way into the
// bowl.
static Ways withMeat() {
    return {
        {"Idle", "ToppingTwo", "0"},
        {"ToppingOne", "ToppingTwoAddOne", "04"},
        {"ToppingThree", "ToppingTwoAddTwo", "09"},
        {"ToppingFour", "ToppingTwoAddThree", "07"},
        {"ToppingOneAddTwo or ToppingThreeAddOne", "ToppingTwoAddFour", "012"},
        {"ToppingOneAddThree or ToppingFourAddOne", "ToppingTwoAddFive", "010"},
        {"ToppingThreeAddThree or ToppingFourAddThree", "ToppingTwoAddSix", "011"},
        {"ToppingOneAddSix or ToppingThreeAddSix or ToppingFourAddSix", "ToppingTwoFinal", "014"},
    };
}

// The last row needs all three states of code 010, one for each portion that may have come last;
// without one of them, that order of taps could never reach 014.
static Ways withNoodles() {
    return {
        {"Idle", "ToppingThree", "02"},
        {"ToppingOne", "ToppingThreeAddOne", "08"},
        {"ToppingTwo", "ToppingThreeAddTwo", "09"},
        {"ToppingFour", "ToppingThreeAddThree", "06"},
        {"ToppingOneAddOne or ToppingTwoAddOne", "ToppingThreeAddFour", "012"},
        {"ToppingTwoAddThree or ToppingFourAddTwo", "ToppingThreeAddFive", "011"},
        {"ToppingFourAddOne or ToppingOneAddThree", "ToppingThreeAddSix", "013"},
        {"ToppingTwoAddFive or ToppingOneAddFive or ToppingFourAddFive", "ToppingThreeFinal", "014"},
    };
}

// Potatoes on "ToppingOne" leave "ToppingFourAddOne", and vegetables on "ToppingFour" leave
// "ToppingOneAddThree", but both bowls have the code 05.
static Ways withPotato() {
    return {
        {"Idle", "ToppingFour", "03"},
        {"ToppingOne", "ToppingFourAddOne", "05"},
        {"ToppingTwo", "ToppingFourAddTwo", "07"},
        {"ToppingThree", "ToppingFourAddThree", "06"},
        {"ToppingThreeAddTwo or ToppingTwoAddTwo", "ToppingFourAddFour", "011"},
        {"ToppingTwoAddOne or ToppingOneAddOne", "ToppingFourAddFive", "010"},
        {"ToppingOneAddTwo or ToppingThreeAddOne", "ToppingFourAddSix", "013"},
        {"ToppingTwoAddFour or ToppingThreeAddFour or ToppingOneAddFour", "ToppingFourFinal", "014"},
    };
}

// The cat nods for each bowl that is looked at, except one that the vegetables complete. No tap is invalid.
static TapSteps AllToppings(const Ways& ways) {
    // The list is captured by copy because the condition stays in the table after AllToppings has
    // returned.
    auto nods = [ways](TapRouter& router) {
        const bool isReady = kitchen::firstIn(router.station().Plates, "RawItemOnPlate");
        const Places& bowls = router.station(MeatPlate).Plates;
        // Only the first bowl that isn't flying decides about the nod, even if its state has no
        // way for this portion.
        auto first = std::ranges::find_if(bowls, [](auto& bowl) { return !kitchen::flies(*bowl); });
        if (first == bowls.end()) return false;
        const kitchen::Way* way = kitchen::wayOn(ways, **first);
        // With a portion ready, vegetables on "ToppingTwoAddSix" lead to "ToppingOneFinal" and the
        // cat keeps still; with no portion ready it nods. The test for a missing way must come
        // before way->to is read.
        return !isReady || !way || way->to != "ToppingOneFinal";
    };
    const TapStep portionSound{
        [](TapRouter& router) { router.station().PlaySound(router.station().MainItemInPlateSound); }};
    // The nod stands first because its condition reads the dishes and bowls as they are before the
    // portion moves.
    return {when(nods, {play("ClickAnimation", ParentAnim)}),
            put(ways).onto(MeatPlate).fromPlates("RawItemOnPlate").done({portionSound})};
}

// AllToppings gives a whole list of steps, so its rows have no braces around the call, unlike
// those with a single step.
static const auto restaurant31 = RestaurantTaps::of<Truck31ClickAnimation>(
    31, {.rows =
             {
                 {{"MeatStorage", "NoodlesStorage", "veggiesStorage", "PotatoStorage", "ChurrosStall"}, {toFryer()}},
                 {{"MeatGriller1", "NoodlesFry1", "veggiesFry1", "PotatoFry1", "ChurosFry1"}, {toPlate()}},
                 {{"VeggiesTopping"}, AllToppings(withVeggies())},
                 {{"MeatTopping"}, AllToppings(withMeat())},
                 {{"NoodlesTopping"}, AllToppings(withNoodles())},
                 {{"PotatoTopping"}, AllToppings(withPotato())},
                 {{"ChocolateStall"}, {topping("ToppingOne", "21", "23")}},
                 {{"GemsStall"}, {topping("ToppingTwo", "22", "23")}},
                 {{"Strawberry"}, {machineTopping("ToppingOne", "12", "13")}},
                 {{"Creme"}, {machineTopping("ToppingTwo", "11", "13")}},
                 {{"OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite"}, {}},
             },
         .effectAfterEveryTap = true});
