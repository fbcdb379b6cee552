/*
 * Fills and sorts the ranking lists from the caches, and pins the player's own row or their
 * team's. When a list is enabled, show() takes the records, SortList orders them and reloads the
 * rows, and countBetter asks the cloud for the own rank if the own record isn't listed. Later
 * changes arrive through signals and end in SortList again. The overloads at the top let one
 * template serve both players and teams, and the add functions build the nodes and connect the
 * rows to _contactList.
 */
#include "social/leaderboards/lists.h"

#include <limits>

#include "core/services/network.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/cloud.h"
#include "shell/notices/toast.h"
#include "social/team/rows.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/teams_listener.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

static const std::string& idOf(const UserPtr& user) { return user->ID; }
static const std::string& idOf(const TeamPtr& team) { return team->TeamID; }
static int scoreOf(const UserPtr& user) { return user->ReachLevel; }
static int scoreOf(const TeamPtr& team) { return team->TeamScore; }
// The collection and field that countBetter queries; the field must be the same score that scoreOf
// sorts by, or the counted rank won't fit the list.
static std::pair<std::string, std::string> scoresOf(const UserPtr&) { return {Paths::GetLBDataPath(), "ReachLevel"}; }
static std::pair<std::string, std::string> scoresOf(const TeamPtr&) { return {Paths::GetLBTeamPath(), "TeamScore"}; }

template <class Pointer>
static auto placeOf(std::vector<Pointer>& list, const Pointer& record) {
    // Compares IDs and not pointers, because an update may bring a new object for a record that is
    // already listed.
    return std::ranges::find_if(list, [&](const Pointer& listed) { return idOf(listed) == idOf(record); });
}

template <class Record>
bool RankingList<Record>::belongs(const Record& record) const {
    return APIHandler::isOpen() && APIHandler::IsLoadedUsersAndTeams() &&
           (!IsLocal || record.Country == APIHandler::GetCurrentCountry());
}

template <class Record>
void RankingList<Record>::SortList() {
    // Highest first. The sort is stable, so records with equal scores don't swap places at each
    // reload.
    std::ranges::stable_sort(_contactList, std::greater(), [](const Pointer& record) { return scoreOf(record); });
    // Offline the list is empty for another reason, so the notice stays hidden then.
    NoRecordFoundText->setActive(_contactList.empty() && APIHandler::isOpen());
    if (ownRow) showOwnRow();
    _recyclableScrollRect->reload(int(_contactList.size()));
}

template <class Record>
void RankingList<Record>::showOwnRow() {
    // The own row has three states: listed, it sits at its place; beyond the list, it stays pinned
    // with a counted rank; otherwise top is left unset and nothing is filled in.
    const Pointer own = findOwn();
    const int listed = int(_contactList.size());
    // Without an own record the place equals the size of the list, the same as for one that isn't
    // listed; isBeyond then tells them apart.
    const int place = own ? int(placeOf(_contactList, own) - _contactList.begin()) : listed;
    const bool isBeyond = place == listed && own && better_ && belongs(*own);
    const float rowRoom = _recyclableScrollRect->cellSize.y + _recyclableScrollRect->gap;
    _recyclableScrollRect->after = isBeyond ? rowRoom : 0;
    ownRow->top.reset();
    // With rows 60 high and a gap of 10, index 7 gives 490.
    if (place < listed) ownRow->top = float(place) * rowRoom;
    if (isBeyond) ownRow->top = std::numeric_limits<float>::infinity();  // never comes into view
    // Of those who are level with the last one listed, some are before it.
    if (ownRow->top) fillOwnRow(own, isBeyond ? std::max(*better_, listed) : place);
}

// The cache knows the best, not how many lie between them and the player.
template <class Record>
Routine RankingList<Record>::countBetter() {
    const Pointer own = findOwn();
    // A listed record gets its rank from its place, so no request is spent on it.
    if (!own || placeOf(_contactList, own) != _contactList.end()) co_return;
    const auto [collection, score] = scoresOf(own);
    CloudQuery better{collection};
    if (IsLocal) better.equal("Country", own->Country);
    // Only strictly higher scores count, which gives an index from zero: 250 better ones make the
    // player the 251st.
    Task<std::optional<int>> count = Cloud::count(better.greater(score, scoreOf(own)));
    co_await until([&count] { return count.done(); });
    // A failed count leaves this empty, and the own row then stays out of the list.
    better_ = count.result();
    SortList();
}

template <class Record>
void RankingList<Record>::show(std::vector<Pointer> records) {
    if (isOffline()) showToast("Please Check Your Internet Connection");
    // Offline the list is emptied even if the caches still hold records.
    _contactList = APIHandler::isOpen() ? std::move(records) : std::vector<Pointer>();
    // The count belongs to an earlier showing and must go before SortList, which would pin the own
    // row with it.
    better_.reset();
    SortList();
    _recyclableScrollRect->scroll().setShare({});
    if (ownRow) run(countBetter());
}

template <class Record>
void RankingList<Record>::Add(const Pointer& record) {
    // A list that holds MaxCount records takes no further one.
    if (!belongs(*record) || _contactList.size() >= MaxCount) return;
    if (placeOf(_contactList, record) == _contactList.end()) _contactList.push_back(record);
    // Modified finds the record just added, puts the given object in its place and sorts, so new
    // and known records take the same path.
    Modified(record);
}

