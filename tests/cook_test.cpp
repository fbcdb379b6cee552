// The cook who plays levels for scripts, reports and benchmarks wins and loses as a player would.
#include "devtools/cook.h"

#include "level/level_complete_panel.h"
#include "level/level_end.h"
#include "level_fixture.h"

struct Cooking : RunningLevel, testing::WithParamInterface<int> {
    // Plays the restaurant's first level; true if it is won.
    static bool wins(float secondsPerTap) {
        load(TrucksLevelMaintain::instance->TruckLevelStart[size_t(GetParam() - 1)] + 1, 1);
        EXPECT_EQ(cook(secondsPerTap, [] { step(); }), "");
        const GameController& level = *GameController::instance;
        return level.IsTargetReached();
    }
};

TEST_P(Cooking, WinsTheFirstLevelAtAPlayersPace) { EXPECT_TRUE(wins(.6f)); }
TEST_P(Cooking, LosesItWhenFarTooSlow) { EXPECT_FALSE(wins(5)); }

INSTANTIATE_TEST_SUITE_P(Restaurant, Cooking, testing::Range(1, 6));
