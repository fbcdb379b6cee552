/*
 * Registers the dish harvest as an event, runs its weekly cycle and drives the panel where rewards
 * are collected. DishHarvestStartCheck begins a week, sets its countdown and claims what last week
 * still owes; the panel shows one path at a time and hands out the cells that are due. Openings
 * from the button, the offers and the first hint meet in OpenPanel, which deals with last week's
 * rewards before showPanel draws the ladder. collecting_ holds the routine that hands out cells,
 * and redrawing or switching gives way to it.
 */
#include "solo_events/dish_harvest/harvest_panel.h"

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "events/event_definition.h"
#include "shell/notices/toast.h"
#include "shell/popups/info_popups.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/widgets/input_switch.h"
#include "shop/offers/rope_button.h"
#include "shop/offers/sequencer.h"
#include "solo_events/dish_harvest/harvest.h"
#include "solo_events/parts/event_popup.h"
#include "solo_events/parts/gifts.h"
#include "solo_events/parts/path_ticket.h"

using enum SidePanels;
using Panel = HarvestController;

static DishHarvestStartCheck& check() { return *DishHarvestStartCheck::instance; }

static void build(Node& node) {
    node.attach<Panel>();
    node.attach<HarvestUnlockNotification>().unlockLevel = check().eventTimer->UnlockedAt;
}

static std::optional<Stake> dishesAtStake() {
    const int dishes = HarveshCollectGamplay::DishGameplayCollect;
    // Quitting costs nothing, and needs no warning, if no dish was served, the week isn't running
    // or the ladder is already full.
    if (dishes == 0 || !HarvestWeek::isRunning() || HarvestLadder::load().isFull()) return {};
    return Stake{"cloche", dishes, words("Dishes from this level won't count for the harvest. Quit anyway?")};
}

static std::vector<SavedKey> savedOfHarvest() {
    using enum SavedKey::Kind;
    using enum SavedKey::Type;
    return {SavedKey{DBKeys::lastHarvestEndDate, latest, end}.shown(),
            SavedKey{DBKeys::BoosterDishHarvestPurchaseDate, most, moment}.shown(),
            SavedKey{DBKeys::SpoonDishHarvestPurchaseDate, most, moment}.shown(),
            SavedKey{DBKeys::HarvestActiveCellID, most}.shown(),
            SavedKey{DBKeys::BoosterHarvestActiveCellID, most}.shown(),
            SavedKey{DBKeys::SpoonHarvestActiveCellID, most}.shown(),
            SavedKey{DBKeys::HarvestCurrentProgress, balance}.shown(),
            {DBKeys::ActiveHarvesType, player},
            {DBKeys::ActiveDishSubHarvestType, player},
            {DBKeys::DishHarvestActiveStatus, player}};
}

// A level may be won after the last midnight of the week in which it began.
static int dishesOfThisWeek() {
    HarvestWeek::beginIfDue();
    return HarvestLadder::progress();
}

static const EventDefinition harvest{
    {.name = "DishHarvest",
     .startCheck = attachCheck<DishHarvestStartCheck>,
     .build = build,
     .levelStarted = HarveshCollectGamplay::DishResetDataVariables,
     .atStake = dishesAtStake,
     .earned = {"cloche", dishesOfThisWeek},
     .saved = savedOfHarvest(),
     .lasting = {{DBKeys::HarvestUnlockPanelShowen, SavedKey::seen},
                 {DBKeys::DishHarvestFirstTimePlay, SavedKey::seen},
                 {HarvestWeek::formerlyOwedKey, SavedKey::player},
                 {PathTicket::key("DishHarvest", Booster), SavedKey::balance},
                 {PathTicket::key("DishHarvest", Gem), SavedKey::balance},
                 {PathTicket::lastSaleKey("DishHarvest"), SavedKey::latest, SavedKey::text}}}};

static bool isOnMap() { return Panel::Instance && HarvestWeek::isRunning(); }

