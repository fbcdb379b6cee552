/*
 * Registers the weekly bonus contest as an event and runs its board and greeting. OpenPopup makes
 * the checks that the player is told about, OpenPopupIE waits for the cloud data, and show joins
 * or updates the contest and builds the board, which showAnew repeats after a change. ClosePopup
 * and OnClaimButtonClick settle a finished week, and both end in close, which gives the turn back
 * through panelCloseCall. While claiming_ is set, opening, redrawing, closing by the player and a
 * second claim are refused.
 */
#include "team_events/bonus_level/leaderboard.h"

#include "accounts/prompts.h"
#include "core/save/save_keys.h"
#include "core/services/network.h"
#include "core/services/utilities.h"
#include "core/state/bonus_rounds.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "events/event_definition.h"
#include "map/levels/level_configs.h"
#include "shell/notices/toast.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/bonus_level/bonus_view.h"
#include "team_events/contest/board.h"

using Board = BonusLevel_LeaderBoardController;

static BonusLevelEventStartCheck& check() { return *BonusLevelEventStartCheck::instance; }

static const EventDefinition bonusLevel{
    {.name = BonusLevelController::event,
     .startCheck = attachCheck<BonusLevelEventStartCheck>,
     .build = [](Node& node) { node.attach<Board>(); },
     .countsIn = {LevelKind::bonusRound},
     .levelWon = [](const WonLevel&) { contest.roundWon(); },
     .earned = {"events/bonus_level/icon", BonusLevelStaticVariables::GetCurrentScore},
     .saved = {SavedKey{DBKeys::BonusLevelDataKey, SavedKey::record, SavedKey::moment}.shown(SavedKey::Shown::always),
               {BonusLevelController::wonKey, SavedKey::balance}},
     .lasting = {SavedKey{DBKeys::BonusLevelScore, SavedKey::balance}.shown(),
                 SavedKey{DBKeys::BonusLevelEndOnRound}.shown(),
                 {"LastUnlockedLevelAtStartEvent", SavedKey::player}},
     .awaitsPlayer = [] { return contest.load(); }}};

// load comes first because SetBonusLevelQuote is true without a record and judges whatever record
// is in memory.
static bool hasEnded() { return contest.load() && !contest.SetBonusLevelQuote(); }

// An update may have brought a new restaurant since: a week that is over is paid all the same.
bool BonusLevelEventStartCheck::IsEventAvailable() {
    return TruckLevelConfigs::instance && (TruckLevelConfigs::instance->IsAllLevelCompleted || hasEnded());
}

void BonusLevelEventStartCheck::openEvent() { Board::instance->OpenPopup(); }

// A board that is open keeps the scores as it shows them.
bool BonusLevelEventStartCheck::hasClaim() {
    // HasNewsFeedClaim would reload the record and recalculate the scores beneath an open board,
    // so there the flag from the last NewSetUp answers.
    return Board::instance->isOpen() ? contest.hasClaimRewardAvailable : contest.HasNewsFeedClaim();
}

// ------------------------------------------------------------------ Opening

void Board::onWake() {
    popOpenCloseAnim = ContestPopup::add(node(), "BonusBoard", [this] { ClosePopup(); });
    elsewhere_.add(changedElsewhere, [this] { showAnew(); });
}

void Board::onStart() {
    if (auto& queue = UiPanelOpener::Instance; queue && hasEnded())
        queue->InsertInQueue(this, UiPanelOpener::Urgency::cannotWait);
}

bool Board::isOpen() const { return popOpenCloseAnim->isPopupOn; }

// What would be refused is told at a later visit.
void Board::InitialPanelOpenCall(std::function<void()> closeCallback) {
    panelCloseCall = std::move(closeCallback);
    // Offline, signed out or without a round played, OpenPopup would show a message; here the
    // callback is called in silence instead, so that the next panel can have its turn.
    const bool opens = !isOffline() && SignInState::IsLoggedIn && !GameUtilities::IsTimeMisMatched() &&
                       BonusLevelController::hasPlayedRound() && hasEnded();
    opens ? OpenPopup() : panelCloseCall();
}

// Nobody joins on the day between two weeks: that competition would be over at once, with the player in the lead.
void Board::OpenPopup() {
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    if (!SignInState::IsLoggedIn) return askToSignIn("Please Log-In!");
    if (!BonusLevelController::hasPlayedRound()) return showToast("Please Play Round-1!");
    if (claiming_ || isOpen()) return;
    // A record still opens the board after its week, as a prize may be due.
    if (!check().isLive() && !contest.load()) return check().toastFinished();
    // A second press during the loading replaces the first routine, so the board isn't opened
    // twice.
    opening_.stop();
    opening_ = run(OpenPopupIE());
}

