// For tests of the engine: passes frames as the running program does.
#pragma once
#include "platform/clip.h"
#include "platform/clock.h"
#include "platform/routine.h"
#include "platform/scene.h"
#include "platform/tween.h"

inline void step(int frames = 1) {
    while (frames--) {
        engine::advanceClocks();
        engine::Routines::runPosted();
        engine::Scenes::step([] {
            engine::Tweens::step();
            engine::Routines::step();
            engine::Animators::step();
        });
    }
}
