// For tests: passes frames as the running program does.
#pragma once
#include "platform/app.h"
#include "platform/clip.h"
#include "platform/clock.h"
#include "platform/tween.h"

inline void step(int frames = 1) {
    while (frames--) engine::App::step();
}
