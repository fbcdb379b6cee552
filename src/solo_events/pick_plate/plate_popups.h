// The ways into and out of the game of plates: the entry with the day's free run, the choice after a spoiled dish, the
// question on leaving, and the basket to claim.
#pragma once
#include "events/start_check.h"
#include "solo_events/parts/event_popup.h"

class PickPlateEventStartCheck : public StartCheckOf<PickPlateEventStartCheck> {
  public:
    void InitEventUIButton() override;
    void openEvent() override;
    bool hasClaim() override;
};

// Each of the four has one popup.
template <class Self>
class PlatePopup : public Single<Self> {
  public:
    Ref<EventPopup> popup;
    void onWake() override {
        popup = EventPopup::add(this->node(), "PlatePopup", [this] { leave(); });
    }
    virtual void leave() { popup->close(); }  // the cross and the back key
};

class PickPlateEventFreePlayController : public PlatePopup<PickPlateEventFreePlayController> {
  public:
    static bool IsFreePlay();  // once a day of the player's calendar
    static TimeSpan untilFreePlay();

    void OpenFreePlayPopup();
    void FreeButtonClick();
    void PurchaseButtonClick(const Node& button);

  private:
    enum class Game { free, paid, none };  // what the next one costs; none once the event is over
    static Game nextGame();
    void addOffer(Node& offer, Game game);
    void beginRun();
};

class PickPlateEvent_GameOverController : public PlatePopup<PickPlateEvent_GameOverController> {
  public:
    int OverCounter = 0;            // continues in this run
    bool isAlreadyWatched = false;  // one of them may be an advertisement
    int DiamondCount() const;

    void OpenGameOverPopup();
    void GiveUpButtonClick();
    void PlayonDiamondButton(const Node& button);
    void PlayOnWatchAdButton();
    void leave() override {}  // the basket is too much to lose by a slip of the finger

  private:
    void playOn();
};

class PickPlateEvent_ExitPopupController : public PlatePopup<PickPlateEvent_ExitPopupController> {
  public:
    void OpenExitPopup(bool hasRewards);
    void ExitAndClaimClick();
};

class PickPlatEvent_WinController : public PlatePopup<PickPlatEvent_WinController> {
  public:
    void OpenGameWinPopup();
    void ClaimRewardClick();
    void leave() override { ClaimRewardClick(); }

  private:
    void addView(bool bigWin);
    void closeAll();
    Ref<Button> ClaimButton;
    Ref<Node> shownRewards_;
};
