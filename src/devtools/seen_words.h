// What a screen says, so that two looks at it can be compared.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "platform/draw/draw.h"

bool isInSight(const engine::Drawing::Shown& it);  // neither invisible nor waiting beside the screen

bool tellsTime(const std::string& words);  // "5h 9m", "Ends in 3 min"

// Words, prices, and the marks of what waits, of which one calls louder than the others. Clocks go on, so they count
// for nothing; nor does what lies below the nodes of these names ("#Inbox").
std::set<std::string> seenBesides(const std::vector<std::string>& names);
// " -"Claim" +"Claimed"": what has gone and what has come; "" when they say the same.
std::string changesOf(const std::set<std::string>& before, const std::set<std::string>& now);
