// The hint hand, the boosters' icons and the other aids, in a running level.
#include "kitchen/aids/booster_icons.h"
#include "kitchen/aids/cooks_plan.h"
#include "kitchen/aids/figure_animation.h"
#include "kitchen/aids/hint_hand.h"
#include "kitchen/spare/booster_activation.h"
#include "kitchen/spare/out_of_time.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/manual_station.h"
#include "level/customers/customer.h"
#include "level/customers/serving.h"
#include "level/level_fixture.h"
#include "platform/ui/ui.h"
#include "shell/popups/menu_hints.h"
#include "shell/widgets/pointing_hand.h"

namespace {

// Press and release each get a frame of their own, so that both are handled one after the other.
void touch(Vec2 at) {
    Input::press(at);
    step();
    Input::release();
    step();
}

struct Hints : RunningLevel {
    static GameplayHintIndicator& hints() { return *GameplayHintIndicator::Instance; }
    static PointingHand& hand() { return *hints().hintHandObject; }
    static void tap(const char* thing) { touch(reachOnScreen(*Scenes::find(thing)).middle()); }

    // Patient customers with these orders, and no others.
    static void open(const std::vector<Order>& orders, int number = 12) {
        // Loading comes first, since it sets up the configuration that the lines below overwrite.
        // They must take effect before the customers come.
        load(number, 1);
        LevelConfig& level = config();
        level.orders = orders;
        level.mainConstraint = MainConstraint::CUSTOMERS;
        // As many customers as orders, so nobody else turns up later.
        level.constraintValue = int(orders.size());
        level.specialConstraint = SpecialConstraint::NO_CONSTRAINT;
        level.customerWaitTime = 1000;
        // ASSERT_TRUE leaves this function, not the test that called it.
        ASSERT_TRUE(until([&] { return waiting().size() == orders.size(); }));
        // A touch at 0, 0 takes away a hand that may be showing already, so each test starts
        // without one.
        touch({});
    }
    static std::vector<Ref<Node>>& waiting() { return CustomerFoodServeHandle::instance->ActiveCustomers; }

    // The name of what the hand points at within so many seconds, "" for nothing.
    static std::string pointed(int seconds = 3) {
        if (!until([] { return hand().running(); }, seconds)) return "";
        // Asks what a press at the hand's place would reach, rather than what the hand was meant
        // for. A hand that stands beside its target or on something covered is noticed this way.
        return Input::reached(hand().node().worldPosition())->name;
    }
    // Touches the hand's place after reading the name, so a row of calls plays a recipe step by
    // step.
    static std::string followed(int seconds = 8) {
        std::string name = pointed(seconds);
        touch(hand().node().worldPosition());
        return name;
    }
};
// The two numbers make up the code that a finished plate bears: {1, 2} is "12". A second number of
// 0 is the plain dish, so {1, 0} is "1".
constexpr OrderItem roti{1, 0}, withChickpeas{1, 2}, lassi{2, 0};
constexpr const char *dough = "RotimakerContainerButton", *pan = "frypan-back",
                     *chickpeas = "yellowChholeContainerButton";

}  // namespace

TEST_F(Hints, LeadThroughARecipeAndCookNoMoreThanIsOrdered) {
    GameDataSave::instance->GameUpgradesData[1].upgradesInfo["roti_pan"] = 2;
    open({{{withChickpeas}}});
    // The hand lets the player think first: nothing may show within the first second.
    EXPECT_EQ(pointed(1), "");
    for (const char* next : {dough, pan, chickpeas, "12"}) EXPECT_EQ(followed(), next);
}

TEST_F(Hints, HelpTheLeastPatientCustomerFirst) {
    open({{{roti}}, {{withChickpeas}}});
    // Dough, then pan.
    followed(), followed();  // a plain roti lies on the plate
    // MyFillAmount is the patience that is left. With half of it the second customer comes before
    // the first, so the roti on the plate is to get chickpeas.
    waiting()[1]->need<CustomerMaster>().MyFillAmount = .5f;
    EXPECT_EQ(pointed(), chickpeas);
    // Takes the hand away, so that the next call sees a new decision and not the old one.
    touch({});
    // .2 is less than .5, so now the first customer is the more urgent one, and the plain roti
    // gets served as it is.
    waiting()[0]->need<CustomerMaster>().MyFillAmount = .2f;
    EXPECT_EQ(pointed(), "1");

    waiting()[0]->need<CustomerMaster>().MyFillAmount = 0;
    step(2);
    EXPECT_FALSE(hand().running()) << "its customer has left";
}

