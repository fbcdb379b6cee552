// The one switch of the interface's touches, for animations, tutorials and rewards that must not be disturbed. It is a
// plain switch, not a counter: whoever switches it off sees to it that it is switched on again on every way out.
#pragma once
#include "core/engine.h"

class MyInputController : public First<MyInputController> {
  public:
    void EnableInputs();
    void DisableInputs();
    bool CheckInputs() const;

    void onDestroy() override;
};

// Where a scene has the switch.
inline void enableInputs(bool on) {
    if (auto& input = MyInputController::instance) on ? input->EnableInputs() : input->DisableInputs();
}

// Touches are off while it lives, which may be a variable of a routine: they come back however that ends.
class InputPause {
  public:
    InputPause() { enableInputs(false); }
    ~InputPause() { enableInputs(true); }
    InputPause(const InputPause&) = delete;
};
