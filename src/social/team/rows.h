// The rows of players and teams in the lists. Each is built into a cell of `height`, and shows one record after
// another. What the screens around such lists have in common is here too.
#pragma once
#include "social/popups/popup_view.h"
#include "team_cloud/people/parts.h"

class ProfilePictureController;

inline constexpr float socialRowHeight = 76;

// Before the player acts on another player or a team; else a toast tells which is missing.
bool isOnlineAndSignedIn();

// A field with a button beside it, across a page of the hub's width. Either hands what is typed to `search`.
TextField& addSearchBar(Node& page, float y, const char* fieldName, const char* buttonName, std::string hint,
                        std::function<void(const std::string&)> search);

// A name over a second line, from `left` to `right`.
std::pair<Label&, Label&> addLines(Node& row, float left, float right);
// Without a second line the name moves to the row's middle.
void showSecondLine(Label& name, Label& second, std::string text);

// In a leaderboard, or among a team's members, where a leader's tap offers what they can do with that member.
class TopPlayers_LBUserDetail : public Component {
  public:
    UserPtr CurrentPrefabUser;
    SelectPopup currentPopup = SelectPopup::LeaderBoardCommonPopup;
    Ref<Frame> card;
    RankMark rankblock;
    Ref<ProfilePictureController> profilePictureController;
    Ref<Label> DisplayName, Slogan, level, helpScoreText;
    Ref<Picture> Team_icon, GenderObj, levelIcon;
    Ref<Node> Online, KickBlockObject, KickBtn, PromoteBtn, DemoteBtn;

    void build();
    void SetData(const UserPtr& user, int index, SelectPopup mode);
    virtual void OnClick();
    void PromoteBtnClick();
    void KickBtnClick();
    void DemoteBtnClick();

  private:
    void offerActions();
    Routine offer(float seconds);
    bool mayAct() const;
    RoutineHandle offering_;
};

class TopTeam_LBTeamDetail : public Component {
  public:
    TeamPtr teamDetail;
    Ref<Frame> card;
    RankMark rankblock;
    Ref<Picture> Team_badge;
    Ref<Label> Team_name, Team_dec, Members, Score;

    void build();
    void SetData(const TeamPtr& team, int index);
    void OnClick();
};

class JoinTeam_LBTeamDetail : public Component {
  public:
    TeamPtr teamDetail;
    Ref<Picture> Team_badge;
    Ref<Label> Team_name, Team_Desc, Members;
    Ref<Node> privateMark;

    void build();
    void SetData(const TeamPtr& team, int index);
    void JoinClick();
};

// Lets a list show rows of one kind, each filled by `fill(row, index)`.
template <class Row, class Fill>
RecycledList& addRowsOf(Node& area, Fill fill) {
    RecycledList& list = addRowList(area, socialRowHeight);
    list.buildCell = [](Node& cell) { cell.attach<Row>().build(); };
    list.fillCell = [fill](Node& cell, int index) { fill(cell.need<Row>(), index); };
    return list;
}
