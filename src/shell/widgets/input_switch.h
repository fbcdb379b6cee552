// Switches all touches of the interface off and on, around animations and rewards.
#pragma once
#include "core/engine.h"
#include "core/services/debug_log.h"
#include "platform/input.h"

class MyInputController : public Component {
  public:
    static inline Ref<MyInputController> instance;
    void EnableInputs() {
        DebugClass::DebugMessageWithColor("Enable Input", "green");
        Input::setEnabled(true);
    }
    void DisableInputs() {
        DebugClass::DebugMessageWithColor("Disable Input", "red");
        Input::setEnabled(false);
    }
    bool CheckInputs() const { return Input::enabled(); }
    void onWake() override {
        if (!instance) instance = this;
    }
};
