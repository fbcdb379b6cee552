/*
 * Notes in the cloud which device holds an account, and lets the player carry on here when it is
 * another one. CheckMultipleLogin compares the record with this device, and the popup asks the
 * player. OK then leads through GetUniqueId and the full sync to WriteDeviceIDOnServer, which puts
 * this device into the record. LastCheckUserID spares a second look at an account already settled.
 */
#include "accounts/spare/other_device.h"

#include "accounts/cloud_save.h"
#include "accounts/sign_in_toast.h"
#include "core/save/save_keys.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/cloud.h"
#include "platform/doors/device.h"
#include "shell/popups/notice_view.h"

using Save = LoginServerReadWriteController;

static constexpr const char* LogInDevice_Id = "LogInDevice_Id";
static std::string LastCheckUserID;  // this device was found to hold it

// For the user u1 this gives SaveUserDataRoot/u1/Data/LogInDevice; writing and checking must use
// the same path.
static std::string deviceRecord(const std::string& user) { return "SaveUserDataRoot/" + user + "/Data/LogInDevice"; }

Task<bool> WriteDeviceIDOnServer(std::string user) {
    if (isBlank(user) || isOffline()) co_return false;
    // Set before the write, so a check that comes while it is under way answers false at once.
    LastCheckUserID = user;
    engine::Json device = {{LogInDevice_Id, Device::id()}};
    co_return co_await Cloud::set(deviceRecord(user), device);
}

Task<bool> CheckMultipleLogin(std::string user) {
    if (isBlank(user) || user == LastCheckUserID) co_return false;
    CloudRead read = co_await Cloud::get(deviceRecord(user));
    // A failed read counts as no other device and isn't remembered, so the next call asks again.
    if (read.outcome == CloudRead::failed) co_return false;
    std::string holder = read.document.text(LogInDevice_Id);
    // Nobody holds the account yet, so this device claims it, without waiting for the write.
    if (holder.empty()) WriteDeviceIDOnServer(user);
    bool another = !holder.empty() && holder != Device::id();
    // With holder A on device B the memory is emptied, and the next call reads the record again.
    LastCheckUserID = another ? "" : user;
    co_return another;
}

Task<> DoFullSyncOnSignIn(SignInPlatform platform, std::string platformId) {
    if (isOffline() || platformId.empty()) co_return;
    SignInOutToastMessage::show(words("Please wait for sometime..."), SignInOutToastMessage::working);
    if (co_await SignInSteps::GetUniqueId(platform, platformId))
        SignInSteps::DoFullSyncOnSignIn(platform, Save::UserID());
    else
        Save::tellOutcome(false);
}

Task<> WriteDeviceId_And_DoFullSyncOnSignIn(SignInPlatform platform, std::string platformId) {
    co_await DoFullSyncOnSignIn(platform, platformId);
    // Asked after the wait, since the sign-in can fail, and a platform that doesn't count must not
    // claim the account.
    if (SignInSteps::counts(platform)) WriteDeviceIDOnServer(Save::UserID());
}

void MultipleSessonPoupController::OpenPopup(std::string userId, SignInPlatform platform) {
    // While the popup is open a second request is dropped, so the account being asked about can't
    // change under the player.
    if (popOpenCloseAnin->isPopupOn) return;
    UserId = std::move(userId);
    signInPlatform = platform;
    popOpenCloseAnin->OpenPanel();
}

Task<> MultipleSessonPoupController::OkBtnClick() {
    // Copied before the wait, as OpenPopup could set new values in that quarter of a second.
    // UserId is passed on as the platform's id, which GetUniqueId turns into the game's own.
    auto [platform, account] = std::pair(signInPlatform, UserId);
    popOpenCloseAnin->ClosePanel();
    co_await delay(250);
    WriteDeviceId_And_DoFullSyncOnSignIn(platform, account);
}

static void buildOtherDevice(Node& node) {
    auto& it = node.attach<MultipleSessonPoupController>();
    it.popOpenCloseAnin = node.attach<PopOpenCloseAnim>();
    addNotice(buildPopup(*it.popOpenCloseAnin), {words("Another device"),
                                                 "blue",
                                                 "warning",
                                                 words("This account is in use on another device. Continue here?"),
                                                 {{words("OK"), "green", [&it] { it.OkBtnClick(); }}},
                                                 {}});
}

// Ties the path of the popup to the function that builds it.
static const TemplateDefinition otherDevice{DBKeys::MultipleSessonPopupPath, buildOtherDevice};
