#include "shell/popups/auto_open_queue.h"

#include "core/save/save_store.h"
#include "core/services/analytics.h"
#include "core/services/debug_log.h"
#include "core/services/notifications.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/restaurant_numbering.h"
#include "kitchen/lessons/lesson_files.h"
#include "kitchen/lessons/tutorial.h"
#include "map/levels/level_buttons.h"
#include "map/restaurants/new_restaurant_gift.h"
#include "map/views.h"
#include "opening/shortcuts.h"
#include "rewards/achievements/achievement_toast.h"
#include "rewards/achievements/achievements_popup.h"
#include "shell/launch/patience.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/time_guard.h"
#include "shell/popups/overlays.h"
#include "shell/popups/prompts.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/widgets/in_out_popup.h"
#include "shell/widgets/input_switch.h"
#include "shop/offers/no_ads.h"
#include "shop/offers/sequencer.h"
#include "shop/offers/starter_packs.h"
#include "shop/prompts/rate_us.h"
#include "shop/prompts/update.h"
#include "solo_events/dish_harvest/harvest.h"

static constexpr double betweenTurns = .1;  // seconds of game time

void PanelCloseCall::operator()() {
    auto call = std::exchange(call_, nullptr);
    auto& queue = UiPanelOpener::Instance;
    if (!call || !queue || !queue->running()) return;
    double early = queue->NextCheck - gameTime();
    if (early <= 0)
        call();
    else
        queue->after(float(early) + frameSeconds, call);
}

// ------------------------------------------------------------------ The queue

void UiPanelOpener::onWake() {
    if (!Instance) Instance = this;
}

void UiPanelOpener::onStart() {
    tutorials = lessons::forMap(node(), "map");
    if (auto& manager = TutorialManager::instance) manager->Init(tutorials);
    mapLoaded_ = GameDelegates::onSceneLoaderDeActivate.add([this] { CallOnce(); });
}
void UiPanelOpener::onDestroy() { GameDelegates::onSceneLoaderDeActivate.remove(mapLoaded_); }

void UiPanelOpener::InsertInQueue(IBasePanelOpenConditionInterface* panel, Urgency urgency) {
    if (!panel) return;
    auto& queue = basePanelOpenConditionInterfaces;
    auto* owner = dynamic_cast<Component*>(panel);
    if (std::ranges::find(queue, panel, &Entry::panel) == queue.end()) queue.push_back({owner, panel, urgency});
    DebugClass::DebugMessageWithColor("InsertInQueue: " + (owner ? owner->node().name : "a panel"), "blue");
}
void UiPanelOpener::InsertInQueue(IBasePanelOpenConditionInterface* panel, bool force) {
    if (force) InsertInQueue(panel, Urgency::cannotWait);
}

static bool newRestaurantGift() {
    auto& gift = NewTruckGiftSpawner::instance;
    return gift && gift->hasCloneGenerated;
}

void UiPanelOpener::CallOnce() {
    if (std::exchange(isCallonce, true) || newRestaurantGift() || GameUtilities::IsTimeMisMatched()) return;
    InsertInQueue(AutoOpenLevelPanel::instance.get());
}

// ------------------------------------------------------------------ Who has something to show?

void UiPanelOpener::StartCheckingPanelsCondition() {
    isPanelOpenConditionChecked = false;
    run(initialPanels());
    // Else the upgrades or the building area are open, and the panels follow when the player leaves them.
    if (!StaticGameVariables::BuildEventOn &&
        (!StaticGameVariables::ForceOpenUpgrade || NoAdsPopupController::HasAutoOpen()))
        ShowAutoOpenPanels();
}

Routine UiPanelOpener::initialPanels() {
    if (auto update = UpdateCheckFirst::instance) {
        std::function<void(bool)> answer = [this](bool due) {
            if (due) InsertInQueue(UpdateCheckFirst::instance.get());
        };
        co_await update->CheckForGameUpdate(answer);
    }
    co_await nextFrame();
    guarded("panels that open by themselves", [this] { AddPanelsInAutoOpen(); });
    isPanelOpenConditionChecked = true;
}

