// What is shown before a level begins. Not there yet.
#pragma once
#include "core/engine.h"

class FoodHintCanvasScript : public Component {
  public:
    static inline Ref<FoodHintCanvasScript> instance;
};
