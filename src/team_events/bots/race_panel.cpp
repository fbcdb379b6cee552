/*
 * Puts a race on the screen: the event's button, the invitation to join, and the board with its
 * prize. A tap leads to the invitation or to openBoard(), which joins if need be, moves everybody,
 * saves and draws. Closing a board with a prize owed goes through pay() and paid() to
 * closeBoard(), which clears a race that is over and has nothing left to claim. busy_ is true
 * while a claim runs, and the claim's `shown` has to lower it. isOver_ and hasClaimRewardAvailable
 * are set when the board opens and decide how it may be left.
 */
#include "team_events/bots/race_panel.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/network.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/text_sound/localised_text.h"
#include "events/event_definition.h"
#include "events/tester_buttons.h"
#include "shell/notices/toast.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/input_switch.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/bots/side_card.h"
#include "team_events/contest/board.h"

// The parts hold references to `race`, `look` and `noted`, which therefore have to outlive them.
EventParts raceForFinds(BotRace& race, const RaceLook& look, int (*collected)(), bool& noted) {
    const RaceRules& rules = race.rules;
    // Gives 0 while the player isn't in a race or has reached its goal, so finds are neither
    // counted nor shown as a stake then.
    auto found = [&race, collected] { return race.isOn() ? collected() : 0; };
    auto bank = [&race, &noted, found](const WonLevel&) {
        race.count(found());
        noted |= found() > 0;
    };
    return {.name = rules.event,
            .startCheck = attachCheck<RaceStartCheck>,
            .build = [&race, &look](Node& node) { node.attach<RacePanel>(race, look); },
            .placedBetweenRuns = true,
            .finishedToast = FinishedToast::weekMonthOrSilent,
            .besideLevelPanel = true,
            .countsIn = {LevelKind::journey, LevelKind::garden, LevelKind::bonusRound},
            .atStake = [&look,
                        found] { return found() > 0 ? std::optional(Stake{look.scoreIcon, found()}) : std::nullopt; },
            .levelWon = bank,
            .earned = {look.scoreIcon, [&rules] { return SPrefs::GetInt(rules.scoreKey); }},
            .saved = {SavedKey{rules.dataKey, SavedKey::record, SavedKey::moment}.ending(SavedKey::account),
                      SavedKey{rules.scoreKey, SavedKey::balance}.shown().ending(SavedKey::account)},
            .awaitsPlayer = [&race] { return race.load(); },
            .runEndsWith = SavedKey::account};
}

// ------------------------------------------------------------------ The button

void RaceStartCheck::eventPlaced() {
    panel = placedEvent->need<RacePanel>();
    panel->check = this;
    if (panel->look.flies) collects(*panel->look.flies);
}

void RaceStartCheck::openEvent() { panel->OpenPlayAreaPopup(); }

void RaceStartCheck::OnEventFinished() {
    if (!panel) return;
    if (auto* card = panel->node().get<RaceSideCard>()) card->showEnd();
    panel->showAnew();
}

// A board that is open has loaded the race, and keeps it as it shows it.
bool RaceStartCheck::hasClaim() {
    BotRace& race = panel->race;
    // The answer is also left in eventTimer, where showOnButton() reads it.
    return eventTimer->HasClaimAvailable = panel->IsPanelOpen() ? race.HasClaimAvailable() : race.HasNewsFeedClaim();
}

// Nobody is invited to a race in which they can't move any more.
bool RaceStartCheck::isLive() const {
    return isRunNow() &&
           (EventDefinition::hasLevelsLeft(eventTimer->EventName) || SPrefs::HasKey(panel->race.rules.dataKey));
}

// Stricter than isLive(): a saved race doesn't count, because beginNext() clears it before it
// joins another.
bool RaceStartCheck::hasNext() const { return isRunNow() && EventDefinition::hasLevelsLeft(eventTimer->EventName); }

void RaceStartCheck::InitEventUIButton() {
    eventTimer->IsEventIsActive = isLive();
    showOnButton();
}

