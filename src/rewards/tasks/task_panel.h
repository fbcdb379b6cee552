// The panel with the day's three tasks. Each pays a small reward; the third opens a chest, and a gift box follows it. A
// task that isn't done can be swapped: once a day for diamonds, after that for an advertisement.
#pragma once
#include <vector>

#include "rewards/daily_tasks.h"
#include "rewards/parts/reward_panel.h"

// One task's row. It only shows: the panel pays and swaps.
class AchivementButtonPrefab : public Component {
  public:
    const DailyTask* task = nullptr;
    Ref<Button> Claim;
    Ref<Node> reward;
    bool isSwapping = false;

    void InitTask();
    void turnTo(const DailyTask& next);  // fades out, and comes back with it
};

class DailyTaskMaster : public Single<DailyTaskMaster, RewardPanel> {
  public:
    static constexpr int swapPrice = 5;  // diamonds

    DailyTaskMaster() : Single({.autoOpenKey = "LastAutoOpenDay_DailyTask", .showsBalances = true}) {}
    static bool IsAnyRewardClaimable();
    void ClosePanel() override;  // claims one finished task instead, if there is one

    void ClaimMe(AchivementButtonPrefab& row);
    void RefreshMeByDiamonds(AchivementButtonPrefab& row, const Node& button);
    void RefressMe(AchivementButtonPrefab& row);  // for an advertisement

    void onStart() override;

  private:
    bool mayOpen() override { return DailyTasks::IsUnlocked(); }
    void addView(Node& screen) override;
    void opened() override;
    void closed() override;
    void showRows();
    void openChest();
    Routine watchTheDay();
    void followOtherDevices();
    void OpenGift();
    void showGiftBox();
    void RefreshTask(const DailyTask& task);

    Ref<Node> ParentHolder, chest;
    std::vector<Ref<AchivementButtonPrefab>> rows_;
    bool isChestOpening_ = false;
};
