/*
 * Runs a team contest's two popups on the map, an invitation and a board, on top of the way in
 * that the base class provides. A tap comes in through OpenPopup, which shows the invitation or
 * calls enter(); the base then loads the team and calls back entered(), which brings the record up
 * to date and draws the board. Closing the board goes through payAndLeave, where a prize is
 * claimed before dismiss() hands the map back. The flag busy_, shared with the base, turns away
 * taps while a load or a claim is on its way.
 */
#include "team_events/teams/member_panel.h"

#include "core/save/secure_store.h"
#include "core/text_sound/localised_text.h"
#include "events/event_definition.h"
#include "events/tester_buttons.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/people/local_player.h"
#include "team_events/contest/board.h"

MemberContestPanel::MemberContestPanel(MemberContest& contest, Look look)
    : TeamContestPanel({"Please join the team!", "Atleast {0} Members in your team to start this Event!"}),
      contest_(contest),
      look_(std::move(look)) {}

// The two popups close differently: the board by way of ClosePopup, which pays, the invitation by
// a plain dismiss, as it has nothing to settle.
void MemberContestPanel::onWake() {
    board_ = ContestPopup::add(node(), look_.name + "Board", [this] { ClosePopup(); });
    invitation_ = ContestPopup::add(node(), look_.name + "Invitation", [this] { dismiss(); });
}

// ------------------------------------------------------------------ Ways in

void MemberContestPanel::placed() {
    if (!isReachable()) return;
    const bool greets = check->isLive() && !EventSchedule::CheckIsOpenOnce(contest_.rules.event);
    // Cleared here, so that the first tap of the new run meets the invitation instead of going
    // straight to the board.
    if (greets) contest_.IsOpenOnce = false;  // it was another run's
    // Only an ended run is passed as urgent; a greeting or an open claim can wait for another
    // visit to the map.
    if (greets || hasEnded() || HasNewsFeedClaim()) openByItself(hasEnded());
}

bool MemberContestPanel::HasNewsFeedClaim() { return contest_.load() && contest_.HasClaimAvailable(); }

// A saved record keeps the event open even when no levels are left, so that a run already joined
// can still be finished and paid.
bool MemberContestPanel::isOpenToPlayer() const {
    return EventDefinition::hasLevelsLeft(contest_.rules.event) || SPrefs::HasKey(contest_.rules.dataKey);
}

void MemberContestPanel::OpenPopup() {
    // mayKnock stands last because it can show a toast and leave the panel, which must not happen
    // under a popup that is already open.
    if (board_->isPopupOn || invitation_->isPopupOn || !mayKnock()) return;
    const bool live = check->isLive();
    if (live) check->eventTimer->IsOpenOnceCalled();  // between two runs the next one is still to greet
    // A record, or an invitation already shown in this live run, leads to the board. That is how
    // Play works: the invitation sets IsOpenOnce, and its button calls OpenPopup again, which now
    // takes this branch.
    if (contest_.load() || (live && contest_.IsOpenOnce))
        enter();
    else
        OpenInfoPopup(live);
}

void MemberContestPanel::showEnd() {
    if (busy_) return;
    // An open invitation is replaced by its Finished form. With no board open, the next line then
    // ends the call.
    if (invitation_->isPopupOn) OpenInfoPopup(false);
    if (!board_->isPopupOn) return;
    // Nobody tapped for this reload, so if it fails the panel goes without a toast.
    unasked_ = true;
    enter();
}

void MemberContestPanel::showAnew() {
    if (busy_) return;
    // The team is already loaded while the board is open, so it is redrawn at once without
    // enter(). If the record has gone, there is nothing to draw and the panel closes.
    if (board_->isPopupOn) return contest_.load() ? entered() : dismiss();
    if (!invitation_->isPopupOn || !contest_.load()) return;
    invitation_->close();
    enter();
}

void MemberContestPanel::OpenInfoPopup(bool isPlay) {
    OpenPanel();
    unasked_ = false;
    // With |= the Finished form, which passes false, leaves an earlier true standing.
    contest_.IsOpenOnce |= isPlay;
    // Wraps what a button leads to: the button goes dead first, so that a second tap during the
    // wait can't start goOn twice, and goOn runs once the invitation has had its time to close.
    auto closeThen = [this](std::function<void()> goOn) {
        return [this, goOn = std::move(goOn)](Button& button) {
            button.interactable = false;
            invitation_->close();
            after(look_.boardAfterInvitation, goOn);
        };
    };
    // Asked again, since the run may end while the invitation is closing.
    auto play = [this] { check->isLive() ? OpenPopup() : leave(); };
    auto findTeam = [this] {
        if (mayKnock()) run(leadToTeams());
    };
    // Starts as the Finished form; a live run replaces it with Play, and an obstacle replaces that
    // in turn, with the reason as its text and a button to the teams.
    Invitation invitation{words(look_.ended), words("Finished"), [this](Button&) { dismiss(); }};
    if (isPlay) invitation = {words(look_.invitation), words("Play"), closeThen(play)};
    if (const std::string why = obstacle(); isPlay && !why.empty())
        invitation = {why, words("Teams"), closeThen(findTeam)};
    addInvitation(invitation_->open(*check, invitationSize), *check, std::move(invitation));
}

