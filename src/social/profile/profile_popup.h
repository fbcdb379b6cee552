// Any player's card: face, name, team and figures. The player's own has the way to the editor and shows who has looked
// at it; looking at another's counts as a view of theirs.
#pragma once
#include <functional>
#include <vector>

#include "shell/popups/popup.h"
#include "team_cloud/documents/user_record.h"

class ProfilePictureController;
namespace engine {
class Label;
}

class NewAboutProfilePopup : public Single<NewAboutProfilePopup, PopOpenCloseAnim> {
  public:
    UserPtr user;  // none while it is closed
    // Set just before OpenPopup: the second runs when it has opened, the first when it closes.
    std::function<void()> OpenCallback, CloseCallback;
    bool isActive = false;  // it has closed for the editor, and comes back

    Ref<ProfilePictureController> ProfilePic;
    Ref<Label> ProfileName, Slogan, UserID, Country, LogInDate, SinceLoginText, TeamName, TeamDescription, ViewsText;
    Ref<Label> LevelText, WinStreak, HelpsMade, HelpsReceived, TruckCompleted, SetCompleted, CardFound;
    Ref<Picture> TeamIcon, genderImage, zodiacImage;
    Ref<Node> TeamBlock, Views, EditBtn, SinceLoginPop, ViewUsersPop;
    Ref<Node> AddBtn, RequestSentBtn, ChatBtn, RemoveBtn;
    Ref<Node> panel;                                             // in the middle, unless a banner comes
    std::vector<Ref<ProfilePictureController>> profilePictures;  // of those who have looked

    void OpenPopup(UserPtr shown);
    void ClosePopup();
    void SetData();
    void RefreshProfile();
    void OnIfProfileActive();
    bool CheckCommonConditions() const;  // false, mostly with a toast, when its buttons can do nothing
    static std::vector<std::string> GetViewsUserList(const LBUserDetail& owner);

    void OnCopyButtonCLick();
    void EditProfileClick();
    void AddFriendClick();
    void RemoveFriendClick();
    void ChatClick();
    void ViewsClick();
    void ViewClick(int slot);
    void LoginDateClick() { popUp(*SinceLoginPop); }

  private:
    Routine open();
    void showFriendButtons();
    void recordView();
    void UpdateProfileViewUI();
    void popUp(Node& bubble);
    Routine popUpAndAway(Ref<Node> bubble);
    void hideBubbles();

    std::vector<UserPtr> ViewedUserList;
    int initalIndex = 0;  // of the viewer in the first slot
    RoutineHandle opening_, popping_;
    Subscriptions changes_;
};
