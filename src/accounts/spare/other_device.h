// An account that only one device could play with at a time: the cloud would note which one holds it, and another could
// take it over. Today all devices of a player play on.
#pragma once
#include <string>

#include "accounts/sign_in.h"
#include "shell/popups/popup.h"

Task<bool> WriteDeviceIDOnServer(std::string user);
Task<bool> CheckMultipleLogin(std::string user);  // true: another device holds it
Task<> DoFullSyncOnSignIn(SignInPlatform platform, std::string platformId);
Task<> WriteDeviceId_And_DoFullSyncOnSignIn(SignInPlatform platform, std::string platformId);

class MultipleSessonPoupController : public Single<MultipleSessonPoupController> {
  public:
    Ref<PopOpenCloseAnim> popOpenCloseAnin;
    std::string UserId;  // the platform's
    SignInPlatform signInPlatform{};

    void OpenPopup(std::string userId, SignInPlatform platform);
    Task<> OkBtnClick();
};
