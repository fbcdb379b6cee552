// Signing in with Google or Apple. The platform tells whose account it is, the cloud tells the game's own id for that,
// and then the save here and the save there are merged, or change places (save_owner.h). SignInState::IsLoggedIn tells
// the rest of the game whether somebody is signed in.
#pragma once
#include <string>

#include "accounts/save_owner.h"
#include "core/engine.h"
#include "platform/doors/sign_in.h"

// The steps that all platforms share.
struct SignInSteps {
    static bool counts(SignInPlatform platform);  // as signed in, on this kind of device
    static void refreshState();
    static bool hasOnlySocialNetwork();  // which is no sign-in yet
    static void migrateKeys();           // drops those of the old format, once

    // The save becomes that of the account's player. False, with nothing changed, when the cloud can't be asked.
    static Task<bool> GetUniqueId(SignInPlatform platform, std::string platformId, std::string address = {});
    // With an account that the player chooses; none after a failure, of which they are told, or a cancel.
    static Task<std::optional<Account>> signIn(SignInPlatform platform);
    static void syncIfSignedIn(SignInPlatform platform);  // after the platform has said yes
    static void DoFullSyncOnSignIn(SignInPlatform platform, const std::string& uniqueId);

    // Of every service. What the cloud doesn't have yet goes there first, or the player hears that it stays here.
    static Task<> signOut();

    static void noteFirstSignIn();
    static void collectReward(const char* key);  // unlimited lives, once for each key
    static inline bool isGiftNew = false;        // and the player is still to be told of them
    static constexpr int rewardMinutes = 10;
    static constexpr float patience = 30;  // seconds until a player may turn away from a service that doesn't answer
    static void beginAnew();               // with the save that the account has now; nothing here goes into it
    static bool tellsOffline();            // opens the panel when it is so
};

// Each callback hears whether the player is signed in; the sync is then on its way.
struct GoogleSignInDemo {
    static void SignInWithGoogle() { GoogleSignWithCallback({}); }
    static Task<> GoogleSignWithCallback(std::function<void(bool)> callback);
    static bool SilentlySigninIfLastLoggedInAsGoogleUser();  // whether it began; a refusal signs the player out
};

struct AppleSignInClass {
    static constexpr const char* AppleUserIdKey = "AppleUserId";
    static bool isOffered();
    static Task<> SignInWithAppleButtonPressed(std::function<void(bool)> callback = {});
};
