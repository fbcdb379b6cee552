// On a button that costs something. It takes no tap in its first moment, nor just after its price has changed: a finger
// that comes down then was meant for what stood there before, perhaps for something free.
#pragma once
#include "platform/scene/scene.h"

namespace engine {

class Price : public Component {
  public:
    void changed() { since_ = realTime(); }
    static bool isNew(const Node& button);
    void onEnable() override { changed(); }

  private:
    double since_ = 0;
};

}  // namespace engine
