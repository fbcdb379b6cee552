// A gift for players who keep coming back: every second day for the first seven gifts, then after ever more weeks. It
// opens by itself, at most once in a run of the game. The gifts stand in assets/rewards/welcome_back.json.
#pragma once
#include "core/state/reward_lists.h"
#include "rewards/parts/reward_panel.h"

class WelcomeBackController : public Single<WelcomeBackController, RewardPanel> {
  public:
    static inline bool IsOpenOnce = false;
    static constexpr int MaxDays = 7, AfterFirstWelcomebackRewardDays = 7;

    static bool CheckWelcomePanelAppearance();  // the first question sets the timer
    static bool IsTimerExpired();
    static void SetTimer();
    static bool HasFirst7RewardsDays();
    static int ComebackDays();  // which gift is next, from 1
    static Rewards currentRewardDatas();

    void ClaimRewardClicked();
    void ClosePanel() override;  // nobody leaves without the gift

  private:
    bool mayOpen() override { return !IsOpenOnce && IsTimerExpired(); }
    void addView(Node& screen) override;
    void opened() override;
    void closed() override;

    Ref<Button> claimButton_;
};
