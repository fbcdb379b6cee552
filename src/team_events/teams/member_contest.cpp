/*
 * Keeps the record of a team contest and the player's part in it. Activate loads the saved record
 * or starts a new one, refreshes the members' points from their user documents, lets the derived
 * class complete it and saves it. Ranks and gains are worked out from that record, and closeRun or
 * settleRun ends it. Methods that use the record without checking it, such as pointsOf, need a
 * loaded or newly joined one.
 */
#include "team_events/teams/member_contest.h"

#include "accounts/runs.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/sign_in_state.h"
#include "core/time/event_schedule.h"
#include "core/time/saved_moment.h"
#include "platform/json.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/reconciliation.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/contest/contest.h"

// ------------------------------------------------------------------ The record in the save

JSON_FIELDS(TeamContestUser, UserID, DisplayName, Avtar, Frame, StartScore, ReachScore, Rank)
JSON_FIELDS(TeamTournamentTeam, TeamID, TeamName, TeamBadge, Member, Leader, StartScore, ReachScore, Rank)

// In the order in which they are saved.
static void forFields(TeamContestRecord& record, bool withTeams, auto visit) {
    // Loading and saving both go through this list, so a field added here is covered in both
    // directions. withTeams has to be the same in both, as it decides between the single claim
    // with teams and the claims for boxes.
    visit("StartDate", record.StartDate);
    visit("CurrentUserID", record.CurrentUserID);
    visit("TeamId", record.TeamId);
    withTeams ? visit("IsClaimed", record.IsClaimed) : visit("claims", record.claims);
    visit("eventGrpUsers", record.eventGrpUsers);
    if (withTeams) visit("eventGrpTeams", record.eventGrpTeams);
}

// Without a read document the user is put together from the record and has just ID, name, picture
// and frame; everything else keeps its default.
UserPtr TeamContestUser::asUser() const {
    if (UserPtr read = AllUsers::GetUserDetail(UserID)) return read;
    auto user = std::make_shared<LBUserDetail>();
    user->ID = UserID;
    user->DisplayName = DisplayName;
    user->AvtarPic = Avtar;
    user->AvtarFrame = Frame;
    return user;
}

static TeamContestRecord recordFrom(const std::string& text, bool withTeams) {
    const Json saved = parseJson(text);
    TeamContestRecord record;
    // A field that the saved text lacks keeps its default value.
    forFields(record, withTeams, [&](const char* name, auto& field) { field = saved.value(name, field); });
    checkedMoment(record.StartDate);
    if (record.eventGrpUsers.empty() || (withTeams && record.eventGrpTeams.empty()))
        throw std::invalid_argument("nobody takes part");
    return record;
}

// The save's note of it may be missing for a moment while the team is being looked up.
static std::string playersTeam() {
    return isSignedInAndLoaded() ? CurrentUser::User().TeamID : SPrefs::GetString(CurrentUser::teamKey);
}

std::vector<SavedKey> MemberContest::savedValues(const char* points, const char* stamp) const {
    using enum SavedKey::Kind;
    using enum SavedKey::Type;
    using enum SavedKey::EndsWith;
    using Shown = SavedKey::Shown;
    // In this function record is the enumerator and hides the member of that name. Points and
    // record end with the team, but the received list ends with the account, so changing teams
    // doesn't open the way to the same prizes again.
    return {SavedKey{rules.dateKey, latest, moment, CurrentUser::pointsTeamKey}.shown(Shown::ifReadable, stamp),
            SavedKey{rules.scoreKey, balance, number, CurrentUser::pointsTeamKey}
                .shown(Shown::unlessHeld, points)
                .ending(team),
            SavedKey{rules.dataKey, record, moment}.ending(team),
            SavedKey{receivedKey(), list, text}.shown().ending(account)};
}

bool MemberContest::load() {
    const bool read = readRecord(rules.dataKey, rules.event, false, [this](const std::string& text) {
        // Text that hasn't changed is not parsed again, and the record in memory stays as it is.
        if (!record || text != text_) record = recordFrom(text, rules.withTeams);
        text_ = text;
    });
    if (read && record->CurrentUserID == CurrentUser::loginId() && record->TeamId == playersTeam()) {
        // The record decides the joining date, so the date key is set again from it.
        if (record->StartDate) saveRecord(rules.dateKey, std::to_string(record->StartDate));
        // A size of 1 means nothing has been received in this run. Writing just the run's number
        // replaces a list left over from another run.
        if (received().size() == 1) saveRecord(receivedKey().c_str(), received().front());
        return true;
    }
    if (read) SPrefs::DeleteKey(rules.dataKey);
    record.reset();
    return false;
}

