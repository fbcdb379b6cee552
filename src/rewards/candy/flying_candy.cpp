/*
 * One routine flies the candy: the position is stepped by hand each frame while tweens shrink and
 * tilt the node beside it.
 */
#include "rewards/candy/flying_candy.h"

#include "core/services/utilities.h"

static constexpr float flightSeconds = .6f, gotoScale = .625f;

Routine CandyMoveToDestination::GoToPosition(Vec2 patienceBar) {
    Node& candy = node();
    const Vec2 start = candy.worldPosition(), end = patienceBar - Vec2{0, .5f * worldUnit};
    const Vec2 control = (start + end) / 2 - Vec2{0, 1.5f * worldUnit};
    tween::scale(candy, gotoScale, flightSeconds);
    tween::rotate(candy, -28, flightSeconds);
    for (float flown = 0; flown < flightSeconds; flown += gameDelta()) {
        candy.setWorldPosition(GameUtilities::GetQuadraticCurvePoint(start, control, end, flown / flightSeconds));
        co_await nextFrame();
    }
    // The loop stops without drawing its last point, so the candy is set exactly on the end, from
    // where the rise starts.
    candy.setWorldPosition(end);
    const Tween rise = tween::moveWorld(candy, end + Vec2{0, worldUnit}, .8f);
    co_await rise;
    co_await realSeconds(.2f);
    candy.destroy();
}
