// What stands in a scene besides its frame: assets/scenes/NAME.json lists the templates of all features that want to be
// there, in the order in which they wake.
#pragma once
#include <string_view>

namespace engine {
class Node;
}

// For the scene's builder. A template that doesn't exist is a line in the log.
void addSceneParts(engine::Node& scene, std::string_view sceneName);

// Which Screen lies over which (Screen::order in platform/draw/draw.h).
namespace screen_order {
inline constexpr int scene = 0;  // the scene's own header and buttons
inline constexpr int popups = 100;
inline constexpr int balances = 200;  // coins and diamonds fly over popups
inline constexpr int hints = 300;     // tutorials and explanations
inline constexpr int waiting = 400;
inline constexpr int toasts = 450;
inline constexpr int loading = 500;
}  // namespace screen_order
