// A level from its start to its end: what it counts and banks, how it stops and goes on, and what becomes of one that
// can't be played.
#include <filesystem>
#include <fstream>
#include <sstream>

#include "core/state/boosters_used.h"
#include "core/state/game_events.h"
#include "core/state/under_way.h"
#include "core/time/calendar.h"
#include "core/time/play_time.h"
#include "kitchen/aids/constraint_highlight.h"
#include "kitchen/reward_flights.h"
#include "kitchen/stations/cook_timer.h"
#include "level/customers/combo.h"
#include "level/customers/customer.h"
#include "level/customers/customer_pool.h"
#include "level/customers/serving.h"
#include "level/level_fixture.h"
#include "level/panels/extra_chance.h"
#include "level/panels/level_start_panel.h"
#include "level/panels/pause_menus.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"
#include "level/results/level_failed_panel.h"
#include "map/levels/booster_buttons.h"
#include "map/lives/lives.h"
#include "platform/json.h"
#include "platform/log.h"
#include "platform/resources.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "platform/ui/ui.h"
#include "rewards/achievements.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/toast.h"
#include "shell/popups/popup.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/scene_parts.h"
#include "shell/widgets/free_place.h"
#include "shop/purchases.h"
#include "solo_events/dish_harvest/harvest.h"
#include "support/advertisements.h"
#include "temporary_folder.h"

// ------------------------------------------------------------------ The start

TEST_F(RunningLevel, TheStartCardHoldsTheTimeAndHandsTheLevelOver) {
    // load is used and not enter, because enter returns once the level has started, and by then
    // the card this test looks at has done its work.
    load(12, 3);
    FoodHintCanvasScript& panel = *FoodHintCanvasScript::instance;
    ASSERT_TRUE(until([&] { return panel.TargetInfoHolder->active(); }));
    wait(.7f);
    picture("level_start");
    EXPECT_TRUE(timeHeld());
    EXPECT_FALSE(FoodHintCanvasScript::isGameStarted);
    // With the .7 seconds above this makes 2.5 seconds since the card appeared. The controller has
    // started and time runs again, but the panel may still be on its way out, so its own end is
    // checked a second later.
    wait(1.8f);
    EXPECT_TRUE(GameController::instance->isGameStarted);
    EXPECT_FALSE(timeHeld());
    wait(1);
    // The static instance is asked here and not the reference panel, which would refer to an
    // object that no longer exists.
    EXPECT_FALSE(FoodHintCanvasScript::instance);  // the panel has gone, the level runs
    EXPECT_TRUE(FoodHintCanvasScript::isGameStarted);
    EXPECT_FALSE(GameController::instance->BlockInputObject->active());
}

TEST_F(RunningLevel, ANewRestaurantWelcomesThePlayerOnce) {
    // The fixture marks both restaurants as seen, so the mark of this one has to go before loading
    // or the welcome would be skipped.
    SPrefs::DeleteKey("NewTruckMumbai");
    load(41, 1);
    FoodHintCanvasScript& panel = *FoodHintCanvasScript::instance;
    ASSERT_TRUE(until([&] { return panel.WelcomeScreen->active(); }));
    // This is twice the time in which an ordinary start card hands the level over, so a level that
    // started by itself would be found out below. The mark that it was seen is expected already
    // now, before the tap.
    wait(5);
    picture("welcome");
    EXPECT_NE(panel.WelcomeText->text().find("Sea Breeze Stand"), std::string::npos) << panel.WelcomeText->text();
    EXPECT_TRUE(SPrefs::HasKey("NewTruckMumbai"));
    EXPECT_FALSE(GameController::instance->isGameStarted);  // it waits for a tap
    panel.StartGame();
    EXPECT_TRUE(until([] { return GameController::instance->isGameStarted; }));

    // The same restaurant is loaded again with the mark written by the first visit, so the usual
    // card with the target has to come up in place of the welcome.
    load(41, 2);
    ASSERT_TRUE(until([] { return FoodHintCanvasScript::instance->TargetInfoHolder->active(); }));
    EXPECT_FALSE(FoodHintCanvasScript::instance->WelcomeScreen->active());
}

TEST_F(RunningLevel, BoostersForTheHandAreLockedUntilTheirLevel) {
    // The fixture's player has reached level 12, where this lock would be open. The value is
    // lowered before the scene loads, so that the buttons are set up for a player at level 3.
    MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, 3);
    enter(3, 1);
    const GameController& level = *GameController::instance;
    EXPECT_TRUE(level.MagicBooster.button->enabled());
    EXPECT_FALSE(level.InstaServeBooster.button->enabled());
    EXPECT_EQ(level.InstaServeBooster.unlockLevel->text(), "Level 4");
}

TEST_F(RunningLevel, ThePurseStaysOffTheBoosters) {
    copyTemplate("IAPCanvas/SideDiamondCanvas", &Scenes::lasting());
    enter(12, 1);
    SideDiamondCoinPanel& side = *SideDiamondCoinPanel::instance;
    side.ForcedOpenSidePanel();
    wait(1);
    const Node& purse = *side.LeftStorageParent;
    const GameController& level = *GameController::instance;
    for (auto* booster : {&level.CandyBooster, &level.InstaServeBooster, &level.MagicBooster}) {
        // A rectangle is local to its node. Purse and button are both carried into world
        // coordinates, as they could not be compared otherwise.
        const Node& button = booster->button->node();
        EXPECT_EQ(covered(purse.world().around(purse.rect()), {button.world().around(button.rect())}), 0);
    }
    constexpr auto rule = ExtraChanceScript::ExtraChanceType::Constraint;
    MyDB::SETDATA(ExtraChanceScript::GetChanceKey(rule), 0);  // so it costs diamonds
    ExtraChanceScript::instance->OpenExtraChancePanel(rule);
    wait(1);
    EXPECT_GT(purse.worldPosition().y, 150) << "it is in the way of the kitchen, though the boosters have given way";
}

