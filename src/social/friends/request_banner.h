// The banner on the map that tells of a friend request as it comes, and takes the answer for some seconds. It also
// leaves a word in the inbox, and keeps an entry in the news while a request waits.
#pragma once
#include "platform/ui/ui.h"
#include "social/friends/records.h"

class ProfilePictureController;

class PlaymateFriendsNotificationPopUp : public Component {
  public:
    Ref<Node> popUpTargetUIObject;
    Ref<Label> userNameText;
    Ref<Picture> genderSet;
    Ref<ProfilePictureController> profilePictureController;

    void OnShowPopUp(const std::string& sender);
    void OnHidePopUp();
    void findPlace();  // where nothing of the map lies
    void OnButtonClick_Accept();
    void OnButtonClick_Reject();
    void OnButtonClick_TapOnUserProfile();
    static void OnButtonClick_OnRequestPopupOpen();
    static bool HasPendingRequest();

    void onStart() override;

  private:
    static constexpr float secondsShown = 10;
    void compareRequests();
    Routine stay();
    // As seen last, also in an earlier visit to the map. Those that are there at the first look aren't news.
    static inline std::optional<std::vector<GameFriendRequest>> gameFriendRequests;
    std::string sender_;
    Tween moving_;
    RoutineHandle staying_;
    Subscriptions changes_;
};
