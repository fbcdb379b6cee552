// The chef's fortune under keys of its own, and a lesson's step on the food rush's button. The event goes by its
// record, and no lesson has the step.
#pragma once
#include "kitchen/lessons/button_steps.h"
#include "solo_events/chef_fortune/fortune.h"

// The chef's fortune: the same figures under keys of their own.
struct StaticChefFortuneKeyVariables {
    static int GetCapCount();
    static void SetCapCount(int caps);
    static int GetChestCounter(SidePanels path);
    static void SetChestCounter(SidePanels path, int chests);
    static void IncreaseChestCounter(SidePanels path) { SetChestCounter(path, GetChestCounter(path) + 1); }
    static void SetBuyData(SidePanels path, bool bought);
    static void ResetEventData();
};

// A step of a lesson that has the player tap the rush's button.
class FoodRushBtnTutorial : public StepUIButtonClick {
  public:
    static void CheckForTutorial(Tutorial& lesson);
    void release() override;

  private:
    void begin() override;
};
