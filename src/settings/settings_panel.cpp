/*
 * Answers the buttons of the settings popup and keeps the profile shown in it up to date.
 * Initlized sets the panel up once, after a second or at the first opening, and subscribes
 * UpdateProfile to changes of the user. Actions on the cloud first pass checks of sign-in and
 * time, and the two kinds of sync share one limit, LastTime. The remaining buttons are passed on
 * to another popup or open a page.
 */
#include "settings/settings_panel.h"

#include "accounts/cloud_save.h"
#include "accounts/prompts.h"
#include "accounts/sign_in_toast.h"
#include "accounts/social_network.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/state/sign_in_state.h"
#include "core/state/wanted.h"
#include "core/text_sound/localised_text.h"
#include "map/downloads/all_downloads.h"
#include "platform/doors/device.h"
#include "settings/delete_my_data.h"
#include "settings/faq.h"
#include "settings/language_panel.h"
#include "shell/external_links.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/time_guard.h"
#include "shell/notices/toast.h"
#include "shell/popups/popup.h"
#include "shell/widgets/setting_switches.h"
#include "shop/ads/consent.h"
#include "shop/prompts/invite.h"
#include "shop/prompts/rate_us.h"
#include "social/profile/editor.h"
#include "team_cloud/module/map_entry.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/users/user_manager.h"

// Registered while static objects are set up, when no panel need exist yet, so the instance is
// looked up at each call. Those who want the settings opened need not know this class.
static const Listening wanted = Wanted::settings.add([] {
    if (auto& panel = SettingsPanelController::instance) panel->OpenSettingsPanel();
});
void SettingsPanelController::onStart() {
    after(1, [this] { Initlized(); });
}

void SettingsPanelController::Initlized() {
    // The timer of onStart and OpenSettingsPanel both lead here. A second run would subscribe
    // again, and each event would then update the profile twice.
    if (IsInitlized) return;
    versionText->set("v " + Device::appVersion());
    switches->SetButtonValues();
    listening_.add(GameDelegates::onUpdateLeaderBoardUsers, [this] { UpdateProfile(); });
    listening_.add(GameDelegates::onUserDataChaged, [this] { UpdateProfile(); });
    listening_.add(FBProfileStaticClass::onUserProfileChange, [this] { after(.1f, [this] { UpdateProfile(); }); });
    IsInitlized = true;
}

void SettingsPanelController::OpenSettingsPanel() {
    // Within the first second the timer hasn't fired yet, and the panel would open without its
    // version and switch values.
    Initlized();
    PopOpenCloseInstance->OpenPanel();
    if (auto& downloads = SettingsDownloadAllTruck::instance) downloads->ShowDownloadProgressIfStarted();
    UpdateProfile();
}

// ------------------------------------------------------------------ Profile

static std::string storedName() {
    return GameUtilities::GetPlayerLoginName(SPrefs::GetString(DBKeys::Login_UserName, "UserName"));
}

void SettingsPanelController::UpdateProfile() {
    SetUniqueId();
    if (EditName) EditName->set(literally(storedName()));
    // Being signed in isn't enough: the user's record is used only once users and teams are
    // loaded. Until then the picture comes from the save.
    bool known = SignInState::IsLoggedIn && APIHandler::IsLoadedUsersAndTeams();
    if (SignInState::IsLoggedIn && !known) {
        using Platform = StaticGameVariables::SignInPlatform;
        bool google = StaticGameVariables::CheckIsLoggedInId(Platform::Google);
        // The two answers differ when exactly one platform is signed in, and the choice of photo
        // then follows it: Google alone stores false. With both or neither the stored choice
        // stays.
        if (google != StaticGameVariables::CheckIsLoggedInId(Platform::Facebook))
            SPrefs::SetBool(DBKeys::IsSelectFBPhoto, !google);
    }
    if (profilePictureController)
        profilePictureController->SetData(known ? CurrentUser::record() : CurrentUser::fromSave());
}

void SettingsPanelController::SetUniqueId() {
    if (!UniqueIdText) return;
    std::string id = SignInState::IsLoggedIn ? LoginServerReadWriteController::UserID() : "  ---   ";
    // The ID is put in after the translation, so each translation has to keep the {0}.
    UniqueIdText->set(withValues(words("USER ID: {0}"), {id}));
}

void SettingsPanelController::OnCopyButtonCLick() {
    if (!SignInState::IsLoggedIn) return showToast("Please Log-In");
    GameUtilities::CopyToClipboard(LoginServerReadWriteController::UserID());
    showToast("User ID copied");
}

void SettingsPanelController::ProfileEditBtnClick() {
    DebugClass::DebugNormalMessage("ProfileEditBtnClick1");
    // The team editor opens only if somebody listens for it. Otherwise a signed-in player gets the
    // offline editor too.
    if (SignInState::IsLoggedIn && !TeamScreens::profileEditorWanted.empty())
        TeamChatGenerator::instance->EditProfileOn();
    else if (auto& editor = OfflineEditProfilePopup::THIS)
        editor->OpenPopup();
}

