/*
 * Stands between a contest's button on the map and its board. TeamContestCheck looks after the
 * button and passes taps and the end of a run to its panel; TeamContestPanel leads from there
 * through mayKnock, enter and loadAndEnter to entered(), which the contest itself supplies.
 * Whoever can't go on ends in leave(), which lowers the flags, lets the queue go on and refreshes
 * the button. In between, busy_ keeps a second tap out, and unasked_ decides whether a refusal is
 * spoken.
 */
#include "team_events/teams/team_gate.h"

#include "accounts/prompts.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "platform/scene/at_end.h"
#include "shell/notices/toast.h"
#include "shell/rewards/widgets.h"
#include "social/inbox/inbox_panel.h"
#include "social/popups/popup_manager.h"
#include "team_cloud/module/map_entry.h"
#include "team_cloud/people/local_player.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

// ------------------------------------------------------------------ The button

void TeamContestCheck::eventPlaced() {
    // Ties the two together in both directions; the calls below use panel, and leave() uses check,
    // without asking whether they are set.
    panel = placedEvent->need<TeamContestPanel>();
    panel->check = this;
}

void TeamContestCheck::InitEventUIButton() {
    eventTimer->IsEventIsActive = isLive();
    panel->placed();
    showOnButton();
}

void TeamContestCheck::openEvent() { panel->OpenPopup(); }

void TeamContestCheck::OnEventFinished() {
    if (panel) panel->showEnd();
}

bool TeamContestCheck::hasClaim() {
    // The answer is also kept in the timer. Signed out, the panel isn't asked at all and the claim
    // counts as none.
    return eventTimer->HasClaimAvailable = SignInState::IsLoggedIn && panel->HasNewsFeedClaim();
}

bool TeamContestCheck::isLive() const { return isRunNow() && panel->isOpenToPlayer(); }

void TeamContestCheck::showOnButton() {
    refreshBadge();
    // During a live run only the badge is refreshed; otherwise the button is shown or hidden by
    // whether a run is still to be settled.
    if (!isLive()) showButton(SignInState::IsLoggedIn && panel->hasEnded());
}

// ------------------------------------------------------------------ Opening and closing by itself

// A badge on a board leads to a team's page, where the player may change teams; or they are removed from theirs.
void TeamContestPanel::onStart() {
    keepFresh(node(), [this] {
        const std::string& team = CurrentUser::User().TeamID;
        // The exchange stands last on purpose: while the panel is busy or closed team_ stays as it
        // was, so a change of team during a load is noticed at the first look after it instead of
        // being swallowed.
        if (busy_ || !IsPanelOpen() || std::exchange(team_, team) == team) return;
        closePopups();
        if (const std::string notice = Inbox_Message::removalNotice(); !notice.empty())
            after(.1f, [notice] { showToastAsItIs(notice); });  // not over what is closing
        run(leaveAfterHub());
    });
}

void TeamContestPanel::OpenPanel() {
    // Noted at each opening, so that the watch in onStart compares with the team of this visit and
    // not with that of an earlier one.
    team_ = CurrentUser::User().TeamID;
    EventBasePanelInitialzer::OpenPanel();
}

bool TeamContestPanel::isReachable() { return !isOffline() && SignInState::IsLoggedIn; }

void TeamContestPanel::openByItself(bool urgent) {
    urgent_ = urgent;
    AddEventInAutoOpen();
}

void TeamContestPanel::InitialPanelOpenCall(std::function<void()> closeCallback) {
    EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
    if (busy_ || IsPanelOpen()) return;  // the player was quicker
    // Leaving rather than just returning is needed here, or the queue would wait for a panel that
    // doesn't open.
    if (GameUtilities::IsTimeMisMatched() || !isReachable()) return leave();
    // Must be set before OpenPopup, whose refusals ask this flag whether to show a toast.
    unasked_ = true;
    OpenPopup();
}

void TeamContestPanel::dismiss() {
    closePopups();
    leave();
}

void TeamContestPanel::leave() {
    // Both flags go down before the close callback runs; a busy_ left standing would make mayKnock
    // refuse later taps.
    busy_ = unasked_ = false;
    ClosePanel();
    panelCloseCall();
    check->showOnButton();
}

// ------------------------------------------------------------------ The way in

void TeamContestPanel::turnAway(const std::string& why) {
    // The flag is read before leave(), which clears it.
    if (!unasked_) showToastAsItIs(why);
    leave();
}

bool TeamContestPanel::mayKnock() {
    if (busy_) return false;
    if (isOffline()) {
        turnAway(words("Please Check Your Internet Connection!"));
    } else if (!SignInState::IsLoggedIn) {
        // Copied for the same reason: after leave() the flag would say that the player had asked.
        const bool asked = !unasked_;
        leave();
        if (asked) askToSignIn();
    }
    // Both refusals above have already left the panel, and this gives false for them, so a caller
    // only has to stop.
    return isReachable();
}

