// What a won level brings, and how each part of it is counted. It all happens in the frame of the win.
#include "core/state/progress.h"
#include "level/results/level_end.h"

#include "core/save/level_keys.h"
#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/bonus_rounds.h"
#include "core/state/boosters_used.h"
#include "core/state/event_restaurant.h"
#include "core/state/level_deeds.h"
#include "core/state/play_state.h"
#include "core/state/restaurant_numbering.h"
#include "core/state/under_way.h"
#include "events/event_definition.h"
#include "events/season_pass/pass_record.h"
#include "level/game_controller.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_summary.h"
#include "map/lives/lives.h"
#include "rewards/achievements.h"
#include "rewards/daily_tasks.h"
#include "rewards/free/mystery_box.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_pipeline.h"
#include "shop/offers/no_ads.h"

// Gives back the life that the level cost, but not beyond the limit: with room for 5, a stored 4
// becomes 5 and a stored 5 stays.
void returnLife() {
    // Goes by the state at the level's start, because unlimited lives may have begun or run out
    // while it was played.
    bool paid = !HeartInfiniteTimer::startedLevelWithUnlimitedLife;
    if (paid && SPrefs::GetInt(DBKeys::LifeStorage) < StaticGameVariables::currentMaxHeartStorage())
        MyDB::Count(DBKeys::LifeStorage);
    // Told after the count has changed, and also when no life was returned.
    HeartRefillTimer::tellReminders();
}

// ------------------------------------------------------------------ A win

void GameCompleteManager::bank(const WonLevel& won) {
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    UnderWay::stake = false;
    returnLife();
    // Has to come before goOn, because suggestUpgrade compares prices with the balance and should
    // see this level's coins in it.
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, won.coins);
    MyDB::ChangeBalance(DBKeys::GameTotalDiamonds, GameController::instance->MyLevel->gemsReward);
    countRowOfWins();
    play.winLastLevel = true;
    step("GameplayCollection", [&play] {
        play.lastGameplayCollection =
            std::make_shared<GameplayCollection>(GameplayCollection::of(*GameController::instance));
    });

    // Each kind moves its own progress: the garden calls its event, a bonus round raises its own
    // score by one, and the rest go on in the restaurant.
    if (won.kind == LevelKind::garden)
        step(EventRestaurant::event, EventDefinition::find(EventRestaurant::event)->ownLevelWon);
    else if (won.kind == LevelKind::bonusRound)
        BonusLevelStaticVariables::SetCurrentLevel(BonusLevelStaticVariables::GetCurrentScore() + 1);
    else
        step("Progress", [&] { goOn(won.hasKey); });

    EventsInLevel::won(won);
    const bool counts = Journey::goesOnIn(won.kind);
    if (counts) countWin(won);
    // Boosters count in more levels than wins do: of the kinds that don't carry the journey on,
    // only the extra shift is left out.
    if (counts || won.kind != LevelKind::extraShift) step("Boosters", countBoostersForAchievements);
}

// The panel of the results has ended the row when the level began.
void GameCompleteManager::countRowOfWins() {
    // Rebuilt from the copy, since the stored number was deleted at the start: 4 wins before this
    // level are stored as 5.
    const int wins = LevelCompleteScript::CurrnetStreakCount + 1;
    SPrefs::SetInt(DBKeys::StreakCount, wins);
    // Takes back the end that was noted when the level began.
    SPrefs::SetString(DBKeys::StreakEnded, LevelCompleteScript::streakEndedBefore);
    // A row shorter than MinStreakCount sets no record, and the record only goes up.
    if (wins >= DBKeys::MinStreakCount && wins > SPrefs::GetInt(DBKeys::MaxStreakCount))
        SPrefs::SetInt(DBKeys::MaxStreakCount, wins);
}

void GameCompleteManager::goOn(bool hasKey) {
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    const int current = play.ThiscurrentLevel();
    // Comes before suggestUpgrade, which reads the unlocked and completed levels that are written
    // here.
    openNextLevel();
    MyDB::Count(DBKeys::TotalPlayedLevel);
    step("IsUpgradePossible", [this] { suggestUpgrade(); });
    if (hasKey) {
        DebugClass::DebugNormalMessage("|=>| TickMove: kEY Added!!!");
        RewardSpriteController::wantToAddKeyInTick = true;
        // From here on the flag no longer tells whether this level had a key. Later steps use
        // won.hasKey, and the panel has its own copy.
        play.ThisContainsKey = false;
        MyDB::Count(DBKeys::BoxKeyCounter);
        KeysOfActiveTruck::ActivateLevelKeyOnLevelComplete(play.CurrentTruckIndex(), current);
    }
    if (auto& progress = GameDataSave::instance) progress->SaveLevel(current);
    play.FromMainScene = false;
    StarCount = SPrefs::GetInt("StarCount") + 1;
    SPrefs::SetInt("StarCount", StarCount);
    SPrefs::SetInt("FirstCheck", 2);
}

