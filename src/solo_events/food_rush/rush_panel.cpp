/*
 * Brings the rush to the map: it defines the event, decides whether the button is there and runs
 * the panel from opening to closing. The panel is drawn from the saved record, showState setting
 * chests and buttons and drive moving the truck from the count seen last to the present one.
 * Chests are paid through grant, whether tapped singly or collected together, and leave closes the
 * panel and ends the event once nothing is left of it.
 */
#include "solo_events/food_rush/rush_panel.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/services/utilities.h"
#include "core/state/wanted.h"
#include "core/text_sound/localised_text.h"
#include "events/event_definition.h"
#include "map/levels/current_level_panel.h"
#include "platform/scene/clip.h"
#include "shell/popups/info_popups.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/rewards/widgets.h"
#include "solo_events/food_rush/food_rush.h"

using Rush = FoodRushEventStaticData;
static constexpr const char* seenKey = "FoodRushSeenCount";  // where the truck stood when the panel was open last
static constexpr int funnelStep = 25;

// The same figure that GameCompleted would add, so nothing is at stake once the time is up or the
// last chest is reached.
static std::optional<Stake> guestsAtStake() {
    const int guests = FoodRushEventHelper::earnedInLevel();
    if (guests == 0) return {};
    return Stake{"events/food_rush/icon", guests};
}

static const EventDefinition foodRush{
    {.name = "FoodRushEvent",
     .startCheck = attachCheck<FoodRushEventStartCheck>,
     .build = [](Node& node) { node.attach<FoodRushEventController>(); },
     .finishedToast = FinishedToast::weekOrForGood,
     .capitalToast = true,
     .atStake = guestsAtStake,
     .earned = {"events/food_rush/icon", [] { return Rush::GetFoodRushDatas().TotalCustomerServed; }},
     .lasting = {SavedKey{"FoodRushData", SavedKey::record, SavedKey::moment}
                     .shown(SavedKey::Shown::never)  // but older games did
                     .adding("TotalCustomerServed"),
                 {DBKeys::FoodRushAutoOpenOnce, SavedKey::seen},
                 {seenKey, SavedKey::player}}}};

static FoodRushEventStartCheck& check() { return *FoodRushEventStartCheck::instance; }
// Capped so that truck and counter stop with the last chest: with a last target of 100, 107 guests
// show as 100. The chest table must not be empty here; IsEventAvailable is false when it is.
static int served() { return std::min(Rush::GetFoodRushDatas().TotalCustomerServed, Rush::chests().back().target); }

// ------------------------------------------------------------------ The button

bool FoodRushEventStartCheck::IsEventAvailable() {
    // This comes before beginIfDue, because asking can start the three hours, and they must not
    // run while the event is still locked.
    if (!CheckIsUnlockedAt()) return false;
    Rush::beginIfDue();
    return Rush::IsEventIsRunning() || Rush::IsRewradAvailableToCollect();
}

void FoodRushEventStartCheck::eventPlaced() { collects(RewardType::CustomerTarget); }

void FoodRushEventStartCheck::InitEventUIButton() {
    FoodRushEventController::instance->OpenEventPopUpIfClaimIsAvailable();
    eventTimer->ActivateTimer(Rush::end());
    refreshBadge();
}

void FoodRushEventStartCheck::OnEventFinished() {
    eventTimer->IsEventIsActive = Rush::IsRewradAvailableToCollect();  // button and news still lead to the chests
    // A panel that is open when the time runs out changes its caption and buttons at once.
    FoodRushEventController::instance->showState();
}

void FoodRushEventStartCheck::openEvent() { FoodRushEventController::instance->OpenEventPanel(); }
bool FoodRushEventStartCheck::hasClaim() {
    // While the clock is in doubt nothing counts as claimable, though the chests stay in the
    // record.
    return !GameUtilities::IsTimeMisMatched() && Rush::IsRewradAvailableToCollect();
}

// ------------------------------------------------------------------ Opening and closing

void FoodRushEventController::onWake() {
    // Closing the popup collects what is waiting first; grant then does the closing.
    mainPanel = EventPopup::add(node(), "FoodRush",
                                [this] { check().hasClaim() ? GiveRemainingRewards() : CloseEventPanel(); });
}

