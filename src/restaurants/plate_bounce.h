// Some restaurants let the plate that takes their food give way, as if it had been tapped itself.
#pragma once
#include "kitchen/taps/tap_words.h"

namespace tap {

inline TapStep bouncing(const Put& food) {
    auto run = [food, step = TapStep(food)](TapRouter& router) {
        Animator* plate = food.target(router);
        const std::string before = plate ? plate->state() : "";
        step.run(router);
        if (plate && !plate->in(before)) plate->node().parent()->need<Animator>().play("ClickAnimation");
    };
    return like(food, {run});
}

// From the tapped stove by ways of its own. An empty stove answers nothing.
inline TapStep offTheStove(Ways ways) {
    return bouncing(put(std::move(ways)).sounding(Sound::plate).fromStove().otherwise({clickParent(), invalidTap()}));
}

}  // namespace tap
