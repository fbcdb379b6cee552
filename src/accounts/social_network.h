// The social network: an account that adds to a Google or Apple one, the player's friends there who also play, and the
// dialogs that invite more of them.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"

namespace engine {
class Texture;
}

struct FBUserData {
    std::string UserID, UserName, UserEmail, ProfilePicURL;
};
struct FBFriendData {
    std::string id, name, picture;
};

class facebookLoginScript : public Single<facebookLoginScript> {
  public:
    FBUserData fbUserData;
    std::vector<FBFriendData> fbFriendsDataList;
    bool IsSignInDone = false;  // in this run

    // The callback gets the profile, or none after a failure or a cancel.
    Task<> ModifyFBLogin(std::function<void(const std::optional<FBUserData>&)> callback);
    Task<> AutoSignIn();  // with the account of last time; when that is refused the player is signed out
    void LogOut();

    Task<> GetFriendsPlayingThisGame();
    bool IsFbFriend(const std::string& userId) const;  // by the game's own id

    // A friend's photograph, or none. The web cache keeps it.
    using TakesPicture = std::function<void(std::shared_ptr<const Texture>)>;
    std::string graphHost = "https://brisolo.example/graph/";
    void GetDownloadURL(const std::string& friendId, TakesPicture callback) const;
    static void DownloadImage(const std::string& link, TakesPicture callback);

    void FacebookShare();
    Task<> FacebookGameRequest();      // earns unlimited lives for a while, sent or not
    void FacebookInviteForDeepLink();  // tells who invites

    void onStart() override;

  private:
    Subscriptions listening_;
};
