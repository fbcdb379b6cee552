// When the rewards come and how much they are: days and clocks, draws and odds, records that are damaged.
#include "accounts/runs.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/state/item_table.h"
#include "core/time/play_time.h"
#include "core/time/play_time_rewards.h"
#include "core/time/time_words.h"
#include "rewards/calendar/calendar_panel.h"
#include "rewards/candy/candy_store.h"
#include "rewards/free/free_rewards_panel.h"
#include "rewards/free/mystery_box.h"
#include "rewards/free/watch_ad_panels.h"
#include "rewards/gifts/gift_of_the_day.h"
#include "rewards/gifts/welcome_back.h"
#include "rewards/parts/reward_day.h"
#include "rewards/play_time/play_time_panel.h"
#include "rewards/spare/calls.h"
#include "rewards/spare/gift_reveal.h"
#include "rewards/tasks/task_panel.h"
#include "rewards/tester_hooks.h"
#include "rewards/ways_in.h"
#include "rewards/wheel/turning_wheel.h"
#include "rewards/wheel/wheel_panel.h"
#include "rewards_fixture.h"
#include "support/advertisements.h"

using Days = DailyRewardInitilizer;
using Counters = AchievementStaticClass;
using Gift = DailyBoosterRewardController;

struct RewardRules : RewardsMap {
    static void tapAndWatch(const char* name) {
        wait(6);
        button(name).click();
        watchAdvertisement();
    }
};

TEST_F(RewardRules, EachOpensAtTheLevelThatItsButtonPromises) {
    const std::pair<const WayIn&, bool (*)()> features[] = {
        {WayIn::tasks, DailyTasks::IsUnlocked},
        {WayIn::freeRewards, FreeRewardPanelHandler::IsUnlocked},
        {WayIn::wheel, SpinnerEventHandler::IsUnlocked},
        {WayIn::playTime, PlayTimeRewardController::PlayTimeRewardUnlocked},
        {WayIn::mysteryBox, MysteryBoxStaticData::MysteryBoxUnlocked},
        {WayIn::candy, CandyStore::IsUnlocked}};
    for (auto [way, isUnlocked] : features)
        for (int before : {1, 0}) {
            put({{DBKeys::LastHighestLevelUnlocked, way.unlockLevel() - before}});
            EXPECT_EQ(isUnlocked(), !before) << way.name;
            EXPECT_EQ(way.isUnlocked(), !before) << way.name;
        }
    for (const DailyTask& task : DailyTasks::table().TaskPrefabs)
        for (int before : {1, 0}) {
            // A task from level 0 has no level before it. KitchenUpgrade also depends on what is
            // left to buy, which a test of its own covers further down.
            if (task.fromLevel == 0 || task.Task == DailyTask::KitchenUpgrade) continue;
            put({{DBKeys::LastHighestLevelUnlocked, task.fromLevel - before}});
            EXPECT_EQ(std::ranges::count(DailyTasks::candidates(task.taskGroup), &task), !before) << task.name;
        }
}

// ------------------------------------------------------------------ Wheels

TEST(Wheels, DrawByTheOddsTheyShow) {
    constexpr int draws = 100'000;
    // A fixed seed draws the same series in each run, so the test can't fail by chance now and
    // then.
    seedRandom(7);
    for (auto type : {SpinnerType::Lucky, SpinnerType::Premium, SpinnerType::Diamond, SpinnerType::Booster}) {
        const SpinWheelData& wheel = SpinWheelData::of(type);
        std::array<int, SpinWheelData::slots> won{};
        for (int i = 0; i < draws; ++i) ++won.at(size_t(wheel.draw()));
        for (size_t slot = 0; slot < won.size(); ++slot) {
            const double shown = wheel.odds()[slot];
            // The tolerance is four standard deviations. Odds of 0.1 let 10000 wins stray by about
            // 379; odds of 0 allow no win at all.
            EXPECT_NEAR(won[slot], shown * draws, 4 * std::sqrt(draws * shown * (1 - shown))) << wheel.title << slot;
        }
        // On the diamond wheel it comes by count instead, as the test of the fifth bought spin
        // shows.
        EXPECT_EQ(won[SpinWheelData::JackpotID] > 0, type == SpinnerType::Premium);
    }
}

