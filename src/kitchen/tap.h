// What every tappable thing of a kitchen shares: whether it takes taps now, whether it has been tapped, and how many
// quick taps throw a burnt item away, which the player chooses on the pause panel.
#pragma once
#include "core/engine.h"

class PopOpenCloseAnim;
namespace engine {
class Button;
class Frame;
class Label;
}  // namespace engine

class InputButton : public Component {
  public:
    bool isInteractable = false;  // from the start of the level on, see InputManager
    bool isItemClicked = false;   // tutorials clear it and wait for it
    std::function<void()> itemDoubleClickedAction;

    void SetIntrectable(bool state) { isInteractable = state; }
    void SetIsItemClicked(bool value) { isItemClicked = value; }
    bool GetIsItemClicked() const { return isItemClicked; }
    void ItemClickedOnce() { isItemClicked = true; }
    void SetMultipleClickAction(std::function<void()> action) { itemDoubleClickedAction = std::move(action); }
    void MultipleClicked();  // quick taps have thrown its burnt item away

    void onEnable() override;
    void onDisable() override;

  private:
    Subscriptions listening_;
};

// Lets all tappable things of the kitchen take taps, or none. What is switched off meanwhile keeps what it had.
class InputManager : public First<InputManager> {
  public:
    static inline Signal<bool> onSetInputButtonState;
    static void RaiseOnSetInputButtonState(bool state) { onSetInputButtonState(state); }
    void onWake() override;
};

// How many quick taps throw food away: 2 or 3.
class MoveToDustbinTouchMode : public First<MoveToDustbinTouchMode> {
  public:
    static inline int TouchCount = 2;
    static constexpr float NextTouchTime = .5f;  // seconds from one release to the next in which taps count as quick
    static void Load();                          // the player's choice

    Ref<PopOpenCloseAnim> panel;
    Ref<Frame> doubleTouchBackImg, tripleTouchBackImg;  // the two choices
    Ref<Node> doubleTouchRightTickObj, tripleTouchRightTickObj;
    Ref<Button> pausePanelCounter;
    Ref<Label> pausePanelWords;

    void OpenPanel();
    void ClosePanel();
    void OnDoubleTouch_ButtonClicked() { choose(2); }
    void OnTripleTouch_ButtonClicked() { choose(3); }
    void UpdateMode();

    void onStart() override;

  private:
    void choose(int taps);
};

// Counts the quick taps on a thing.
class QuickTaps {
  public:
    explicit QuickTaps(float longest = MoveToDustbinTouchMode::NextTouchTime) : longest_(longest) {}
    bool complete(int wanted = MoveToDustbinTouchMode::TouchCount);  // for each release: true with the last one wanted

  private:
    float longest_;  // seconds from one release to the next
    int count_ = 0;
    double last_ = 0;
};

// For the pause panel: a button that shows the count and opens the choice.
// Its popup lives in `home`, which stays when the pause panel makes way.
Node& addDustbinTouchMode(Node& pausePanel, Vec2 at, Node& home);
