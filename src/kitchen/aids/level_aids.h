// What helps the player in a level: the hand that shows the next tap, the icons of the boosters that run, the lesson
// about burning. Not there yet.
#pragma once
#include "core/engine.h"

class InputButton;

class GameplayHintIndicator : public Component {
  public:
    static inline Ref<GameplayHintIndicator> instance;
    virtual void OnGameStart() = 0;
};

class BoosterHandler : public Component {
  public:
    static inline Ref<BoosterHandler> instance;
    virtual void OnBoosterInitialize(bool showChildren, bool checkBoosterRush) = 0;
    virtual void ShowChildObject(bool shown) = 0;
};

class FoodBurnTutorial : public Component {
  public:
    static inline Ref<FoodBurnTutorial> instance;
    bool isFoodBurnHintRunning = false;
    static bool IsFoodBurnHintAvailable() { return false; }
    void StartFoodBurnTutorial(InputButton* /*burnt*/) {}
};
