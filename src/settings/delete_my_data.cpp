/*
 * Carries a confirmed deletion from the popup through to the restart. DeleteMyData turns input
 * off, hands the stored user ID to DataDeletion and starts the coroutine finish, which gives the
 * cloud a limited time to confirm and then restarts the game through ClearData. Input stays off
 * until ClearData, so a new way out of this path has to turn it on again itself.
 */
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

static constexpr double longestWait = 10;  // seconds

void DeleteUserDataPop::OpenPopup() {
    if (AllTruckDownloaderPop::instance && AllTruckDownloaderPop::instance->isPopupOpen)
        return showToast("Please wait truck downloading...");
    PopOpenCloseAnimInstance->IsAutoClose = false;
    PopOpenCloseAnimInstance->OpenPanel();
    GameUtilities::ShowBannerAD(&node());
}

void DeleteUserDataPop::DeleteMyData() {
    enableInputs(false);
    if (!SignInState::IsLoggedIn) {
        showToast("Please Login");
        return enableInputs(true);
    }
    SignInOutToastMessage::show(words("Please wait for sometime..."), SignInOutToastMessage::working);
    // Comes before finish(), whose carryOut() is given no ID of its own.
    DataDeletion::begin(SPrefs::GetString(DBKeys::Login_UserID));
    PopOpenCloseAnimInstance->ClosePanel();
    run(finish());
}

// Nobody is told that their data has been deleted before the cloud has confirmed it. What it doesn't by then goes
// later.
Routine DeleteUserDataPop::finish() {
    const Task<bool> gone = DataDeletion::carryOut();
    // The deadline is worked out once, when the lambda is made: a wait begun at 50 s gives up
    // after 60 s.
    co_await until([&, latest = realTime() + longestWait] { return gone.done() || realTime() > latest; });
    // After a timeout there is no result to read, so done() is asked first.
    if (gone.done() && gone.result())
        SignInOutToastMessage::show(words("Data Deleted...!"), SignInOutToastMessage::done);
    co_await seconds(1);
    if (auto& toast = SignInOutToastMessage::instance) toast->ClosePanel();
    co_await seconds(0.2f);
    ClearData();
}

void DeleteUserDataPop::ClearData() {
    DebugClass::DebugErrorMessage("ClearData");
    enableInputs(true);
    if (Sceneloader::instance) Sceneloader::instance->LoadFirstScene();
}
