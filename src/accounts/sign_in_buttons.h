// The buttons on the main screen with which the player signs in.
#pragma once
#include "core/engine.h"

class MainScreenSignInButtonScript : public Component {
  public:
    static inline Ref<MainScreenSignInButtonScript> instance;
    virtual void SetBtns() = 0;
};
