/*
 * Routines live in one list: start gives a routine its first turn at once, and step resumes those
 * whose wait is over until they finish, fail or are stopped. The outermost promise knows the
 * innermost sleeper and its wait, so a nested chain needs a single entry. Tasks go through a
 * locked queue of posted calls instead, which runPosted takes in batches; delay reposts its alarm
 * there until the time has come.
 */
#include "platform/scene/routine.h"

#include <mutex>

#include "platform/log.h"
#include "platform/scene/clock.h"
#include "platform/scene/scene.h"
#include "platform/scene/tween.h"

namespace engine {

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
    int sleptIn = 0;  // the frame

    // Its locals go at once, while the owner still stands; unless the routine itself is asking.
    void end() {
        stopped = true;
        // The local takes the coroutine frame and destroys it here. A frame that is just running
        // can't be destroyed, so then only the flag is set, and whoever resumed it calls end again
        // afterwards.
        if (!resuming) Routine last = std::move(routine);
    }
};

using RunningList = std::vector<std::shared_ptr<RoutineHandle::Running>>;
static RunningList& running() {
    static auto& list = *new RunningList;
    return list;
}

bool RoutineHandle::running() const {
    auto running = running_.lock();
    return running && !running->stopped;
}

void RoutineHandle::stop() {
    if (auto running = running_.lock()) running->end();
}

void Routines::resume(RoutineHandle::Running& it) {
    Routine::promise_type& top = it.routine.handle_.promise();
    it.resuming = true;
    // When an inner routine ends, its final suspend passes control to the outer one within this
    // same call.
    top.sleeper.resume();
    it.resuming = false;
    it.sleptIn = frameCount();
    if (it.routine.handle_.done() && top.failure) {
        try {
            std::rethrow_exception(top.failure);
        } catch (const std::exception& failure) { reportFailure("routine", failure); }
    }
    if (it.stopped || it.routine.handle_.done()) it.end();
}

RoutineHandle Routines::start(Component& owner, Routine routine, bool lasting) {
    RoutineHandle handle;
    // The routine is dropped without having run a line, since it starts suspended, and the empty
    // handle says it isn't running.
    if (!lasting && !owner.node().active()) return handle;
    auto it = std::make_shared<RoutineHandle::Running>(std::move(routine), &owner, lasting);
    handle.running_ = it;
    owner.hasRoutines_ = true;
    it->routine.handle_.promise().sleeper = it->routine.handle_;
    running().push_back(it);
    resume(*it);
    return handle;
}

// By index: the locals of an ended routine may start or stop others.
void Routines::endFor(Component& owner, bool alsoLasting) {
    owner.hasRoutines_ = false;
    for (size_t i = 0; i < running().size(); ++i) {
        auto it = running()[i];
        if (it->owner != &owner || it->stopped) continue;
        if (it->lasting && !alsoLasting)
            owner.hasRoutines_ = true;
        else
            it->end();
    }
}

static bool over(const Wait& wait) {
    switch (wait.kind) {
        case Wait::frame: return true;
        case Wait::gameTime: return gameTime() >= wait.time - timeSlack;
        // The slack matters: 0.1f is a little more than 6/60 as a double, so without it that wait
        // would take a seventh frame.
        case Wait::realTime: return realTime() >= wait.time - timeSlack;
        case Wait::condition: return wait.ready();
    }
    return true;
}

void Routines::step() {
    // Those started during the step have had their first turn already, those started earlier in this frame too.
    size_t count = running().size();
    for (size_t i = 0; i < count; ++i) {
        // Refers to the shared object and not to the list's slot, so it holds when a resumed
        // routine starts another and the list grows.
        RoutineHandle::Running& it = *running()[i];
        if (it.stopped || it.resuming || it.sleptIn == frameCount()) continue;
        bool ready = false;
        // The condition lives in the promise; a stop from inside it must not destroy the frame
        // before it has returned.
        it.resuming = true;
        if (!guarded("routine's condition", [&] { ready = over(it.routine.handle_.promise().wait); }))
            it.stopped = true;
        it.resuming = false;
        if (it.stopped)
            it.end();
        else if (ready)
            resume(it);
    }
    std::erase_if(running(), [](auto& it) { return it->stopped && !it->resuming; });
}

// --- Posted calls and tasks

static std::mutex postLock;
static auto& posted = *new std::vector<std::function<void()>>;

void post(std::function<void()> call) {
    std::lock_guard lock(postLock);
    posted.push_back(std::move(call));
}

static std::vector<std::function<void()>> takePosted() {
    std::lock_guard lock(postLock);
    return std::exchange(posted, {});
}

void Routines::runPosted() {
    // The batch was taken out under the lock and runs without it, so a call may post again; that
    // one waits for the next batch.
    for (auto& call : takePosted()) guarded("posted call", call);
}

void Routines::clear() {
    // Emptied before the routines die, because their locals may still reach for the list.
    auto last = std::exchange(running(), {});
    takePosted();
}

detail::TaskState::~TaskState() {
    if (!failure || heard) return;
    try {
        std::rethrow_exception(failure);
    } catch (const std::exception& lost) { reportFailure("task", lost); }
}

void detail::TaskState::finish() {
    done = true;
    for (auto& call : std::exchange(waiting, {})) post(std::move(call));
}

void detail::TaskState::abandon() { auto last = std::exchange(waiting, {}); }

namespace {
struct Alarm {
    double time;
    std::shared_ptr<detail::TaskResult<void>> state;
    // If the alarm is dropped unrung, the flows waiting for it go too; after ringing, nobody is
    // left in the list.
    ~Alarm() { state->abandon(); }
};
}  // namespace

// Those who wait go on in the turn after the bell, so it rings a frame early.
static void ring(std::shared_ptr<Alarm> alarm) {
    // A delay of 50 ms from frame 0 rings at frame 2, and the waiting flow goes on at frame 3.
    if (realTime() + frameSeconds >= alarm->time - timeSlack) return alarm->state->finish();
    post([alarm = std::move(alarm)] { ring(alarm); });
}

Task<> delay(int milliseconds) {
    auto state = std::make_shared<detail::TaskResult<void>>();
    ring(std::shared_ptr<Alarm>(new Alarm{realTime() + milliseconds / 1000., state}));
    return Task<>(state);
}

Task<> waitUntil(std::function<bool()> condition, int every) {
    while (!condition()) co_await delay(every);
}

}  // namespace engine
