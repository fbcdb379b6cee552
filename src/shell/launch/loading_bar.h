// The bar of a loading screen: it fills smoothly, and tells its percentage.
#pragma once
#include "core/engine.h"
#include "platform/draw/draw.h"

namespace engine {
class Label;
}

class LoadingBar : public Component {
  public:
    Ref<Picture> ProgressFill;
    Ref<Label> ProgressFillText;
    RoutineHandle setValCo;

    void SetLoadingPercentage(float target, float rate);  // by so much a second
    void SetProgress(float value);

  private:
    Routine fill(float target, float rate);
};
