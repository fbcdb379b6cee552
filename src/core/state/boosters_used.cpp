/*
 * Tallies the boosters of one level: those chosen beforehand in a set, those used while playing in
 * counters and flags. The queries combine these, and ResetScore has to clear them all before the
 * next level, since they are static and outlive it.
 */
#include "core/state/boosters_used.h"

#include "core/save/secure_store.h"
#include "core/state/boosters.h"
#include "core/state/play_state.h"
#include "core/time/event_schedule.h"

static constexpr int springsForAChoice = 20;
static std::set<SelectBoosterKey> chosen;

static bool isSeason() { return EventSchedule::IsEventUnlockedAndActive(DBKeys::SpringSeasonEvent); }

void SpringBoosterCountCollecter::AddScore(int springs) {
    // Counted outside the season too; only the springs depend on it.
    ++BoosterUsed;
    if (isSeason()) TotatSpringCount += springs;
}

void SpringBoosterCountCollecter::SetBoosterActiveDeactive(SelectBoosterKey booster, bool selected) {
    chosen.erase(booster);
    if (selected) chosen.insert(booster);
}

void SpringBoosterCountCollecter::ResetScore() {
    TotatSpringCount = BoosterUsed = 0;
    IsInstaServeUsed = IsMagicBoosterUsed = false;
    chosen.clear();
}

int SpringBoosterCountCollecter::GetScore() {
    if (!isSeason() || !SPrefs::HasKey(DBKeys::SpringDataKey)) return 0;
    // With 15 springs collected and two boosters chosen, the score is 15 + 20 * 2 = 55.
    return TotatSpringCount + springsForAChoice * int(chosen.size());
}

bool SpringBoosterCountCollecter::IsBoosterUsedInGamePlay(RewardType booster) {
    if (booster == RewardType::MagicBooster) return IsMagicBoosterUsed;
    if (booster == RewardType::InstaServe) return IsInstaServeUsed;
    return std::ranges::any_of(chosen, [booster](auto choice) { return BoosterKind::of(choice).reward == booster; });
}

int SpringBoosterCountCollecter::IsAnyBoosterUsed() {
    return int(std::ranges::count_if(chosen, [](auto choice) {
        // The timer can be dereferenced because each row that a choice leads to has one.
        return !AlwaysAliveScript::instance->IsUnlimitedTimerRunning(*BoosterKind::of(choice).timer);
    }));
}
