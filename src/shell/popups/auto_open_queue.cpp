/*
 * Opens panels one after another once the map is ready. StartCheckingPanelsCondition runs
 * initialPanels, which collects the wishes, and usually open beside it, which waits for that
 * check, for the effects on the map and for a quiet moment before InitializePanels thins out the
 * queue. From there the queue moves itself: openFirst hands the front panel a callback, and
 * CloseAllPanels, when called back, removes that panel and opens the next. wentOwnWay_ cuts the
 * queue down to what can't wait. The level's own panel is held apart in last_ and joins at the
 * end.
 */
#include "shell/popups/auto_open_queue.h"

#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/under_way.h"
#include "platform/ui/input.h"
#include "shell/launch/patience.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/time_guard.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/overlays.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/widgets/in_out_popup.h"

static constexpr double betweenTurns = .1;  // seconds of game time
static constexpr double onTheWay = .8;      // that may pass between one panel of the player's own and the next

// ------------------------------------------------------------------ The queue

void UiPanelOpener::onStart() {
    // exchange takes the flag away, so that one return counts for one map only.
    if (auto& loader = Sceneloader::instance)
        wentOwnWay_ = std::exchange(loader->isComingBack, false) || loader->isRenewed();
    if (wentOwnWay_) waiting.clear();  // another player's, or yesterday's
    listening_.add(GameDelegates::onSceneLoaderDeActivate, [this] { CallOnce(); });
}

void UiPanelOpener::InsertInQueue(IBasePanelOpenConditionInterface* panel, Urgency urgency) {
    if (!panel) return;
    auto& queue = basePanelOpenConditionInterfaces;
    auto* owner = dynamic_cast<Component*>(panel);
    // A panel that asks twice keeps its first place and its first urgency.
    if (std::ranges::find(queue, panel, &Entry::panel) == queue.end()) queue.push_back({owner, panel, urgency});
    DebugClass::DebugMessageWithColor("InsertInQueue: " + (owner ? owner->node().name : "a panel"), "blue");
}
void UiPanelOpener::InsertInQueue(IBasePanelOpenConditionInterface* panel, bool force) {
    if (force) InsertInQueue(panel, Urgency::cannotWait);
}

void UiPanelOpener::seen(const Component& panel) {
    // The panel in turn stays, because CloseAllPanels removes whatever is at the front; if it were
    // gone already, the next panel would be lost in its place.
    std::erase_if(basePanelOpenConditionInterfaces,
                  [&](const Entry& entry) { return entry.owner == &panel && entry.owner != inTurn; });
}

void UiPanelOpener::comesLast(IBasePanelOpenConditionInterface& panel) {
    last_ = {dynamic_cast<Component*>(&panel), &panel, Urgency::news};
}
void UiPanelOpener::insertLast() {
    if (last_.owner) InsertInQueue(last_.panel, last_.urgency);
}
int UiPanelOpener::countBeforeLast() const {
    return int(std::ranges::count_if(basePanelOpenConditionInterfaces, [this](const Entry& entry) {
        return entry.panel != last_.panel && entry.urgency != Urgency::closesItself;
    }));
}

void UiPanelOpener::CallOnce() {
    // The flag is set even when another condition ends the call, so a later signal doesn't try
    // again.
    if (std::exchange(isCallonce, true) || UnderWay::newRestaurant || GameUtilities::IsTimeMisMatched()) return;
    insertLast();
}

// ------------------------------------------------------------------ Who has something to show?

void UiPanelOpener::StartCheckingPanelsCondition() {
    isPanelOpenConditionChecked = false;
    run(initialPanels());
    // Else the upgrades or the building area are open, and the panels follow when the player leaves them.
    if (!StaticGameVariables::BuildEventOn && !StaticGameVariables::ForceOpenUpgrade) ShowAutoOpenPanels();
}

Routine UiPanelOpener::initialPanels() {
    for (auto& [place, lookUp] : lookups) co_await lookUp();
    co_await nextFrame();
    guarded("panels that open by themselves", [this] { AddPanelsInAutoOpen(); });
    isPanelOpenConditionChecked = true;
}

