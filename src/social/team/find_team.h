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

// No screen fills it today.
class FindTeamPopup : public PopupView {
  public:
    TeamRows rows;
    void SetData(std::vector<TeamPtr> teams, bool isChooseTopTeams);
    void SearchClick(const std::string& typed);

  private:
    std::vector<TeamPtr> teams_;
};
