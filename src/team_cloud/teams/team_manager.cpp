/*
 * Writes a team's changed fields to the cloud, recounts its members from their own records, and
 * looks teams up in memory before it asks the cloud. A plain write goes through update, which puts
 * the cached team's old values back when the cloud doesn't take it; a recount goes through a
 * transaction that starts over when the document has moved on. What a lookup fetches passes
 * through keep into FetchedTeam_Dict and AllTeams, so the next lookup needn't ask. The testers'
 * part changes the cached records directly and writes them with the same functions.
 */
#include "team_cloud/teams/team_manager.h"

#include <set>

#include "core/services/tester_mode.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "team_cloud/chat/chat_operations.h"
#include "team_cloud/documents/being_written.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

// ------------------------------------------------------------------ Writing

static bool canReach(const std::string& id) { return APIHandler::isOpen() && !Paths::GetLBTeamData(id).empty(); }

// Takes its arguments by value because they must outlive the caller's during the wait. The guard
// stands until the answer is in, and so covers the whole write.
static Task<bool> update(std::string id, Json fields, Json before) {
    const BeingWritten<TeamDetail> newer(id, fields);
    if (co_await Cloud::update(Paths::GetLBTeamData(id), fields)) co_return true;
    // Looked up only now, since the cached record may have been replaced or removed during the
    // wait.
    if (TeamPtr team = AllTeams::find(id)) team->adopt(before);
    co_return false;
}

// Not a coroutine itself: the record is used only before the call returns, and update works with
// copies. The caller's record therefore needn't live until the answer.
Task<bool> TeamManager::UpdateTeamToServer(TeamDetail& team) {
    if (!canReach(team.TeamID)) return notWritten();
    // Stamped before changes() is taken, so that the new time can go out with the other fields.
    team.LastUpdateTime = deviceSeconds();
    Json fields = team.changes(), stored = team.asStored().ToDictionary(), before = Json::object();
    // Picks the old values of just the fields being written. If Member went from 7 to 8, before
    // holds 7; a failed write brings back the 7 and leaves fields outside this write alone.
    for (auto field = fields.begin(); field != fields.end(); ++field) before[field.key()] = stored[field.key()];
    team.markStored(fields);
    return update(team.TeamID, std::move(fields), std::move(before));
}

// The members' own records decide. Listed ids without a record go, the others keep their order,
// and new ones are appended: a list of a, b, c with records for c, a, d becomes a, c, d and Member
// 3. TeamScore is the sum of their levels, added up in 64 bits and only then narrowed.
static void setMembers(TeamDetail& team, const std::vector<CloudDocument>& members) {
    std::vector<std::string> ids = team.memberIds();
    std::erase_if(ids, [&](auto& id) { return !std::ranges::count(members, id, &CloudDocument::id); });
    int64_t score = 0;
    for (const CloudDocument& member : members) {
        score += member.number("ReachLevel");
        if (!std::ranges::count(ids, member.id)) ids.push_back(member.id);
    }
    team.TeamUserIDs = joinedByCommas(ids);
    team.Member = int(ids.size());
    team.TeamScore = boundedInt(score);
}

// Others may count at the same time: an older count never replaces a newer one.
Task<> TeamManager::countMembers(std::string id) {
    const std::string path = Paths::GetLBTeamData(id);
    // Shared with the decision below, which sets it while the loop reads it afterwards. It starts
    // false when the team can't be reached, and then no try is made.
    auto isOutdated = std::make_shared<bool>(canReach(id));
    for (int tries = 0; *isOutdated && tries < 5; ++tries) {
        // The document has to be read before the members. The other way round, a newer count
        // written between the two reads would bring the very version this try expects, and the
        // older list would replace it.
        const CloudRead read = co_await Cloud::get(path);
        auto members = co_await Cloud::find(CloudQuery{Paths::GetLBDataPath()}.equal("TeamID", id));
        // No members found is treated like a failed read: the document stays as it is and isn't
        // set to zero.
        if (read.outcome != CloudRead::found || !members || members->empty()) co_return;
        const TeamPtr team = TeamDetail::from(read.document);
        setMembers(*team, *members);
        const Json changes = team->changes();
        if (changes.empty()) co_return;
        // If version 7 was read and the document is at 8 by now, the batch stays empty and the
        // loop reads and counts again, five times at the most.
        Cloud::Decision write = [=, version = read.document.version](const std::vector<CloudDocument>& now) {
            *isOutdated = now[0].version != version;
            return *isOutdated ? CloudBatch() : CloudBatch().update(path, changes);
        };
        const std::vector<std::string> paths{path};
        if (!co_await Cloud::transact(paths, write)) co_return;
    }
}

// ------------------------------------------------------------------ Reading

static RecordCache<TeamDetail> FetchedTeam_Dict;

static TeamPtr keep(const CloudDocument& document) {
    TeamPtr team = TeamDetail::from(document);
    FetchedTeam_Dict.put(document.id, team);
    AllTeams::AddOrUpdateTeamToAllTeam(team);
    return team;
}

void TeamManager::forgetFetched(const std::string& id) { FetchedTeam_Dict.erase(id); }

