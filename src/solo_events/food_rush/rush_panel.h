// The food rush on the map: a food truck drives down a street, as far as the guests that were served take it, and at
// each of three stops people wait beside a chest. After the rush it stays for as long as a chest is left to collect.
#pragma once
#include <array>

#include "events/start_check.h"
#include "shell/popups/event_panel.h"
#include "solo_events/parts/event_popup.h"

namespace engine {
class Animator;
}

class FoodRushEventStartCheck : public StartCheckOf<FoodRushEventStartCheck> {
  public:
    bool IsEventAvailable() override;
    void eventPlaced() override;
    void InitEventUIButton() override;
    void OnEventFinished() override;
    void openEvent() override;
    bool hasClaim() override;
};

struct FoodRushView {
    static inline const std::vector<float> stopPlaces{.165f, .5f, 1};  // along the street
    struct Stop {
        Ref<Button> chest;
        Ref<Animator> lid;
        Ref<Node> rays, guests;
    };
    std::array<Stop, 3> stops;
    Ref<Picture> progressBar;
    Ref<Node> truck, btnPlay, btnFinished, btnCollect, CollectHandObj;
    Ref<Label> CurrentCountTxt, timerTxt, caption;

    void placeTruck(float share);
    void setDriving(bool driving);
    void cheer(size_t stop);
};

class FoodRushEventController : public Single<FoodRushEventController, EventBasePanelInitialzer> {
  public:
    Ref<EventPopup> mainPanel;
    FoodRushView view;

    void OpenEventPopUpIfClaimIsAvailable();
    void OpenEventPanel();
    void PlayBtnClick() { leave(playStep); }
    void CloseEventPanel() { leave(playStep + 1); }
    void GiveRewardForSpecificChest(int chest);  // or what it holds, while it is ahead
    void GiveRemainingRewards();                 // and closes
    void ShowHint();
    void showState();
    void addTestCustomers();

    void showAnew() override { showState(), drive(); }
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "FR"; }
    void onWake() override;

  private:
    void addView();
    void drive();
    void showCount(int guests);
    void grant(const std::vector<int>& chests, std::string granted, bool thenClose);
    static constexpr int playStep = 3;  // for analytics
    void leave(int funnelSubStep);
};
