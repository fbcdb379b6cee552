// The finger: one at a time. It reaches the topmost touchable thing under it; the press goes to the nearest node, from
// there upward, that has a component with a press or release of its own, and to every such component on that node.
// Drags and the release go to the same node, unless a DragArea above it takes the finger over.
//
// Components hear of places in their own world: `node().toLocal(at)` is where the finger is on the node.
#pragma once
#include <functional>
#include <string>

#include "platform/draw/draw.h"

namespace engine {

// Makes a node without a graphic of its own touchable, or one whose reach differs from its look.
class TouchArea : public Component {
  public:
    explicit TouchArea(Vec2 size = {}, Vec2 offset = {}) : size(size), offset(offset) {}
    Vec2 size, offset;  // {0, 0}: the node's own rectangle; `offset` counts from that rectangle's middle
    Rect rect() const;
    void onShow(Appearance& look) override;
};

// Can take over a finger that went down on something below it: a list under its buttons, a map under its places. Who
// had the press gets the release then, which is no click.
class DragArea : public Component {
  public:
    // Asked when the finger goes down, with no way yet, and whenever it moves; `way` counts from where it went down.
    virtual bool wantsFinger(Vec2 way) const = 0;
    virtual bool takeWheel(float /*notches*/) { return false; }  // false leaves it to an area further up
};

class Input {
  public:
    // Off: no finger and no back key reaches the interface, which is all that stands below a Screen. A plain switch,
    // not a counter. What stands in the world has to be kept from the finger by its own means, and what the device lays
    // over the game can't be.
    static void setEnabled(bool enabled);
    static bool enabled();
    static bool down();              // a finger is on the screen
    static bool pressedNow();        // it came in this frame; with a quick tap both hold
    static bool releasedNow();       // it left in this frame
    static Vec2 cameAt();            // where it came down last, in units around the screen's middle
    static Vec2 at();                // where it is or last was
    static Node* target();           // the node that has the finger or had it last
    static bool clicks(Node& node);  // lifting the finger now would be a click on this node, which took the press
    // What the finger is on may be made anew, as it isn't true any more: lifting it will be a click only on what still
    // says the same.
    static void lookAgain();
    static Signal<>& back();                            // the back key (escape)
    static void takeBack(std::function<void()> taker);  // for what the device lays over the game; {} gives it back
    // Words from the keyboard; "\b" deletes, "\n" ends. Somebody listens while words are wanted.
    static Signal<const std::string&>& typed();

    // From the window, between two frames, or from a script as a person would.
    static void press(Vec2 at);
    static void move(Vec2 at);
    static void release();
    static void wheel(float notches);  // forward through the list under the mouse
    static void pressBack();
    static void type(const std::string& text);
    static void paste();  // types what the clipboard holds, as one line

    // What a press there would reach: the node that would take it, none if nothing would.
    static Node* reached(Vec2 at);

    static constexpr float slack = 12;  // units a finger may stray on a tap, about a millimetre on a phone
};

}  // namespace engine