// Builds a copy of the asset folders made of links, breaks one file at a time in it, and expects
// the level to give up, return the life and say so in the log.
TEST_F(RunningLevel, WhatCannotBeLoadedGivesTheLifeBack) {
    namespace fs = std::filesystem;
    // Read before the first setFolder call below, while the real asset folders are still the ones
    // in use.
    const std::vector<std::string> folders = Resources::folders();
    std::string logged;
    // The hook writes into a local string, so it has to be taken off again before this test
    // returns.
    setLogHook([&](LogLevel, std::string_view line) { logged += line; });
    TemporaryFolder folder;
    for (const fs::path assets : folders)
        for (auto& entry : fs::recursive_directory_iterator(assets)) {
            // Directories are really created and files are only linked, so an entry can be removed
            // or replaced here without touching the real assets. The iterator visits a directory
            // before its contents, so the parent of each link exists by then.
            fs::path copy = folder.path / entry.path().lexically_relative(assets);
            // Several asset folders may hold the same relative path. The first one keeps its
            // place, and directories that occur twice are merged.
            if (fs::exists(copy)) continue;
            entry.is_directory() ? void(fs::create_directory(copy)) : fs::create_symlink(entry, copy);
        }
    for (const char* file :
         {"leveldata/restaurant1.json", "ScriptableItemsData/Truck1.json", "art/restaurant1/kitchen.json"}) {
        const std::string path = folder.path + "/" + file;
        // The target of the link is kept so that the file can be put back before the next one is
        // broken.
        const fs::path sound = fs::read_symlink(path);
        for (const char* fault : {"missing", "damaged"}) {
            SCOPED_TRACE(std::string(fault) + " " + file);
            // The link has to go before anything is written: a stream opened on it would follow it
            // and overwrite the real asset. In the second round the path is already gone, which
            // remove accepts without an error.
            fs::remove(path);
            // A lone brace opens a JSON object that never ends, so this file can be found but not
            // parsed.
            if (fault == std::string("damaged")) std::ofstream(path) << "{";
            Resources::setFolder(folder.path);
            logged.clear();
            load(12, 1);
            EXPECT_TRUE(until([] { return FoodTrucksSpawner::instance->Failed; }));
            // load has set the lives to 4, as if one had been paid, so 5 means that it came back.
            EXPECT_EQ(saved(DBKeys::LifeStorage), 5);
            EXPECT_NE(logged.find("level 12-1 can't be played"), logged.npos) << logged;
        }
        fs::remove(path);
        fs::create_symlink(sound, path);
    }
    setLogHook({});
}

TEST_F(RunningLevel, WhoPaidNoLifeGetsNoneBack) {
    HeartInfiniteTimer::startedLevelWithUnlimitedLife = true;
    enter(12, 2);
    // Giving up and winning both return a life in other tests. Here they follow each other in a
    // level that was started for free, and the 4 lives set by load must stay as they are.
    FoodTrucksSpawner::instance->GiveUp("this is a test");
    GameController::instance->AddCoinsToPocket(1000);
    GameCompleteManager::instance->GameCompleted();
    EXPECT_EQ(saved(DBKeys::LifeStorage), 4);
}

TEST_F(RunningLevel, ALevelThatCannotBePlayedLeadsBackToTheMapWithAWord) {
    SceneDefinition{"LevelScene", [](Node& scene) { addSceneParts(scene, "Gameplay"); }};
    copyTemplate("FirstScreenObjects/SceneLoader", &Scenes::lasting());
    // The level is set by hand and not through load, because the scene loader has to do the
    // loading itself in this test.
    AlwaysAliveScript::instance->SetCurrentLevelInfo({.level = 12, .subLevel = 9});
    Sceneloader::instance->LoadGamePlay(Sceneloader::throughEmptyScene);
    // The flag is first awaited as true. Otherwise the check for false further down would also
    // pass if the level had never got under way.
    EXPECT_TRUE(until([] { return UnderWay::level; }));
    EXPECT_TRUE(until([] { return Scenes::current() == "LevelScene"; }));
    EXPECT_FALSE(UnderWay::level);
    EXPECT_TRUE(until([] { return ToastMessageController::THIS->toastMessage->IsActive(); }));
    picture("back_on_the_map");
}

// ------------------------------------------------------------------ Coins

TEST_F(RunningLevel, CoinsOfACoinLevelAreDoubledAsTheyCome) {
    enter(12, 2);
    GameController& level = *GameController::instance;
    level.AddCoinsToPocket(5);
    level.TwoXBooster = true;
    level.AddCoinsToPocket(10);
    // The 5 coins came before the doubler and stay 5, the 10 came after it and count 20. That
    // makes 25 in all, 15 without the doubler and 10 that are owed to it.
    EXPECT_EQ(level.GetCurrentAchievedValue(), 25);
    EXPECT_EQ(level.AchievedTargetValueF(), 25);
    EXPECT_EQ(level.GetTotalCoinsWithoutTwoX(), 15);
    EXPECT_EQ(level.GetExtraCoinsEarnedByTwoX(), 10);
}

TEST_F(RunningLevel, ADishLevelPaysTenADishAndDoublesTipsAndCombos) {
    enter(12, 3);
    GameController& level = *GameController::instance;
    level.TwoXBooster = true;
    level.AddCoinsToPocket(500);  // what customers pay is no target here
    level.AddDishesToPocket(12);
    level.AddTip(3);
    ComboHandler::instance->TotalComboCoins = 15;
    // The target counts dishes, so it stands at 12. In coins they pay 12 * 10 = 120, which isn't
    // doubled; tip and combos are 3 + 15 = 18. So there are 120 + 18 = 138 without the doubler and
    // 120 + 2 * 18 = 156 with it.
    EXPECT_EQ(level.GetCurrentAchievedValue(), 12);
    EXPECT_EQ(level.AchievedTargetValueF(), 156);
    EXPECT_EQ(level.GetTotalCoinsWithoutTwoX(), 138);
    EXPECT_EQ(level.GetExtraCoinsEarnedByTwoX(), 18);
}

