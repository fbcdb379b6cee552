// The map on a day of one's choice, with its events placed.
#pragma once
#include "map/map_fixture.h"
#include "platform/ui/ui.h"
#include "shell/rewards/reward_pipeline.h"

// Drives the map in tests. The clock is set before the map opens, because events decide while
// opening whether they are placed. Waiting counts 60 frames to the second and drops any fraction
// of a frame.
struct MapWithEvents : RunningMap {
    static void setClock(DateTime now) { steerDeviceClock(now.unixSeconds() * 1'000'000); }
    void visit(DateTime now, int level) {
        setClock(now);
        open({{"LastHighestLevelUnlocked", level}});
        step(40);
    }
    static void wait(float seconds) { step(int(seconds * 60)); }
    // A missing button fails the test and leaves this helper only; the calling test goes on.
    static void press(std::string_view button) {
        Node* found = Scenes::find(button);
        ASSERT_TRUE(found) << button;
        found->need<Button>().click();
    }
    static bool shows(std::string_view text) {
        return std::ranges::any_of(Scenes::every<Label>(), [&](Label* label) { return label->text() == text; });
    }
    static int coins() { return saved("GameTotalCoins"); }
};