TEST_F(Hints, ShowTheWayOutOfABlockedKitchen) {
    open({{{roti}}});
    tap(dough);
    // The setting is reversed: 1 switches the hints off, 0 switches them on.
    SPrefs::SetInt(DBKeys::Hint, 1);
    ASSERT_TRUE(until([] { return Scenes::first<NonAutoItemScript>()->Timer->need<CookTimerScript>().IsBurned; }));
    EXPECT_EQ(pointed(), "") << "hints are switched off";
    SPrefs::SetInt(DBKeys::Hint, 0);
    EXPECT_EQ(pointed(), pan);
    // Burnt food takes a double tap to throw away, and the hand shows as many.
    EXPECT_EQ(hand().taps(), 2);
}

TEST_F(Hints, GoodFoodIsNotInTheWayWhileAnOrderIsInTheMaking) {
    open({{{lassi}}, {{lassi}}});
    // Seven seconds are enough for each roti to get done. The first ends up on the plate, the
    // second stays in the pan, and neither was ordered.
    for (const char* thing : {dough, pan, dough}) {
        tap(thing);
        wait(7);
    }
    EXPECT_EQ(followed(), "lassi");
    // The second lassi is still being filled. The hand must wait for it rather than suggest
    // throwing good rotis away.
    EXPECT_EQ(pointed(5), "") << "a roti lies on the plate, another one in the pan, and the machine is at work";
}

// The onion would land on the plate that waits for its aubergine, and the aubergine on the empty plate in front.
TEST_F(Hints, APlateThatIsNotInTheWayIsKept) {
    GameDataSave::instance->GameUpgradesData[21].upgradesInfo = {{"charcoal_grill", 2}, {"platter", 2}};
    constexpr OrderItem withOnion{1, 5}, withMayonnaise{1, 7}, withAubergine{1, 11};
    open({{{withMayonnaise}}, {{withOnion}}, {{withAubergine}}}, 833);
    const char *meat = "MeatMachine", *grill = "MeatFry", *onion = "OnionStall", *mayonnaise = "MayonesseStall";
    for (const char* thing : {meat, grill, onion, mayonnaise, meat, grill, mayonnaise, meat, grill, "17"}) {
        tap(thing);
        // Compares pointers, not letters. It holds because the list copies the very variable
        // `meat`; a literal written into the list might differ. Meat gets six seconds to cook,
        // other taps one.
        wait(thing == meat ? 6 : 1);
    }
    // The plan is asked directly, without waiting for the hand to show.
    CooksPlan plan(Food_Container_For_Hint::instance->node());
    // One move per second at most, and thirty seconds in all, so a plan that gets stuck fails the
    // check below instead of running on. An empty answer means waiting for another second.
    for (int seconds = 0; seconds < 30 && !waiting().empty(); ++seconds, wait(1))
        if (auto next = plan.next(false)) {
            // Clearing something away would mean that a needed plate was given up.
            EXPECT_NE(next->worth, CooksPlan::tidying);
            touch(reachOnScreen(*next->thing).middle());
        }
    EXPECT_TRUE(waiting().empty());
}

// Where nothing may burn, food that can't is no reason to let a dish wait.
TEST_F(Hints, AReadyDishIsServedWhileABoosterKeepsTheNextFromBurning) {
    open({{{roti}}, {{roti}}});
    // Set after open(), which puts NO_CONSTRAINT there.
    config().specialConstraint = SpecialConstraint::NO_BURN;
    GameController::instance->NoBurnBooster = true;
    for (const char* thing : {dough, pan, dough}) {
        tap(thing);
        wait(7);
    }
    // One roti lies on the plate and one is done in the pan. Serving comes first, which also frees
    // the plate for the other.
    EXPECT_EQ(followed(), "1");
    EXPECT_EQ(followed(), pan);
}

// The only plate holds what nobody has ordered, and without a plate nothing is cooked.
TEST_F(Hints, AWrongDishLeavesItsPlateWhereNothingMayBurn) {
    open({{{roti}}});
    config().specialConstraint = SpecialConstraint::NO_BURN;
    for (const char* thing : {dough, pan, chickpeas}) {
        tap(thing);
        wait(7);
    }
    // Plain roti is ordered, but chickpeas have made it "12". The two taps expected below mean
    // that it goes into the bin.
    EXPECT_EQ(pointed(), "12");
    EXPECT_EQ(hand().taps(), 2);
}

