/*
 * Keeps the player's record of the team quest in step with their deeds, their team and the cloud.
 * Deeds are noted first and then counted into the held quest once each; a quest whose goals are
 * met becomes claimable, and claiming it recalculates the team's stars, which may open chests. The
 * record is stored as text in the user's document, while receipts in the local save remember what
 * was paid. Much of the code needs a loaded record or a held quest, and the callers check for
 * that.
 */
#include "team_events/team_quest/quest_event.h"

#include <numeric>

#include "accounts/save_merge.h"
#include "accounts/saved_keys.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "events/parts/records.h"
#include "platform/json.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/people/local_player.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/user_manager.h"

using enum TeamQuestEventState;

static constexpr const char* receiptsKey = "TeamQuestReceipts";
static const SavedKeys saved{{{receiptsKey, SavedKey::record, SavedKey::moment},
                              {TeamQuestEvent::LastPopUpShowdEventTimeKey, SavedKey::seen, SavedKey::moment},
                              {QuestDeeds::key, SavedKey::player}}};

namespace {

// What this save has paid out in one run to one player. It is laid over the record on each
// reading, so a record from the cloud that lacks a claim's mark does not offer the reward again.
struct Receipts {
    int64_t StartDate = 0;  // of the run
    std::string player{};
    // Holds chests and quests alike, since completing a quest also marks it as received. These
    // marks apply whichever team the player is in.
    std::map<std::string, bool> received{};
    std::map<std::string, std::map<std::string, bool>> done{};  // quests, by the team for which they were done

    static Receipts of(const TeamQuestPlayerPrefs& record);  // those of another player or run count no more
};
JSON_FIELDS(Receipts, StartDate, player, received, done)

Receipts Receipts::of(const TeamQuestPlayerPrefs& record) {
    const Receipts none{record.EventStartDate, CurrentUser::User().ID};
    try {
        const auto saved = parseJson(SPrefs::GetString(receiptsKey)).get<Receipts>();
        // Receipts of another player or run are passed over in favour of an empty set, which
        // replaces them at the next keepReceipts.
        return saved.player == none.player && saved.StartDate == none.StartDate ? saved : none;
    } catch (const Json::exception&) { return none; }  // nothing has been paid yet
}

}  // namespace

// A life that was given may be paid anywhere, while there is no board that counts it.
static const Listening deeds =
    EventsStarterController::onGameEventTargetRaise.add([](EventGoalTarget target, int progress) {
        if (EventSchedule::IsEventUnlockedAndActive(DBKeys::TeamQuestEvent)) QuestDeeds::note({{target, progress}});
    });

void TeamQuestEvent::onWake() {
    // The deed's own arguments are ignored: countDeeds takes it from QuestDeeds, where it has an
    // id by which it is counted once.
    goals_.add(EventsStarterController::onGameEventTargetRaise, [this](EventGoalTarget, int) { countDeeds(); });
    goals_.add(SaveMerge::tookOver, [this] { follow(); });
    for (auto* heard : {&LeaderBoardUserDelegates::onAddUser, &LeaderBoardUserDelegates::onUpdateUser})
        goals_.add(*heard, [this](const UserPtr&) { follow(); });
    if (auto& registry = EventsStarterController::instance) {
        registry->AllMyEventsGameObject.push_back(this);
        registry->AllMyOnlineEventsGameObject.push_back(this);
    }
}

// ------------------------------------------------------------------ The record

void TeamQuestEvent::readRecord() {
    auto& record = teamQuestPlayerPrefs;
    // Cleared first, so that without a start date or a loaded user there is no record, and state()
    // answers NOT_ACTIVE.
    record.reset();
    if (!eventStartDateTime || !isSignedInAndLoaded()) return;
    record = TeamQuestPlayerPrefs::ConvertPrefs(CurrentUser::User().TeamQuestPrefsDatastring);
    // A record of an earlier run is replaced like one that can't be read. One of this run keeps
    // its team, even if the player has moved since, so that CheckForTeamChange can notice it.
    if (!record || !GameUtilities::IsEqual(record->EventStartDate, *eventStartDateTime)) {
        record.emplace();
        record->EventStartDate = eventStartDateTime->ticks;
        record->currentTeamID = CurrentUser::User().TeamID;
    }
    applyReceipts();
}

