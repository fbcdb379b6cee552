// The teams' hub, behind the badge on the map: the player's team at the left, over the tabs that lead to joining or
// founding one, to the chats, and to the other teams.
#pragma once
#include "social/popups/popup_view.h"
#include "social/tab_buttons.h"
#include "team_cloud/teams/membership.h"

class CommunityTabController : public Single<CommunityTabController> {
  public:
    enum SideTab {
        joinTab,
        globalChatTab,
        topTeamsTab,
        teamChatTab,
        searchTab
    };  // only the best teams need no sign-in
    enum TeamsTab { suggestedTeams, allTeams, createTeam };
    TabButtons SideTabs, TeamsTopbar;
    Ref<Node> ConnectFBBlock;
    int CurrentOpenSideTab = -1;

    void SideTabClick(int index);
    void TeamsTopbarClick(int index);
    void UpdateTab();  // the first tab is for those without a team, the team's chat for the others
};

class CommunityPopupCotroller : public PopupView {
  public:
    static inline Ref<CommunityPopupCotroller> THIS;
    Ref<Label> TeamName, OnlineUsersText;
    Ref<Picture> TeamIcon;
    Ref<Node> membersButton, inviteButton;

    void Show() override;
    void CloseClick() override;
    void UpdateTeamIcon();  // the header, and the tab if it no longer fits
    void SetOnlineUsersCount();
    void CreateButtonClick();
    void ChatButtonClick();
    void EditTeamClick() { run(openForEditing()); }
    void TeamIconClick();
    void ViewTeamClick();
    void InfoClick();

    // The overlay while the chat comes in, for so many seconds at most.
    void LoadingActivate(float timer);
    void LoadingDeActivate();

    void onWake() override;
    void onFocus(bool focused) override;

  private:
    Routine comeBack(bool toChat);
    Routine openForEditing();
    bool isLoading = false;
    RoutineHandle loading_, counting_;
    Subscriptions always_, whileOpen_;
};

// Waits under the overlay, and tells the player why when the change wasn't made.
Task<bool> awaitTeamChange(Task<TeamMembership::Outcome> change);
void tellOfFailure(TeamMembership::Outcome outcome);