// Under a wrong clock its alert takes the place of all wishes.
static NewAlertPopupController* clockAlert() {
    auto& alert = NewAlertPopupController::instance;
    return alert && alert->CheckServerTimeIsMisMatched() ? alert.get() : nullptr;
}

void UiPanelOpener::AddPanelsInAutoOpen() {
    if (!UnderWay::newRestaurant) {
        if (auto* alert = clockAlert()) {
            auto& mismatch = TimeMismatchPopUpUI::Instance;
            if (!mismatch || !mismatch->popUpDetector->node().active()) InsertInQueue(alert, Urgency::cannotWait);
            return;
        }
        for (auto& [place, join] : wentOwnWay_ ? greetings : wishes)
            guarded("a panel's wish to open", [&] { join(*this); });
    }
    panelOpenChecker();
    DebugClass::DebugNormalMessage("|=>| AutoOpen: All in queue done " +
                                   std::to_string(basePanelOpenConditionInterfaces.size()) + " !!!!!!");
}

// ------------------------------------------------------------------ One after another

void UiPanelOpener::ShowAutoOpenPanels() {
    isLedElsewhere_ = false;
    run(open());
}

// What can be seen can be tapped, and the player's own tap goes first.
static bool isPlayerBusy() {
    auto& popups = OpenPopupContainer::instance;
    auto& loader = Sceneloader::instance;
    return Input::down() || (popups && popups->IsActiveAnyPopup()) || (loader && loader->isSceneLoading);
}

Routine UiPanelOpener::open() {
    // Starts before the effects, so that a popup opened during them counts, and stops before the
    // queue opens its own panels, which would otherwise count as well.
    RoutineHandle noticing = run(noticeOwnWay());
    co_await showWhatIsNew();
    const auto returned = wentOwnWay_ ? std::optional(gameTime()) : std::nullopt;  // to go on with something
    co_await until([this, lastBusy = returned]() mutable {
        // Each busy frame moves the mark: if the last popup closes at 12.0, the queue goes on
        // after 12.8. With no mark at all it doesn't wait.
        if (isPlayerBusy()) lastBusy = gameTime();
        return opensBehindCurtain || !lastBusy || gameTime() - *lastBusy > onTheWay;
    });
    noticing.stop();
    for (auto& [place, leadElsewhere] : insteadOfPanels)
        if ((isLedElsewhere_ = leadElsewhere())) co_return;
    InitializePanels();
}

Routine UiPanelOpener::noticeOwnWay() {
    auto isAnythingOpen = [] { return OpenPopupContainer::instance && !OpenPopupContainer::instance->QueList.empty(); };
    co_await until([=] { return !isAnythingOpen(); });  // the upgrades that the map began with
    co_await until([=, this] { return !opensBehindCurtain && isAnythingOpen(); });
    wentOwnWay_ = true;
}

static bool isCurtainClosed() {
    auto& loader = Sceneloader::instance;
    return loader && loader->IsLoadingShown();
}

// The level that has just opened, and the items that the last level has earned.
Routine UiPanelOpener::showWhatIsNew() {
    co_await until([this] { return opensBehindCurtain || !isCurtainClosed(); });
    auto checked = patiently("the panels' check", 10, [this] { return isPanelOpenConditionChecked; });
    co_await until(checked);
    for (auto& [place, show] : effects) co_await show();

    itemsArrived_ = false;
    // Holds a Ref and not a bare this, since the items may arrive when the queue is gone.
    auto arrive = [self = Ref(this)] {
        if (self) self->itemsArrived_ = true;
    };
    auto& rewards = RewardSpriteController::instance;
    // With nobody to move the items, or when moving them fails, arrive is called here so that the
    // wait below ends.
    if (!rewards || !guarded("event items", [&] { rewards->TickMoveTickMoveAnimActivate(arrive); })) arrive();
    auto arrived = patiently("the event items", 15, [this] { return itemsArrived_; });
    co_await until(arrived);
}

