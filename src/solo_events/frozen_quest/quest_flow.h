// The frozen quest on the map: its button and its news, and the order of its panels. The offer leads to the
// matchmaking, that to the board and its tutorial, and the board of a won quest to the prize. When something waits for
// the player, all of this is one turn among the panels that open by themselves.
#pragma once
#include "events/start_check.h"
#include "solo_events/frozen_quest/quest.h"
#include "solo_events/parts/event_popup.h"

class FrozenQuestMainPopupUI;

class FrozenQuestEventStartCheck : public StartCheckOf<FrozenQuestEventStartCheck> {
  public:
    Ref<FrozenQuestEvent> quest;
    bool IsEventIsActive = false;  // at some time since the map has opened

    void CheckEventIsActive();
    bool IsEventAvailable() override { return IsEventIsActive; }
    void InitEventUIButton() override;
    void openEvent() override;
    bool hasClaim() override { return quest->hasPrizeWaiting(); }
    void onStart() override;

  private:
    bool canShowEvent() const { return quest->IsEventUnlockedAndActive() || quest->hasPrizeWaiting(); }
    void SetStatus();
    void showState();
    Routine countDown();
    RoutineHandle countdown_;
};

class FrozenQuestController : public Single<FrozenQuestController> {
  public:
    static FrozenQuestEvent& quest() { return *FrozenQuestEventStartCheck::instance->quest; }
    Ref<FrozenQuestMainPopupUI> board;
    Ref<EventPopup> infoPopup, matchmakingPanel, resultPanel;
    PanelCloseCall turn;

    bool CheckForAnimationPlay() const;  // something waits to be shown
    void OnButtonClick_Play();
    void OnCheckForNewMatchmaking();
    void OnMainLevelPanelVisited();
    void stateChanged();

    void onWake() override;

  private:
    void closeInfo();
    void continueToBoard();
    void collect();

    // --- quest_panels_view.cpp
    void showInfo(bool canPlay);
    Routine playMatchmaking();
    Routine playResult();
    RoutineHandle show_;  // one of these two, during which no tap counts
};