// ------------------------------------------------------------------ The end

// One may have come back by itself meanwhile, and a pass that held eight may have ended.
TEST_F(RunningLevel, ALifeIsGivenBackWhereThereIsRoom) {
    enter(12, 2);
    // Each pair is the number of lives before and after. Below five one is added; at five nothing
    // is, and the eight of a pass are neither raised nor cut down to five.
    for (auto [had, has] : {std::pair{0, 1}, {4, 5}, {5, 5}, {8, 8}}) {
        MyDB::SETDATA(DBKeys::LifeStorage, had);
        returnLife();
        EXPECT_EQ(saved(DBKeys::LifeStorage), has);
    }
}

TEST_F(RunningLevel, AWinTurnsIntoProgress) {
    enter(12, 2, true);
    std::string events;
    GameDelegates::onLevelWin.add([&] { events += "win "; });
    GameDelegates::onLevelEnd.add([&] { events += "end "; });
    // The target is read from the running level, so the win is exact whatever the level data asks
    // for.
    const int coins = int(GameController::instance->TargetValue);
    GameController::instance->AddCoinsToPocket(coins);
    GameCompleteManager::instance->GameCompleted();
    // Listeners to the win are called before those to the end, and both have been called by the
    // time GameCompleted returns.
    EXPECT_EQ(events, "win end ");
    EXPECT_TRUE(timeHeld());
    EXPECT_EQ(saved(DBKeys::LifeStorage), 5);
    // Everything from here to the level status is saved at once, before the results have moved at
    // all, so a player who closes the game during the animation keeps it. A new save holds 800
    // coins.
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 800 + coins);
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 51);
    // This record goes down by the amount by which the purse goes up.
    EXPECT_EQ(saved("GameTotalCoinsOfflinePrefix"), -coins);
    EXPECT_EQ(saved(DBKeys::LastHighestLevelUnlocked), 13);
    // The key comes from the third argument of enter, which marks the level as holding one.
    EXPECT_EQ(saved(DBKeys::BoxKeyCounter), 1);
    EXPECT_EQ(GameDataSave::instance->GetTruckData(1)->GetLevelStatus(12), 1);
    wait(.9f);
    picture("results_early");
    wait(5);
    picture("results");
    EXPECT_TRUE(LevelCompleteScript::instance->bigNextButtn->node().active());
}

TEST_F(RunningLevel, OnlyAFlawlessWinCountsAsFlawless) {
    using Counters = AchievementStaticClass;
    // The flawed win comes first and the save isn't emptied in between, so the counters are
    // expected at 0 after the first round and at 1 after the second.
    for (bool flawed : {true, false}) {
        enter(12, 2);
        GameController& level = *GameController::instance;
        // A bool is stored in a count here: true becomes one lost customer, false none.
        level.totalCustomerLost = flawed;
        // These flags are static and outlive a level, so both rounds write them and neither relies
        // on what the last one left.
        Counters::IsUseDustbin = Counters::IsFoodBurn = flawed;
        level.AddCoinsToPocket(int(level.TargetValue));
        GameCompleteManager::instance->GameCompleted();
        for (auto row : {Achievements::CompleteLevelWitoutlossingAnyCustomer,
                         Achievements::WinLevelsInRowWithoutputtingDishInDustbin,
                         Achievements::WinLevelsInRowWithoutburningAnything})
            EXPECT_EQ(Counters::GetAmount(row), !flawed) << int(row);
    }
}

TEST_F(RunningLevel, TheLastLevelsEventItemsAreForgotten) {
    using Rewards = RewardSpriteController;
    bool* const flags[] = {&Rewards::hasContainsSpringSerasonRewards, &Rewards::hasContainsLikeFeverRewards,
                           &Rewards::hasContainsCookPassRewards};
    // The flags are static too, so they would carry over from one level to the next. They are
    // raised before the level loads, and loading or starting it has to lower them.
    for (bool* flag : flags) *flag = true;
    enter(12, 2, true);
    wait(1.2f);
    for (bool* flag : flags) EXPECT_FALSE(*flag);
}

TEST_F(RunningLevel, ResultsTellHowFarTheDaysTasksAre) {
    // The tasks belong to a day. The first ten characters of the device's time are stored as that
    // day, so that the three tasks below are taken as today's and not replaced.
    SPrefs::SetString("DayStringForDailyTask", DateTime::device().text().substr(0, 10));
    SPrefs::SetString("LoadPrefab0", "DishesChallenge");
    SPrefs::SetString("LoadPrefab1", "ServingChallange");
    SPrefs::SetString("LoadPrefab2", "TipChallenge");
    // The three tasks are in different states: one is part done with 64 dishes, one has no stored
    // count, and the tip task is marked as claimed. The claimed one must read 100/100 although no
    // count is set for it.
    MyDB::SETDATA(DBKeys::DailyTaskKeyDish, 64);
    SPrefs::SetString("DailyTaskKeyTipsClaimed", "Claimed");
    enter(12, 2, true);
    GameController::instance->AddCoinsToPocket(1000);
    GameCompleteManager::instance->GameCompleted();
    wait(6);
    // The labels are joined in the order of the tree: the heading first, then a name and a count
    // for each task.
    std::string rows;
    for (auto* label : LevelCompleteScript::instance->dailyTasks->allBelow<Label>()) rows += label->text() + ", ";
    EXPECT_EQ(rows, "Daily Tasks, Service Star, 64/100, Serving Challenge, 0/50, Service Expert, 100/100, ");
    picture("results_with_tasks");
}

