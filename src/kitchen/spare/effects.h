// Small helpers for effects and figures, which their clips call: they switch an effect off, mark a wrong tap, or hide
// parts of a puppet. None keeps anything of the game, and no clip calls them.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "level/customers/customer.h"

namespace engine {
class Particles;
}

class EffectDestroyer : public Component {
  public:
    void Destroythis();
    void EffectDestroy() { node().setActive(false); }
    Routine CandyTutorialSet();
};

// Ends the display of what was bought.
class DestoryEffect : public Component {
  public:
    Routine DestoryEffects();
};

class ClickWrongParticle : public First<ClickWrongParticle> {
  public:
    Ref<Particles> WrongParticle1, WrongParticle2;
    void PlayWrongParticleOnBlock(float x, float y, bool alsoSecond);
};

class DisableSkeletonParts : public Component {
  public:
    std::vector<std::string> slotsNames;
    void onStart() override;
};

// Hides the circle behind a figure.
class CharacterBGMask : public Component {
  public:
    void DisableBlueCircle();
    void onStart() override { DisableBlueCircle(); }
};

// Plays a customer's moves on a figure that is no customer.
class SpineCharacterClone : public First<SpineCharacterClone> {
  public:
    using ThisAnimationState = CustomerMaster::ThisAnimationState;
    ThisAnimationState anim = CustomerMaster::Idle;  // its lasting mood

    void PlayAnimationWalk() { play("Walk", CustomerMaster::Walk); }
    void PlayAnimationIdle() { play("Idle", CustomerMaster::Idle); }
    void PlayAnimationSad() { play("Sad", CustomerMaster::Sad); }
    void PlayAnimationAngry();
    void PlayAnimationWalk2() { play("Walk", anim); }
    void PlayAllItemServed() { play("WhenAllItemServed", anim); }

  private:
    void play(const char* clip, ThisAnimationState mood);
};

struct BurnedSmoke : Component {};  // marks the smoke of burnt food

struct AllowPlayerJump : Component {
    bool isAllowPlayerJump = true;
};
