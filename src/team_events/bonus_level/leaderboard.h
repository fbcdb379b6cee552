// The board of the bonus level's competition, and the panel that introduces it once a week. The board opens from the
// rank button of the bonus view, from the news, and by itself to tell that a week is over.
#pragma once
#include "core/time/event_schedule.h"
#include "events/start_check.h"
#include "shell/popups/panel_turn.h"
#include "team_events/bonus_level/competition.h"

class ContestPopup;

class BonusLevelEventStartCheck : public StartCheckOf<BonusLevelEventStartCheck> {
  public:
    bool IsEventAvailable() override;  // after the last level, and to pay
    void openEvent() override;
    bool hasClaim() override;
    bool isLive() const { return EventSchedule::IsEventActive(eventTimer->EventName); }
};

class BonusLevel_LeaderBoardController : public Single<BonusLevel_LeaderBoardController>,
                                         public IBasePanelOpenConditionInterface {
  public:
    bool isOpen() const;
    void OpenPopup();
    void ClosePopup();  // claims what is owed
    void OnClaimButtonClick();
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;

    void onWake() override;
    void onStart() override;

  private:
    Routine OpenPopupIE();
    void show();
    void showAnew();
    void addBoard(Node& panel, const std::vector<BonusLevelUser>& before);
    void close();
    void TestAdd2Score();

    Ref<ContestPopup> popOpenCloseAnim;
    RoutineHandle opening_;
    PanelCloseCall panelCloseCall;
    Subscriptions elsewhere_;
    bool claiming_ = false;
};

class BonusLevelStartPanel : public Component, public IBasePanelOpenConditionInterface {
  public:
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void EnterButton_Clicked();
    void onWake() override;

  private:
    Ref<ContestPopup> popOpenCloseAnim;
    PanelCloseCall panelCloseCall;
};
