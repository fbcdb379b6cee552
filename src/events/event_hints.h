// How events explain themselves: over the dimmed screen a few steps slide in, or an animation plays. Both are HintInfo,
// which dims, listens to the back key and closes once all has arrived.
#pragma once
#include <string>
#include <vector>

#include "events/event_look.h"
#include "shell/popups/info_popups.h"

// The dimmed screen that closes at a tap, for a hint on a node of its own. Returns the node to fill.
Node& buildHintScreen(HintInfo& hint);
// The same with a title and up to four steps, their words in the player's language.
void buildHintSteps(HintInfo& hint, const std::string& title, const std::vector<HintStep>& steps);
// Makes such a hint, which is destroyed when it closes, and shows it.
HintInfo& showHintSteps(const std::string& title, const std::vector<HintStep>& steps);
