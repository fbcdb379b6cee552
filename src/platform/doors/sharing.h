// Telling others about the game, and what its page in the store offers from within the game: a rating, a newer version.
#pragma once
#include <string>
#include <string_view>

#include "platform/doors/service.h"
#include "platform/scene/routine.h"

namespace engine {

// Give it a name before awaiting the answer (see until() in routine.h).
struct Share {
    std::string subject, text, link;
    std::string app{};   // by its system name, to go straight there; "": the player chooses
    std::string data{};  // for the game on the receiver's device
};

class Sharing {
  public:
    struct Answer {
        ServiceOutcome outcome;
        std::string app;  // the one that took it
    };
    static Task<Answer> share(Share share);

    // The store's own rating sheet: prepared first, shown later. Both answer with what went wrong, "" for nothing.
    static Task<std::string> prepareRating();
    static Task<std::string> askForRating();

    struct Update {
        bool answered = false;  // the store could tell
        bool available = false;
    };
    static Task<Update> checkForUpdate();

    // The words of stand_in.h, "update" and "no update".
    static bool steer(std::string_view words);
};

}  // namespace engine
