// The booster rush on the map: a stage with three crowns, one for each free booster, and a bar that leads from one to
// the next. Who has earned a booster is reminded of it below the level's start panel.
#pragma once
#include <array>

#include "events/start_check.h"
#include "shell/popups/auto_open_queue.h"

class PopOpenCloseAnim;
namespace engine {
class Animator;
}

class BoosterRushEventStartCheck : public StartCheckOf<BoosterRushEventStartCheck> {
  public:
    void InitEventUIButton() override;
    void openEvent() override;
};

class BoosterRushEventController : public EventBasePanelInitialzer {
  public:
    static inline Ref<BoosterRushEventController> instance;
    Ref<PopOpenCloseAnim> mainPanel;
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

    static float barShare(int wins);
    void OpenEventPanel();
    void CloseEventPanel();
    void OpenInfoPanel();
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "BR"; }

    // --- For testers
    void OnTestButton_Clicked();
    void ClearDataKeyTest();
    void ResetEvent();

    void onWake() override { instance = this; }
    void onStart() override;

  private:
    void endBrokenStreak();
    void UpdateProgressBar(bool animate);
    void UpdatePointerStatus();
    void addProgressTo(HintInfo& hint);
};

class BoosterRushEventLevelPanelNotifier : public Component {
  public:
    static inline Ref<BoosterRushEventLevelPanelNotifier> instance;
    Ref<Node> main, nativeParent;
    Ref<Animator> animator;
    Ref<Picture> crown;
    bool isPanelOpen = false;

    void OpenPanel();
    void ClosePanel();

    void onWake() override;
    void onDestroy() override;

  private:
    RoutineHandle leaving_;
    Listening opened_ = 0, closed_ = 0;
};

void buildBoosterRush(Node& node);
