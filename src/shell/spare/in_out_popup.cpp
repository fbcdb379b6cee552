/*
 * Runs a popup's scale, and for a main popup the darkness behind it, along curves. AnimateIn and
 * AnimateOut both go through animate, which swaps nothing but the direction, time and curves.
 * ClosePanel works on a main popup only: it starts its parts on their way out, one a frame, then
 * leaves itself and switches its node off.
 */
#include "shell/spare/in_out_popup.h"

void PopUpInOutAnimation::onEnable() {
    if (!animateOnEnable) return;
    if (isMainPop) backgroundBlackImage->node().setActive(true);
    AnimateIn();
}
void PopUpInOutAnimation::onDisable() {
    if (isMainPop && backgroundBlackImage) backgroundBlackImage->node().setActive(false);
}

void PopUpInOutAnimation::AnimateIn(std::function<void()> over) {
    animate(poUpStartScale, popUpEndScale, inSpeed, popUpAnimatonInCurve, bgAnimatonInCurve, std::move(over));
}
void PopUpInOutAnimation::AnimateOut(bool deactivateSelf, std::function<void()> over) {
    // On an inactive node nothing runs, and `over` is not called either.
    if (!node().active()) return;
    animate(popUpEndScale, poUpStartScale, outSpeed, popUpAnimatonOutCurve, bgAnimatonOutCurve,
            [this, deactivateSelf, over = std::move(over)] {
                // The callback comes first, while the node is still active.
                if (over) over();
                if (deactivateSelf) node().setActive(false);
            });
}

void PopUpInOutAnimation::animate(Vec2 from, Vec2 to, float seconds, const Curve& size, const Curve& darkness,
                                  std::function<void()> over) {
    // The tween carries this component as its id, so a new animation replaces a running one and
    // the two don't both write the scale.
    tween::stopAll(this);
    isAnimating = true;
    auto show = [this, from, to, size, darkness](float progress) {
        // The curves are clamped, so one that overshoots stops at the end scale. For the darkness,
        // a curve value of .5 with the default colour gives an alpha of .75 * .5 = .375.
        node().setScale(lerp(from, to, std::clamp(size.at(progress), 0.f, 1.f)));
        if (isMainPop)
            backgroundBlackImage->color = bgColor.withAlpha(bgColor.a * std::clamp(darkness.at(progress), 0.f, 1.f));
    };
    // Sets the first state at once, without waiting for the tween's first step.
    show(0);
    tween::value(0, 1, seconds, show)
        .ease(Ease::linear)
        .real()
        .with(node())
        .id(this)
        .done([this, over = std::move(over)] {
            // Cleared before the callback, so that an animation started from there keeps its own
            // flag.
            isAnimating = false;
            if (over) over();
        });
}

void PopUpInOutAnimation::ClosePanel() {
    if (isMainPop) run(close());
}
Routine PopUpInOutAnimation::close() {
    // From the last part to the first, a frame apart. They stay active themselves, and nothing
    // waits for them to finish.
    for (size_t i = SubChilds.size(); i-- > 0;) {
        if (SubChilds[i]) SubChilds[i]->AnimateOut(false);
        co_await nextFrame();
    }
    AnimateOut(true);
}