TEST_F(RewardRules, TheWheelsAreOnTheMapFromLevelTen) {
    for (int level : {9, 10}) {
        open({{DBKeys::LastHighestLevelUnlocked, level}});
        EXPECT_EQ(bool(SpinnerEventHandler::instance), level == 10);
    }
}

TEST_F(RewardRules, BoughtSpinsWaitTheirTurnAndTheFifthWinsTheJackpot) {
    // Three spins are bought already, so the one added below is the fourth and the next the fifth.
    open({{"SpinnerPurchasedCountDiamond", 3}});
    auto& panel = *SpinnerEventHandler::instance;
    auto& slots = SpinWheelData::of(SpinnerType::Diamond).rewardData;
    PaidSpins::add(SpinnerType::Diamond, 1);  // the game was killed after paying
    panel.OpenPanel();
    wait(2);
    // Paid while the wheel still turns. The player began with 50, so the rest is what the first
    // spin won.
    const int first = saved(DBKeys::GameTotalDiamonds) - 50;
    PaidSpins::add(SpinnerType::Diamond, 1);  // while the wheel turns
    // The second spin must wait: after five more seconds the wheel rests on the first prize, and
    // the fifth spin follows by itself though the panel was closed.
    panel.spinWhatIsPaid();
    panel.ClosePanel();
    wait(5);
    EXPECT_EQ(slots[size_t(panel.wheel->slotAtPointer())].reward.Amount, first);
    wait(16);
    EXPECT_EQ(panel.wheel->slotAtPointer(), SpinWheelData::JackpotID);
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 50 + first + slots[SpinWheelData::JackpotID].reward.Amount);
    EXPECT_EQ(PaidSpins::GetCounterForPurchaseSpin(SpinnerType::Diamond), 0);
    EXPECT_TRUE(panel.winners->winnerOf(SpinnerType::Diamond).isUser);
    EXPECT_FALSE(PaidSpins::nextWaiting() || panel.isSpinOn);
}

// ------------------------------------------------------------------ Days

TEST_F(RewardRules, WhateverDateTheClockShowsItsDayPaysOnce) {
    auto takeAll = [&] {
        Runs::goOn();  // as a map does when it opens
        Days::DateValidation();
        const std::array waits{Days::isOpen(), FreeSpin::IsFreeSpinAvailable(), Gift::CanCollectRewardToday(),
                               DailyTasks::CheckForTodaysTasks()};
        if (waits[0]) Days::markClaimed(false);
        if (waits[1]) FreeSpin::markTaken();
        SPrefs::DeleteKey(DBKeys::SpinnerTimer);  // a damaged one, say
        if (waits[2]) Scenes::lasting().attach<Gift>().CollectTodaysReward();
        return std::ranges::count(waits, true);
    };
    // The days add up from 2 March. After days 0, 1 and -2 the steps 2 and 1 lead back to days 0
    // and 1, already paid, so they give 0; the next 1 reaches day 2, which is new. The last two
    // steps change just the month and just the year, 6 March to 6 April and on to 6 April 2027, so
    // a comparison by the day's number alone would fail here.
    for (auto [days, expected] :
         {std::pair(0, 4), {0, 0}, {1, 4}, {-3, 4}, {2, 0}, {1, 0}, {1, 4}, {400, 4}, {-398, 4}, {31, 4}, {365, 4}}) {
        passDays(days);
        EXPECT_EQ(takeAll(), expected) << "after " << days << " days";
    }
}

TEST_F(RewardRules, ADamagedDateTakesNothingOfItsDay) {
    Days::DateValidation();
    passDays(1);
    Days::DateValidation();
    DailyTasks::CheckForTodaysTasks();
    const DailyTask& task = *DailyTasks::today().front();
    // Progress of 1 stands for a day under way: if a damaged date were taken for a new day, the
    // tasks would be dealt anew and it would be lost.
    SPrefs::SetInt(task.MyKey(), 1);
    for (const char* damaged : {"", "03/", "some day", "[]"}) {
        for (const char* key : {DBKeys::DailyRewardCurrentDateKey, DBKeys::DailyRewardNextDateKey}) {
            SPrefs::SetString(key, damaged);
            Days::DateValidation();
            EXPECT_EQ(saved(DBKeys::MaxContiniousDayPlayed), 1) << key << damaged;
        }
        SPrefs::SetString("DayStringForDailyTask", damaged);
        EXPECT_FALSE(DailyTasks::CheckForTodaysTasks());
        EXPECT_EQ(SPrefs::GetInt(task.MyKey()), 1) << damaged;
    }
    passDays(1);
    Days::DateValidation();
    EXPECT_EQ(saved(DBKeys::MaxContiniousDayPlayed), 2);
    EXPECT_TRUE(DailyTasks::CheckForTodaysTasks());
}