void UiPanelOpener::InitializePanels() {
    // The level's panel comes out first, as it could otherwise be postponed like any news or stand
    // ahead of others; it goes back in at the end.
    std::erase_if(basePanelOpenConditionInterfaces, [this](const Entry& entry) { return entry.panel == last_.panel; });
    if (wentOwnWay_)
        std::erase_if(basePanelOpenConditionInterfaces,
                      [](const Entry& entry) { return entry.urgency < Urgency::cannotWait; });
    postponeSurplus();
    if (!wentOwnWay_) insertLast();
    openFirst();
}

void UiPanelOpener::postponeSurplus() {
    auto& queue = basePanelOpenConditionInterfaces;
    // An entry without an owner has no node, and the names below are read from it.
    std::erase_if(queue, [](const Entry& entry) { return !entry.owner; });
    const std::set<std::string> before = std::exchange(waiting, {});
    auto claim = [&](const Entry& entry) {
        return std::pair(entry.urgency, before.contains(entry.owner->node().name));
    };
    while (countBeforeLast() > mostBeforeLevel) {
        // The smallest claim gives way: lower urgency first, then who wasn't left out last time,
        // and the reversed walk finds the latest of equals. With news A, request B, request C that
        // had to wait before and news D, four are one too many, and B goes.
        auto least = std::ranges::min_element(queue.rbegin(), queue.rend(), {}, claim);
        // When even the least can't wait, more than three stay.
        if (least->urgency >= Urgency::cannotWait) return;
        DebugClass::DebugNormalMessage("AutoOpen: left for a later visit: " + least->owner->node().name);
        waiting.insert(least->owner->node().name);
        queue.erase(std::next(least).base());
    }
}

// The clock may have been set by hand since they joined. What opens behind the loading screen goes first: the player
// gets to see its alert only after that.
void UiPanelOpener::askClock() {
    if (isCurtainClosed()) return;
    auto* alert = clockAlert();
    auto& queue = basePanelOpenConditionInterfaces;
    auto isReplaced = [&](const Entry& entry) {
        return entry.panel == alert || (entry.panel != last_.panel && entry.urgency < Urgency::cannotWait);
    };
    // The alert goes in only if it replaces something: an offer and the level's panel become the
    // alert and the level's panel. Once it has closed, nothing replaceable is left unless a panel
    // joins anew, so it doesn't come back at each turn.
    if (alert && std::erase_if(queue, isReplaced) > 0) queue.insert(queue.begin(), {alert, alert, Urgency::cannotWait});
}

// One that is gone or fails makes way for the next.
void UiPanelOpener::openFirst() {
    askClock();
    auto& queue = basePanelOpenConditionInterfaces;
    while (!queue.empty()) {
        // A copy, because the call below may change the queue.
        Entry first = queue.front();
        // Set before the panel opens, so that a call to seen from there leaves its entry alone.
        inTurn = first.owner;
        auto close = [this] { CloseAllPanels(); };
        if (first.owner &&
            guarded("opening " + first.owner->node().name, [&] { first.panel->InitialPanelOpenCall(close); }))
            return;
        queue.erase(queue.begin());
    }
    inTurn = {};
}

void UiPanelOpener::CloseAllPanels() {
    // A panel that closes twice would cost the next one its turn. After a close at 20.0 another at
    // 20.05 is ignored, as turns pass no sooner than 20.1.
    if (gameTime() < NextCheck || basePanelOpenConditionInterfaces.empty()) return;
    NextCheck = gameTime() + betweenTurns;
    basePanelOpenConditionInterfaces.erase(basePanelOpenConditionInterfaces.begin());
    openFirst();
}

// Unless the map has nothing to show behind a panel: then the list of restaurants is the first to open.
static const InTurn comeBack{UiPanelOpener::insteadOfPanels, 5, [] {
                                 // Taken out whatever the outcome, so a stored opening is tried
                                 // once at most.
                                 const auto open = std::exchange(Sceneloader::openAgain, {});
                                 UiPanelOpener& queue = *UiPanelOpener::Instance;
                                 if (!open || queue.opensBehindCurtain) return false;
                                 queue.basePanelOpenConditionInterfaces.clear();  // a later visit brings them
                                 open();
                                 return true;
                             }};
