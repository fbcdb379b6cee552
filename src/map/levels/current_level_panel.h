// The start panel of the current level, which comes after all panels that open by themselves, and the map's button for
// that level.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"
#include "shell/popups/panel_turn.h"

namespace engine {
class Label;
}

class AutoOpenLevelPanel : public First<AutoOpenLevelPanel>, public IBasePanelOpenConditionInterface {
  public:
    bool IsOpenCallOnce = false;  // has opened a start panel that is still to close
    double NextCheck = 0;         // game time before which nothing opens
    Ref<Node> autoLevelButton;
    Ref<Label> CurrentLevelText;
    int CurrentSelectedLevel = 0;
    std::function<void()> action;           // opens the start panel of that level
    std::function<void()> opensBonusRound;  // while the map shows the rounds: in place of any level
    Ref<Picture> image;
    std::vector<std::string> buttonSprites;  // for an open, a hard and an extra-shift level
    PanelCloseCall panelCloseCall;
    bool isAutopOpen = false;

    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void PanelCloseCallback();  // a level's start panel has closed
    void OpenLevelPanel();
    struct KeyLevel {
        int restaurant = -1, level = -1;
        bool operator==(const KeyLevel&) const = default;
    };
    KeyLevel GetCurrentKeyLevel() const;
    void SetCurrentLevelText(int level);
    void PlayCurrentSelectedLevel();
    void EnableAutoLevelButton(bool shown);

    void onStart() override;

  private:
    Subscriptions listening_;
};
