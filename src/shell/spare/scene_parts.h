// Parts that the launch and the level map could have: a row of animations, a tip in another place, a margin beside the
// screen's cut-outs. No scene has them.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "shell/launch/start_animations.h"
#include "shell/launch/tips.h"

namespace engine {
class Label;
}

class LevelSceneStartAnimationPlayerSystem : public First<LevelSceneStartAnimationPlayerSystem> {
  public:
    std::vector<Ref<BaseLevelSceneStartAnimation>> levelSceneStartAnimations;
    int index = 0;
    std::function<void()> actionToCallOnAllAnimationsOver;

    bool CanPlayAnimations() const;
    void OnPlayLevelSceneStartAnimationSystem(std::function<void()> over);
    void PlayNextAnimation();  // the first one with nothing to play ends the row
    void OnAllAnimationsOver();
};

// A label that shows such a tip by itself.
class TipTextChanger : public Component {
  public:
    Ref<Label> TipText;
    std::vector<TipsClass> tipsClass = readTips();
    TypesForTip currentTipType = TypesForTip::MainScreen;
    std::string GetTipsLevelWise() const;
    void TipChange();
    // Squashes the label to `scale` and lets it spring back.
    void ClickEffect(Vec2 scale, float seconds, float secondsBack, Ease ease);

    void onStart() override { TipChange(); }

  private:
    Sequence click_;
};

// Scenes may carry one; nothing asks it anything.
class SceneLoadInformer : public Component {
  public:
    int callEventFor = 0;
};

struct ScreenNotch {
    static inline Rect safeArea;              // as Screen::safeArea
    static inline Vec2 MinAnchor, MaxAnchor;  // its corners as shares of the screen
    static inline bool IsCalculated = false;
    static void CalculateScreenPositionForNotch();
};

// Keeps its node between the cut-outs at the screen's left and right.
class NotchSolution : public Component {
  public:
    void ResetScreen();
    void onWake() override;
    void onStart() override { ResetScreen(); }
};
