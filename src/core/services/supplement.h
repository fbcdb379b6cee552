// Small helpers: shuffling a list, a component that is added where it is missing, and texts without a letter.
#pragma once
#include <string_view>
#include <utility>
#include <vector>

#include "core/engine.h"

struct MyListSupplement {
    template <class List>
    static void Shuffle(List& list) {
        for (int n = int(list.size()); n > 1;) {
            int k = randomInt(0, n);
            std::swap(list[k], list[--n]);
        }
    }
    static std::vector<int> Clone(const std::vector<int>& list) { return list; }
};

struct TryAdd_TryGet_Component {
    template <class C>
    static C& GetComponentOrAdd(Node& node) {
        C* found = node.get<C>();
        return found ? *found : node.attach<C>();
    }
};

inline bool isBlank(std::string_view text) { return text.find_first_not_of(" \t\r\n") == text.npos; }
