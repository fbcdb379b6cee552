// The leaderboard behind the trophy on the map: teams or players, of the world or of the player's country.
#pragma once
#include <vector>

#include "shell/popups/popup.h"
#include "social/tab_buttons.h"

class PanelRopePackButtonController;

class LeaderBoardNewPopupController : public Single<LeaderBoardNewPopupController, PopOpenCloseAnim> {
  public:
    enum Board { teams, players };
    TabButtons Topbar1Btns;
    TabButtons Topbar2Btns[2];  // of each board: the world, the country
    Ref<PanelRopePackButtonController> panelRopePackButtonController;
    int CurrentActivateBlock = -1;
    bool isActive = false;

    void OpenPopup();
    void ClosePopup();
    void Topbar1BtnClick(int index);
    void Topbar2BtnClick(int index);

    void onWake() override;
    void onFocus(bool focused) override;

  private:
    Routine WaitForOn();
    RoutineHandle WaitForLeaderBoardCoroutine;
    Subscriptions wanted_;
};