// ------------------------------------------------------------------ The board

void MemberContestPanel::entered() {
    // A player with a record gets past this point even after the run, because it still has to be
    // settled; anyone else needs a live one.
    const bool joined = contest_.load();
    if (!joined && !check->isLive()) return leave();
    // The record and the gain are taken before Activate, so that the board can start from the
    // earlier standings and a rise can be told. Whoever joins just now has no earlier record, and
    // gets the fresh one for both.
    std::optional<TeamContestRecord> before = contest_.record;
    const int gainBefore = contest_.teamsGain();
    contest_.Activate();
    isOver_ = !contest_.CheckIsNewRecord();

    OpenPanel();
    const bool wasOpen = board_->isPopupOn, rises = joined && contest_.teamsGain() > gainBefore;
    Node& panel = board_->open(*check, boardSize);
    addBoard(panel, joined ? *before : *contest_.record);
    const Rewards owed = isOver_ ? closingPrize().allRewards() : Rewards();
    // The same popup serves one opening after another, so a callback set for an ended run must be
    // cleared before a live one is shown.
    board_->insteadOfComingBack = nullptr;
    if (isOver_) board_->insteadOfComingBack = [this] { payAndLeave(); };
    if (isOver_) addClaimButton(panel, owed, [this] { ClosePopup(); });
    if (!owed.empty()) celebrate(panel);
    // A redraw of an open board is silent unless the team's gain has risen.
    if (!wasOpen || rises) playSound(rises ? look_.risesWith : look_.opensWith);

    auto add = [this] {
        addTestPoints();
        entered();
    };
    auto finish = [this] {
        contest_.IsTestFinished = true;
        entered();
    };
    auto clear = [this] {
        contest_.ClearDataKey();
        dismiss();
    };
    addTesterButtons(panel, {{"plus", add}, {"hourglass", finish}, {"dustbin", clear}});
}

// Pairs each member's present row with the place and gain of the earlier record; a member who
// wasn't in it gets no earlier place. The strip goes before the first row below `enough`: gains of
// 9, 5 and 2 with 5 as the limit give index 2.
Standings MemberContestPanel::members(const TeamContestRecord& before, int enough) const {
    const std::vector<TeamContestUser> earlier = byGain(before.eventGrpUsers);
    Standings list{.rows = {}, .scoreIcon = {}, .board = board_, .withTeams = false, .pinsOwn = true};
    for (const TeamContestUser& member : contest_.GetSortedParticipantUsers()) {
        Standing row{.user = member.asUser(), .score = member.gain(), .own = isPlayersId(member.UserID)};
        if (const int place = placeAmong(earlier, &TeamContestUser::UserID, member.UserID); place >= 0)
            row.before = {place, earlier[size_t(place)].gain()};
        if (row.score < enough && list.stripBefore < 0) list.stripBefore = int(list.rows.size());
        list.rows.push_back(std::move(row));
    }
    return list;
}

// ------------------------------------------------------------------ Prizes, and the way out

bool MemberContestPanel::isOwed() { return isOver_ && !closingPrize().allRewards().empty(); }

// Wraps the prize's callbacks: shown first lowers busy_, and due loads the record again, so that
// nothing is paid for one that has gone meanwhile. The caller must set shown, as it is called
// unchecked, while due may be empty.
bool MemberContestPanel::pay(Claim prize) {
    if (busy_) return false;
    prize.shown = [this, then = std::move(prize.shown)] {
        busy_ = false;
        then();
    };
    prize.due = [this, due = std::move(prize.due)] { return contest_.load() && (!due || due()); };
    return busy_ = claim(*this, std::move(prize));
}

void MemberContestPanel::ClosePopup() {
    if (!busy_ && board_->isPopupOn) payAndLeave();
}

// A run that is over goes in the frame in which it pays. Under a wrong clock it waits for another day.
void MemberContestPanel::payAndLeave() {
    Claim prize = contest_.load() ? closingPrize() : Claim();
    if (prize.allRewards().empty()) {
        // An ended run that owes nothing is closed here, since no claim will come to settle it.
        if (isOver_) contest_.closeRun();
        return dismiss();
    }
    if (isOver_) prize.mark = [this] { contest_.settleRun(); };
    prize.shown = [this] { dismiss(); };
    // When the claim is refused the panel closes from here; otherwise prize.shown does it.
    if (!pay(std::move(prize))) dismiss();
}

void MemberContestPanel::closePopups() {
    board_->close();
    invitation_->close();
}
