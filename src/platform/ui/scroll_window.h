// Through which a scrolled content is seen. What goes on beyond an end fades there, instead of being cut off.
#pragma once
#include "platform/draw/draw.h"

namespace engine {

class ScrollWindow : public Component {
  public:
    float pinnedAbove = 0, pinnedBelow = 0;  // so much of its ends lies under something pinned there, and isn't shown
    void onShow(Appearance& look) override;
};

}  // namespace engine
