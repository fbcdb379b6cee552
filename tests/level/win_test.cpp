// A level while every event runs. What a win brings is in the save with it, and stays there when the game is killed on
// the results; who gives the level up is told what is lost.
#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <map>
#include <set>

#include "core/state/bonus_rounds.h"
#include "core/state/boosters_used.h"
#include "core/state/level_deeds.h"
#include "core/time/event_schedule.h"
#include "core/time/server_clock.h"
#include "devtools/script/screen.h"
#include "events/event_definition.h"
#include "level/level_fixture.h"
#include "level/panels/extra_chance.h"
#include "level/panels/extra_chance_warning.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"
#include "level/results/level_summary.h"
#include "platform/log.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "platform/ui/ui.h"
#include "rewards/achievements.h"
#include "rewards/parts/reward_day.h"
#include "shell/popups/popup.h"
#include "solo_events/chef_fortune/fortune.h"
#include "solo_events/food_rush/food_rush.h"
#include "solo_events/weekly_hunt/hunt_day.h"
#include "team_events/bots/bot_race.h"
#include "temporary_folder.h"

namespace {

namespace fs = std::filesystem;

// Under these a win is saved. Each must have changed by it.
const char* const earnings[] = {
    // The player's own
    "GameTotalCoins", "GameTotalDiamonds", "LifeStorage", "LastHighestLevelCompleted", "LastHighestLevelUnlocked",
    "TotalPlayedLevel", "StarCount", "StreakCount", "MaxStreakCount", "TruckLevels_2", "BoxKeyCounter", "KeysOfLevels",
    // For rewards
    "ProgressDictKey", "DailyTaskKeyKeysCollect", "DailyTaskKeyDish", "DailyTaskKeyCustomerServe", "DailyTaskKeyCoin",
    "MysteryBoxKeyCount", "seasonPassCollectedKeyCountTZSP",
    // For solo events
    "BoosterRushCurrentCounter", "HarvestCurrentProgress", "WeaklyHuntCurrentProgress", "FoodRushData",
    "ChefFortuneData",
    // For contests
    "LikeScore", "SpringScore", "KeyLeagueScore", "CarRaceScore", "LightningClashScore", "TeamTournamentScore",
    "TeamTrmScore", "TeamQuestDeeds"};

using Save = std::map<std::string, std::string>;
// Reads each key both as a number and as text and joins the two, since the list mixes plain
// counters with records kept as text. A change in either reading makes the joined strings differ.
Save earned() {
    Save save;
    for (const char* key : earnings) save[key] = std::to_string(SPrefs::GetInt(key)) + SPrefs::GetString(key);
    return save;
}

// Takes a new snapshot and compares it key by key with the older one. `before` has to come from
// earned() as well, because at() throws for a key that it lacks.
std::set<std::string> changedSince(const Save& before) {
    std::set<std::string> changed;
    for (const auto& [key, value] : earned())
        if (before.at(key) != value) changed.insert(key);
    return changed;
}

// Win lists this base before RunningLevel, and bases are built in that order, so the folder and
// the path exist when RunningLevel receives them. `folder` has to stay above `save` for the same
// reason: the path is made from it.
struct Disk {
    TemporaryFolder folder;
    std::string save = folder.path + "/save";
};

// Every event runs, and the player takes part in all of them.
struct Win : Disk, RunningLevel {
    Win() : RunningLevel(save) {
        // The save stands right before a win of level 45: 44 is completed, 45 is unlocked and 44
        // of 80 keys are held. That leaves each of these counters room to move.
        for (auto [key, value] : {std::pair{DBKeys::LastTruckUnlocked, 2},
                                  {DBKeys::LastHighestLevelUnlocked, 45},
                                  {DBKeys::LastHighestLevelCompleted, 44},
                                  {DBKeys::BoxKeyCounter, 44},
                                  {DBKeys::TotalKeysToCollect, 80}})
            MyDB::SETDATA(key, value);
        // A monthly row from day 1 to the end of the month covers whatever day the test runs on,
        // so the outcome doesn't hang on the real date.
        for (CalendarRow& row : calendar()) {
            row.UnlockedAt = 1;
            if (row.EventName == "DishHarvest") continue;  // it always runs, by weeks
            row.timerType = TimerType::Monthly;
            row.StartDate = 1;
            row.IsMonthEndDate = true;
        }
        for (const char* record : {"LightningClashDataKey", "CurrentUser_TeamID", "Login_UserID"})
            SPrefs::SetString(record, "7");
        // Attached only when there is no instance yet, and to the lasting scene, so that tests
        // which share a process don't stack up controllers.
        if (!ServerTimeCheckController::instance) Scenes::lasting().attach<ServerTimeCheckController>();
        for (const RaceRules* race : {&likeFeverRules, &springSeasonRules, &keyLeagueRules, &carRaceRules})
            BotRace(*race).Activate();
        SPrefs::SetString("DishHarvestActiveStatus", "Yes");
        for (const char* task :
             {"DailyTaskKeyKeysCollect", "DailyTaskKeyDish", "DailyTaskKeyCustomerServe", "DailyTaskKeyCoin"})
            MyDB::SETDATA(task, 0);
        // The hunt is started first and its number set afterwards, so that the one for wins holds
        // whatever begin() may have put there.
        HuntDay::begin(rewardDay());
        SPrefs::SetInt(DBKeys::ActiveHuntID, 6);  // for wins
        // With 8 wins in a row and no longest row set here, the next win has to raise both
        // StreakCount and MaxStreakCount.
        SPrefs::SetInt(DBKeys::StreakCount, 8);
        StaticGameVariables::IsSeasonPassOnGoing = {DBKeys::CookPass};
        // The 9 lies under another pass's key than the one in `earnings`. The first test expects
        // 10 under the latter, that is the 9 carried over and one key added by the win.
        SPrefs::SetInt("seasonPassCollectedKeyCountGMSP", 9);  // the other passes' have been damaged
        FoodRushEventStaticData::beginIfDue();
    }

