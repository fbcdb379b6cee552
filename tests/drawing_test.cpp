#include "platform/draw.h"

#include <gtest/gtest.h>

#include "sample_kitchen.h"

using namespace engine;

TEST(Drawing, Kitchen) {
    Drawing::openOffscreen({2272, 1280});
    SampleKitchen kitchen(Scenes::root(), "art/restaurant1");
    ASSERT_TRUE(Drawing::save(testing::TempDir() + "kitchen.png"));
}
