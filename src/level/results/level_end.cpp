#include "level/results/level_end.h"

#include "accounts/cloud_save.h"
#include "core/save/level_keys.h"
#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/crash_reports.h"
#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/state/bonus_rounds.h"
#include "core/state/boosters_used.h"
#include "core/state/event_restaurant.h"
#include "core/state/game_events.h"
#include "core/state/level_deeds.h"
#include "core/state/play_state.h"
#include "core/state/restaurant_numbering.h"
#include "core/telemetry.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/play_time.h"
#include "events/event_definition.h"
#include "kitchen/lessons/lesson_files.h"
#include "kitchen/lessons/one_off_hints.h"
#include "kitchen/lessons/tutorial.h"
#include "level/customers/customer.h"
#include "level/game_controller.h"
#include "level/panels/extra_chance.h"
#include "level/panels/pause_menus.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_report.h"
#include "level/results/level_summary.h"
#include "map/downloads/restaurant_downloads.h"
#include "map/lives/lives.h"
#include "rewards/achievements.h"
#include "rewards/daily_tasks.h"
#include "rewards/free/mystery_box.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/scene_loader.h"
#include "shell/rewards/reward_pipeline.h"
#include "shop/ads/pacing.h"
#include "shop/offers/no_ads.h"
#include "team_cloud/users/user_manager.h"

void returnLife() {
    bool paid = !HeartInfiniteTimer::startedLevelWithUnlimitedLife;
    if (paid && MyDB::GetIntData(DBKeys::LifeStorage) < StaticGameVariables::currentMaxHeartStorage())
        MyDB::Count(DBKeys::LifeStorage);
}

void GameCompleteManager::onWake() {
    if (!instance) instance = this;
}

void GameCompleteManager::onStart() {
    tutorials = lessons::load(node(), lessons::common, "level");
    if (auto& queue = TutorialManager::instance) queue->Init(tutorials);
    if (StaticGameVariables::BonusLevelOn) BonusLevelStaticVariables::RaiseOnBonusLevelStatusUpdate(true);
    // Ends the row of wins unless this level is won, too.
    LevelCompleteWithOutFailedCounter = AchievementStaticClass::GetAmount(Achievements::WithoutFailedLevel);
    AchievementStaticClass::SetAmount(Achievements::WithoutFailedLevel, 0, true);
    NoAdsPopupController::IsAutoOpenActive = false;
}

// ------------------------------------------------------------------ Won or lost?

void GameCompleteManager::CheckGameCustomer() {
    if (GameController::instance->mainconstraintvalue == 0) GameCompleted();
}

void GameCompleteManager::GameCompleted() {
    GameController& level = *GameController::instance;
    if (!CheckIsTester()) IsAutoCompleted = false;
    LevelCompleteScript::instance->IsLevelEnd = true;
    MyDB::Count(DBKeys::GameFailedCounterSpecailOffer);
    TargetValue = level.TargetValue;
    AchievedTargetValue = float(level.GetCurrentAchievedValue());
    bool won = !level.MainConstraintCustomer->activeSelf() || level.IsTargetReached() || IsAutoCompleted;
    run(won ? GameCompletedFunction() : GameFailedFuntion());
    recordPlayTime();
    GameDelegates::RaiseOnLevelEnd();
}

void GameCompleteManager::recordPlayTime() {
    int played = int(GameController::instance->gameTime);
    GameTimeRecord::SetUserMinLevelPlayedTime(played);
    GameTimeRecord::SetUserMaxLevelPlayedTime(played);
    if (int hours = played / 3600; hours > AchievementStaticClass::GetAmount(Achievements::Play1hourStraight))
        AchievementStaticClass::SetAmount(Achievements::Play1hourStraight, hours, true);
}

Routine GameCompleteManager::GameFailedFuntion() {
    DebugClass::DebugNormalMessage("------------------LevelFailed OutOFCustomers--------------------");
    co_await nextFrame();
    co_await until([] { return !timeHeld(); });  // a broken rule is settled first
    ExtraChanceScript::instance->OpenExtraChancePanel(ExtraChanceScript::ExtraChanceType::Customer);
}

