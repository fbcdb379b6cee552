// A player's face wherever the game shows one: a drawn avatar or their photograph, in a frame. A tap opens their
// profile.
//     addProfilePicture(row, {-200, 0}, 64).SetData(user);
// A made-up player needs only avatar and frame; they have no profile. Who has neither chosen an avatar nor has a
// photograph is known by one of the game's cooks.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "team_cloud/documents/user_record.h"

namespace engine {
class Bitmap;
class Button;
class Picture;
}  // namespace engine

struct FBProfileStaticClass {
    static inline Signal<> onUserProfileChange;  // the player's own name, avatar, frame or photograph may be another
    static void RaiseOnUserProfileChange() { guarded("Error while raise profile change", onUserProfileChange); }
};

// Shows the photograph at an address, which is fetched once a run. While there is none, what lies below it is seen.
class NewProfilePicScript : public Component {
  public:
    Ref<Bitmap> imageToUpdate;
    Ref<Node> Loader;
    std::string url;  // the last that was asked for; only that one is shown

    void LoadImageUsingTask(std::string address);
    void LoaderState(bool on);
};

class ProfilePictureController : public Component {
  public:
    Ref<Button> button;
    Ref<Picture> AvtarImgSprite, FrameImg;
    Ref<NewProfilePicScript> newProfile;
    bool isMine = false;       // the photograph is the player's own
    bool IsMineFixed = false;  // and shown whatever their avatar
    UserPtr userDetail;
    // For a screen that makes way for the profile: it closes by the second, and comes back by the first.
    std::function<void()> OpenCallback, CloseCallback;

    void SetData(UserPtr user);  // none changes nothing
    void SetData(const LBUserDetail& user) { SetData(std::make_shared<LBUserDetail>(user)); }
    void show(int avatar, int frame, const std::string& userId = {});  // without an id it is nobody in particular
    void OnButtonClick();

    void onEnable() override;
    void onDisable() override { changes_.clear(); }

  private:
    std::string GetProfilePicLink() const;
    Routine LoadData();
    Subscriptions changes_;
};

// `size` is the frame's. Without `opensProfile` the finger goes through it.
ProfilePictureController& addProfilePicture(Node& parent, Vec2 at, float size, bool opensProfile = true);