Task<TeamManager::Read> TeamManager::GetTeamFromServerByTeamID(std::string id) {
    Read result;
    if (!canReach(id)) co_return result;
    if (TeamPtr cached = AllTeams::find(id)) {
        // Keeps a team that was fetched earlier in step with the record in AllTeams, as name
        // searches answer from the dictionary. A team that wasn't fetched isn't added, or it would
        // turn up in those answers.
        if (FetchedTeam_Dict.contains(id)) FetchedTeam_Dict.put(id, cached);
        co_return Read{cached};
    }
    if ((result.team = FetchedTeam_Dict.find(id))) co_return result;
    CloudRead read = co_await Cloud::get(Paths::GetLBTeamData(id));
    ++APIHandler::FirebaseReadRequestCount;
    // That a team is missing isn't remembered, so the next call for this id asks the cloud again.
    result.missing = read.outcome == CloudRead::missing;
    if (read.outcome == CloudRead::found) result.team = keep(read.document);
    co_return result;
}

Task<std::vector<TeamPtr>> TeamManager::GetTeamsFromServerByTeamName(std::string name) {
    if (!APIHandler::isOpen() || !Paths::IsFirebaseInitialized()) co_return {};
    if (!AllTeams::IsInitialized()) AllTeams::Initialize();
    // The name must match exactly, and one cached hit is enough to leave the cloud unasked.
    auto cached = AllTeams::Teams().where([&](auto& team) { return team.TeamName == name; }, 1);
    if (!cached.empty()) co_return cached;
    CloudQuery named{Paths::GetLBTeamPath()};
    if (auto found = co_await Cloud::find(named.equal("TeamName", name)))
        for (const CloudDocument& document : *found) keep(document);
    co_return std::vector<TeamPtr>(FetchedTeam_Dict.begin(), FetchedTeam_Dict.end());
}

TeamPtr TeamManager::GetTeamDetails(const std::string& id) {
    return APIHandler::IsLoadedUsersAndTeams() ? AllTeams::find(id) : nullptr;
}

// A TeamID alone isn't enough: while its team isn't in AllTeams, the player counts as having none.
bool TeamManager::IsJoinedTheTeam() { return AllTeams::find(CurrentUser::User().TeamID) != nullptr; }

int TeamManager::GetOnlineTeamMembersCount() {
    return int(std::ranges::count_if(AllTeams::GetTeamMembers(CurrentUser::User().TeamID),
                                     [](const UserPtr& member) { return AllUsers::IsUserOnline(member->ID); }));
}

int TeamManager::GetTotalUsersInTeamFromAllUsersData(const std::string& id) {
    return int(AllTeams::GetTeamMembers(id).size());
}

// ------------------------------------------------------------------ For testers

using Admin = FirebaseTeamChatAdmin;

bool Admin::CheckIsTester() { return CheckQOR_STORE::IsTester() && CheckQOR_STORE::IsPassCodeVerified; }

Task<bool> TeamManager::DeleteNulliDTeams() {
    if (!Admin::CheckIsTester() || !APIHandler::isOpen()) co_return false;
    APIHandler::isUpdateTeams = true;
    auto teams = co_await Cloud::find({Paths::GetLBTeamPath()});
    APIHandler::isUpdateTeams = false;
    if (!teams) co_return false;
    CloudBatch batch;
    // The empty id counts as seen from the start, so a team without one falls out like a
    // duplicate. Of two documents with the same TeamID the first one met stays, if it has members.
    // Removal goes by the document's own id, which tells the two apart.
    std::set<std::string> seen{""};
    for (const CloudDocument& team : *teams)
        if (!seen.insert(team.text("TeamID")).second || team.number("Member") == 0)
            batch.remove(Paths::GetLBTeamData(team.id));
    co_return co_await Cloud::commit(batch);
}

namespace {

struct Subjects {
    UserPtr user;
    TeamPtr team;
    // Counted before move changes the player's TeamID, because move adds or subtracts one from it:
    // 7 becomes 8 on joining and 6 on leaving.
    int members;

    explicit Subjects(const Admin& admin)
        : user(AllUsers::GetUserDetail(admin.Admin_UserId)),
          team(TeamManager::GetTeamDetails(admin.Admin_TeamId)),
          members(TeamManager::GetTotalUsersInTeamFromAllUsersData(admin.Admin_TeamId)) {}
    // Also false when the player or the team isn't cached, so it has to be tested before isMember
    // or move, which use both pointers.
    explicit operator bool() const { return Admin::CheckIsTester() && user && team; }
    bool isMember() const { return user->TeamID == team->TeamID; }
    void move(bool in) const {
        user->TeamID = in ? team->TeamID : "";
        team->Member = members + (in ? 1 : -1);
        UserManager::UpdateUserToServer(*user);
        TeamManager::UpdateTeamToServer(*team);
    }
};

}  // namespace

// A full team refuses only a player from outside; one of its members can still be made leader.
void Admin::ChangeTeamLeader_OnlyAdmin() const {
    Subjects it(*this);
    if (!it || (!it.isMember() && it.members >= APIHandler::MaxPlayersCountForTeam)) return;
    // Set before move, so that the team's single write carries the new leader together with the
    // new count.
    it.team->Leader = Admin_UserId;
    if (!it.isMember()) return it.move(true);
    TeamManager::UpdateTeamToServer(*it.team);
}
void Admin::AddUserInTeam_OnlyAdmin() const {
    if (Subjects it(*this); it && !it.isMember() && it.members < APIHandler::MaxPlayersCountForTeam_New) it.move(true);
}
void Admin::RemoveUserFromTeam_OnlyAdmin() const {
    if (Subjects it(*this); it && it.isMember()) it.move(false);
}
