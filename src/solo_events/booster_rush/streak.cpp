#include "solo_events/booster_rush/streak.h"

#include "core/save/save_store.h"
#include "core/time/event_schedule.h"

using Streak = BoosterRushEventStaticData;

static void saveWhileLive(const char* key, int value) {
    if (Streak::IsBoosterRushUnlocked()) MyDB::SETDATA(key, value);
}

bool Streak::IsBoosterRushUnlocked() { return EventSchedule::IsEventUnlockedAndActive(DBKeys::BoosterRushEvent); }

int Streak::CurrentCounter() { return std::max(0, MyDB::GetIntData(KeyBoosterRushCurrentCounter)); }
void Streak::IncreaseCounter() { saveWhileLive(KeyBoosterRushCurrentCounter, CurrentCounter() + 1); }
void Streak::ResetCounter() { saveWhileLive(KeyBoosterRushCurrentCounter, 0); }

void Streak::SetGameplayStatus(int playing) { saveWhileLive(KeyGameplayStart, playing); }
bool Streak::IsGamplayRunning() { return MyDB::GetIntData(KeyGameplayStart) == 1; }

bool Streak::CanApplyBooster(RewardType booster) {
    auto found = std::ranges::find(boosters, booster);
    return found != boosters.end() && IsBoosterRushUnlocked() &&
           CurrentCounter() >= targetValues[size_t(found - boosters.begin())];
}
