// Keeps players who move their device's clock from collecting early. A timed claim on the map hands its action to the
// guard, which runs it or shows what is wrong with the clock. The guard also feeds the trusted clock, and closes its
// popup when the player comes back with a clock that is right.
#pragma once
#include <functional>

#include "core/engine.h"

class IN_OUT_Pop;
namespace engine {
class Label;
}

class TimeCheck : public First<TimeCheck> {
  public:
    bool isCheckMismatchOnApplicationResume = true;

    void CheckForTimeMismatchAndOpenPopUpIfMismatch(const std::function<void()>& action);
    bool IsClockTimeMismatch() const;
    void LoadServerTimeData();

    void onWake() override;
    void onEnable() override;
    void onDisable() override;
    void onFocus(bool focused) override;

  private:
    Subscriptions listening_;
};

class TimeMismatchPopUpUI : public First<TimeMismatchPopUpUI> {
  public:
    Ref<IN_OUT_Pop> popUpDetector;
    Ref<Label> serverTimeText, deviceTimeText;  // for testers

    void OnOpenPopup();
    void OnClosePopUp();
    void SetPopUp(bool shown);
    void OnClosePopUpAndCheckForTimeMismatch();  // the close button: comes back while the clock is wrong
    void CheckForTimeMismatchResult(bool mismatched);
    void OnButtonClick_Ok() { OpenAndroidSetting(); }
    void OpenAndroidSetting();
    void SetTimeReasonsText();

    void onWake() override;

  private:
    Subscriptions listening_;
    RoutineHandle watching_;
};

// While one of them is shown: a clock is often set right without leaving the game.
Routine closeWhenClockIsRight(std::function<bool()> isShown, std::function<void()> close);

// What both popups about a wrong clock say; returns the panel.
Node& addClockNotice(Node& parent, std::function<void()> openSettings, std::function<void()> close);
// Testers also see both clocks.
void showClocks(Label& server, Label& device);
