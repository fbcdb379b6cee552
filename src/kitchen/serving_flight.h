// A plate that serves itself: tapped, it flies to the customer who wants its dish, and comes back empty. Quick taps
// throw away what is on it.
#pragma once
#include <string>

#include "kitchen/tap.h"
#include "platform/scene/clip.h"

namespace engine {
class Particles;
}

class MoveToDestinationItem : public InputButton {
  public:
    bool Move = false;           // on its way to a customer or to the dustbin
    std::string servedItemName;  // with this dish
    Ref<Node> Target;            // the place in an order that it serves, or has just served
    Ref<Node> DefaultPalte;      // an empty plate that stands in its place meanwhile
    Ref<Animator> NoTargetFoundAnimator;
    bool sequentialServe = false;  // its machine decides which plate flies

    // Serves the dish if somebody wants it. `animate`: answers as to a tap, also when nobody does.
    void FindAndServePlateItem(bool animate);
    // Also for a plate whose machine decides, but without an answer when nobody wants it. True if it flies.
    bool FindAndServePlateItem2(bool animate);
    bool CanServe() const { return !Move && !Target && isInteractable; }
    bool IsReadyToServe() { return CanServe() && FindAndServePlateItem2(true); }
    bool IsServing() const { return !servedItemName.empty(); }  // on its way to a customer
    void setMoving(bool moving);
    void StartAutoServeBooster();  // tries to serve again and again while the booster is on

    void onStart() override;
    void onPress(Vec2 at) override;
    void onRelease(Vec2 at) override;

  private:
    void takeOff(bool animate);
    void playServingSounds() const;
    void land();
    void deliver();
    void restartMachine() const;
    void throwAway();
    Routine serveByItself();

    static constexpr float mouseTimerLimit = .3f;  // a second try to serve, for want of a guest, is no throw
    std::string emptyName_;
    Ref<Particles> trail_;
    QuickTaps taps_{mouseTimerLimit};
};
