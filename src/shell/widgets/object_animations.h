// Small animations that screens start by themselves: objects that pop in one after another, a picture that fades.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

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
    Tween GetRunningSequence() const { return fading_; }

  private:
    Tween fading_;
};
