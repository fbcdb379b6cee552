// What has to be seen before it is tapped: a button that costs something, or a panel that comes in the midst of other
// taps. In its first moment it takes none, nor just after a price has changed: a finger that comes down then was meant
// for what stood there before, perhaps for something free.
#pragma once
#include "platform/scene/scene.h"

namespace engine {

class SeenFirst : public Component {
  public:
    static bool isNew(const Node& button);  // or what it stands on
    void onEnable() override { since_ = realTime(); }

  protected:
    double since_ = 0;
};

class Price : public SeenFirst {
  public:
    void changed() { since_ = realTime(); }
};

}  // namespace engine
