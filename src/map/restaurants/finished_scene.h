// The restaurant that has just been finished, lit and festive in its land, with its guests before it. When the player
// goes on, they set out for the next one, which opens.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class FinishedScene : public Component {
  public:
    static FinishedScene& add(Node& parent, int restaurant);
    void openNext(int restaurant);  // takes a second and a half

  private:
    std::vector<Ref<Node>> guests_;
};
