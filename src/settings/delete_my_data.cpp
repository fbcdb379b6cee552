#include "settings/delete_my_data.h"

#include "accounts/cloud_save.h"
#include "accounts/sign_in_buttons.h"
#include "accounts/sign_in_toast.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/sign_in_state.h"
#include "map/downloads/restaurant_downloads.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/connectivity.h"
#include "shell/popups/popup.h"
#include "shell/widgets/input_switch.h"
#include "social/toast.h"
#include "team_cloud/user_records.h"

// ------------------------------------------------------------------ The cloud's records

// Whose records are still to be deleted: kept until the cloud has confirmed it, also when the rest of the save is
// emptied.
static constexpr const char* pendingDeletion = "PendingDataDeletion";

static Task<> deleteCloudRecords(std::string user) {
    SPrefs::SetString(pendingDeletion, user);
    auto progress = LoginServerReadWriteController::DeleteMyDataCall(user);
    auto record = UserManager::DeleteUserRecord(user);
    auto id = FirebaseUniqueIDManager::Delete(user);
    bool progressGone = co_await progress;
    bool recordGone = co_await record;
    bool idGone = co_await id;
    if (progressGone && recordGone && idGone && SPrefs::GetString(pendingDeletion) == user)
        SPrefs::DeleteKey(pendingDeletion);
}

void DeleteUserDataPop::onStart() {
    if (SPrefs::HasKey(pendingDeletion)) run(deleteWhatIsPending());
}
Routine DeleteUserDataPop::deleteWhatIsPending() {
    co_await until([] { return !InternetConnection::IsInternetOff(); });  // at launch the store has yet to start
    deleteCloudRecords(SPrefs::GetString(pendingDeletion));
}

// ------------------------------------------------------------------ The popup

void DeleteUserDataPop::OpenPopup() {
    if (AllTruckDownloaderPop::instance && AllTruckDownloaderPop::instance->isPopupOpen)
        return showToast("Please wait truck downloading...");
    PopOpenCloseAnimInstance->IsAutoClose = false;
    PopOpenCloseAnimInstance->OpenPanel();
    GameUtilities::ShowBannerAD(&node());
}

void DeleteUserDataPop::DeleteMyData() {
    enableInputs(false);
    IsDataDeleted = false;
    OpenToastMessage();
    if (!SignInState::IsLoggedIn) {
        showToast("Please Login");
        if (auto& toast = SignInOutToastMessage::instance) toast->ClosePanel();
        return enableInputs(true);
    }
    deleteCloudRecords(SPrefs::GetString(DBKeys::Login_UserID));
    IsDataDeleted = true;
    CloseToastMessage();
    GameUtilities::HideBannerAD(&node());
}

void DeleteUserDataPop::OpenToastMessage() {
    if (auto& toast = SignInOutToastMessage::instance) toast->OpenPanel();
}

void DeleteUserDataPop::CloseToastMessage() {
    if (IsDataDeleted) {
        PopOpenCloseAnimInstance->ClosePanel();
        LogOut();
        if (auto& toast = SignInOutToastMessage::instance) toast->ShowMessage("Data Deleted...!");
        if (auto& buttons = MainScreenSignInButtonScript::instance) buttons->SetBtns();
    }
    after(1, [this] {
        if (auto& toast = SignInOutToastMessage::instance) toast->ClosePanel();
        after(0.2f, [this] { ClearData(); });
    });
}

void DeleteUserDataPop::LogOut() { SignInState::IsLoggedIn = false; }

void DeleteUserDataPop::ClearData() {
    DebugClass::DebugErrorMessage("ClearData");
    LogOut();
    std::string pending = SPrefs::GetString(pendingDeletion);
    guarded("forgetting the player", GameDelegates::RaiseOnDeleteUserDataInvoke);  // the game starts again all the same
    if (!pending.empty()) SPrefs::SetString(pendingDeletion, pending);
    enableInputs(true);
    if (Sceneloader::instance) Sceneloader::instance->LoadFirstScene();
    IsDataDeleted = false;
}
