// What other threads work out for the game comes back to the main thread here, in a later frame.
#pragma once
#include <chrono>
#include <future>

#include "platform/scene/routine.h"

namespace engine {

// In a steered run (a player's script) the game waits in the next frame until such work is done, however long it takes:
// the same run gives the same pictures on every machine.
inline bool waitForBackground = false;

template <class T>
Task<T> arrival(std::shared_future<T> work) {
    auto here = [work] {
        return waitForBackground || work.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    };
    co_await waitUntil(here, 0);
    co_return work.get();
}

}  // namespace engine
