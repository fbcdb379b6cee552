// What lies over the screen while a feature waits for the cloud or a download.
#pragma once
#include "core/engine.h"

class CommonLoadingObject : public Component {
  public:
    static inline Ref<CommonLoadingObject> Instance;
    virtual void SetLoading(bool shown) = 0;
};