void MemberContest::SaveDataKey() {
    if (!record) return;
    Json saved;
    forFields(*record, rules.withTeams, [&](const char* name, auto& field) { saved[name] = field; });
    // text_ takes the saved text too, so the next load finds it unchanged and keeps this record.
    saveRecord(rules.dataKey, text_ = jsonText(saved));
}

void MemberContest::ClearDataKey() {
    // The received list is not deleted, so joining the same run again doesn't bring its prizes
    // back.
    SPrefs::DeleteKey(rules.scoreKey);
    SPrefs::DeleteKey(rules.dataKey);
    record.reset();
    IsOpenOnce = IsTestFinished = false;
    Runs::goOn(rules.event);
    UserManager::UpdatedUserIfRequire();
}

void MemberContest::settleRun() {
    // Has to come before closeRun, which drops the record; without a record noteReceived writes
    // nothing.
    noteReceived(lastPrize);
    closeRun();
}

void MemberContest::closeRun() {
    // The hold has to be set before ClearDataKey deletes the score and has the user updated.
    CurrentUserDataManager::holdScore(rules.scoreKey, true);
    ClearDataKey();
}

// ------------------------------------------------------------------ The run

bool MemberContest::CheckIsNewRecord() const {
    return !record || isRunOn(rules.event, record->StartDate, IsTestFinished);
}

// load comes before CheckIsNewRecord because the latter also says yes when there is no record.
bool MemberContest::takesPart() { return SignInState::IsLoggedIn && load() && CheckIsNewRecord(); }

ClaimName MemberContest::claimName(const std::string& prize) const { return ofThisRun(rules.dataKey, " " + prize); }

// The month or the week to which a moment belongs.
static int64_t runOf(const char* event, DateTime moment) {
    // Months are numbered on across the year's end: December 2023 is 2023 * 12 + 12 = 24288 and
    // January 2024 is 24289.
    if (EventSchedule::GetTimeType(event) == TimerType::Monthly) return moment.year() * 12 + moment.month();
    // Whole weeks since that first day: days 0 to 6 give 0, day 7 gives 1, so the number changes
    // on Mondays.
    return moment.ticks / TimeSpan::days(7).ticks;  // the first day of all was a Monday
}

std::vector<std::string> MemberContest::received() const {
    const std::string run = record ? std::to_string(runOf(rules.event, DateTime{record->StartDate})) : "";
    std::vector<std::string> saved = filledPiecesOf(SPrefs::GetString(receivedKey()), "$");
    // The first piece is the run's number. "24288$box1" read in run 24288 gives the number and
    // box1; read in run 24289 it gives just 24289, as if nothing had been received.
    return saved.empty() || saved[0] != run ? std::vector{run} : saved;
}

bool MemberContest::hasReceived(const std::string& prize) const { return std::ranges::count(received(), prize) > 0; }

void MemberContest::noteReceived(const std::string& prize) {
    const std::vector<std::string> all = received();
    if (!record || isContestTester() || hasReceived(prize)) return;  // testers play a run again
    // Starting from received() rather than the saved text drops the prizes of an earlier run as
    // the new one is added.
    std::string text = all.front();
    for (size_t i = 1; i < all.size(); ++i) text += "$" + all[i];
    SPrefs::SetString(receivedKey(), text + "$" + prize);
}

int MemberContest::pointsOf(const LBUserDetail& user) const {
    const DateTime stamp{user.*rules.date}, start{record->StartDate};
    // A stamp more than 31 days away is ruled out before its calendar run is worked out. Being
    // near isn't enough: in a monthly event begun on 20 March, a stamp of 2 March counts but one
    // of 2 April doesn't.
    const bool near = stamp.ticks > 0 && std::abs(stamp.ticks - start.ticks) <= TimeSpan::days(31).ticks;
    // A stamp of 0 counts as belonging to this run; a negative one doesn't.
    const bool counts = stamp.ticks == 0 || (near && runOf(rules.event, stamp) == runOf(rules.event, start));
    return counts ? std::max(0, user.*rules.score) : 0;
}

