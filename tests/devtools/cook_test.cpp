// The cook who plays levels for scripts, reports and benchmarks loses as a player would; that it wins is seen in
// restaurants/every_restaurant_test.cpp.
#include "devtools/cook.h"

#include "level/level_fixture.h"

struct Cooking : RunningLevel, testing::WithParamInterface<int> {
    static int firstLevel() { return TrucksLevelMaintain::instance->TruckLevelStart[size_t(GetParam() - 1)] + 1; }
    static bool wins(int level, float secondsPerTap) {
        load(level, 1);
        EXPECT_EQ(cook(secondsPerTap, [] { step(); }), "");
        return GameController::instance->IsTargetReached();
    }
};

// But for the game's very first one, whose customers wait for ever.
TEST_P(Cooking, LosesTheFirstLevelWhenFarTooSlow) { EXPECT_EQ(wins(firstLevel(), 5), firstLevel() == 1); }

INSTANTIATE_TEST_SUITE_P(Restaurant, Cooking, testing::Range(1, 6));
