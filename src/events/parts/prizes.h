// What an event's places or gifts win, from the first on. They stand in assets: events/FOLDER/prizes.json is
// {"places": [{"Coin": 500, "NoBurn": 1}, ...]}.
#pragma once
#include <string>
#include <vector>

#include "core/state/reward.h"

using Prizes = std::vector<std::vector<RewardDataType>>;
Prizes readPrizes(const std::string& event);                                  // none when the file is damaged
std::vector<RewardDataType> readSinglePrizes(const std::string& event);       // where each place wins one reward
std::string contestAsset(const std::string& event, const std::string& file);  // "events/like_fever/scene"
