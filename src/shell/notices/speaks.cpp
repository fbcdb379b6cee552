/*
 * Lets one message at a time fade in and take touches, chosen by rank among those enabled; hasTurn
 * is worked out afresh at each call, so a turn passes on without a signal.
 */
#include "shell/notices/speaks.h"

#include <algorithm>
#include <ranges>

#include "platform/draw/draw.h"

static std::vector<Speaks*> speaking;  // the newest last

void Speaks::onEnable() {
    speaking.push_back(this);
    shown_ = hasTurn();
}
void Speaks::onDisable() { std::erase(speaking, this); }

bool Speaks::hasTurn() const {
    // max_element keeps the first of equals, and the reversed view puts the newest first.
    return this == *std::ranges::max_element(speaking | std::views::reverse, {}, &Speaks::rank);
}

void Speaks::onFrame() {
    constexpr float step = frameSeconds / .15f;
    shown_ = std::clamp(shown_ + (hasTurn() ? step : -step), 0.f, 1.f);
}

void Speaks::onShow(Appearance& look) {
    look.alpha *= shown_;
    look.touchable &= hasTurn();
}

Routine Speaks::seenFor(Ref<Speaks> message, float seconds) {
    for (float left = seconds; left > 0 && message; co_await nextFrame())
        if (message->running() && message->hasTurn()) left -= frameSeconds;
}