    // Likes are the target.
    static void play() {
        // Brings the level to the point where only its end is lacking: guests and dishes are
        // counted and the likes reach the target exactly. GameCompleted() is left to the tests,
        // which first take a snapshot or change the save.
        enter(45, 1, true);
        GameController& level = *GameController::instance;
        wait(2);
        tellDeed(EventGoalTarget::DishServed, 12);
        level.totalCustomerServed = 9;
        level.totalDishServed = 12;
        level.AddLikesToPocket(int(level.TargetValue));
        // The helper is attached by hand and given 3 caps, so that the win has something to enter
        // in ChefFortuneData.
        ChefFortuneEventHelper::instance = Scenes::root().attach<ChefFortuneEventHelper>();
        ChefFortuneEventHelper::instance->CapCounter = 3;
        using Used = SpringBoosterCountCollecter;
        Used::SetBoosterActiveDeactive(SelectBoosterKey::NoBurnBoosterStorage, true);
        Used::AddScore(10);
        Used::IsMagicBoosterUsed = true;
        AchievementStaticClass::UsedMagicBoosterCounter = 1;
        step();
    }
};

}  // namespace

TEST_F(Win, AKillAtAnyFrameOfTheResultsKeepsAllThatItHasBrought) {
    play();
    // Taken after play(), so that what the level itself has written doesn't pass for something the
    // win brought.
    const Save before = earned();
    GameCompleteManager::instance->GameCompleted();

    // What the disk holds after a frame is what a killed game leaves.
    constexpr int frames = 3 * 60;
    auto left = [this](int frame) { return folder.path + "/" + std::to_string(frame); };
    // Each of the 180 frames leaves a whole copy of the save in a folder named by its number, made
    // while the game still has the save open. The copies are read only after the loop, because
    // opening one replaces the store the running game writes to.
    for (int frame = 1; frame <= frames; ++frame) {
        step();
        fs::copy(save, left(frame));
        const char* log = "/preferences.db-wal";  // grows with whatever is written
        // The measure is frame 1 and not the time before the win: all of the win has to be written
        // by the end of that frame, and the 179 later ones may add nothing.
        EXPECT_EQ(fs::file_size(left(frame) + log), fs::file_size(left(1) + log)) << "the results don't only show";
    }
    wait(5);
    picture("results_of_all_events");
    const Save all = earned();
    // The sets must be equal, so a key that the win leaves untouched fails the test and is shown
    // by name.
    EXPECT_EQ(changedSince(before), std::set<std::string>(std::begin(earnings), std::end(earnings)));
    // earned() puts the text behind the number, so this is the number 10 followed by an empty
    // text.
    EXPECT_EQ(all.at("seasonPassCollectedKeyCountTZSP"), "10");
    for (int frame = 1; frame <= frames; ++frame) {
        Preferences::open(left(frame));
        // `all` comes from the game that ran to the end, so each copy must already hold the final
        // state. ASSERT stops at the first frame that doesn't, which is the one worth knowing.
        ASSERT_EQ(earned(), all) << "in frame " << frame;
    }
}