void TeamQuestEvent::InitializeBasicEvent() {
    readRecord();
    if (teamQuestPlayerPrefs) {
        // countDeeds returns at once when no quest is held, so the save below is what stores a new
        // record or one changed by receipts.
        countDeeds();
        SaveData();
    }
    onCurrentQuestDataChanged();
}

// Writes nothing: the other device may be a step further.
void TeamQuestEvent::follow() {
    if (!teamQuestPlayerPrefs) return;
    const std::string before = teamQuestPlayerPrefs->text();
    readRecord();
    // Listeners hear of it if the record is gone, if holdActiveTask answers true or if the text
    // differs. holdActiveTask comes before the comparison so that it runs in either case.
    if (teamQuestPlayerPrefs && !holdActiveTask() && teamQuestPlayerPrefs->text() == before) return;
    onCurrentQuestDataChanged();
    onChangedElsewhere();
}

void TeamQuestEvent::SaveData() {
    holdActiveTask();
    const std::string text = teamQuestPlayerPrefs->text();
    // The new text is put in place and compared with the old one, and the user is sent only if
    // they differ. Calling SaveData again without a change therefore sends nothing.
    if (std::exchange(CurrentUser::User().TeamQuestPrefsDatastring, text) != text)
        UserManager::UpdateUserToServer(CurrentUser::User());
}

// A claim is banked here, and its mark may never reach the cloud: so the save remembers what it has paid for.
void TeamQuestEvent::keepReceipts() const {
    const TeamQuestPlayerPrefs& record = *teamQuestPlayerPrefs;
    // New marks are added to the earlier receipts, so quests done for a former team in this run
    // stay on file. The record must be marked before this is called.
    Receipts paid = Receipts::of(record);
    for (const std::string& id : record.myRewardCollectedIds) paid.received[id] = true;
    for (const std::string& quest : record.myDoneTasks) paid.done[record.currentTeamID][quest] = true;
    SPrefs::SetString(receiptsKey, jsonText(paid));
}

void TeamQuestEvent::applyReceipts() {
    TeamQuestPlayerPrefs& record = *teamQuestPlayerPrefs;
    Receipts paid = Receipts::of(record);
    for (auto& [id, isPaid] : paid.received) record.OnRewardCollected(id);
    // Only quests done for the record's team are taken as done. An entry that [] makes for a new
    // team stays in this local copy.
    for (auto& [quest, isPaid] : paid.done[record.currentTeamID]) record.complete(quest);
}

bool TeamQuestEvent::isOfPlayersTeam() const {
    return teamQuestPlayerPrefs && teamQuestPlayerPrefs->currentTeamID == CurrentUser::User().TeamID;
}

void TeamQuestEvent::CheckForTeamChange() {
    // For another team the player begins anew, but what they have received in this run they don't get again.
    if (isRunning() && !isOfPlayersTeam()) beginAnew(teamQuestPlayerPrefs->myRewardCollectedIds);
}

void TeamQuestEvent::ClearData() {
    // The receipts must go first, because beginAnew reads the record again and would otherwise get
    // the old marks back from them.
    SPrefs::DeleteKey(receiptsKey);
    beginAnew({});
}

void TeamQuestEvent::beginAnew(std::vector<std::string> received) {
    // The new record is complete before it replaces the old one, so the old start date can still
    // be read here.
    teamQuestPlayerPrefs = {.EventStartDate = teamQuestPlayerPrefs->EventStartDate,
                            .currentTeamID = CurrentUser::User().TeamID,
                            .myRewardCollectedIds = std::move(received)};
    // InitializeBasicEvent below reads the record back from the user's text, so without this save
    // the old one would return.
    SaveData();
    SPrefs::SetString(LastPopUpShowdEventTimeKey, "");
    // A waiting animation and the calculation belong to the record just replaced, so both are
    // dropped.
    progressToShow.reset();
    calculation.reset();
    InitializeBasicEvent();
}

// ------------------------------------------------------------------ The run