TEST_F(RunningLevel, AnAdvertisementDoublesTheCoins) {
    enter(12, 2, true);
    startAdvertisements();
    // Taken before the win, so that the difference at the end covers both the ordinary coins and
    // those for the advertisement.
    const int before = saved(DBKeys::GameTotalCoins);
    const int coins = int(GameController::instance->TargetValue);
    GameController::instance->AddCoinsToPocket(coins);
    GameCompleteManager::instance->GameCompleted();
    const LevelCompleteScript& results = *LevelCompleteScript::instance;
    // Seventy steps of a tenth of a second watch the first seven seconds of the results. In each
    // of them the hand may be shown only if the button it points at has grown to nearly full size.
    for (int i = 0; i < 70; ++i) {
        wait(.1f);
        const bool isThere = results.watchAdButtn->node().scale().x > .9f;
        EXPECT_TRUE(isThere || !results.handHintWatchAd->active()) << "the hand points at nothing";
    }
    picture("results_with_advertisement");
    EXPECT_TRUE(results.watchAdButtn->node().active());
    results.watchAdButtn->clicked();
    watchAdvertisement();
    // The purse holds both halves as soon as the advertisement is over. The label is checked five
    // seconds later, when its animation has had time to catch up.
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), before + 2 * coins);
    wait(2);
    picture("results_doubling");
    wait(3);
    picture("results_doubled");
    EXPECT_EQ(results.coinTxt->text(), "+" + std::to_string(2 * coins));
    EXPECT_FALSE(results.watchAdButtn->node().active());
    EXPECT_TRUE(results.bigNextButtn->node().active());
}

TEST_F(RunningLevel, OnlyTheNewestLevelOpensTheNextOne) {
    struct Case {
        int completed, unlockedBefore, lastOfRestaurant, unlocked;
    };
    // Level 12 is won in all three cases. In the first it is the newest one and opens 13. In the
    // second it is the last of its restaurant, so 12 stays. In the third the player is far ahead
    // and replays it, so 31 stays.
    for (auto [completed, before, last, unlocked] :
         {Case{12, 12, 40, 13}, Case{11, 12, 12, 12}, Case{30, 31, 40, 31}}) {
        MyDB::SETDATA(DBKeys::LastHighestLevelCompleted, completed);
        MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, before);
        // Whatever its name says, this key receives the number of the restaurant's last level.
        MyDB::SETDATA(DBKeys::TotalKeysToCollect, last);
        enter(12, 1);
        GameController::instance->AddCoinsToPocket(1000);
        GameCompleteManager::instance->GameCompleted();
        EXPECT_EQ(saved(DBKeys::LastHighestLevelUnlocked), unlocked) << completed;
        // The highest completed level rises from 11 to 12 in the second case, but a replay doesn't
        // lower the 30 of the third.
        EXPECT_EQ(saved(DBKeys::LastHighestLevelCompleted), std::max(completed, 12));
    }
}

TEST_F(RunningLevel, TheMapProposesUpgradesThatThePlayerCanPay) {
    for (int price : {1'000'000, 1}) {
        StaticGameVariables::levelCompleteCount = 3;
        enter(12, 1);
        // ItemsData belongs to the controller of the running level, so the prices can be changed
        // only after enter. All upgrades get the same price, so no cheap one can spoil the first
        // round.
        for (ItemMaster& item : GameController::instance->ItemsData) std::ranges::fill(item.UpgradeCost, price);
        // No coins are earned before this call. The purse a new player starts with is enough for a
        // price of 1 and far too small for a million.
        GameCompleteManager::instance->GameCompleted();
        EXPECT_EQ(StaticGameVariables::ForceOpenUpgrade, price == 1);
    }
}

// No level lasts so long: it is the time since the game was opened.
TEST_F(RunningLevel, AnHourOfPlayIsPraised) {
    for (int hours : {0, 1, 2}) {
        // Five seconds past the full hour, so the hours are plainly complete: 5 seconds count as
        // none, 3605 as one and 7205 as two.
        GameTimeRecord::TimeSinceStart = hours * 3600 + 5;
        enter(12, 2);
        GameCompleteManager::instance->GameCompleted();
        EXPECT_EQ(AchievementStaticClass::GetAmount(Achievements::Play1hourStraight), hours);
    }
}

TEST_F(RunningLevel, ATimedLevelEndsWithTheSecondInWhichItsTargetIsReached) {
    enter(12, 1);
    GameController& level = *GameController::instance;
    wait(10);
    level.AddDishesToPocket(int(level.TargetValue));
    // A little more than a second, so that the clock passes a full second after the target was
    // reached. Only then may a broken rule be ignored.
    wait(1.1f);
    ConstraintMover::instance->StartMoving(Scenes::root());  // a rule broken now doesn't matter any more
    ASSERT_TRUE(until([] { return GameCompleteManager::instance->IsGameCompleted; }, 3));
    // Less than 20 seconds of the level's time are used up. It ended because of the target and not
    // because the clock ran out.
    EXPECT_GT(level.mainconstraintvalue, level.MyLevel->constraintValue - 20);
}

// What was served in the last second still flies when the level is over.
TEST_F(RunningLevel, TheResultsShowTheCoinsThatWereBanked) {
    enter(3, 1);  // coins in time
    wait(2);
    GameController::instance->AddCoinsToPocket(int(GameController::instance->TargetValue));
    wait(1.9f);
    // Read when the target is reached but nothing is banked yet. The difference after the end is
    // therefore all that the level paid, including the 7 coins that set off next.
    const int before = saved(DBKeys::GameTotalCoins);
    RewardFlights::instance->FlyCoins({}, 7);
    ASSERT_TRUE(until([] { return GameCompleteManager::instance->IsGameCompleted; }, 3));
    wait(5);
    int banked = saved(DBKeys::GameTotalCoins) - before;
    EXPECT_EQ(LevelCompleteScript::instance->coinTxt->text(), "+" + std::to_string(banked));
    EXPECT_EQ(banked, int(GameController::instance->TargetValue) + 7);
}

