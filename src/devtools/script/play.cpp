#include "devtools/script/play.h"

#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <iostream>
#include <span>

#include "devtools/script/turns.h"
#include "platform/app.h"
#include "platform/doors/shortcuts.h"
#include "platform/doors/stand_in.h"

namespace script {

// Plays lines; false, with a word on it, at the first that fails.
template <class Play>
static bool guardedLine(const std::string& name, const Line& line, Play play) {
    try {
        play();
        return true;
    } catch (const std::exception& failure) {
        std::cout.flush();
        std::cerr << name << ":" << line.number << ": " << line.text << "\n    " << failure.what() << std::endl;
        return false;
    }
}

// As abrupt as SIGKILL, which also a machine without memory sends.
static constexpr int killAsAsked = SIGUSR1;

static bool leaves(const Line& line) { return line.words[0] == "stop" || line.words[0] == "kill"; }

// From 'start' to the line that leaves, or to the end.
[[noreturn]] static void runGame(const std::string& name, std::span<const Line> lines, Player& player, Turns& turns,
                                 const Onlooker& onlooker) {
    auto pass = [&](int frames) { player.pass(frames); };
    const Line* playing = &lines.front();
    player.played = [&](int frames) {
        if (onlooker) onlooker(player, *playing);
        turns.played(frames);
    };
    for (const Line& line : lines) {
        playing = &line;
        bool first = &line == &lines.front();
        if (!first && !turns.wait(pass)) _exit(1);
        if (leaves(line)) break;
        bool fine = guardedLine(name, line, [&] {
            if (first)
                player.start(line.words.size() > 1 ? line.words[1] : "MainScene");
            else
                player.play(line);
            turns.endLine(true);
        });
        std::cout.flush();
        if (!fine) _exit(1);
    }
    if (!leaves(lines.back())) turns.wait(pass);  // the others may play on
    // A scene of the tests saves what it likes.
    if (lines.front().words.size() == 1 && !guardedLine(name, lines.back(), checkRows)) _exit(1);
    if (lines.back().words[0] == "kill") raise(killAsAsked);
    App::close();
    _exit(0);
}

// Every returning player has the account, if there is one, and none of what another's life has left there.
static bool playPart(const std::string& name, const std::vector<Line>& lines, Player& player, Turns& turns,
                     const Onlooker& onlooker, const std::string& account) {
    auto rest = [](int) {};
    for (size_t i = 0; i < lines.size(); ++i) {
        if (!turns.wait(rest)) return false;
        if (lines[i].words[0] != "start") {
            if (!guardedLine(name, lines[i], [&] { player.play(lines[i]); })) return false;
            turns.endLine(false);
            continue;
        }
        if (!account.empty() && !player.saves.empty()) player.play({0, "", {"signed-in", account, "anew"}});
        // Each run of the game is a process of its own, as it is on a device.
        size_t last = i;
        while (last + 1 < lines.size() && !leaves(lines[last])) ++last;
        std::cout.flush();
        pid_t child = fork();
        if (child == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            runGame(name, std::span(lines).subspan(i, last + 1 - i), player, turns, onlooker);
        }
        int status = 0;
        waitpid(child, &status, 0);
        bool killedAsAsked = lines[last].words[0] == "kill" && WIFSIGNALED(status) && WTERMSIG(status) == killAsAsked;
        if (!killedAsAsked && status != 0) {
            if (WIFSIGNALED(status))
                std::cerr << name << ": the game crashed (" << strsignal(WTERMSIG(status)) << ")\n";
            return false;
        }
        player.saves.clear();  // they belong to the first start after them
        player.changes.clear();
        // What the doors were told during the run still holds in the next one.
        for (; i < last; ++i) steer(lines[i + 1].words[0], lines[i + 1].rest(1));
        Shortcuts::openedBy();  // but a tapped one is done with
        if (leaves(lines[last])) turns.endLine(false);
    }
    turns.wait(rest);
    return true;
}

static const Word guest{"guest", [](Player&, const Line&) {}, Word::anyTime};

static auto says(std::initializer_list<std::string_view> words) {
    return [words](const Line& line) { return std::ranges::count(words, line.words[0]) > 0; };
}

static bool leavesOpenWhoPlays(const std::vector<Line>& lines) {
    return std::ranges::none_of(lines, says({"guest", "signed-in", "account", "person", "sign-in"}));
}

// ------------------------------------------------------------------ Asleep instead of closed

static const Word closes{"closes", [](Player&, const Line&) {}, Word::anyTime};

// Where days pass between leaving the game and its next start, it sleeps instead, and then begins with its first
// screen, as it does after any night. Not where the save changes meanwhile, or somebody else comes.
static void letSleep(std::vector<Line>& lines) {
    static constexpr std::initializer_list<std::string_view> needsStart = {
        "change", "save",      "reach",      "signed-in",  "account",   "recall",
        "keep",   "move-save", "copy-first", "lose-cloud", "meet-cloud"};
    if (std::ranges::any_of(lines, says({"closes", "tester"}))) return;
    for (auto stop = lines.begin(); (stop = std::find_if(stop, lines.end(), says({"stop"}))) != lines.end(); ++stop) {
        const auto start = std::find_if(stop, lines.end(), says({"start"}));
        if (start == lines.end() || start->words.size() > 1 || std::any_of(stop, start, says(needsStart)) ||
            std::none_of(stop, start, says({"clock", "sleep"})))
            continue;
        stop->words = {"asleep"};
        start->words = {"awake", "first-screen"};
    }
}

Played playScript(const std::string& name, const std::vector<Line>& script, const std::string& folder,
                  const Onlooker& onlooker, const PlayedAs& as) {
    const std::vector<Line> lines = as.onNewPhone && leavesOpenWhoPlays(script) ? endedOnNewPhone(script) : script;
    void* shared = mmap(nullptr, sizeof(int64_t), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    int64_t& clock = *new (shared) int64_t(deviceMicroseconds());
    const bool fine = conduct(lines, [&](int number, std::vector<Line> part, Turns& turns) {
        Player player(folder + "/" + std::to_string(number), clock);
        steer("device", "zone 0");  // wherever this machine is
        const char* server = std::getenv("BRISOLO_TEST_SERVER");
        player.cloud = server ? server : folder + "/cloud.db";
        player.seed += uint32_t(number);
        player.shape = as.shape;
        player.calledAfter = as.calledAfter;
        const bool hasAccount = as.signedIn && leavesOpenWhoPlays(part);
        if (as.asleep) letSleep(part);
        return playPart(name, part, player, turns, onlooker, hasAccount ? "Ann" + std::to_string(number) : "");
    });
    return {fine, clock};
}

}  // namespace script
