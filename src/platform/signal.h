// A list of listeners. They may come and go while the signal is raised: a raise reaches those that were there when it
// began, in the order in which they were added.
#pragma once
#include <algorithm>
#include <functional>
#include <vector>

namespace engine {

using Listening = int;  // names one listener of one signal; 0 is none

template <class... A>
class Signal {
  public:
    Listening add(std::function<void(A...)> listener) {
        listeners_.push_back({++last_, std::move(listener)});
        return last_;
    }
    void remove(Listening id) {
        std::erase_if(listeners_, [id](const Entry& e) { return e.id == id; });
    }
    void clear() { listeners_.clear(); }
    bool empty() const { return listeners_.empty(); }
    void operator()(A... arguments) const {
        auto now = listeners_;
        for (const Entry& e : now) e.call(arguments...);
    }

  private:
    struct Entry {
        Listening id;
        std::function<void(A...)> call;
    };
    std::vector<Entry> listeners_;
    Listening last_ = 0;
};

// Listens for as long as it lives, or until it is cleared: a member for whoever listens to signals that outlive it.
class Subscriptions {
  public:
    Subscriptions() = default;
    Subscriptions(const Subscriptions&) = delete;
    Subscriptions& operator=(const Subscriptions&) = delete;
    ~Subscriptions() { clear(); }

    template <class... A, class Listener>
    void add(Signal<A...>& signal, Listener listener) {
        ends_.push_back([&signal, id = signal.add(std::move(listener))] { signal.remove(id); });
    }
    void clear() {
        for (auto& end : ends_) end();
        ends_.clear();
    }

  private:
    std::vector<std::function<void()>> ends_;
};

}  // namespace engine
