// Rewards for minutes of active play in one run of the game, at the marks of assets/rewards/play_time.json. Closing the
// panel pays all that is reached and lets the play clock begin anew; what a run has left unclaimed comes at the next.
#pragma once
#include <optional>
#include <vector>

#include "core/state/reward_lists.h"
#include "rewards/parts/reward_panel.h"

enum class RewardStatus { None, Claimed, ReadyToClaim };

struct PlayTimeMark {
    int minutes = 0;
    Rewards rewards;
    static const std::vector<PlayTimeMark>& all();
};

class PlayTimeRewardController : public Single<PlayTimeRewardController, RewardPanel> {
  public:
    static constexpr int unlockLevel = 1;
    static constexpr const char* streakKey = "PlayTimeStreak";     // the highest mark ever claimed, by its index
    static constexpr const char* leftOverKey = "PlayTimePending";  // what the run before has left: "1,2,"

    static bool PlayTimeRewardUnlocked();
    static int TimeSinceStart();  // the play clock, in seconds
    static RewardStatus statusOf(int index);
    static bool CheckNotification();
    static std::optional<int> nextMark();   // the first that is neither reached nor claimed
    static std::optional<int> milestone();  // the first unclaimed one at a whole hour
    static int streakMinutes();

    void claimMark(int index, Node& from);
    void ClosePanel() override;
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;  // pays what was left, if anything

    void onStart() override;

  private:
    void addView(Node& screen) override;
    void opened() override;
    bool GivePendingRewards(const std::vector<int>& indices, std::function<void()> mark, std::function<void()> shown);

    bool isClaimingReward = false;
};
