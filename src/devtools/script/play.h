// A whole script: every player's part of it, and each run of the game in a process of its own, as on a device.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "devtools/script/player.h"

namespace script {

// What looks on in the game's own process, after every frame, while `line` is played.
using Onlooker = std::function<void(Player&, const Line& line)>;

struct Played {
    bool fine;      // else it has ended, with a word on it, at the first line that failed
    int64_t clock;  // the device's at the end
};
// Who plays, and on which screen, where the script leaves it open, and when somebody calls (player.h). Only a returning
// player can have signed in before.
struct PlayedAs {
    bool signedIn = false, onNewPhone = false, asleep = false;
    ScreenShape shape{};
    double calledAfter = 0;
};
std::vector<Line> endedOnNewPhone(std::vector<Line> lines);  // if it is about one device (new_phone.cpp)

// Saves and cloud lie in `folder`, each player's save under their number.
Played playScript(const std::string& name, const std::vector<Line>& lines, const std::string& folder,
                  const Onlooker& onlooker = {}, const PlayedAs& as = {});

}  // namespace script
