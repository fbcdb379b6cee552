// Keeps a figure on a screen or popup alive: it picks one of its moves by chance. A figure can also carry a pointing
// hand, and one that stands on the camera lets food cook at once for as long as it is there.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

namespace engine {
class Animator;
}

class MaskAnimationHandle : public Component {
  public:
    enum ThisAnimationState { Idle, Idle_EB, Random1, Random2, Random3, Random4, Random5, Sad };  // as its clips
    Ref<Node> CharacterNormal, CharacterFlipped;  // facing either way; it moves while one of them is shown
    ThisAnimationState CurrentState = Idle;

    void PlayRandomAnimation();
    void PlayIdleAnimation() { play(Idle); }
    void PlaySadAnimation() { play(Sad); }
    void PlayRandomAnimationSelect();
    void DisableBlueCircle();

    void onWake() override;
    void onEnable() override;
    void onDestroy() override { cookAtOnce(false); }

  private:
    void play(ThisAnimationState state);
    void cookAtOnce(bool on) const;
};

// Those of these names below a figure.
void hideParts(Node& figure, const std::vector<std::string>& parts);
void hideBackgroundCircle(Node& figure);

// The chef, with a MaskAnimationHandle; her feet are at the node's place.
Node& addChef(Node& parent, Vec2 feet, float scale);
