// The steps of lessons that only tell something: they wait for a tap anywhere, or leave a hint for later. The others
// are in kitchen_steps.h, button_steps.h and customer_steps.h.
#pragma once
#include "kitchen/lessons/tutorial.h"

class TutorialStepWithView : public TutorialStep {
  public:
    TutorialViewData viewData;
    Signal<> onStepComplete;  // after the next step has started

    Node* thing() const override { return viewData.transformCircleTarget.get(); }
    void StartStep(std::function<void()> done) override;
    void OnStepComplete() override;

  protected:
    virtual void begin() { showView(); }
    void showView();
    void lightLatestOrder();  // with the second circle, if that is shown
    std::function<void()> actionCircleClick;
};

class WaitForTapStep : public TutorialStepWithView {
  public:
    float waitForInput = 0;  // seconds in which taps don't count

  protected:
    void begin() override;

  private:
    Routine waitForTap();
};

class WaitForTapStepCustomer : public WaitForTapStep {
    void begin() override;
};

class WaitForTapStepEnableObject : public WaitForTapStep {
  public:
    Ref<Node> objectToEnable;  // is there for as long as the step
    void release() override;

  private:
    void begin() override;
};

class WaitForTapStepWithInitialWait : public WaitForTapStep {
  public:
    float initialWaitTime = 0;

  private:
    void begin() override { run(beginLater()); }
    Routine beginLater();
};

// The circle lies on the pause button.
class PauseBtnClickStep : public TutorialStepWithView {
    void begin() override;
};

// Its hint is shown after the last lesson of the queue.
class NonCumpulsoryClick : public TutorialStep {
  public:
    TutorialViewData viewData;
    void StartStep(std::function<void()> done) override;
};

// A hint that any tap ends, and that leaves the player free meanwhile.
class NonCumpulsoryClickWithEvent : public TutorialStepWithView {
  public:
    float waitAtStart = 1;
    Signal<> event;

  private:
    void begin() override;
    Routine showLater();
    void AfterComplete() { OnStepComplete(); }
};
