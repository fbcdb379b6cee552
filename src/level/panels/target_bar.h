// How much of the level's target the player has reached, for panels that ask what to do about the rest.
#pragma once
#include "core/engine.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

class TargetBar : public Component {
  public:
    TargetBar(Picture& icon, Picture& fill, Label& text) : icon_(icon), fill_(fill), text_(text) {}
    void onEnable() override;  // with the panel

  private:
    Ref<Picture> icon_, fill_;
    Ref<Label> text_;
};

Node& addTargetBar(Node& panel, Vec2 at, bool withNumbers = true);
