// Entries of the menu on the game's icon, on Android: each starts the game, or brings it back, with a number of its
// own. A desktop has no such menu; a script taps its entries.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct Shortcut {
    std::string id, label, longLabel, icon;
    int rank = 0, command = 0;
};

class Shortcuts {
  public:
    static void publish(Shortcut shortcut);  // takes the place of an earlier one with the same id
    static void remove(std::string_view id);
    static const std::vector<Shortcut>& published();

    // The command with which the player opened the game, 0 for none; told once.
    static int openedBy();

    // "open 2": the player taps the one with this command.
    static bool steer(std::string_view words);
};

}  // namespace engine
