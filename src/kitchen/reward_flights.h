// What flies to the header: coins, dishes and likes, which count when they arrive, and a won extra chance. Also the
// glow of the header when the level's target is reached.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"

// How a coin flies: by way of a middle point, in real time.
struct TweenMovement {
    enum MovementType {
        Sequence,  // grows on its way to the middle, rests there and goes on
        Path       // one curve
    };
    static void InitializeMovements(Node& coin, Vec2 end, Vec2 middle, MovementType type, std::function<void()> landed);
};

void landCoins(Node& coin, int coins);  // which count from now on

// The layer over the header in which all this flies. `from` is a place in the world.
class RewardFlights : public Single<RewardFlights> {
  public:
    void TakePayment(Vec2 from, int coins);  // tells how much it is, and lets it fly
    // They are on their way from now on, and seen after so many seconds. Real time: a rule's sign doesn't hold them up.
    void FlyCoins(Vec2 from, int coins, float later = 0);
    void FlyDish(Vec2 from, float later = 0);
    void FlyLike(Vec2 from);
    void ShowCheckMark(Vec2 at);
    void ShowCoins(Vec2 at, int coins, float scale = 1);  // "+25" rises from there

    Node& addFlyer(const std::string& sprite, Vec2 from);

  private:
    Routine flyCoins(Vec2 from, int coins, float later);
    Routine flyDish(Vec2 from, float later);
};

class TargetCompleteGlowController : public Single<TargetCompleteGlowController> {
  public:
    bool IsTargetComplete = false;
    void CheckIsTargetComplete();  // after each arrival
};

class ExtraChanceMoveAnimation : public Single<ExtraChanceMoveAnimation> {
  public:
    void GoToPosition(std::function<void()> landed, const std::string& sprite);
};
