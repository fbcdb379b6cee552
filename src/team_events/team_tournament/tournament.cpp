/*
 * Compares the player's team with its rivals and works out the prize. Each update settles which
 * teams take part, adds up their members' points, sends changed totals to the team documents and
 * then gives out the places, all within the record shared with MemberContest. Places and prizes
 * are worked out from that record when asked for, so they follow the latest update. readAssets()
 * has to come first, for without its list no place is paid.
 */
#include "team_events/team_tournament/tournament.h"

#include <unordered_map>
#include <unordered_set>

#include "core/save/save_keys.h"
#include "events/parts/prizes.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

// firstRank is 0 because completeUpdate() stores places counted from 0, while GetMyTeamRank()
// counts from 1.
TeamTournamentManager::TeamTournamentManager()
    : MemberContest({.event = "TeamTournamentEvent",
                     .dataKey = DBKeys::TeamTournamentDataKey,
                     .scoreKey = DBKeys::TeamTournamentScore,
                     .dateKey = DBKeys::TeamTournamentScore_Date,
                     .score = &LBUserDetail::TeamTournamentScore,
                     .date = &LBUserDetail::TeamTournamentScore_Date,
                     .withTeams = true,
                     .firstRank = 0}) {}

void TeamTournamentManager::readAssets() { givenRewards = readSinglePrizes(rules.event); }

// ------------------------------------------------------------------ The teams

std::vector<std::string> TeamTournamentManager::GetRequiredTeam() {
    std::vector<std::string> ids;
    for (const TeamPtr& team : AllTeams::Teams())
        if (!team->TeamID.empty() && team->TeamID != CurrentUser::User().TeamID && team->Member >= leastMembersOfRival)
            ids.push_back(team->TeamID);
    return ids;
}

// The player's team first, then the rivals that stay, then the new ones: the order decides between equals.
void TeamTournamentManager::enrolTeams() {
    const std::vector<std::string> rivals = GetRequiredTeam();
    // Doubles as a checklist: erase() succeeds once for each id, so a recorded team that no longer
    // qualifies, or a second row of the same team, is dropped, and what remains are the newcomers.
    std::unordered_set<std::string> waiting(rivals.begin(), rivals.end());
    std::vector<TeamTournamentTeam> teams;
    if (AllTeams::find(record->TeamId)) teams.emplace_back().TeamID = record->TeamId;
    for (TeamTournamentTeam& team : record->eventGrpTeams)
        if (waiting.erase(team.TeamID)) teams.push_back(std::move(team));
    // Walks the list and not the set, whose order is arbitrary and would leave ties to chance.
    for (const std::string& id : rivals)
        if (waiting.contains(id)) teams.emplace_back().TeamID = id;
    record->eventGrpTeams = std::move(teams);
}

void TeamTournamentManager::completeUpdate() {
    enrolTeams();
    // Despite its name, true means that the run still goes on; HasClaimAvailable() waits for it to
    // turn false.
    const bool running = CheckIsNewRecord();
    std::unordered_map<std::string, int> cachedMembers;
    for (const UserPtr& user : AllUsers::Users()) ++cachedMembers[user->TeamID];

    for (TeamTournamentTeam& team : record->eventGrpTeams) {
        // Always found: enrolTeams() has just taken every row from the loaded teams.
        const TeamPtr document = AllTeams::find(team.TeamID);
        int64_t points = 0;
        bool allRead = true;
        for (const std::string& id : document->memberIds()) {
            const UserPtr user = AllUsers::GetUserDetail(id);
            allRead &= user != nullptr;
            // A listed member who has since moved to another team brings no points here, but still
            // counts as read.
            if (user && user->TeamID == team.TeamID) points += pointsOf(*user);
        }
        // The player's team takes its total from teamsGain(), not from the sum above.
        raise(team, team.TeamID == record->TeamId ? teamsGain() : boundedInt(points), running);
        team.TeamName = document->TeamName;
        team.TeamBadge = document->TeamIcon;
        team.Leader = document->Leader;
        // With six listed members, all read, of whom one has left, this gives 5. If one couldn't
        // be read, the document's own number stands.
        team.Member = allRead ? cachedMembers[team.TeamID] : document->Member;
        // A count from half a team would shut it out, and one of a past run would replace the present one.
        if (!allRead || !running || (document->TrmScore == team.ReachScore && document->Member == team.Member))
            continue;
        document->TrmScore = team.ReachScore;
        document->Member = team.Member;
        TeamManager::UpdateTeamToServer(*document);
    }

    // The record keeps its own order, as that settles ties next time; only the places are written
    // back, the first being 0.
    std::unordered_map<std::string, int> places;
    for (const TeamTournamentTeam& team : GetSortedParticipantTeams()) places.emplace(team.TeamID, int(places.size()));
    for (TeamTournamentTeam& team : record->eventGrpTeams) team.Rank = places[team.TeamID];
}

// ------------------------------------------------------------------ Places and the prize

std::vector<TeamTournamentTeam> TeamTournamentManager::GetSortedParticipantTeams() const {
    return record ? byGain(record->eventGrpTeams) : std::vector<TeamTournamentTeam>();
}

int TeamTournamentManager::GetMyTeamRank() const {
    return record ? 1 + placeAmong(GetSortedParticipantTeams(), &TeamTournamentTeam::TeamID, record->TeamId) : 0;
}

std::optional<RewardDataType> TeamTournamentManager::teamsPrize() const {
    const int place = GetMyTeamRank();
    // Place 1 is paid by entry 0; a team without a place, or below the last paid one, gets
    // nothing.
    if (place < 1 || place > std::ssize(givenRewards)) return {};
    return givenRewards[size_t(place - 1)];
}

bool TeamTournamentManager::HasClaimAvailable() const {
    return !CheckIsNewRecord() && !record->IsClaimed && !hasReceived(lastPrize) && playersGain() >= RequiredScore &&
           teamsPrize();
}

RewardDataType TeamTournamentManager::playersShare() const {
    // Throws when there is no prize, so ask HasClaimAvailable() first. The divisor is fixed,
    // whatever the team's size, and the rest is dropped: 1000 gives 33.
    const RewardDataType prize = teamsPrize().value();
    return {RewardType::Coin, prize.Amount / shares, prize.remoteConfigType};
}
