/*
 * Keeps the row of wins in the save and answers which boosters it has earned. A level's start
 * stores a flag together with the row at that moment, and IsGamplayRunning later compares that row
 * with the current one.
 */
#include "solo_events/booster_rush/streak.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/time/event_schedule.h"
#include "shell/rewards/claim.h"

using Streak = BoosterRushEventStaticData;

bool Streak::IsBoosterRushUnlocked() { return EventSchedule::IsEventUnlockedAndActive(DBKeys::BoosterRushEvent); }

int Streak::CurrentCounter() { return std::max(0, SPrefs::GetInt(KeyBoosterRushCurrentCounter)); }
void Streak::IncreaseCounter() { MyDB::SETDATA(KeyBoosterRushCurrentCounter, CurrentCounter() + 1); }
void Streak::ResetCounter() {
    countOnce(markedBy(KeyBoosterRushCurrentCounter), {}, [] { MyDB::SETDATA(KeyBoosterRushCurrentCounter, 0); });
}

void Streak::SetGameplayStatus(int playing) {
    MyDB::SETDATA(KeyGameplayStart, playing);
    SPrefs::SetInt(rowAtStake, CurrentCounter());
}
bool Streak::IsGamplayRunning() {
    // With 12 at stake and a counter of 13 the answer is no. Without a stored row the counter is
    // compared with itself, so the flag alone decides.
    return SPrefs::GetInt(KeyGameplayStart) == 1 && SPrefs::GetInt(rowAtStake, CurrentCounter()) == CurrentCounter();
}

bool Streak::CanApplyBooster(RewardType booster) {
    auto found = std::ranges::find(boosters, booster);
    // A row of 25 gives the first two boosters, not the third.
    return found != boosters.end() && IsBoosterRushUnlocked() &&
           CurrentCounter() >= targetValues[size_t(found - boosters.begin())];
}
