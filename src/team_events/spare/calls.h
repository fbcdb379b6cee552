// Another way to draw the paces of bots. No race takes it.
#pragma once
#include <vector>

#include "core/engine.h"
#include "team_events/bots/bots.h"

inline std::vector<int> GetBotTimers(int TotalTimers, int minRange, int maxRange) {
    return BotHandler::GetBotTimersNew(TotalTimers, randomInt(minRange, maxRange), 0);
}
