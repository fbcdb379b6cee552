// What a panel needs to open by itself: it is called when its turn has come in the queue (auto_open_queue.h), and hands
// the turn back when it closes.
#pragma once
#include <functional>
#include <utility>

class IBasePanelOpenConditionInterface {
  public:
    virtual ~IBasePanelOpenConditionInterface() = default;
    // Opens the panel now. Keep `closeCallback` in a PanelCloseCall and call that when the panel closes.
    virtual void InitialPanelOpenCall(std::function<void()> closeCallback) = 0;
};

// The queue's close callback in the hands of a panel. Calling it hands the turn back: once, however often it is called,
// and never so soon after the turn before that the queue would take no notice. A panel that is destroyed hands it back
// too.
class PanelCloseCall {
  public:
    PanelCloseCall() = default;
    ~PanelCloseCall() { (*this)(); }
    PanelCloseCall(const PanelCloseCall&) = delete;
    PanelCloseCall& operator=(const PanelCloseCall&) = delete;
    PanelCloseCall& operator=(std::function<void()> closeCallback) {
        call_ = std::move(closeCallback);
        return *this;
    }
    explicit operator bool() const { return bool(call_); }  // it is this panel's turn
    void operator()();
    std::function<void()> release() {
        return std::exchange(call_, nullptr);
    }  // for a panel that takes this one's place

  private:
    std::function<void()> call_;
};
