// Ways to find a team: the hub's search by name or id, its list of all teams, and a popup that sifts the teams it is
// given.
#pragma once
#include <string>
#include <vector>

#include "social/popups/popup_view.h"
#include "social/team/rows.h"

// Teams in a list, or a notice that there are none.
struct TeamRows {
    std::vector<TeamPtr> _contactList;
    Ref<RecycledList> list;
    Ref<Node> NoRecordFoundText;
    void show(std::vector<TeamPtr> teams);
    void build(Node& area, bool ranked);  // it must stay where it is from now on

  private:
    Subscriptions changes_;
};

class FindTeamScroller : public Component {
  public:
    TeamRows rows;
    Ref<TextField> inpField;
    Ref<Node> ClearIcon;

    void OnActive();  // suggests the teams that the player's level allows
    void SearchTeam(std::string keyword);
    void Clear();
    static bool IsSubStringExist(const std::string& fullName, const std::string& substr);
    void onEnable() override { Clear(); }

  private:
    Routine search(std::string keyword);
    RoutineHandle searching_;
};
void addTeamSearch(Node& page);

class JoinTeamScroller : public Component {
  public:
    TeamRows rows;
    void InitData();
    void onEnable() override { InitData(); }
};
void addAllTeamsList(Node& page);

// Behind the magnifier over the best teams. A team keeps its rank while others are sifted out.
class FindTeamPopup : public PopupView {
  public:
    static inline Ref<FindTeamPopup> THIS;
    TeamRows topTeamList, joinTeamList;
    Ref<TextField> FindNameInputField;

    void SetData(std::vector<TeamPtr> teams, bool isChooseTopTeams);
    void SearchClick();
    void Show() override;
    void onWake() override { THIS = this; }
    void build();

  private:
    std::vector<TeamPtr> teams_;
    bool isChooseTopTeams_ = true;
};
void addTopTeamsPage(Node& page);
