// What a screen says, so that two looks at it can be compared.
#pragma once
#include <climits>
#include <set>
#include <string>
#include <vector>

#include "platform/draw/draw.h"

bool isInSight(const engine::Drawing::Shown& it);  // neither invisible nor waiting beside the screen

bool tellsTime(const std::string& words);  // "5h 9m", "Ends in 3 min"

// Words, prices, and the marks of what waits, of which one calls louder than the others. Clocks go on, so they count
// for nothing; nor do what changes by itself (shell/widgets/free_place.h), what lies below the nodes of these names
// ("#Inbox"), and screens of other orders.
std::set<std::string> seenBesides(const std::vector<std::string>& names, int below = INT_MAX);
// The same for what no curtain over the whole screen hides and nothing floats over, but a list's row is told as one,
// since it matters who of its people is the leader.
std::set<std::string> seenInFront();
// " -"Claim" +"Claimed"": what has gone and what has come; "" when they say the same.
std::string changesOf(const std::set<std::string>& before, const std::set<std::string>& now);
