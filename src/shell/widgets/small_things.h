// Components that each do one small thing to their own node.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

// Shows one picture after another, over and over.
class FramesScript : public Component {
  public:
    Ref<Picture> ImageComponent;
    float Speed = .1f;  // seconds a frame
    std::vector<std::string> Framesss;
    void onEnable() override { run(play()); }

  private:
    Routine play();
    size_t i = 0;
};

class RotatorZ : public Component {
  public:
    void onFrame() override { node().setRotation(node().rotation() + .5f); }
};
