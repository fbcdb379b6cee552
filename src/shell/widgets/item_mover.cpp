#include "shell/widgets/item_mover.h"

void ItemMover::MoveItem(Vec2 startPos, Vec2 targetPos, std::function<void()> endCall, float duration, float startScale,
                         float endScale, Ease ease) {
    coin->setWorldPosition(startPos);
    coin->setScale(startScale);
    coin->setActive(true);
    const Vec2 bend = (startPos + targetPos) / 2 + Vec2{-2, 1.5f} * worldUnit;
    tween::scale(*coin, endScale, duration).ease(ease);
    tween::path(*coin, {bend, targetPos}, duration).ease(ease).done([this, endCall = std::move(endCall)] {
        if (endCall) endCall();
        hitParticle->node().setWorldPosition(coin->worldPosition());
        hitParticle->play();
        coin->setActive(false);
    });
}
