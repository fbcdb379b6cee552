// What opens by itself when the level map has loaded: offers, news, events, and last the start panel of the current
// level, one after another. Whoever has something to show adds itself to the queue, is told when its turn has come, and
// hands the turn back when it closes. Three at most come before the level's own; the others ask again at the next
// visit, so a panel notes that it has been shown when it opens, not when it joins.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/time/date_time.h"
#include "platform/draw/draw.h"

class Tutorial;
namespace engine {
class Label;
}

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

class UiPanelOpener : public Component {
  public:
    static inline Ref<UiPanelOpener> Instance;
    std::vector<Ref<Tutorial>> tutorials;
    // Who gives way when too many want to open: requests first, then news, the latest first.
    enum class Urgency { request, news, cannotWait };
    static constexpr int mostBeforeLevel = 3;
    struct Entry {
        Ref<Component> owner;  // the panel itself
        IBasePanelOpenConditionInterface* panel;
        Urgency urgency;
    };
    std::vector<Entry> basePanelOpenConditionInterfaces;  // the queue; the first one is open or next
    Signal<> panelOpenChecker;                            // panels that wait for it add themselves
    bool isPanelOpenConditionChecked = false, isCallonce = false;
    double NextCheck = 0;  // game time before which a turn can't be handed back

    bool IsAutoOpenRunning() const { return !basePanelOpenConditionInterfaces.empty(); }
    bool IsAutoOpenDone() const { return !IsAutoOpenRunning(); }

    void InsertInQueue(IBasePanelOpenConditionInterface* panel, Urgency urgency = Urgency::news);
    void InsertInQueue(IBasePanelOpenConditionInterface* panel, bool force);  // one that cannot wait, or none
    void StartCheckingPanelsCondition();
    void ShowAutoOpenPanels();
    void CloseAllPanels();
    void ShowAnyOffer();

    void onWake() override;
    void onStart() override;
    void onDestroy() override;

  private:
    void CallOnce();
    Routine initialPanels();
    void AddPanelsInAutoOpen();
    void addOwnPanels();
    Routine open();
    Routine showWhatIsNew();
    void CheckForTutorials();
    void InitializePanels();
    void postponeSurplus();
    void openFirst();

    Listening mapLoaded_ = 0;
    bool itemsArrived_ = false;
};

// The base of every event's main popup.
class EventBasePanelInitialzer : public Component, public IBasePanelOpenConditionInterface {
  public:
    PanelCloseCall panelCloseCall;
    DateTime eventTime;  // when it was opened last
    bool isPanelOpen = false, isAdded = false;

    bool IsPanelOpen() const { return isPanelOpen; }
    void InitialPanelOpenCall(std::function<void()> closeCallback) override {
        panelCloseCall = std::move(closeCallback);
    }
    virtual std::string GetEventCode() const = 0;              // for analytics
    virtual void AddEventInAutoOpen();                         // joins the next check
    virtual bool canWaitForNextVisit() const { return true; }  // not with something that it can show only now
    void OpenPanel();
    void ClosePanel();
    void CallAnalyticLogEvent_OnRewardClaim(const std::string& reward);

    void onQuit() override { stopRoutines(); }
};

// One side tab of an event's panel.
enum class SidePanels { MainPanel, Booster, Gem };

// The queue's last entry: the start panel of the current level. It also moves the map's current-level button.
class AutoOpenLevelPanel : public Component, public IBasePanelOpenConditionInterface {
  public:
    static inline Ref<AutoOpenLevelPanel> instance;
    bool IsOpenCallOnce = false;  // has opened a start panel that is still to close
    double NextCheck = 0;         // game time before which nothing opens
    Ref<Node> autoLevelButton;
    Ref<Label> CurrentLevelText;
    int CurrentSelectedLevel = 0;
    std::function<void()> action;  // opens the start panel of that level
    Ref<Picture> image;
    std::vector<std::string> buttonSprites;  // for an open, a hard and an extra-shift level
    PanelCloseCall panelCloseCall;
    bool isAutopOpen = false;

    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void PanelCloseCallback();  // a level's start panel has closed
    void OpenLevelPanel();
    void ShortcutMenu_OpenLevelPanel();
    struct KeyLevel {
        int restaurant = -1, level = -1;
        bool operator==(const KeyLevel&) const = default;
    };
    KeyLevel GetCurrentKeyLevel() const;
    void SetCurrentLevelText(int level);
    void PlayCurrentSelectedLevel();
    void EnableAutoLevelButton(bool shown);

    void onWake() override;
    void onStart() override;
    void onDestroy() override;

  private:
    Listening panelClosed_ = 0;
};
