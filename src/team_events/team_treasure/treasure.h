// The team treasure. Every level that a member wins is a star; the team's stars open three gift boxes for each member
// who has brought one, and at the end the members with the most get a prize of their own.
#pragma once
#include "shell/rewards/claim.h"
#include "team_events/teams/member_contest.h"

struct TeamTreasureGiftBox {
    int GoalScore = 0;
    float FillerAmount = 0;  // where it stands on the bar, 0 to 1
    std::vector<RewardDataType> ContainsRewards;
};

class TeamTreasure : public MemberContest {
  public:
    static constexpr int RequiredScoreForClaimReward = 10;
    TeamTreasure();

    std::vector<TeamTreasureGiftBox> boxes;    // by rising goal
    std::vector<RewardDataType> givenRewards;  // for each paid place
    void readAssets();                         // throws when they are damaged

    int GetTeamScore() const;  // the last goal at most
    float fillerAt(int stars) const;
    bool isUnlocked(size_t box) const;
    bool isClaimed(size_t box) const;
    // The player is reminded, and closing the board pays. With fewer stars the boxes still open at a tap.
    bool HasClaimAvailable() const override;
    void OnClaimed(size_t box);
    static std::string nameOf(size_t box);

    std::vector<size_t> owedBoxes() const;
    std::vector<Claim> closingRewards(bool over) const;

  private:
    void completeUpdate() override;
};