void GameCompleteManager::GameCompletedOnEditor() {
    if (!CheckIsTester()) return;
    IsAutoCompleted = true;
    GameCompleted();
}
bool GameCompleteManager::CheckIsTester() const { return CheckQOR_STORE::IsTester(); }
bool GameCompleteManager::IsQuittingFromPauseMenu() const { return QuitConfirmationScript::isQuit; }

// ------------------------------------------------------------------ A win

// What fails for one feature is told to the makers, with the level, and the next one gets its turn.
static void step(const std::string& what, const std::function<void()>& call) {
    try {
        call();
    } catch (const std::exception& failure) {
        auto play = AlwaysAliveScript::instance->GetCurrentLevel();
        CrashlyticsInitializer::ReportCustomKeyException(
            CrashlyticsInitializer::CustomKey::TruckSpec,
            what + "_Level_" + std::to_string(play.level) + "_" + std::to_string(play.subLevel));
        reportFailure(what + " Error ", failure);
    }
}

static void recordExtraTarget(const GameController& level) {
    TestDocEntryLevelDoc::AddEntryForInfLifeTime(MyDB::GetInfLifeTime());
    if (int extra = level.GetCurrentAchievedValue() - int(level.TargetValue); extra > 0)
        TestDocEntryLevelDoc::AddEntryForExtraTarget(
            FirebaseTestDocFormats::TargetClass::of(level.MyLevel->levelTarget, extra));
    FirebaseTestDocFormats::SaveCurrentLevelStructure();
}

// In one frame, so that a kill finds all of it in the save or, before it, a level that was never won.
Routine GameCompleteManager::GameCompletedFunction() {
    GameController& level = *GameController::instance;
    const AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    IsGameCompleted = true;
    step("AddEntryForExtraTarget", [&level] { recordExtraTarget(level); });
    while (FoodBurnTutorial::instance && FoodBurnTutorial::instance->isFoodBurnHintRunning) co_await seconds(2);

    const WonLevel won{.extraShift = play.IsExtraShiftLevel,
                       .hasKey = play.ThisContainsKey,
                       .ofEvent = play.IsBuildEvent || StaticGameVariables::BonusLevelOn,
                       .coins = level.AchievedTargetValueF()};
    step("CheckForAutoDownload", TruckDownloader::CheckForAutoDownload);  // with a last key that isn't counted yet
    bank(won);
    tell(won);
    level.LowTimerRedBlink->setActive(false);
    LevelCompleteScript::instance->LevelComplete();
    holdTime("results");
}

void GameCompleteManager::bank(const WonLevel& won) {
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    returnLife();
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, won.coins);
    MyDB::ChangeBalance(DBKeys::GameTotalDiamonds, GameController::instance->MyLevel->gemsReward);
    countRowOfWins();
    play.winLastLevel = true;
    step("GameplayCollection", [&play] {
        play.lastGameplayCollection =
            std::make_shared<GameplayCollection>(GameplayCollection::of(*GameController::instance));
        play.lastGameplayCollection->keep();
    });

    if (play.IsBuildEvent)
        step(EventRestaurant::event, EventDefinition::find(EventRestaurant::event)->ownLevelWon);
    else if (won.ofEvent)
        BonusLevelStaticVariables::SetCurrentLevel(BonusLevelStaticVariables::GetCurrentScore() + 1);
    else
        step("Progress", [&] { goOn(won.hasKey); });

    EventsInLevel::won(won);
    if (won.extraShift) return;
    if (!won.ofEvent) countWin(won);
    step("Boosters", countBoostersForAchievements);
}

