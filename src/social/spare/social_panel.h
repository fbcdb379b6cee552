// A panel that shows the banner while it is open, the teams' own notice of a lost connection, and a cover over their
// screens while they load. The social panels show the banner by themselves, and the game has one notice and one cover
// for all.
#pragma once
#include "core/engine.h"
#include "social/popups/popup_view.h"

class PopOpenCloseAnim;

class SocialPanelController : public Component {
  public:
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;
    void OpenSocialPanel();
    void CloseSocialPanel();
};

class InternetConnetionPopup : public PopupView {
  public:
    static inline Ref<InternetConnetionPopup> THIS;
    void onWake() override { THIS = this; }
    void onStart() override {}  // its first opening prepares it
};

// In the map for ten seconds, from when its node is switched on. The node has a Group.
class LoadingScreen : public Component {
  public:
    void onEnable() override { run(cover()); }

  private:
    Routine cover();
};
