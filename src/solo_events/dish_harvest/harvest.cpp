/*
 * Counts the dishes served in a level, banks them in the ladder when the level is won, and asks
 * for a turn in the panel queue to announce the event. The first dish sets up the counters, the
 * win stores them, and PlayCollectAnimationInLevelscene then hands the number over and clears
 * them. The counters are static, so they carry that number from the level to the map.
 */
#include "solo_events/dish_harvest/harvest.h"

#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/services/debug_log.h"
#include "core/state/level_deeds.h"
#include "core/state/progress.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/rewards/reward_pipeline.h"
#include "solo_events/dish_harvest/harvest_panel.h"
#include "solo_events/parts/event_popup.h"

// ------------------------------------------------------------------ In a level

void HarveshCollectGamplay::CollectForHarvestEvent(MyHarvestType type, int amount) {
    if (type != MyHarvestType::DishHarvest) return;
    // Whether the harvest counts is settled at the first dish and holds for the level. The reset
    // must come first, because it clears the two flags that are set after it.
    if (!IsDishInitDone) {
        DishResetDataVariables();
        IsDishInitDone = true;
        IsDishHarvestRunning = HarvestWeek::isRunning() && !HarvestLadder::load().isFull();
    }
    DishGameplayCollect += amount;
}

static const Listening counting = levelDeeds().add([](EventGoalTarget deed, int amount) {
    if (deed == EventGoalTarget::DishServed)
        HarveshCollectGamplay::CollectForHarvestEvent(MyHarvestType::DishHarvest, amount);
    if (deed == EventGoalTarget::LevelWin) HarveshCollectGamplay::StoreCollectedDataInDB();
});

void HarveshCollectGamplay::StoreCollectedDataInDB() {
    // The exchange marks the dishes as banked, so a second report of the win adds nothing: from
    // 40, a level of 12 gives 52 and not 64. If the harvest isn't running, the flag stays false.
    if (!IsDishHarvestRunning || std::exchange(IsLevelCompleted_DH, true)) return;
    HarvestLadder::setProgress(HarvestLadder::progress() + DishGameplayCollect);
    DebugClass::DebugNormalMessage("CH : Dish Harvest Collect Success..." + std::to_string(DishGameplayCollect));
}

void HarveshCollectGamplay::DishResetDataVariables() {
    DishGameplayCollect = 0;
    IsLevelCompleted_DH = IsDishInitDone = IsDishHarvestRunning = false;
}

int HarveshCollectGamplay::PlayCollectAnimationInLevelscene() {
    // A count that was not banked, as after a lost level, gives 0 and is dropped by the reset
    // below.
    const int dishes = IsLevelCompleted_DH ? DishGameplayCollect : 0;
    if (dishes > 0) RewardSpriteController::AddTicket(RewardType::DishHarvestTarget);
    DishResetDataVariables();
    return dishes;
}

// ------------------------------------------------------------------ The notice

static constexpr int funnelStep = 30;

void HarvestUnlockNotification::onWake() {
    popup_ = EventPopup::add(node(), "HarvestUnlockInfoPanel", [this] { ClosePanel(); });
}

// At the first map that has room for it, unless the player has found the way by themselves.
bool HarvestUnlockNotification::CanShowPanel() const {
    return highestLevel() >= unlockLevel && AlwaysAliveScript::instance->winLastLevel &&
           SPrefs::GetInt(DBKeys::HarvestUnlockPanelShowen) == 0 &&
           SPrefs::GetInt(DBKeys::DishHarvestFirstTimePlay) == 0;
}

void HarvestUnlockNotification::InitialPanelOpenCall(std::function<void()> closeCallback) {
    closeAction = std::move(closeCallback);
    show();
}

void HarvestUnlockNotification::show() {
    // Saved before the greeting appears, so the notice doesn't come again even if the game ends
    // while it is open.
    SPrefs::SetInt(DBKeys::HarvestUnlockPanelShowen, 1);
    showHarvestGreeting(*popup_, HarvestGreeting::unlocked);
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(funnelStep);
}

void HarvestUnlockNotification::ClosePanel() {
    popup_->close();
    closeAction();
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(funnelStep, 2);
}

static const InTurn turn{UiPanelOpener::wishes, 30, [](UiPanelOpener& queue) {
                             auto& harvest = HarvestUnlockNotification::instance;
                             if (harvest && harvest->CanShowPanel()) queue.InsertInQueue(harvest.get());
                         }};