bool TeamQuestEvent::isLive() { return EventSchedule::IsEventUnlockedAndActive(DBKeys::TeamQuestEvent); }

TeamQuestEventState TeamQuestEvent::state() const {
    if (!teamQuestPlayerPrefs) return NOT_ACTIVE;
    // A finish date outranks a run that is still live. After the run, an unclaimed reward gives
    // QUEST_RESULT until it is claimed.
    if (teamQuestPlayerPrefs->EventFinishedDate) return EVENT_FINISHED;
    if (isLive()) return ACTIVE_AND_RUNNING;
    return IsAnyRewardCollectionPending() ? QUEST_RESULT : NOT_ACTIVE;
}

bool TeamQuestEvent::hasEnded() const {
    const auto& record = teamQuestPlayerPrefs;
    // The end concerns a member who has done or still holds a quest for their present team; for
    // others there is nothing to tell.
    return isOfPlayersTeam() && !record->EventFinishedDate && !isLive() &&
           (!record->myDoneTasks.empty() || GetActiveTask());
}

void TeamQuestEvent::OnCheckForEventOver() {
    // Unclaimed rewards keep the run open. Once the finish date is set, hasEnded is false, so it
    // is written a single time.
    if (!hasEnded() || IsAnyRewardCollectionPending()) return;
    teamQuestPlayerPrefs->EventFinishedDate = GameUtilities::Now().ticks;
    SaveData();
    onCurrentQuestDataChanged();
}

TeamQuestEventCalculationData TeamQuestEvent::teamNow() const {
    return TeamQuestEventCalculationData::of(CurrentTeam::GetMembers(), teamQuestData, *teamQuestPlayerPrefs);
}

void TeamQuestEvent::recalculate() {
    // Saved before the members are evaluated, and again below once chests may have been added; the
    // second save sends nothing if none were.
    SaveData();
    calculation = teamNow();
    // The team's stars open a chest, but a member gets it only after completing a quest: with a
    // goal of 30 and 35 stars, one who has done none has nothing to claim.
    for (const TeamQuestCheckPointRewardData& chest : teamQuestData.teamQuestCheckPointRewardDatas)
        if (calculation->totalStarsCollected >= chest.goalToReach && !teamQuestPlayerPrefs->myDoneTasks.empty())
            teamQuestPlayerPrefs->AddRewardToClaim(chest.id);
    SaveData();
    onCurrentQuestDataChanged();
}

// ------------------------------------------------------------------ The held quest

const TeamSingleQuestData* TeamQuestEvent::GetActiveTask() const {
    // Null too when the record is for another team, so progress made for a former team is neither
    // shown nor continued.
    return isOfPlayersTeam() ? teamQuestData.GetQuestOf(teamQuestPlayerPrefs->myActiveTask) : nullptr;
}

bool TeamQuestEvent::holdActiveTask() const { return QuestDeeds::hold(GetActiveTask() ? GetActiveTask()->id : ""); }

int TeamQuestEvent::GetTaskScore(const std::string& taskId) const {
    if (!teamQuestPlayerPrefs || teamQuestPlayerPrefs->myActiveTask != taskId) return 0;
    const std::vector<int>& progress = teamQuestPlayerPrefs->myActiveTaskProgress;
    // Added up in 64 bits and then bounded, so that large amounts can't overflow an int on the
    // way.
    return boundedInt(std::accumulate(progress.begin(), progress.end(), int64_t(0)));
}

// The reward of a quest that is given up could never be claimed, and would keep the run from ending.
static void dropHeldQuest(TeamQuestPlayerPrefs& record) {
    // The claim is removed while myActiveTask still names it; letGo clears that name.
    std::erase(record.myRewardsToCollectIds, record.myActiveTask);
    record.letGo();
}

void TeamQuestEvent::OnChooseQuest(const TeamSingleQuestData& quest) {
    if (!isOfPlayersTeam()) return;  // the player was asked before they were removed
    dropHeldQuest(*teamQuestPlayerPrefs);
    teamQuestPlayerPrefs->myActiveTask = quest.id;
    // Letting go of the previous quest left the list empty, so the new quest starts with a zero
    // for each goal.
    teamQuestPlayerPrefs->myActiveTaskProgress.resize(quest.taskSingleQuestGoalDatas.size());
    progressToShow.reset();
    recalculate();
}

