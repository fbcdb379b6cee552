/*
 * Gives components their coroutines in turns: start() runs a routine up to its first wait, and
 * step() resumes those whose wait is over, then drops the stopped ones. Stopping only sets a mark,
 * so a routine may be stopped by a call that it makes itself. Beside this stands a locked queue of
 * posted calls, which runPosted() empties. Finished tasks and the polling behind delay() and
 * waitForCondition() go through that queue, so they move on only when runPosted() is called.
 */
#include "platform/routine.h"

#include <mutex>

#include "platform/clock.h"
#include "platform/log.h"
#include "platform/scene.h"
#include "platform/tween.h"

namespace engine {

// The end is worked out once, here: at game time 10, seconds(2) waits for 12, however many steps
// lie between.
Wait seconds(float gameSeconds) { return {Wait::gameTime, gameTime() + gameSeconds, {}}; }
Wait realSeconds(float seconds) { return {Wait::realTime, realTime() + seconds, {}}; }

Routine::promise_type::Sleep Routine::promise_type::await_transform(const Tween& tween) {
    auto over = [tween] { return !tween.running(); };
    return {until(over)};
}

struct RoutineHandle::Running {
    Routine routine;
    Component* owner;
    bool lasting, resuming = false, stopped = false;
};

using RunningList = std::vector<std::shared_ptr<RoutineHandle::Running>>;
static RunningList& running() {
    static RunningList list;
    return list;
}

bool RoutineHandle::running() const {
    auto running = running_.lock();
    return running && !running->stopped;
}

void RoutineHandle::stop() {
    if (auto running = running_.lock()) running->stopped = true;
}

void Routines::resume(RoutineHandle::Running& it) {
    Routine::promise_type& top = it.routine.handle_.promise();
    // Marks the turn, so that a step() called from within the routine neither resumes it again nor
    // erases it.
    it.resuming = true;
    top.sleeper.resume();
    it.resuming = false;
    if (!it.routine.handle_.done()) return;
    it.stopped = true;
    if (!top.failure) return;
    try {
        std::rethrow_exception(top.failure);
    } catch (const std::exception& failure) {
        reportFailure("routine", failure);
    }
}

RoutineHandle Routines::start(Component& owner, Routine routine, bool lasting) {
    RoutineHandle handle;
    // The handle stays empty here, so its running() is false.
    if (!lasting && !owner.node().active()) return handle;
    auto it = std::make_shared<RoutineHandle::Running>(std::move(routine), &owner, lasting);
    handle.running_ = it;
    owner.hasRoutines_ = true;
    it->routine.handle_.promise().sleeper = it->routine.handle_;
    running().push_back(it);
    resume(*it);
    return handle;
}

void Routines::endFor(Component& owner, bool alsoLasting) {
    owner.hasRoutines_ = false;
    for (auto& it : running()) {
        if (it->owner != &owner || it->stopped) continue;
        if (it->lasting && !alsoLasting)
            owner.hasRoutines_ = true;
        else
            it->stopped = true;
    }
}

static bool over(const Wait& wait) {
    switch (wait.kind) {
        case Wait::frame: return true;
        // Half a microsecond forgives the rounding of clocks that are sums of frames.
        case Wait::gameTime: return gameTime() >= wait.time - 5e-7;
        case Wait::realTime: return realTime() >= wait.time - 5e-7;
        case Wait::condition: return wait.ready();
    }
    return true;
}

void Routines::step() {
    // Those started during the step have had their first turn already.
    size_t count = running().size();
    for (size_t i = 0; i < count; ++i) {
        // A copy, found by index: the resumed routine may start others, and the list may then move
        // in memory.
        auto it = running()[i];
        if (it->stopped || it->resuming) continue;
        bool ready = false;
        if (!guarded("routine's condition", [&] { ready = over(it->routine.handle_.promise().wait); }))
            it->stopped = true;
        else if (ready)
            resume(*it);
    }
    // One in the middle of its turn stays, since erasing it would destroy a coroutine that is
    // still running.
    std::erase_if(running(), [](auto& it) { return it->stopped && !it->resuming; });
}

// --- Posted calls and tasks

static std::mutex postLock;
static std::vector<std::function<void()>> posted;

void post(std::function<void()> call) {
    std::lock_guard lock(postLock);
    posted.push_back(std::move(call));
}

void Routines::runPosted() {
    std::vector<std::function<void()>> now;
    {
        std::lock_guard lock(postLock);
        // With the queue swapped out, a call can post others without blocking on the lock. Those
        // wait for the next runPosted(), so a polling call that posts itself again doesn't keep
        // this one going for ever.
        now.swap(posted);
    }
    for (auto& call : now) guarded("posted call", call);
}

void Routines::clear() {
    running().clear();
    std::lock_guard lock(postLock);
    posted.clear();
}

void detail::TaskState::finish() {
    done = true;
    // Whoever waits goes on from runPosted(), not from inside finish().
    for (auto& call : waiting) post(std::move(call));
    waiting.clear();
}

static void pollUntil(std::function<bool()> condition, double next, double every, Answer<bool> answer) {
    post([=] {
        if (realTime() < next - 5e-7) return pollUntil(condition, next, every, answer);
        if (condition()) return answer.give(true);
        // Counts from the planned time, not from now: planned for 1.0 with 0.1 between, the next
        // look is due at 1.1 even if this one came at 1.05.
        pollUntil(condition, next + every, every, answer);
    });
}

Task<> delay(int milliseconds) {
    Answer<bool> answer;
    pollUntil([] { return true; }, realTime() + milliseconds / 1000., 0, answer);
    co_await answer.task();
}

Task<> waitForCondition(std::function<bool()> condition, int every) {
    if (condition()) co_return;
    Answer<bool> answer;
    pollUntil(condition, realTime() + every / 1000., every / 1000., answer);
    co_await answer.task();
}

}  // namespace engine
