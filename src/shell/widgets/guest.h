// A customer who stands beside a panel and feels with the player.
#pragma once
#include <algorithm>
#include <array>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/scene/clip.h"
#include "shell/widgets/free_place.h"

// Everybody who comes to eat; newcomers meet the first ones first, and the last ones wait on the later journey.
inline constexpr std::array people{
    "turban_gent",  "curly_painter",  "flower_uncle",  "headwrap_lady", "bun_girl",        "headphone_teen",
    "shawl_granny", "bearded_sailor", "scarf_student", "cap_grandpa",   "earflap_boy",     "mohawk_rocker",
    "sari_aunt",    "locs_gardener",  "glasses_boy",   "silver_lady",   "ponytail_runner", "bald_baker"};

// The twelve who eat in this restaurant.
std::vector<std::string> guestsOf(int restaurant);
// This figure in what one wears there, for the functions below.
std::string dressedFor(int restaurant, const std::string& figure);

// Each has a way of their own to wait.
inline const char* waitingPose(std::string_view figure) {
    constexpr std::array poses{"Idle", "IdleHip", "IdleClasped"};
    auto who = std::ranges::find_if(people, [&](std::string_view person) { return figure.starts_with(person); });
    return poses[size_t(who - people.begin()) % poses.size()];
}

inline Node& addGuest(Node& parent, const std::string& figure, const char* mood, Vec2 feet, float scale) {
    Node& guest = parent.add("Guest", feet);
    guest.setScale(scale);
    Animator& puppet = buildPuppet(guest, "art/customers/" + figure, ClipSet::load("art/customers/moves"));
    puppet.clock = Clock::real;
    puppet.play(mood == std::string_view("Idle") ? waitingPose(figure) : mood);
    return guest;
}

// In front of everything, cut by the screen's lower edge: nobody's shoes stand on a counter.
inline Node& addGuestAtEdge(Node& parent, const std::string& figure, const char* mood, float x) {
    Node& guest = addGuest(parent, figure, mood, {x, -104}, 1.7f);
    guest.setAnchor({.5f, 0});
    guest.add("Figure", {0, 130}, {150, 260}).attach<KeptClear>();
    return guest;
}
