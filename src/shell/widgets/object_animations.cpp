#include "shell/widgets/object_animations.h"

void ObjectsPopInUIAnimation::OnResetOnlyPopInAnimation(const std::vector<Ref<Node>>& objects) {
    for (auto& object : objects) {
        tween::stopAll(*object);
        object->setScale(0);
    }
}

void ObjectsPopInUIAnimation::OnPlayOnlyPopInAnimation(const std::vector<Ref<Node>>& objects,
                                                       std::function<void()> over) {
    Sequence all = sequence();
    float at = 0;
    for (auto& object : objects) {
        all.insert(at, tween::scale(*object, maxScale, objectAnimationInTime));
        all.insert(at + objectAnimationInTime, tween::scale(*object, normalScale, objectAnimationInTime));
        at += delayBetweenTwoObjects;
    }
    all.with(node()).done(std::move(over));
}

void ImageFadeInAnimation::OnPlayImageFadeAnimation(Graphic& image, float from, float to, float seconds,
                                                    std::function<void()> over) {
    image.color.a = from;
    tween::stopAll(image.node());
    tween::fade(image.node(), to, seconds < 0 ? fadeInTime : seconds).done(std::move(over));
}

void ItemAnimationScript::onFrame() {
    progress_ += gameDelta() * speed;
    if (progress_ >= 1 && !useLoop) return setEnabled(false);
    if (progress_ >= 1) progress_ = 0;
    node().setScale({lerp(startSize.x, endSize.x, std::clamp(xCurve.at(progress_), 0.f, 1.f)),
                     lerp(startSize.y, endSize.y, std::clamp(yCurve.at(progress_), 0.f, 1.f))});
}