void UiPanelOpener::AddPanelsInAutoOpen() {
    if (!newRestaurantGift()) addOwnPanels();
    panelOpenChecker();
    DebugClass::DebugNormalMessage("|=>| AutoOpen: All in queue done " +
                                   std::to_string(basePanelOpenConditionInterfaces.size()) + " !!!!!!");
}

void UiPanelOpener::addOwnPanels() {
    auto& alert = NewAlertPopupController::instance;
    if (alert && alert->CheckServerTimeIsMisMatched()) {
        auto& mismatch = TimeMismatchPopUpUI::Instance;
        if (!mismatch || !mismatch->popUpDetector->node().active()) InsertInQueue(alert.get(), Urgency::cannotWait);
        return;
    }
    if (NoAdsPopupController::HasAutoOpen()) InsertInQueue(NoAdsPopupController::instance.get());
    auto& achievements = AchievementPopupController::instance;
    if (achievements && achievements->HasNewAchievementAvailable())
        InsertInQueue(AchievementPopAnimation::instance.get());
    auto& harvest = HarvestUnlockNotification::instance;
    if (harvest && harvest->CanShowPanel()) InsertInQueue(harvest.get());
    if (auto& offers = AutoOpenOfferController::Instance) offers->CheckForAutoOpenOffersAdd();
    auto& rateUs = RateUsScript::instance;
    if (rateUs && rateUs->CheckRateUsPopupOn()) InsertInQueue(rateUs.get(), Urgency::request);

    auto& permission = NotificationPopupController::instance;
    auto& notifications = LocalNotificationManager::Instance;
    if (!permission || !notifications) return;
    if (!notifications->Has7ClaimAvailable()) {
        if (MyDB::GetIntData(DBKeys::LastHighestLevelUnlocked) <= 12 || !notifications->OpenNotificationAllowance())
            return;
        permission->isSetPopup = true;
    }
    InsertInQueue(permission.get(), permission->isSetPopup ? Urgency::request : Urgency::cannotWait);
}

// ------------------------------------------------------------------ One after another

void UiPanelOpener::ShowAutoOpenPanels() { run(open()); }

// Nothing opens unseen behind the loading screen, except the list of restaurants when the map starts with it.
static bool isMapSeen() {
    auto& loader = Sceneloader::instance;
    auto& views = LevelsAndTruckViewController::instance;
    return !loader || !loader->IsLoadingShown() || (views && !views->IsStartingViewLevelSelection);
}

Routine UiPanelOpener::open() {
    co_await showWhatIsNew();
    CheckForTutorials();
}

// The level that has just opened, and the items that the last level has earned.
Routine UiPanelOpener::showWhatIsNew() {
    InputPause pause;
    co_await until(isMapSeen);
    auto checked = patiently("the panels' check", 10, [this] { return isPanelOpenConditionChecked; });
    co_await until(checked);
    if (auto& levels = LevelsInitializer::instance; levels && levels->IsNewEffectAvailable()) {
        MyLevelButtonNew& button = *levels->FirstTimeUnlockedButton;
        RoutineHandle effect = button.run(button.SetFirstTimeUnlocked(.7f));
        auto shown = patiently("the new level's effect", 10, [effect] { return !effect.running(); });
        co_await until(shown);
    }

    itemsArrived_ = false;
    auto arrive = [self = Ref(this)] {
        if (self) self->itemsArrived_ = true;
    };
    auto& rewards = RewardSpriteController::instance;
    if (!rewards || !guarded("event items", [&] { rewards->TickMoveTickMoveAnimActivate(arrive); })) arrive();
    auto arrived = patiently("the event items", 15, [this] { return itemsArrived_; });
    co_await until(arrived);
}

void UiPanelOpener::CheckForTutorials() {
    auto& views = LevelsAndTruckViewController::instance;
    auto& tutorial = TutorialManager::instance;
    if (tutorial && tutorial->IsTutorialAvailable() && !(views && views->truckSelectionIsAutoOpenQueue))
        return tutorial->StartTutorial([] {});
    if (auto& shortcuts = AndroidShortcutsManager::Instance)
        shortcuts->CheckForUserShortcutCommand([this] { InitializePanels(); }, false);
    else
        InitializePanels();
}

