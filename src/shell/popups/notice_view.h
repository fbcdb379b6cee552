// A popup that tells one thing: an icon, a few words, and what can be done about it.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"

class IN_OUT_Pop;

struct Notice {
    struct Choice {
        std::string words, colour;
        std::function<void()> chosen;
    };
    std::string title, colour, icon, text;  // in the player's language
    std::vector<Choice> choices;            // one or two
    std::function<void()> close;            // with it there is a cross
};
Node& addNotice(Node& parent, const Notice& notice);  // returns the panel

// A popup that stays hidden until it is brought in, with a dimmer. The back key calls `close`, where there is one.
IN_OUT_Pop& addHiddenPopup(Node& parent, std::string name, std::function<void()> close);

// Darkens all that lies behind and keeps the finger off it. What stands there without a panel of its own counts as two
// shades: no other panel shines through it.
Node& addDimmer(Node& parent, int shades = 1);

// What the player is waiting for, on a dimmed screen. Returns the icon, which is to move.
Node& addWaitingCard(Node& parent, const std::string& icon, std::string text);
