// What a service of the device does on a desktop, where nothing stands behind it: a shop without a till, a sign-in
// without a server. It takes its time, asks the player where the real one would, and answers what a script tells it to.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/doors/service.h"
#include "platform/scene/routine.h"

namespace engine {

// A device and its services speak the player's language; their stand-ins borrow the game's dictionary for that. The
// value takes the place of "{0}".
inline std::function<std::string(std::string_view english)> deviceDictionary;
std::string deviceWords(std::string_view english, std::string_view value = {});

// What the device or a service asks over the game. Give it a name before awaiting its answer (see until() in
// routine.h).
struct SystemQuestion {
    std::string title, text;
    std::vector<std::string> choices;  // the last one says no
    std::string* written = nullptr;    // where the player's words go, if there is something to be written
};

// Answers with the index of the choice. Questions come one after the other; the game is out of focus meanwhile.
Task<int> askPlayer(SystemQuestion question);

class StandIn {
  public:
    bool ready = true;
    float wait = 0.4f;                      // seconds until it answers or asks
    std::optional<ServiceOutcome> decided;  // none: the player is asked

    struct Reply {
        ServiceOutcome outcome;
        int choice = 0;  // of the question's
    };
    Task<Reply> ask(SystemQuestion question);
    // "ready" and "none"; "ask", "succeed", "cancel" and "fail" from now on; "late 5": answers after so many seconds.
    bool steer(std::string_view words);
};

// Tells a door what to do next: steer("device", "offline"), steer("store", "fail"), steer("ads", "none"). False for
// words it doesn't know. Each door's header lists its own words beside those above.
bool steer(std::string_view door, std::string_view words);

// "late 5" -> "late" and "5"
std::pair<std::string_view, std::string_view> firstWord(std::string_view words);
// False when `text` is not a whole number.
bool readNumber(std::string_view text, int& number);

}  // namespace engine
