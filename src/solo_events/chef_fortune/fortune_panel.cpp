/*
 * Ties the chef's fortune to the map, the levels and the offers, and runs its panel. The start
 * check decides whether the event is offered, also after its run while a chest waits; the panel
 * shows one path at a time, kept in CurrentPanel. Collecting goes from OnCollectButton_Clicked
 * through claim() to afterClaim(), which closes the panel and ends the event if nothing is left.
 * Between the two, collecting_ blocks a second claim, a change of path and closing.
 */
#include "solo_events/chef_fortune/fortune_panel.h"

#include "core/save/save_keys.h"
#include "core/services/utilities.h"
#include "events/event_definition.h"
#include "map/levels/current_level_panel.h"
#include "shell/notices/toast.h"
#include "shell/rewards/claim.h"
#include "shop/offers/rope_button.h"
#include "shop/offers/sequencer.h"
#include "solo_events/parts/event_popup.h"
#include "solo_events/parts/path_ticket.h"
#include "solo_events/parts/run_clock.h"
#include "team_cloud/users/user_manager.h"

using enum SidePanels;
using Panel = ChefFortunePanelHandler;
using Helper = ChefFortuneEventHelper;

static ChefFortuneEventStartCheck& check() { return *ChefFortuneEventStartCheck::instance; }

// There is no helper in a level that was played without the event. The caps go into the record at
// once, while capsToShow adds them up for the panel: wins of 4 and 6 caps leave 10 to show.
static void bankCaps(const WonLevel&) {
    if (!Helper::instance) return;
    Helper::instance->GameCompleted();
    Panel::capsToShow += Helper::instance->CapCounter;
}

static std::vector<SavedKey> savedOfFortune() {
    using enum SavedKey::Kind;
    using enum SavedKey::Type;
    using enum SavedKey::Shown;
    return {{ChefFortuneData::boardEndKey, latest, moment},
            SavedKey{DBKeys::ChefFortuneData, record, text}.shown().adding("CapCounter"),
            SavedKey{DBKeys::StartDateForChefFortuneEvent, latest, moment}.shown(always),
            SavedKey{DBKeys::IsCurretlyRunningChefFortuneEvent, latest, text}.shown(always)};
}

// The tickets are listed as lasting, apart from the saved keys of a run, because a path that is
// bought but not yet taken has to remain for a later board.
static const EventDefinition fortune{
    {.name = "ChefFortune",
     .startCheck = attachCheck<ChefFortuneEventStartCheck>,
     .build = [](Node& node) { node.attach<Panel>(); },
     .levelHelper = Helper::addTo,
     .levelWon = bankCaps,
     .earned = {Helper::capPicture, [] { return ChefFortuneData::saved().CapCounter; }},
     .saved = savedOfFortune(),
     .lasting = {{PathTicket::key("ChefFortune", Booster), SavedKey::balance},
                 {PathTicket::key("ChefFortune", Gem), SavedKey::balance},
                 {PathTicket::lastSaleKey("ChefFortune"), SavedKey::latest, SavedKey::text},
                 {ChefFortuneData::formerTicket(Booster), SavedKey::most, SavedKey::flag},
                 {ChefFortuneData::formerTicket(Gem), SavedKey::most, SavedKey::flag}}}};

static bool isOnMap() { return Panel::instance && check().eventUIButton->IsEventActive(); }

// Offers the first path, in the order of allPaths, that has a chest to open and suits the
// occasion. After a lost level that can be the booster path alone, after a purchase either of the
// two bought ones, and otherwise any of the three.
static IBasePanelOpenConditionInterface* pathToOffer(OfferOccasion occasion) {
    if (!isOnMap()) return nullptr;
    for (SidePanels path : allPaths) {
        const bool asked = occasion == OfferOccasion::levelLost  ? path == Booster
                           : occasion == OfferOccasion::PURCHASE ? path != MainPanel
                                                                 : true;
        if (asked && Panel::CanCollectBtnIsOn(path)) return Panel::instance->openerOf(path);
    }
    return nullptr;
}
static const AutoOpenCandidate whenAChestWaits{AutoOpenOfferType::CHEF_FORTUNE, pathToOffer};
static const RopeOffer onTheRope{LevelPanelButtonType::CHEF_FORTUNE, isOnMap,
                                 [] { Panel::instance->OpenPopupFromRopePanel(); }};

// ------------------------------------------------------------------ The start check

bool ChefFortuneEventStartCheck::isRunning() const { return EventSchedule::IsEventActive(eventTimer->EventName); }

