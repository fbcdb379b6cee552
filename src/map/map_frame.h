// The buttons and bars around the level map. Not there yet.
#pragma once
#include "core/engine.h"

class MainUIHolder : public Component {
  public:
    static inline Ref<MainUIHolder> instance;
    Ref<Node> RightSideMenu;
};
