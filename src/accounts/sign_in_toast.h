// Tells how signing in or out goes on.
#pragma once
#include <string>

#include "core/engine.h"

class SignInOutToastMessage : public Component {
  public:
    static inline Ref<SignInOutToastMessage> instance;
    virtual void OpenPanel() = 0;
    virtual void ClosePanel() = 0;
    virtual void ShowMessage(const std::string& message) = 0;
};
