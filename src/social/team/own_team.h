// The card of the player's own team, and the questions before they leave it, change it for another or clear its chat.
#pragma once
#include "social/team/team_page.h"

class AboutLeaveTeamPopup : public PopupView {
  public:
    AboutTeam fieldAboutTeamData;
    OwnTeamButtons buttons;

    void Show() override;
    void UpdatePopup() override;  // without a team it makes way for the hub's first tab
    void SetData(const TeamDetail& team);
    void onWake() override;

  private:
    Subscriptions always_;
};

struct TeamTabClass {
    Ref<Label> nametextbox;
    Ref<Picture> img;
};

class ChangeTeamPopup : public PopupView {
  public:
    static inline Ref<ChangeTeamPopup> THIS;
    TeamTabClass oldBadge, newBadge;
    TeamPtr newTeam;

    void SetData(const TeamPtr& oldteam, const TeamPtr& newteam);
    void YesClick();
    void onWake() override { THIS = this; }
};

class LeaveTeamPopup : public PopupView {
  public:
    void YesClick();
};

class ClearChatPopup : public PopupView {
  public:
    void YesClick();
};
