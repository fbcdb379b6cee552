// What a player's taps make of food, in each kitchen that ships with the game.
#include <fstream>
#include <set>
#include <sstream>

#include "core/save/secure_store.h"
#include "kitchen/kitchen_fixture.h"
#include "kitchen/recipes.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "level/customers/serving.h"
#include "level/level_fixture.h"
#include "level/panels/pause_menus.h"
#include "platform/audio/audio.h"
#include "platform/log.h"
#include "platform/resources.h"
#include "temporary_folder.h"

namespace {

// Without upgrades food is ready after 5 seconds and burnt after 15, so 6 lies well between, and
// even two waits in a row stay below 15.
constexpr float cooked = 6;  // seconds after which everything is ready and nothing burnt

// Taps between commas; "wait" lets food cook. Then the codes on the station's plates.
struct Meal {
    int restaurant;
    // Several codes are joined by spaces in the order of the plates, and "" means that no plate
    // holds anything.
    const char *taps, *station, *dishes;
};
// The order of toppings matters in some kitchens and not in others. In the second, chutney and
// then chilli give "12" and the reverse gives "11", as the later one replaces the earlier. In the
// fourth, both orders of coconut and samber give "02".
const Meal meals[] = {
    {1, "RotimakerContainerButton, wait, frypan-back", "roti", "1"},
    {1, "RotimakerContainerButton, wait, frypan-back, yellowChholeContainerButton", "roti", "12"},
    {1, "RotimakerContainerButton, wait, frypan-back, yellowChholeContainerButton, OnionbasketHolder", "roti", "14"},
    {1, "RotimakerContainerButton, wait, frypan-back, GreenChholeContainerButton", "roti", "11"},
    {1, "RotimakerContainerButton, wait, frypan-back, GreenChholeContainerButton, RedChilliStorageContainerButton",
     "roti", "13"},
    // Onion only follows yellow chickpeas, and the two kinds exclude each other.
    {1,
     "RotimakerContainerButton, wait, frypan-back, OnionbasketHolder, GreenChholeContainerButton, OnionbasketHolder, "
     "yellowChholeContainerButton",
     "roti", "11"},
    // Each topping goes on the first plate that can take it.
    {1,
     "RotimakerContainerButton, RotimakerContainerButton, wait, frypan-back, frypan-back 2, "
     "yellowChholeContainerButton, "
     "GreenChholeContainerButton, OnionbasketHolder",
     "roti", "14 11"},
    // A fourth roti finds no pan, and nothing is raw on a plate.
    {1,
     "RotimakerContainerButton, RotimakerContainerButton, RotimakerContainerButton, RotimakerContainerButton, "
     "frypan-back, wait, frypan-back 3, frypan-back 2",
     "roti", "1 1"},
    {1, "wait, wait", "lassi", "2 2 2"},
    {2, "BreadStorage, VadaStorage, wait, Stove1", "vada", "1"},
    {2, "BreadStorage, VadaStorage, wait, Stove1, ChatniStorage", "vada", "11"},
    {2, "BreadStorage, VadaStorage, wait, Stove1, ChilliStorage", "vada", "12"},
    {2, "BreadStorage, VadaStorage, wait, Stove1, ChatniStorage, ChilliStorage", "vada", "12"},
    {2, "BreadStorage, VadaStorage, wait, Stove1, ChilliStorage, ChatniStorage", "vada", "11"},
    {2, "EggBreadStorage, EggOnionTable, wait, StovePan1", "egg", "0"},
    {2, "EggBreadStorage, EggOnionTable, wait, StovePan1, EggTamatoStorage", "egg", "01"},
    {2, "VadaStorage, wait, Stove1", "vada", ""},  // without a bun it stays on the stove
    {2, "BreadStorage, EggOnionTable, wait, StovePan1", "egg", ""},
    {2, "HalvaMaker, wait, wait", "halwa", "2 2 2"},
    {3, "TheplaDough, wait, TheplaTawa1", "thepla", "0"},
    {3, "TheplaDough, wait, TheplaTawa1, CurdStorage", "thepla", "01"},
    {3, "TheplaDough, wait, TheplaTawa1, VegStorage", "thepla", "02"},
    {3, "TheplaDough, wait, TheplaTawa1, CurdStorage, VegStorage", "thepla", "03"},
    {3, "TheplaDough, wait, TheplaTawa1, VegStorage, CurdStorage", "thepla", "03"},
    {3, "DabeliStorage, wait, DabeliDeepPan1", "dabeli", "1"},
    {3, "DabeliStorage, wait, DabeliDeepPan1, TomatoSause", "dabeli", "11"},
    {3, "DabeliStorage, wait, DabeliDeepPan1, TomatoSause, GreenChatni", "dabeli", "12"},
    {3, "JalebiFryPan, wait, wait", "jalebi", "2 2 2"},
    {4, "DosaKhira, wait, DosaPan1", "dosa", "0"},
    {4, "DosaKhira, wait, DosaPan1, CoconutChutni", "dosa", "01"},
    {4, "DosaKhira, wait, DosaPan1, Samber", "dosa", "03"},
    {4, "DosaKhira, wait, DosaPan1, Samber, CoconutChutni", "dosa", "02"},
    {4, "DosaKhira, wait, DosaPan1, CoconutChutni, Samber", "dosa", "02"},
    {4, "IdliKhira, wait, IdliSteamer1", "idli", "1"},
    {4, "IdliKhira, wait, IdliSteamer1, IdliCream", "idli", "11"},
    {4, "IdliKhira, wait, IdliSteamer1, GreenChutni", "idli", "13"},
    {4, "IdliKhira, wait, IdliSteamer1, IdliCream, GreenChutni", "idli", "12"},
    {4, "CoconutStorage, wait, wait", "coconut", "2 2 2"},
    {5, "DonutStorage, wait, DonutFryerAnim", "donut", "0"},
    {5, "DonutStorage, wait, DonutFryerAnim, CreamAnim", "donut", "01"},
    {5, "DonutStorage, wait, DonutFryerAnim, ChocolateStorage", "donut", "02"},
    {5, "DonutStorage, wait, DonutFryerAnim, PinkCreamHolder, ChocolateStorage", "donut", "03"},
    {5, "DonutStorage, wait, DonutFryerAnim, ChocolateStorage, CreamAnim", "donut", "04"},
    {5, "DonutStorage, wait, DonutFryerAnim, CreamAnim, ChocolateStorage", "donut", "04"},
    {5, "DonutStorage, wait, DonutFryerAnim, PinkCreamHolder, CreamAnim", "donut", "05"},
    {5, "DonutStorage, wait, DonutFryerAnim, CreamAnim, PinkCreamHolder", "donut", "05"},
    {5, "PizzaBox, wait, wait", "pizza", "1 1 1"},
    {5, "PizzaOvenAnim, wait, wait", "pizza", "1 1 1"},
};

void cook(const Kitchen& kitchen, std::string taps) {
    std::istringstream words(taps);
    // Skips the blanks after a comma but keeps those within a word, so "frypan-back 2" arrives
    // whole and the kitchen can read the 2 as "the second of that name".
    for (std::string word; std::getline(words >> std::ws, word, ',');)
        if (word == "wait")
            Kitchen::seconds(cooked);
        else if (word == "pause")
            Kitchen::seconds(1.5f);
        else
            kitchen.tap(word);
}

}  // namespace

