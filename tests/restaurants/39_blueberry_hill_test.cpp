/*
 * Checks restaurant 39, whose grill is steered by hand: a plus button makes its heat rise and a
 * minus button makes it fall, both going on by themselves after one tap. Scripted taps cover the
 * dishes, and the fixture HeatedGrill follows the heat, the smoke and the boosters over time. The
 * last test watches the sign on a bun pan.
 */
#include <algorithm>

#include "kitchen/stations/heat_fryer.h"
#include "platform/audio/audio.h"
#include "restaurants/tap_cases.h"

// Heats the grill until there is food on its plates and then lets it cool, so that it does not
// burn during the rest of the script.
#define GRILLED "PlusButton, wait, MinueButton, "

TEST(BlueberryHill, Taps) {
    // Setting a second bun in a pan takes the common step back to buns, so the finished burger in
    // the first pan is refused until MeatStorage is tapped again. Burnt food needs two taps in
    // quick succession: the single one a second earlier does not count towards them.
    expectOfTaps(
        39,
        {
            {"MeatPlate, CabbageStorage", "platters", ""},
            {GRILLED "MeatPlate, PaneerPlate, SausagePlate, !MeatPlate", "platters", "000 01 0"},
            {GRILLED "SausagePlate, CabbageStorage, TomatoStorage, GreenChutny", "platters", "07",
             "ToppingFinalThree3"},
            // The first plate decides which kind is topped.
            {GRILLED "MeatPlate, PaneerPlate, CabbageStorage, CabbageStorage, TomatoStorage", "platters", "06 01"},
            {"MeatStorage, BunStorage, MeatStorage, wait, !BunPan1, MeatStorage, !BunPan1, wait, BunPan1", "burgers",
             "2"},
            {"BunStorage, wait 30, MeatStorage, wait, BunPan1", "burgers", "2"},  // a bun waits without burning
            // The fryer has one step for all its pans.
            {"BunStorage, wait, MeatStorage, BunStorage, wait, !BunPan1, MeatStorage, BunPan1", "burgers", "2"},
            {"BunStorage, wait, MeatStorage, wait 15, !BunPan1, wait 1, !BunPan1, !BunPan1, wait 1, BunStorage, wait, "
             "MeatStorage, wait, BunPan1",
             "burgers", "2"},
            {"!JamStorage, SweetPan, wait, JamStorage, JamStorage, Bluebery Storage", "pancakes", "31 3 4"},
        });
}

namespace {

// The kitchen must stay the first member, because the references below are initialised from it in
// the order of declaration.
struct HeatedGrill : testing::Test {
    Kitchen kitchen{39, 0};
    // The cast is unchecked and relies on restaurant 39 having this kind of controller at its
    // grill.
    NonAutoFryerController& grill = static_cast<NonAutoFryerController&>(kitchen.station("grill"));
    Animator& stove = *grill.Fryers.front();

    // Looked up anew at each call, since the timer exists only while food is burning or burnt;
    // otherwise this is null.
    ProcessTimerController* timer() const { return grill.node().below<ProcessTimerController>(); }
    long portions() const {
        return std::ranges::count_if(grill.Plates, [](auto& plate) { return plate->in("ItemInPlate"); });
    }
    bool looksCold() const { return kitchen.top->findBelow("CoolIcone")->active(); }
    // Passes time, and then the stove is in that state.
    void expectAfter(float seconds, const char* state) {
        kitchen.seconds(seconds);
        EXPECT_EQ(stove.state(), state) << "at " << grill.CurruntParocess;
    }
};

}  // namespace