// ------------------------------------------------------------------ Progress in the cloud

// Otherwise the player is told which it is.
static bool isSignedInAndOnline() {
    // The comma runs the message, drops its value and returns false. The order decides which
    // message is seen: a player who is both signed out and offline is asked to sign in.
    if (!SignInState::IsLoggedIn) return askToSignIn("Please Login"), false;
    if (isOffline()) return showToast("Please Check your Internet Connection"), false;
    if (isBlank(LoginServerReadWriteController::UserID())) return showToast("Please Login Again"), false;
    return true;
}

void SettingsPanelController::SaveProgressClick() {
    if (realTime() < NextTapTime) return;
    // Set before the time check, so a tap counts even if that check stops the save. After a tap at
    // 12 s the next one counts from 17 s.
    NextTapTime = realTime() + 5;
    TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch([this] { saveProgress(); });
}

// Each sync moves the time of the next on by 5 s from what it was, so that a patient player may repeat it at once.
bool SettingsPanelController::claimSync() {
    // From LastTime 0, a player at 12 s may sync three times in a row, moving it to 5, 10 and 15;
    // the fourth is refused until 15 s have passed.
    if (LastTime >= realTime()) return false;
    LastTime += 5;
    return true;
}

static void openSaveProgress() {
    if (auto& popup = SaveProgressPopupController::instance) popup->OpenPopup();
}

void SettingsPanelController::saveProgress() {
    if (!SignInState::IsLoggedIn || isBlank(LoginServerReadWriteController::UserID())) return openSaveProgress();
    // Comes after the sign-in test, so that merely opening the popup uses up no sync.
    if (!claimSync()) return;
    SignInOutToastMessage::show(words("Please wait for sometime..."), SignInOutToastMessage::working);
    UserManager::CreateOrUpdateCurrentUserDetails();
    // Noted before the sync, since the callback can tell only by comparison whether the cloud
    // brought progress. It is captured by value, as this method may have returned by then.
    int level = highestLevel();
    LoginServerReadWriteController::DoFullSyncWriteAll([level](bool) {
        // The callback ignores the success flag: a sync that fails and leaves the level as it was
        // also ends in the popup. Only the highest level is compared, so other changes don't
        // restart the map.
        if (highestLevel() == level)
            openSaveProgress();
        else
            Sceneloader::instance->makeMapAnew();  // the cloud had more
    });
}

void SettingsPanelController::DoFullSync() {
    // claimSync() stands last because it moves LastTime; a player turned away by the first test
    // loses no sync. Its own refusal shows no message.
    if (!isSignedInAndOnline() || !claimSync()) return;
    SignInOutToastMessage::show(words("Please wait for sometime..."), SignInOutToastMessage::working);
    LoginServerReadWriteController::DoFullSyncReadAllWriteAll();
}

void SettingsPanelController::DeleteBtnClick() {
    // The same conditions as for a sync, but without claimSync(), so a recent sync doesn't hold up
    // a deletion.
    if (!isSignedInAndOnline()) return;
    if (auto& deletion = DeleteUserDataPop::instance) deletion->OpenPopup();
}

// ------------------------------------------------------------------ Ways out

void SettingsPanelController::OpenMultiLangPanelFromMainScene() {
    // Here and in the other methods that test an instance, a popup that isn't there leaves the
    // button without effect.
    if (auto& languages = MultiLangPanelController::instance) languages->OpenPanel();
}
void SettingsPanelController::OpenRateUsCallFromMainScene() {
    if (auto& rateUs = RateUsScript::instance) rateUs->OpenRateusPanel();
}
void SettingsPanelController::OnButtonClick_Invite() {
    if (auto& network = facebookLoginScript::instance) network->FacebookGameRequest();
}
void SettingsPanelController::InviteClick() { InviteFriendsNativeShare::InviteFriendsThroughNativeShare(); }
void SettingsPanelController::OpenFacebookLink() { openPage(ExtentionMethods::Facebook()); }
void SettingsPanelController::OpenInstagramLink() { openPage(ExtentionMethods::Instagram()); }
void SettingsPanelController::OpenTwitterLink() { openPage(ExtentionMethods::Twitter()); }
void SettingsPanelController::OpenYoutubeLink() { openPage(ExtentionMethods::YouTube()); }
void SettingsPanelController::OpenDiscordLink() { openPage(ExtentionMethods::discordLink()); }
void SettingsPanelController::OpenQuestions() {
    if (auto& faq = FAQPanelController::instance) faq->OpenPanel();
}
void SettingsPanelController::MoreApps() { openPage(ExtentionMethods::MoreApps()); }
void SettingsPanelController::OpenPrivacyOptions() { GoogleMobileAdsConsentController::ShowPrivacyOptionsForm(); }
void SettingsPanelController::PrivacyPolicy() { openPage(ExtentionMethods::PrivacyPolicy()); }
void SettingsPanelController::TermsAndServices() { openPage(ExtentionMethods::TermsOfService()); }
