// Hints in menus: the screen darkens, a copy of one button or icon stands out with a pressing hand on it, and a tap
// ends the hint. A sequence shows several of them in turn, once for each player:
//     auto& hints = popup.attach<SequentialHintController>();
//     hints.HintName = "AchievementsHint";
//     hints.HintObjects = {{.obj = firstRow}, {.obj = claimButton, .WantCircle = true}};
//     hints.ActivateHint(.5f);
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"

namespace engine {
class Graphic;
}

struct HintClass {
    Ref<Node> obj;
    bool IsCompulsory = false;  // a tap on the darkness doesn't end it
    bool WantCircle = false;
    Vec2 CircleScale{1, 1};
};

class CommonHintController : public Single<CommonHintController> {
  public:
    Ref<Node> HintCanvas;
    Ref<Graphic> HintBlackBG;
    std::string HandAnimationName = "HandPress";
    bool IsHintActivate = false, IsCompulsory = false;
    Ref<Node> generatedClone, skipClone;

    void HintActivate(const HintClass& hint, std::function<void()> closed);
    void CloseHint();  // counts once for each hint
    void PointDownClick();
    void SkipButton(bool show);  // it ends only the hint that is shown
    void BlackBgActivate(bool on);

  private:
    void fadedOut();
    std::function<void()> closeCall;
    bool isClicked = false;
};

class SequentialHintController : public Component {
  public:
    std::string HintName;  // saved as true once all were shown
    std::vector<HintClass> HintObjects;
    bool IsResetEveryTime = false;
    bool IsLast = false;
    Signal<> HintCompletedEvent;

    void ActivateHint(float delay);
    bool IsHintCompleted() const;
    void ActivateHintIndex(int index, int count);

  private:
    Routine beginAfter(float delay);
};
