// The steps of lessons that ask for a button of the interface. The real button is lifted over the darkness and does
// what it always does. While a step waits for it to come, the interface takes no touches.
#pragma once
#include <string>

#include "kitchen/lessons/steps.h"

class UpgradeItemHandler;

class StepUIButtonClick : public TutorialStepWithView {
  public:
    Ref<Node> inputButton;
    Ref<Node> sameButton;    // another that does the same, and will do; often none
    std::string buttonName;  // in its place: looked for when the wait is over
    float waitAtStart = 1;   // seconds
    Signal<> event;          // before the wait
    Node* thing() const override { return inputButton.get(); }
    void release() override;

  protected:
    void begin() override { run(raiseLater()); }
    virtual Routine prepare();  // while touches are off
    virtual Signal<>* pressOf(Node& button) const;
    void AddListener();
    void RemoveListener();

  private:
    Routine raiseLater();
    void raise(Node& button);
    struct Raised {
        Ref<Node> button;
        Listening press;
        std::optional<int> ownOrder;
    };
    std::vector<Raised> raised_;
};

// For a thing with a ButtonClickEvent.
class StepUIButtonClickEvent : public StepUIButtonClick {
    Signal<>* pressOf(Node& button) const override;
};

class StepUILevelButtonClick : public StepUIButtonClick {
  public:
    int levelIndex = 1;  // in the shown restaurant, from 1
    bool isDone() const override;

  private:
    void begin() override;
};

// A tile of the upgrade screen.
class StepUpgradeItemClick : public StepUIButtonClick {
  public:
    std::string ItemID;

  private:
    void begin() override;
};

// The suggestion beside a level's start popup.
class StepSideUpgradeItemClick : public StepUIButtonClick {
  public:
    std::string ItemID;
    bool wantToResetAtStart = false;
    Ref<UpgradeItemHandler> ItemHandler;

  private:
    void begin() override;
    Routine prepare() override;
    void suggestItem();
};