void UiPanelOpener::InitializePanels() {
    IBasePanelOpenConditionInterface* level = AutoOpenLevelPanel::instance.get();
    std::erase_if(basePanelOpenConditionInterfaces, [&](const Entry& entry) { return entry.panel == level; });
    postponeSurplus();
    InsertInQueue(level);  // always the last one
    openFirst();
}

void UiPanelOpener::postponeSurplus() {
    auto& queue = basePanelOpenConditionInterfaces;
    std::erase_if(queue, [](const Entry& entry) { return !entry.owner; });
    while (std::ssize(queue) > mostBeforeLevel) {
        auto least = std::ranges::min_element(queue.rbegin(), queue.rend(), {}, &Entry::urgency);
        if (least->urgency == Urgency::cannotWait) return;
        DebugClass::DebugNormalMessage("AutoOpen: left for a later visit: " + least->owner->node().name);
        queue.erase(std::next(least).base());
    }
}

// One that is gone or fails makes way for the next.
void UiPanelOpener::openFirst() {
    auto& queue = basePanelOpenConditionInterfaces;
    while (!queue.empty()) {
        Entry first = queue.front();
        auto close = [this] { CloseAllPanels(); };
        if (first.owner &&
            guarded("opening " + first.owner->node().name, [&] { first.panel->InitialPanelOpenCall(close); }))
            return;
        queue.erase(queue.begin());
    }
}

void UiPanelOpener::CloseAllPanels() {
    if (gameTime() < NextCheck || basePanelOpenConditionInterfaces.empty()) return;
    NextCheck = gameTime() + betweenTurns;
    basePanelOpenConditionInterfaces.erase(basePanelOpenConditionInterfaces.begin());
    openFirst();
}

void UiPanelOpener::ShowAnyOffer() {
    auto& starter = StarterPackScript::instance;
    if (starter && !StarterPackStaticVariables::IsPurchased()) starter->SpawnStarterPack();
}

// ------------------------------------------------------------------ Panels of events

void EventBasePanelInitialzer::AddEventInAutoOpen() {
    int restaurant = AlwaysAliveScript::instance->CurrentTruckIndex();
    int first = TrucksLevelMaintain::instance->CurrentTruckStart(restaurant) + 1;
    if (isAdded || !UiPanelOpener::Instance || MyDB::GetIntData(DBKeys::LastHighestLevelUnlocked) == first) return;
    isAdded = true;
    DebugClass::DebugNormalMessage("AddEventInAutoOpen: " + node().name);
    UiPanelOpener::Instance->panelOpenChecker.add([self = Ref(this)] {
        using enum UiPanelOpener::Urgency;
        if (self) UiPanelOpener::Instance->InsertInQueue(self.get(), self->canWaitForNextVisit() ? news : cannotWait);
    });
}

void EventBasePanelInitialzer::OpenPanel() {
    if (std::exchange(isPanelOpen, true)) return;
    eventTime = GameUtilities::Now();
    if (auto& analytics = AnalyticsEvents::Instance) analytics->LogEvent_EventPanelOpen(GetEventCode());
}

void EventBasePanelInitialzer::ClosePanel() {
    if (!std::exchange(isPanelOpen, false)) return;
    panelCloseCall();
    auto& analytics = AnalyticsEvents::Instance;
    if (!analytics) return;
    analytics->LogEvent_EventPanelClose(GetEventCode());
    analytics->LogEvent_EventPanelTimeBucket(GetEventCode(),
                                             int((GameUtilities::Now() - eventTime).ticks / TimeSpan::perSecond));
}

void EventBasePanelInitialzer::CallAnalyticLogEvent_OnRewardClaim(const std::string& reward) {
    if (auto& analytics = AnalyticsEvents::Instance) analytics->LogEvent_EventPanelRewardClaim(GetEventCode(), reward);
}
