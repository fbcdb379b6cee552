// The small parts of which the panels with rewards are made, and the way they stay up to date.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "core/state/reward_lists.h"
#include "platform/ui/ui.h"

// Something was claimed, bought or has become ready: what shows rewards looks again.
inline Signal<> rewardsChanged;
// While `node` is shown, `show` runs at once, every second, and whenever rewards have changed.
void keepFresh(Node& node, std::function<void()> show);

bool isClosing(const Node& node);  // with its popup, or since something newer takes its place

// To hear that what is shown has ended, moved on, or been taken on another device. `shown` tells what `node` stands
// for, as the save and the clock have it now; when that is no longer what it was, `showAnew` runs. A board, which shows
// more than that, also follows `changedElsewhere`.
//     keepTrue(panel, [] { return Pass::bought(); }, [this] { OpenPopup(); });
template <class Shown>
void keepTrue(Node& node, Shown shown, std::function<void()> showAnew) {
    keepFresh(node, [&node, shown, showAnew = std::move(showAnew), before = shown()]() mutable {
        if (isClosing(node)) return;
        if (auto now = shown(); now != std::exchange(before, now)) showAnew();
    });
}

std::string amountText(const RewardDataType& reward);  // "250", "30 min"
std::string amountText(RewardType type, int amount);
// How much there is of what a picture shows: always below it, never on it.
Label& addAmount(Node& picture, std::string text);
// Its picture, with the amount below. `at` is the picture's middle.
Node& addReward(Node& parent, const RewardDataType& reward, Vec2 at, float size);
// Where there is no room below: the amount beside the picture. `at` is the middle of both.
Node& addRewardInLine(Node& parent, const RewardDataType& reward, Vec2 at, float size);
// One reward as it is; several as a parcel, which tells at a tap what it holds.
Node& addRewards(Node& parent, const Rewards& rewards, Vec2 at, float size);

struct ProgressBar {
    Ref<Picture> fill;
    Ref<Label> count;
    void show(int reached, int target) const;
};
ProgressBar addProgress(Node& parent, const char* colour, Vec2 at, float width);

// A dark pill with a clock, which counts down by itself. Returns the pill.
Node& addCountdown(Node& parent, Vec2 at, float width, std::function<std::string()> text);
Node& addDot(Node& parent, Vec2 at);  // red: something waits here
Node& addRays(Node& parent, Vec2 at, float size);
// The name is what scripts tap.
Button& addAction(Node& parent, const char* name, const std::string& text, const char* colour, Vec2 at, Vec2 size,
                  std::function<void(Button&)> act, const char* icon = "");
// For the map's rows: the picture "Emblem" over an empty label for its name.
Node& addPlateButton(Node& row, std::string name, std::string picture, std::function<void(Node&)> act);
void showClosed(Node& plateButton, bool closed);  // grey, under a lock; a tap should tell when it opens
void makeTappable(Node& node, std::function<void()> act);

void breathe(Node& node);  // grows and shrinks a little, for ever
void burst(Node& parent, const char* effect, Vec2 at = {});
// Confetti that falls on no word: from behind the panel, and behind what stands before its picture "Scene".
void celebrate(Node& panel);
void playSound(const char* name);  // one of assets/scores/effects/rewards.txt