TEST_F(RunningLevel, WhatIsServedInTheLastSecondStillWins) {
    enter(3, 1);  // coins in time
    GameController& level = *GameController::instance;
    wait(2);
    // The pocket is 7 coins short and the clock is set to its last second. The win depends on the
    // coins that are still in flight, and the level must wait for them before it offers an extra
    // chance.
    level.AddCoinsToPocket(int(level.TargetValue) - 7);
    level.SetMainConstraint(1);
    RewardFlights::instance->FlyCoins({}, 7, .9f);
    ASSERT_TRUE(until([] { return GameCompleteManager::instance->IsGameCompleted; }, 6));
    EXPECT_EQ(ExtraChanceScript::instance->openCount, 0);
}

TEST_F(RunningLevel, TimeRunsOutAndAnExtraChanceGivesMore) {
    enter(12, 1);
    GameController& level = *GameController::instance;
    auto isOffered = [] { return ExtraChanceScript::instance->extraChanceSmallPanel.popup->isPopupOn; };
    const int time = level.MyLevel->constraintValue;
    wait(5);
    EXPECT_EQ(level.mainconstraintvalue, time - 5);
    PauseScript::instance->PauseGamePlay();
    // Twenty seconds go by in the pause and the clock may not lose one of them.
    wait(20);
    EXPECT_EQ(level.mainconstraintvalue, time - 5);
    picture("pause");
    PauseScript::instance->ResumeGamePlay(true);

    // Five seconds were played before the pause. With time - 8 more, time - 3 are gone, so the
    // picture shows the clock with three seconds left.
    wait(float(time - 8));
    picture("little_time");
    ASSERT_TRUE(until(isOffered));
    // The offer has only just come up. A finger that was still busy in the kitchen may land on its
    // button now, and that must not use up a chance.
    wait(.3f);
    auto& pay = *ExtraChanceScript::instance->extraChanceSmallPanel.inside->findBelow("Pay");
    Input::press(pay.below<Button>()->node().worldPosition());  // meant for a plate
    // One frame has to run between press and release for the tap to be noticed at all.
    step();
    Input::release();
    wait(1);
    EXPECT_TRUE(isOffered());
    EXPECT_TRUE(timeHeld());
    picture("extra_chance");
    ExtraChanceScript::instance->UseExtraChance();
    // A single chance has gone. Had the early tap counted as well, one fewer would be left.
    EXPECT_EQ(saved(DBKeys::ChancesOutOfTime), 2);
    ASSERT_TRUE(until([] { return !timeHeld(); }));  // the chance has flown to the clock
    EXPECT_EQ(level.mainconstraintvalue, 30);
    wait(10);
    EXPECT_EQ(level.mainconstraintvalue, 20);

    // The clock stood at 20, so 25 seconds are enough to run out of time again and bring back the
    // offer.
    wait(25);
    ASSERT_TRUE(isOffered());
    ExtraChanceScript::instance->CloseButtonClicked();
    wait(1);
    picture("level_failed");
    EXPECT_TRUE(LevelFailedScript::instance->popOpenCloseAnim->isPopupOn);
    EXPECT_EQ(saved(DBKeys::GameLevelFailCount), 1);
    // Still the 4 that load has set: a lost level doesn't return its life.
    EXPECT_EQ(saved(DBKeys::LifeStorage), 4);
}

TEST_F(RunningLevel, AnAdvertisementGivesOneSmallerChanceOfEachKind) {
    using enum ExtraChanceScript::ExtraChanceType;
    enter(12, 1);
    startAdvertisements();
    MyDB::SETDATA(DBKeys::ChancesOutOfTime, 0);
    ExtraChanceScript& offer = *ExtraChanceScript::instance;
    // In the first round an advertisement is offered and watched. In the second the offer for this
    // kind must have disappeared.
    for (bool first : {true, false}) {
        offer.OpenExtraChancePanel(Time);
        wait(1);
        picture(first ? "extra_chance_watch" : "extra_chance_watched");
        // The big panel is the one that opens when no chance of the kind is stored; with chances
        // in store it is the small one.
        EXPECT_EQ(offer.extraChanceBigPanel.watchAdField->active(), first);
        if (first) offer.WatchAd();
        watchAdvertisement();
        wait(1);
        EXPECT_EQ(saved(DBKeys::ChancesOutOfTime), 0) << "used up at once";
    }
    // The level had hardly begun, yet the clock shows 10. A chance sets the remaining time and
    // doesn't add to it: 10 seconds for an advertisement, 30 for a stored chance.
    EXPECT_EQ(GameController::instance->mainconstraintvalue, 10);
    // Another kind still has its own advertisement to offer. Its stored chances were not emptied,
    // so this one appears on the small panel.
    offer.OpenExtraChancePanel(Constraint);
    wait(1);
    picture("extra_chance_watch_small");
    EXPECT_TRUE(offer.extraChanceSmallPanel.watchAdField->active());
}

// Nobody is served: all customers lose their patience and leave.
TEST_F(RunningLevel, ThreeMoreCustomersComeForAnExtraChance) {
    enter(10, 2);
    GameController& level = *GameController::instance;
    auto isOffered = [] { return ExtraChanceScript::instance->extraChanceSmallPanel.popup->isPopupOn; };
    // The target is lowered to something that a few more customers could still bring. The offer
    // depends on what is missing.
    level.TargetValue = 1;
    int left = 0;
    GameDelegates::onCustomerLeave.add([&](CustomerMaster&) { ++left; });
    wait(30);
    picture("customers");
    ASSERT_TRUE(until(isOffered, 300));
    EXPECT_EQ(left, level.MyLevel->constraintValue);
    wait(1);
    ExtraChanceScript::instance->UseExtraChance();
    // The first offer has to be seen closed. Otherwise the next wait would end at once on the
    // panel that is still open.
    ASSERT_TRUE(until([&] { return !isOffered(); }));
    ASSERT_TRUE(until(isOffered, 100));
    EXPECT_EQ(left, level.MyLevel->constraintValue + 3);
}

