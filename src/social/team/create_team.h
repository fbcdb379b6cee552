// The hub's form that founds a team for a few diamonds, or lets its leader change it for nothing.
#pragma once
#include "core/engine.h"
#include "platform/ui/ui.h"
#include "team_cloud/documents/team_record.h"

class CreateTeamPanel : public Component {
  public:
    static inline Ref<CreateTeamPanel> THIS;
    static constexpr int BalanceRequireToCreateTeam = 5, LevelRequireToCreateTeam = 10, MinLevelToCreateTeam = 10;
    static constexpr int MinimumCharRequiredForTeamName = 3, MaximumCharRequiredForTeamName = 12;
    static constexpr int MinimumCharRequiredForTeamDescription = 5, MaximumCharRequiredForTeamDescription = 30;

    bool isModifiedTeam = false;   // the next Show is for changing the player's team
    bool isAllMebersLeft = false;  // the player's team went without their doing
    int ChangeTeamIconIndex = 0;   // 0: none chosen
    SelectTeamType modifyteamType = SelectTeamType::Public;
    int modifyRequiredLevel = MinLevelToCreateTeam;

    Ref<Picture> TeamBadgeImg;
    Ref<TextField> TeamName, TeamDescription;
    Ref<Label> RequiredLevelText;
    Ref<Button> teamTypeButton, IncreaseRequiredLvl, DecreaseRequiredLvl, CreateTeamBtn, ChangeBtn;
    Ref<Node> ModifiedBackblock;

    bool modifies() const { return ModifiedBackblock->activeSelf() && node().activeSelf(); }
    void Show();
    void ClearFillData();
    void SetTeamType(SelectTeamType type);
    void ChangeTeamType();
    void SetRequiredLevel(int level);
    void IncreaseRequiredLevel();
    void DicreaseRequiredLevel();
    void SetChangeTeamIcon(int index);
    void TeamBadgeViewClick();
    void CreateBtnClick();
    void ModifyBtnClick();

    // What is wrong with these, in the player's language; "" for nothing.
    static std::string faultOf(const std::string& name, const std::string& description, int badge);

  private:
    bool isFormSound();
    void fill(TeamDetail& team) const;

    TeamDetail shown_;  // of the team that is changed: what the player leaves as it is, another device may change
};

void addCreateTeamForm(Node& page);
