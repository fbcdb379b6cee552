// The frozen quest: a hundred players set out across the ice, and those who win seven levels in a row share the grand
// prize. The others are only a number that follows from the match's seed. This is a cycle's record and its rules, which
// go by the device's clock; quest_flow.h brings it onto the map.
#pragma once
#include <cstdint>
#include <optional>

#include "core/state/reward.h"
#include "events/running_events.h"

struct FrozenQuestData {  // events/frozen_quest/quest
    int totalLevelStreakToCompleteForWin = 7, totalNumberOfPlayersThatCanJoin = 100, totalRewardCoins = 10'000;
    Vec2 playersToAdd;                          // at each step, a number between these
    std::vector<Curve> levelPlayersLeftCurves;  // from the share of the way to the share of the field
    int minimumPlayTimeRequiredInMinutes = 20;  // since the game was started, before a cycle begins
    int eventTotalRunTimeInMinutes = 1440;      // to accept the match, and again to play it
    int eventBreakInMinutes = 30;

    static std::optional<FrozenQuestData> load();
    int GetTotalPlayersLeft(int randomSeed, int streak) const;
};

struct FrozenQuestPlayerPrefs {  // moments are ticks, 0 for not yet
    int64_t frozenQuestStartTime = 0, frozenQuestEventMatchStartTime = 0;
    int currentLevelStreak = 0;  // steps cleared
    int64_t eventResultDeclareTime = 0;
    int randomSeed = 0;
    bool eventResult = false, isEventFinished = false;
    int64_t eventFinishTime = 0;
    int currentGameplayStreak = 0;  // the player's wins in a row, as last taken into account
};

enum class FrozenQuestEventState { NONE, READY_TO_START_EVENT, EVENT_ONGOING, EVENT_RESULT_DECLARED, EVENT_FINISHED };

class FrozenQuestEvent : public IBasicEvent, public IAPIHandlerPlayerDataDependentEvent {
  public:
    static constexpr const char* key = "FrozenQuestEvent";
    std::optional<FrozenQuestData> frozenQuestData = FrozenQuestData::load();  // without it the quest is locked
    std::optional<FrozenQuestPlayerPrefs> frozenQuestPlayerPrefs;
    FrozenQuestEventState frozenQuestEventState{};
    Signal<> stateChanged;  // or the time that is left

    void InitializeBasicEvent() override;
    EventsNames GetMyName() const override { return EventsNames::FrozenQuestEvent; }
    void CollectEventRewards() override { collectPrize({}); }
    bool IsEventRunning() override { return IsEventUnlockedAndActive(); }
    bool CanCollectProgress() override { return IsEventUnlockedAndActive(); }
    void OnPlayerDataParseComplete() override { InitializeBasicEvent(); }

    // --- In a level, which has a quest of its own. Whoever loses or leaves one is out
    static void addTo(Node& level);
    static void levelWon();
    static bool isAtStake();
    static bool isUndecidedOrWon();  // the one that the save has open

    // --- Time
    bool IsEventUnlocked() const;
    bool IsEventUnlockedAndActive() const;
    bool IsInHaltTimer() const;
    TimeSpan timeLeft() const;  // of the match while it is undecided, else to accept one

    // --- A cycle
    void OnCheckForNewEventInitialize();
    void OnFirstInitialize();
    bool CanCreateNewMatchmaking() const;
    void OnCheckForNewMatchMakingData();
    void AddWins(int wins);
    void OnLevelQuitOrLose();
    void OnCheckForEventFinished();  // the result has been seen; a won one lasts until it is paid
    void UpdateEventState();

    // --- The field and the prize
    int step() const { return frozenQuestPlayerPrefs ? frozenQuestPlayerPrefs->currentLevelStreak : 0; }
    bool canPlayLevelProgressAnimation() const;  // the board hasn't shown the last step yet
    void markShown() const;
    int GetTotalPlayersLeft(int streakValue) const;
    int winners() const { return GetTotalPlayersLeft(frozenQuestData->totalLevelStreakToCompleteForWin); }
    RewardDataType GetEventReward() const { return {RewardType::Coin, frozenQuestData->totalRewardCoins / winners()}; }
    bool hasPrizeWaiting() const;
    bool collectPrize(std::function<void()> shown);  // and the cycle is over

    // --- For testers
    void AddEventMinutes(int minutes);  // to every moment of the record
    void ClearData();

    void onWake() override;

  private:
    bool isWithin(int64_t since, int minutes) const;
    void readRecord();
    void CheckForCurrentLevelStreak();
    void declare(bool won);
    void OnEventFinished();
    FrozenQuestEventState evaluate();
    static inline Ref<FrozenQuestEvent> inLevel_;
    void SaveData() const;
    Subscriptions listening_;
};
