// What the taps of a kitchen bring about, told by their tables for those who look ahead: the check of a kitchen's file,
// and the cook who plays by itself.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "kitchen/stations/station.h"

using Places = std::vector<Ref<Animator>>;  // stoves or plates
bool contains(const Places& places, const Animator& place);

// A tap leads one of some places on to another state, perhaps with food that it takes from another place.
struct Deed {
    Ref<Node> tapped;  // none: it happens by itself
    Places onto = {};
    kitchen::Ways ways = {};
    std::function<Animator*()> target = {};  // the place that it would lead on now, if its food is there

    Places from = {};          // without any, the food comes from a stall that never runs out
    std::string holding = "";  // the state of one that has it
    Animator* food() const;    // the first that has it, done and not burnt
    bool isPossible() const { return target && target() && (from.empty() || food()); }
    bool waitsForLanding() const;  // it lacks nothing but a place whose dish or burnt food is still in the air

    std::function<bool()> isDue = {};  // a chore, which keeps the kitchen going whatever is ordered
};
using Deeds = std::vector<Deed>;

Deeds deedsIn(Node& kitchen);  // also of what is still locked
// A machine's batch.
Deed batchOf(class CookingMachine& machine, Node* tapped);
// What is tapped to serve a plate: itself, or a machine that serves its plates in turn.
Node& servedBy(Node& plate);
