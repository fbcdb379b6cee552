/*
 * Drives small animations, some by counting time in onFrame, others by tweens that call back when
 * they are over. ItemAnimation is started and stopped by its enabled state, and resting means
 * being reset. ColorAnimation has two ways to run, and its frame update stands back while the
 * tweened cycle runs. The menu folds its blocks in a sequence and changes its state only at the
 * end.
 */
#include "shell/spare/object_animations.h"

#include "core/services/debug_log.h"
#include "platform/scene/clip.h"

Vec2 ScaleCurves::sizeAt(float progress) const {
    return {lerp(startSize.x, endSize.x, std::clamp(xCurve.at(progress), 0.f, 1.f)),
            lerp(startSize.y, endSize.y, std::clamp(yCurve.at(progress), 0.f, 1.f))};
}

void ItemAnimation::onFrame() {
    progress_ += gameDelta() * speed;
    // Switching itself off leads through onDisable to Reset, so a finished run goes back to its
    // first size, or to 0 in ItemAnimationScript. At speed 2 that is after half a second.
    if (progress_ >= 1 && !useLoop) return setEnabled(false);
    if (progress_ >= 1) progress_ = 0;
    node().setScale(sizeAt(progress_));
}
void ItemAnimation::Reset() {
    progress_ = 0;
    node().setScale(sizeAt(0));
}
void ItemAnimationScript::Reset() {
    ItemAnimation::Reset();
    node().setScale(0);
}

void LevelSceneMenuAnimation::Menu_ButtonClicked() {
    // Presses during a fold are ignored.
    if (std::exchange(isAnimating, true)) return;
    // isMenuOpen still holds the old state: the item appears as an open menu starts to fold and
    // goes as a closed one starts to unfold.
    if (harvestItem) harvestItem->setActive(isMenuOpen);
    Animate(isMenuOpen ? Vec2{} : Vec2{1, 1}, [this] {
        isAnimating = false;
        isMenuOpen = !isMenuOpen;
    });
}

void LevelSceneMenuAnimation::Animate(Vec2 scale, std::function<void()> over) {
    auto shown = [](auto& block) { return block && block->active(); };
    // Only visible blocks share the time: with four of them and a speed of .1, each takes .025 s.
    // With none, nothing is divided.
    auto blocks = std::ranges::count_if(blockTransforms, shown);
    Sequence fold = sequence();
    for (auto& block : blockTransforms)
        if (shown(block)) fold.append(tween::scale(*block, scale, speed / float(blocks)));
    fold.with(node()).done(std::move(over));
}

void ColorAnimation::onStart() {
    if (colorsToAnimate.size() < 2) DebugClass::DebugErrorMessage("Plz Assign morethan a 2 colors to animate!!");
}

// Needs at least one colour; both callers make sure of that before they get here.
void ColorAnimation::next() { currentColor = (currentColor + 1) % colorsToAnimate.size(); }

void ColorAnimation::onFrame() {
    if (colorsToAnimate.empty() || cycle_.running()) return;
    const float step = std::clamp(colorLerpTime * frameSeconds, 0.f, 1.f);
    // Each step covers a share of what is left, so the fade slows down and never quite arrives.
    // way_ goes through the same steps from 0 and ends the colour above .9, which at the default
    // .1 takes about 23 seconds.
    image->color = lerp(image->color, colorsToAnimate[currentColor], step);
    way_ = lerp(way_, 1, step);
    if (way_ <= .9f) return;
    way_ = 0;
    next();
}

void ColorAnimation::StartAnim() {
    // Stops a cycle that is already running, so a second call doesn't leave two of them tinting
    // the image.
    cycle_.stop();
    cycle_ = tween::tint(image->node(), colorsToAnimate.at(currentColor), colorLerpTime).ease(Ease::sineOut).real();
    cycle_.done([this] {
        next();
        StartAnim();
    });
}

void AnimationEventCallback::onWake() {
    auto* animator = node().get<Animator>();
    // Without an Animator the signals can still be raised by calling the methods directly.
    if (!animator) return;
    animator->bind("OnAnimationCallbackOne", [this] { OnAnimationCallbackOne(); });
    animator->bind("OnAnimationCallbackTwo", [this] { OnAnimationCallbackTwo(); });
    animator->bind("OnAnimationCallbackThree", [this] { OnAnimationCallbackThree(); });
}