class Meals : public testing::TestWithParam<int> {};

TEST_P(Meals, AreMadeByTaps) {
    for (const Meal& meal : meals) {
        if (meal.restaurant != GetParam()) continue;
        // A new kitchen for each row, so that no plate or pan is still taken from the row before.
        Kitchen kitchen(meal.restaurant);
        cook(kitchen, meal.taps);
        EXPECT_EQ(kitchen.dishes(meal.station), meal.dishes) << meal.taps;
    }
}
// The end isn't included: this runs restaurants 1 to 5, each as a test of its own.
INSTANTIATE_TEST_SUITE_P(Restaurant, Meals, testing::Range(1, 6));

// What the hand will point at when it shows how a dish is made.
TEST(Recipes, NameWhatStandsInTheKitchen) {
    for (int restaurant = 1; restaurant <= 5; ++restaurant) {
        Kitchen kitchen(restaurant);
        std::set<std::string> things;
        // Collects the ids of what stands in the kitchen, against which the steps of the recipes
        // are checked below.
        for (Item* item : kitchen.top->allBelow<Item>()) things.insert(item->FoodID);
        auto recipes = FoodReceipiesCreationData::load(restaurant);
        ASSERT_TRUE(recipes);
        EXPECT_EQ(recipes->truckIndex, restaurant);
        // Exactly one recipe per dish: with none the hand would have nothing to show, and with two
        // it would be open which one counts.
        for (auto& dish : Food_Container_For_Hint::instance->FoodItemScriptable.allFoodItems)
            EXPECT_EQ(std::ranges::count(recipes->foodRecepiesInfos, dish.ItemCode, &FoodRecepiesInfo::receipeID), 1);
        for (auto& recipe : recipes->foodRecepiesInfos)
            for (auto& step : recipe.foodRecepieSteps) {
                EXPECT_TRUE(things.contains(step.recepieID)) << step.recepieID;
                // A topping has to lead from some dish to this one by a rule. For "12" that is a
                // rule which lets yellow chickpeas turn "1" into "12". Steps of other kinds need
                // no rule.
                bool known = step.recepieStepType != RecepieStepType::TOPPING ||
                             std::ranges::any_of(recipes->toppingConditionsInfos, [&](auto& rule) {
                                 return rule.toppingId == step.recepieID &&
                                        std::ranges::any_of(recipes->foodRecepiesInfos, [&](auto& from) {
                                            return rule.DoesConditionExist(from.receipeID, recipe.receipeID);
                                        });
                             });
                EXPECT_TRUE(known) << step.recepieID << " for " << recipe.receipeID;
            }
    }
}