void FoodRushEventController::OpenEventPopUpIfClaimIsAvailable() {
    if (!check().hasClaim()) return;
    MyDB::SETDATA(DBKeys::FoodRushAutoOpenOnce, 1);
    AddEventInAutoOpen();
}

void FoodRushEventController::InitialPanelOpenCall(std::function<void()> closeCallback) {
    EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
    if (check().hasClaim()) OpenEventPanel();
    // Without a claim, or when OpenEventPanel refuses because of the clock, no panel will close
    // later, so the callback is called here and the queue can go on.
    if (!isPanelOpen) panelCloseCall();
}

void FoodRushEventController::OpenEventPanel() {
    if (isPanelOpen || !clockAllows()) return;
    // The view is built first, since the lines below write into its labels and showState and drive
    // need the popup open.
    addView();
    OpenPanel();
    // The countdown matters while a chest is still ahead. With the last one reached the panel says
    // so, even if hours are left.
    if (served() < Rush::chests().back().target)
        check().eventTimer->showCountdownOn(*view.timerTxt);
    else
        view.timerTxt->set(words("Finished"));
    showState();
    drive();
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(funnelStep);
}

// It leads on to the next level, and who wants to play also from an earlier restaurant. When it has opened by itself,
// the queue does that.
void FoodRushEventController::leave(int funnelSubStep) {
    if (!isPanelOpen) return;
    // Asked before ClosePanel, because the answer is needed after it.
    const bool isAutoOpen = bool(panelCloseCall);
    mainPanel->close();
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(funnelStep, funnelSubStep);
    ClosePanel();
    // Closing is the moment when a rush that is over, with its last chest collected, gives up its
    // button.
    if (!check().IsEventAvailable()) check().TerminateEvent();
    if (isAutoOpen) return;
    // The analytics step also picks the way on: 3, from Play, leads to the next level, and 4, from
    // closing, to the level panel if there is one.
    if (funnelSubStep == playStep) return Wanted::nextLevel();
    if (auto& level = AutoOpenLevelPanel::instance) level->OpenLevelPanel();
}

void FoodRushEventController::ShowHint() {
    const DateTime end = Rush::end();
    // The start is worked out backwards from the end: an end at 15:00 gives 12:00 to 15:00.
    check().showHint().SetTime((end - TimeSpan::hours(Rush::TotalTimeForEvent)).text(), end.text());
}

// ------------------------------------------------------------------ The street

void FoodRushEventController::showState() {
    check().refreshBadge();
    // The badge is refreshed even with the popup closed, as OnEventFinished can come at such a
    // time; the rest needs the nodes that addView has made.
    if (!mainPanel->IsOpen()) return;
    const FoodRushDatas datas = Rush::GetFoodRushDatas();
    for (size_t i = 0; i < view.stops.size(); ++i) {
        const bool collected = datas.ChestCollected[i], waits = !collected && served() >= Rush::chests()[i].target;
        // A chest that is still ahead stays tappable, because a tap on it shows what it holds.
        view.stops[i].chest->interactable = !collected;
        view.stops[i].rays->setActive(waits);
        view.stops[i].lid->play(collected ? "BoxOpen" : waits ? "Idle" : "Closed");
    }
    const bool claimable = check().hasClaim();
    // A claim goes before playing on, here and in the buttons below, of which exactly one is
    // shown: Collect, else Play while the rush is under way, else Finished.
    view.caption->set(claimable            ? words("You Can Collect your reward!")
                      : Rush::isUnderWay() ? words("Every guest of a won level drives the truck on!")
                                           : std::string());
    view.btnCollect->setActive(claimable);
    view.CollectHandObj->setActive(SPrefs::GetInt(DBKeys::Hint) == 0);
    view.btnPlay->setActive(!claimable && Rush::isUnderWay());
    view.btnFinished->setActive(!claimable && !Rush::isUnderWay());
}

// Called on each step of the drive, so a stop begins to cheer when the count reaches its target,
// and stops reached on earlier visits cheer from the first call.
void FoodRushEventController::showCount(int guests) {
    view.CurrentCountTxt->set(std::to_string(guests));
    for (size_t i = 0; i < view.stops.size(); ++i)
        if (guests >= Rush::chests()[i].target) view.cheer(i);
}

