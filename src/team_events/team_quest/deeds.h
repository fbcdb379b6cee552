// What the player has done for the quest they hold. It waits in the save until the cloud has counted it for good: a
// level may be won without a network, and another of the player's devices may write the same record a moment later. So
// each deed has a number, and the record lists those that are in it.
#pragma once
#include <optional>

#include "level/results/level_summary.h"

struct QuestDeed {
    std::string id;
    int64_t date = 0;  // ticks
    std::vector<GameplayCollection::Collection> collections{};
    int streak = -1;  // levels won in a row by then; -1 for what isn't a level
};

struct QuestDeeds {
    static constexpr const char* key = "TeamQuestDeeds";
    static std::vector<QuestDeed> all();  // for the held quest
    // A level that is won without a quest waits for the next one; nothing else does.
    static void note(std::vector<GameplayCollection::Collection> collections, int streak = -1);
    static std::string held();                   // as this device knows
    static bool hold(const std::string& quest);  // false: as before. Deeds for another are forgotten; "" for none
};
