// The team treasure's board: a bar that rises past three chests on a cliff, and the members by their stars.
#pragma once
#include "team_events/team_treasure/treasure.h"
#include "team_events/teams/member_panel.h"

class TeamTreasurePopupController : public MemberContestPanel {
  public:
    explicit TeamTreasurePopupController(TeamTreasure& treasure);
    std::string GetEventCode() const override { return "TTreasure"; }
    void placed() override;
    void OpenBox(size_t box, Node& shown);

  private:
    void addBoard(Node& panel, const TeamContestRecord& before) override;
    void addBar(Node& scene, int starsBefore);
    void SetRewardBoxes();
    Claim closingPrize() override;
    void addTestPoints() override;

    TeamTreasure& treasure_;
    Ref<Node> boxes_;
    Ref<Label> caption_;
};
