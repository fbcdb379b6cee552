// The one overlay through which lessons speak: darkness with a circle of light, a hand, the chef with a few words, and
// a button to skip. It outlives the scenes, shows what a step hands it, and decides nothing.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "kitchen/lessons/view_data.h"

class PointingHand;
namespace engine {
class Label;
}

inline constexpr int raisedButtonOrder = 6003;  // of a button that a step lifts over the darkness

// Covers the screen but for a few holes: with darkness that fades into each, or unseen, to keep the finger off.
class Curtain : public Component {
  public:
    explicit Curtain(bool dark) : dark_(dark) {}
    bool catchesTouch = true;
    void open(const std::vector<Rect>& holes);  // one that meets an earlier one is cut, or left out

  private:
    bool dark_;
    std::vector<Ref<Node>> pieces_, rims_;
};

class TutorialView : public Component {
  public:
    static inline Signal<bool> onCircleButtonEnable;  // a frame after the circle has come
    static inline Signal<> OnSkipBtnPossChange;
    static inline Ref<TutorialView> instance;
    static TutorialView* shared() { return instance.get(); }  // none where the game runs without its shell

    Ref<Curtain> imageRayCastBlocker, imageBg;
    Ref<Node> goMsg, goChef, goTapToContinue, goScreen, goCircle, goCircleRing, goSecondaryCircle, goSkipBtn;
    Ref<Label> textMsgLocalize;
    Ref<PointingHand> goHand;
    float animTime = .6f;  // the words pop up in half of it
    Curve scaleCurve{{{0, 0}, {.6f, 1.08f}, {1, 1}}};
    TutorialViewData data;

    void ShowView(TutorialViewData shown, std::function<void()> circleAction);
    void HideView() { node().setActive(false); }
    void SetView(TutorialViewData shown);
    void SetSkipClickAction(std::function<void()> action) { skipClick = std::move(action); }
    void SetScreenClickAction(std::function<void()> action) { screenClick = std::move(action); }
    void OnCircleClick();
    void OnSkipClick();
    void OnScreenClick();
    Rect messageArea() const;  // with the chef
    void keepSkipOffButtons();

    void onWake() override { initialGoSkipPoss = goSkipBtn->position(); }
    void onFrame() override;
    void onLateFrame() override { followTargets(); }

  private:
    void ResetSkipButtonPosition(bool left);
    void showMessage();
    Routine enableCircle();
    void followTargets();
    void keepMessageOff(const std::vector<Rect>& asked);

    std::function<void()> actionClick, screenClick, skipClick;
    Vec2 initialGoSkipPoss;
    std::vector<Rect> keptClear_;  // at the beginning of the step
    Rect lit_{{}, {100, 100}};     // the circle's last target
    int shownIn_ = 0;              // the frame
    bool tapBegan_ = false;        // in the circle, and the finger is still down
};