// An older level that is played again opens nothing. Neither does a restaurant's last one: the next restaurant does.
void GameCompleteManager::openNextLevel() {
    int current = AlwaysAliveScript::instance->ThiscurrentLevel();
    // Winning the highest completed level again passes this test, but unlocks the same level as
    // before.
    if (current < SPrefs::GetInt(DBKeys::LastHighestLevelCompleted)) return;
    // The number of keys also serves as the number of the last level: with 20, winning level 19
    // unlocks 20, and winning 20 leaves it at 20.
    bool last = current == SPrefs::GetInt(DBKeys::TotalKeysToCollect);
    MyDB::SETDATA(DBKeys::LastHighestLevelPlayed, SPrefs::GetInt(DBKeys::LastPlayedLevel));
    MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, last ? current : current + 1);
    MyDB::SETDATA(DBKeys::LastHighestLevelCompleted, current);
}

std::vector<int> GameCompleteManager::upgradePrices() {
    const GameController& level = *GameController::instance;
    std::vector<int> prices;
    for (const ItemMaster& item : level.ItemsData) {
        // Without upgrade data the status is -1, which the test below leaves out.
        const int upgrade = level.upgradeData ? level.upgradeData->GetUpgradeStatus(item.ItemID) : -1;
        const bool isOpen = item.MinimumLevelRequiredForUpgrade <= highestLevel();
        // The status is an index into the costs, and the next price is one further on. With four
        // costs, 0 to 2 still have a next price and 3 is complete. The cast to int matters for an
        // empty list, where an unsigned size less one would wrap around.
        if (isOpen && upgrade >= 0 && upgrade < int(item.UpgradeCost.size()) - 1)
            prices.push_back(item.UpgradeCost[size_t(upgrade) + 1]);
    }
    return prices;
}

// After every third win the map opens the kitchen's upgrades by itself if the player can pay for one.
void GameCompleteManager::suggestUpgrade() {
    int unlocked = highestLevel();
    // countWin raises this number after goOn, so the win that is being banked isn't in it yet.
    int wins = StaticGameVariables::levelCompleteCount;
    int lastOfRestaurant =
        TrucksLevelMaintain::instance->CurrentTruckLevelsEnd(AlwaysAliveScript::instance->CurrentTruckIndex());
    if (unlocked < 5 || wins < 1 || wins % 3 != 0) return;
    // openNextLevel has already stored the level just won, so the last level of a restaurant
    // suggests nothing.
    if (SPrefs::GetInt(DBKeys::LastHighestLevelCompleted) == lastOfRestaurant) return;

    // A due offer takes precedence: the flag is then cleared and not set again in the loop.
    // Otherwise one affordable price is enough from level 8 on, and the loop ends there.
    bool offerIsDue = NoAdsPopupController::HasAutoOpen();
    for (int price : upgradePrices()) {
        bool affordable = price <= SPrefs::GetInt(DBKeys::GameTotalCoins);
        if (offerIsDue) StaticGameVariables::ForceOpenUpgrade = false;
        if (!affordable || unlocked < 8 || offerIsDue) continue;
        StaticGameVariables::ForceOpenUpgrade = true;
        return;
    }
}

void GameCompleteManager::countWin(const WonLevel& won) {
    tellDeed(EventGoalTarget::LevelWin);
    if (won.hasKey) {
        tellDeed(EventGoalTarget::KeyCollect);
        step("MysteryBox", MysteryBoxStaticData::IncreaseCounter);
    }
    if (!StaticGameVariables::IsSeasonPassOnGoing.empty()) {
        SeasonPassPlayerData::countWin();
        StaticGameVariables::IsSeasonPassKeyCollectedFromLevel = true;
        // Read by the event strip when it gathers its items, and cleared again when the next level
        // begins.
        RewardSpriteController::hasContainsCookPassRewards = true;
    }
    if (!DailyTasks::today().empty()) DailyTasks::CheckForTodaysTasks();  // midnight may have passed in the level
    countForDailyTask(DBKeys::DailyTaskKeyKeysCollect, 1);
    ++StaticGameVariables::levelCompleteCount;
    step("SaveAchievementStaticClassTime", [&] { praise(won.coins); });
}

