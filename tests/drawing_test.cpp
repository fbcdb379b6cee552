/*
 * Draws a sample kitchen with two labels above it and passes if the picture can be saved.
 */
#include "platform/draw.h"

#include <gtest/gtest.h>

#include "platform/text.h"
#include "sample_kitchen.h"

using namespace engine;

TEST(Drawing, Kitchen) {
    Drawing::openOffscreen({2272, 1280});
    SampleKitchen kitchen(Scenes::root(), "art/restaurant1");
    Node& hud = Scenes::root().add("hud");
    hud.attach<Screen>();
    // Positions count from the middle of 1136 by 640, so 164 from the left becomes -404.
    hud.add("amount", {164 - 568, 320 - 36}, {180, 30}).attach<Label>("285 / 450", style::heading(20));
    hud.add("count", {372 - 568, 320 - 36}, {60, 30}).attach<Label>("12", style::heading(24));
    ASSERT_TRUE(Drawing::save(testing::TempDir() + "kitchen.png"));
}