// From where the player has seen it last.
void FoodRushEventController::drive() {
    if (!mainPanel->IsOpen()) return;
    // A remembered count above the present one is cut down to it, so the truck does not drive
    // backwards: 40 remembered and 25 served give no drive at all.
    const int to = served(), from = std::min(SPrefs::GetInt(seenKey), to);
    // Saved before the drive, so a panel closed halfway does not repeat it next time.
    SPrefs::SetInt(seenKey, to);
    // Both counts are captured by value, because the tween calls this after drive has returned.
    // Halfway from 10 to 25 guests the counter rounds 17.5 to 18.
    auto show = [this, from, to](float way) {
        auto share = [](int guests) { return shareOfWay(guests, Rush::chests(), FoodRushView::stopPlaces); };
        view.placeTruck(lerp(share(from), share(to), way));
        showCount(int(std::lround(lerp(float(from), float(to), way))));
    };
    // Puts the truck where it was last seen before the short wait, and is all that happens when no
    // guests have come since.
    show(0);
    if (from == to) return;
    sequence()
        .wait(.4f)
        .call([this] { view.setDriving(true); })
        .append(tween::value(0, 1, 1.5f, show).ease(Ease::sineInOut))
        .call([this] { view.setDriving(false); })
        .real()
        .with(*view.truck);
}

void FoodRushEventController::addTestCustomers() {
    FoodRushDatas datas = Rush::GetFoodRushDatas();
    // With a last target of 100, a total of 100 still becomes 105, and 105 stays as it is.
    if (datas.TotalCustomerServed <= Rush::chests().back().target) datas.TotalCustomerServed += 5;
    Rush::SaveToPlayerPref(datas);
    showState();
    drive();
}

// ------------------------------------------------------------------ The chests

void FoodRushEventController::GiveRewardForSpecificChest(int chest) {
    const TargetGift& gift = Rush::chests()[size_t(chest)];
    if (served() >= gift.target) return grant({chest}, "SingleChest_" + std::to_string(chest), false);
    RewardPopController::ViewRewardsInfo(gift.rewards, view.stops[size_t(chest)].chest->node(),
                                         CommonRewardPop::Bottom);
}

void FoodRushEventController::GiveRemainingRewards() {
    const std::vector<int> chests = Rush::claimableChests();
    // Nothing may be left by the time of the call, and the panel then simply closes.
    if (chests.empty()) return CloseEventPanel();
    std::string granted = "FoodRushChest_{";
    // Chests 0 and 2 give "FoodRushChest_{0,2,}".
    for (int chest : chests) granted += std::to_string(chest) + ",";
    grant(chests, granted + "}", true);
}

void FoodRushEventController::grant(const std::vector<int>& chests, std::string granted, bool thenClose) {
    FoodRushDatas datas;
    // Reads the record afresh and sets the flags in that copy, which the mark below saves. It must
    // therefore run before the mark, or an empty record would be saved over the real one.
    auto isDue = [&] {
        datas = Rush::GetFoodRushDatas();
        // The exchange sets a flag and returns its former value, so a single chest that was
        // already collected makes the whole claim not due.
        return std::ranges::none_of(
            chests, [&](int chest) { return std::exchange(datas.ChestCollected[size_t(chest)], true); });
    };
    std::vector<Claim> claims;
    // The name points at the chest's own flag within the saved record, so the path must keep to
    // the field name ChestCollected.
    for (int chest : chests)
        claims.push_back({.name = markedIn(DBKeys::FoodRushData, "/ChestCollected/" + std::to_string(chest)),
                          .rewards = Rush::chests()[size_t(chest)].rewards});
    // This captures by value, since it may run after grant has returned. The due and mark
    // functions refer to locals of grant and may be called only until then.
    auto shown = [this, thenClose] {
        FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(funnelStep, 2);
        if (thenClose) CloseEventPanel();
    };
    if (!claim(*this, {.name = Claim::eachTime,
                       .with = claims,
                       .header = "Food Rush Event Rewards!",
                       .granted = std::move(granted),
                       .due = isDue,
                       .mark = [&] { Rush::SaveToPlayerPref(datas); },
                       .delay = thenClose ? 0 : .5f,
                       .box = RewardBoxType::Common,
                       .shown = shown}))
        return;
    // Just the popup goes here; ClosePanel and the way on follow in CloseEventPanel, called from
    // shown.
    if (thenClose) mainPanel->close();  // what follows it waits for the rewards
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(funnelStep, 1);
    playSound("FoodRushChest");
    showState();
}
