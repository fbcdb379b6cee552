/*
 * Opens and closes the log-in popup, the save-progress popup and the card beside the level panel,
 * and takes a sign-in from the tap to its reward. A tap first passes begin(), which checks clock
 * and network and locks the buttons. The answer comes later in a callback and goes to finish(),
 * which unlocks them and, on success, collects the reward and closes the popup. The other two
 * screens follow the game's events, and the card's button leads to the log-in popup.
 */
#include "accounts/prompts.h"

#include "accounts/cloud_save.h"
#include "accounts/sign_in_toast.h"
#include "accounts/social_network.h"
#include "core/save/secure_store.h"
#include "core/services/network.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/state/sign_in_state.h"
#include "core/state/wanted.h"
#include "core/text_sound/localised_text.h"
#include "core/time/event_schedule.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/notices/toast.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/claim.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/users/user_manager.h"

// ------------------------------------------------------------------ The log-in popup

void LoginPopupController::OpenPopup() {
    // Frees the buttons first, so a sign-in that got no answer doesn't leave the popup locked when
    // it opens again.
    SetConnectBtnState(true);
    SetObjects();
    OpenPanel();
}
void LoginPopupController::ClosePopup() {
    if (!isRunning) ClosePanel();
}

std::string lastStepText() {
    return AppleSignInClass::isOffered() ? words("To save your progress, sign in with Google or Apple too.")
                                         : words("Sign in to keep your restaurants safe and cook on any device.");
}

void LoginPopupController::SetObjects() {
    const bool isLastStep = SignInSteps::hasOnlySocialNetwork();
    // Apple's sign-in pays under Google's key too, so this one key decides about the gift's row.
    for (auto& object : RewardObjects) object->setActive(!SPrefs::HasKey(DBKeys::IsCollectGoogleReward));
    FbButton->node().setActive(!isLastStep);
    story->set(isLastStep ? lastStepText()
                          : words("Sign in to save your progress, join a team and compete with other chefs."));
}
// Sets flag and buttons together: isRunning is true exactly when the buttons were locked here.
void LoginPopupController::SetConnectBtnState(bool enabled) {
    isRunning = !enabled;
    for (auto& button : buttons) button->interactable = enabled;
}

// True lets the caller start the sign-in. Offline nothing gets locked, and isRunning is returned
// as it was.
bool LoginPopupController::begin() {
    if (!clockAllows()) return false;
    if (isOffline())
        showToast("Please Check Your Internet Connection");
    else {
        SetConnectBtnState(false);
        // Without an answer in this time the player can try again or close the popup.
        after(SignInSteps::patience, [this] { SetConnectBtnState(true); });
    }
    return isRunning;
}

void LoginPopupController::finish(bool signedIn, const char* rewardKey) {
    SetConnectBtnState(true);
    if (!signedIn) return;
    // The key is looked up before the reward is collected: who had it already sees the popup close
    // at once, others after half a second. ClosePopup() works here because the buttons were freed
    // above.
    after(SPrefs::HasKey(rewardKey) ? 0 : .5f, [this] { ClosePopup(); });
    SignInSteps::collectReward(rewardKey);
    SignInSteps::noteFirstSignIn();
}

void LoginPopupController::signInClick(SignInPlatform platform) {
    if (!begin()) return;
    // The popup may be gone when the answer comes, so the reference is tested; the level popup is
    // held back either way.
    auto answered = [popup = Ref(this)](bool signedIn) {
        if (signedIn) Wanted::noLevelPopup();
        if (popup) popup->finish(signedIn, DBKeys::IsCollectGoogleReward);
    };
    if (platform == SignInPlatform::Google)
        GoogleSignInDemo::GoogleSignWithCallback(answered);
    else
        AppleSignInClass::SignInWithAppleButtonPressed(answered);
}

void LoginPopupController::FacebookLoginClick() {
    // The instance is tested before begin(), which would otherwise lock the buttons with nobody to
    // answer.
    if (!facebookLoginScript::instance || !begin()) return;
    if (auto& side = SideDiamondCoinPanel::instance; side && !SPrefs::HasKey(DBKeys::IsCollectFBReward))
        side->OpenSideStorage(false);
    facebookLoginScript::instance->ModifyFBLogin([popup = Ref(this)](const std::optional<FBUserData>& user) {
        if (popup) popup->finish(user.has_value(), DBKeys::IsCollectFBReward);
        // A failed attempt closes the popup if its reward was paid before; with the reward still
        // to come it stays for another try.
        if (popup && !user && SPrefs::HasKey(DBKeys::IsCollectFBReward)) popup->ClosePopup();
        SignInSteps::noteFirstSignIn();
        if (popup && user) popup->lastStep();
        GameDelegates::RaiseOnLoginWithFacebook();
    });
}

