// A panel that shows the banner while it is open, and the teams' own notice of a lost connection. The social panels
// show the banner by themselves, and the game has one notice for all.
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
