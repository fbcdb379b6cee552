// How the player finds the panels with rewards: each has a name, a picture, a level from which it is there, and a red
// dot while something waits. The map's buttons, the cards of the free rewards and the news are all made from this.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "shell/hud/map_marks.h"

class RewardPanel;

struct WayIn {
    std::string name;   // of its button on the map; its dot is this followed by "Waits"
    const char* title;  // a text key
    const char* picture;
    int (*unlockLevel)();
    RewardPanel* (*panel)();  // none off the map
    bool (*waits)();
    WaitingDot::Urgency urgency = WaitingDot::whenReady;
    std::string (*note)() = nullptr;  // a few words on how things stand

    bool isUnlocked() const;
    std::string lockedText() const;
    void open(const Node& button) const;  // while it is locked a bubble at the button tells until when

    static const WayIn calendar, tasks, freeRewards, wheel, achievements, playTime, mysteryBox, candy;
};

// A tall card for a row of them; its button hands the panel to `open`.
void addWayCard(Node& row, const WayIn& way, std::function<void(RewardPanel&)> open);

// For scripts: none of the panels that open by themselves once a day does so today.
void markRewardsOpenedToday();
