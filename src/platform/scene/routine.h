// Flows that run over many frames.
//
// A `Routine` is a coroutine that belongs to a component (Component::run). It waits with co_await for nextFrame(),
// seconds(n) of game time, realSeconds(n), until(condition), a tween, or another routine, which then runs inside it:
//     Routine Panel::show() {
//         co_await seconds(0.4f);
//         co_await until([this] { return ready; });
//         co_await flyIn();
//     }
// A `Task<T>` is tied to no node: it starts at once and goes on, on the main thread, in a later turn than the one that
// answers it, never inside the call that did. Cloud and web calls return tasks.
// Write both as functions with parameters taken by value, never as lambdas with captures: those die before their flow.
#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace engine {

class Component;
class Tween;

// What a sleeping routine waits for. It is asked once a frame; `immediate` conditions are also asked at once.
struct Wait {
    enum Kind { frame, gameTime, realTime, condition } kind = frame;
    double time = 0;
    std::function<bool()> ready;
};
inline Wait nextFrame() { return {}; }
Wait seconds(float gameSeconds);
Wait realSeconds(float seconds);

inline Wait until(std::function<bool()> condition) { return {Wait::condition, 0, std::move(condition)}; }

class Routine {
  public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    struct promise_type {
        Handle outer;              // the routine that waits for this one
        promise_type* top = this;  // the one that was started; it knows who sleeps
        Handle sleeper;            // innermost routine, valid in `top`
        Wait wait;                 // valid in `top`
        std::exception_ptr failure;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        struct End {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(Handle ended) noexcept {
                Handle outer = ended.promise().outer;
                return outer ? std::coroutine_handle<>(outer) : std::noop_coroutine();
            }
            void await_resume() noexcept {}
        };
        End final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { failure = std::current_exception(); }

        struct Sleep {
            Wait wait;
            bool await_ready() { return wait.kind == Wait::condition && wait.ready(); }
            void await_suspend(Handle sleeper) {
                promise_type& top = *sleeper.promise().top;
                top.sleeper = sleeper;
                top.wait = std::move(wait);
            }
            void await_resume() {}
        };
        Sleep await_transform(Wait wait) { return {std::move(wait)}; }
        Sleep await_transform(const Tween& tween);

        struct Inner;
        Inner await_transform(Routine inner);
    };

    Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~Routine() {
        if (handle_) handle_.destroy();
    }

  private:
    friend class Routines;
    explicit Routine(Handle handle) : handle_(handle) {}
    Handle handle_;
};

struct Routine::promise_type::Inner {
    Routine routine;
    bool await_ready() { return false; }
    std::coroutine_handle<> await_suspend(Handle outer) {
        promise_type& inner = routine.handle_.promise();
        inner.outer = outer;
        inner.top = outer.promise().top;
        return routine.handle_;
    }
    void await_resume() {
        if (auto failure = routine.handle_.promise().failure) std::rethrow_exception(failure);
    }
};
inline Routine::promise_type::Inner Routine::promise_type::await_transform(Routine inner) { return {std::move(inner)}; }

// Names a started routine; harmless once that has ended.
class RoutineHandle {
  public:
    struct Running;  // kept by the engine
    bool running() const;
    void stop();

  private:
    friend class Routines;
    std::weak_ptr<Running> running_;
};

// Runs `call` on the main thread in the next frame. May be called from any thread.
void post(std::function<void()> call);

template <class T = void>
class Task;

namespace detail {

struct TaskState {
    bool done = false;
    std::exception_ptr failure;
    bool heard = false;  // somebody has been told of the failure
    std::vector<std::function<void()>> waiting;
    void finish();   // posts all that wait
    void abandon();  // nobody will answer: those who wait are taken down
    ~TaskState();    // a failure that nobody has heard of is logged
};
// A waiting flow. It goes when the call that would wake it is dropped.
struct Sleeper {
    std::coroutine_handle<> flow;
    explicit Sleeper(std::coroutine_handle<> flow) : flow(flow) {}
    ~Sleeper() {
        if (flow) flow.destroy();
    }
};

template <class T>
struct TaskResult : TaskState {
    std::optional<T> value;
};
template <>
struct TaskResult<void> : TaskState {};

template <class T>
struct TaskPromiseBase {
    std::shared_ptr<TaskResult<T>> state = std::make_shared<TaskResult<T>>();
    ~TaskPromiseBase() { state->abandon(); }
    Task<T> get_return_object() { return Task<T>(state); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept { return {}; }
    void unhandled_exception() {
        state->failure = std::current_exception();
        state->finish();
    }
};
template <class T>
struct TaskPromise : TaskPromiseBase<T> {
    void return_value(T value) {
        this->state->value = std::move(value);
        this->state->finish();
    }
};
template <>
struct TaskPromise<void> : TaskPromiseBase<void> {
    void return_void() { state->finish(); }
};

}  // namespace detail

template <class T>
class Task {
  public:
    using promise_type = detail::TaskPromise<T>;

    bool done() const { return state_->done; }
    // The answer; throws what the task threw.
    decltype(auto) result() const {
        if (state_->failure) {
            state_->heard = true;
            std::rethrow_exception(state_->failure);
        }
        if constexpr (!std::is_void_v<T>) return static_cast<const T&>(*state_->value);
    }
    // Calls back in a later turn once the task is done, also if it failed.
    void then(std::function<void()> call) const {
        if (state_->done)
            post(std::move(call));
        else
            state_->waiting.push_back(std::move(call));
    }

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> waiter) const {
        then([sleeper = std::make_shared<detail::Sleeper>(waiter)] { std::exchange(sleeper->flow, {}).resume(); });
    }
    T await_resume() const { return result(); }

    explicit Task(std::shared_ptr<detail::TaskResult<T>> state) : state_(std::move(state)) {}

  private:
    std::shared_ptr<detail::TaskResult<T>> state_;
};

// A task answered from outside.
template <class T>
class Answer {
  public:
    Task<T> task() const { return Task<T>(state_); }
    void give(T value) const {
        if (state_->done) return;
        state_->value = std::move(value);
        state_->finish();
    }

  private:
    std::shared_ptr<detail::TaskResult<T>> state_ = std::make_shared<detail::TaskResult<T>>();
};

Task<> delay(int milliseconds);                                     // real time
Task<> waitUntil(std::function<bool()> condition, int every = 50);  // asked at once, then every so many milliseconds

// For the engine's loop.
class Routines {
  public:
    // A lasting one goes on while its owner's node is switched off.
    static RoutineHandle start(Component& owner, Routine routine, bool lasting);
    static void endFor(Component& owner, bool alsoLasting);
    static void step();       // all routines whose wait is over go on
    static void runPosted();  // calls and answered tasks
    static void clear();

  private:
    static void resume(RoutineHandle::Running& running);
};

}  // namespace engine
