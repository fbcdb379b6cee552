// The rules of the dish harvest. Dishes move the free path along a ladder of cells, and the two paths that are bought
// for a week follow it. On Monday all begin again, and what was reached but not collected is still paid.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "core/state/reward_lists.h"
#include "core/time/date_time.h"
#include "shell/rewards/claim.h"
#include "solo_events/parts/paths.h"

struct HarvestData {
    int RewardCellTarget = 0;                      // dishes since the cell before
    std::array<Rewards, allPaths.size()> rewards;  // of each path
};

// Cells count from 1. A path that is done stands on the one after the last.
struct HarvestLadder {
    std::vector<HarvestData> MyHarvestData;  // none when the table is damaged

    static HarvestLadder load();
    int size() const { return int(MyHarvestData.size()); }
    const HarvestData& cell(int id) const;  // the last one for any beyond it

    static int progress();  // toward the free path's active cell
    static void setProgress(int dishes);
    static int activeCell(SidePanels path);

    bool IsTargetAchieved(SidePanels path) const;
    bool IsDishHarvestTargetAchived() const;          // the last cell needs no dishes
    int lastCellReached(int from, int dishes) const;  // by so many dishes toward the cell `from`
    bool isFull() const { return lastCellReached(activeCell(SidePanels::MainPanel), progress()) >= size(); }
    std::optional<SidePanels> laggingPath() const;
    std::optional<SidePanels> nextToCollect(SidePanels shown) const;
    void SetDataToNextCell(SidePanels path) const;
};

struct HarvestWeek {
    static constexpr const char* formerlyOwedKey = "SaveDishHarvestProgressDataKey";
    static DateTime end();       // a Monday's first moment, on the player's calendar
    static TimeSpan timeLeft();  // until then
    static void beginIfDue();
    static bool isRunning();
    static void setRunning(bool running);
    static bool owns(SidePanels path);
    static std::string product(SidePanels path);

    static std::vector<Claim> owedFromLastWeek();  // none before that is over
    static ClaimName claimName(SidePanels path, int cell);
    static void collectLastWeek();
    static void payLastWeeks();
};
