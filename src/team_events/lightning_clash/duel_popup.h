// The duel on the map: the two pull at a rope from which the prize hangs. One button finds an opponent, leads to the
// level, or takes the result; closing the popup does the same as the last two.
#pragma once
#include "events/start_check.h"
#include "team_events/lightning_clash/duel.h"

class ContestPopup;
class ProfilePictureController;

class LightningClashStartCheck : public StartCheckOf<LightningClashStartCheck> {
  public:
    void InitEventUIButton() override;
    void openEvent() override;
    void OnEventFinished() override;
    bool hasClaim() override;
    void showClock();  // on the button: the duel's while one runs, else the event's

  private:
    bool isOpen() const;  // for a new duel, or for one that outlasts the event
    Routine countDuelDown();
    RoutineHandle clock_;
};

class LightningClash_PlayerAreaPopup : public Single<LightningClash_PlayerAreaPopup> {
  public:
    void OpenPlayerAreaPopup();
    void PlayBtnClick();
    void ClosePlayerAreaPopup();
    void closeOffer();  // of a duel that nobody has begun
    void onWake() override;

  private:
    void SetEventState();
    void addView(Node& panel);
    void addTugOfWar(Node& arena);
    void claimPrize();
    void close();
    Routine OpponentProfileChanger();

    Ref<ContestPopup> popup_;
    Ref<ProfilePictureController> OpponentProfilePic;
    Ref<Node> searchingOpponent, OpponentName, PlayBtn;
    RoutineHandle search_;
    float rope_ = .5f;  // where it was shown last
    bool claiming_ = false;
    bool isNews_ = false;  // another device has played since the player opened it
    Subscriptions elsewhere_;
};

inline constexpr Vec2 duelSize{900, 540};
