#include "settings/delete_my_data.h"

#include "accounts/data_deletion.h"
#include "accounts/sign_in_toast.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "map/downloads/all_downloads.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/toast.h"
#include "shell/popups/popup.h"
#include "shell/widgets/input_switch.h"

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
    DataDeletion::begin(SPrefs::GetString(DBKeys::Login_UserID));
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
        SignInOutToastMessage::show(words("Data Deleted...!"), SignInOutToastMessage::done);
    }
    after(1, [this] {
        if (auto& toast = SignInOutToastMessage::instance) toast->ClosePanel();
        after(0.2f, [this] { ClearData(); });
    });
}

void DeleteUserDataPop::ClearData() {
    DebugClass::DebugErrorMessage("ClearData");
    enableInputs(true);
    if (Sceneloader::instance) Sceneloader::instance->LoadFirstScene();
    IsDataDeleted = false;
}