// A filled chest can still be opened after the run.
bool ChefFortuneEventStartCheck::IsEventAvailable() {
    // The order matters: payLastBoards needs chests that can be read, and it may change the
    // record, which is therefore read after it. A waiting chest is enough by itself; without one
    // the event must be available as usual and have a new board due or chests left on this one.
    if (!EventSchedule::IsEventUnlocked(eventTimer->EventName) || !readFortuneChests()) return false;
    ChefFortuneData::payLastBoards();
    const ChefFortuneData record = ChefFortuneData::saved();
    return record.hasChestWaiting() ||
           (EventStartCheck::IsEventAvailable() && (ChefFortuneData::isBoardOver() || !record.IsAllRewardCollected()));
}

void ChefFortuneEventStartCheck::eventPlaced() {
    if (isRunning()) Panel::instance->eventTimer->StartThisEvent(1);
}

void ChefFortuneEventStartCheck::InitEventUIButton() {
    eventUIButton->ClickButton->node().toBack();
    if (isRunning()) return;
    eventTimer->IsEventIsActive = true;  // button and news still lead to the chests
    showButton(true);
}

void ChefFortuneEventStartCheck::OnEventFinished() {
    // With a chest still waiting, the button goes on opening the panel after the run; otherwise
    // openEvent shows the notice that the event is finished. The flag is set before the open panel
    // is drawn again.
    eventTimer->IsEventIsActive = ChefFortuneData::saved().hasChestWaiting();
    if (Panel::instance) Panel::instance->showAnew();
}

void ChefFortuneEventStartCheck::openEvent() {
    eventTimer->IsEventIsActive ? Panel::instance->OpenMainPanel() : toastFinished();
}

bool ChefFortuneEventStartCheck::hasClaim() {
    return eventTimer->IsEventIsActive && std::ranges::any_of(allPaths, Panel::CanCollectBtnIsOn);
}

// ------------------------------------------------------------------ Opening and closing

void Panel::onWake() {
    mainPanel = EventPopup::add(node(), "FortuneSky", [this] { CloseMainPanel(); });
    startPanel = EventPopup::add(node(), "FortuneGreeting", [this] { startPanel->close(); });
    eventTimer = node().attach<CommonEventTimer>("ChefFortune");
    eventTimer->EventDateKey = DBKeys::StartDateForChefFortuneEvent;
    eventTimer->EventActiveStateKey = DBKeys::IsCurretlyRunningChefFortuneEvent;
    if (check().isRunning()) eventTimer->buttonTimer = check().eventTimer;
    for (SidePanels path : {Booster, Gem})
        openers_[size_t(path)] = node().attach<PathOpener>([this, path](std::function<void()> closeCallback) {
            // A path may be chosen for a panel that is about to open, but one already open isn't
            // switched under the player.
            if (!isPanelOpen) CurrentPanel = path;
            InitialPanelOpenCall(std::move(closeCallback));
        });
    rewardDatas = readFortuneChests().value();
    if (check().isRunning()) ChefFortuneData::beginBoardIfDue(check().eventTimer->eventTimeInDays());
    // True until the first opening of a running event, and leads to the greeting in place of the
    // paths.
    firstTimeIntitialized = check().isRunning() && !check().eventTimer->IsOpenOnce;
}

void Panel::onStart() {
    fillEventButton();
    check().refreshBadge();
    // After the run, the panel is turned to the first path with a chest left, so that opening by
    // itself shows what can be collected.
    const auto waiting = std::ranges::find_if(allPaths, CanCollectBtnIsOn);
    const bool leftOver = !check().isRunning() && waiting != allPaths.end();
    if (leftOver) CurrentPanel = *waiting;
    if (firstTimeIntitialized || leftOver) AddEventInAutoOpen();
}

IBasePanelOpenConditionInterface* Panel::openerOf(SidePanels path) {
    // The main path is opened by the panel itself and has no entry in openers_, which onWake fills
    // for the other two.
    if (path == MainPanel) return this;
    return openers_[size_t(path)].get();
}

void Panel::InitialPanelOpenCall(std::function<void()> closeCallback) {
    EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
    OpenPopupFromRopePanel();
    // OpenMainPanel may refuse, for instance because of the clock. No closing would follow then,
    // so the caller is told here and doesn't wait for it in vain.
    if (!isPanelOpen) panelCloseCall();
}

void Panel::OpenPopupFromRopePanel() {
    // Cleared first, so that OpenMainPanel goes straight to the paths and skips the greeting.
    firstTimeIntitialized = false;
    OpenMainPanel();
    check().refreshBadge();
}

void Panel::OpenMainPanel() {
    if (isPanelOpen || !clockAllows()) return;
    UserManager::UpdatedUserIfRequire();
    if (!check().eventTimer->IsOpenOnce) check().eventTimer->IsOpenOnceCalled();
    // The flag is cleared as it is read: the first opening ends with the greeting, and the next
    // one shows the paths.
    if (std::exchange(firstTimeIntitialized, false)) return OpenStartPanel();
    showPath();
    OpenPanel();
    playSound("FortuneOpen");
}

