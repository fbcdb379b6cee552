// The signed-in player's progress in the cloud: one document of balances and counters, and one for each restaurant.
// A sync reads them all, merges them into the save (save_merge.h) and writes the result back: at launch, after signing
// in, and from the settings. Between syncs, won levels and changed balances are written as they come.
#pragma once
#include <string>

#include "core/engine.h"
#include "core/services/cloud_start.h"
#include "core/state/play_state.h"

class LoginServerReadWriteController : public Component, public FirebaseDataSave {
  public:
    static std::string UserID();  // "Login_UserID"

    // --- For features. They do nothing while the player is signed out or offline.
    static void LevelComplete_WriteToServerCall();  // the balances and the current restaurant
    static void UpgradeScreen_WriteToServerCall() { LevelComplete_WriteToServerCall(); }
    // A panel that can change balances opens, and closes or pays: they are written if they differ, or by force.
    static void InitPanelOpenBalance() {}
    static void InitPanelCloseBalance(std::string_view panel, bool force);

    // --- Syncs; they tell the player how they ended.
    static Task<> DoFullSyncReadAllWriteAll();  // on the map the game then starts again, from the merged save
    static Task<> DoFullSyncWriteAll(std::function<void(bool)> completed);
    static Task<> DoFullSyncOnSignIn(StaticGameVariables::SignInPlatform platform, std::string platformId);

    // --- Their steps; each is false when the cloud couldn't be asked.
    static Task<bool> ReadAllDataFromServer();
    static Task<bool> ReadGlobalDataFromServer();
    static Task<bool> WriteAllDataToServer();
    static void WriteGlobalDataToServer();
    static Task<bool> DeleteMyDataCall(std::string user);

    // --- Which device holds an account. No flow asks today.
    static Task<bool> WriteDeviceIDOnServer(std::string user);
    static Task<bool> CheckMultipleLogin(std::string user);  // true: another one does
    static Task<> WriteDeviceId_And_DoFullSyncOnSignIn(StaticGameVariables::SignInPlatform platform,
                                                       std::string platformId);

    void onStart() override;
    void onDestroy() override;

  private:
    static void OnFirebaseInitlized();
    Routine sendNews();
    Listening cloudStarted_ = 0;
};
