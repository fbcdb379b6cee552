// The steps of lessons that ask for a tap in the kitchen. During a lesson the kitchen takes no taps: a step switches on
// the one thing that it points at, and off again when that is done.
#pragma once
#include <map>
#include <string>

#include "kitchen/lessons/steps.h"
#include "kitchen/stations/heat_fryer.h"

class InputButton;
class NonAutoItemScript;

// Lays a dish on the station's first plate.
class AutoItemInPlate : public TutorialStep {
  public:
    Ref<NonAutoItemScript> nonAutoItemScript;
    std::string animationName, itemCode;
    void StartStep(std::function<void()> done) override;
};

class ItemClicked : public TutorialStepWithView {
  public:
    Ref<InputButton> inputButton;
    Node* thing() const override;
    void release() override;

  protected:
    void begin() override;
    bool pointAtThing();  // false: the lesson is left out

  private:
    Subscriptions listening_;
};

// Waits with the hand until the food is done, which is soon, and doesn't let it burn.
class TimerItemClicked : public ItemClicked {
  public:
    Ref<Node> timerHolder;  // the thing itself unless set

  protected:
    virtual Routine waitForFood();

  private:
    void begin() override;
    Routine askWhenDone();
};

// The same for a fryer with a heat bar, once that is in some state.
class TimerItemClickPMBtn : public TimerItemClicked {
  public:
    Ref<NonAutoFryerController> nonAutoFryerControllerHolder;
    NonAutoFryerController::FryerState stateWantToCkeck{};

  private:
    Routine waitForFood() override;
};

// The quick taps that throw food away.
class ItemClickedTwice : public TutorialStepWithView {
  public:
    Ref<InputButton> inputButton;
    void SetInputButton(InputButton* button);
    void release() override;

  private:
    void begin() override;
    Routine holdLevel();
    Routine completeWithout(Ref<CookTimerScript> timer);
};

// Leads through the first dish that the customer at the counter has ordered, tap by tap, as the hint search finds them.
// It fits every kitchen that has recipes.
class CookTheOrder : public TutorialStepWithView {
  public:
    // Text keys by what is asked for: "begin", "wait", "plate", "add", "tend", "serve", "throw away". A thing may have
    // words of its own, as "tend PlusButton".
    std::map<std::string, std::string> says;
    void release() override;

  private:
    struct Advice {
        Ref<Node> thing;  // none: wait
        std::string kind;
        bool operator==(const Advice&) const = default;
    };
    void begin() override { run(lead()); }
    Routine lead();
    Advice advise(const std::string& dish) const;
    void show(const Advice& advice);
    const std::string& wordsFor(const Advice& advice);

    bool hasBegun_ = false;
};
