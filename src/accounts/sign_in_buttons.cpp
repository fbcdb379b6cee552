/*
 * Shows the sign-in choices that fit the current state and starts the flow behind a click. SetBtns
 * derives what is visible from the sign-in state; it runs on enable and again at every
 * onUpdateLogInStatus, until onDisable drops the subscription. A sign-in click first asks
 * tellsOffline, then disables the buttons and hands a callback to the platform's flow, and that
 * callback enables them again.
 */
#include "accounts/sign_in_buttons.h"

#include "accounts/sign_in_toast.h"
#include "accounts/social_network.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/reward.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/popups/info_popups.h"
#include "shell/popups/overlays.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/users/user_manager.h"

using enum SignInPlatform;

void MainScreenSignInButtonScript::onEnable() {
    SignInSteps::migrateKeys();
    SetBtns();
    // Reads the state that SetBtns has just refreshed, so the two lines must keep this order.
    if (SignInState::IsLoggedIn && !CurrentUser::IsCurrentUserLoaded()) UserManager::CreateOrUpdateCurrentUserDetails();
    listening_.add(GameDelegates::onUpdateLogInStatus, [this] { SetBtns(); });
}
void MainScreenSignInButtonScript::onDisable() { listening_.clear(); }

// An unset button is skipped, since addSignInButtons leaves connectFacebook and the LoggedInBtn
// ones empty on the main screen.
static void show(const Ref<Button>& button, bool shown) {
    if (button) button->node().setActive(shown);
}

void MainScreenSignInButtonScript::SetBtns() {
    SignInSteps::refreshState();
    bool in = SignInState::IsLoggedIn, apple = AppleSignInClass::isOffered();
    // Makes sure of a main way in. Where Apple is offered, Facebook alone doesn't suffice: with
    // just ShowFbBtn set, ShowAppleBtn becomes true. Without Apple and with all three flags false,
    // ShowGoogleBtn does.
    if (!ShowGoogleBtn && !(apple ? ShowAppleBtn : ShowFbBtn)) (apple ? ShowAppleBtn : ShowGoogleBtn) = true;
    show(SignInWithGoogle, !in && ShowGoogleBtn);
    show(SignInWithFacebook, !in && ShowFbBtn);
    show(SignInWithApple, !in && ShowAppleBtn && apple);
    show(LoggedInBtn_Google, SignInSteps::counts(Google) && !isHideAfterLogIn);
    show(LoggedInBtn_FB, SignInSteps::counts(Facebook) && !isHideAfterLogIn);
    show(LoggedInBtn_Apple, SignInSteps::counts(Apple) && !isHideAfterLogIn);
    show(connectFacebook, in && !SignInSteps::counts(Facebook));
    // The reward's key, once stored, keeps the chest hidden even after the player signs out.
    chestObj->parent()->setActive(!in && !SPrefs::HasKey(DBKeys::IsCollectGoogleReward));
    UniqueIdText->node().parent()->setActive(in);
    UniqueIdText->set(withValues(words("USER ID: {0}"), {in ? SPrefs::GetString(DBKeys::Login_UserID) : "  ---   "}));
}

void MainScreenSignInButtonScript::SignInBtnState(bool interactable) {
    // A service that never answers would leave the buttons dead, so they come back by themselves
    // after 30 seconds.
    if (!interactable) after(SignInSteps::patience, [this] { SignInBtnState(true); });
    for (auto& button : {SignInWithFacebook, SignInWithGoogle, SignInWithApple, connectFacebook})
        if (button) button->interactable = interactable;
}

// The buttons rest until the sign-in is over, and the chest keeps its promise.
std::function<void(bool)> MainScreenSignInButtonScript::waitForSignIn() {
    SignInBtnState(false);
    // Holds a Ref because the screen can be gone before the answer comes. The reward is still
    // collected then, and just the buttons are skipped.
    return [buttons = Ref(this)](bool signedIn) {
        if (signedIn) SignInSteps::collectReward(DBKeys::IsCollectGoogleReward);
        if (buttons) buttons->SignInBtnState(true);
    };
}

void MainScreenSignInButtonScript::SignInWithGoogleClick() {
    if (!SignInSteps::tellsOffline()) GoogleSignInDemo::GoogleSignWithCallback(waitForSignIn());
}
void MainScreenSignInButtonScript::SignInWithAppleClick() {
    if (!SignInSteps::tellsOffline()) AppleSignInClass::SignInWithAppleButtonPressed(waitForSignIn());
}

void MainScreenSignInButtonScript::SignInWithFacebookClick() {
    if (SignInSteps::tellsOffline() || !facebookLoginScript::instance) return;
    SignInBtnState(false);
    if (auto& waiting = CommonLoadingObject::Instance) waiting->SetLoading(true);
    // A failure or a cancel also ends here, with no user, so the buttons and the loading sign are
    // put right before the user is looked at.
    facebookLoginScript::instance->ModifyFBLogin([buttons = Ref(this)](const std::optional<FBUserData>& user) {
        if (buttons) buttons->SignInBtnState(true);
        if (auto& waiting = CommonLoadingObject::Instance) waiting->SetLoading(false);
        if (!user) return;
        guarded("FacebookLogin_ModifyFBLogin", [&] {
            SPrefs::SetString(DBKeys::LoggedInDate, std::to_string(GameUtilities::Now().ticks));
            FBProfileStaticClass::onUserProfileChange();
            GameDelegates::RaiseOnLoginWithFacebook();
        });
    });
}

void MainScreenSignInButtonScript::SignOutWithFacebookClick() {
    if (SignInSteps::tellsOffline()) return;
    // Started without waiting for it, so LogOut doesn't have to wait until the message has closed.
    SignInOutToastMessage::ShowLogOutToast();
    if (auto& network = facebookLoginScript::instance) network->LogOut();
}

void MainScreenSignInButtonScript::ShowReward() {
    // The promise is read from SignInSteps::rewardMinutes, 10 at present, so the popup follows a
    // change there.
    if (auto& panels = CommonPanelHandler::instance)
        panels->MessageRewardInfoPopup->OnShowPopUpInformation(
            {{RewardType::InfiniteHeartTime, SignInSteps::rewardMinutes}}, *chestObj, InfoPopUpLayoutType::HORIZONTAL);
}
