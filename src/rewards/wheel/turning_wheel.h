// The wheel itself: it shows the slots of one of the four, and turns onto a slot that has been drawn already. Its pegs
// flick the pointer, so it ticks ever more slowly.
#pragma once
#include <functional>

#include "core/engine.h"

struct SpinWheelData;

class SpinWheelControllerScript : public Component {
  public:
    static constexpr float spinTime = 6, restTime = 1;  // seconds; it also makes `spinTime` whole turns

    void show(const SpinWheelData& wheel);
    bool isSpinnerRunning() const { return turning_.running(); }
    void StartSpinner(int rewardId) { turning_ = run(turn(rewardId)); }  // touches are off meanwhile
    int slotAtPointer() const;

    static SpinWheelControllerScript& add(Node& parent, Vec2 at);

  private:
    Routine turn(int slot);
    void flickPointer();

    Ref<Node> spinObj, arrow, lights;
    RoutineHandle turning_;
};
