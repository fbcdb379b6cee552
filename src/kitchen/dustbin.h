// Throws food away: burnt food from a stove, or whatever is on a plate, flies into the restaurant's dustbin, one thing
// at a time.
#pragma once
#include "core/engine.h"

// On whatever can be thrown away. A plate comes back empty.
class Dustbin_Mover : public Component {
  public:
    bool isTrowingOnlyItem = false;  // a stove: only the food on it flies
    Ref<Node> DustbinObject;         // what flies; without it the first child of a stove, or all of a plate
    Ref<Node> Clock;                 // holds its cook timer, which goes at once
    Node& flying() const;
    void MoveToDustbinCall();
};

// Who taps the bin to throw something away is shown how it is done.
class TappedBin : public Component {
  public:
    void onPress(Vec2) override;
    void onRelease(Vec2) override;
};

class ThrowInDustbin : public First<ThrowInDustbin> {
  public:
    bool Move = false;  // something is in the air
    bool throws(const Node& thing) const { return Move && thrown_ == &thing; }

    void MoveToDust(Dustbin_Mover& thrown);

  private:
    void land(Dustbin_Mover& thrown);
    Ref<Node> thrown_;
};
