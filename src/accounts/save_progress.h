// The popup that asks the player to sign in, so that progress is kept. Not there yet.
#pragma once
#include "core/engine.h"

class SaveProgressPopupController : public Component {
  public:
    static inline Ref<SaveProgressPopupController> instance;
    virtual void OpenPopup() = 0;
};
