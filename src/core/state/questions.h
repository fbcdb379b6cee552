// The few things that the lower storeys have to ask of the features above them, which they can't see. Each question has
// a harmless answer until the feature that knows gives its own, in its own file:
//     static const Answering loading{Questions::isLoadingShown, [] { return ...; }};
// What the floor only has to tell is a signal of GameDelegates.
#pragma once
#include <string>
#include <type_traits>

class EventButtonTimer;
namespace engine {
class Node;
}

struct Questions {
    static inline bool (*isLoadingShown)() = [] { return false; };
    static inline bool (*cooksAtOnce)() = [] { return false; };      // a level runs with that booster
    static inline bool (*areEventsPlaced)() = [] { return false; };  // on the map
    static inline std::string (*openPopup)() = [] { return std::string(); };
    static inline bool (*isLessonDue)() = [] { return false; };  // one runs or is next
    static inline bool (*offersAds)() = [] { return false; };
    static inline bool (*sparesBadFood)() = [] { return false; };  // the plate game, on this level
    static inline int (*mostLives)() = [] { return 5; };           // that can be stored
    // Of unlimited lives, up to date; none where no scene shows lives.
    static inline EventButtonTimer* (*endlessLives)() = []() -> EventButtonTimer* { return nullptr; };
    // What takes the taps that are meant for this thing, when it isn't the thing itself.
    static inline const engine::Node* (*tappedFor)(const engine::Node&) = [](auto&) -> const engine::Node* {
        return nullptr;
    };
};

struct Answering {
    template <class Function>
    Answering(Function*& question, std::type_identity_t<Function*> answer) {
        question = answer;
    }
};
