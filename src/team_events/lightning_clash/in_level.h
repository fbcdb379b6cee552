// A running duel in the level: the two meet before the first customer, while time stands still, and the results show
// how the win has moved the rope.
#pragma once
#include "core/engine.h"

namespace engine {
class Animator;
}

class LightningClash_GamePlayStartPanel : public Component {
  public:
    Ref<Animator> animator;

    void Click();  // or the end of its entrance
    void onEnable() override;
    void onDisable() override;

  private:
    bool IsClicked = false;
};

class LightningClash_LevelCompletePanel : public Single<LightningClash_LevelCompletePanel> {
  public:
    bool IsActivate = false;  // it stands on the results, in the place of the makers' other games

    void UpdateScoreAtLevelComplete();
    void onStart() override;

  private:
    Routine introduce();
};

void buildDuelEntrance(Node& screen);
Node& addDuelScores(Node& canvas, float ropeBefore);  // fades in
