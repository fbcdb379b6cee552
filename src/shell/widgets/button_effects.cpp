/*
 * Plays short scale pulses on tapped things. NewButtonClickEffectScript is called directly and
 * adds a sound; ClickAnimation hooks itself to the button on its node, if there is one, and can
 * also be called. Both pick their pulse from a table by number and end at scale 1.
 */
#include "shell/widgets/button_effects.h"

#include "core/text_sound/sound_manager.h"

void NewButtonClickEffectScript::DirectPlayClickEffect() {
    struct Effect {
        Vec2 first, second;
        float step, settle;
    };
    // Type 0 goes to 1.1 x .85 and then .85 x 1.2 in .12 seconds each, and settles in .15: .39 in
    // all. The type must lie from 0 to 3.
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
void NewButtonClickEffectScript::onDisable() { clickSequence_.stop(); }

void ClickAnimation::onWake() {
    if (auto* button = node().get<Button>()) button->clicked.add([this] { DoClickAnimation(); });
}

void ClickAnimation::DoClickAnimation() {
    struct Step {
        float scale, seconds;
    };
    static const std::vector<Step> pulses[] = {{{.9f, .05f}, {1, .05f}},
                                               {{.95f, .1f}, {1.12f, .05f}, {1, .2f}},
                                               {{1.1f, .1f}, {.95f, .1f}, {1, .1f}},
                                               {{1.15f, .1f}, {.95f, .1f}, {1, .1f}},
                                               {{1.4f, .1f}, {.85f, .1f}, {1, .1f}}};
    // A quick second tap would otherwise leave two pulses pulling at the same scale.
    tween::stopAll(node());
    Sequence pulse = sequence();
    for (auto& step : pulses[SelectSize]) pulse.append(tween::scale(node(), step.scale, step.seconds));
}