TEST_F(RewardRules, TheCalendarTurnsAtMidnightAndBeginsAnewAfterTheHundredthDay) {
    setClock(DateTime::of(2026, 12, 31, 23, 59, 50));
    Days::DateValidation();
    open({{DBKeys::DailyRewardIndexKey, 99}});
    // open() uses up at least 2.5 of the ten seconds before midnight, and what is left is rounded
    // up.
    EXPECT_EQ(timeLeftText(untilNextRewardDay()), "8s");
    DailyRewardHandler::instance->OpenPanel();
    DailyRewardHandler::instance->OnCollectButton_Clicked();
    EXPECT_EQ(Days::streak(), 100);
    // Crosses midnight with the panel open. Index 99 was the hundredth day, so the calendar goes
    // back to 0 and the count of days to 1, and the new day can be collected at once.
    wait(12);
    EXPECT_EQ(Days::currentRewardIndex(), 0);
    EXPECT_EQ(saved(DBKeys::MaxContiniousDayPlayed), 1);
    EXPECT_TRUE(Scenes::find("CollectDay"));
}

TEST_F(RewardRules, ADayOfTheFirstWeekPaysItsNewcomersGiftOnce) {
    const Rewards second = Days::rewardsOf(1), third = Days::rewardsOf(2);
    for (int day : {0, 1}) Days::markClaimed(false, day);
    EXPECT_NE(Days::rewardsOf(1), second);
    EXPECT_EQ(Days::rewardsOf(2), third);
}

TEST_F(RewardRules, WelcomeBackGiftsComeEverMoreRarely) {
    std::vector<int> days;
    for (int day = 0; day < 80; ++day, passDays(1)) {
        if (!WelcomeBackController::CheckWelcomePanelAppearance()) continue;
        days.push_back(day);
        // The gaps grow with the number of gifts taken, which is counted here. The first seven
        // come two days apart, then the gaps are 14, 21 and 28 days.
        MyDB::Count(DBKeys::lastWelcomeBackRewardDay);
        WelcomeBackController::SetTimer();
    }
    EXPECT_EQ(days, (std::vector{2, 4, 6, 8, 10, 12, 14, 28, 49, 77}));
    // An unreadable date gives no gift but starts a new wait. After ten gifts 35 days are enough,
    // the next step of the series.
    SPrefs::SetString(DBKeys::lastWelcomeBackRewardDate, "soon");
    EXPECT_FALSE(WelcomeBackController::CheckWelcomePanelAppearance());
    passDays(35);
    EXPECT_TRUE(WelcomeBackController::CheckWelcomePanelAppearance());
}

TEST_F(RewardRules, TheJarAndItsNextPriceMendEachOther) {
    // Size and price belong together: size 3 means 15 candies and a price of 150 for the next
    // step. Where one of them is absurd, it is worked out from the other.
    for (auto [size, price] : {std::pair{INT_MAX, 150}, {-1, 150}, {3, INT_MAX}, {3, -50}, {3, 150}}) {
        open({{"LastAchivedPos", size}, {"LastUpgradeCost", price}, {DBKeys::LastHighestLevelUnlocked, 30}});
        EXPECT_EQ(CandyStore::StorageCapacity(), 15) << size << " " << price;
        EXPECT_EQ(CandyStore::upgradePrice(), 150) << size << " " << price;
    }
}

TEST_F(RewardRules, AJarFromTheFirstVersionsIsAsLargeAsItWas) {
    // Written as text straight to the preferences, without a price. The jar of size 4 comes over
    // with room for 20, and the price of 200 follows from the size.
    for (auto [key, value] : {std::pair{"LastHighestLevelUnlocked", "30"}, {"LastAchivedPos", "4"}})
        Preferences::set(key, value);
    copyTemplate("Services/OldProgress", &Scenes::lasting());
    step(10);
    open();
    EXPECT_EQ(CandyStore::StorageCapacity(), 20);
    EXPECT_EQ(CandyStore::upgradePrice(), 200);
}