// The last customer goes in the moment in which something burns.
TEST_F(RunningLevel, ARuleThatIsBrokenAtTheVeryEndIsNoLoss) {
    for (bool reached : {true, false}) {
        SCOPED_TRACE(reached);
        enter(12, 2);
        GameController& level = *GameController::instance;
        if (reached) level.AddCoinsToPocket(int(level.TargetValue));
        // The rule is broken first and the last customer is counted off right after it, before a
        // single frame has run, so both reasons to end the level meet.
        ConstraintMover::instance->StartMoving(Scenes::root());
        level.SetMainConstraint(0);
        GameCompleteManager::instance->CheckGameCustomer();
        wait(5);
        EXPECT_TRUE(LevelCompleteScript::instance->IsLevelEnd);
        EXPECT_EQ(GameCompleteManager::instance->IsGameCompleted, reached);
        // With the target reached there is nothing to offer. Without it one panel opens, not one
        // for each reason.
        EXPECT_EQ(ExtraChanceScript::instance->openCount, reached ? 0 : 1);
    }
    // The offer from the second round is still open. Another broken rule must not change its kind
    // under the player's eyes.
    ConstraintMover::instance->StartMoving(Scenes::root());
    wait(5);
    EXPECT_EQ(ExtraChanceScript::instance->currentTypeSelected, ExtraChanceScript::ExtraChanceType::Customer);
}

// A rule that is broken then would cost a chance that changes nothing.
TEST_F(RunningLevel, TheLastCustomerDecidesWhateverRuleIsBroken) {
    const ExtraChanceScript::ExtraChanceType customer = ExtraChanceScript::ExtraChanceType::Customer;
    for (bool reached : {true, false}) {
        SCOPED_TRACE(reached);
        enter(12, 2);
        GameController& level = *GameController::instance;
        // Under this rule a customer who leaves is himself the fault, so the last one both breaks
        // it and ends the level. config gives the level a copy of its own, so the shared level
        // data stays unchanged.
        config().specialConstraint = SpecialConstraint::NO_CUSTOMER_LEFT;
        // Somebody has to be in the kitchen before front may be called on the list of customers.
        ASSERT_TRUE(until([] { return !CustomerFoodServeHandle::instance->ActiveCustomers.empty(); }));
        level.SetMainConstraint(1);
        // When the target is to be reached, the last 7 coins are still flying as the customer
        // goes, so the decision has to wait for them too.
        if (reached) level.AddCoinsToPocket(int(level.TargetValue) - 7);
        if (reached) RewardFlights::instance->FlyCoins({}, 7);
        auto& last = CustomerFoodServeHandle::instance->ActiveCustomers.front()->need<CharacterMovement>();
        last.MoveToDestinationSpot();
        wait(1);
        // The broken rule is reported a second after the customer has set off, while the end of
        // the level is still being decided.
        ConstraintMover::instance->StartMoving(Scenes::root());
        wait(4);
        EXPECT_EQ(GameCompleteManager::instance->IsGameCompleted, reached);
        const ExtraChanceScript& offer = *ExtraChanceScript::instance;
        EXPECT_EQ(offer.openCount, reached ? 0 : 1);
        if (!reached) EXPECT_EQ(offer.currentTypeSelected, customer);
    }
}

TEST_F(RunningLevel, AnExtraChanceCostsFiftyDiamondsWhenNoneIsStored) {
    enter(12, 2);
    MyDB::SETDATA(DBKeys::ChancesOutOfCustomer, 0);
    // One diamond less than the price: the purchase must take nothing and leave the panel open.
    // With exactly 50 it goes through below and leaves 0.
    MyDB::SETDATA(DBKeys::GameTotalDiamonds, 49);
    GameController::instance->TargetValue = 1;
    GameController::instance->SetMainConstraint(0);
    GameCompleteManager::instance->CheckGameCustomer();
    wait(1);
    picture("extra_chance_for_diamonds");
    ExtraChanceScript& offer = *ExtraChanceScript::instance;
    offer.PurchaseByDiamonds();
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 49);
    EXPECT_TRUE(offer.extraChanceBigPanel.popup->isPopupOn);

    MyDB::SETDATA(DBKeys::GameTotalDiamonds, 50);
    offer.PurchaseByDiamonds();
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 0);
    ASSERT_TRUE(until([] { return !timeHeld(); }));
    // The level had no customers left, so these are the three that the chance brings.
    EXPECT_EQ(GameController::instance->mainconstraintvalue, 3);
}

// Whatever is paid, and whatever the level asks for: nobody buys what can't be enough.
TEST_F(RunningLevel, ExtraCustomersCanBringWhatIsMissing) {
    enter(12, 2);
    GameController& level = *GameController::instance;
    ExtraChanceScript& offer = *ExtraChanceScript::instance;
    // The first order is the measure for the cases below: how many dishes one customer takes and
    // what he pays for them.
    const Order& first = level.MyLevel->orders.front();
    const int dishes = int(first.orderItems.size()), coins = CustomerFoodServeHandle::instance->priceOf(first);
    ASSERT_GT(coins, 0);
    struct Case {
        LevelTarget target;
        int missing, paid, filmed;
    };
    using enum LevelTarget;
    // The customers needed are what is missing divided by what one brings, rounded up, but at
    // least 3 when paid and 1 when filmed. Five likes need 5 either way. One dish or coin more
    // than a single order needs 2, which raises the filmed number and leaves the paid one at 3.
    for (auto [target, missing, paid, filmed] :
         {Case{LIKES, 1, 3, 1}, Case{LIKES, 5, 5, 5}, Case{DISHES, dishes, 3, 1}, Case{DISHES, dishes + 1, 3, 2},
          Case{COINS, coins, 3, 1}, Case{COINS, coins + 1, 3, 2}}) {
        SCOPED_TRACE(std::to_string(int(target)) + " " + std::to_string(missing));
        config().levelTarget = target;
        level.TargetValue = float(missing);
        // The numbers are worked out when the panel opens, so target and missing amount have to be
        // set before this call.
        offer.OpenExtraChancePanel(ExtraChanceScript::ExtraChanceType::Customer);
        EXPECT_EQ(offer.paid.customers, paid);
        EXPECT_EQ(offer.filmed.customers, filmed);
    }
}