TEST_F(Win, AFullDiskIsToldOverTheResultsAndThePlayerGoesOn) {
    // Writes are expected to fail below, so what is logged about them is swallowed here.
    setLogHook([](LogLevel, std::string_view) {});
    copyTemplate("Services/SaveNotices");
    play();
    // A write beyond the size limit raises SIGXFSZ, which ends the process by default. Once it is
    // ignored the write just fails with an error, as on a full disk, and the game can react to it.
    signal(SIGXFSZ, SIG_IGN);
    // Only the soft limit is 0. The hard one stays unlimited, because an ordinary process may
    // raise its soft limit again only up to the hard one, and the end of the test needs that.
    rlimit room{0, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &room);
    GameCompleteManager::instance->GameCompleted();
    wait(9);
    picture("results_without_room");
    EXPECT_FALSE(script::things("\"Storage is full").empty());
    Input::pressBack();
    wait(1);
    bool goesOn = false;
    // The test doesn't settle which of the two Next buttons the panel shows, so it listens to
    // both.
    for (auto& button : {LevelCompleteScript::instance->bigNextButtn, LevelCompleteScript::instance->smallNextButtn})
        button->clicked.add([&] { goesOn = true; });
    const auto next = script::things("\"Next");
    ASSERT_FALSE(next.empty());
    // The press goes to a place on the screen and not to the button itself, so it would miss if
    // the notice still lay on top.
    Input::press(next[0].at);
    step(3);
    Input::release();
    step(2);
    EXPECT_TRUE(goesOn);

    room.rlim_cur = RLIM_INFINITY;
    setrlimit(RLIMIT_FSIZE, &room);
    // There is room again, and one frame has to be enough to write what was held back.
    step();
    const Save all = earned();
    // Opening the save anew replaces what is in memory by what is on the disk. Equality with `all`
    // then proves that the win got there after all.
    Preferences::open(save);
    EXPECT_EQ(earned(), all);
}

TEST_F(Win, ExtraShiftsAndBonusRoundsBringLess) {
    std::set<std::string> always{"GameTotalCoins", "GameTotalDiamonds", "LifeStorage",
                                 "StreakCount",    "MaxStreakCount",    "TeamQuestDeeds"};
    // Both kinds start from the common set. A shift adds what moves the journey on, such as
    // levels, stars and keys; a round adds likes, springs and ProgressDictKey instead.
    std::set<std::string> shift = always, round = always;
    shift.insert({"LastHighestLevelCompleted", "LastHighestLevelUnlocked", "TotalPlayedLevel", "StarCount",
                  "TruckLevels_2", "BoxKeyCounter", "KeysOfLevels"});
    round.insert({"LikeScore", "SpringScore", "ProgressDictKey"});
    for (bool isRound : {true, false}) {
        play();
        // Both passes use one save, so the deeds are cleared before each snapshot; those of the
        // first pass can't hide what the second one brings.
        SPrefs::DeleteKey("TeamQuestDeeds");
        // Exactly one of the two flags is on in each pass, and both are set each time, so that
        // nothing stays on from the pass before.
        AlwaysAliveScript::instance->IsExtraShiftLevel = !isRound;
        StaticGameVariables::BonusLevelOn = isRound;
        const Save before = earned();
        GameCompleteManager::instance->GameCompleted();
        wait(7);
        EXPECT_EQ(changedSince(before), isRound ? round : shift);
    }
    // One of the two passes was a round, so the score of rounds is 1 and the shift has added
    // nothing to it.
    EXPECT_EQ(BonusLevelStaticVariables::GetCurrentScore(), 1);
}

