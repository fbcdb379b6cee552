// Signing in with Google or Apple. The platform tells whose account it is, the cloud tells the game's own id for that,
// and then the save here and the save there are merged. Who is signed in is kept in the save, under the platforms'
// names; SignInState::IsLoggedIn sums it up for the rest of the game.
#pragma once
#include <string>

#include "core/engine.h"
#include "core/state/play_state.h"

using SignInPlatform = StaticGameVariables::SignInPlatform;

// The steps that all platforms share.
struct SignInSteps {
    static void SetSignIn(SignInPlatform platform, bool signedIn);  // the keys, the flag, and GameDelegates' signal
    static bool counts(SignInPlatform platform);                    // as signed in, on this kind of device
    static void refreshState();
    static bool hasOnlySocialNetwork();  // which is no sign-in yet
    static void migrateKeys();           // drops those of the old format, once

    // Notes the account and its id in the save. False, with nothing changed, when the cloud can't tell the id.
    static Task<bool> GetUniqueId(SignInPlatform platform, std::string platformId);
    // Despite its name it asks for no other device: it starts the sync, or only refreshes the player's record.
    static void CheckMultipleLogin(SignInPlatform platform, const std::string& userId, bool isFullSync);
    static void DoFullSyncOnSignIn(SignInPlatform platform, const std::string& uniqueId);

    // What the cloud doesn't have yet goes there first, or the player hears that it stays here.
    static Task<> signOut(std::function<void()> leave);

    static void noteFirstSignIn();
    static void collectReward(const char* key);  // unlimited lives, once for each key
    static inline bool isGiftNew = false;        // and the player is still to be told of them
    static constexpr int rewardMinutes = 10;
    static constexpr float patience = 30;  // seconds until a player may turn away from a service that doesn't answer
    static void signOutEverywhere();
    static void beginAnew();     // with the save that the account has now; nothing here goes into it
    static bool tellsOffline();  // opens the panel when it is so
};

// Each callback hears whether the player is signed in; the sync is then on its way.
struct GoogleSignInDemo {
    static void SignInWithGoogle() { GoogleSignWithCallback({}); }
    static Task<> GoogleSignWithCallback(std::function<void(bool)> callback);
    static bool SilentlySigninIfLastLoggedInAsGoogleUser();  // whether it began; a refusal signs the player out
    static void SignOutFromGoogle();                         // and from the social network
};

struct AppleSignInClass {
    static constexpr const char* AppleUserIdKey = "AppleUserId";
    static bool isOffered();
    static Task<> SignInWithAppleButtonPressed(std::function<void(bool)> callback = {});
    static void ShowLogOutToast();  // and signs out
};
