// A panel that shows the banner while it is open. The social panels show it by themselves.
#pragma once
#include "core/engine.h"

class PopOpenCloseAnim;

class SocialPanelController : public Component {
  public:
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;
    void OpenSocialPanel();
    void CloseSocialPanel();
};
