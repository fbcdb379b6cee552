/*
 * Compares the saved belongings from frame to frame and, once a tap has changed them, schedules
 * one interruption. Its statics last for the whole process.
 */
#include "devtools/calls.h"

#include "devtools/harm/belongings.h"
#include "devtools/life/person.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "platform/scene/clock.h"
#include "platform/ui/input.h"

using namespace engine;

void ring(double secondsAfterTap) {
    constexpr double callLasts = 2;  // after three seconds a level would be paused
    static bool hasTapped = false;
    static int version = 0;
    static Json owned;
    static double due = 0;
    hasTapped |= Input::down();
    // A change written while the finger is down is noticed after it lifts, since `version` stays
    // behind until then.
    if (const int now = Preferences::version(); !Input::down() && now != version) {
        version = now;
        const Json before = std::exchange(owned, harm::savedBelongings());
        if (owned != before && std::exchange(hasTapped, false)) due = realTime() + secondsAfterTap;
    }
    if (due == 0 || realTime() < due) return;
    due = 0;
    life::putAside(callLasts);
}
