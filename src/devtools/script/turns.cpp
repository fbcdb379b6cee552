/*
 * Splits a script by player, gives each player a process, and lets one of them act at a time.
 * conduct forks the processes and then follows the script's order of lines, where playLine hands
 * out one turn and waits for its end. In the player's process a Turns object answers: wait until a
 * line is due, played while it runs, endLine after it. Whoever sends a number of frames waits for
 * the answer before going on, which keeps the games in step. A lone player has no socket, and
 * Turns then holds nothing up.
 */
#include "devtools/script/turns.h"

#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstring>
#include <iostream>

namespace script {

// A message is a number of frames, which is answered once they have passed for all, or one of these.
static constexpr int over = -1, yourLine = 0, yourLineAlone = -3, done = 0, doneInGame = -2, anotherEnded = -4;
static constexpr int framesAtOnce = 6;

// MSG_NOSIGNAL keeps a vanished partner from ending this process with SIGPIPE; the loss shows at
// the next hear, which reads a closed socket as `over`.
static void say(int socket, int message) { send(socket, &message, sizeof message, MSG_NOSIGNAL); }
static int hear(int socket) {
    int message = over;
    return recv(socket, &message, sizeof message, MSG_WAITALL) == sizeof message ? message : over;
}

bool Turns::wait(const std::function<void(int)>& pass) {
    if (socket_ < 0) return true;
    int message = hear(socket_);
    for (; message > 0; message = hear(socket_)) {
        pass(message);
        say(socket_, done);
    }
    othersPlay_ = message == yourLine;
    return message != over;
}

// Frames are gathered to spare round trips: 14 single ones go out as 6 and 6, and endLine sends
// the last 2. When no other game runs, none are counted.
void Turns::played(int frames) {
    if (socket_ >= 0 && othersPlay_ && (frames_ += frames) >= framesAtOnce) tellFrames();
}

void Turns::tellFrames() {
    say(socket_, std::exchange(frames_, 0));
    const int answer = hear(socket_);
    if (answer == over) _exit(1);  // the whole script was ended from outside, which is nobody's fault
    if (answer == anotherEnded) throw Failure("another player's game has ended");
}

void Turns::endLine(bool gameRuns) {
    if (socket_ < 0) return;
    // The rest must go out before the turn ends, or the others' games would lag behind this one.
    if (frames_ > 0) tellFrames();
    std::cout.flush();
    say(socket_, gameRuns ? doneInGame : done);
}

namespace {

struct Part {
    std::string player;
    std::vector<Line> lines{};
    int socket = -1;
    bool gameRuns = false;
};

bool playLine(const std::vector<Part>& parts, Part& playing) {
    auto playsToo = [&](const Part& other) { return &other != &playing && other.gameRuns; };
    say(playing.socket, std::ranges::any_of(parts, playsToo) ? yourLine : yourLineAlone);
    int message = hear(playing.socket);
    for (; message > 0; message = hear(playing.socket)) {
        for (const Part& other : parts) {
            if (!playsToo(other)) continue;
            say(other.socket, message);
            // Each game finishes the frames before the next is told of them, so the order is the
            // same in every run.
            if (hear(other.socket) != over) continue;
            say(playing.socket, anotherEnded);
            return false;
        }
        say(playing.socket, done);
    }
    playing.gameRuns = message == doneInGame;
    return message != over;
}

}  // namespace

bool conduct(const std::vector<Line>& script, const PlayPart& play) {
    std::vector<Part> parts{{""}};  // what stands before the first 'player' is the first player's
    std::vector<size_t> owners;
    size_t owner = 0;
    for (const Line& line : script) {
        if (line.words[0] != "player" || line.words.size() < 2) {
            parts[owner].lines.push_back(line);
            owners.push_back(owner);
            continue;
        }
        // The first name met goes to the first part. Lines a, "player Ann", b, "player Bob", c
        // give Ann a and b, Bob c, and owners 0, 0, 1.
        if (parts[0].player.empty()) parts[0].player = line.word(1);
        owner = size_t(std::ranges::find(parts, line.word(1), &Part::player) - parts.begin());
        if (owner == parts.size()) parts.push_back({line.word(1)});
    }

    const bool isAlone = parts.size() == 1;
    // A child copies whatever is still buffered, and it would be printed twice.
    std::cout.flush();
    for (size_t number = 0; number < parts.size(); ++number) {
        int ends[2] = {-1, -1};
        if (!isAlone && socketpair(AF_UNIX, SOCK_STREAM, 0, ends) != 0)
            throw Failure("there is no room for another player");
        parts[number].socket = ends[0];
        if (fork() == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);  // nobody plays on for a script that was killed
            // Were the conductor's ends left open here, players wouldn't notice when the conductor
            // closes them.
            for (size_t other = 0; other <= number; ++other) close(parts[other].socket);
            Turns turns(ends[1]);
            const bool fine = play(int(number), parts[number].lines, turns);
            std::cout.flush();
            _exit(fine ? 0 : 1);
        }
        close(ends[1]);
    }
    bool fine = isAlone || std::ranges::all_of(owners, [&](size_t it) { return playLine(parts, parts[it]); });
    // This comes before the waiting for processes: a player resting in Turns::wait ends only when
    // its socket closes.
    for (const Part& part : parts) close(part.socket);
    for (int status = 0; ::wait(&status) > 0;) {
        fine = fine && status == 0;
        if (WIFSIGNALED(status)) std::cerr << "a player's process has ended (" << strsignal(WTERMSIG(status)) << ")\n";
    }
    return fine;
}

}  // namespace script
