// Parts that popups and notices could have: an animator that closes them, a button for a moment, a cover for the world
// behind them. None has them.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"
#include "shell/notices/time_guard.h"
#include "shell/popups/event_panel.h"

class ThemeChanger;
namespace engine {
class Animator;
class Button;
class Label;
class TouchArea;
}  // namespace engine

// For a popup whose closing is a state of its animator.
class AnimPopTurnOffEvent : public Component {
  public:
    std::string CloseSound;
    Ref<Animator> PanelPop;
    void closeAnimPop();
    void TurnOffObject() { node().setActive(false); }
};

// One button that pops up at a place and goes again.
class WildCardButtonScript : public Component {
  public:
    Ref<Button> Btn;
    Ref<Label> BtnText;
    void AddClickEvent(std::function<void()> click, const std::string& textKey);
    void OnClick();
};

class WildcardButtonController : public Single<WildcardButtonController> {
  public:
    std::string ViewButtonPrefab;  // a template's path
    Ref<WildCardButtonScript> cloneView;
    void ShowUserActionPopup(std::function<void()> click, Node& place, const std::string& textKey);

  private:
    Sequence showing_;
};

// Catches touches of the world behind a popup.
class MyBGBlackPanel : public Single<MyBGBlackPanel> {
  public:
    Ref<TouchArea> CurrentCollider;
    void ShowPanel();
    void HidePanel();
    static void RemoveInstance() { Instance = nullptr; }

    void onDestroy() override { RemoveInstance(); }
};

class UICanvasController : public Single<UICanvasController> {
  public:
};

template <class T>
struct PanelDatas {
    SidePanels panel{};
    T controller{};
    Ref<Graphic> GlowImg;
    Ref<Label> ButtonText;
    Ref<Node> Notification;
    std::vector<Ref<ThemeChanger>> themeChangers;
    bool Is(SidePanels tab) const { return panel == tab; }
};

// For who has looked at the clock by other means.
class TimeMismatchPopUpCallHandler : public Component {
  public:
    void OnClockTimeMismatchResult(bool mismatched) {
        if (mismatched && TimeMismatchPopUpUI::Instance) TimeMismatchPopUpUI::Instance->OnOpenPopup();
    }
};

// Hears from the store how a purchase went. Its rewards are banked elsewhere, so it has nothing to do.
class RewardGiver : public Component {
  public:
    std::vector<RewardDataType> totalRewards;
    void SuccessPurchase() {}
    void FailPurchase() {}
};
