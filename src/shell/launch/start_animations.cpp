/*
 * Plays the level map's start animations one after another. The caller hands over a callback, each
 * animation's end asks for the next, and the callback runs when the run is over, at once if the
 * list is empty.
 */
#include "shell/launch/start_animations.h"

void LevelSceneStartAnimationPlayerSystem::onWake() {
    if (!instance) instance = this;
}

bool LevelSceneStartAnimationPlayerSystem::CanPlayAnimations() const {
    return std::ranges::any_of(levelSceneStartAnimations, [](auto& it) { return it && it->CheckForAnimationPlay(); });
}

void LevelSceneStartAnimationPlayerSystem::OnPlayLevelSceneStartAnimationSystem(std::function<void()> over) {
    actionToCallOnAllAnimationsOver = std::move(over);
    // One before the first, because PlayNextAnimation steps on before it looks.
    index = -1;
    PlayNextAnimation();
}

void LevelSceneStartAnimationPlayerSystem::PlayNextAnimation() {
    ++index;
    if (index < int(levelSceneStartAnimations.size()) && levelSceneStartAnimations[index]->CheckForAnimationPlay())
        levelSceneStartAnimations[index]->OnPlayAnimation([self = Ref(this)] {
            // The animation may end after this component is gone.
            if (self) self->PlayNextAnimation();
        });
    else
        OnAllAnimationsOver();
}

void LevelSceneStartAnimationPlayerSystem::OnAllAnimationsOver() {
    if (actionToCallOnAllAnimationsOver) actionToCallOnAllAnimationsOver();
}