// The last one stands until the next race can be joined.
int RaceStartCheck::place() const {
    return isLive() && !panel->race.load() ? 0 : EventSchedule::GetRank(eventTimer->EventName);
}

void RaceStartCheck::showOnButton() {
    refreshBadge();
    if (!isLive()) showButton(eventTimer->HasClaimAvailable);
    if (!panel->look.league) return;
    if (OnLevelScreenRankText) OnLevelScreenRankText->destroy();
    Node& face = *eventUIButton->UnlockedButton;
    const int rank = place();
    OnLevelScreenRankText =
        addBadge(face, rank > 0 ? std::to_string(rank) : "-", EventUIButton::markAt, "green").node().parent();
    OnLevelScreenRankText->name = "LeaguePlace";
    OnLevelScreenRankText->setScale(.76f);
}

// ------------------------------------------------------------------ Ways in

void RacePanel::onWake() {
    board_ = ContestPopup::add(node(), std::string(race.rules.name) + "Board", [this] { ClosePlayAreaPopup(); });
    const RaceRules::Span draw = race.rules.pointsAStep;
    if (draw.least < draw.most) board_->MyPanel->attach<ChangesByItself>();  // the bots' points are drawn at each look
    invitation_ = ContestPopup::add(node(), std::string(race.rules.name) + "Invitation", [this] { CloseInfoPopup(); });
    if (look.sideCard) node().attach<RaceSideCard>(*this);
}

// A race to a goal may be over before its run is.
bool RacePanel::hasEnded() const {
    if (!race.load()) return false;
    if (race.rules.goal) {
        // The bots have to be moved first, since an arrival may end the race, and the result
        // saved, because the next load() reads the stored record.
        race.UpdateUsers();
        race.SaveDataKey();
    }
    return race.isOver();
}

void RacePanel::onStart() {
    const bool greets = check->isLive() && !EventSchedule::CheckIsOpenOnce(race.rules.event);
    if (greets) race.IsOpenOnce = false;  // it was another run's
    if (greets || hasEnded() || check->hasClaim()) AddEventInAutoOpen();
}

// A board that couldn't pay tells of the end at a later visit.
void RacePanel::InitialPanelOpenCall(std::function<void()> closeCallback) {
    EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
    const bool ended = hasEnded();
    // When nothing opens, the close call is made at once, or whatever waits for it would go on
    // waiting.
    if (GameUtilities::IsTimeMisMatched() || (ended && isOffline()))
        panelCloseCall();
    else
        ended ? openBoard() : OpenPlayAreaPopup();
}

void RacePanel::OpenPlayAreaPopup() {
    if (busy_ || board_->isPopupOn) return;
    // In a live run, a joined race or an earlier invitation leads to the board, whose Activate()
    // joins if need be; otherwise the player is invited. Outside a run the board opens for a prize
    // that can be claimed, else the invitation says that the race has ended.
    if (check->isLive())
        race.load() || race.IsOpenOnce ? openBoard() : OpenInfoPopup(true);
    else
        race.HasNewsFeedClaim() ? openBoard() : OpenInfoPopup(false);
}

// The others have gone on, though this may be the first board of a race.
void RacePanel::showAnew() {
    if (busy_) return;
    race.boardClosed();
    race.sideCardClosed();
    if (invitation_->isPopupOn && race.load()) invitation_->close(), openBoard();
    if (invitation_->isPopupOn) OpenInfoPopup(check->isLive());
    // A race that no longer loads has nothing to draw, so its board closes.
    if (board_->isPopupOn) race.load() ? openBoard() : closeBoard();
}

// Between two runs nothing is noted: the same month may hold the next one, which is still to greet.
void RacePanel::noteOpening() {
    OpenPanel();
    if (check->isLive()) check->eventTimer->IsOpenOnceCalled();
}

// ------------------------------------------------------------------ The invitation

