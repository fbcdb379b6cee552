/*
 * Connects the saved hunt with its side button, its panel and the claiming of gifts.
 * InitializePanel() settles which day it is, then InitUI() starts the countdown, fills the
 * button's ring and redraws the panel if it is open. When the countdown runs out, beginNextDay()
 * waits for the reward day to change and takes the same path again. Progress and gifts are read
 * from HuntDay each time they are drawn, so whatever changes them has to be followed by a redraw.
 */
#include "solo_events/weekly_hunt/hunt_panel.h"

#include "core/save/save_keys.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "events/event_definition.h"
#include "events/event_hints.h"
#include "rewards/parts/reward_day.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/rewards/widgets.h"
#include "shop/more_games/side_panel.h"
#include "shop/offers/sequencer.h"
#include "solo_events/weekly_hunt/hunt_day.h"
#include "solo_events/weekly_hunt/weekly_hunt.h"

using Hunt = WeaklyChallengesController;

// Likes are asked for by the date alone, whichever hunt the save has as active.
static const EventDefinition weeklyHunt{
    {.name = "WeeklyHuntEvent",
     .startCheck = attachCheck<WeeklyEventStartCheck>,
     .build = [](Node& node) { node.attach<Hunt>(); },
     .placedBetweenRuns = true,
     .wantsLikes = [] { return HuntDay::isFor(ChestHuntType::LikeHunt, rewardDay()); },
     .saved = HuntDay::saved()}};

// Offers the panel for opening by itself only while a gift waits; a null pointer stands for
// nothing to open. The controller may not exist yet, so it is tested first.
static const AutoOpenCandidate waitingGift{
    AutoOpenOfferType::WEEKLY_CHALLENGE, [](OfferOccasion) {
        return Hunt::Instance && Hunt::Instance->IsRewardIsAvailable() ? Hunt::Instance.get() : nullptr;
    }};

static WeeklyEventStartCheck& check() { return *WeeklyEventStartCheck::instance; }

// ------------------------------------------------------------------ The button

bool WeeklyEventStartCheck::IsEventAvailable() {
    // Without a complete table there is no hunt to look up, so the event isn't offered at all.
    return EventStartCheck::IsEventAvailable() && !HuntDay::MyHuntData().empty();
}

void WeeklyEventStartCheck::eventPlaced() {
    Node& icon = eventUIButton->ButtonImage->node();
    auto addRing = [&icon]() -> Picture& {
        Picture& ring = addPicture(*icon.parent(), "events/weekly_hunt/ring", icon.position(), {43, 43});
        // The ring takes the icon's index and pushes the icon one up. The second ring therefore
        // lands between the first and the icon, and its pie covers the brown ring as it fills.
        ring.node().setSiblingIndex(icon.siblingIndex());
        return ring;
    };
    addRing().color = Color::hex(0x8a5029);  // still to come
    Filler = addRing();
    Filler->fill = Picture::Fill::pie;
    icon.setSize({29, 29});
}

void WeeklyEventStartCheck::TerminateEvent() {
    // Locked first, so that firstWaitingGift() already finds nothing while the base class ends the
    // event.
    HuntDay::lock();
    EventStartCheck::TerminateEvent();
}

void WeeklyEventStartCheck::OnEventFinished() {
    if (!Hunt::Instance) return;
    // The end of the countdown is only the end of a day. The event is marked active again and the
    // controller moves on to the next hunt.
    eventTimer->IsEventIsActive = true;
    Hunt::Instance->run(Hunt::Instance->beginNextDay());
}

void WeeklyEventStartCheck::openEvent() { Hunt::Instance->OpenWeeklyHuntPanel(); }
bool WeeklyEventStartCheck::hasClaim() { return Hunt::Instance->IsRewardIsAvailable(); }

// ------------------------------------------------------------------ The day

void Hunt::onWake() {
    popup = EventPopup::add(node(), "WeeklyHunt", [this] { CloseWeeklyHuntPanel(); });
}

void Hunt::InitializePanel() {
    // The same day keeps its state and has only its stamp and number written again. The choice
    // comes before isNew() and InitUI(), which read what it has saved.
    if (HuntDay::isOf(rewardDay())) {
        HuntDay::goOn(rewardDay());
    } else {
        HuntDay::begin(rewardDay());
    }
    if (HuntDay::isNew()) AddEventInAutoOpen();
    InitUI();
}

