// The team treasure or the team tournament on the map. A tap on its button invites the player or opens the board;
// opening the board joins the run and brings it up to date, and closing that of a run that is over pays and clears it.
// It comes by itself once a run, to tell of the end, and while there is something to claim.
#pragma once
#include "shell/rewards/claim.h"
#include "team_events/contest/standings.h"
#include "team_events/teams/member_contest.h"
#include "team_events/teams/team_gate.h"

class MemberContestPanel : public TeamContestPanel {
  public:
    void placed() override;
    void OpenPopup() override;
    void showEnd() override;
    void showAnew() override;
    void ClosePopup();
    bool HasNewsFeedClaim() override;
    bool hasEnded() override { return contest_.hasEnded(); }
    bool isOpenToPlayer() const override;
    void onWake() override;

  protected:
    struct Look {
        std::string name;
        const char *invitation, *ended;     // text keys
        const char *opensWith, *risesWith;  // sounds
        float boardAfterInvitation;         // seconds
    };
    MemberContestPanel(MemberContest& contest, Look look);

    virtual void addBoard(Node& panel, const TeamContestRecord& before) = 0;  // as the player saw it last
    virtual Claim closingPrize() = 0;                                         // no rewards: nothing is owed
    virtual void addTestPoints() = 0;
    bool pay(Claim prize);  // one at a time; false when it is refused
    // The members' rows, with the strip before the first who has less than `enough`.
    Standings members(const TeamContestRecord& before, int enough) const;

    Ref<ContestPopup> board_;
    bool isOver_ = false;  // as the board shows it
    bool isOwed();         // the prize of a run that is over

  private:
    void OpenInfoPopup(bool isPlay);
    void entered() override;
    void payAndLeave();
    void closePopups() override;

    MemberContest& contest_;
    const Look look_;
    Ref<ContestPopup> invitation_;
};
