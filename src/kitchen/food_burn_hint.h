// Shows a new player how burnt food is thrown away. Not there yet.
#pragma once
#include "core/engine.h"

class InputButton;

class FoodBurnTutorial : public Component {
  public:
    static inline Ref<FoodBurnTutorial> instance;
    static bool IsFoodBurnHintAvailable() { return false; }
    void StartFoodBurnTutorial(InputButton*) {}
};
