/*
 * Changes who is in a team and who leads it, so that team, player and chat notice change together
 * or not at all. A call lists the documents it needs and gives Change::make() a decision, which
 * reads them, fills one batch and answers with an Outcome; only after `done` are the writes made
 * and the caches told. Leaving also needs the other members, found by a query outside the
 * transaction, so tryToMoveOn() compares the member list again inside it and moveOn() repeats the
 * attempt if it differs.
 */
#include "team_cloud/teams/membership.h"

#include <map>

#include "accounts/saved_keys.h"
#include "core/services/supplement.h"
#include "core/state/sign_in_state.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "team_cloud/chat/chat_operations.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using Outcome = TeamMembership::Outcome;
using enum MessageType;

namespace {

// The documents of one change as they were read, and the writes that are decided from them.
class Change {
  public:
    using Decide = std::function<Outcome(Change&)>;
    // The default is read at each call, so it is the sign-in state of that moment. What `decide`
    // reads must be among `paths`, as read() throws for others.
    static Task<Outcome> make(std::vector<std::string> paths, Decide decide, bool allowed = SignInState::IsLoggedIn);

    const CloudDocument& read(const std::string& path) const { return documents_.at(path); }
    TeamPtr team(const std::string& id) const { return recordAt<TeamDetail>(Paths::GetLBTeamData(id)); }
    UserPtr user(const std::string& id) const { return recordAt<LBUserDetail>(Paths::GetLBUserData(id)); }

    CloudBatch batch;
    void write(TeamDetail& team) {
        // The record must be final before this call: what changes() reports now is what goes into
        // the batch.
        team.LastUpdateTime = deviceSeconds();
        batch.update(Paths::GetLBTeamData(team.TeamID), team.changes());
        teams_.push_back(team.TeamID);
    }
    void write(const std::string& userId, Json fields) {
        fields["LastUpdateTime"] = deviceSeconds();
        batch.update(Paths::GetLBUserData(userId), fields);
        users_[userId] = std::move(fields);
    }
    // A notice in the player's name, in place of their entries of one kind.
    void announce(const std::string& teamId, const LBUserDetail& user, MessageType kind,
                  std::optional<MessageType> dropped = {}) {
        const std::string path = Paths::GetChatUserDoc(teamId, user.ID);
        const MessageTypesClass notice = MessageSendHalper::noticeAbout(user, teamId, kind);
        // First, so that it never takes the place of a dropped entry of the same second: the rules see that as a
        // rewrite.
        batch.append(path, notice.Messagetime, notice.ToDictionary_NewLurnaCreate().front());
        // Needs the chat document among the paths of the change, because the entries to remove are
        // picked from what was read.
        if (dropped) batch.merge(path, Team_Chat_Operations::removalOf(read(path), {*dropped}));
    }

  private:
    template <class Record>
    std::shared_ptr<Record> recordAt(const std::string& path) const {
        return read(path).fields ? Record::from(read(path)) : nullptr;
    }
    void tellCaches() const;