// A free reward opens the panel itself. Other occasions get the opener of the first path the
// player owns, Booster before Gem, or null if neither is owned.
static IBasePanelOpenConditionInterface* pathToOffer(OfferOccasion occasion) {
    if (!isOnMap() || !Panel::Instance->IsTargetAchieved()) return nullptr;
    if (occasion == OfferOccasion::FREE_REWARD) return Panel::Instance.get();
    for (SidePanels path : {Booster, Gem})
        if (HarvestWeek::owns(path)) return &Panel::Instance->openerOf(path);
    return nullptr;
}
static const AutoOpenCandidate whenACellWaits{AutoOpenOfferType::DISH_HARVEST, pathToOffer};

// Offered until all paths are owned. It leads to Booster first, and to Gem once Booster is owned.
static const RopeOffer onTheRope{
    LevelPanelButtonType::DISH_HARVEST, [] { return isOnMap() && !std::ranges::all_of(allPaths, HarvestWeek::owns); },
    [] { Panel::Instance->openerOf(HarvestWeek::owns(Booster) ? Gem : Booster).InitialPanelOpenCall({}); }};

// ------------------------------------------------------------------ The week

bool DishHarvestStartCheck::IsEventAvailable() {
    if (highestLevel() < eventTimer->UnlockedAt || HarvestLadder::load().size() == 0) return false;
    HarvestWeek::beginIfDue();
    HarvestWeek::payLastWeeks();
    return true;
}

void DishHarvestStartCheck::eventPlaced() {
    HarvestWeek::setRunning(true);
    eventTimer->ActivateTimer(GameUtilities::Now() + HarvestWeek::timeLeft());
    collects(RewardType::DishHarvestTarget);
}

void DishHarvestStartCheck::openEvent() { HarvestWeek::isRunning() ? Panel::Instance->OpenPanel() : toastFinished(); }

// The next week begins at once: levels that are won from this map count for it.
void DishHarvestStartCheck::OnEventFinished() {
    if (Panel::Instance) Panel::Instance->ClosePanel();
    run(beginNextWeek());
}

// It has a countdown of its own, which takes the place of the one that has just ended.
Routine DishHarvestStartCheck::beginNextWeek() {
    co_await nextFrame();
    if (!IsEventAvailable()) {
        HarvestWeek::setRunning(false);
        co_return showButton(false);
    }
    eventTimer->IsEventIsActive = true;
    eventTimer->ActivateTimer(GameUtilities::Now() + HarvestWeek::timeLeft());
    refreshBadge();
}

// nextToCollect may name another path than the one it is asked with, as collect relies on, so
// passing MainPanel doesn't confine the answer to that path.
bool DishHarvestStartCheck::hasClaim() {
    return HarvestWeek::isRunning() &&
           (Panel::Instance->ladder.nextToCollect(MainPanel) || !HarvestWeek::owedFromLastWeek().empty());
}

// The continuation follows in either case: at once if nothing is owed or the claim is refused,
// otherwise after the reward has been shown. OpenPanel depends on this, or the panel would stay
// shut. What is owed is checked again through due, as it may have been collected meanwhile.
void DishHarvestStartCheck::CheckAndGetRewardIfAvailable(std::function<void()> then) {
    const auto owed = HarvestWeek::owedFromLastWeek();
    const bool paid =
        !owed.empty() &&
        claim(*this, {.name = Claim::eachTime,
                      .with = owed,
                      .header = "Dish Harvest Rewards!",
                      .granted = "ActiveHarvesType_DishHarvest_" + GameUtilities::GetDataEntryDateString(),
                      .due = [] { return !HarvestWeek::owedFromLastWeek().empty(); },
                      .mark = HarvestWeek::collectLastWeek,
                      .shown = [this, then] { after(0, then); }});
    if (!paid) then();
}

// ------------------------------------------------------------------ Opening and closing