void LoginPopupController::lastStep() {
    // Longer than the half second after which finish() closes the popup, so it is closed before it
    // opens again.
    constexpr float untilClosed = 1.2f;
    after(untilClosed, [this] {
        if (SignInSteps::hasOnlySocialNetwork()) OpenPopup();
    });
}

void askToSignIn(const char* textKey) {
    showToast(textKey);
    if (auto& popup = LoginPopupController::instance) popup->OpenPopup();
}

// ------------------------------------------------------------------ Save progress

void SaveProgressPopupController::onWake() {
    listening_.add(GameDelegates::onUpdateLogInStatus, [this] { SetHeader(); });
}

void SaveProgressPopupController::OpenPopup() {
    popOpenCloseAnim->IsAutoClose = false;
    popOpenCloseAnim->OpenPanel();
    SetHeader();
}
void SaveProgressPopupController::ClosePopup() {
    if (popOpenCloseAnim->isPopupOn) popOpenCloseAnim->ClosePanel();
}

// Exactly one of the three texts shows: the quote when signed out, and when signed in one of the
// other two, by whether the cloud answers.
void SaveProgressPopupController::SetHeader() {
    setPanelTitle(*HeaderText, SignInState::IsLoggedIn ? words("Sign Out") : words("Save Progress"));
    SaveProgressQuoteText->setActive(!SignInState::IsLoggedIn);
    const bool answers = LoginServerReadWriteController::isAnswering();
    savedText->setActive(SignInState::IsLoggedIn && answers);
    notSavedText->setActive(SignInState::IsLoggedIn && !answers);
}

// ------------------------------------------------------------------ Beside the level's panel

void NotLogin_LevelPanelController::onStart() {
    // Their cards stay as long as the map does, over the last midnight, too.
    isPlaceTaken_ = std::ranges::any_of(eventsInItsPlace(), CheckEventActivateDeActivate::IsEventUnlockedAndActive);
    listening_.add(GameDelegates::onLevelPanelOpen, [this] { OpenNotLoginLevelPanel(); });
    listening_.add(GameDelegates::onLevelPanelClose, [this] { CloseNotLoginLevelPanel(); });
    listening_.add(GameDelegates::onUpdateLogInStatus, [this] {
        // Signing in while the card is out takes it away.
        if (SignInState::IsLoggedIn) CloseNotLoginLevelPanel();
    });
}
std::vector<std::string>& NotLogin_LevelPanelController::eventsInItsPlace() {
    // Made on first use, so static objects elsewhere can add names whatever their order. Names
    // added after onStart() has looked have no effect.
    static std::vector<std::string> events;
    return events;
}

bool NotLogin_LevelPanelController::CheckConditions() const {
    // At a highest level of 10 the card stays away, at 11 it may come.
    return SignInState::IsLoggedIn || highestLevel() < firstLevel || isPlaceTaken_;
}

void NotLogin_LevelPanelController::SetData() {
    portrait->SetData(CurrentUser::fromSave());
    levelNumberText->set(withValues(words("Lv.{0}"), {std::to_string(highestLevel())}));
}

// The pivot does the sliding: at 0 the card's left edge lies on its anchor, at 1 its right edge. A
// slide still going is stopped, and the new one starts from where that one got to.
Tween NotLogin_LevelPanelController::slideTo(float pivot) {
    tween::stopAll(*InnerParent);
    auto place = [this](float x) { InnerParent->setPivot({x, .5f}); };
    return tween::value(InnerParent->pivot().x, pivot, .25f, place).ease(Ease::linear).real().with(*InnerParent);
}

void NotLogin_LevelPanelController::OpenNotLoginLevelPanel() {
    if (isPanelOn || CheckConditions()) return;
    isPanelOn = true;
    SetData();
    // While open the panel hangs in the popups' canvas; closing brings it back under this node.
    Panel->setParent(OpenPopupContainer::instance->PopTargetCanvas.get(), false);
    Panel->toFront();
    Panel->setActive(true);
    slideTo(1);
}

void NotLogin_LevelPanelController::CloseNotLoginLevelPanel() {
    // The close event may come with no card out, or twice; then nothing happens.
    if (!std::exchange(isPanelOn, false)) return;
    slideTo(0).done([this] {
        Panel->setActive(false);
        Panel->setParent(&node(), false);
    });
}

void NotLogin_LevelPanelController::FbLoginClicked() {
    if (auto& popup = LoginPopupController::instance) popup->OpenPopup();
}