    std::map<std::string, CloudDocument> documents_;
    std::map<std::string, Json> users_;
    std::vector<std::string> teams_;
};

Task<Outcome> Change::make(std::vector<std::string> paths, Decide decide, bool allowed) {
    if (!APIHandler::isOpen() || !allowed || std::ranges::count(paths, "")) co_return Outcome::failed;
    // Outlives the decision, so that the outcome and fields of its last run are at hand after the
    // transaction. Each run starts from a blank Change, lest writes of an earlier one remain.
    auto last = std::make_shared<std::pair<Change, Outcome>>();
    Cloud::Decision decision = [=](const std::vector<CloudDocument>& documents) {
        auto& [change, outcome] = *last;
        change = {};
        for (size_t i = 0; i < paths.size(); ++i) change.documents_[paths[i]] = documents[i];
        outcome = decide(change);
        // A refusal hands over an empty batch, so a decision may add writes first and refuse
        // later, as join() does.
        return outcome == Outcome::done ? change.batch : CloudBatch();
    };
    if (!co_await Cloud::transact(paths, decision)) co_return Outcome::failed;
    if (last->second == Outcome::done) last->first.tellCaches();
    co_return last->second;
}

// The teams' listener has heard by now. The players' may be behind, or take the change for an old one.
void Change::tellCaches() const {
    for (auto& [id, fields] : users_) {
        if (UserPtr cached = AllUsers::GetUserDetail(id)) cached->adopt(fields);
        if (id == CurrentUser::User().ID) CurrentUser::User().adopt(fields);
    }
    // Blanked first, because UpdateTeam() keeps the old record when the cache has no such team, as
    // after leaving. The player's TeamID, by which it looks, was brought up to date above.
    CurrentTeam::Initialize();
    CurrentTeam::UpdateTeam();
    CurrentUser::noteTeam();
    for (const std::string& team : teams_) TeamManager::countMembers(team);
}

// Changes the record only; writing it is left to the caller. Ids "a,b" with score 100 and a player
// c of level 30 become "a,b,c", 3 members and score 130. An id already there isn't listed twice.
void add(TeamDetail& team, const LBUserDetail& user) {
    std::vector<std::string> ids = team.memberIds();
    if (!std::ranges::count(ids, user.ID)) ids.push_back(user.ID);
    team.TeamUserIDs = joinedByCommas(ids);
    team.Member = int(ids.size());
    team.TeamScore = boundedInt(int64_t(team.TeamScore) + user.ReachLevel);
}

void takeOff(TeamDetail& team, const LBUserDetail& user, int lowestScore) {
    std::vector<std::string> ids = team.memberIds();
    std::erase(ids, user.ID);
    team.TeamUserIDs = joinedByCommas(ids);
    // Counts down from the stored number, not from the list, and never below 1: 5 gives 4, and 1
    // stays 1.
    team.Member = std::max(team.Member, 2) - 1;
    // With score 50, level 60 and a lowest score of 20, the result is 20, not -10.
    team.TeamScore = std::max(boundedInt(int64_t(team.TeamScore) - user.ReachLevel), lowestScore);
}

// Tests the team as the cloud has it, not the cached one. The player's own document is left to the
// caller, whose writes are dropped too when this refuses.
Outcome enter(Change& change, const std::string& teamId, const LBUserDetail& me) {
    TeamPtr team = change.team(teamId);
    if (!team) return Outcome::gone;
    if (team->isPrivate() || me.ReachLevel < team->RequiredLevel) return Outcome::failed;
    if (TeamMembership::isFull(team->Member)) return Outcome::full;
    add(*team, me);
    change.write(*team);
    change.announce(teamId, me, JoinedTeamType);
    return Outcome::done;
}

// Nobody brings what they have won for a team into the next one.
Json withoutPoints(Json fields) {
    for (const SavedKey& value : SavedKey::rows())
        if (value.endsWith == SavedKey::team && !value.field.empty()) fields[value.field] = value.none();
    return fields;
}

// `others` are the rest of the members, by level.
void leave(Change& change, const std::string& teamId, const LBUserDetail& me, const std::vector<UserPtr>& others) {
    TeamPtr team = change.team(teamId);
    // Without the team's document there is nothing to mend, but the caller's writes for the player
    // still go through.
    if (!team) return;
    if (others.empty()) {
        change.batch.remove(Paths::GetLBTeamChatHistoryRoot(teamId)).remove(Paths::GetLBTeamData(teamId));
        return;
    }
    std::vector<std::string> ids;
    for (const UserPtr& member : others) ids.push_back(member->ID);
    // The list that takeOff() makes is replaced below by the ids of those whose own records name
    // this team; its count and score stay.
    takeOff(*team, me, 0);
    team->TeamUserIDs = joinedByCommas(ids);
    team->TeamRequest = std::max(boundedInt(int64_t(team->TeamRequest) - me.Request), 0);
    // A co-leader who is still a member follows; otherwise the first of `others`, who has the
    // highest level.
    if (team->Leader == me.ID) team->Leader = std::ranges::count(ids, team->CoLeader) ? team->CoLeader : ids[0];
    change.write(*team);
    change.announce(teamId, me, LeaveType, RequestingHeartType);
}

// Without `to` the player goes for good. None when somebody else came or went meanwhile.
Task<std::optional<Outcome>> tryToMoveOn(LBUserDetail me, std::string from, std::optional<std::string> to) {
    const std::string teamPath = Paths::GetLBTeamData(from);
    if (teamPath.empty() || !APIHandler::isOpen()) co_return Outcome::failed;
    // Asked for before the members, so that whoever comes or goes after this read shows as a
    // different list inside the transaction, which takes only paths and no query.
    Task<CloudRead> before = Cloud::get(teamPath);
    auto found = co_await Cloud::find(CloudQuery{Paths::GetLBDataPath()}.equal("TeamID", from));
    if (!found || before.result().outcome == CloudRead::failed) co_return Outcome::failed;
    std::vector<UserPtr> others;
    for (const CloudDocument& member : *found)
        if (member.id != me.ID) others.push_back(LBUserDetail::from(member));
    RecordCache<LBUserDetail>::sortDescending(others, &LBUserDetail::ReachLevel);
    // False when the player's record no longer names the team, for instance after a kick; then the
    // old team is left alone.
    const bool stillIn = others.size() < found->size();

    // The player's own document isn't among them; what is written about the player comes from
    // `me`.
    std::vector<std::string> paths{teamPath, Paths::GetChatUserDoc(from, me.ID)};
    if (to && !to->empty()) paths.push_back(Paths::GetLBTeamData(*to));
    auto isOutdated = std::make_shared<bool>();
    Change::Decide decide = [=](Change& change) {
        const std::string members = before.result().document.text("TeamUserIDs");
        // Set on each run, so the value belongs to the last one. "a,b" before and "a,b,c" now ends
        // this attempt.
        if ((*isOutdated = change.read(teamPath).text("TeamUserIDs") != members)) return Outcome::failed;
        if (stillIn) leave(change, from, me, others);
        if (!to) {
            change.batch.remove(Paths::GetLBUserData(me.ID)).remove(Paths::GetChatUserDoc(from, me.ID));
            return Outcome::done;
        }
        change.write(
            me.ID,
            withoutPoints(
                {{"TeamID", *to}, {"ReachLevel", me.ReachLevel}, {"Request", 0}, {"IsUserRemovedBytheLeader", ""}}));
        // When the new team refuses, the leaving is dropped with it, and the player stays where
        // they were.
        return to->empty() ? Outcome::done : enter(change, *to, me);
    };
    // Deleting a player is allowed without a sign-in, moving to another team or none isn't.
    const Outcome outcome = co_await Change::make(paths, decide, SignInState::IsLoggedIn || !to);
    co_return *isOutdated ? std::nullopt : std::optional(outcome);
}

Task<Outcome> moveOn(LBUserDetail me, std::string from, std::optional<std::string> to) {
    // Each try reads the team and its members afresh; only a changed member list leads to another.
    for (int tries = 0; tries < 10; ++tries)
        if (const std::optional<Outcome> outcome = co_await tryToMoveOn(me, from, to)) co_return *outcome;
    co_return Outcome::failed;
}

}  // namespace

