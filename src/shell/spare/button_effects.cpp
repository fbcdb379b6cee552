/*
 * Animates the scale of nodes in answer to touches, clicks or their own appearance. The press and
 * release handlers decide whether a touch counts, then start a tween or sequence on the node or on
 * another one set in its place. Effects that can be triggered again stop the running movement
 * first, so that two tweens don't pull at one scale.
 */
#include "shell/spare/button_effects.h"

#include "core/text_sound/sound_manager.h"
#include "platform/scene/clip.h"

void NewButtonClickEffectScript::DirectPlayClickEffect() {
    struct Effect {
        Vec2 first, second;
        float step, settle;
    };
    // Indexed by ClickEffectType, so the rows must keep the order of the enum. The first row goes
    // to 1.1 by .85 in .12 seconds, to .85 by 1.2 in another .12, and settles at 1 in .15: .39
    // seconds in all.
    static constexpr Effect effects[] = {{{1.1f, .85f}, {.85f, 1.2f}, .12f, .15f},
                                         {{.8f, .8f}, {1.1f, 1.1f}, .11f, .15f},
                                         {{1.25f, .85f}, {.85f, 1.05f}, .13f, .2f},
                                         {{.85f, 1.1f}, {1.2f, .85f}, .12f, .15f}};
    const Effect& it = effects[ChoosenClickEffectType];
    Node& object = AnimatableObject ? *AnimatableObject : node();
    clickSequence_.stop();
    clickSequence_ = sequence()
                         .append(tween::scale(object, it.first, it.step))
                         .append(tween::scale(object, it.second, it.step))
                         .append(tween::scale(object, 1, it.settle));
    clickSequence_.real();
    playEffect(&SoundManager::CommonTap);
}
void NewButtonClickEffectScript::onPress(Vec2) {
    if (ChoosenDetectType == PointDown) DirectPlayClickEffect();
}
void NewButtonClickEffectScript::onRelease(Vec2) {
    if (ChoosenDetectType == Click && Input::clicks(node())) DirectPlayClickEffect();
}
void NewButtonClickEffectScript::onDisable() { clickSequence_.stop(); }

void ClickAnimation::onWake() {
    if (auto* button = node().get<Button>()) button->clicked.add([this] { DoClickAnimation(); });
}

void ClickAnimation::DoClickAnimation() {
    struct Step {
        float scale, seconds;
    };
    // One row for each of Sizes, in the same order. Size2 takes .1 + .05 + .2 = .35 seconds. Each
    // row ends at 1, so the button gets its normal size back.
    static const std::vector<Step> pulses[] = {{{.9f, .05f}, {1, .05f}},
                                               {{.95f, .1f}, {1.12f, .05f}, {1, .2f}},
                                               {{1.1f, .1f}, {.95f, .1f}, {1, .1f}},
                                               {{1.15f, .1f}, {.95f, .1f}, {1, .1f}},
                                               {{1.4f, .1f}, {.85f, .1f}, {1, .1f}}};
    tween::stopAll(node());
    Sequence pulse = sequence();
    for (auto& step : pulses[SelectSize]) pulse.append(tween::scale(node(), step.scale, step.seconds));
}

bool ButtonClickEffect::GetButtonStatus() const {
    auto* button = node().get<Button>();
    return button && button->interactable;
}
void ButtonClickEffect::onRelease(Vec2) {
    if (CheckIfMoveable()) Play();
}
// Play calls this twice, at the start with false and at the end with true; executeAfterAnimation
// lets just one of them through. Without an interactable Button the movement still plays, but
// onClicked stays silent.
void ButtonClickEffect::click(bool after) {
    if (execute && executeAfterAnimation == after && GetButtonStatus()) onClicked();
}

void ButtonClickEffect::Play() {
    if (!running() || (moving_.running() && !reanimateOnPress)) return;
    moving_.stop();
    if (playSound) playEffect(&SoundManager::LevelSelectionTap);
    Node& object = me ? *me : node();
    moving_ = tween::value(0, 1, speed, [this, &object](float progress) { object.setScale(sizeAt(progress)); });
    moving_.ease(Ease::linear).real().with(object).done([this] { click(true); });
    click(false);
}

void ButtonAnimation::AnimateNow() {
    tween::stopAll(node());
    node().setScale(actualScale);
    // The speed is a rate, so its inverse is the duration: 5 gives .2 seconds.
    tween::scale(node(), targetScale, 1 / speed).ease(animationCurve);
}

void ButtonScaleBig::onWake() {
    node().setScale(0);
    // A running clip could write the scale as well, so the Animator rests until the node has
    // grown.
    if (auto* animator = node().get<Animator>()) animator->setEnabled(false);
    tween::scale(node(), 1, .8f).ease(Ease::cubicOut).done([this] {
        if (auto* animator = node().get<Animator>()) animator->setEnabled(true);
        node().detach(*this);
    });
}

void ButtonScaleSmall::onStart() {
    tween::scale(node(), 0, .35f).ease(Ease::linear).real().done([this] { node().destroy(); });
}
