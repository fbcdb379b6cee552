// The words for waiting and looking.
#include <cmath>
#include <cstdio>

#include "devtools/script/player.h"
#include "devtools/script/screen.h"
#include "platform/text/text.h"

namespace script {

static void waitFor(Player& player, const Line& line) {
    const double frames = line.amount(1) * 60;
    const Line condition = line.from(2);
    for (int frame = 0;; ++frame, player.step()) {
        try {
            return player.play(condition);
        } catch (const Failure&) {
            if (frame >= frames) throw;
        }
    }
}

static void see(Player&, const Line& line) {
    if (things(line.word(1)).empty()) throw Failure("I see " + wordsOnScreen());
}
static void gone(Player&, const Line& line) {
    if (!things(line.word(1)).empty()) throw Failure("it is still there");
}
static void scene(Player&, const Line& line) {
    if (Scenes::current() != line.word(1)) throw Failure("this is " + Scenes::current());
}

static void shot(Player&, const Line& line) {
    Drawing::waitForPictures();
    Drawing::draw();
    if (!Drawing::save(line.word(1))) throw Failure("can't write the picture");
}

static void printTree(const Node& node, int depth) {
    if (!node.active()) return;
    std::printf("%*s%s", depth * 2, "", node.name.c_str());
    if (auto* label = node.get<Label>()) std::printf("  \"%s\"", label->plain().c_str());
    if (auto* picture = node.get<Picture>(); picture && !picture->sprite().empty())
        std::printf("  (%s)", picture->sprite().c_str());
    std::printf("\n");
    for (Node* child : node.children()) printTree(*child, depth + 1);
}

static const Word words[] = {
    {"wait", [](Player& player, const Line& line) { player.step(int(std::lround(line.amount(1) * 60))); }},
    {"until", waitFor},
    {"see", see},
    {"gone", gone},
    {"scene", scene},
    {"shot", shot},
    {"tree", [](Player&, const Line&) { printTree(Scenes::all(), 0); }},
};

}  // namespace script