// The least patient customer's dish needs raw meat, while chicken and an aubergine are done for the others.
TEST_F(Hints, WhatWouldBurnFirstComesFirstWhereNothingMayBurn) {
    GameDataSave::instance->GameUpgradesData[21].upgradesInfo = {{"charcoal_grill", 2}, {"platter", 2}};
    constexpr OrderItem withMayonnaiseAndAubergine{1, 11}, withAll{1, 9}, chicken{0, 3};
    open({{{withMayonnaiseAndAubergine}}, {{withAll}}, {{chicken}}}, 833);
    AlwaysAliveScript::instance->SetCurrentTruckIndex(
        21);  // the recipes'; at first it is the player's newest restaurant
    config().specialConstraint = SpecialConstraint::NO_BURN;
    for (const char* thing : {"MeatMachine", "MeatFry", "OnionStall", "MayonesseStall", "ChickenStall", "Brinjal"}) {
        tap(thing);
        wait(5);
    }
    // The other two keep more patience, so by patience alone the first customer's dish would come
    // next.
    waiting()[0]->need<CustomerMaster>().MyFillAmount = .5f;
    touch({});
    // Finished food leaves the fire first: the chicken, then the aubergine, and after that the
    // plate "19" is served, which is {1, 9}.
    for (const char* next : {"Chicken", "BrinjalFry1", "19"}) EXPECT_EQ(followed(), next);
}

TEST_F(Hints, ALockedPressLeavesTheHand) {
    open({{{roti}}});
    ASSERT_EQ(pointed(), dough);
    // The first touch uses up the lock and the hand stays. The second one takes it away as usual.
    hints().isPointerUpLocked = true;
    touch({});
    EXPECT_TRUE(hand().running());
    touch({});
    EXPECT_FALSE(hand().running());
}

TEST_F(Hints, WalkAPlayerWhoComesBackThroughARecipeAndPassOverWhatCantBeShown) {
    // The loaded recipes are const, but the test has to change the very object that the hints will
    // read.
    auto& recipes = const_cast<FoodReceipiesCreationData&>(*FoodReceipiesCreationData::load(1));
    recipes.showRecepieStepsTutorial = {"1"};
    auto& steps = recipes.foodRecepiesInfos.at(0).foodRecepieSteps;
    // Comes between dough and pan, as a step that can't be shown. The hand has to go from dough
    // straight to the pan.
    steps.insert(steps.begin() + 1, {"lassi_machine", RecepieStepType::TOPPING_TOOL});
    enter(12, 1);
    EXPECT_FALSE(hints().IsComebackTutorialOn()) << "the first level only notes the time";

    // Puts the noted time 25 hours back, which counts as a comeback when the level is entered
    // again.
    SPrefs::SetString(hints().ComeBackTutorialShownKey, (DateTime::device() - TimeSpan::hours(25)).text());
    enter(12, 1);
    wait(1);
    ASSERT_TRUE(hints().IsComebackTutorialOn());
    EXPECT_EQ(followed(), dough);
    EXPECT_EQ(followed(), pan);
    step(2);
    EXPECT_FALSE(hints().IsComebackTutorialOn());
}

// ------------------------------------------------------------------ Boosters

using Aids = RunningLevel;

TEST_F(Aids, ABoosterOfTheRushRunsOutUnlessItsTimeIsPaid) {
    using enum SelectBoosterKey;
    // This is the paid time. It exists for one of the two boosters, so that one has to outlast the
    // rush.
    MyDB::AddInTimer("InstaCookTimer", 30, false);
    load(12, 1);
    AlwaysAliveScript::instance->ThisNoBurn = AlwaysAliveScript::instance->ThisInstaCook = true;
    ASSERT_TRUE(until([] { return GameController::instance->isGameStarted; }));
    BoosterHandler& icons = *BoosterHandler::Instance;
    EXPECT_FALSE(icons.GetPosition(TwoXBoosterStorage)->active());
    for (auto booster : {NoBurnBoosterStorage, InstaCookBoosterStorage})
        icons.icons[size_t(booster)]->InitializeForBoosterRush(5);
    wait(2.5f);
    // 5 - 2.5 = 2.5 seconds are left, and the icon rounds up.
    EXPECT_EQ(icons.icons[0]->timerText->text(), "3");
    picture("booster_icons");
    // 5.5 seconds have passed now, more than the rush gave.
    wait(3);
    EXPECT_FALSE(GameController::instance->NoBurnBooster || AlwaysAliveScript::instance->ThisNoBurn);
    EXPECT_FALSE(icons.GetPosition(NoBurnBoosterStorage)->active());
    EXPECT_TRUE(GameController::instance->InstaCookBooster);
}

