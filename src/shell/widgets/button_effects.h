// Hears the taps on something that is no button.
#pragma once
#include <functional>

#include "core/engine.h"
#include "platform/ui/ui.h"

class ButtonClickEvent : public Component {
  public:
    Signal<> event;
    Listening SetAction(std::function<void()> action) { return event.add(std::move(action)); }
    void RemoveAction(Listening action) { event.remove(action); }
    void onRelease(Vec2) override {
        if (Input::clicks(node())) event();
    }
};
