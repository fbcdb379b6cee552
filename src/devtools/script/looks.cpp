// The words that compare screens. 'looks': it says the same as when it was last looked at under this name, if need be
// by an earlier run of the game. 'outstay': what stands open says the same later as what is opened then.
#include <filesystem>
#include <fstream>

#include "devtools/complain.h"
#include "devtools/outstay.h"
#include "devtools/promises.h"
#include "devtools/script/player.h"
#include "devtools/seen_words.h"
#include "platform/json.h"

JSON_FIELDS(LeftOpen, way, panel, says)

namespace script {

static void looks(Player& player, const Line& line) {
    const std::filesystem::path file = player.saveFolder + "-looks/" + line.word(1);
    const std::set<std::string> now = seenBesides(line.from(2).words);
    if (!std::filesystem::exists(file)) {
        std::filesystem::create_directories(file.parent_path());
        std::ofstream out(file);
        for (const std::string& words : now) out << words << '\0';
        return;
    }
    std::set<std::string> before;
    std::ifstream in(file);
    for (std::string words; std::getline(in, words, '\0');) before.insert(words);
    std::filesystem::remove(file);
    const std::string changes = changesOf(before, now);
    if (!changes.empty()) throw Failure("it says something else:" + changes);
}

static void outstayHere(Player& player, const Line& line) {
    const int seconds = line.words.size() > 1 ? int(line.amount(1)) : endsInSight().front();
    const std::string trouble = outstay(seconds, [&player] { player.step(); });
    if (!trouble.empty()) throw Failure(trouble);
}

static void beTrue(Player& player, const Line&) {
    const std::string trouble = openAnew([&player] { player.step(); });
    if (!trouble.empty()) throw Failure(trouble);
}

// What has gone by then isn't tapped; what is still there keeps its promise (promises.h).
static void doStill(Player& player, const Line& line) {
    try {
        player.play(line.from(1));
    } catch (const Failure&) { return; }
    while (awaitsPromise()) player.step();
}
static void doLate(Player& player, const Line& line) {
    seeItEnd(endsInSight().front(), [&player] { player.step(); });
    doStill(player, line);
}

// The first time it only notes what lies open, for the next start.
static void lieOpen(Player& player, const Line&) {
    const std::filesystem::path file = player.saveFolder + "-looks/lies-open";
    if (!std::filesystem::exists(file)) {
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << jsonText(leftOpen());
        return;
    }
    const auto before = Json::parse(std::ifstream(file)).get<LeftOpen>();
    std::filesystem::remove(file);
    complain(openAfterwards(before, [&player] { player.step(); }));
}

static const Word lookWords[] = {{"looks", looks},    {"lies-open", lieOpen}, {"outstay", outstayHere},
                                 {"is-true", beTrue}, {"still", doStill},     {"late", doLate}};

}  // namespace script