bool TeamMembership::isFull(int members) {
    // The first limit is tested for equality: were the two 30 and 50, a team of 30 is full, one of
    // 31 to 49 isn't, and one of 50 is.
    return members == APIHandler::MaxPlayersCountForTeam_New || members >= APIHandler::MaxPlayersCountForTeam;
}

static bool isTeamless(const Change& change, const std::string& userId) {
    // Without a document the answer is false, and found() and join() say `elsewhere`. Whether a
    // team is gone is judged by the cache, not the cloud.
    UserPtr user = change.user(userId);
    // A team that is gone doesn't count.
    return user && (isBlank(user->TeamID) || !AllTeams::find(user->TeamID));
}

Task<Outcome> TeamMembership::found(TeamDetail team, PaymentMark mark) {
    // A copy, since the decision may run after this function has returned.
    const LBUserDetail me = CurrentUser::User();
    team.Leader = me.ID;
    team.Country = me.Country;
    team.LastUpdateTime = deviceSeconds();
    add(team, me);
    APIHandler::IsUserLeaveTeam = false;
    return Change::make({Paths::GetLBTeamData(team.TeamID), Paths::GetLBUserData(me.ID)}, [=](Change& change) {
        if (!isTeamless(change, me.ID)) return Outcome::elsewhere;
        if (change.team(team.TeamID)) return Outcome::failed;
        change.batch.set(Paths::GetLBTeamData(team.TeamID), team.ToDictionary());
        change.write(me.ID, {{"TeamID", team.TeamID}, {"IsUserRemovedBytheLeader", ""}});
        change.announce(team.TeamID, me, StartNewTeamType);
        // In the same batch, so the mark is written with the team or not at all.
        mark.addTo(change.batch);
        return Outcome::done;
    });
}

