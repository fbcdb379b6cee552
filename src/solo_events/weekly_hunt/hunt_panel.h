// The weekly hunt on the map: a treasure map on which a young hunter follows a trail past three gifts, below the seven
// days of the week. Its button shows what is hunted today, in a ring that fills. At midnight the next hunt begins.
#pragma once
#include <array>

#include "events/start_check.h"
#include "shell/popups/event_panel.h"
#include "solo_events/parts/event_popup.h"

class WeeklyEventStartCheck : public StartCheckOf<WeeklyEventStartCheck> {
  public:
    Ref<Picture> Filler;

    bool IsEventAvailable() override;
    void eventPlaced() override;
    void InitEventUIButton() override {}
    void TerminateEvent() override;
    void OnEventFinished() override;
    void openEvent() override;
    bool hasClaim() override;
};

struct HuntView {
    struct Box {
        Ref<Picture> picture;
        Ref<Node> rays, tick;
        Tween pulse;
    };
    std::array<Box, 3> boxes;
    Ref<Picture> ProgressFillerImage;
    Ref<Node> MovingTargetObject;
    Ref<Label> MovingTargetText, TimerText;
    Ref<Button> CollectButton, ContinueButton;

    void placeHunter(float share, int count);
    void setWalking(bool walking);
    void showBox(int gift, bool collected, bool waits);
};

class WeaklyChallengesController : public Single<WeaklyChallengesController, EventBasePanelInitialzer> {
  public:
    Ref<EventPopup> popup;
    HuntView view;
    bool IsPreviousRewardAvailable = false;

    void InitializePanel();
    Routine beginNextDay();
    bool IsRewardIsAvailable() const;

    void OpenWeeklyHuntPanel();
    void CloseWeeklyHuntPanel();  // a gift that waits comes first
    void GiveGiftOnClaimClick();
    void ShowInfoOfRewardOnClick(int gift);
    void ShowOpenRewardDetails(int gift);
    void LoadHuntHintOn_i_ButtonPress();
    void TestCollectHunt();

    void showAnew() override { showGifts(), walk(); }
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "WHunt"; }
    void onWake() override;
    void onStart() override { InitializePanel(); }

  private:
    void InitUI();
    void show();
    void addView();
    void showGifts();
    void walk();
    void GiveGiftOfSelectedBox(int gift);

    bool isGiving_ = false;
};
