#include "shell/widgets/input_switch.h"

#include "core/services/debug_log.h"
#include "platform/ui/input.h"

void MyInputController::EnableInputs() {
    DebugClass::DebugMessageWithColor("Enable Input", "green");
    Input::setEnabled(true);
}

void MyInputController::DisableInputs() {
    DebugClass::DebugMessageWithColor("Disable Input", "red");
    Input::setEnabled(false);
}

bool MyInputController::CheckInputs() const { return Input::enabled(); }

// Who switched it off may be gone with the scene.
void MyInputController::onDestroy() {
    if (instance == this) Input::setEnabled(true);
}