void Panel::onWake() {
    ladder = HarvestLadder::load();
    popup_ = EventPopup::add(node(), "HarvestLane", [this] { ClosePanel(); });
    FirstTimeHintPop = EventPopup::add(node(), "HarvestFirstHint", [this] {
        FirstTimeHintPop->close();
        OpenPanel();
    });
    // An opener chooses its path only while the panel is closed, so a call that arrives while it
    // is open leaves the path on view alone.
    for (SidePanels path : {Booster, Gem})
        openers_[size_t(path)] = node().attach<PathOpener>([this, path](std::function<void()> closeCallback) {
            if (!isPanelOpen) currentOpenHarvest = path;
            InitialPanelOpenCall(std::move(closeCallback));
        });
}

void Panel::onStart() {
    SPrefs::SetString(DBKeys::ActiveDishSubHarvestType, "DishHarvest");
    // To be taken once per level: the call clears the level's counters, and a second one would
    // return 0.
    dishesToShow_ = HarveshCollectGamplay::PlayCollectAnimationInLevelscene();
    addProgressToButton();
    showProgress();
}

void Panel::InitialPanelOpenCall(std::function<void()> closeCallback) {
    // The rope offer passes an empty callback, which must not be handed on as something to call at
    // closing.
    if (closeCallback) EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
    SPrefs::SetInt(DBKeys::DishHarvestFirstTimePlay, 1);
    OpenPanel();
}

void Panel::OpenPanel() {
    if (isPanelOpen) return;
    // A refused opening still reports itself closed, so that whoever waits for the panel can go
    // on.
    if (!HarvestWeek::isRunning() || !clockAllows()) return panelCloseCall();
    // The reward may be shown for a while, in which the panel can vanish or be opened by another
    // way; hence the Ref and the second look at isPanelOpen.
    check().CheckAndGetRewardIfAvailable([self = Ref(this)] {
        if (self && !self->isPanelOpen) self->showPanel();
    });
}

void Panel::showPanel() {
    // On the first visit the hint takes the panel's place. Closing the hint calls OpenPanel again,
    // and as the flag is 1 by then, that second pass reaches the ladder.
    if (SPrefs::GetInt(DBKeys::DishHarvestFirstTimePlay) == 0) {
        SPrefs::SetInt(DBKeys::DishHarvestFirstTimePlay, 1);
        return showHarvestGreeting(*FirstTimeHintPop, HarvestGreeting::firstVisit);
    }
    EventBasePanelInitialzer::OpenPanel();
    showPath();
    playSound("HarvestOpen");
    collectWhatIsDue();
}

void Panel::showAnew() {
    if (collecting_.running()) return;
    showPath();
    collectWhatIsDue();
}

// What hasn't been collected by now waits for the next opening.
void Panel::ClosePanel() {
    // Stopped first, so that the routine doesn't go on animating cells of a popup that is closing.
    collecting_.stop();
    popup_->close();
    EventBasePanelInitialzer::ClosePanel();
    showProgress();
}

std::string Panel::title() const {
    // Indexed by the value of SidePanels, so the names must keep the order of that enum.
    return words(std::array{"DishHarvest", "BoosterHarvest", "DiamondHarvest"}[size_t(currentOpenHarvest)]);
}

void Panel::SwitchSubHarvestType(SidePanels path) {
    constexpr double switchSeconds = .54;
    if (collecting_.running()) return;
    // Checked before the comparison below, so a second tap on the same path within .54 s gets this
    // notice too. title() already names the new path, since currentOpenHarvest changes at the
    // start of a switch.
    if (realTime() < switchEnds_) return showToastAsItIs(withValues(words("Opening {0}, Please Wait"), {title()}));
    if (path == currentOpenHarvest) return showToast("Panel Already Open!");
    hideGiftContents();
    switchEnds_ = realTime() + switchSeconds;
    currentOpenHarvest = path;
    showPath();
    collectWhatIsDue();
}

