// What a player's script sees on the screen.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

namespace script {

struct Thing {
    Node* node = nullptr;
    Vec2 at;
};

// Those shown with these words ("\"Play"), the topmost first, or of this name ("#frypan-back").
std::vector<Thing> things(const std::string& wanted);
std::string wordsOnScreen();
// Why a finger can't reach it; "" when it can.
std::string obstacle(const Thing& thing);

}  // namespace script
