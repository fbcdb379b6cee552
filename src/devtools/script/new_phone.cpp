// How a returning player's script can go on: the same account is opened on a new phone, which has played its first
// lessons and opened its map. There, and on the old one a day later, it has all that it had, and no more than the new
// phone brings. What the old one gets on that day, the new one has, too.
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
sleep 0
sleep 10
start
wait 10
holds account with newcomer
until 20 tap #PlayButton
until 20 scene LevelScene
settle
bare
wait 12
holds tomorrow
stop

player new
start
wait 10
holds tomorrow
)";

std::vector<Line> endedOnNewPhone(std::vector<Line> lines) {
    std::string first, playing;  // player; the old phone is the first one's
    bool isOpen = false, isReturning = false;
    for (const Line& line : lines) {
        const std::string& what = line.words[0];
        if (what == "player") playing = line.word(1);
        if (first.empty()) first = playing;
        if (what == "start" && line.words.size() > 1) return lines;  // a scene of the tests
        if (playing != first) continue;
        if (what == "start" || what == "stop" || what == "kill") isOpen = what == "start";
        isReturning |= what == "reach" || what == "save";
    }
    if (!isReturning) return lines;
    if (first.empty()) first = "old";
    std::istringstream text("player old\n" + std::string(isOpen ? "stop\n" : "") + ending);
    for (Line& line : readScript(text, "a new phone")) {
        if (line.words[0] == "player" && line.words[1] == "old") line.words[1] = first;
        lines.push_back(std::move(line));
    }
    return lines;
}

}  // namespace script