// The store's receipt says how many were bought at once.
TEST_F(RunningLevel, ABoughtBundleHoldsAChanceForNow) {
    copyTemplate("Services/Purchases", &Scenes::lasting());
    enter(12, 2);
    MyDB::SETDATA(DBKeys::ChancesOutOfCustomer, 0);
    ExtraChanceScript& offer = *ExtraChanceScript::instance;
    offer.OpenExtraChancePanel(ExtraChanceScript::ExtraChanceType::Customer);
    wait(1);
    picture("extra_chance_bundle");
    steer("store", "succeed");
    steer("store", "quantity 2");
    BuyButton& button = *offer.extraChanceBundleDataHandler->purchaseButton;
    button.sell("brisolo.chances.few", "ExtraChanceCustomer");
    button.node().need<Button>().click();
    wait(1);
    // Two bundles were bought at once, so diamonds and chances arrive twice: 120 on top of the 50
    // of a new save, and 6 chances where none was stored.
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 50 + 120);
    EXPECT_EQ(saved(DBKeys::ChancesOutOfCustomer), 6);
    EXPECT_EQ(MyDB::GetInfLifeTime(), " 30 min");
    wait(1);
    // Now that chances are stored, the small panel takes the place of the big one. Time stays
    // held, as the player has yet to use one of them.
    EXPECT_TRUE(offer.extraChanceSmallPanel.popup->isPopupOn);
    EXPECT_FALSE(offer.extraChanceBigPanel.popup->isPopupOn);
    EXPECT_TRUE(timeHeld());
}

TEST_F(RunningLevel, ALostLevelTellsWhatWasMissing) {
    enter(12, 2);
    GameController& level = *GameController::instance;
    // A tenth of the target, rounded down, is left open. That is little enough for the panel to
    // call it close.
    const int missing = int(level.TargetValue) / 10;
    level.AddCoinsToPocket(int(level.TargetValue) - missing);
    ExtraChanceScript& offer = *ExtraChanceScript::instance;
    offer.OpenExtraChancePanel(ExtraChanceScript::ExtraChanceType::Customer);
    wait(1);
    offer.CloseButtonClicked();
    wait(2);
    const LevelFailedScript& panel = *LevelFailedScript::instance;
    EXPECT_EQ(panel.LevelTargetText->text(), std::to_string(missing));
    EXPECT_TRUE(panel.soClose->active());
    const Node& guest = panel.popOpenCloseAnim->MyPanel->at("Guest");
    const std::string& who = CustomerPoolController::instance->lastGuest();
    EXPECT_NE(guest.below<Picture>()->sprite().find(who), std::string::npos) << "nobody of this level";
    EXPECT_LT(guest.worldPosition().y, Screen::safeArea().corner.y) << "stands on the counter";
    picture("so_close");
}

TEST_F(RunningLevel, WhoGivesUpIsToldWhatEventsLose) {
    enter(12, 2);
    // The event is opened for a player of this level and marked as active, and 7 items are
    // collected, so that giving up has something to lose.
    inCalendar("DishHarvest")->UnlockedAt = 1;
    SPrefs::SetString("DishHarvestActiveStatus", "Yes");
    HarveshCollectGamplay::DishGameplayCollect = 7;
    ExtraChanceScript& offer = *ExtraChanceScript::instance;
    offer.OpenExtraChancePanel(ExtraChanceScript::ExtraChanceType::Customer);
    wait(1);
    // The first two taps on close show one page each and leave the offer open. Only the third
    // gives the level up.
    for (const char* page : {"events_lose", "events_lose_2"}) {
        offer.CloseButtonClicked();
        wait(.2f);
        picture(page);
        EXPECT_TRUE(offer.extraChanceSmallPanel.popup->isPopupOn);
    }
    offer.CloseButtonClicked();
    wait(1);
    EXPECT_TRUE(LevelFailedScript::instance->popOpenCloseAnim->isPopupOn);
}

// ------------------------------------------------------------------ Pause

TEST_F(RunningLevel, WhoWasAwayFindsTheLevelPaused) {
    enter(12, 2);
    wait(2);
    // An absence of two seconds goes unnoticed; from three seconds on the player comes back to a
    // pause.
    for (int away : {2, 3, 62, 3600}) {
        Scenes::focus(false);
        // The device's clock is moved on so that nobody has to wait. The factor is a long long
        // because 3600 * 1'000'000 doesn't fit into 32 bits.
        steerDeviceClock(deviceMicroseconds() + away * 1'000'000ll);
        Scenes::focus(true);
        EXPECT_EQ(timeHeld(), away >= 3) << away;
        wait(1);
        // The level must be running again before the next absence, or the pause left from this one
        // would be taken for a new one.
        if (timeHeld()) PauseScript::instance->ResumeGamePlay(false);
        wait(1);
    }
}

