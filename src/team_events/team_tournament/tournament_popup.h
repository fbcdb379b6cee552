// The team tournament's board: the trophy with the team's place and prize, and two tabs, all teams and the player's.
#pragma once
#include "team_events/team_tournament/tournament.h"
#include "team_events/teams/member_panel.h"

class TournamentPopupController : public MemberContestPanel {
  public:
    explicit TournamentPopupController(TeamTournamentManager& tournament);
    std::string GetEventCode() const override { return "TTournament"; }

  private:
    std::vector<std::string> otherTeams() const override { return tournament_.GetRequiredTeam(); }
    void addBoard(Node& panel, const TeamContestRecord& before) override;
    void SetTeamRanktrophy(Node& scene, const TeamContestRecord& before);
    Standings teams(const TeamContestRecord& before) const;
    static void RewardImgClick();
    Claim closingPrize() override;
    void addTestPoints() override;

    TeamTournamentManager& tournament_;
};