// Five seconds to cook, ten more to burn.
TEST(Kitchen, FoodCooksAndBurns) {
    Kitchen kitchen(1, 0);
    Node& pan = kitchen.thing("frypan-back");
    // Looked up anew at each call, because the timer hangs below the pan just as long as food is
    // in it.
    auto timer = [&] { return pan.below<CookTimerScript>(); };
    kitchen.tap("RotimakerContainerButton");
    kitchen.seconds(4.8f);
    // After 4.8 of the 5 seconds a tap must neither take the food nor disturb its cooking.
    kitchen.tap("frypan-back");  // still raw
    EXPECT_EQ(timer()->CookState, CookTimerScript::Fry);
    EXPECT_EQ(kitchen.dishes("roti"), "");
    // These 3 seconds mustn't count. If they did, the roti would be at 7.8 seconds and past the
    // change to Burn.
    holdTime("a popup");
    kitchen.seconds(3);
    releaseTime("a popup");
    EXPECT_EQ(timer()->CookState, CookTimerScript::Fry);
    // 4.8 + .4 = 5.2 seconds: done, and from here on the time until it burns is running. The state
    // is called Burn although the food is still good.
    kitchen.seconds(.4f);
    EXPECT_EQ(timer()->CookState, CookTimerScript::Burn);
    // 5.2 + 6.5 = 11.7 seconds: the pan still looks as before.
    kitchen.seconds(6.5f);
    EXPECT_TRUE(pan.need<Animator>().in("Frying"));
    // 12.4 seconds. The look changes at about 12, when 7 of the 10 seconds are gone. It is a
    // warning, and the food can still be saved.
    kitchen.seconds(.7f);
    EXPECT_TRUE(pan.need<Animator>().in("Burn"));
    EXPECT_FALSE(timer()->IsBurned);
    // 14.9 seconds, just short of 5 + 10.
    kitchen.seconds(2.5f);
    EXPECT_FALSE(timer()->IsBurned);
    // 15.5 seconds, and now it is lost.
    kitchen.seconds(.6f);
    EXPECT_TRUE(timer()->IsBurned);
    // A single tap on burnt food neither puts it on a plate nor throws it away.
    kitchen.tap("frypan-back");
    EXPECT_EQ(kitchen.dishes("roti"), "");
    EXPECT_TRUE(pan.need<Animator>().in("Burn"));
}

