// A short message that goes away by itself.
#pragma once
#include <string>

#include "core/engine.h"

class ToastMessageController : public Component {
  public:
    static inline Ref<ToastMessageController> instance;
    virtual void ShowToastMessage(const std::string& message, bool translated) = 0;
};