void Panel::showAnew() {
    // During a claim the panel is left as it is, since afterClaim closes it anyway.
    if (!isPanelOpen || collecting_) return;
    if (!check().isRunning() && !ChefFortuneData::saved().owns(CurrentPanel)) CurrentPanel = MainPanel;
    showPath();
}

void Panel::SetCurrentPanel(SidePanels path) {
    if (path == CurrentPanel || collecting_ || !clockAllows()) return;
    CurrentPanel = path;
    showPath();
}

void Panel::CloseMainPanel() {
    // Closing with a chest waiting collects it first, and afterClaim then closes the panel. During
    // a claim the tap does nothing.
    if (!collecting_) CanCollectBtnIsOn(CurrentPanel) ? OnCollectButton_Clicked() : close();
}

void Panel::close() {
    UserManager::UpdatedUserIfRequire();
    mainPanel->close();
    ClosePanel();
}

// ------------------------------------------------------------------ Chests

bool Panel::CanCollectBtnIsOn(SidePanels path) {
    // Reads the saved record at each call, so it can serve as the test in a search through the
    // paths and again as the `due` of a claim. Nothing can be collected while the clock is in
    // doubt.
    return !GameUtilities::IsTimeMisMatched() && ChefFortuneData::saved().hasChestWaiting(path);
}

std::string Panel::headerOf(SidePanels path) {
    // The headers follow the values of SidePanels: main, booster, gem. The counter names in
    // OnCollectButton_Clicked rely on the same order.
    return std::array{"Chef Fortune Event Rewards!", "Chef Booster Fortune!", "Chef Gem Fortune!"}.at(size_t(path));
}

void Panel::OnCollectButton_Clicked() {
    if (collecting_) return;
    const SidePanels path = CurrentPanel;
    ChefFortuneData record = ChefFortuneData::saved();
    // Both are noted before the claim, because marking it raises the counters of this very record.
    const int from = record.GetChestCount(path), lead = record.lead();
    const std::string counter = std::array{"ChestMainCtr_", "ChestBoosterCtr_", "ChestGemCtr_"}[size_t(path)];
    const bool claimed =
        claim(*this, {.name = ofThisRun(DBKeys::ChefFortuneData, std::to_string(lead)),
                      .with = waitingChests(rewardDatas, record, path),
                      .header = headerOf(path),
                      .granted = counter + std::to_string(from) + "_CapCtr_" + std::to_string(record.CapCounter),
                      .due = [&] { return CanCollectBtnIsOn(path); },
                      .mark =
                          [&] {
                              // Changes the local record and then saves it. The loop at the end of
                              // this function reads the new count from it: from 1 to 3, it opens
                              // the chests at 1 and 2.
                              record.collect(path);
                              record.save();
                          },
                      .delay = .7f,
                      .shown = [this] { run(afterClaim()); }});
    if (!claimed) return;
    collecting_ = true;
    // The lead counts open chests, so with two open the log names level 3.
    CallAnalyticLogEvent_OnRewardClaim("Level_" + std::to_string(lead + 1));
    collectButton->setActive(false);
    playSound("FortuneChest");
    for (int chest = from; chest < record.GetChestCount(path); ++chest) openChest(chest);
}

Routine Panel::afterClaim() {
    co_await nextFrame();  // unless the map is going
    co_await sailOn();
    collecting_ = false;
    // Noted before the panel closes, since closing may use up the callback.
    const bool byItself = bool(panelCloseCall);  // then the level's panel comes in its turn
    close();
    const ChefFortuneData record = ChefFortuneData::saved();
    // The event ends when all paths are complete, or when its run is over and no chest is waiting.
    // The record is read after the claim has saved it.
    if (record.IsAllRewardCollected() || (!check().isRunning() && !record.hasChestWaiting())) {
        eventTimer->TurnOffTimerAndReset();
        check().TerminateEvent();
    }
    if (auto& level = AutoOpenLevelPanel::instance; level && !byItself) level->OpenLevelPanel();
}

void Panel::OnPurchaseSuccess() {
    // While chests are being collected the button is hidden, and an update now could bring it back
    // too early.
    if (isPanelOpen && !collecting_) UpdateButtonStatus();
    showToast("Purchase Successfully Completed!");
}

void Panel::TestButton(int caps) {
    ChefFortuneData record = ChefFortuneData::saved();
    // Adds nothing to a chest that is already full, nor during a claim, whose own copy of the
    // record could be saved over the added caps.
    if (record.hasEnoughCaps() || collecting_) return;
    record.CapCounter += caps;
    record.save();
    showCapsArriving(record, caps);
}
