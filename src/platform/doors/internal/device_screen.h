// What the device and its services lay over the game: questions, notices, advertisements. The game can't keep the
// finger from them, and is out of focus while one covers it.
#pragma once
#include <functional>
#include <string>

#include "platform/scene/scene.h"

namespace engine {

// A dark curtain to be filled; `back` is what the back key does, once. It must be taken away by uncoverGame.
Node& coverGame(const std::string& name, std::function<void()> back);
void uncoverGame(Node& cover);

// A part over the game that leaves it in focus.
Node& addOverGame(const std::string& name);

}  // namespace engine
