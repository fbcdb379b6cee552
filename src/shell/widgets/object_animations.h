// Small animations that screens start by themselves: objects that pop in one after another, a picture that fades, a
// pulse.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "platform/draw.h"

class ObjectsPopInUIAnimation : public Component {
  public:
    std::vector<Ref<Node>> objectLists;  // played when the caller names none
    float objectAnimationInTime = .4f, delayBetweenTwoObjects = .3f, maxScale = 1.1f, normalScale = 1;

    void OnResetOnlyPopInAnimation(const std::vector<Ref<Node>>& objects);  // out of sight
    void OnPlayOnlyPopInAnimation(const std::vector<Ref<Node>>& objects, std::function<void()> over = {});
    void OnPlayOnlyPopInAnimation(std::function<void()> over = {}) {
        OnPlayOnlyPopInAnimation(objectLists, std::move(over));
    }
    void OnPlayObjectsPopInAnimation(const std::vector<Ref<Node>>& objects, std::function<void()> over = {}) {
        OnResetOnlyPopInAnimation(objects);
        OnPlayOnlyPopInAnimation(objects, std::move(over));
    }
};

class ImageFadeInAnimation : public Component {
  public:
    float fadeInTime = .8f;  // where a caller gives none
    void OnPlayImageFadeAnimation(Graphic& image, float from, float to, float seconds = -1,
                                  std::function<void()> over = {});
};

// Scales its node along two curves whenever it is switched on.
class ItemAnimationScript : public Component {
  public:
    float speed = 1;  // rounds a second
    Vec2 startSize, endSize{1, 1};
    Curve xCurve, yCurve;
    bool useLoop = false;
    void Animate() { setEnabled(true); }
    void onEnable() override { progress_ = 0; }
    void onFrame() override;
    void onDisable() override { node().setScale(0); }

  private:
    float progress_ = 0;
};