// It has a countdown of its own, which takes the place of the one that has just ended. Under a clock that can't be
// trusted the old day stays.
Routine Hunt::beginNextDay() {
    // At least one frame passes even if the day has already changed, so the countdown that has
    // just ended can finish its own work before InitUI() starts it again. After that the day is
    // checked every frame.
    do co_await nextFrame();
    while (HuntDay::isOf(rewardDay()));
    InitializePanel();
}

void Hunt::InitUI() {
    check().eventTimer->ActivateTimer(GameUtilities::Now() + untilNextRewardDay());
    // Comes before the seen progress is read, because it cuts the saved progress to the last
    // target and seenProgress() is limited by that.
    const float share = HuntDay::GetProgressNew();
    // The ring starts from what the player saw last and fills to the present share. It is read
    // before show(), whose walk() marks everything as seen and would leave nothing to fill.
    check().Filler->setFillAmount(HuntDay::shareAt(HuntDay::seenProgress()));
    tween::fill(check().Filler->node(), share, 1).delay(1).real();
    check().refreshBadge();
    if (isPanelOpen) show();
}

bool Hunt::IsRewardIsAvailable() const { return HuntDay::firstWaitingGift().has_value(); }

void Hunt::TestCollectHunt() {
    // Adds exactly the first target, so from any progress the first gift is reached. It needs an
    // unlocked hunt.
    MyHuntCollectInGameplay::CollectHunt(ChestHuntType(HuntDay::ActiveHuntID()), HuntDay::hunt().gifts.front().target);
    InitializePanel();
}

// ------------------------------------------------------------------ The panel

void Hunt::InitialPanelOpenCall(std::function<void()> closeCallback) {
    EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
    OpenWeeklyHuntPanel();
}

void Hunt::OpenWeeklyHuntPanel() {
    if (isPanelOpen) return;
    // A refusal goes through panelCloseCall(), so that an opener waiting for the panel to close
    // can go on.
    if (HuntDay::ActiveHuntID() == HuntDay::locked || !clockAllows()) return panelCloseCall();
    // The flag is cleared before the claim. Its shown callback opens the panel again, and that
    // second call has to get past this branch.
    if (std::exchange(IsPreviousRewardAvailable, false)) {
        const Rewards left = HuntDay::previousRewards();
        claim(*this, {.name = forThreeWeeks("hunts before"),
                      .rewards = left,
                      .header = "Weekly Hunt Rewards!",
                      .granted = "PreviousRewardListCount_" + std::to_string(left.size()) + "_" +
                                 GameUtilities::GetDataEntryDateString(),
                      .due = [] { return !HuntDay::previousRewards().empty(); },
                      .mark = HuntDay::forgetPreviousRewards,
                      .shown = [this] { OpenWeeklyHuntPanel(); }});
        return;
    }
    // OpenPanel() comes before show(), since showGifts() does nothing while isPanelOpen is false.
    OpenPanel();
    show();
    if (auto& moreGames = MoreAppsSidePanel::instance) moreGames->OpenMoreAppsPanel();
}

void Hunt::show() {
    addView();
    check().eventTimer->showCountdownOn(*view.TimerText);
    showGifts();
    walk();
}

void Hunt::CloseWeeklyHuntPanel() {
    // With a gift waiting, closing hands out that gift and leaves the panel open, so two waiting
    // gifts take two presses before a third closes it. While the clock is mismatched the panel
    // closes without giving.
    if (IsRewardIsAvailable() && !GameUtilities::IsTimeMisMatched()) return GiveGiftOnClaimClick();
    if (auto& moreGames = MoreAppsSidePanel::instance; moreGames && moreGames->isPanelOn)
        moreGames->CloseMoreAppsPanel();
    popup->close();
    ClosePanel();
}

// From where the player has seen him last.
void Hunt::walk() {
    // Both figures are taken before markSeen(), which makes the seen progress equal to the present
    // one; read afterwards, they would never differ and the hunter would stand still.
    const int from = HuntDay::seenProgress(), to = HuntDay::progress();
    HuntDay::markSeen();
    // The place on the trail and the number shown follow the same way from 0 to 1: going from 10
    // to 30, the number is 20 halfway.
    auto place = [this, from, to, start = HuntDay::shareAt(from), goal = HuntDay::shareAt(to)](float way) {
        view.placeHunter(lerp(start, goal, way), int(std::lround(lerp(float(from), float(to), way))));
    };
    // Puts him at the start at once, as the sequence waits .4 seconds before it moves him. Without
    // new progress this is also where he stays.
    place(0);
    if (from == to) return;
    sequence()
        .wait(.4f)
        .call([this] { view.setWalking(true); })
        .append(tween::value(0, 1, 1.6f, place).ease(Ease::linear))
        .call([this] { view.setWalking(false); })
        .real()
        .with(*view.MovingTargetObject);
}