void TeamQuestEvent::OnLeaveQuest(const TeamSingleQuestData& quest) {
    // Addresses are compared, so the quest passed in must be the one in teamQuestData and not a
    // copy.
    if (GetActiveTask() == &quest) dropHeldQuest(*teamQuestPlayerPrefs);
    recalculate();
}

// Also what was done before the run ended and is only known now.
void TeamQuestEvent::countDeeds() {
    if (!GetActiveTask() || state() == EVENT_FINISHED) return;
    auto& counted = teamQuestPlayerPrefs->countedDeeds;
    for (const QuestDeed& deed : QuestDeeds::all()) {
        // A deed is skipped if its id has been counted already or its date lies outside this run.
        if (std::ranges::count(counted, deed.id) || !isOfThisRun(DBKeys::TeamQuestEvent, deed.date)) continue;
        // Noted before its amounts are added, because adding them saves the record: stored
        // progress then comes with the id that keeps it from being counted twice.
        counted.push_back(deed.id);
        for (const auto& [target, amount] : deed.collections) addProgress(target, amount);
        if (deed.streak >= 0) followStreak(deed.streak);
    }
    // The save's current streak goes on changing after the run, so it is followed only while the
    // run lasts.
    if (isRunning()) followStreak(SPrefs::GetInt(DBKeys::StreakCount));
}

void TeamQuestEvent::followStreak(int streak) {
    // A streak is taken over, not added. With a goal of 5 and progress 3, a streak of 4 gives 4
    // and one of 1 gives 0; once 5 is reached, a later drop changes nothing.
    changeProgress([streak](const TaskSingleQuestGoalData& goal, int progress) {
        if (goal.taskTarget != EventGoalTarget::LevelWinNoLose || progress >= goal.requiredAmount) return progress;
        return streak < progress ? 0 : streak;
    });
}

void TeamQuestEvent::addProgress(EventGoalTarget target, int added) {
    changeProgress([=](const TaskSingleQuestGoalData& goal, int progress) {
        if (goal.taskTarget != target) return progress;
        // Progress stops at the goal: 8 of 10 plus 5 gives 10. The sum is made in 64 bits so that
        // a large amount can't overflow before it is bounded, and a negative one stops at 0.
        return int(std::clamp<int64_t>(int64_t(progress) + added, 0, goal.requiredAmount));
    });
}

void TeamQuestEvent::changeProgress(const std::function<int(const TaskSingleQuestGoalData&, int)>& change) {
    const auto& goals = GetActiveTask()->taskSingleQuestGoalDatas;
    std::vector<int>& progress = teamQuestPlayerPrefs->myActiveTaskProgress;
    // Brings a stored list of another length into line with the goals, so that the loop below can
    // index both. A quest must be held here.
    progress.resize(goals.size());
    const int before = GetTaskScore(GetActiveTask()->id);
    for (size_t i = 0; i < goals.size(); ++i) progress[i] = change(goals[i], progress[i]);
    progressed(before);
}

void TeamQuestEvent::progressed(int scoreBefore) {
    const TeamSingleQuestData& quest = *GetActiveTask();
    // Each goal has to be met by itself: with goals of 10 and 5, progress of 10 and 4 is not
    // enough. Lists of different length don't count as completed either.
    const bool completed =
        std::ranges::equal(teamQuestPlayerPrefs->myActiveTaskProgress, quest.taskSingleQuestGoalDatas,
                           std::greater_equal(), {}, &TaskSingleQuestGoalData::requiredAmount);
    if (completed) teamQuestPlayerPrefs->AddRewardToClaim(quest.id);
    // Saved even if the score stays the same, since the deed's id may just have been added to the
    // record.
    SaveData();
    const int score = GetTaskScore(quest.id);
    if (score == scoreBefore) return;
    // Steps not yet shown are joined: if one from 2 to 4 is still waiting and the score is now 7,
    // the animation runs from 2 to 7. If the score fell to the last seen value or below, none is
    // left.
    const int seen = progressToShow ? progressToShow->previousScoreValue : scoreBefore;
    progressToShow.reset();
    if (score > seen) progressToShow = {quest.id, seen, score - seen, quest.totalTarget(), completed};
    onCurrentQuestDataChanged();
}