// ------------------------------------------------------------------ Tasks and achievements

TEST_F(RewardRules, OnlyTheFirstSwapOfADayCostsDiamonds) {
    startAdvertisements();
    open();
    DailyTaskMaster::instance->OpenPanel();
    wait(1);
    const auto first = DailyTasks::today();
    // Two clicks without a frame between them: the second must cost nothing, so 50 diamonds become
    // 45 and not 40.
    for (auto* swap : Scenes::every<Button>())
        if (swap->node().name == "SwapForDiamonds") swap->click(), swap->click();
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 45);
    const auto second = DailyTasks::today();
    EXPECT_NE(second[0], first[0]);
    // The new task comes from the same group and the neighbour stays. The progress of the one
    // given up is deleted, so it can't come back half done.
    EXPECT_EQ(second[0]->taskGroup, 1);
    EXPECT_EQ(second[1], first[1]);
    EXPECT_FALSE(SPrefs::HasKey(first[0]->MyKey()));
    RewardTesterHooks::AddTestScore(*second[0], 1);
    EXPECT_EQ(second[0]->CurrentValue(), 1);

    tapAndWatch("SwapForFilm");
    EXPECT_NE(DailyTasks::today()[0], second[0]);
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 45);
}

TEST_F(RewardRules, NobodyIsGivenATaskThatCantBeDone) {
    open();
    // Looks at today's tasks and at those that could be drawn, since a task dealt earlier stays
    // until the day changes.
    auto isOffered = [](int group, DailyTask::TaskType type) {
        const auto shown = DailyTasks::today();
        const auto offered = DailyTasks::candidates(group);
        return std::ranges::count(shown, type, &DailyTask::Task) + std::ranges::count(offered, type, &DailyTask::Task);
    };
    EXPECT_FALSE(isOffered(3, DailyTask::WatchAd)) << "nobody advertises";
    startAdvertisements();
    EXPECT_TRUE(isOffered(3, DailyTask::WatchAd));
    EXPECT_TRUE(isOffered(1, DailyTask::KeyCollect));
    EXPECT_TRUE(isOffered(2, DailyTask::KitchenUpgrade));
    auto buyUpgrades = [](int highestLevel) {
        for (auto& [restaurant, kitchen] : GameDataSave::instance->GameUpgradesData)
            for (const ItemMaster& item : loadItems(restaurant))
                if (item.MinimumLevelRequiredForUpgrade <= highestLevel) kitchen.upgradesInfo[item.ItemID] = 2;
    };
    buyUpgrades(highestLevel());
    passDays(1);  // today's task may have been one
    open();
    EXPECT_FALSE(isOffered(2, DailyTask::KitchenUpgrade)) << "the rest is not on sale yet";
    winJourney();
    passDays(1);
    open();
    buyUpgrades(highestLevel());
    passDays(1);
    open();
    EXPECT_FALSE(isOffered(1, DailyTask::KeyCollect)) << "there is no key left";
    // The keys of the journey are used up. A box one key short can no longer be filled, but a full
    // one still counts.
    for (int missing : {1, 0}) {
        SPrefs::SetInt(MysteryBoxStaticData::key, MysteryBoxStaticData::totalKeyStorageValue - missing);
        EXPECT_EQ(MysteryBoxStaticData::canBeFilled(), !missing) << "a full box is still to be opened";
    }
    EXPECT_FALSE(isOffered(2, DailyTask::KitchenUpgrade)) << "all upgrades are bought";
}