// A run that is over is settled with however many are left.
std::string TeamContestPanel::obstacle() {
    // Before the load nothing is known about the team, so nothing stands in the way yet;
    // loadAndEnter asks again afterwards.
    if (!isSignedInAndLoaded()) return "";
    const std::string& id = CurrentUser::User().TeamID;
    if (isBlank(id)) return words(refusals_.noTeam);
    const TeamDetail& team = CurrentTeam::Team();
    // The member count is trusted only if the loaded team is the one that the player belongs to
    // now. Otherwise a player who has just changed teams would be judged by the old one.
    const bool tooFew = team.TeamID == id && team.Member < requiredMembers && !hasEnded();
    return tooFew ? withNumbers(words(refusals_.tooFew), {requiredMembers}) : "";
}

void TeamContestPanel::enter() {
    // Raised before the routine starts, so that a second tap meets it in mayKnock.
    busy_ = true;
    run(loadAndEnter());
}

// For a while at most. The overlay also goes when the map does.
static Routine waitBehindOverlay(Task<> loading) {
    // What is already loaded doesn't make the overlay flash.
    if (loading.done()) co_return;
    LoaderController::On();
    const AtEnd loaded(LoaderController::Off);
    // The limit is given in seconds and the delay in milliseconds, so 10 would become 10000. The
    // wait ends with whichever is done first, and the caller has to look at `loading` itself to
    // learn which it was.
    const Task<> patience = delay(LoaderController::MaxLoadSeconds * 1000);
    co_await until([&] { return loading.done() || patience.done(); });
}

Routine TeamContestPanel::loadAndEnter() {
    auto isQuiet = [] { return !APIHandler::isUserAndTeamLoading; };
    const std::string failure = words("Something Went Wrong! Please Try Again Later!");
    // Lets a load that is already running finish before asking for one of its own.
    co_await until(isQuiet);
    co_await APIHandler::LoadUserAndTeamsIfNotLoaded(true);
    if (!APIHandler::IsLoadedUsersAndTeams() || !isSignedInAndLoaded()) co_return turnAway(failure);

    // A copy, because the player's team can change during the waits below; it is compared again
    // before the board opens.
    const std::string teamId = CurrentUser::User().TeamID;
    if (isBlank(teamId)) {
        if (unasked_) co_return leave();
        co_await leadToTeams();
        co_return;
    }
    if (!AllTeams::find(teamId)) co_return turnAway(failure);
    CurrentTeam::UpdateTeam();
    // Now the user and the team are loaded, so an obstacle that the invitation couldn't know yet
    // shows up here.
    if (const std::string why = obstacle(); !why.empty()) co_return turnAway(why);

    std::vector<std::string> teams = otherTeams();
    teams.insert(teams.begin(), teamId);
    const Task<> members = LoadTeamUsersFromFirebase::LoadUsersOfTeams(teams);
    co_await waitBehindOverlay(members);
    // A board of half a team would settle for less than was won.
    const size_t known = AllTeams::GetCurrentTeamMembersIds().value_or(std::vector<std::string>()).size();
    // Reached also when patience ran out, so each thing that may have gone wrong is looked at:
    // members still loading, the connection lost, an empty list, or another team than at the
    // start.
    if (!members.done() || isOffline() || known == 0 || CurrentUser::User().TeamID != teamId)
        co_return turnAway(failure);
    // Lowered before entered(), because a board shown with busy_ still up could neither be closed
    // nor pay.
    busy_ = unasked_ = false;
    entered();
}

Routine TeamContestPanel::leadToTeams() {
    // Held until leaveAfterHub is through, so that joining a team there doesn't set off the watch
    // in onStart as well.
    busy_ = true;
    if (auto& entry = TeamChatGenerator::instance) entry->LeaderBoardCommonClick();
    co_await until([] { return !PopupManager::THIS || !PopupManager::THIS->isHubOnItsWay(); });
    co_await realSeconds(.5f);  // until it is at rest: the toast looks for a place on it
    if (PopupManager::THIS && PopupManager::THIS->CheckIsPopupOn(SelectPopup::CommunityPopup))
        showToastAsItIs(obstacle());
    co_await leaveAfterHub();
}

// The queue waits until the player is back.
Routine TeamContestPanel::leaveAfterHub() {
    // With no queue waiting for a callback there is no reason to wait for the player either.
    if (!panelCloseCall) co_return leave();
    auto isAway = [] {
        auto isOn = [](auto& popup) { return popup && popup->isPopupOn; };
        return LoaderController::isActive ||
               (PopupManager::THIS && std::ranges::any_of(PopupManager::THIS->PopupList, isOn));
    };
    // Two looks in a row, half a second apart, must find no popup and no overlay; one that shows
    // up sets the count back to 0. So the shortest wait is one second, and a brief gap between two
    // popups doesn't count as being back.
    for (int backFor = 0; backFor < 2; backFor = isAway() ? 0 : backFor + 1) co_await realSeconds(.5f);
    leave();
}
