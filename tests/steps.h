// For tests: passes frames as the running program does, and shows what is on the screen then.
#pragma once
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <functional>
#include <stdexcept>
#include <utility>

#include "platform/app.h"
#include "platform/draw/draw.h"
#include "platform/scene/clip.h"
#include "platform/scene/clock.h"
#include "platform/scene/routine.h"
#include "platform/scene/tween.h"

inline void step(int frames = 1) {
    while (frames--) engine::App::step();
}
// What other threads and programs do takes real time.
inline void stepUntil(const std::function<bool()>& holds) {
    for (int frame = 0; !holds(); ++frame) {
        if (frame == 120'000) throw std::runtime_error("it never came");
        step();
        if (frame > 20) usleep(500);
    }
}
template <class T>
T answerOf(engine::Task<T> task) {
    stepUntil([&] { return task.done(); });
    return task.result();
}

// What the parts of a test have said so far, each time anew.
inline std::string heard;
inline std::string told() { return std::exchange(heard, ""); }

// With PICTURES set to a folder, leaves a picture of the screen there.
inline void picture(const std::string& name) {
    const char* folder = std::getenv("PICTURES");
    if (!folder) return;
    engine::Drawing::openOffscreen({1136, 640});
    engine::Drawing::waitForPictures();
    step();
    engine::Drawing::draw();
    EXPECT_TRUE(engine::Drawing::save(std::string(folder) + "/" + name + ".png"));
}
