// What the boards of the teams' contests show besides their lists: the player's team, and chests that open at a goal.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"

// The badge with the name beside it, in a strip of this size.
Node& addOwnTeam(Node& parent, Vec2 at, Vec2 size);

struct GoalChest {
    enum State { locked, ready, claimed };
    std::string name;     // for scripts
    std::string picture;  // closed; the open one ends in "_open"
    State state = locked;
    int goal = 0;
    bool comesWithPrize = false;  // a ready one, when the event is over: the panel has a button for all
    std::function<void(Node& chest)> tapped{};
};
// A locked one shows its goal, a ready one wobbles in its rays, and a claimed one stands open with a tick.
Node& addGoalChest(Node& parent, GoalChest chest, Vec2 at, float size);