void GameCompleteManager::praise(int coins) {
    using enum Achievements;
    // Added with false throughout; one SaveProgress further down follows for the whole group.
    auto add = [](Achievements what, int amount) { AchievementStaticClass::AddAmount(what, amount, false); };
    const GameController& level = *GameController::instance;
    add(EarnCoins, coins);
    add(ServeCustomers, level.totalCustomerServed);
    add(ServeDishes, level.totalDishServed);
    add(CollectLikes, level.AchievedTargetValueLikes);
    countForDailyTask(DBKeys::DailyTaskKeyDish, level.totalDishServed);
    countForDailyTask(DBKeys::DailyTaskKeyCustomerServe, level.totalCustomerServed);
    countForDailyTask(DBKeys::DailyTaskKeyCoin, coins);
    // A timed level doesn't count here, even if no customer was lost.
    if (!level.isTimed() && level.totalCustomerLost == 0) add(CompleteLevelWitoutlossingAnyCustomer, 1);
    add(WithoutFailedLevel, LevelCompleteWithOutFailedCounter + 1);
    if (!AchievementStaticClass::IsUseDustbin) add(WinLevelsInRowWithoutputtingDishInDustbin, 1);
    if (!AchievementStaticClass::IsFoodBurn) add(WinLevelsInRowWithoutburningAnything, 1);

    // These two count up or begin anew, by the day of the last win.
    const DateTime today = GameUtilities::Now().date();
    auto dayOf = [](Achievements what) { return AchievementStaticClass::GetAchievemetScoreDate(what).date(); };
    // After three wins yesterday, the first one today sets the number to 0 and then to 1.
    if (dayOf(WinLevelsInaDay) != today) AchievementStaticClass::SetAmount(WinLevelsInaDay, 0, false);
    add(WinLevelsInaDay, 1);
    // The day on which the row would go on: after a last win on Monday, next is Tuesday.
    const DateTime last = dayOf(PlayFor7Days), next = last + TimeSpan::days(1);
    const int days = AchievementStaticClass::GetAmount(PlayFor7Days);
    AchievementStaticClass::SaveProgress();
    // A second win on the same day adds nothing. If the number is 0, today still has to be
    // counted, even though the date already says today.
    if (days > 0 && last == today) return;
    // Gives each calendar day its own name, so that countOnce can tell whether that day has been
    // dealt with.
    auto nameOf = [](DateTime day) { return forThreeWeeks("day of play " + day.text()); };
    auto endRow = [days] {
        // Takes off the number seen above instead of setting zero, so days added in between are
        // kept.
        AchievementStaticClass::TakeOff(PlayFor7Days, days);
        AchievementStaticClass::SaveProgress();
    };
    // If the last win was on Monday and today is Thursday, the row ends under Tuesday's name. A
    // win on Tuesday would have used that name already, and then nothing is taken off. The end has
    // to come before today is added.
    if (next != today) countOnce(nameOf(next), {}, endRow);  // unless it went on then, on another device
    countOnce(nameOf(today), {}, [] { AchievementStaticClass::AddAmount(PlayFor7Days, 1, true); });
}

void GameCompleteManager::countBoostersForAchievements() {
    using enum Achievements;
    using Used = SpringBoosterCountCollecter;
    AchievementStaticClass::AddAmount(UseAnyPowerups, Used::BoosterUsed + Used::IsAnyBoosterUsed(), true);
    // Adds only for a booster that was used in this level, 1 unless told otherwise. The magic
    // booster passes its own counter instead.
    auto count = [](RewardType booster, Achievements what, int amount = 1) {
        if (Used::IsBoosterUsedInGamePlay(booster)) AchievementStaticClass::AddAmount(what, amount, false);
    };
    count(RewardType::NoBurn, WinwithNoburn);
    count(RewardType::TwoXCoin, Winwith2xcoins);
    count(RewardType::InstaCook, WinwithInstacook);
    count(RewardType::AutoServeBooster, WinwithAutoserve);
    count(RewardType::MagicBooster, WinwithMagicserve, AchievementStaticClass::UsedMagicBoosterCounter);
    AchievementStaticClass::SaveProgress();
}
