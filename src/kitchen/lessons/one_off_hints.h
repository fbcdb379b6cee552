// Lessons that no level brings, but what the player does: the first burnt food, and a while of doing nothing on the
// map.
#pragma once
#include "core/engine.h"

class InputButton;
class Tutorial;

class FoodBurnTutorial : public Single<FoodBurnTutorial> {
  public:
    Ref<Tutorial> burnHint;              // its first step is an ItemClickedTwice
    bool isFoodBurnHintRunning = false;  // a won level waits for its end

    static bool IsFoodBurnHintAvailable();
    void StartFoodBurnTutorial(InputButton* burnt);

    void onStart() override;

  private:
    void handBack();
};

class IdleHintForPlayBtn : public Component {
  public:
    float timeAfterHintShow = 3;  // seconds
    Ref<Tutorial> tutorial;
    bool isTutorialStarted = false;  // and no touch since
    float currentTime = 0;           // left

    void ResetTimeOnClicks();
    void onStart() override;
    void onFrame() override;
};
