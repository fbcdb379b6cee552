// Plays the game by a player's script, as a person would: without a window, far faster than real time, through the same
// taps. Stops at the first line that does not hold and tells what it saw instead. The lines are explained in
// tests/scripts/README.md.
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <filesystem>
#include <iostream>

#include "devtools/script/player.h"
#include "devtools/script/turns.h"
#include "platform/app.h"
#include "platform/doors/stand_in.h"

using namespace script;

namespace {

// Plays lines; false, with a word on it, at the first that fails.
template <class Play>
bool guardedLine(const std::string& file, const Line& line, Play play) {
    try {
        play();
        return true;
    } catch (const std::exception& failure) {
        std::cout.flush();
        std::cerr << file << ":" << line.number << ": " << line.text << "\n    " << failure.what() << std::endl;
        return false;
    }
}

bool leaves(const Line& line) { return line.words[0] == "stop" || line.words[0] == "kill"; }

// From 'start' to the line that leaves, or to the end.
[[noreturn]] void runGame(const std::string& file, std::span<const Line> lines, Player& player, Turns& turns) {
    auto pass = [&](int frames) { player.pass(frames); };
    for (const Line& line : lines) {
        bool first = &line == &lines.front();
        if (!first && !turns.wait(pass)) _exit(1);
        if (line.words[0] == "kill") raise(SIGKILL);
        if (leaves(line)) break;
        bool fine = guardedLine(file, line, [&] {
            if (first)
                player.start(line.words.size() > 1 ? line.words[1] : "MainScene");
            else
                player.play(line);
            turns.endLine();
        });
        std::cout.flush();
        if (!fine) _exit(1);
    }
    if (!leaves(lines.back())) turns.wait(pass);  // the others may play on
    App::close();
    _exit(0);
}

bool playPart(const std::string& file, const std::vector<Line>& lines, Player& player, Turns& turns) {
    auto rest = [](int) {};
    player.played = [&turns](int frames) { turns.played(frames); };
    for (size_t i = 0; i < lines.size(); ++i) {
        if (!turns.wait(rest)) return false;
        if (lines[i].words[0] != "start") {
            if (!guardedLine(file, lines[i], [&] { player.play(lines[i]); })) return false;
            turns.endLine();
            continue;
        }
        // Each run of the game is a process of its own, as it is on a device.
        size_t last = i;
        while (last + 1 < lines.size() && !leaves(lines[last])) ++last;
        std::cout.flush();
        pid_t child = fork();
        if (child == 0) runGame(file, std::span(lines).subspan(i, last + 1 - i), player, turns);
        int status = 0;
        waitpid(child, &status, 0);
        bool killedAsAsked = lines[last].words[0] == "kill" && WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        if (!killedAsAsked && status != 0) {
            if (WIFSIGNALED(status))
                std::cerr << file << ": the game crashed (" << strsignal(WTERMSIG(status)) << ")\n";
            return false;
        }
        player.saves.clear();  // they belong to the first start after them
        player.changes.clear();
        // What the doors were told during the run still holds in the next one.
        for (; i < last; ++i) steer(lines[i + 1].words[0], lines[i + 1].rest(1));
        if (leaves(lines[last])) turns.endLine();
    }
    turns.wait(rest);
    return true;
}

bool playScript(const std::string& file, const std::string& folder) {
    void* shared = mmap(nullptr, sizeof(int64_t), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    int64_t& clock = *new (shared) int64_t(deviceMicroseconds());
    return conduct(readScript(file), [&](int number, const std::vector<Line>& lines, Turns& turns) {
        Player player(folder + "/" + std::to_string(number), clock);
        const char* server = std::getenv("BRISOLO_TEST_SERVER");
        player.cloud = server ? server : folder + "/cloud.db";
        player.seed += uint32_t(number);
        return playPart(file, lines, player, turns);
    });
}

}  // namespace

int main(int count, char** words) {
    if (count < 2) {
        std::cerr << "usage: brisolo-script SCRIPT...\n";
        return 2;
    }
    if (const char* places = std::getenv("BRISOLO_TEXT_PLACES")) std::filesystem::remove(places);
    for (int i = 1; i < count; ++i) {
        char folder[] = "/tmp/brisolo-save-XXXXXX";
        if (!mkdtemp(folder)) return 1;
        bool fine = false;
        try {
            fine = playScript(words[i], folder);
        } catch (const std::exception& failure) { std::cerr << failure.what() << "\n"; }
        std::filesystem::remove_all(folder);
        if (!fine) return 1;
        std::cout << words[i] << ": fine\n";
    }
}
