// The buttons with which the player signs in and out, on the main screen and in the save-progress popup, with the user
// id and the chest that promises a gift for signing in.
#pragma once
#include "accounts/sign_in.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

class MainScreenSignInButtonScript : public First<MainScreenSignInButtonScript> {
  public:
    Ref<Button> SignInWithFacebook, SignInWithGoogle, SignInWithApple;
    Ref<Button> LoggedInBtn_FB, LoggedInBtn_Google, LoggedInBtn_Apple;  // they sign out
    Ref<Button> connectFacebook;  // where there is one: adds the social network to the account that is signed in
    Ref<Label> UniqueIdText;
    Ref<Node> chestObj;
    bool ShowFbBtn = false, ShowGoogleBtn = true, ShowAppleBtn = true;
    bool isHideAfterLogIn = false;  // no button signs out here

    void SetBtns();
    void SignInBtnState(bool interactable);

    void SignInWithGoogleClick();
    void SignInWithAppleClick();
    void SignInWithFacebookClick();
    void SignOutWithFacebookClick();
    void ShowReward();

    void onEnable() override;
    void onDisable() override;

  private:
    std::function<void(bool)> waitForSignIn();
    Subscriptions listening_;
};

// A column of them, 400 wide, whose middle is `at`. In a popup they also sign out.
enum class SignInPlace { mainScreen, popup };
MainScreenSignInButtonScript& addSignInButtons(Node& parent, Vec2 at, SignInPlace place);
Button& addSignInButton(Node& parent, SignInPlatform platform);