// Two minutes of play as somebody sees them who taps away, second by second.
static std::vector<std::string> playedSeconds(bool pausing) {
    // The fixture has seeded the numbers once, but this runs twice in one test. Seeding again
    // gives both runs the same guests.
    seedRandom(7);
    RunningLevel::enter(12, 2);
    // One thing is tapped each second, and the list begins again after nine. The mix of stations
    // and seats keeps cooking and serving going.
    const char* taps[] = {"RotimakerContainerButton",
                          "RotimakerContainerButton",
                          "frypan-back",
                          "12",
                          "14",
                          "yellowChholeContainerButton",
                          "LassiMachine",
                          "1",
                          "OnionbasketHolder"};
    std::vector<std::string> seconds;
    for (int frame = 0; frame < 120 * 60; ++frame) {
        const int second = frame / 60;
        // The pause falls on frame 1 to 25 of a second, a different one each time, and never on
        // frame 0, where the tap and the record are made. In second 30 it comes at frame 6 and
        // lasts 210 % 150 = 60 frames.
        if (pausing && frame % 60 == 1 + second % 25) {  // the panel is gone again before the next tap
            PauseScript::instance->ForcedPauseGamePlay();
            // These steps are not counted in frame. The record thus goes by time played, and the
            // two runs can be compared second by second.
            step(second * 7 % 150);
            PauseScript::instance->ResumeGamePlay(false);
        }
        // Something that isn't in the scene at this moment is passed over, and that second has no
        // tap.
        if (frame % 60 == 0)
            if (Node* thing = Scenes::find(taps[second % std::size(taps)]))
                Input::press(Screen::fromWorld(thing->toWorld(thing->rect().middle())));
        step();
        Input::release();
        if (frame % 60) continue;
        std::ostringstream seen;
        seen << "stoves";
        // Two values are written for each stove, its state and whether its food has burned.
        for (auto* timer : Scenes::every<CookTimerScript>()) seen << ' ' << timer->CookState << timer->IsBurned;
        seen << ", customers";
        // The patience is cut to whole thousandths, fine enough to show a customer who went on
        // waiting during the pause.
        for (auto* customer : Scenes::every<CustomerMaster>())
            seen << ' ' << customer->node().tag << ' ' << int(customer->MyFillAmount * 1000);
        seconds.push_back(seen.str());
    }
    // Coins fly on in a pause, so they are only counted here.
    seconds.push_back("coins " + std::to_string(GameController::instance->AchievedTargetValue));
    return seconds;
}

TEST_F(RunningLevel, PausingAtAnyMomentChangesNothing) {
    auto without = playedSeconds(false);
    // Coins prove that the taps have served somebody. Two runs in which nothing happened would be
    // equal as well and show nothing.
    EXPECT_NE(without.back(), "coins 0");
    auto with = playedSeconds(true);
    // Both lists have 121 entries, one for each second and the coins at the end. The first
    // difference stops the test, since all later seconds would follow from it.
    for (size_t i = 0; i < without.size(); ++i) ASSERT_EQ(with[i], without[i]) << "second " << i;
}

TEST_F(RunningLevel, WhoDoesNotQuitAfterAllGoesOnFromThePause) {
    enter(12, 2);
    wait(2);
    PauseScript::instance->PauseGamePlay();
    wait(1);
    PauseScript::instance->OpenQuitConfirmation();
    wait(1);
    picture("quit");
    QuitConfirmationScript::instance->OpenPausePanel();
    wait(1);
    // Going back from the question leads to the pause itself and not into the running level, so
    // time is still held.
    EXPECT_TRUE(PauseScript::instance->popOpenCloseAnim->isPopupOn);
    EXPECT_TRUE(timeHeld());
    PauseScript::instance->ResumeGamePlay(true);
    wait(1);
    EXPECT_FALSE(timeHeld());
    EXPECT_FALSE(GameController::instance->BlockInputObject->active());
}

TEST_F(RunningLevel, ABoosterChosenInThePauseWorksFromThenOn) {
    MyDB::SETDATA(DBKeys::InstaCookBoosterStorage, 2);
    MyDB::SETDATA(DBKeys::DailyTaskKeyAnyBooster, 0);  // a task of the day
    enter(12, 2);
    PauseScript& pause = *PauseScript::instance;
    pause.PauseGamePlay();
    wait(2);
    pause.InstaCookBooster->SelectUnselectBooster();
    wait(.5f);
    picture("pause_with_booster");
    // Choosing only marks the booster. It is used and paid for when the level goes on, so the
    // player can still change his mind.
    EXPECT_FALSE(SpringBoosterCountCollecter::IsBoosterUsedInGamePlay(RewardType::InstaCook)) << "not yet";
    pause.OpenQuitConfirmation();
    wait(1);
    QuitConfirmationScript::instance->OpenPausePanel();
    wait(1);
    // The change makes the buttons show their numbers anew, and the choice must survive that as it
    // survived the way to the quit question and back.
    GameDelegates::onBalancesChanged();  // another one was bought
    EXPECT_TRUE(pause.InstaCookBooster->IsBoosterSelected);
    pause.ResumeGamePlay(true);
    EXPECT_TRUE(SpringBoosterCountCollecter::IsBoosterUsedInGamePlay(RewardType::InstaCook));
    wait(1);
    EXPECT_TRUE(GameController::instance->InstaCookBooster);
    EXPECT_FALSE(GameController::instance->NoBurnBooster);
    // One of the two in store was used.
    EXPECT_EQ(saved(DBKeys::InstaCookBoosterStorage), 1);
    EXPECT_EQ(saved(DBKeys::DailyTaskKeyAnyBooster), 1);

    pause.PauseGamePlay();
    wait(1);
    pause.ResumeGamePlay(true);  // it is not paid for twice
    EXPECT_EQ(saved(DBKeys::InstaCookBoosterStorage), 1);
}

TEST_F(RunningLevel, ABoosterIsBoughtWhileTheLevelWaits) {
    enter(12, 2);
    // Enough for exactly two boosters, so the third attempt below meets an empty purse.
    MyDB::SETDATA(DBKeys::GameTotalDiamonds, 2 * OutOfBoosterScript::boosterPrice);
    MyDB::SETDATA(DBKeys::InstaServeBoosterStorage, 0);
    OutOfBoosterScript& offer = *OutOfBoosterScript::instance;
    offer.OpenPanel(OutOfBoosterScript::Type::InstaServe);
    wait(1);
    picture("out_of_boosters");
    // From 66 diamonds the first purchase leaves 33 and the second 0. The third changes nothing,
    // so two boosters are in store afterwards.
    for (int left : {33, 0, 0}) {
        offer.BuyBooster();
        EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), left);
    }
    EXPECT_EQ(saved(DBKeys::InstaServeBoosterStorage), 2);
    // The button in the kitchen shows the new number while the panel is still open and time is
    // held.
    EXPECT_EQ(GameController::instance->InstaServeBooster.count->text(), "2");
    EXPECT_TRUE(timeHeld());
    offer.ClosePanel();
    EXPECT_FALSE(timeHeld());
}