Routine Board::OpenPopupIE() {
    co_await APIHandler::LoadUserAndTeamsIfNotLoaded(true);
    // Tested again after the wait, since show needs a user who is loaded and still signed in.
    if (!isSignedInAndLoaded()) {
        showToast("Please Check Your Internet Connection");
        co_return panelCloseCall();
    }
    playSound("BonusBoardOpen");
    show();
}

void Board::show() {
    contest.load();
    // Copied before NewSetUp changes the scores, so the board is given the standings as last
    // saved. The list is empty when the player joins just now, and then the new standings serve.
    const std::vector<BonusLevelUser> before = contest.GetSortedParticipantDatas();
    contest.NewSetUp(CurrentUser::User());
    Node& panel = popOpenCloseAnim->open(check(), boardSize);
    addBoard(panel, before.empty() ? contest.GetSortedParticipantDatas() : before);
    auto standings = [] { return std::pair(contest.SetBonusLevelQuote(), contest.stepsOnBoard()); };
    // The pair changes when the week ends or the bots move on, and showAnew then builds the board
    // again.
    keepTrue(panel, standings, [this] { showAnew(); });
}

void Board::showAnew() {
    // If the record has gone, show would found a new contest through NewSetUp, so the board closes
    // instead. During a claim nothing is done, because the claim's mark removes the record itself.
    if (isOpen() && !claiming_) contest.load() ? show() : close();
}

void Board::TestAdd2Score() {
    BonusLevelStaticVariables::SetCurrentLevel(BonusLevelStaticVariables::GetCurrentScore() + 10);
    show();
}

// ------------------------------------------------------------------ Claiming and closing

void Board::ClosePopup() {
    if (claiming_ || !isOpen()) return;
    // Closing claims a prize that is due. Without one, a finished record is removed so that a
    // later opening can join a new week; in a live week the event is only marked as opened once.
    if (contest.hasClaimRewardAvailable) return OnClaimButtonClick();
    if (!contest.IsNewRecord) {
        contest.ClearDataKey();
        contest.SaveDataKey();
    } else if (check().isLive()) {
        check().eventTimer->IsOpenOnceCalled();
    }
    close();
}

void Board::OnClaimButtonClick() {
    if (claiming_ || !isOpen()) return;
    if (!contest.hasClaimRewardAvailable) {
        contest.ResetCurrentWeekData();
        return close();
    }
    // Read before the claim, because mark removes the record. The flag was set for a place within
    // the prizes, so at finds an entry; granted counts from 0, and the winner has Rank_0.
    const int place = contest.GetRank(CurrentUser::loginId());
    claiming_ =
        claim(*this, {.name = markedBy(DBKeys::BonusLevelDataKey),
                      .rewards = BonusLevelController::prizes().at(size_t(place)),
                      .header = "Bonus Level Rewards!",
                      .granted = "Rank_" + std::to_string(place) + "_" + GameUtilities::GetDataEntryDateString(),
                      .due = [] { return contest.HasNewsFeedClaim(); },
                      .mark = [] { contest.ResetCurrentWeekData(); },
                      .box = RewardBoxType::Common,
                      .shown = [this] { close(); }});
    if (!claiming_) close();  // under a wrong clock the prize waits
}

void Board::close() {
    claiming_ = false;
    // Comes before refreshBadge, because hasClaim goes by the flag as long as the board counts as
    // open.
    popOpenCloseAnim->close();
    check().refreshBadge();
    if (auto& view = BonusLevelUIController::instance) view->buttonControls->SetRank();
    panelCloseCall();
}

// ------------------------------------------------------------------ The week's greeting

void BonusLevelStartPanel::onWake() {
    // Closing the panel in another way runs the same handler as Enter, so the waiting callback is
    // called too.
    popOpenCloseAnim = ContestPopup::add(node(), "BonusInvitation", [this] { EnterButton_Clicked(); });
}

void BonusLevelStartPanel::InitialPanelOpenCall(std::function<void()> closeCallback) {
    panelCloseCall = std::move(closeCallback);
    // Marked at opening and not at Enter, so the greeting counts as shown even if the game is left
    // with the panel open.
    check().eventTimer->IsOpenOnceCalled();
    addInvitation(popOpenCloseAnim->open(check(), invitationSize), check(),
                  {words("You have mastered every kitchen! Win surprise rounds and climb this week's ranking."),
                   words("Enter"), [this](Button&) { EnterButton_Clicked(); }});
}

void BonusLevelStartPanel::EnterButton_Clicked() {
    popOpenCloseAnim->close();
    panelCloseCall();
}
