// The cook who plays levels for scripts, reports and benchmarks wins and loses as a player would.
#include "devtools/cook.h"

#include "level/level_fixture.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"

struct Cooking : RunningLevel, testing::WithParamInterface<int> {
    static int firstLevel() { return TrucksLevelMaintain::instance->TruckLevelStart[size_t(GetParam() - 1)] + 1; }
    static bool wins(int level, float secondsPerTap) {
        load(level, 1);
        EXPECT_EQ(cook(secondsPerTap, [] { step(); }), "");
        return GameController::instance->IsTargetReached();
    }
};

TEST_P(Cooking, WinsTheFirstLevelAtAPlayersPace) { EXPECT_TRUE(wins(firstLevel(), .6f)); }
// But for the game's very first one, whose customers wait for ever.
TEST_P(Cooking, LosesItWhenFarTooSlow) { EXPECT_EQ(wins(firstLevel(), 5), firstLevel() == 1); }

INSTANTIATE_TEST_SUITE_P(Restaurant, Cooking, testing::Range(1, 6));
