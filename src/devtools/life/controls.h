// What a person sees of the things that take a finger: their words, whether they cost something, whether a red dot
// calls. The player of a whole life chooses among these, and knows little else of the game's screens.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"

namespace life {

struct Control {
    enum Price { free, film, coins, diamonds, money };
    Ref<Node> node;
    Vec2 at;
    std::string name;   // its node's
    std::string words;  // the first that it shows
    Price price = free;
    bool calls = false;  // with a red dot
    bool grey = false;

    // "#Close" is a name, "#Claim*" the beginning of one, and anything else its words.
    bool is(std::string_view wanted) const;
    bool isBelow(std::string_view ancestor) const;
    std::string told() const;
};

// All that a finger can reach now, the topmost first.
std::vector<Control> controlsInReach();

}  // namespace life
