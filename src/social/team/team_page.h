// A team with its members, and what the player can do about it: join it or ask to, or leave and edit their own. The
// small card of a single player is here too.
#pragma once
#include <vector>

#include "platform/doors/cloud.h"
#include "social/popups/popup_view.h"
#include "team_cloud/people/parts.h"

class ProfilePictureController;

// A team's badge, name, description and figures, as the team's page and the own team's card show them.
struct AboutTeam {
    Ref<Picture> teamIcon, typeIcon;
    Ref<Label> teamName, teamSlogan, teamID, teamType, teamScore, requiredLevel, helps, members;
    void show(const TeamDetail& team) const;
};
AboutTeam addAboutTeam(Node& parent, Vec2 at);  // 340 by 400

// For the player's own team. Only its leader gets the first two.
struct OwnTeamButtons {
    Ref<Node> EditBtn, ClearChatBtn;
    void show(const TeamDetail& team) const;

    static void LeaveClick();
    static void ChangeClick(PopupView& from);
    static void ClearChatHistoryClick(PopupView& from);
};
OwnTeamButtons addOwnTeamButtons(Node& row, PopupView& popup, Vec2 buttonSize, bool withWords);

class AboutJoinTeamPopup : public PopupView {
  public:
    static inline Ref<AboutJoinTeamPopup> THIS;
    static Task<> open(TeamPtr team);  // over what is open, once its members are loaded

    TeamPtr teamDetail;
    std::vector<UserPtr> members;  // by level
    bool IsViewTeam = false;       // it is the player's own
    AboutTeam aboutTeam;
    OwnTeamButtons ownButtons;
    Ref<Button> JoinBtn;
    Ref<Node> RequestingBtn, otherTeamBlock, ownTeamBlock;
    Ref<RecycledList> scrollRect;

    void SetData(TeamPtr team);
    void AboutJoinClick();
    void Show() override;
    void CloseClick() override;
    void onWake() override;

  private:
    Routine OnMyTeamUpdate(TeamPtr team);
    void mendRecord();
    void releaseBeyondFifty();
    void followRequest();
    Routine askToJoin();
    void showRequesting(bool asked);
    RoutineHandle asking_, counting_;
    CloudListener request_;
    std::string followed_;  // the team whose answer it waits for
    Subscriptions always_, whileOpen_;
};

class AboutUserPopup : public PopupView {
  public:
    static inline Ref<AboutUserPopup> THIS;
    static void open(UserPtr user);

    TeamPtr getTeamdetail;
    Ref<ProfilePictureController> AvtarPic;
    Ref<Label> ID, DisplayName, Country, ReachLevel, TeamID, Help, RequestHeart, teamName, teamDescription;
    Ref<Picture> teamIcon;
    Ref<Node> teamTab;

    void SetData(const UserPtr& user);
    void ShowTeamDetail();
    void onWake() override { THIS = this; }
};