TEST_F(RewardRules, AchievementsCountFromTheSecondLevelAndEachRestaurantOnce) {
    // At level 1 nothing is counted and not even a record is made, so the 5 is missing from the 7
    // below.
    put({{DBKeys::LastHighestLevelUnlocked, 1}});
    Counters::AddAmount(Achievements::EarnTips, 5, true);
    EXPECT_FALSE(SPrefs::HasKey(Counters::ProgressDictKey));
    put({{DBKeys::LastHighestLevelUnlocked, 2}});
    Counters::AddAmount(Achievements::EarnTips, 7, true);
    // False means not yet complete. The second true is for the same restaurant, so the count stays
    // at 1, and the other record remembers which restaurant it was.
    for (bool complete : {false, true, true}) Counters::AddUpgradeTruck(3, complete);
    EXPECT_EQ(SPrefs::GetString(Counters::ProgressDictKey), R"({"CompleteAllUpgradesForRestaurant":1,"EarnTips":7})");
    EXPECT_EQ(SPrefs::GetString(Counters::TotalTrucksUpgardedKey), R"({"3":true})");
}

TEST_F(RewardRules, ADamagedRecordIsPutAsideAndAFinishedOneBeginsAnew) {
    // Broken off in the middle, so it can't be parsed. The text is kept under another key and a
    // fresh record with 25 entries takes its place.
    for (const char* key : {Counters::ProgressDictKey, Counters::AchievementDataKey}) SPrefs::SetString(key, "[1,");
    auto record = AchievementProgressClass::load();
    EXPECT_EQ(SPrefs::GetString("AchievementDataKey_Damaged"), "[1,");
    EXPECT_EQ(SPrefs::GetString("ProgressDictKey_Damaged"), "[1,");
    ASSERT_EQ(record.achivementProgressDatas.size(), 25u);

    Counters::AddAmount(Achievements::EarnTips, 7, true);
    // With each step claimed, the achievement must start again from no trophies, and the 7 tips
    // counted before are dropped too.
    for (auto& entry : record.achivementProgressDatas) entry.Claimed = {true, true, true};
    record.save();
    EXPECT_EQ(AchievementProgressClass::load().of(Achievements::EarnTips).trophies(), 0);
    EXPECT_EQ(Counters::GetAmount(Achievements::EarnTips), 0);
}

// ------------------------------------------------------------------ Waiting times

TEST_F(RewardRules, CandyTakesFourHoursAndNeverOverfillsTheJar) {
    startAdvertisements();
    open({{DBKeys::CandyBoosterStorage, 3}, {DBKeys::GameTotalDiamonds, 210}});
    auto& store = *CandyStore::instance;
    store.OpenPanel();
    store.CollectEffectNowStore();
    EXPECT_EQ(CandyStore::candies(), 5);
    store.UpgradeByDiamond(store.node());
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 210) << "a full jar is sold no waiting";
    SPrefs::SetInt(DBKeys::CandyBoosterStorage, 4);
    passDays(1.5 / 24);
    // Of four hours an hour and a half has passed. The film takes off two more, which leaves half
    // an hour; the minute of tolerance covers the seconds of the test.
    tapAndWatch("HurryCandy");
    EXPECT_NEAR(CandyStore::timeLeft().inMinutes(), 30, 1);
    button("FinishCandy").click();
    SPrefs::SetInt(DBKeys::CandyBoosterStorage, 5);
    store.CollectEffectNowStore();
    EXPECT_TRUE(CandyStore::isReady()) << "a full jar leaves the batch in the store";
    // Two steps are paid and bring the jar from 5 to 15. The third would cost 150 with no diamonds
    // left, so it changes nothing and the panel closes.
    for (int i = 0; i < 3; ++i) store.UpgradeStorageByCoins(store.node());
    EXPECT_EQ(std::tuple(CandyStore::StorageCapacity(), CandyStore::upgradePrice(), saved(DBKeys::GameTotalDiamonds)),
              std::tuple(15, 150, 0));
    EXPECT_FALSE(store.IsPanelOpen());
}

TEST_F(RewardRules, PlayTimeThatARunLeftUnclaimedIsPaidOnce) {
    // 155 minutes are worth ten rewards, one for each 15, numbered 0 to 9. Two are claimed, so
    // eight are left, and 150 of the minutes count.
    put({{"LastPlayTimeKey", 155}, {"PlayTimeReward_0", 0}, {"PlayTimeReward_2", 0}});
    RunningMap::open();  // and killed before the queue has come to it
    EXPECT_EQ(SPrefs::GetString(PlayTimeRewardController::leftOverKey), "1,3,4,5,6,7,8,9,");
    for (int launch = 0; launch < 2; ++launch) {
        StaticPlayTimeRewardsData::IsInitialized = false;
        open();
        EXPECT_EQ(saved(DBKeys::GameTotalCoins), 900);
    }
    EXPECT_EQ(PlayTimeRewardController::streakMinutes(), 150);
}

