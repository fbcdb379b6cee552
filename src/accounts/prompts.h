// The screens that ask the player to sign in: the popup behind the settings' "Save progress", the popup that features
// open when they need a signed-in player, and the card beside a level's start panel that leads to it.
#pragma once
#include <string>
#include <vector>

#include "accounts/sign_in.h"
#include "shell/popups/popup.h"

class MainScreenSignInButtonScript;
class ProfilePictureController;
namespace engine {
class Button;
class Label;
}  // namespace engine

// Pays a gift for the first sign-in by each of its buttons. The social network alone signs nobody in: then it opens
// once more, for the step that is missing.
class LoginPopupController : public Single<LoginPopupController, PopOpenCloseAnim> {
  public:
    std::vector<Ref<Node>> RewardObjects;
    std::vector<Ref<Button>> buttons;
    Ref<Button> FbButton;
    Ref<Label> story;
    bool isRunning = false;  // a sign-in; the popup stays meanwhile

    void OpenPopup();
    void ClosePopup();
    void lastStep();  // Google or Apple, for who has only connected the social network
    void FacebookLoginClick();
    void GmailLoginClick() { signInClick(SignInPlatform::Google); }
    void AppleLoginClick() { signInClick(SignInPlatform::Apple); }
    void SetObjects();
    void SetConnectBtnState(bool enabled);

  private:
    bool begin();
    void signInClick(SignInPlatform platform);
    void finish(bool signedIn, const char* rewardKey);
};

// Asks who has only connected the social network for the step that is missing.
std::string lastStepText();

// For what only signed-in players may do: says so, and opens that popup.
void askToSignIn(const char* textKey = "Please log-In first!");

class SaveProgressPopupController : public Single<SaveProgressPopupController> {
  public:
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Node> HeaderText;  // the panel whose ribbon shows it
    Ref<Node> SaveProgressQuoteText, savedText, notSavedText;

    void OpenPopup();
    void ClosePopup();
    void SetHeader();

    void onWake() override;

  private:
    Subscriptions listening_;
};

class NotLogin_LevelPanelController : public Single<NotLogin_LevelPanelController> {
  public:
    static constexpr int firstLevel = 11;
    Ref<Node> Panel, InnerParent;  // the second slides in at the first one's right edge
    Ref<Label> levelNumberText;
    Ref<ProfilePictureController> portrait;
    bool isPanelOn = false;

    static std::vector<std::string>& eventsInItsPlace();  // they have cards of their own there
    bool CheckConditions() const;                         // true: it is not to be shown
    void OpenNotLoginLevelPanel();
    void CloseNotLoginLevelPanel();
    void SetData();
    void FbLoginClicked();

    void onStart() override;

  private:
    Tween slideTo(float pivot);
    bool isPlaceTaken_ = false;
    Subscriptions listening_;
};
