/*
 * Keeps an event's score, goal, level group, start level and claims in SPrefs, under names made of
 * the event's key and a suffix. EventSchedule decides whether the event is unlocked and active,
 * and whether a saved moment belongs to its current run. That moment is what separates runs: a
 * score from an earlier one is recognised by its date and replaced when next touched, and level
 * group and start level are judged by the same date.
 */
#include "core/spare/event_records.h"

#include "core/enum_names.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/saved_moment.h"

using Key = EventSchedule::Key;

// The first is the claim state whose date CheckAlreadyClaimedRewards looks up; the second stands
// in for a goal that was not saved, so scores are still capped by it.
static constexpr int claimed = 2, noGoal = 999999;

static std::string record(Key key, std::string_view suffix) { return std::string(key).append(suffix); }
static std::string claimRecord(Key key, int slot) {
    return record(key, EventSchedule::_IsClaimed) + std::to_string(slot);
}
static std::string claimDateRecord(Key key, int slot, int state) {
    // The state is part of the name, so each state of a slot keeps its own date. Changing the
    // order of these pieces would leave existing records unread.
    return claimRecord(key, slot) + EventSchedule::_LastClaimedDate + std::to_string(state);
}
static void saveMoment(const std::string& name, DateTime moment) {
    SPrefs::SetString(name, std::to_string(moment.ticks));
}

// ------------------------------------------------------------------ The score

static bool isScoreOfThisRun(Key key) {
    return EventSchedule::CheckEvent_LastupdateTime(key, EventRecords::Get_LastupdateTime(key));
}
static void saveScore(Key key, int score, DateTime when) {
    // Score and moment are written together, since the moment tells which run the score belongs
    // to.
    SPrefs::SetInt(record(key, EventSchedule::_Score), score);
    saveMoment(record(key, EventSchedule::_LastupdateDate), when);
}
static void markRunning(Key key) {
    // Here the key follows the fixed part, the reverse of record().
    SPrefs::SetString(std::string(EventSchedule::IsCurretlyRunning).append(key), nameOf(ActiveStatus::Yes));
}

// A damaged moment counts like an absent one: the score isn't lost by it.
int64_t EventRecords::Get_LastupdateTime(Key key) {
    return savedMoment(record(key, EventSchedule::_LastupdateDate)).value_or(GameUtilities::Now().date()).ticks;
}

void EventRecords::AddScore(Key key, int added) {
    if (!EventSchedule::IsEventUnlockedAndActive(key)) return;
    // Added in 64 bits, so that a large score can't overflow before the cap brings it back into
    // range.
    const int64_t sum = int64_t(SPrefs::GetInt(record(key, EventSchedule::_Score))) + added;
    // Within the run, 2990 plus 50 against a goal of 3000 is stored as 3000. If the saved score is
    // from another run, the added points replace it. The check reads the old moment before
    // saveScore overwrites it.
    saveScore(key, isScoreOfThisRun(key) ? int(std::min<int64_t>(sum, GetGoal(key))) : added,
              GameUtilities::Now().date());
    markRunning(key);
    SPrefs::Save();
}

void EventRecords::SetScore(Key key, int score) {
    // A score above the goal is refused outright, not capped as in AddScore.
    if (score > GetGoal(key) || !EventSchedule::IsEventUnlocked(key)) return;
    const bool counts = EventSchedule::IsEventActive(key) && score > 0;
    // An unchanged positive score in an active event isn't rewritten, so its moment stays the one
    // at which it was reached. Zero, or a score outside the active time, is written each time.
    if (!counts || score != SPrefs::GetInt(record(key, EventSchedule::_Score)))
        saveScore(key, score, GameUtilities::Now());
    if (counts) markRunning(key);
    SPrefs::Save();
}

int EventRecords::GetScore(Key key) {
    if (EventSchedule::IsEventUnlockedAndActive(key)) {
        // Reading also writes: a score left from another run is reset to 0 and dated today, which
        // makes it part of this run. Outside the active time the stored score is wiped, not just
        // hidden.
        if (!isScoreOfThisRun(key)) saveScore(key, 0, GameUtilities::Now().date());
        markRunning(key);
        SPrefs::Save();
    } else {
        SPrefs::SetInt(record(key, EventSchedule::_Score), 0);
    }
    return SPrefs::GetInt(record(key, EventSchedule::_Score));
}

int EventRecords::GetGoal(Key key) {
    // This event's goal is put back to the fixed maximum at every read, so a value from SetGoal
    // doesn't last for it.
    if (key == DBKeys::TeamTreasureEvent) SPrefs::SetInt(record(key, EventSchedule::_Goal), TeamTreausre_MaxScore);
    return SPrefs::GetInt(record(key, EventSchedule::_Goal), noGoal);
}
void EventRecords::SetGoal(Key key, int goal) {
    if (EventSchedule::IsEventUnlocked(key)) SPrefs::SetInt(record(key, EventSchedule::_Goal), goal);
}

// ------------------------------------------------------------------ Where the player stands

int EventRecords::GetLvlGrp(Key key) {
    // The group has no date of its own; the score's decides. A stale group reads as 0 but stays
    // stored.
    return EventSchedule::IsEventUnlockedAndActive(key) && isScoreOfThisRun(key)
               ? SPrefs::GetInt(record(key, EventSchedule::_LvlGrp))
               : 0;
}
void EventRecords::SetLvlGrp(Key key, int group) { SPrefs::SetInt(record(key, EventSchedule::_LvlGrp), group); }

int EventRecords::GetStartLvl(Key key) {
    const int level = progressFor(UnlockedType::LevelType);
    // Without a start level from this run, the player's present progress stands in, so the
    // distance covered since the start comes out as zero.
    return EventSchedule::IsEventUnlockedAndActive(key) && isScoreOfThisRun(key)
               ? SPrefs::GetInt(record(key, EventSchedule::_StartLvl), level)
               : level;
}
void EventRecords::SetStartLvl(Key key, int level) {
    if (EventSchedule::IsEventUnlocked(key)) SPrefs::SetInt(record(key, EventSchedule::_StartLvl), level);
}

bool EventRecords::CheckEligible(Key key) { return SPrefs::GetInt(record(key, EventSchedule::_Eligible)) == 1; }
void EventRecords::SetEligible(Key key, int mark) { SPrefs::SetInt(record(key, EventSchedule::_Eligible), mark); }
int EventRecords::GetClaimedValue(Key key, int slot) { return SPrefs::GetInt(claimRecord(key, slot)); }
void EventRecords::SetClaimedValue(Key key, int slot, int state) {
    // Setting the same state again keeps its first date.
    if (GetClaimedValue(key, slot) == state) return;
    SPrefs::SetInt(claimRecord(key, slot), state);
    saveMoment(claimDateRecord(key, slot, state), GameUtilities::Now().date());
}
int64_t EventRecords::GetClaimDate(Key key, int slot, int state) {
    return savedTicks(claimDateRecord(key, slot, state));
}
bool EventRecords::CheckAlreadyClaimedRewards(Key key, int slot) {
    // Judged by the date of the claim, not by the stored state, so a claim from an earlier run
    // stops counting without being cleared.
    return EventSchedule::CheckEvent_LastupdateTime(key, GetClaimDate(key, slot, claimed));
}
