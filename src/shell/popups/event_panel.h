// The base of every event's main popup: it joins the queue of panels that open by themselves, and tells analytics how
// long it was open.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "core/time/date_time.h"
#include "shell/popups/panel_turn.h"

class EventBasePanelInitialzer : public Component, public IBasePanelOpenConditionInterface {
  public:
    PanelCloseCall panelCloseCall;
    DateTime eventTime;  // when it was opened last
    bool isPanelOpen = false, isAdded = false;
    static inline Ref<EventBasePanelInitialzer> newest;  // the last one that has opened

    bool IsPanelOpen() const { return isPanelOpen; }
    void InitialPanelOpenCall(std::function<void()> closeCallback) override {
        panelCloseCall = std::move(closeCallback);
    }
    virtual std::string GetEventCode() const = 0;              // for analytics
    virtual void AddEventInAutoOpen();                         // joins the next check
    virtual bool canWaitForNextVisit() const { return true; }  // not with something that it can show only now
    void OpenPanel();
    void ClosePanel();
    virtual void showAnew() {}  // while it is open, when another device has changed the save or the run is over
    void CallAnalyticLogEvent_OnRewardClaim(const std::string& reward);

    void onQuit() override { stopRoutines(); }

  private:
    Subscriptions elsewhere_;
};

// One side tab of an event's panel.
enum class SidePanels { MainPanel, Booster, Gem };