void Hunt::LoadHuntHintOn_i_ButtonPress() {
    const HuntData& hunt = HuntDay::hunt();
    // A copy, so that today's step and the translated words don't end up in the event's shared
    // hint.
    std::vector<HintStep> steps = check().look.hint;
    steps.insert(steps.begin(), {hunt.picture, hunt.HuntHintText});
    for (HintStep& step : steps) step.text = words(step.text);
    // The Sunday before this week's Monday: Monday is hunt 0 and goes back one day, Wednesday is 2
    // and goes back three, Sunday is 6 and goes back seven. The hint then shows the span from that
    // Sunday to the next.
    const DateTime lastSunday = rewardDay() - TimeSpan::days(HuntDay::ActiveHuntID() + 1);
    HintInfo& hint = showHintSteps(words("WeeklyHuntEvent"), steps);
    hint.SetTime(lastSunday.text(), (lastSunday + TimeSpan::days(7)).text());
    // An open hint would go on describing the old hunt after a change of day, so it is closed and
    // built anew for the new number.
    keepTrue(hint.node(), HuntDay::ActiveHuntID, [this, &hint] {
        hint.CloseHint();
        LoadHuntHintOn_i_ButtonPress();
    });
}

// ------------------------------------------------------------------ The gifts

void Hunt::showGifts() {
    if (!isPanelOpen) return;
    bool allCollected = true;
    for (int gift = 0; gift < HuntDay::giftCount; ++gift) {
        const bool collected = HuntDay::isCollected(gift);
        view.showBox(gift, collected, !collected && HuntDay::isReached(gift));
        allCollected &= collected;
    }
    // The two buttons exclude each other. "Continue" also stands while a passed gift waits, and
    // closing then hands it out.
    view.CollectButton->node().setActive(HuntDay::offersCollectButton());
    view.ContinueButton->node().setActive(!HuntDay::offersCollectButton());
    if (allCollected) setButtonWords(*view.ContinueButton, words("Great!"));
}

void Hunt::GiveGiftOnClaimClick() {
    if (auto gift = HuntDay::firstWaitingGift()) GiveGiftOfSelectedBox(*gift);
}

void Hunt::GiveGiftOfSelectedBox(int gift) {
    // Blocks a second press until the rewards have been shown, when the shown callback clears the
    // flag.
    if (isGiving_) return;
    // The gift's number is part of the claim's name, so the three gifts of one run are claimed
    // separately. The gift is due only while its saved flag is unset.
    isGiving_ = claim(*this, {.name = ofThisRun(DBKeys::WeaklyHuntCurrentProgress, std::to_string(gift)),
                              .rewards = HuntDay::hunt().gifts[size_t(gift)].rewards,
                              .header = "Weekly Hunt Rewards!",
                              .granted = "ActiveHuntID_" + std::to_string(HuntDay::ActiveHuntID()) + "_" +
                                         GameUtilities::GetDataEntryDateString(),
                              .due = [gift] { return !HuntDay::isCollected(gift); },
                              .mark = [gift] { HuntDay::markCollected(gift); },
                              .delay = .4f,
                              .shown = [this] { isGiving_ = false; }});
    // A claim that was refused leaves the badge, the boxes and the log as they were.
    if (!isGiving_) return;
    CallAnalyticLogEvent_OnRewardClaim("Chest_" + std::to_string(gift + 1));
    // The badge and the boxes are drawn again from the saved flags, which no longer count this
    // gift as waiting.
    check().refreshBadge();
    showGifts();
    playSound("HuntFound");
    burst(view.boxes[size_t(gift)].picture->node(), "stars");
}

void Hunt::ShowInfoOfRewardOnClick(int gift) {
    // Only a gift still out of reach shows its contents here.
    if (!HuntDay::isReached(gift))
        showGiftContents(HuntDay::hunt().gifts[size_t(gift)].rewards, view.boxes[size_t(gift)].picture->node());
}

void Hunt::ShowOpenRewardDetails(int gift) {
    RewardPopController::ViewRewardsInfo(HuntDay::hunt().gifts[size_t(gift)].rewards,
                                         view.boxes[size_t(gift)].picture->node(), CommonRewardPop::Bottom);
}
