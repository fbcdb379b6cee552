// How a player shows to others: picture, frame and name, and where they are edited. Not there yet.
#pragma once
#include "core/engine.h"

struct LBUserDetail;

class ProfilePictureController : public Component {
  public:
    virtual void SetData(const LBUserDetail& user) = 0;
};

class OfflineEditProfilePopup : public Component {
  public:
    static inline Ref<OfflineEditProfilePopup> instance;
    virtual void OpenPopup() = 0;
};
class EditProfilePopup : public Component {
  public:
    static inline Ref<EditProfilePopup> THIS;
};
struct FBProfileStaticClass {
    static inline Signal<> onUserProfileChange;  // the player's own
};
