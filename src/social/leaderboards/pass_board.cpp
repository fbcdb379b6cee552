/*
 * Builds the leaderboard of the season pass, ranked by collected keys. A signal calls open(),
 * whose routine waits for users and teams, opens the panel and fills the list with candidates().
 * That takes key holders with a fitting start date, puts the player among them and, if they are
 * few, adds others of a similar level. While the popup is open, each update of the users builds
 * the list again, and the rows read it by index.
 */
#include "social/leaderboards/pass_board.h"

#include "accounts/prompts.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "shell/notices/toast.h"
#include "team_cloud/module/map_entry.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using Board = RecyclableScroller_CookPassLeaderBoard;

// A text that parse rejects as an invalid argument becomes no date, so callers treat it like a
// missing one.
static std::optional<DateTime> dateIn(const std::string& text) try {
    return DateTime::parse(text);
} catch (const std::invalid_argument&) { return {}; }

static bool hasKeys(const LBUserDetail& user) { return user.seasonPassCollectedKeyCount > 0; }
static bool isMe(const LBUserDetail& user) { return user.ID == CurrentUser::User().ID; }

// ------------------------------------------------------------------ Who is on it

bool Board::IsLastOrCurrentMonth(const std::string& date) {
    const auto start = dateIn(date);
    return start && start->month() >= GameUtilities::Now().month() - 2;  // whatever the year
}

std::vector<UserPtr> Board::GetNearerUsers(int reachLevel, size_t MaxUsers) {
    // The sort by distance below is stable, so players who are equally near keep the order made
    // here.
    AllUsers::SortList();
    const size_t target = std::min(MaxUsers, AllUsers::Users().size());
    // Asks for keys only if enough players have some: with a target of 20, 25 holders shut out the
    // rest, while with 12 everybody but the player may come in.
    const bool needKeys = AllUsers::Users().where(hasKeys).size() >= target;
    auto near = AllUsers::Users().where([&](auto& user) { return !isMe(user) && (hasKeys(user) || !needKeys); });
    // Distances share bands of two: from level 50, both 49 and 52 fall in band 1, and 53 in band
    // 2. The subtraction is done in 64 bits so that it can't overflow.
    std::ranges::stable_sort(near, {},
                             [&](auto& user) { return (std::abs(int64_t(user->ReachLevel) - reachLevel) + 1) / 2; });
    // Only ever shortens; growing the list would add null pointers.
    near.resize(std::min(near.size(), target));
    return near;
}

// Without an account the keys are in the save alone.
static UserPtr ownRow() {
    if (SignInState::IsLoggedIn) return CurrentUser::record();
    UserPtr me = CurrentUser::fromSave();
    me->seasonPassCollectedKeyCount = SPrefs::GetInt(DBKeys::seasonPassCollectedKeyCount + DBKeys::CookPass);
    return me;
}

std::vector<UserPtr> Board::candidates() {
    constexpr size_t most = 100, fewest = 10, nearPlayers = 20;
    // The filter leaves the player out and stops at 99, which keeps one place of the 100 for the
    // own row.
    auto board = AllUsers::Users().where(
        [](auto& user) { return !isMe(user) && hasKeys(user) && IsLastOrCurrentMonth(user.SeasonPassStartTime); },
        most - 1);
    // The player is on the board even without keys or a fitting date.
    board.insert(board.begin(), ownRow());
    // The own row counts too: with 4 on the board, up to 20 near players are added, less those
    // already there.
    if (board.size() < fewest)
        for (const UserPtr& user : GetNearerUsers(highestLevel(), nearPlayers))
            if (!std::ranges::count(board, user)) board.push_back(user);
    // Has to come last, as the own row and the added players were put in regardless of their keys.
    RecordCache<LBUserDetail>::sortDescending(board, &LBUserDetail::seasonPassCollectedKeyCount);
    return board;
}

// ------------------------------------------------------------------ A row

void CookPass_LbUserDetails::SetData(const UserPtr& user, int index) {
    // The base fills the row first; the key count set next then replaces what the level label
    // showed.
    TopPlayers_LBUserDetail::SetData(user, index, SelectPopup::LeaderBoardCommonPopup);
    level->set(std::to_string(user->seasonPassCollectedKeyCount));
    rankblock.show(index + 1, user->seasonPassCollectedKeyCount > 0);
    const auto start = dateIn(user->SeasonPassStartTime), end = dateIn(user->SeasonPassCompleteTime);
    // A time needs keys, two readable dates and an end after the start.
    const std::string took = hasKeys(*user) && start && end && *end > *start ? spanText(*end - *start) : "";
    // Set even when there is nothing to show, because a recycled row would otherwise keep the time
    // of the player it showed before.
    CookPassTime->set(took.empty() ? "" : withValues(words("Completed in: {0}"), {took}));
}

void CookPass_LbUserDetails::OnClick() {
    if (!SignInState::IsLoggedIn) return askToSignIn();
    ViewTeamButtonController::ViewTeamClick(TeamManager::GetTeamDetails(CurrentPrefabUser->TeamID), Team_icon->node());
}

void CookPass_LbUserDetails::build() {
    TopPlayers_LBUserDetail::build();
    levelIcon->set("events/season_pass/ticket_cook");
    levelIcon->keepShape = true;
    CookPassTime = addLabel(node(), {}, style::caption(17), {node().size().x / 2 - 300, 14}, {150, 26});
}

// ------------------------------------------------------------------ The popup

void CookPass_LBPopupController::open() {
    // A second request during the load is ignored, so only one routine fills the popup.
    if (!coroutine.running()) coroutine = run(WaitForOn());
}

Routine CookPass_LBPopupController::WaitForOn() {
    co_await APIHandler::LoadUserAndTeamsIfNotLoaded(true);
    // Loading may end without data or the connection may have dropped meanwhile, so both are
    // checked before the panel opens.
    if (!APIHandler::isOpen() || !APIHandler::IsLoadedUsersAndTeams())
        co_return showToast("Please Check Your Internet Connection");
    UserManager::UpdatedUserIfRequire();
    OpenPanel();
    showCandidates();
    // Only an opening goes back to the top; the updates call showCandidates alone and don't move
    // the list.
    leaderBoard->scroll().setShare({});
}

void CookPass_LBPopupController::showCandidates() {
    // The new list must be in place before the reload, since the rows fetch their players from it
    // by index.
    _contactList = Board::candidates();
    leaderBoard->reload(int(_contactList.size()));
}

// The members of the teams are still on their way when it opens.
void CookPass_LBPopupController::onWake() {
    changes_.add(GameDelegates::onUpdateLeaderBoardUsers, [this] {
        // A closed popup can skip the update, because WaitForOn gathers the candidates again at
        // the next opening.
        if (isPopupOn) showCandidates();
    });
}

static void buildPassBoard(Node& node) {
    auto& it = node.attach<CookPass_LBPopupController>();
    Node& panel = buildPopupPanel(it, words("Pass leaderboard"), "purple", {860, 560});
    Node& area = addFrame(panel, "card_cream", {0, -14}, {808, 480}).add("List", {0, 2}, {780, 452});
    it.leaderBoard = addRowsOf<CookPass_LbUserDetails>(
        area, [&it](auto& row, int index) { row.SetData(it._contactList[index], index); });
}
static const TemplateDefinition passBoard{"Social/PassLeaderboard", buildPassBoard};
// The listener exists apart from the popup, so a request that comes while there is no instance
// does nothing.
static const Listening wanted = TeamScreens::passRankingWanted.add([] {
    if (auto& board = CookPass_LBPopupController::instance) board->open();
});
