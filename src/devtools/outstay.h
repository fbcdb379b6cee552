// Something ends while a panel stands open: it has to say the same then as when it is opened afterwards.
#pragma once
#include <functional>
#include <set>
#include <string>
#include <vector>

// Remembers the way to what lies open: the buttons tapped since the map lay bare. To be called after every frame.
void noteWay();

// Seconds until the day ends, first the world's, then the one where the device is; and until the clocks that are seen
// run out.
std::vector<int> endsInSight();

// `step` advances the game by a frame. The device lies aside until shortly before; the end itself comes under the
// player's eyes, so that no return to the game refreshes the screen.
void seeItEnd(int seconds, const std::function<void()>& step);

// The same; then the panel is closed and opened on the same way again. Returns "" or what had become untrue.
std::string outstay(int seconds, const std::function<void()>& step);

// What lies open is closed and opened on the same way again, after another device of the player has played. Returns ""
// or what had become untrue.
std::string openAnew(const std::function<void()>& step);

// What lies open, and the way to it, for the next start of the game.
struct LeftOpen {
    std::vector<std::string> way;
    std::string panel;
    std::set<std::string> says;
};
LeftOpen leftOpen();
// Goes the same way there, if it still leads to that panel. Returns "" or what the screen had said that wasn't so.
std::string openAfterwards(const LeftOpen& before, const std::function<void()>& step);
