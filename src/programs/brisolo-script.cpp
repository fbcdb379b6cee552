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

bool playScript(const std::string& file, const std::string& saveFolder) {
    std::vector<Line> lines = readScript(file);
    void* shared = mmap(nullptr, sizeof(int64_t), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    int64_t& clock = *new (shared) int64_t(deviceMicroseconds());
    auto player = std::make_unique<Player>(saveFolder, clock);

    auto leaves = [](const Line& line) { return line.words[0] == "stop" || line.words[0] == "kill"; };
    for (size_t i = 0; i < lines.size(); ++i) {
        if (lines[i].words[0] != "start") {
            if (!guardedLine(file, lines[i], [&] { player->play(lines[i]); })) return false;
            continue;
        }
        // Each run of the game is a process of its own, as it is on a device.
        size_t end = i + 1;
        while (end < lines.size() && !leaves(lines[end])) ++end;
        std::cout.flush();
        pid_t child = fork();
        if (child == 0) {
            bool fine = guardedLine(
                file, lines[i], [&] { player->start(lines[i].words.size() > 1 ? lines[i].words[1] : "MainScene"); });
            for (size_t k = i + 1; fine && k < end; ++k)
                fine = guardedLine(file, lines[k], [&] { player->play(lines[k]); });
            std::cout.flush();
            if (fine && end < lines.size() && lines[end].words[0] == "kill") raise(SIGKILL);
            if (fine) App::close();
            _exit(fine ? 0 : 1);
        }
        int status = 0;
        waitpid(child, &status, 0);
        bool killedAsAsked =
            end < lines.size() && lines[end].words[0] == "kill" && WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        if (!killedAsAsked && status != 0) {
            if (WIFSIGNALED(status))
                std::cerr << file << ": the game crashed (" << strsignal(WTERMSIG(status)) << ")\n";
            return false;
        }
        player->saves.clear();  // they belong to the first start after them
        // What the doors were told during the run still holds in the next one.
        for (size_t k = i + 1; k < end; ++k) steer(lines[k].words[0], lines[k].rest(1));
        i = end;
    }
    return true;
}

}  // namespace

int main(int count, char** words) {
    if (count < 2) {
        std::cerr << "usage: brisolo-script SCRIPT...\n";
        return 2;
    }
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