// ------------------------------------------------------------------ Collecting

void Panel::collectWhatIsDue() {
    if (!collecting_.running()) collecting_ = run(collect());
}

// Hands out one cell per turn until nothing is due. The ladder is asked afresh each time, because
// mark moves the path on to its next cell. Cell ids start at 1 while RewardCellsGroup starts at 0,
// so cell 3 is found at index 2.
Routine Panel::collect() {
    while (const auto due = ladder.nextToCollect(currentOpenHarvest)) {
        const SidePanels path = *due;
        const int id = ladder.activeCell(path);
        InputPause pause;
        // The due cell may lie on another path than the one on view; that path is drawn first, so
        // the scrolling and unlocking happen among its own cells.
        if (std::exchange(currentOpenHarvest, path) != path) showPath();
        ScrollToCurrentCell(.5f);
        co_await realSeconds(1.2f);
        co_await PlayUnlockAnimation(id);
        landed_ = false;
        const bool claimed =
            ladder.activeCell(path) == id &&  // else another device was faster
            claim(*this, {.name = HarvestWeek::claimName(path, id),
                          .rewards = ladder.cell(id).rewards[size_t(path)],
                          .header = "Dish Harvest",
                          .granted = "ActiveCell_" + std::to_string(id) + "_" + GameUtilities::GetDataEntryDateString(),
                          .mark = [&] { ladder.SetDataToNextCell(path); },
                          .flyFrom = RewardCellsGroup[size_t(id - 1)].tick,
                          .shown = [this] { landed_ = true; }});
        // Leaving the loop matters: after a refused claim the same cell could still be due and
        // would be tried again without end.
        if (!claimed) {
            showPath();
            break;
        }
        co_await until([this] { return landed_; });
        showProgress();
        ScrollToCurrentCell(.5f);
        // With the ids counted from 1, index id is the next cell: after cell 3 it is cell 4. The
        // last cell has none after it.
        if (id < ladder.size()) burst(*RewardCellsGroup[size_t(id)].crate, "sparkle");
    }
}

// The order of the tests decides the answer. A path that isn't owned asks for the purchase
// whatever the cell; a cell already collected says nothing, such as 5 when 7 is active; then five
// or more rewards open the list, and four or fewer get the message.
void Panel::ShowRewardsDetails(int id) {
    constexpr size_t mostInACrate = 4;
    const Node& crate = *RewardCellsGroup[size_t(id - 1)].crate;
    const Rewards& rewards = ladder.cell(id).rewards[size_t(currentOpenHarvest)];
    auto say = [&](const std::string& text) {
        if (auto& common = CommonPanelHandler::instance)
            common->MessageRewardInfoPopup->OnShowPopUpInformation(text, crate, InfoPopUpLayoutType::HORIZONTAL, {},
                                                                   true);
    };
    if (!HarvestWeek::owns(currentOpenHarvest))
        return say(currentOpenHarvest == Booster ? words("You need to Purchase Booster Harvest To Claim this reward!")
                                                 : words("You need to Purchase Spoon Harvest To Claim this reward!"));
    if (id < ladder.activeCell(currentOpenHarvest)) return;
    if (rewards.size() > mostInACrate)
        return RewardPopController::ViewRewardsInfo(rewards, crate, CommonRewardPop::Top);
    say(words("Collect more dishes to unlock this stage"));
}

void Panel::OnPurchasePremium() {
    // A collection under way is left alone: it asks the ladder again after each cell it hands out.
    // The badge is refreshed even if the panel is closed.
    if (isPanelOpen && !collecting_.running()) {
        showPath();
        collectWhatIsDue();
    }
    check().refreshBadge();
}

void Panel::TestIncreaseDishHarvest(int dishes) {
    ladder.setProgress(ladder.progress() + dishes);
    showProgress();
    collectWhatIsDue();
}