template <class Record>
void RankingList<Record>::Modified(const Pointer& record) {
    auto place = placeOf(_contactList, record);
    if (!belongs(*record) || place == _contactList.end()) return;
    *place = record;
    SortList();
}

template <class Record>
void RankingList<Record>::Remove(const Pointer& record) {
    auto place = placeOf(_contactList, record);
    if (!belongs(*record) || place == _contactList.end()) return;
    _contactList.erase(place);
    SortList();
}

// The bodies of the template are in this source file, so other files can link only the types
// instantiated here.
template class RankingList<LBUserDetail>;
template class RankingList<TeamDetail>;

void RecyclableScroller_LBUserDetails::onEnable() {
    // Reads the flag and clears it in one step, so the cache is sorted once for each request to
    // rearrange.
    if (std::exchange(AllUsers::IsUsersNeedToRearrange, false)) AllUsers::SortList();
    auto best = [this] { return IsLocal ? AllUsers::GetLocalUsersList() : AllUsers::GetGlobalUsersList(); };
    show(best());
    // An update swaps the whole list without going through show(), so the scroll position stays
    // where the player left it.
    changes_.add(GameDelegates::onUpdateLeaderBoardUsers, [this, best] {
        _contactList = best();
        SortList();
    });
}

UserPtr RecyclableScroller_LBUserDetails::findOwn() const {
    return SignInState::IsLoggedIn ? CurrentUser::record() : nullptr;
}

TeamPtr RecyclableScroller_TeamDetails::findOwn() const {
    return SignInState::IsLoggedIn ? AllTeams::find(CurrentUser::User().TeamID) : nullptr;
}

void RecyclableScroller_TeamDetails::onEnable() {
    if (std::exchange(AllTeamsListener::IsNeedTeamsUpdate, false)) AllTeams::SortAllTeams();
    std::vector<TeamPtr> teams;
    // For teams to join, the required level may equal the player's highest: at level 30 a team
    // asking for 30 is offered, one asking for 31 isn't.
    if (IsJoinedTeam)
        teams = AllTeams::Teams().where([level = highestLevel()](auto& team) { return team.RequiredLevel <= level; },
                                        MaxCount);
    else
        for (const std::string& id : IsLocal ? AllTeams::GetTopLocalTeam() : AllTeams::GetTopGlobalTeam())
            teams.push_back(AllTeams::find(id));
    show(teams);
    // These are added anew at each enabling and rely on onDisable to clear them; otherwise one
    // change would be handled several times.
    changes_.add(LeaderBoardTeamDelegates::onAddTeam, [this](auto& team) { Add(team); });
    changes_.add(LeaderBoardTeamDelegates::onUpdateTeam, [this](auto& team) { Modified(team); });
    changes_.add(LeaderBoardTeamDelegates::onRemoveTeam, [this](auto& team) { Remove(team); });
}

template <class Row>
static Row& addOwnRow(Ref<PinnedRow>& ownRow, RecycledList& list) {
    ownRow = addPinnedRow(list, "OwnPlace");
    auto& row = ownRow->row().attach<Row>();
    // The pinned row isn't among the recycled ones that addRowsOf makes, so it is built by hand
    // here.
    row.build();
    return row;
}

void addTeamList(Node& page, TeamListKind kind) {
    auto& it = page.attach<RecyclableScroller_TeamDetails>();
    it.IsLocal = kind == TeamListKind::country;
    it.IsJoinedTeam = kind == TeamListKind::toJoin;
    // Rows read _contactList by index when they are filled, so a change to the list must be
    // followed by a reload with the new size, as in SortList.
    auto fill = [&it](auto& row, int index) { row.SetData(it._contactList[index], index); };
    it._recyclableScrollRect =
        it.IsJoinedTeam ? addRowsOf<JoinTeam_LBTeamDetail>(page, fill) : addRowsOf<TopTeam_LBTeamDetail>(page, fill);
    it.NoRecordFoundText = addEmptyNotice(page, "team", words("No teams found"));
    // A list of teams to join gets no own row. SortList and show() check ownRow, so the empty
    // fillOwnRow isn't called.
    if (it.IsJoinedTeam) return;
    auto& own = addOwnRow<TopTeam_LBTeamDetail>(it.ownRow, *it._recyclableScrollRect);
    it.fillOwnRow = [&own](auto& team, int index) { own.SetData(team, index); };
}

void addPlayerList(Node& page, bool ofCountry) {
    auto& it = page.attach<RecyclableScroller_LBUserDetails>();
    it.IsLocal = ofCountry;
    it._recyclableScrollRect = addRowsOf<TopPlayers_LBUserDetail>(page, [&it](auto& row, int index) {
        row.SetData(it._contactList[index], index, SelectPopup::LeaderBoardCommonPopup);
    });
    it.NoRecordFoundText = addEmptyNotice(page, "friends", words("No players found"));
    auto& own = addOwnRow<TopPlayers_LBUserDetail>(it.ownRow, *it._recyclableScrollRect);
    it.fillOwnRow = [&own](auto& me, int index) { own.SetData(me, index, SelectPopup::LeaderBoardCommonPopup); };
}
