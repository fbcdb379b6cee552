// The mystery box: each won level with a key opens one of its three locks, and the open box holds a timed booster.
#pragma once
#include "rewards/parts/reward_panel.h"

struct MysteryBoxStaticData {
    static constexpr const char* key = "MysteryBoxKeyCount";
    static constexpr int unlockLevel = 34, totalKeyStorageValue = 3;
    static inline int levelPlayCount = 0;  // levels begun in this run

    static bool MysteryBoxUnlocked();
    static int GetKeyCount();
    static bool isFull() { return MysteryBoxUnlocked() && GetKeyCount() >= totalKeyStorageValue; }
    static bool canBeFilled();  // there are keys enough left on the journey
    static bool isOffered();    // else only a film opens it
    static void AddLevelCounter();
    static void IncreaseCounter();  // a level with a key is won
    static void ResetKey();
};

class MysteryBoxHandler : public Single<MysteryBoxHandler, RewardPanel> {
  public:
    static inline bool IsOpenOnce = false;  // and not paid since

    MysteryBoxHandler() : Single({.guarded = false}) {}
    static RewardDataType GetReward();

    void ClosePanel() override;
    void CloseMysteryBoxOpenLevelPanel();
    void GiveReward() { open(false); }
    void WatchAdClaim();  // opens it without its keys

  private:
    bool mayOpen() override { return MysteryBoxStaticData::MysteryBoxUnlocked(); }
    void addView(Node& screen) override;
    void opened() override { IsOpenOnce = true; }
    void open(bool forAd);
    void springOpen();

    Ref<Node> box_;
    bool isOpening_ = false;
};
