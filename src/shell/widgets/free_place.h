// What floats over a screen (the purse, a toast, a card, a lesson's words) covers nothing that matters there: it takes
// the nearest free place.
#pragma once
#include <cmath>
#include <functional>
#include <span>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

// On what says something else at each look, though nothing has happened: scripts that compare two looks pass over it.
class ChangesByItself : public Component {};
// On a node that nothing may float over. It counts at its full size while it still grows.
class KeptClear : public Component {};
// On what tells about a thing: a script's pictures fail when it lies on that.
class Explains : public Component {
  public:
    Rect thing;  // where that is, with the words that belong to it
};
// On what floats: a script's pictures fail when it lies on words of the screen.
class Floating : public Component {
  public:
    std::function<void()> place;  // looks for a place; again and again while it is shown, since screens come and go
    void onEnable() override;
    void onDisable() override { stopRoutines(); }

  private:
    Routine lookAgain();
};

// What is to be left free for `floating`, in units around the screen's middle: titles and all that is marked as kept
// clear; the same with all that could be tapped or read if it weren't there; and with the bodies of popups, too.
std::vector<Rect> markedClear(const Node& floating);
std::vector<Rect> withinReach(const Node& floating);
std::vector<Rect> keptClear(const Node& floating);

std::span<const Drawing::Shown> inFront();  // what no curtain over the whole screen hides
Rect wordsOf(const Drawing::Shown& it);     // empty where there are none to be read

Rect enclosing(const Rect& one, const Rect& other);  // the smallest that holds both
inline Rect areaOf(const Node& node) { return node.world().around(node.rect()); }
bool isPartOf(const Node* node, const Node& whole);  // itself, or somewhere below it
// How much of them, in square units; once that is more than `enough`, nobody counts on.
float covered(const Rect& place, const std::vector<Rect>& taken, float enough = INFINITY);
// The place nearest to `wanted` that lies in `room` and meets none of `taken`; where there is none, the one that covers
// least.
Rect freePlace(const Rect& wanted, const Rect& room, const std::vector<Rect>& taken);
inline constexpr float tailLength = 16;
void pointAt(Node& card, Vec2 thing);  // with a tail on the white card's edge; `thing` lies beside it on the screen
