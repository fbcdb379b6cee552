// Gifts that open one after another as a count grows. The events' tables write them as
//     [{"target": 50, "rewards": {"Coin": 200, "NoBurn": 1}}, ...]
#pragma once
#include <span>
#include <vector>

#include "core/state/reward_lists.h"

struct TargetGift {
    int target = 0;
    Rewards rewards;
};
using TargetGifts = std::vector<TargetGift>;

TargetGifts readTargetGifts(const Json& list, size_t count);  // throws unless so many targets rise from above 0

// How far along a bar the count is, when each target has its own place on it (0 to 1).
float shareOfWay(int count, const TargetGifts& gifts, const std::vector<float>& places);
// The same, when each target has an equal part of it.
float shareOfWay(int count, std::span<const int> targets);

// The bubble that tells what a gift holds.
void showGiftContents(const Rewards& rewards, const Node& gift);
void hideGiftContents();
