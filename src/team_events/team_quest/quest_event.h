// The team quest for this player: the quest they hold, its progress, and what they may claim. Each member picks one
// quest at a time and fills its goals by playing; completed quests bring the team stars, and those open chests for all
// who have completed one. The record lives in the player's document. A won level is credited back on the map.
#pragma once
#include "events/running_events.h"
#include "shell/rewards/claim.h"
#include "team_events/team_quest/calculation.h"
#include "team_events/team_quest/deeds.h"

enum class TeamQuestEventState { NOT_ACTIVE, ACTIVE_AND_RUNNING, QUEST_RESULT, EVENT_FINISHED };

// What has been added since the player last looked.
struct TeamQuestProgressAnimationData {
    std::string taskID;
    int previousScoreValue = 0, totalAddedProgress = 0, totalTargetProgress = 0;
    bool isTaskCompleted = false;
};

class TeamQuestEvent : public IBasicEvent, public IAPIHandlerPlayerDataDependentEvent {
  public:
    static constexpr const char* LastPopUpShowdEventTimeKey = "TeamQuestEventShowedTime";
    explicit TeamQuestEvent(TeamQuestData data) : teamQuestData(std::move(data)) {}

    const TeamQuestData teamQuestData;
    std::optional<DateTime> eventStartDateTime;  // nothing is loaded before it is known
    std::optional<TeamQuestPlayerPrefs> teamQuestPlayerPrefs;
    std::optional<TeamQuestEventCalculationData> calculation;  // a snapshot; none before the team has been loaded
    std::optional<TeamQuestProgressAnimationData> progressToShow;
    Signal<> onCurrentQuestDataChanged, onChangedElsewhere;  // the latter by another device of the player

    void InitializeBasicEvent() override;  // loads the record of this run or begins one, and credits the last level
    void OnPlayerDataParseComplete() override { InitializeBasicEvent(); }
    EventsNames GetMyName() const override { return EventsNames::TeamQuestEvent; }
    void CollectEventRewards() override {}
    bool IsEventRunning() override { return isLive(); }
    bool CanCollectProgress() override { return isLive(); }

    TeamQuestEventState state() const;
    bool isRunning() const { return state() == TeamQuestEventState::ACTIVE_AND_RUNNING; }
    bool hasEnded() const;         // the player took part in a run that is over, and hasn't seen its end
    bool isOfPlayersTeam() const;  // there is a record, and the player is still in the team for which it was begun
    void CheckForTeamChange();
    void OnCheckForEventOver();
    TeamQuestEventCalculationData teamNow() const;
    void recalculate();  // and the chests that the team has reached become ready

    // --- The held quest
    const TeamSingleQuestData* GetActiveTask() const;  // none for a team that the player has left
    int GetTaskScore(const std::string& taskId) const;
    void OnChooseQuest(const TeamSingleQuestData& quest);
    void OnLeaveQuest(const TeamSingleQuestData& quest);

    // --- Rewards, by the id of a quest or a chest. The marks are for the claiming road, which banks.
    bool IsRewardCollectionPending(const std::string& id) const;
    bool IsRewardCollected(const std::string& id) const;
    bool IsAnyRewardCollectionPending() const;
    ClaimName claimName(const std::string& id) const;  // of this run, in this team
    void OnQuestEventDataClaim(const TeamSingleQuestData& quest);
    void OnQuestChestDataClaim(size_t chestIndex);  // with the last, it banks the reward of the player's rank
    int GetMyRank() const;                          // -1 without a calculation

    // --- For testers
    void ClearData();
    void ForceAddProgress(int progress);
    void ForceCompleteQuestWithID(size_t index);
    void SetRewardChestIDToCollect(size_t chestIndex);

    void onWake() override;

  private:
    static bool isLive();
    void readRecord();
    void follow();
    void countDeeds();
    void addProgress(EventGoalTarget target, int progress);
    void followStreak(int streak);
    void changeProgress(const std::function<int(const TaskSingleQuestGoalData&, int)>& change);
    void progressed(int scoreBefore);
    void SaveData();
    bool holdActiveTask() const;  // for the levels; false: as before
    void beginAnew(std::vector<std::string> received);
    void keepReceipts() const;
    void applyReceipts();

    Subscriptions goals_;
};