// They turn after half the time that they have, and without smoke.
TEST(Kitchen, DonutsTurnEarly) {
    Kitchen kitchen(5, 0);
    kitchen.tap("DonutStorage");
    Node& well = kitchen.thing("DonutFryerAnim");
    // The change is due between 10.8 and 11.2 seconds, which fits 6 seconds to cook and half of 10
    // to burn. A roti would keep its look for 7 of the 10.
    kitchen.seconds(6 + 4.8f);
    EXPECT_TRUE(well.need<Animator>().in("Frying"));
    kitchen.seconds(.4f);
    EXPECT_TRUE(well.need<Animator>().in("Burn"));
    EXPECT_FALSE(well.below<CookTimerScript>()->BurnEffectAnim->active());
}

// Food that is taken in the very frame in which it would begin to burn leaves a free stove.
TEST(Kitchen, FoodIsTakenAtTheLastMoment) {
    // Tries four neighbouring frames, since the exact one in which the look changes can't be named
    // beforehand.
    for (int frame = 0; frame < 4; ++frame) {
        Kitchen kitchen(1, 0);
        kitchen.tap("RotimakerContainerButton");
        Node& pan = kitchen.thing("frypan-back");
        step(1);
        while (pan.below<CookTimerScript>()->RedFiller->fillAmount() > .305f) step();
        step(frame);
        kitchen.tap("frypan-back");
        // A change to Burn in the same frame mustn't win over the tap, or the empty stove would be
        // left looking occupied.
        EXPECT_TRUE(pan.need<Animator>().in("Idle"));
    }
}

TEST(Kitchen, QuickTapsThrowBurntFoodAndDishesAway) {
    Kitchen kitchen(1, 1);
    Node &pan = kitchen.thing("frypan-back"), &other = kitchen.thing("frypan-back 2");
    // Both have to hold: the look of an empty stove, and no timer left below it.
    auto free = [](Node& stove) { return stove.need<Animator>().in("Idle") && !stove.below<CookTimerScript>(); };
    auto tap = [&](const char* thing, int times) {
        while (times--) kitchen.tap(thing);
    };
    tap("RotimakerContainerButton", 2);
    // Long enough for both pans to burn.
    kitchen.seconds(15);
    tap("frypan-back", 2);
    tap("frypan-back 2", 2);
    kitchen.seconds(1);
    EXPECT_TRUE(free(pan));
    EXPECT_FALSE(free(other));  // the bin takes one thing at a time
    // Now two taps are too few, and the pan keeps its burnt roti until three come in quick
    // succession.
    MoveToDustbinTouchMode::TouchCount = 3;
    tap("frypan-back 2", 2);
    kitchen.seconds(1);
    EXPECT_FALSE(free(other));
    tap("frypan-back 2", 3);
    kitchen.seconds(1);
    EXPECT_TRUE(free(other));

    // The count is static and outlives this kitchen, so it has to go back to 2 for the tests that
    // follow.
    MoveToDustbinTouchMode::TouchCount = 2;
    cook(kitchen, "RotimakerContainerButton, wait, frypan-back");
    EXPECT_EQ(kitchen.dishes("roti"), "1");
    // Good food on a plate can be thrown away in the same manner as burnt food in a pan.
    tap("1", 2);
    kitchen.seconds(1);
    EXPECT_EQ(kitchen.dishes("roti"), "");
    // The plate that went to the bin has to be usable again, for a dish and for its topping.
    cook(kitchen, "RotimakerContainerButton, wait, frypan-back, yellowChholeContainerButton");
    EXPECT_EQ(kitchen.dishes("roti"), "12");
}

