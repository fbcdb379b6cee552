/*
 * Switches effects off at once or after a wait, restarts the marks of a wrong tap at a new place
 * and passes moves on to a figure's animator. The pieces share no state and don't call each other.
 * The timed ones are coroutines that wait in real seconds.
 */
#include "kitchen/spare/effects.h"

#include "core/services/debug_log.h"
#include "kitchen/aids/figure_animation.h"
#include "platform/draw/draw.h"
#include "platform/scene/clip.h"
#include "shop/paying/cart.h"

void EffectDestroyer::Destroythis() {
    DebugClass::DebugNormalMessage(" name is " + node().name);
    // An effect of this name stays on here, but CandyTutorialSet calls EffectDestroy itself and so
    // passes by this test.
    if (node().name != "Effect of CandyUnlock") EffectDestroy();
}

Routine EffectDestroyer::CandyTutorialSet() {
    // Read before the wait, so the half is taken from the size at the start.
    const Vec2 scale = node().scale();
    co_await realSeconds(1.5f);
    node().setScale(scale / 2);
    EffectDestroy();
}

Routine DestoryEffect::DestoryEffects() {
    co_await realSeconds(.8f);
    if (auto* animator = node().below<Animator>()) animator->play("TastyIdle");
    co_await realSeconds(.3f);
    if (auto* display = node().above<OfferPurchaseEffect>()) display->node().destroy();
}

void ClickWrongParticle::PlayWrongParticleOnBlock(float x, float y, bool alsoSecond) {
    auto restart = [&](Particles& effect) {
        // Every part is stopped before the move and played after it, so that the effect begins
        // anew at the tapped place.
        for (auto* part : effect.node().allBelow<Particles>()) part->stop();
        effect.node().setWorldPosition({x, y});
        for (auto* part : effect.node().allBelow<Particles>()) part->play();
    };
    restart(*WrongParticle1);
    if (alsoSecond) restart(*WrongParticle2);
}

void DisableSkeletonParts::onStart() { hideParts(node(), slotsNames); }
void CharacterBGMask::DisableBlueCircle() { hideBackgroundCircle(node()); }

void SpineCharacterClone::play(const char* clip, ThisAnimationState mood) {
    anim = mood;
    node().needBelow<Animator>().blendTo(clip);
}

void SpineCharacterClone::PlayAnimationAngry() {
    // The animator may be switched off, and the other moves don't switch it on. Passing anim back
    // keeps the lasting mood.
    node().needBelow<Animator>().setEnabled(true);
    play("Angry", anim);
}
