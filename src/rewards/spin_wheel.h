// The wheels that players spin for prizes. Not there yet.
#pragma once
#include "core/engine.h"

class PopOpenCloseAnim;

class SpinnerEventHandler : public Component {
  public:
    static inline Ref<SpinnerEventHandler> instance;
    bool isSpinnerOpen = false;
    Ref<PopOpenCloseAnim> panel;
};
