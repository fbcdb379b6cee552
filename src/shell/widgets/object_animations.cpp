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
    fading_ = tween::fade(image.node(), to, seconds < 0 ? fadeInTime : seconds).done(std::move(over));
}