TEST_F(Aids, TheBoostersShowHoldsTheLevelAndGivesItBack) {
    enter(12, 1);
    auto& show = copyTemplate("Level/BoosterShow")->need<GameplayBoosterActivation>();
    // With nothing to show the level mustn't be held, as no show would come to an end and release
    // it.
    show.SetObjects(false, false, false, false);
    EXPECT_FALSE(timeHeld());
    show.SetObjects(true, true, false, true);
    wait(.6f);
    picture("booster_show");
    EXPECT_TRUE(timeHeld() && !Input::enabled());
    wait(2.5f);
    // About 3.1 seconds after the start the show is over and has given back both the time and the
    // touches.
    EXPECT_FALSE(timeHeld() || !Input::enabled() || show.BoosterActivatedAimation);
}

TEST_F(Aids, TenMoreSecondsCostAStoredChance) {
    enter(12, 1);
    auto& offer = copyTemplate("Level/OutOfTime")->need<OutOfTimePanel>();
    MyDB::SETDATA(DBKeys::ChancesOutOfTime, 0);
    offer.Open();
    picture("out_of_time");
    offer.UseChanceSuccessOutOfTime();
    // Without a stored chance the offer stays open and nothing is spent.
    EXPECT_TRUE(offer.Panel->active());
    MyDB::SETDATA(DBKeys::ChancesOutOfTime, 1);
    offer.UseChanceSuccessOutOfTime();
    EXPECT_EQ(GameController::instance->mainconstraintvalue, 10);
    EXPECT_EQ(saved(DBKeys::ChancesOutOfTime), 0);
    EXPECT_FALSE(timeHeld());
}

TEST_F(Aids, AFigureOnTheCameraLetsFoodCookAtOnceWhileItIsThere) {
    enter(12, 1);
    Node& camera = Scenes::root().add("Camera");
    camera.tag = "MainCamera";
    Node& chef = addChef(camera, {}, 1);
    wait(.3f);
    // The figure switches the booster on by being there, so removing its node has to switch it off
    // a frame later.
    EXPECT_TRUE(GameController::instance->InstaCookBooster);
    chef.destroy();
    step();
    EXPECT_FALSE(GameController::instance->InstaCookBooster);
}

// ------------------------------------------------------------------ Hints in menus

TEST_F(Aids, MenuHintsFollowEachOtherOnce) {
    enter(12, 1);
    auto& shown = copyTemplate("UI/MenuHints")->need<CommonHintController>();
    Node& menu = Scenes::root().add("Menu");
    menu.attach<Screen>(100);
    int clicks = 0;
    Button& button = addButton(menu, "Claim", "green", {200, 0}, {200, 70}, "coin");
    button.clicked.add([&] { ++clicks; });
    auto& hints = menu.attach<SequentialHintController>();
    hints.HintName = "MenuHints";
    hints.HintObjects = {{.obj = button.node(), .IsCompulsory = true},
                         {.obj = addIcon(menu, "star", {-200, 0}, 80).node(), .WantCircle = true}};
    hints.ActivateHint(.2f);
    wait(1);
    picture("menu_hint");
    // Beside the button. An optional hint would close at this.
    touch({0, 200});
    EXPECT_TRUE(shown.IsHintActivate) << "it is compulsory";
    // The second touch follows before the next hint has appeared. It mustn't press the button
    // again, so one click is counted.
    touch({200, 0}), touch({200, 0});
    wait(1);
    EXPECT_EQ(clicks, 1);
    ASSERT_TRUE(shown.IsHintActivate && hints.IsLast);
    touch({0, 200});
    wait(1);
    EXPECT_TRUE(hints.IsHintCompleted());
    // A completed row doesn't start again: if it did, it would hold the touches.
    hints.ActivateHint(.2f);
    EXPECT_TRUE(Input::enabled());
}
