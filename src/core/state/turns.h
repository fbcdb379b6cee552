// For a moment at which several features have something to do, one after another. Who calls them knows none of them:
// each enters itself in its own file, with its place in the order.
// Where they are called, in their order:
//     static inline Turns<Routine()> mapOpens;
// Beside what is done then:
//     static const InTurn garden{Sceneloader::mapOpens, 20, openGarden};
// Places are numbers with room between them; no two features share one.
#pragma once
#include <functional>
#include <map>
#include <type_traits>

template <class Function>
using Turns = std::multimap<int, std::function<Function>>;

struct InTurn {
    template <class Function>
    InTurn(Turns<Function>& turns, int place, std::type_identity_t<std::function<Function>> call) {
        turns.emplace(place, std::move(call));
    }
};