void RacePanel::OpenInfoPopup(bool toPlay) {
    noteOpening();
    // Noted even if the player closes the invitation without joining: the next tap in a live run
    // then opens the board, and that joins.
    race.IsOpenOnce |= toPlay;
    auto join = [this](Button& button) {
        // The invitation may have stood open past the end of the run.
        if (isTooLate()) return CloseInfoPopup();
        accept(button, race.rules.reportsGiftOfInvitation, [this] {
            invitation_->close();
            after(.2f, [this] { OpenPlayAreaPopup(); });
        });
    };
    Invitation invitation{words(look.ended), words("Finished"), [this](Button&) { CloseInfoPopup(); }};
    if (toPlay)
        invitation = {words(look.invitation), race.rules.gift ? words("Start") : words("Play"), join, race.rules.gift};
    if (const int rank = check->place(); rank && look.league) invitation.place = std::to_string(rank);
    addInvitation(invitation_->open(*check, invitationSize, [this] { showHint(); }), *check, std::move(invitation));
}

void RacePanel::CloseInfoPopup() {
    if (busy_) return;
    invitation_->close();
    ClosePanel();
}

bool RacePanel::isTooLate() const {
    if (check->isLive()) return false;
    showToast("Event has been finished!");
    return true;
}

// The gift is marked by joining, so that no way of leaving the game brings it twice.
void RacePanel::accept(Button& button, bool reportGift, std::function<void()> then) {
    Node* heart = button.node().parent()->findBelow("Gift");
    // Without a gift there is nothing to mark, so joining is left to openBoard(); a race that
    // loads is simply shown.
    if (!heart || race.load()) {  // it has been joined on another device
        button.interactable = false;
        race.IsOpenOnce = true;
        return then();
    }
    auto join = [this] {
        EventSchedule::DeleteEventKeys(race.rules.event, true, true);
        race.IsOpenOnce = true;
        race.Activate();
    };
    auto arrived = [this, then = std::move(then)] {
        busy_ = false;
        enableInputs(true);
        then();
    };
    // The gift is due only while no race loads, and `join` creates one. If claim() returns false,
    // the inputs stay on and the invitation stays open.
    busy_ = claim(*this, {.name = ofThisRun(race.rules.dataKey, " gift"),
                          .rewards = {{RewardType::InfiniteHeartTime, giftMinutes}},
                          .due = [this] { return !race.load(); },
                          .mark = join,
                          .button = button,
                          .flyFrom = heart,
                          .shown = arrived});
    if (!busy_) return;
    // Undone in `arrived`, which also lowers busy_; without that the player would be shut out.
    enableInputs(false);
    if (reportGift) CallAnalyticLogEvent_OnRewardClaim("InfiniteHeartTime");
}

// ------------------------------------------------------------------ The board

void RacePanel::openBoard() {
    race.Activate();
    // Taken after the race is loaded or joined and before anybody moves: the board gets these
    // places as the earlier ones, and gainBefore tells whether the player has risen.
    const std::vector<Racer> before = race.GetSortedParticipantDatas();
    const int gainBefore = race.player().gain();
    // Under afterOneLook the first update leaves the bots still, so a count of 2 can move them
    // within one opening, while 1 leaves that to the next.
    for (int update = 0; update < race.rules.updatesOnBoard; ++update) race.UpdateUsers();
    race.SaveDataKey();
    isOver_ = race.isOver();
    hasClaimRewardAvailable = race.HasClaimAvailable();
    if (look.league) EventSchedule::SetRank(race.rules.event, race.player().Rank);

    noteOpening();
    // wasOpen has to be read before open() changes it. Drawing an open board again is silent
    // unless the player has risen.
    const bool wasOpen = board_->isPopupOn, rises = race.player().gain() > gainBefore;
    Node& panel = board_->open(*check, boardSize, [this] { showHint(); });
    addBoard(panel, before);
    addTesterTools(panel);
    keepTrue(panel, [this] { return race.stepsOnBoard(); }, [this] { showAnew(); });
    if (!wasOpen || rises) playSound(rises ? look.risesWith : look.opensWith);
    if (hasClaimRewardAvailable) celebrate(panel);
}

