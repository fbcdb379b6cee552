// The few things that the floor has to ask of the features above it, which it can't see. Each question has a harmless
// answer until the feature that knows gives its own, in its own file:
//     static const Answering loading{Questions::isLoadingShown, [] { return ...; }};
// What the floor only has to tell is a signal of GameDelegates.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

struct Questions {
    static inline bool (*isLoadingShown)() = [] { return false; };
    static inline bool (*cooksAtOnce)() = [] { return false; };      // a level runs with that booster
    static inline bool (*isLessonDue)() = [] { return false; };      // or under way
    static inline bool (*areEventsPlaced)() = [] { return false; };  // on the map
    static inline std::string (*openPopup)() = [] { return std::string(); };
    // Does the moment lie within the event's present run?
    static inline bool (*isInCurrentRun)(std::string_view event, int64_t ticks) = [](auto, auto) { return false; };
};

struct Answering {
    template <class Function>
    Answering(Function*& question, std::type_identity_t<Function*> answer) {
        question = answer;
    }
};
