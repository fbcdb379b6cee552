// The team tournament. Every key that a member wins is a point, and the player's team stands against all teams of five
// or more. When it is over, each member of the best teams who has brought enough gets a share of the team's prize.
#pragma once
#include "core/state/reward.h"
#include "team_events/teams/member_contest.h"

class TeamTournamentManager : public MemberContest {
  public:
    static constexpr int RequiredScore = 5, leastMembersOfRival = 5, shares = 30;
    TeamTournamentManager();

    std::vector<RewardDataType> givenRewards;  // a team's, for each paid place
    void readAssets();

    static std::vector<std::string> GetRequiredTeam();  // the rivals' ids
    std::vector<TeamTournamentTeam> GetSortedParticipantTeams() const;
    int GetMyTeamRank() const;                         // from 1; 0 for none
    std::optional<RewardDataType> teamsPrize() const;  // of its present place
    bool HasClaimAvailable() const override;
    RewardDataType playersShare() const;  // of a prize that there is

  private:
    void completeUpdate() override;
    void enrolTeams();
};
