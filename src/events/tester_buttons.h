// The small grey buttons with which a tester moves an event on or wipes it. They stand in a column beside a panel's
// left edge, and only once the testers' passcode is in.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"

struct TesterButton {
    const char* icon;  // the button is named "Tester_" and this
    std::function<void()> act;
};
void addTesterButtons(Node& panel, const std::vector<TesterButton>& buttons);
