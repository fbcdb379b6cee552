// Lessons for the player. A lesson is a list of steps with conditions for its start, and is played once; each scene has
// a queue that plays those that are due one after another. Others ask the queue before they open something themselves.
// The lessons are data, see lesson_files.h.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/under_way.h"
#include "kitchen/lessons/view_data.h"

class TutorialStep : public Component {
  public:
    std::string stepAnalyticsID;
    std::function<void()> onComplete;  // set for as long as the step runs

    Ref<Node> nextThing;  // that the step after this one asks for

    virtual Node* thing() const { return nullptr; }  // that it asks for
    virtual bool isDone() const { return false; }    // the player is where it would lead
    virtual void StartStep(std::function<void()> done) { onComplete = std::move(done); }
    virtual void OnStepComplete();  // counts once, however often it is called
    virtual void OnStepSkipped() { OnStepComplete(); }
    // Gives back whatever the step holds, however it ends.
    virtual void release() { stopRoutines(); }

  protected:
    void giveUp(const std::string& missing);  // what it is to point at isn't there: the lesson is left out
};

class BaseTutorialCondition : public Component {
  public:
    virtual bool IsConditionPassed() { return false; }
};

class Tutorial : public Component {
  public:
    std::string prefsKey;                   // saved as 0 once it is played
    bool isMarkSaveOnTutorialLoad = false;  // counts as played from its start
    int levelNo = 0;                        // the level being played; elsewhere the highest one unlocked
    bool isConditionOverride = false;       // at any level
    bool isPlayEveryTime = false;           // whatever the tests say
    std::vector<Ref<BaseTutorialCondition>> tutorialConditions;
    std::vector<Ref<TutorialStep>> steps;
    Signal<> OnSkipBtnClick, _OnTutorialStart;
    Signal<> _OnSkipBtnClick;  // as it was at the start
    int currentStepIndex = 0;

    virtual bool CanStartTutorial();
    virtual void OnTutorialPlayed();
    virtual bool GetLevelPassConditionResult() { return isConditionOverride || GetSceneCondition(); }
    virtual bool CanStart();  // it hasn't been played
    virtual void OnComplete();
    virtual void OnSkip();

    void StartTutorial(std::function<void()> over);  // by the manager
    bool isRunning() const { return bool(onComplete); }
    TutorialStep& step() const { return *steps[size_t(currentStepIndex)]; }
    void StartCurrentStep();
    void leaveStep();  // which can be started again
    void breakOff();   // without a word to the manager, and not played
    bool AreTutorialConditionsPassed();
    bool GetSceneCondition() const;

  private:
    void OnStepComplete();
    std::function<void()> onComplete;
};

class TutorialManager : public Single<TutorialManager> {
  public:
    static inline Signal<> onTutorialStart;
    std::vector<Ref<Tutorial>> currentTutorial;  // the first one runs or is next
    std::vector<TutorialViewData> nonCumpulsoryTutorial;
    static inline bool& tutorialRunning = UnderWay::lesson;

    void Init(const std::vector<Ref<Tutorial>>& tutorials);  // queues those that are due
    void AddEventsTutorial(Tutorial& tutorial);              // if it is due and no other one is queued
    bool IsTutorialAvailable() const { return !currentTutorial.empty(); }
    void StartTutorial();
    void StartTutorial(std::function<void()> actionToCallOnOver);  // called when the queue has run empty
    void AddNonCumpulsoryHint(TutorialViewData hint) { nonCumpulsoryTutorial.push_back(std::move(hint)); }
    void leaveOutRunning();  // it stays unplayed, and the queue goes on
    void giveWay();          // to the popup that has opened over what the lesson points at

    void onWake() override;
    void onLateFrame() override;
    void onDestroy() override;

  private:
    Tutorial* running() const;
    void OnTutorialOver();
    void interrupt();
    void PlayNonCumpulsoryTutorial();
    void OnNonCompulsaryTutorialOver();
    std::function<void()> actionToCallOnAllTutorialOver;
    Subscriptions listening_;
};
