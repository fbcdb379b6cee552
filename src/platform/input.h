// The finger: one at a time. It reaches the topmost touchable thing under it; the press goes to the nearest node, from
// there upward, that has a component with a press or release of its own, and to every such component on that node. The
// release goes to the same node.
#pragma once
#include <functional>
#include <string>

#include "platform/draw.h"

namespace engine {

// Makes a node without a graphic of its own touchable, or one whose reach differs from its look.
class TouchArea : public Component {
  public:
    explicit TouchArea(Vec2 size = {}, Vec2 offset = {}) : size(size), offset(offset) {}
    Vec2 size, offset;  // {0, 0}: the node's own rectangle
};

class Input {
  public:
    // Off: no finger and no back key reaches the interface. A plain switch, not a counter.
    static void setEnabled(bool enabled);
    static bool enabled();
    static bool down();            // a finger is on the screen
    static bool releasedNow();     // it left in this frame
    static Vec2 at();              // where it is or last was, in units around the screen's middle
    static Node* target();         // the node that took the press
    static Signal<>& back();       // the back key (escape)
    static Signal<const std::string&>& typed();  // words from the keyboard; "\b" deletes, "\n" ends

    // From the window, or from a script as a person would.
    static void press(Vec2 at);
    static void move(Vec2 at);
    static void release();
    static void pressBack();
    static void type(const std::string& text);

    // What a press there would reach: the node that would take it, none if nothing would.
    static Node* reached(Vec2 at);
};

}  // namespace engine