TEST(Kitchen, ATapCountsThoughItsPlateOrStoveIsStillInTheAir) {
    Kitchen kitchen(1, 0);
    // Leaves the only plate taken and a second roti done in the pan, with nowhere to go.
    cook(kitchen, "RotimakerContainerButton, wait, frypan-back, RotimakerContainerButton, wait");
    for (const char* thing : {"1", "1", "frypan-back"}) kitchen.tap(thing);  // thrown away, and the next one at once
    // This is still the old dish: the plate keeps its code while it flies to the bin.
    EXPECT_EQ(kitchen.dishes("roti"), "1");
    // The tap on the pan has been remembered but not carried out, because its plate isn't back
    // yet.
    kitchen.seconds(.2f);
    EXPECT_FALSE(kitchen.thing("frypan-back").need<Animator>().in("Idle")) << "the plate still flies";
    kitchen.seconds(1);
    // This is the second roti. The pan is empty, so it came from there without another tap.
    EXPECT_EQ(kitchen.dishes("roti"), "1");
    EXPECT_TRUE(kitchen.thing("frypan-back").need<Animator>().in("Idle"));

    kitchen.tap("RotimakerContainerButton");
    // More than the 15 seconds after which it is burnt.
    kitchen.seconds(20);
    // Two taps throw the burnt roti away, and the dough is asked for while the pan is still on its
    // way.
    for (const char* thing : {"frypan-back", "frypan-back", "RotimakerContainerButton"}) kitchen.tap(thing);
    kitchen.seconds(1);
    EXPECT_TRUE(kitchen.thing("frypan-back").need<Animator>().in("Frying")) << "fresh dough after the burnt one";
}

TEST(Kitchen, ReadyFoodWaitsForAPlateAndBurnsNoMoreUnderTheBooster) {
    Kitchen kitchen(1, 0);
    auto& game = *GameController::instance;
    kitchen.tap("RotimakerContainerButton");
    kitchen.seconds(6);
    kitchen.tap("frypan-back");
    kitchen.tap("RotimakerContainerButton");
    kitchen.seconds(6);
    kitchen.tap("frypan-back");  // the only plate is taken
    EXPECT_EQ(kitchen.dishes("roti"), "1");
    // 6 + 7 = 13 seconds on the fire: it smokes since about 12 and burns at 15.
    kitchen.seconds(7);
    auto* timer = kitchen.thing("frypan-back").below<CookTimerScript>();
    EXPECT_TRUE(timer->BurnEffectAnim->active());
    game.NoBurnBooster = true;  // bought while it smokes already
    // Far beyond the 2 seconds that were left, so the booster has stopped the burning and not just
    // slowed it down.
    kitchen.seconds(60);
    EXPECT_FALSE(timer->IsBurned);
    EXPECT_FALSE(timer->BurnEffectAnim->active());
    EXPECT_TRUE(timer->NoBurnObject->active());
}

TEST(Kitchen, InstaCook) {
    Kitchen kitchen(2);
    // Switched on before the food goes on the stove, so that it applies from the first frame.
    GameController::instance->InstaCookBooster = true;
    cook(kitchen, "BreadStorage, VadaStorage");
    EXPECT_EQ(kitchen.thing("Stove1").need<Animator>().speed, 500);
    cook(kitchen, "Stove1, HalvaMaker");
    EXPECT_EQ(kitchen.dishes("vada"), "1");
    // The machine fills all three plates within these few frames, where the meals above give it
    // two waits.
    step(3);
    EXPECT_EQ(kitchen.dishes("halwa"), "2 2 2");
}

