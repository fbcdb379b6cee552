// Flies a coin along a curve, with a burst where it lands.
#pragma once
#include <functional>

#include "core/engine.h"
#include "platform/draw.h"

class ItemMover : public Component {
  public:
    static inline Ref<ItemMover> instance;
    Ref<Node> coin;
    Ref<Particles> hitParticle;

    void MoveItem(Vec2 startPos, Vec2 targetPos, std::function<void()> endCall, float duration, float startScale,
                  float endScale, Ease ease);
    void onWake() override {
        if (!instance) instance = this;
    }
};
