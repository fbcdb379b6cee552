/*
 * Keeps the midnight of the latest reward day in the store, so that while the clock is in doubt
 * the saved day is given again instead of a new one.
 */
#include "rewards/parts/reward_day.h"

#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/saved_moment.h"

static constexpr const char* key = "LatestRewardDay";
static const SavedKeys saved{{{key, SavedKey::player, SavedKey::moment}}};

DateTime rewardDay() {
    const DateTime today = GameUtilities::Now().date(), last = savedMoment(key).value_or(today);
    if (GameUtilities::IsTimeMisMatched()) return last;
    // With nothing saved, `last` has fallen back to today and the two are equal; only the missing
    // key then tells that the day must be written.
    if (last != today || !SPrefs::HasKey(key)) SPrefs::SetString(key, std::to_string(today.ticks));
    return today;
}

TimeSpan untilNextRewardDay() { return rewardDay() + TimeSpan::days(1) - GameUtilities::Now(); }
