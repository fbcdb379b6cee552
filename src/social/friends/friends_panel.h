// The friends' panel, behind its button on the map: one tab for the playmates, one for the friends from the social
// network, and the ways to more of both.
#pragma once
#include "shell/popups/popup.h"
#include "social/friends/friend_list.h"
#include "social/tab_buttons.h"

// Playmates, the most recently seen first; the requests that wait; a few strangers to ask.
class GamePlayMatesPopupController : public FriendList {
  public:
    static constexpr int playmatesFriendsDataShowLimit = 100, maxfriendRequestCount = 5, maxSuggestedPlayersCount = 5;
    void InitView();
    void onEnable() override;
    void onDisable() override;

  private:
    std::vector<std::string> suggested_;  // drawn once for each opening
    Subscriptions changes_;
};

// Those of the social network who play, and the player, by level.
class FBFriendsTabController : public FriendList {
  public:
    static constexpr int fbFriendsDataShowLimit = 100;
    void InitializeTab();
};

class InviteFBPanel : public Single<InviteFBPanel, PopOpenCloseAnim> {
  public:
    enum Tab { playmates, socialNetwork };
    TabButtons tabs;
    Ref<FBFriendsTabController> networkFriends;
    Ref<Node> connectBlock;
    Ref<Label> connectText;
    Ref<Button> ConnectfbBtn, connectGoogle;

    static void Open();
    void OpenTab(int index);
    void PlayMatesTabClick() { OpenTab(playmates); }
    void FBLoginClick();
    void GoogleLoginClick();

    void onWake() override;

  private:
    Routine load();
    bool beginSignIn();
    void endSignIn(bool signedIn);
    int currentTab = playmates;
    RoutineHandle loading_;
    Subscriptions changes_;
};
