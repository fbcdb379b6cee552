// Lies over the screen while the cloud is asked. Not there yet.
#pragma once
#include "core/engine.h"

class LoaderController : public Component {
  public:
    static inline Ref<LoaderController> THIS;
    virtual void On() = 0;  // goes by itself after a while
    virtual void Off() = 0;
};
