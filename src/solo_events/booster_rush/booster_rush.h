// The booster rush on the map: a stage with three crowns, one for each free booster, and a bar that leads from one to
// the next. Who has earned a booster is reminded of it below the level's start panel.
#pragma once
#include <array>

#include "events/start_check.h"
#include "shell/popups/event_panel.h"
#include "solo_events/parts/event_popup.h"

namespace engine {
class Animator;
}

class BoosterRushEventStartCheck : public StartCheckOf<BoosterRushEventStartCheck> {
  public:
    bool IsEventAvailable() override;
    void openEvent() override;
};

class BoosterRushEventController : public Single<BoosterRushEventController, EventBasePanelInitialzer> {
  public:
    Ref<EventPopup> mainPanel;
    Ref<Picture> progressBar, progressBarInfo;
    Ref<Node> pointer;
    Ref<Label> progressText, progresssTextInfo, timerTxt;
    Ref<Animator> currentAnimation;
    struct Prize {
        Ref<Group> crown;  // grey while it is out of reach
        Ref<Node> rays, tick;
    };
    std::array<Prize, 3> prizes;
    int currentIndex = 0;  // the crown that the player is after, from 1

    void OpenEventPanel();
    void CloseEventPanel();
    void OpenInfoPanel();
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "BR"; }
    void showAnew() override { UpdateProgressBar(false); }

    // --- For testers
    void OnTestButton_Clicked();
    void ClearDataKeyTest();
    void ResetEvent();

    void onWake() override;
    void onStart() override;

  private:
    void addView();
    void endBrokenStreak();
    void UpdateProgressBar(bool animate);
    void UpdatePointerStatus();
    void addProgressTo(HintInfo& hint);
};

class BoosterRushEventLevelPanelNotifier : public Single<BoosterRushEventLevelPanelNotifier> {
  public:
    Ref<Node> main, nativeParent;
    Ref<Animator> animator;
    Ref<Picture> crown;
    bool isPanelOpen = false;

    void OpenPanel();
    void ClosePanel();

    void onWake() override;

  private:
    Routine letOthersSpeak();
    RoutineHandle leaving_;
    Subscriptions listening_;
};

void buildBoosterRush(Node& node);
