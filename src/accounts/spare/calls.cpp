/*
 * Small separate helpers that look up an id, gather the values for a cloud write, sign in to and
 * out of services, write to the log and collect profile pictures.
 */
#include "accounts/spare/calls.h"

#include <algorithm>

#include "accounts/save_merge.h"
#include "accounts/unique_id.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"

// On other devices the callback is not called at all. A lookup without an answer passes on the id
// of a default CloudPlayer.
Task<> OnlyForIDExistTest(std::string Platform, std::string PlatformID, std::function<void(const std::string&)> call) {
    using Ids = FirebaseUniqueIDManager;
    if (Ids::IsUserFromTervanco())
        call((co_await Ids::IsUniqueIDExistFor(Platform, PlatformID)).value_or(CloudPlayer()).id);
}

// Replaces the whole dictionary, so entries put there before are lost.
void AddDataIntoGlobalDataDict() { GlobalDataDictionaryForWrite = SaveMerge::ownersValues(); }

void OnDisconnect() {
    if (isOffline()) return;
    DebugClass::DebugNormalMessage("Calling Disconnect");
    SignIn::out(SignInService::google);
}
void OnGamesSignIn() {
    DebugClass::DebugNormalMessage("Calling Games SignIn");
    GoogleSignInDemo::SignInWithGoogle();
}
void AddToInformation(const std::string& str) { DebugClass::DebugNormalMessage("Google Sign CheckPoint: " + str); }

Task<> AuthCallBack(Ref<facebookLoginScript> network, SignInAnswer answer) {
    if (answer.outcome != ServiceOutcome::success) co_return;
    const Account& account = answer.account;
    const bool isIn = co_await SignInSteps::GetUniqueId(SignInPlatform::Facebook, account.id, account.email);
    // The network object may have gone during the wait. The save has its new player by then, and
    // just the profile isn't filled in.
    if (!isIn || !network) co_return;
    network->IsSignInDone = true;
    network->fbUserData = {account.id, account.name, account.email, account.picture};
}

Bitmap& GetSpriteFromTexture(Node& node, std::shared_ptr<const Texture> texture) {
    node.setPivot({.5f, .5f});
    auto& sprite = node.attach<Bitmap>();
    sprite.texture = std::move(texture);
    return sprite;
}

// The first picture for an id wins. A call for "a" without a picture adds an entry, a second one
// with a picture fills it, and a third changes nothing. An empty id is not added.
void ProfilePictures::AddProfiePicIfNotExist(const std::string& userId, std::shared_ptr<const Texture> sprite) {
    auto known = std::ranges::find(profliepicturelist, userId, &Entry::userId);
    if (known == profliepicturelist.end()) {
        if (!userId.empty()) profliepicturelist.push_back({userId, std::move(sprite)});
    } else if (!known->sprite) {
        known->sprite = std::move(sprite);
    }
}