Task<Outcome> TeamMembership::join(std::string teamId) {
    const LBUserDetail me = CurrentUser::User();
    return Change::make({Paths::GetLBTeamData(teamId), Paths::GetLBUserData(me.ID)}, [=](Change& change) {
        if (!isTeamless(change, me.ID)) return Outcome::elsewhere;
        change.write(me.ID, withoutPoints(
                                {{"TeamID", teamId}, {"ReachLevel", me.ReachLevel}, {"IsUserRemovedBytheLeader", ""}}));
        return enter(change, teamId, me);
    });
}

// ------------------------------------------------------------------ Leading

// Decides from the player's team and another player, both as they are in the cloud.
static Task<Outcome> decideAbout(const std::string& userId,
                                 std::function<Outcome(Change&, TeamDetail&, LBUserDetail&)> decide) {
    const std::string teamId = CurrentUser::User().TeamID;
    return Change::make(
        {Paths::GetLBTeamData(teamId), Paths::GetLBUserData(userId), Paths::GetChatUserDoc(teamId, userId)},
        [=](Change& change) {
            TeamPtr team = change.team(teamId);
            UserPtr user = change.user(userId);
            if (team && user) return decide(change, *team, *user);
            if (!team) return Outcome::gone;
            const std::string chat = Paths::GetChatUserDoc(teamId, userId);  // who has deleted their data asks no more
            change.batch.merge(chat, Team_Chat_Operations::removalOf(change.read(chat), {RequestToJoinTeamType}));
            return Outcome::done;
        });
}

Task<Outcome> TeamMembership::accept(MessageTypesClass request) {
    return decideAbout(request.UserID, [=](Change& change, TeamDetail& team, LBUserDetail& asker) {
        if (!CurrentUser::is(team.Leader)) return Outcome::failed;
        if (!isBlank(asker.TeamID)) return Outcome::elsewhere;
        // Unlike enter(), this asks neither for the required level nor whether the team is
        // private: the leader has decided.
        if (team.Member >= APIHandler::MaxPlayersCountForTeam_New) return Outcome::full;
        // The request must still stand in the asker's chat document; one that was removed
        // meanwhile can't be accepted.
        if (change.read(Paths::GetChatUserDoc(team.TeamID, asker.ID)).text(request.key()).empty()) return Outcome::gone;
        add(team, asker);
        change.write(team);
        change.write(asker.ID, {{"TeamID", team.TeamID}});
        change.announce(team.TeamID, asker, JoinedTeamType, RequestToJoinTeamType);
        return Outcome::done;
    });
}