int RacePanel::paceOf(const Racer& racer) const {
    // A racer with a LevelTime of 0, such as the player, is shown with the play time that the
    // record keeps.
    return racer.LevelTime ? racer.LevelTime : race.record->PlayTimeAtStartTime;
}

void RacePanel::ClosePlayAreaPopup() {
    if (busy_ || !board_->isPopupOn) return;
    const bool mayPay = race.rules.paysOffline || !isOffline();
    // Closing claims an owed prize first. When pay() starts a claim, the board stays until paid()
    // closes it; otherwise it closes now.
    if (!hasClaimRewardAvailable || !mayPay || !pay()) closeBoard();
}

void RacePanel::beginNext() {
    if (busy_ || !isOver_ || !check->hasNext()) return closeBoard();
    // Needed before openBoard(), whose Activate() would otherwise load the finished race again.
    race.ClearDataKey();
    openBoard();
}

// A prize that couldn't be paid waits, and the race with it.
void RacePanel::closeBoard() {
    hasClaimRewardAvailable = false;
    // Asks the race itself, as the flag has just been lowered and would let an unpaid race be
    // cleared.
    if (isOver_ && !race.HasClaimAvailable()) race.ClearDataKey();
    race.boardClosed();
    board_->close();
    ClosePanel();
    check->showOnButton();
}

// ------------------------------------------------------------------ The prize

void RacePanel::ClaimButtonClick() {
    if (busy_ || !mayClaimOnline()) return;
    // When pay() fails and the prize is still available, the board stays open for another try; it
    // closes when nothing is owed.
    if (!hasClaimRewardAvailable || (!pay() && !race.HasClaimAvailable())) closeBoard();
}

bool RacePanel::pay(float delay) {
    if (busy_ || !race.HasClaimAvailable()) return false;
    // Counts from 0 and lies within the prizes, as HasClaimAvailable() has checked. The text gets
    // both countings, so the winner's place is given as 0 and as 1.
    const int place = race.playersRank();
    const auto [level, subLevel] = AlwaysAliveScript::instance->GetCurrentLevel();
    using std::to_string;
    const std::string granted =
        withValues(race.rules.granted, {to_string(level), to_string(subLevel), to_string(place), to_string(place + 1),
                                        GameUtilities::GetDataEntryDateString()});
    // The result goes into busy_ as well as to the caller, so a claim that didn't start blocks
    // nothing. `due` loads the stored race again, so a prize that is saved as claimed is no longer
    // due.
    return busy_ = claim(*this, {.name = race.prizeName(),
                                 .rewards = race.prizes().at(size_t(place)),
                                 .header = race.rules.rewardHeader,
                                 .granted = granted,
                                 .due = [this] { return race.HasNewsFeedClaim(); },
                                 .mark = [this] { race.OnClaimed(); },
                                 .delay = delay,
                                 .box = race.rules.prizeInChest ? RewardBoxType::Common : RewardBoxType::None,
                                 .shown =
                                     [this] {
                                         busy_ = false;
                                         paid();
                                     }});
}

void RacePanel::paid() {
    if (race.rules.prizeInChest) CallAnalyticLogEvent_OnRewardClaim("ChestBox");
    closeBoard();
}

// ------------------------------------------------------------------ For testers

void RacePanel::addTesterTools(Node& panel) {
    auto add = [this] {
        // Goes to the saved count directly, past the checks in BotRace::count(); openBoard() then
        // takes it into the record.
        MyDB::Count(race.rules.scoreKey, race.rules.testerAdds);
        UserManager::UpdatedUserIfRequire();
        openBoard();
    };
    auto finish = [this] {
        race.IsTestFinished = true;
        if (const int days = race.rules.testerGoesBackDays)
            race.record->StartDate = (GameUtilities::Now() - TimeSpan::days(days)).ticks;
        // Saved before closing, because the claim loads the stored race again and would lose the
        // earlier start.
        race.SaveDataKey();
        ClosePlayAreaPopup();
    };
    std::vector<TesterButton> buttons{{"hourglass", finish}};
    if (race.rules.testerAdds) buttons.push_back({"plus", add});
    addTesterButtons(panel, buttons);
}
