// What opens by itself when the level map has loaded: offers, news, events, and last the start panel of the current
// level, one after another. Whoever has something to show adds itself to the queue, is told when its turn has come, and
// hands the turn back when it closes. Three at most come before the level's own; the others ask again at the next
// visit, so a panel notes that it has been shown when it opens, not when it joins. Who has opened something before the
// first turn isn't called back from there, nor is anybody when the map was only made anew, as after a night: then only
// what can't wait opens, and who greets a player that has signed in.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/turns.h"
#include "shell/popups/panel_turn.h"

class UiPanelOpener : public First<UiPanelOpener> {
  public:
    // --- Entered by the features themselves. Events add theirs to panelOpenChecker while they run.
    static inline Turns<Routine()> lookups;            // to know whether they have something to show takes a while
    static inline Turns<void(UiPanelOpener&)> wishes;  // who has something to show joins the queue
    static inline Turns<void(UiPanelOpener&)> greetings;
    static inline Turns<Routine()> effects;       // on the map itself, before any panel
    static inline Turns<bool()> insteadOfPanels;  // true: the player is led elsewhere, and no panel opens

    // Who gives way when too many want to open: requests first, then news, the latest first, but nobody twice while
    // others haven't. What closes by itself isn't in anybody's way.
    enum class Urgency { request, news, cannotWait, closesItself };
    static constexpr int mostBeforeLevel = 3;
    struct Entry {
        Ref<Component> owner;  // the panel itself
        IBasePanelOpenConditionInterface* panel;
        Urgency urgency;
    };
    std::vector<Entry> basePanelOpenConditionInterfaces;  // the queue; the first one is open or next
    Ref<Component> inTurn;                                // the first one, once it has been told to open
    Signal<> panelOpenChecker;                            // panels that wait for it add themselves
    static inline std::set<std::string> waiting;          // names of those that were too late or too many
    bool isPanelOpenConditionChecked = false, isCallonce = false;
    bool opensBehindCurtain = false;  // the map starts with a panel, the list of restaurants
    double NextCheck = 0;             // game time before which a turn can't be handed back

    bool IsAutoOpenRunning() const { return !basePanelOpenConditionInterfaces.empty() && !isLedElsewhere_; }
    bool IsAutoOpenDone() const { return !IsAutoOpenRunning(); }

    void InsertInQueue(IBasePanelOpenConditionInterface* panel, Urgency urgency = Urgency::news);
    void InsertInQueue(IBasePanelOpenConditionInterface* panel, bool force);  // one that cannot wait, or none
    void seen(const Component& panel);  // the player has opened it before its turn: it has nothing left to show
    void comesLast(IBasePanelOpenConditionInterface& panel);  // always: the current level's
    int countBeforeLast() const;                              // of those that wait for the player
    void StartCheckingPanelsCondition();
    void ShowAutoOpenPanels();
    void CloseAllPanels();

    void onStart() override;

  private:
    void CallOnce();
    Routine initialPanels();
    void AddPanelsInAutoOpen();
    Routine open();
    Routine showWhatIsNew();
    Routine noticeOwnWay();
    void InitializePanels();
    void insertLast();
    void postponeSurplus();
    void askClock();
    void openFirst();

    Entry last_{};
    Subscriptions listening_;
    bool itemsArrived_ = false, wentOwnWay_ = false, isLedElsewhere_ = false;
};
