// Two small helpers: shuffling a list, and a component that is added where it is missing.
#pragma once
#include <utility>

#include "core/engine.h"

struct MyListSupplement {
    template <class List>
    static void Shuffle(List& list) {
        for (int n = int(list.size()); n > 1;) {
            int k = randomInt(0, n);
            std::swap(list[k], list[--n]);
        }
    }
};

struct TryAdd_TryGet_Component {
    template <class C>
    static C& GetComponentOrAdd(Node& node) {
        C* found = node.get<C>();
        return found ? *found : node.attach<C>();
    }
};
