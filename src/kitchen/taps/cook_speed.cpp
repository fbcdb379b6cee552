/*
 * Ties the speed of an animation to the cook time of the item it belongs to. A table by restaurant
 * names the event to listen for and the speeds; when the clip raises that event, the item above is
 * looked up and its speed set. Restaurants without a row, and things without an animator, are left
 * alone.
 */
#include "kitchen/taps/cook_speed.h"

#include <map>

#include "kitchen/kitchen_items.h"
#include "kitchen/stations/station.h"
#include "platform/scene/clip.h"

namespace {
struct CookSpeed {
    const char* operation;           // what the animation calls
    std::map<int, float> bySeconds;  // of cooking; 0 leaves the speed as it is
    float otherwise;
    const char* sound = "";
};
}  // namespace

static const std::map<int, CookSpeed>& speeds() {
    static const std::map<int, CookSpeed> byRestaurant{
        {6, {"JuicerSpeedController", {{5, 1.51f}, {7, 0}}, 2.3f}},
        {10, {"SpeedController", {{5, .6f}, {7, .45f}}, 1, "oven_door_open_close_sopporo_truck"}},
        {11, {"SpeedController", {{4, 2}, {6, 1.3f}}, 2.9f}},
        {14, {"TeaSpeedController", {{5, .75f}, {7, .5f}}, 1}},
        {17, {"SpeedController", {{5, 2.8f}, {7, 1.8f}}, 4}},
        {38, {"SpeedController", {{4, 2}, {6, 1.3f}}, 2.9f}},
    };
    return byRestaurant;
}

void followCookTime(Node& thing, int restaurant) {
    auto found = speeds().find(restaurant);
    auto* animator = thing.get<Animator>();
    if (found == speeds().end() || !animator) return;
    // The rule is held by reference, which stays valid because the table is static and never
    // changes.
    animator->bind(found->second.operation, [animator, &rule = found->second] {
        if (*rule.sound && animator->progress() < 1) kitchen::play(rule.sound);  // not in every round
        auto* item = animator->node().above<Item>();
        if (!item) return;
        // The item is read at each call, so a changed cook time counts from the next event on.
        // Only exact seconds match: in restaurant 10, 5 gives .6 and 4 gives the fallback 1. In
        // restaurant 6, 7 gives 0 and so changes nothing.
        auto known = rule.bySeconds.find(item->CookTime);
        float speed = known == rule.bySeconds.end() ? rule.otherwise : known->second;
        if (speed > 0) animator->speed = speed;
    });
}
