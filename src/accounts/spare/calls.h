// What could be asked of an account's id and of the services that players sign in with, and told them. Nobody does.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "accounts/sign_in.h"
#include "accounts/social_network.h"
#include "platform/draw/bitmap.h"
#include "platform/json.h"

// On testers' devices only.
Task<> OnlyForIDExistTest(std::string Platform, std::string PlatformID, std::function<void(const std::string&)> call);

// All that would go to the cloud with the next write.
inline engine::Json GlobalDataDictionaryForWrite;
void AddDataIntoGlobalDataDict();

// --- Google
void OnDisconnect();
void OnGamesSignIn();
void AddToInformation(const std::string& str);  // how far a sign-in has come, for the log

// --- The social network
Task<> AuthCallBack(Ref<facebookLoginScript> network,
                    SignInAnswer answer);   // another way to take what a sign-in brought
inline void FetchFacebookDeepLinkData() {}  // which link led here: it would be ignored
// The whole texture, around its middle.
Bitmap& GetSpriteFromTexture(Node& node, std::shared_ptr<const Texture> texture);

struct ProfilePictures {
    struct Entry {
        std::string userId;
        std::shared_ptr<const Texture> sprite;
    };
    std::vector<Entry> profliepicturelist;
    void AddProfiePicIfNotExist(const std::string& userId, std::shared_ptr<const Texture> sprite);
};
