/*
 * Checks by scripted taps how steak, chops and toast are served in restaurant 30, and which early
 * taps complain.
 */
#include "restaurants/tap_cases.h"

TEST(LighthouseGrill, Taps) {
    // Fried fish is a side: it is refused until a steak lies on a plate, even when it is done. A
    // tap on an empty chop griller is silent, while one on a raw chop complains. A topping goes to
    // the first plate that can take it, so kiwi and strawberry make the first toast 33 and the
    // second strawberry makes the next one 32.
    expectOfTaps(
        30,
        {
            {"FishStorage, !FishFry1, MeatStorage, wait, !FishFry1, MeatGrill, FishFry1, FishFry1", "steak", "01",
             "ToppingThree"},
            {"MeatStorage, FishStorage, wait, MeatGrill, GreenDip, FishFry1", "steak", "02", "ToppingThreeAddTwo"},
            {"MeatStorage, FishStorage, wait, MeatGrill, CheeseTopping, FishFry1", "steak", "03", "ToppingThreeAddOne"},
            {"MeatStorage, wait, MeatGrill, GreenDip, CheeseTopping", "steak", "03", "ToppingOneAddOne"},
            {"MeatStorage, FishStorage, wait, MeatGrill, GreenDip, CheeseTopping, FishFry1", "steak", "06",
             "ToppingFinalThree"},
            {"ChopMeatGriller1, ChopMeatStorage, !ChopMeatGriller1, wait, ChopMeatGriller1, RootStall", "chop", "21"},
            // With all plates taken the fourth chop stays, without complaint.
            {"ChopMeatStorage, ChopMeatStorage, ChopMeatStorage, wait, ChopMeatGriller1, ChopMeatGriller1 2, "
             "ChopMeatGriller1 3, ChopMeatStorage, wait, ChopMeatGriller1, AvacadoStall",
             "chop", "22 2 2"},
            {"ToasterMaker, !ToasterMaker, wait, KiwiStall, StrawberryStall, StrawberryStall", "toast", "33 32 3"},
        });
}
