// The chef's own food truck, as on the main screen: she looks out of its window.
#pragma once
#include "core/engine.h"
#include "platform/draw/draw.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"

// `truck` is 620 x 466.
inline void addFoodTruck(Node& truck) {
    auto add = [&truck](const char* part) {
        addPicture(truck, std::string("art/map/title/") + part, {}, truck.size()).node().setAnchor({.5f, 0});
    };
    for (const char* part : {"pan_sign@foot", "truck@foot", "window@foot"}) add(part);
    Node& window = truck.add("Window", {-82, 14}, {260, 106});
    window.setAnchor({.5f, .5f});
    window.attach<Clipping>();
    Node& chef = window.add("Chef", {-12, -102});
    chef.setScale(.56f);
    Animator& puppet = buildPuppet(chef, "art/lessons/chef", ClipSet::load("art/customers/moves"));
    puppet.clock = Clock::real;
    puppet.play("MusicTime");
    add("counter@foot");
}