void MemberContest::raise(TeamScore& score, int points, bool running) const {
    // While the run goes on the new points replace the old, even if lower. Afterwards the higher
    // value stays: a start of 5 and a reach of 12 give 7, which new points of 4 don't lower.
    // gain() still needs the old StartScore, so that is reset last.
    score.ReachScore = running ? points : std::max(points, score.gain());
    score.StartScore = 0;
}

void MemberContest::Activate() {
    if (!APIHandler::IsLoadedUsersAndTeams()) return;
    CurrentUserDataManager::holdScore(rules.scoreKey, false);  // another device may have closed the run without these
    if (!load()) {
        // Without a record the run begins with no points, and the date written here becomes the
        // record's StartDate below.
        SPrefs::DeleteKey(rules.scoreKey);
        SPrefs::SetString(rules.dateKey, std::to_string(GameUtilities::Now().ticks));
    }
    UserManager::UpdatedUserIfRequire();  // the player's points are read like anybody's
    if (!record) {
        record.emplace();
        record->StartDate = savedTicks(rules.dateKey);
        record->CurrentUserID = CurrentUser::User().ID;
        record->TeamId = CurrentUser::User().TeamID;
    }
    // Members come first, as completeUpdate builds on them, and saving comes last so that it
    // covers both.
    UpdatedMembers();
    completeUpdate();
    SaveDataKey();
}

void MemberContest::UpdatedMembers() {
    const bool running = CheckIsNewRecord();
    std::vector<std::string> ids = AllTeams::GetCurrentTeamMembersIds().value_or(std::vector<std::string>());
    // The player goes in front so that a new record begins with them. If the team's list names
    // them too, isNew skips the second entry.
    ids.insert(ids.begin(), record->CurrentUserID);

    std::vector<TeamContestUser> members;
    auto isNew = [&](const std::string& id) { return placeAmong(members, &TeamContestUser::UserID, id) < 0; };
    // Known members keep their order and new ones are added behind them.
    for (const TeamContestUser& member : record->eventGrpUsers)  // who leaves after the end takes nothing away
        if ((!running || std::ranges::count(ids, member.UserID)) && isNew(member.UserID)) members.push_back(member);
    for (const std::string& id : ids)
        if (isNew(id)) members.emplace_back().UserID = id;

    for (TeamContestUser& member : members) {
        const UserPtr user =
            member.UserID == record->CurrentUserID ? CurrentUser::record() : AllUsers::GetUserDetail(member.UserID);
        // Whoever can't be looked up keeps the name and points last seen.
        if (!user) continue;
        member.DisplayName = user->DisplayName;
        member.Avtar = user->AvtarPic;
        member.Frame = user->AvtarFrame;
        raise(member, pointsOf(*user), running);
    }
    // Places are read from a sorted copy, so the record keeps its own order. Gains of 3, 9 and 9
    // with a firstRank of 1 give ranks 3, 1 and 2: equals get different ranks, in the record's
    // order.
    const std::vector<TeamContestUser> sorted = byGain(members);
    for (TeamContestUser& member : members)
        member.Rank = rules.firstRank + placeAmong(sorted, &TeamContestUser::UserID, member.UserID);
    record->eventGrpUsers = std::move(members);
}

// ------------------------------------------------------------------ Places

std::vector<TeamContestUser> MemberContest::GetSortedParticipantUsers() const {
    return record ? byGain(record->eventGrpUsers) : std::vector<TeamContestUser>();
}

int MemberContest::GetRank(const std::string& userId) const {
    // Worked out from the gains, not from the saved Rank, which is counted from firstRank.
    return placeAmong(GetSortedParticipantUsers(), &TeamContestUser::UserID, userId);
}

int MemberContest::playersRank() const { return record ? GetRank(record->CurrentUserID) : -1; }

int MemberContest::playersGain() const {
    const int seat = record ? placeAmong(record->eventGrpUsers, &TeamContestUser::UserID, record->CurrentUserID) : -1;
    return seat < 0 ? 0 : record->eventGrpUsers[size_t(seat)].gain();
}

int MemberContest::teamsGain() const {
    if (!record) return 0;
    // One gain alone can be as large as an int holds, so the sum needs 64 bits.
    int64_t sum = 0;
    for (const TeamContestUser& member : record->eventGrpUsers) sum += member.gain();
    return boundedInt(sum);
}
