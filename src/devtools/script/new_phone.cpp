// How a returning player's script can go on: the same account is opened on a new phone, which has played its first
// lessons and opened its map. There and on the old one it has all that it had, and no more than the new phone brings.
#include <sstream>

#include "devtools/script/play.h"

namespace script {

static constexpr const char* ending = R"(
device online
device time automatic
cloud ready
start
until 20 tap #PlayButton
until 20 scene LevelScene
settle
bare
wait 12
holds account
stop

player new
seed 7
sign-in succeed
start
until 30 see "Welcome, chef!"
follow 240
until 10 see "complete!"
until 30 see "Need a break?"
follow 400
until 10 see "complete!"
until 30 see "This is your map."
follow 400
until 10 see "complete!"
wait 4
back
until 20 scene LevelScene
holds newcomer
person signs-in Ann0 Google
wait 15
holds account with newcomer
stop

player old
start
wait 10
holds account with newcomer
)";

std::vector<Line> endedOnNewPhone(std::vector<Line> lines) {
    bool isOpen = false, hasBegun = false;
    for (const Line& line : lines) {
        const std::string& what = line.words[0];
        const bool isAnothers =
            what == "player" || (hasBegun && (what == "reach" || what == "save" || what == "change"));
        if (isAnothers || (what == "start" && line.words.size() > 1)) return lines;
        if (what == "start" || what == "stop" || what == "kill") isOpen = what == "start";
        hasBegun |= isOpen;
    }
    std::istringstream text(std::string("player old\n") + (isOpen ? "stop\n" : "") + ending);
    std::ranges::move(readScript(text, "a new phone"), std::back_inserter(lines));
    return lines;
}

}  // namespace script