void GameCompleteManager::tell(const WonLevel& won) {
    step("CallAnalyticLogEvent", reportLevelWin);
    if (won.ofEvent) return;
    step("LevelComplete_WriteToServerCall", LoginServerReadWriteController::LevelComplete_WriteToServerCall);
    step("UpdatedUserIfRequire", [] { UserManager::UpdatedUserIfRequire(); });
    step("LevelWin", GameDelegates::RaiseOnLevelWin);
    step("Doc Entry", [&won] {
        TestDocEntryLevelDoc::AddEntryForCoinsGetFromLevelCompleted(won.coins);
        TestDocEntryLevelDoc::AddEntryForLevelLifeCount(MyDB::GetIntData(DBKeys::LifeStorage));
        TestDocEntryLevelDoc::AddEntryForInfLifeTime(MyDB::GetInfLifeTime());
    });
}

// ------------------------------------------------------------------ What it brings

// The panel of the results has ended the row when the level began.
void GameCompleteManager::countRowOfWins() {
    const int wins = LevelCompleteScript::CurrnetStreakCount + 1;
    SPrefs::SetInt(DBKeys::StreakCount, wins);
    if (wins >= DBKeys::MinStreakCount && wins > SPrefs::GetInt(DBKeys::MaxStreakCount))
        SPrefs::SetInt(DBKeys::MaxStreakCount, wins);
}

void GameCompleteManager::goOn(bool hasKey) {
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    const int current = play.ThiscurrentLevel();
    openNextLevel();
    MyDB::Count(DBKeys::TotalPlayedLevel);
    step("IsUpgradePossible", [this] { suggestUpgrade(); });
    if (hasKey) {
        DebugClass::DebugNormalMessage("|=>| TickMove: kEY Added!!!");
        RewardSpriteController::wantToAddKeyInTick = true;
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
    if (current < MyDB::GetIntData(DBKeys::LastHighestLevelCompleted)) return;
    bool last = current == MyDB::GetIntData(DBKeys::TotalKeysToCollect);
    MyDB::SETDATA(DBKeys::LastHighestLevelPlayed, MyDB::GetIntData(DBKeys::LastPlayedLevel));
    MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, last ? current : current + 1);
    MyDB::SETDATA(DBKeys::LastHighestLevelCompleted, current);
}

// After every third win the map opens the kitchen's upgrades by itself if the player can pay for one.
void GameCompleteManager::suggestUpgrade() {
    const GameController& level = *GameController::instance;
    int unlocked = MyDB::GetIntData(DBKeys::LastHighestLevelUnlocked);
    int wins = StaticGameVariables::levelCompleteCount;
    int lastOfRestaurant =
        TrucksLevelMaintain::instance->CurrentTruckLevelsEnd(AlwaysAliveScript::instance->CurrentTruckIndex());
    if (unlocked < 5 || wins < 1 || wins % 3 != 0) return;
    if (MyDB::GetIntData(DBKeys::LastHighestLevelCompleted) == lastOfRestaurant) return;

    bool offerIsDue = NoAdsPopupController::HasAutoOpen();
    for (const ItemMaster& item : level.ItemsData) {
        int upgrade = level.upgradeData->GetUpgradeStatus(item.ItemID);
        if (item.MinimumLevelRequiredForUpgrade > unlocked || upgrade < 0) continue;
        if (upgrade >= int(item.UpgradeCost.size()) - 1) continue;
        bool affordable = item.UpgradeCost[size_t(upgrade) + 1] <= MyDB::GetIntData(DBKeys::GameTotalCoins);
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
        int keys = MyDB::GetIntData(DBKeys::seasonPassCollectedKeyCount + DBKeys::CookPass) + 1;
        for (const char* pass : {DBKeys::CookPass, DBKeys::HalloweenPass, DBKeys::GemPass})
            MyDB::SETDATA(DBKeys::seasonPassCollectedKeyCount + pass, keys);
        StaticGameVariables::IsSeasonPassKeyCollectedFromLevel = true;
        RewardSpriteController::hasContainsCookPassRewards = true;
    }
    countForDailyTask(DBKeys::DailyTaskKeyKeysCollect, 1);
    ++StaticGameVariables::levelCompleteCount;
    step("SaveAchievementStaticClassTime", [&] { praise(won.coins); });
}