// Times add up from the tap on plus: cooking starts between 3 and 3.4 seconds, and burning between
// 12.7 and 13.1.
TEST_F(HeatedGrill, CooksInTheMiddleOfTheBarAndBurnsAboveIt) {
    kitchen.tap("PlusButton");
    expectAfter(3, "Idle");
    EXPECT_TRUE(looksCold());
    expectAfter(.4f, "Making1");
    EXPECT_FALSE(looksCold());
    expectAfter(9.3f, "Making1");
    EXPECT_EQ(portions(), 3);  // one of each kind, and with full plates nothing more is put on
    EXPECT_FALSE(timer());
    expectAfter(.4f, "Burn");
    kitchen.picture("restaurant39_too_hot");
    expectAfter(4, "Burn");
    // The bar ends at 16 however long the heat is left on.
    EXPECT_EQ(grill.CurruntParocess, 16);

    kitchen.tap("MinueButton");  // in time
    // Turning the heat down leaves Burn at once, although the bar is still near its top.
    expectAfter(.1f, "Making2");
    EXPECT_FALSE(timer());
    expectAfter(12.5f, "Making2");
    // That is 13 seconds after the minus tap, when the bar has sunk below the cooking range.
    expectAfter(.4f, "Idle");
    EXPECT_TRUE(looksCold());
    expectAfter(4, "Idle");
    EXPECT_EQ(grill.CurruntParocess, 0);
}

TEST_F(HeatedGrill, BurntFoodStopsTheButtonsUntilTwoQuickTapsThrowItAway) {
    kitchen.tap("PlusButton");
    kitchen.seconds(20);
    ASSERT_TRUE(timer()->IsBurned);
    // This tap must do nothing, as the food is burnt already.
    kitchen.tap("MinueButton");
    for (int slowly = 0; slowly < 2; ++slowly) {
        kitchen.tap("Griller");
        // With 0.3 seconds between them, two taps are too slow to count as a pair.
        expectAfter(.3f, "Burn");
    }
    holdTime("the pause");  // taps count even now
    kitchen.tap("Griller");
    kitchen.tap("Griller");
    releaseTime("the pause");
    expectAfter(1, "Idle");
    EXPECT_EQ(grill.CurruntParocess, 0);
    // Takes one portion away, so that three portions at the end prove that the grill cooks again.
    kitchen.tap("SausagePlate");
    kitchen.tap("PlusButton");
    expectAfter(8, "Making1");
    EXPECT_EQ(portions(), 3);
}

TEST_F(HeatedGrill, IsHeardWhenItsFoodBeginsToSmoke) {
    Kitchen::listen();
    kitchen.tap("PlusButton");
    kitchen.seconds(20);
    // One sound in all, though the food goes on smoking until the 20 seconds are over.
    EXPECT_EQ(std::ranges::count(Audio::begun(), "FoodSmokes"), 1);
}

TEST_F(HeatedGrill, Boosters) {
    auto& game = *GameController::instance;
    game.NoBurnBooster = game.InstaCookBooster = true;
    kitchen.tap("PlusButton");
    kitchen.seconds(3.4f);
    // With instant cooking the plates are full as soon as the cooking range is reached.
    EXPECT_EQ(portions(), 3);
    // Without the booster the stove would have been in Burn long before.
    expectAfter(30, "Making1");
    kitchen.tap("MeatPlate");
    kitchen.tap("MinueButton");
    kitchen.seconds(3);
    // The bar has to fall out of the hot range first, which takes between 3 and 3.4 seconds; then
    // the free plate is filled at once.
    EXPECT_EQ(portions(), 2);  // still too hot to cook
    kitchen.seconds(.4f);
    EXPECT_EQ(portions(), 3);
}

// The plus sign shows only between the end of toasting and the arrival of the patty.
TEST(BlueberryHill, AToastedBunAsksForItsPatty) {
    Kitchen kitchen(39);
    Node& plus = *kitchen.thing("BunPan1").find("PluesIcone");
    kitchen.tap("BunStorage");
    EXPECT_FALSE(plus.active());
    kitchen.seconds(3);
    EXPECT_TRUE(plus.active());
    kitchen.picture("restaurant39_bun");
    kitchen.tap("MeatStorage");
    EXPECT_FALSE(plus.active());
}