Task<Outcome> TeamMembership::kick(std::string userId) {
    return decideAbout(userId, [](Change& change, TeamDetail& team, LBUserDetail& member) {
        // The leader and the co-leader may remove others, but neither the leader nor themselves.
        if (!(CurrentUser::is(team.Leader) || CurrentUser::is(team.CoLeader)) || member.ID == team.Leader ||
            CurrentUser::is(member.ID))
            return Outcome::failed;
        if (member.TeamID != team.TeamID) return Outcome::elsewhere;
        if (team.CoLeader == member.ID) team.CoLeader = "";
        // The one who removes stays in the team, so the score isn't let below their level.
        takeOff(team, member, CurrentUser::User().ReachLevel);
        change.write(team);
        // Id and name in one text, such as "123:Stars"; join(), found() and moveOn() to another
        // team empty it.
        change.write(member.ID, {{"TeamID", ""}, {"IsUserRemovedBytheLeader", team.TeamID + ":" + team.TeamName}});
        change.announce(team.TeamID, member, LeaveType, RequestingHeartType);
        return Outcome::done;
    });
}

// An empty id takes the post away; the player's own document is then read in place of a member's.
Task<Outcome> TeamMembership::setCoLeader(std::string userId) {
    return decideAbout(
        userId.empty() ? CurrentUser::User().ID : userId, [=](Change& change, TeamDetail& team, LBUserDetail& member) {
            if (!CurrentUser::is(team.Leader)) return Outcome::failed;
            if (member.TeamID != team.TeamID) return Outcome::elsewhere;
            // Puts the new id into the record and hands back the former, who gets a notice only if
            // cached, still in the team, and neither the same player nor the leader.
            UserPtr former = AllUsers::GetUserDetail(std::exchange(team.CoLeader, userId));
            if (former && former->ID != userId && former->TeamID == team.TeamID && !CurrentUser::is(former->ID))
                change.announce(team.TeamID, *former, DemoteType);
            if (!userId.empty()) change.announce(team.TeamID, member, PromoteType);
            change.write(team);
            return Outcome::done;
        });
}

// ------------------------------------------------------------------ Leaving

Task<Outcome> LeaveCurrentTeam::LeaveTeam_JoinNewIfProvided(std::string CurrentTeamId, TeamPtr newTeam) {
    // The flag is also the lock: a second call fails at once and leaves it set for the first.
    if (std::exchange(APIHandler::isUpdateUsers, true)) co_return Outcome::failed;
    APIHandler::IsUserLeaveTeam = true;
    // Without a new team the target is an empty id, not a missing one, which would delete the
    // player for good.
    const Outcome outcome =
        co_await LoaderController::during(moveOn(CurrentUser::User(), CurrentTeamId, newTeam ? newTeam->TeamID : ""));
    APIHandler::isUpdateUsers = false;
    if (outcome != Outcome::done) {
        APIHandler::IsUserLeaveTeam = false;
        co_return outcome;
    }
    CurrentTeam_ChatManager::FlusOldChatPanel();
    if (newTeam) CurrentTeam_ChatManager::ListenMyTeamChat(newTeam->TeamID);
    TeamScreens::teamChanged(newTeam != nullptr);
    CurrentTeam_ChatManager::onTeamPanelChatModified();
    co_return outcome;
}

Task<bool> TeamMembership::deletePlayer(std::string userId) {
    const UserManager::Read read = co_await UserManager::readUser(userId);
    // A player who is already gone counts as deleted; a failed read doesn't.
    if (!read.user) co_return read.missing;
    if (isBlank(read.user->TeamID)) co_return co_await Cloud::remove(Paths::GetLBUserData(userId));
    // The player's own document goes last, within moveOn(), so that after a failure here a new
    // call still finds it.
    if (!co_await Cloud::remove(Paths::GetChatUserDoc(read.user->TeamID, userId))) co_return false;
    co_return co_await moveOn(*read.user, read.user->TeamID, std::nullopt) == Outcome::done;
}