TEST_F(RewardRules, PlayTimeCanBePaidWithoutEndingItsClock) {
    open();
    // Rewards at 15 and 30 minutes wait, and the next at 45 is 14 minutes away. Paying must leave
    // that clock as it is.
    GameTimeRecord::TimeSinceStart = 31 * 60;
    EXPECT_EQ(GetNextRewardTimeInSeconds(), 14 * 60);
    EXPECT_TRUE(IsRewardPending());
    GiveAllRemaningRewardOnClose(*PlayTimeRewardController::instance);
    EXPECT_FALSE(IsRewardPending());
    EXPECT_EQ(GetNextRewardTimeInSeconds(), 14 * 60);
}

// ------------------------------------------------------------------ Advertisements and gifts

TEST_F(RewardRules, EveryFifthAdvertisementAddsABooster) {
    startAdvertisements();
    // Three films were seen already, so these are the fourth and fifth. They add 6 diamonds to the
    // 50, and the fifth a booster, after which the count is 0 and another booster is on offer.
    open({{WatchADTab::progressKey, 3}});
    FreeRewardPanelHandler::instance->OpenPanel();
    for (int ad = 0; ad < 2; ++ad) tapAndWatch("WatchForDiamonds");
    EXPECT_EQ(std::tuple(saved(DBKeys::GameTotalDiamonds), saved(DBKeys::ChancesOutOfCustomer), WatchADTab::progress()),
              std::tuple(56, 4, 0));
    EXPECT_NE(WatchADTab::boosterOnOffer().rewardType, RewardType::ExtraChanceCustomer);

    WatchAdMainPanel::instance->OpenPanel();
    WatchAdMainPanel::instance->ClosePanel();
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 56) << "nothing without an advertisement";
    SortOnDiamondsPanel::instance->OpenPanel();
    tapAndWatch("WatchAd");
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 66);
}

TEST_F(RewardRules, AnAdvertisementDoublesTheDay) {
    startAdvertisements();
    open();
    DailyRewardHandler::instance->OpenPanel();
    tapAndWatch("DoubleDay");
    // The day is worth 200: without a film the coins would be 1000, as in the next test.
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 1200);
    EXPECT_FALSE(Days::isOpen());
}

TEST_F(RewardRules, ACollectedDayIsDoubledNoMore) {
    startAdvertisements();
    open();
    DailyRewardHandler& calendar = *DailyRewardHandler::instance;
    calendar.OpenPanel();
    calendar.OnCollectButton_Clicked();
    calendar.OnAdCollectButton_Clicked();
    wait(12);
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 1000);
}

TEST_F(RewardRules, DrawsWithoutACandidateDoNothing) {
    open({{DBKeys::LastHighestLevelUnlocked, 1}});
    EXPECT_FALSE(Gift::GetGenerateBoosterForReward());
    EXPECT_TRUE(DailyTasks::candidates(4).empty());

    auto& reveal = copyTemplate("Rewards/GiftReveal", Scenes::find("PopTargetCanvas"))->need<GiftsController>();
    std::vector<int> indices;
    reveal.FixValue = 4;
    // Asking for 50 must end at ten, when there is nothing left to draw.
    reveal.GenerateRandomGiftIndexes(indices, 50);
    EXPECT_EQ(indices.size(), 10u);
    for (int index : {0, 1, 2}) reveal.Reward(index);
    EXPECT_EQ(saved(DBKeys::MagicBoosterStorage), 4);
    // A tap during the arrival must not count, or the text two seconds later would already be the
    // second one.
    reveal.TaptoContinue();  // it is still arriving
    for (const char* next : {"Tap to Continue!", "Tap to Claim!"}) {
        wait(2);
        EXPECT_EQ(reveal.TaptoClaimTxt->text(), next);
        picture(next);
        reveal.TaptoContinue();
    }
    wait(.6f);
    picture("gifts_fly");
    wait(2);
    EXPECT_TRUE(reveal.IsGiftCollected);
    EXPECT_FALSE(OpenPopupContainer::instance->IsOpenAnyOtherPopup);
}
