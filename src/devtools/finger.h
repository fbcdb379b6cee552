// A person's finger: it rests on the screen for a tenth of a second, wobbles meanwhile, and taps only what has been
// seen for a moment. Whatever plays the game by itself taps with it.
#pragma once
#include <functional>

#include "platform/ui/input.h"

namespace finger {

inline constexpr int glance = 12;  // frames in which a person sees a thing, before the finger comes down
inline constexpr int rest = 6;     // frames

void tap(engine::Vec2 at, const std::function<void()>& step);  // `step` lets a frame pass

// What it touches the game with: the mouse of a real window, where there is one (script/mouse.h).
struct Tip {
    std::function<void(engine::Vec2)> press = engine::Input::press, move = engine::Input::move;
    std::function<void()> release = engine::Input::release;
};
inline Tip tip;

}  // namespace finger
