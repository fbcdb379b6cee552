// The season passes on the map: one with a free row, one that always pays only its buyers, and one that changes with
// the seasons. They share a button, which unfolds into a small one for each, and one panel.
#pragma once
#include <vector>

#include "events/season_pass/pass_controller.h"
#include "events/start_check.h"

class SeasonPassUIPanel;

// One pass in the unfolded group.
struct SeasonPassMainButtonUI {
    Ref<SeasonPassController> controller;
    Ref<Node> button, notificationParent;
};

class SeasonPassButtonHolder : public StartCheckOf<SeasonPassButtonHolder> {
  public:
    Ref<Node> eventButtonGroup;
    std::vector<SeasonPassMainButtonUI> buttons;

    void OnClick();  // unfolds the group for two seconds, or folds it
    void SetUI();

    bool IsEventAvailable() override { return CheckIsUnlockedAt(); }
    void eventPlaced() override;
    void InitEventUIButton() override;
    void openEvent() override { OnClick(); }
    bool hasClaim() override;

  private:
    void buildGroup();
    void fold();
    void openFromNews();
    ProgressBar progress_;
    RoutineHandle folding_;
};

class SeasonPassControllerHandler : public Single<SeasonPassControllerHandler> {  // none below the passes' level
  public:
    SeasonPassDataContainerSO seasonPassDataContainerSO;
    Ref<SeasonPassController> defaultSeasonPassController, changableSeasonPassController;
    std::vector<Ref<SeasonPassController>> controllers;  // the named ones
    PanelCloseCall turn;  // among the panels that open by themselves: kept through tabs and purchase

    static SeasonPassController* GetDefaultController();  // none without a handler
    std::vector<Ref<SeasonPassController>> GetAllController() const;
    void InitializeAllController();
    SeasonPassUIPanel& panel();  // made when it is first wanted

    static constexpr float IdleMaxTimeDuration = .4f;  // seconds between two changes of the tab
    bool IsClickable() const { return realTime() >= idleUntil_; }
    void TabSwitching() { idleUntil_ = realTime() + IdleMaxTimeDuration; }

  private:
    void queueWhatIsNew();
    void ResetLevelCompleteTempProgress();
    Ref<SeasonPassUIPanel> panel_;
    double idleUntil_ = 0;
};