TEST(Kitchen, StoragesMoveWithWhatIsTaken) {
    Kitchen first(1);
    first.tap("RotimakerContainerButton");
    Animator& dough = first.thing("RotimakerContainerButton").need<Animator>();
    // Between the two parts of the movement the storage is at rest for a moment, so Idle here
    // doesn't mean that it is over.
    first.seconds(.3f);
    EXPECT_TRUE(dough.in("Idle"));
    first.seconds(.1f);
    EXPECT_TRUE(dough.in("ClickAnimation"));  // it has bounced and lands again

    Kitchen fifth(5);
    // The animator sits on the storage's first child, not on the node that is tapped.
    Animator& cream = fifth.thing("CreamAnim").child(0).need<Animator>();
    cook(fifth, "DonutStorage, wait, DonutFryerAnim, ChocolateStorage, CreamAnim");
    EXPECT_TRUE(cream.in("FirstMixStep2"));
}

TEST(Kitchen, WhatIsNotUnlockedOrBoughtIsMissing) {
    // No upgrades and level 1: onion and lassi aren't unlocked yet, and there is a single pan.
    Kitchen first(1, 0, 1);
    EXPECT_FALSE(first.top->findBelow("OnionbasketHolder")->active());
    EXPECT_FALSE(first.top->findBelow("lassi")->active());
    // Nodes that are switched off aren't counted, so a second pan can't be found to tap.
    EXPECT_THROW(first.thing("frypan-back 2"), std::runtime_error);
    // At level 1 with sub-level 2, things of level 2 are there already, but those of level 3
    // aren't.
    AlwaysAliveScript::instance->SubLevel = 2;
    EXPECT_TRUE(UnlockerScript::CheckIsUnlocked(2));  // the next level's things come with the second sub-level
    EXPECT_FALSE(UnlockerScript::CheckIsUnlocked(3));
    first.picture("restaurant1_first_level");
}

TEST(Kitchen, AFileWithoutWhatTheTapsNeedIsRefused) {
    TemporaryFolder assets;
    std::filesystem::create_directories(assets.path + "/art/restaurant2");
    // Read before the folder is changed, because afterwards the same path leads to the test's own
    // copy.
    std::string whole = *Resources::text("art/restaurant2/kitchen.json"), logged;
    Resources::setFolder(assets.path);
    setLogHook([&](LogLevel, std::string_view line) { logged += line; });
    for (std::string missing : {"ChatniStorage", "AddVada_In_Pav", "plate_item"}) {
        std::string text = whole;
        // The quotes belong to the search, so a longer name that merely contains this one stays as
        // it is. The replacement doesn't contain the name, so the loop comes to an end.
        for (size_t at; (at = text.find('"' + missing + '"')) != text.npos;)
            text.replace(at, missing.size() + 2, "\"?\"");
        std::ofstream(assets.path + "/art/restaurant2/kitchen.json") << text;
        // Drops what was loaded before, or the file of the previous round would be used again.
        Resources::forget();
        logged.clear();
        copyTemplate("TruckSpawner/2");
        // The log has to name the missing thing, so that whoever made the file can find it.
        EXPECT_NE(logged.find(missing), logged.npos) << logged;
    }
}

