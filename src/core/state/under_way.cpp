/*
 * Holds a callback back in a coroutine of its owner until no film runs.
 */
#include "core/state/under_way.h"

#include "core/engine.h"

// Taken by value, so the coroutine keeps the callback while it waits.
static Routine showWhenSeen(std::function<void()> show) {
    co_await until([] { return !UnderWay::film; });
    show();
}
void whenSeen(Component& owner, std::function<void()> show) { owner.run(showWhenSeen(std::move(show))); }