// ------------------------------------------------------------------ Rewards

bool TeamQuestEvent::IsRewardCollectionPending(const std::string& id) const {
    return isOfPlayersTeam() && std::ranges::count(teamQuestPlayerPrefs->myRewardsToCollectIds, id);
}

bool TeamQuestEvent::IsRewardCollected(const std::string& id) const {
    // Unlike a pending reward, a received one counts whatever team the record is for.
    return teamQuestPlayerPrefs && std::ranges::count(teamQuestPlayerPrefs->myRewardCollectedIds, id);
}

bool TeamQuestEvent::IsAnyRewardCollectionPending() const {
    return isOfPlayersTeam() && !teamQuestPlayerPrefs->myRewardsToCollectIds.empty();
}

ClaimName TeamQuestEvent::claimName(const std::string& id) const {
    // The name is made of the run's start, the team and the reward, so the same claim has the same
    // name wherever it is made, while another run or team gives a new one.
    const TeamQuestPlayerPrefs record = teamQuestPlayerPrefs.value_or(TeamQuestPlayerPrefs{});
    return forThreeWeeks(DBKeys::TeamQuestEvent + (" " + std::to_string(record.EventStartDate)) + " " +
                         record.currentTeamID + " " + id);
}

void TeamQuestEvent::OnQuestEventDataClaim(const TeamSingleQuestData& quest) {
    // Marked first, because the receipts are copied from the record's lists; recalculated last,
    // because the completed quest may open chests.
    teamQuestPlayerPrefs->complete(quest.id);
    keepReceipts();
    recalculate();
}

void TeamQuestEvent::OnQuestChestDataClaim(size_t chestIndex) {
    const auto& chests = teamQuestData.teamQuestCheckPointRewardDatas;
    // at() throws on a wrong index before anything has been marked.
    teamQuestPlayerPrefs->OnRewardCollected(chests.at(chestIndex).id);
    keepReceipts();
    const int rank = GetMyRank();
    // The last chest also brings the prize for the member's place: rank 2 takes entry 1 of the
    // list. A rank beyond the list, or -1 when nothing has been calculated, brings none.
    if (chestIndex + 1 == chests.size() && rank >= 1 && rank <= std::ssize(teamQuestData.firstRankRewards)) {
        const RewardDataType& reward = teamQuestData.firstRankRewards[size_t(rank - 1)];
        MyDB::SaveRewardData(reward.rewardType, reward.granted());
    }
    recalculate();
}

int TeamQuestEvent::GetMyRank() const { return calculation ? calculation->rankOf(CurrentUser::User().ID) : -1; }

// ------------------------------------------------------------------ For testers

void TeamQuestEvent::ForceAddProgress(int progress) {
    if (const TeamSingleQuestData* quest = GetActiveTask())
        for (const auto& goal : quest->taskSingleQuestGoalDatas) addProgress(goal.taskTarget, progress);
}

void TeamQuestEvent::ForceCompleteQuestWithID(size_t index) {
    // The quest need not be held; a number outside the list does nothing.
    if (index < teamQuestData.teamSingleQuestDatas.size())
        OnQuestEventDataClaim(teamQuestData.teamSingleQuestDatas[index]);
}

void TeamQuestEvent::SetRewardChestIDToCollect(size_t chestIndex) {
    if (chestIndex >= teamQuestData.teamQuestCheckPointRewardDatas.size()) return;
    const std::string& id = teamQuestData.teamQuestCheckPointRewardDatas[chestIndex].id;
    // The received mark has to go first, or AddRewardToClaim would refuse the chest.
    std::erase(teamQuestPlayerPrefs->myRewardCollectedIds, id);
    teamQuestPlayerPrefs->AddRewardToClaim(id);
    // keepReceipts only adds, so the old receipts are deleted and rebuilt from the record;
    // otherwise the next reading would mark this chest as received again.
    SPrefs::DeleteKey(receiptsKey);
    keepReceipts();
    recalculate();
}