// To be looked at beside the art kit's own.
TEST(Kitchen, Pictures) {
    // Anything logged above info fails the test. Together with the taps, which throw when their
    // thing isn't there, this checks the kitchens even when no pictures are kept.
    setLogHook([](LogLevel level, std::string_view line) {
        if (level != LogLevel::info) ADD_FAILURE() << line;
    });
    // One entry per restaurant, the first for restaurant 1. They end with a pause, so that
    // finished dishes and food in the making are seen side by side.
    const char* taps[] = {
        "RotimakerContainerButton, RotimakerContainerButton, wait, frypan-back, frypan-back 2, "
        "yellowChholeContainerButton, "
        "OnionbasketHolder, RotimakerContainerButton, wait, RotimakerContainerButton, pause, RotimakerContainerButton",
        "BreadStorage, BreadStorage, BreadStorage, VadaStorage, VadaStorage, EggBreadStorage, EggBreadStorage, "
        "EggOnionTable, EggOnionTable, HalvaMaker, wait, Stove1, Stove2, StovePan1, StovePan2, ChatniStorage, "
        "ChilliStorage, EggTamatoStorage, VadaStorage, EggOnionTable, wait, HalvaMaker, VadaStorage, EggOnionTable, "
        "pause",
        "TheplaDough, TheplaDough, DabeliStorage, DabeliStorage, wait, TheplaTawa1, TheplaTawa2, DabeliDeepPan1, "
        "DabeliDeepPan2, CurdStorage, VegStorage, TomatoSause, GreenChatni, TheplaDough, DabeliStorage, wait, "
        "JalebiFryPan, TheplaDough, DabeliStorage, pause",
        "DosaKhira, DosaKhira, IdliKhira, IdliKhira, wait, DosaPan1, DosaPan2, IdliSteamer1, IdliSteamer2, "
        "CoconutChutni, Samber, IdliCream, GreenChutni, DosaKhira, IdliKhira, wait, CoconutStorage, DosaKhira, "
        "IdliKhira, pause",
        "DonutStorage, DonutStorage, wait, DonutFryerAnim, DonutFryerAnim 2, ChocolateStorage, CreamAnim, "
        "PinkCreamHolder, DonutStorage, wait, PizzaBox, DonutStorage, pause",
    };
    for (int restaurant = 1; restaurant <= 5; ++restaurant) {
        Kitchen kitchen(restaurant, 1);
        cook(kitchen, taps[restaurant - 1]);
        std::string name = "restaurant" + std::to_string(restaurant);
        kitchen.picture(name);
        // The same food once more on a narrower and on a wider screen, to show whether the kitchen
        // still fits.
        kitchen.picture(name + "_tablet", {1024, 768});
        kitchen.picture(name + "_wide", {1600, 720});
    }
}

// In a running level: the lassi machine begins by itself, a tap on it serves, and it fills the empty glass again.
TEST_F(RunningLevel, TheLassiMachineServesWhenTapped) {
    Drawing::openOffscreen({1136, 640});
    enter(3, 1);  // a guest wants lassi
    auto* machine = Scenes::first<AutoMachine>();
    auto& glass = *machine->moveToDestinationItems.at(0);
    // Needs both a customer and a full glass, which bears the code "2": a tap before that would
    // have nothing to serve or nobody to serve it to.
    EXPECT_TRUE(
        until([&] { return CustomerFoodServeHandle::instance->ActiveCustomers.size() && glass.node().name == "2"; }));
    // Press and release within one frame, as a very quick finger does it. The tap has to count all
    // the same.
    Input::press(Scenes::find("LassiMachine")->worldPosition());
    Input::release();
    step();
    EXPECT_TRUE(glass.Move);
    EXPECT_TRUE(until([&] { return !glass.Move; }));
    // After the flight the glass has lost its code, as it is empty. It gets it back below without
    // another tap, because the machine fills it by itself.
    EXPECT_NE(glass.node().name, "2");
    EXPECT_TRUE(until([&] { return glass.node().name == "2"; }));
}

// Somebody taps whatever there is, as fast as a finger can: nothing is stuck afterwards.
TEST_F(RunningLevel, ManyTapsJamNothing) {
    Drawing::openOffscreen({1136, 640});
    for (const char* seen : {"NewTruckGujarat", "NewTruckSouthIndia"}) SPrefs::SetString(seen, "Done");
    for (int restaurant = 1; restaurant <= 5; ++restaurant) {
        enter(restaurant * 40, 1);
        SCOPED_TRACE("restaurant " + std::to_string(restaurant));
        for (int tap = 0; tap < 500; ++tap) {
            // Collected anew for each tap, since steps in between may have removed buttons or
            // added some.
            auto things = Scenes::every<InputButton>();
            Node& thing = things[size_t(randomInt(0, int(things.size())))]->node();
            Input::press(Screen::fromWorld(thing.toWorld(thing.rect().middle())));
            // The upper end isn't included, as the index above shows. So a finger stays down for 0
            // to 2 frames, and 0 means a press and release in the same frame.
            step(randomInt(0, 3));
            Input::release();
            step(randomInt(0, 9));
        }
        // Gives flights that are under way time to land before plates and stoves are judged.
        wait(2);
        for (auto* plate : Scenes::every<MoveToDestinationItem>()) {
            EXPECT_FALSE(plate->Move);
            // A plate's place is 0, 0 within its parent, so another value means that it was left
            // behind on its way.
            EXPECT_EQ(plate->node().position(), Vec2{});
        }
        // On each active stove exactly one of the two must be true: it is idle, or it has a timer.
        // Both together would be food on a stove that looks free, and neither would be a stove
        // that stays taken for good.
        for (auto* station : Scenes::every<NonAutoItemScript>())
            for (auto& stove : station->Fryers)
                EXPECT_TRUE(!stove->node().active() ||
                            stove->in("Idle") != bool(stove->node().below<CookTimerScript>()));
    }
}