TEST_F(Win, AShorterRowLeavesTheLongestAsItWas) {
    play();
    // Far above the 8 wins in a row of the save, so this win can't make a new longest row.
    SPrefs::SetInt(DBKeys::MaxStreakCount, 30);
    GameCompleteManager::instance->GameCompleted();
    EXPECT_EQ(SPrefs::GetInt(DBKeys::MaxStreakCount), 30);
}

// What a level doesn't count for, it neither promises nor threatens.
TEST_F(Win, AnotherKindOfLevelLeavesTheRowOfWinsAlone) {
    MyDB::SETDATA("BoosterRushCurrentCounter", 12);
    for (bool isRound : {true, false}) {
        SCOPED_TRACE(isRound);
        StaticGameVariables::BonusLevelOn = isRound;
        // Level 45 is played as a bonus round; the other pass enters a level just past the start
        // of the event restaurant's numbers.
        enter(isRound ? 45 : EventRestaurant::startingGameLevel + 1, 1);
        tellDeed(EventGoalTarget::DishServed, 12);
        GameController::instance->totalCustomerServed = 9;
        wait(2);
        // Guests and dishes have been counted by now, and still nothing may be listed as at stake.
        EXPECT_EQ(EventsInLevel::atStake().size(), 0u);
        GameCompleteManager& end = *GameCompleteManager::instance;
        end.run(end.GameCompletedFunction());
        wait(7);
        EXPECT_EQ(EventsInLevel::earned().size(), 1u) << "a round, or a moon";
        // The counter keeps its 12 and the mark of a level begun in the rush is 0, so neither a
        // win nor a loss is booked.
        EXPECT_EQ(saved("BoosterRushCurrentCounter"), 12);
        EXPECT_EQ(saved("BoosterRushGameplayKey"), 0);
    }
}

TEST_F(Win, ALevelThatBeganInTheRushCountsAfterItsEnd) {
    MyDB::SETDATA("BoosterRushCurrentCounter", 12);
    play();
    // The mark is set when the level begins, and this is what lets the win count later, when the
    // calendar no longer has the event.
    EXPECT_EQ(saved("BoosterRushGameplayKey"), 1);
    // The change of type ends the event in the middle of the level. The ASSERT makes sure of it,
    // since a rush that still ran would make the 13 below prove nothing.
    inCalendar("BoosterRushEvent")->timerType = TimerType::Specific;
    ASSERT_FALSE(EventSchedule::IsEventActive("BoosterRushEvent"));
    GameCompleteManager::instance->GameCompleted();
    EXPECT_EQ(saved("BoosterRushCurrentCounter"), 13);
    // The mark is gone once the win is counted, so the same level can't count twice.
    EXPECT_EQ(saved("BoosterRushGameplayKey"), 0);
}

TEST_F(Win, WhoGivesUpIsToldOnceWhatTheEventsLose) {
    MyDB::SETDATA("BoosterRushCurrentCounter", 10);
    play();
    ExtraChanceScript& offer = *ExtraChanceScript::instance;
    offer.OpenExtraChancePanel(ExtraChanceScript::ExtraChanceType::Customer);
    wait(1);
    // The same button is pressed three times in this test: the first press brings up the list of
    // losses, the second moves on to step2Obj, and only the third closes the popup.
    offer.CloseButtonClicked();
    wait(.5f);
    picture("what_is_lost");
    std::string lost;
    const ExtraChanceEventWarn& warning = *offer.extraChanceSmallPanel.eventWarn;
    // The texts are joined in the order of the labels, so the comparison checks the numbers, their
    // order and that there are no others.
    for (auto* label : warning.losses->allBelow<Label>()) lost += label->text() + " ";
    const std::string likes = std::to_string(int(GameController::instance->TargetValue));
    EXPECT_EQ(lost, "9 12 " + likes + " 30 ");  // guests, dishes, likes and springs
    // Five entries but four numbers: at least one loss is shown without a label.
    EXPECT_EQ(warning.losses->children().size(), 5);
    offer.CloseButtonClicked();
    wait(.5f);
    picture("the_dishes_are_lost");
    EXPECT_TRUE(warning.step2Obj->active());
    offer.CloseButtonClicked();
    wait(.5f);
    EXPECT_FALSE(offer.extraChanceSmallPanel.popup->isPopupOn);
}
