// For tests: passes frames as the running program does, and shows what is on the screen then.
#pragma once
#include <gtest/gtest.h>

#include <cstdlib>

#include "platform/app.h"
#include "platform/draw/draw.h"
#include "platform/scene/clip.h"
#include "platform/scene/clock.h"
#include "platform/scene/tween.h"

inline void step(int frames = 1) {
    while (frames--) engine::App::step();
}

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
