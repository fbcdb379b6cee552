// A plain offer of ten more seconds, for an advertisement or a stored chance. The game's levels make the richer one of
// level/panels/extra_chance.h; this is the template "Level/OutOfTime" for a scene that wants less.
#pragma once
#include "core/engine.h"

namespace engine {
class Label;
}

class OutOfTimePanel : public Single<OutOfTimePanel> {
  public:
    Ref<Node> Panel;
    Ref<Label> OutOfTimeMyChances;

    void Open();
    void WatchAdSuccess();
    void UseChanceSuccessOutOfTime();

  private:
    void goOn();
};