void GameCompleteManager::praise(int coins) {
    using enum Achievements;
    auto add = [](Achievements what, int amount) { AchievementStaticClass::AddAmount(what, amount, false); };
    const GameController& level = *GameController::instance;
    add(EarnCoins, coins);
    add(ServeCustomers, level.totalCustomerServed);
    add(ServeDishes, level.totalDishServed);
    add(CollectLikes, level.AchievedTargetValueLikes);
    countForDailyTask(DBKeys::DailyTaskKeyDish, level.totalDishServed);
    countForDailyTask(DBKeys::DailyTaskKeyCustomerServe, level.totalCustomerServed);
    countForDailyTask(DBKeys::DailyTaskKeyCoin, coins);
    bool byCustomers = level.MainConstraintCustomer->activeSelf();
    if (byCustomers && level.totalCustomerServed >= level.MyLevel->constraintValue)
        add(CompleteLevelWitoutlossingAnyCustomer, 1);
    add(WithoutFailedLevel, LevelCompleteWithOutFailedCounter + 1);
    if (!AchievementStaticClass::IsUseDustbin) add(WinLevelsInRowWithoutputtingDishInDustbin, 1);
    if (!AchievementStaticClass::IsFoodBurn) add(WinLevelsInRowWithoutburningAnything, 1);

    // These two count up or begin anew, by the day of the last win.
    auto daysSince = [](Achievements what) {
        return (GameUtilities::Now().date() - AchievementStaticClass::GetAchievemetScoreDate(what).date()).dayPart();
    };
    auto countOrBegin = [&](Achievements what, bool goesOn) {
        goesOn ? add(what, 1) : AchievementStaticClass::SetAmount(what, 1, false);
    };
    countOrBegin(WinLevelsInaDay, daysSince(WinLevelsInaDay) == 0);
    bool begun = AchievementStaticClass::GetAmount(PlayFor7Days) > 0;
    if (int days = daysSince(PlayFor7Days); !begun || days != 0) countOrBegin(PlayFor7Days, begun && days == 1);
    AchievementStaticClass::SaveProgress();
}

void GameCompleteManager::countBoostersForAchievements() {
    using enum Achievements;
    using Used = SpringBoosterCountCollecter;
    AchievementStaticClass::AddAmount(UseAnyPowerups, Used::BoosterUsed + Used::IsAnyBoosterUsed(), true);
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

// ------------------------------------------------------------------ Back to the map

Routine GameCompleteManager::SceneLoadDelay(float time) {
    co_await realSeconds(time);
    if (auto& side = SideDiamondCoinPanel::instance) side->CloseSideStorage();
    ShowInstAdsIfAvailable();
    Sceneloader::instance->SetCurrentAndTargetScenes(Sceneloader::GameplayScene, Sceneloader::LevelScene);
    Sceneloader::instance->LoadLevelScene(Sceneloader::throughEmptyScene);
    if (auto& sound = SoundManager::instance) {
        sound->StopAllAudio(true);
        sound->ResumeGameplayAudioAndMusic();  // the player may come from the pause
        sound->TurnOffExtraAudioSources();
    }
}

void GameCompleteManager::LoadGamePlayScene() {
    ShowInstAdsIfAvailable();
    Sceneloader::instance->SetCurrentAndTargetScenes(Sceneloader::GameplayScene, Sceneloader::GameplayScene);
    Sceneloader::instance->LoadGamePlay(Sceneloader::throughEmptyScene);
}

void GameCompleteManager::DisableCustomerSkeletons() {
    for (auto* customer : Scenes::every<CustomerMaster>()) customer->node().setActive(false);
}

void GameCompleteManager::ShowInstAdsIfAvailable() {
    DebugClass::DebugErrorMessage("ShowInstAdsIfAvailable fun called");
    NoAdsPopupController::IsAutoOpenActive = false;
    LevelCompleteAds::OnLevelWin(MyDB::GetIntData(DBKeys::LastHighestLevelUnlocked));
}
