// The person who plays a script: a device with a save and a clock, and a finger. What a line does is a Word, which any
// file of this folder can add; tests/scripts/README.md explains them all.
//     static const Word back{"back", [](Player& player, const Line&) { Input::pressBack(), player.step(2); }};
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "devtools/script/line.h"
#include "platform/draw/draw.h"

namespace script {

class Player {
  public:
    // The device's clock, in microseconds, outlives the process of a run.
    Player(std::string saveFolder, int64_t& clock) : saveFolder(std::move(saveFolder)), clock(clock) {}

    std::string saveFolder;
    int64_t& clock;
    std::string cloud;                  // a file, or the operator's address of a server for tests
    std::string account = "Maya Cook";  // on such a server, the player's login
    std::function<void(int frames)> played = [](int) {};
    ScreenShape shape;
    double calledAfter = 0;  // seconds after each tap that changes what the player owns; 0: never
    bool inWindow = false;
    bool overlooksFaults = false;  // else errors in the log fail the script, and texts that nobody has looked up
    uint32_t seed = 1;
    // They make a returning player of the next start: the first-run values are written, then these run in order.
    std::vector<std::function<void()>> saves, changes;

    bool running() const { return running_; }
    std::string ownCloud() const;
    void start(const std::string& scene);
    void play(const Line& line);  // throws a Failure
    void step(int frames = 1);
    void pass(int frames);       // that another player has played
    void putAside(bool asleep);  // the game isn't closed, but for the player it doesn't run
    void toFirstScreen();        // of a game that isn't closed
    void tap(Vec2 at);

  private:
    bool running_ = false;
};

// Whether it is settled for all that this run of the game has saved what becomes of it when the player has several
// devices (accounts/saved_keys.h); throws a Failure.
void checkRows();

struct Word {
    enum When { inGame, anyTime };
    // Throws a Failure when the line doesn't hold. 'until' tries it again in every frame.
    using Play = std::function<void(Player&, const Line&)>;
    Word(const char* word, Play play, When when = inGame);
};

}  // namespace script