// How a thing and what lies on it stand, for who wants to know whether it has moved.
static std::string stance(Node& node) {
    // Writes place, size, turn and picture of the node and, by calling itself, of all below it.
    // Two equal texts mean that nothing has moved. Numbers keep six digits, so 100.0001 reads as
    // 100 and such a tiny shift doesn't count.
    std::ostringstream out;
    out << node.position().x << ' ' << node.position().y << ' ' << node.scale().x << ' ' << node.rotation() << ' ';
    if (auto* picture = node.get<Picture>()) out << picture->sprite();
    for (Node* child : node.children()) out << ", " << stance(*child);
    return out.str();
}

// In the same frame, with motion and sound.
TEST_F(RunningLevel, EveryTapIsAnsweredAtOnce) {
    Drawing::openOffscreen({1136, 640});
    // Without the sound manager no tap could be heard, and the check for sounds below would have
    // nothing to find.
    copyTemplate("FirstScreenObjects/SoundManager", &Scenes::lasting());
    for (const char* seen : {"NewTruckGujarat", "NewTruckSouthIndia"}) SPrefs::SetString(seen, "Done");
    for (int restaurant = 1; restaurant <= 5; ++restaurant) {
        enter(restaurant * 40, 1);
        wait(3);
        for (auto* button : Scenes::every<InputButton>()) {
            Node& thing = button->node();
            // Lets the movement caused by the previous button die down, so that it isn't taken for
            // an answer to this one.
            wait(1);
            // Called for its effect: it takes away the sounds begun so far, so the call after the
            // tap tells of new ones.
            Audio::begun();
            // The parent is compared, because the answer may show in a neighbour rather than in
            // the thing itself.
            const std::string before = stance(*thing.parent());
            Input::press(Screen::fromWorld(thing.toWorld(thing.rect().middle())));
            // A single frame, in which the answer has to begin.
            step();
            Input::release();
            // Left out after the release, so that the finger is up again for the next button.
            if (thing.name == "DonutFryer2") continue;  // only what the wells sit in
            SCOPED_TRACE(std::to_string(restaurant) + " " + thing.name);
            EXPECT_NE(stance(*thing.parent()), before);
            // The first kitchen's toppings are silent while no plate can take them.
            EXPECT_TRUE(restaurant == 1 || !Audio::begun().empty());
        }
    }
}

TEST_F(RunningLevel, ThePlayerChoosesHowManyTapsThrowFoodAway) {
    enter(3, 1);
    auto& choice = *Scenes::first<MoveToDustbinTouchMode>(true);
    // Two taps hold until the player chooses otherwise.
    EXPECT_EQ(MoveToDustbinTouchMode::TouchCount, 2);
    // The panel is opened from a paused level, as the choice belongs to the pause menu's time and
    // not to play.
    PauseScript::instance->ForcedPauseGamePlay();
    wait(1);
    choice.OpenPanel();
    wait(1);
    picture("dustbin_taps");
    choice.OnTripleTouch_ButtonClicked();
    EXPECT_TRUE(choice.tripleTouchRightTickObj->activeSelf());
    // The choice is saved as the number of taps itself, so 3 stands for three.
    EXPECT_EQ(SPrefs::GetInt("MoveToDustbinMode"), 3);
}
