#include "rewards/parts/reward_day.h"

#include <cstdlib>

#include "core/save/secure_store.h"
#include "core/services/utilities.h"

bool isFarAhead(DateTime day) { return day - GameUtilities::Now() > TimeSpan::days(30); }

DateTime rewardDay() {
    static constexpr const char* key = "LatestRewardDay";
    const DateTime today = GameUtilities::Now().date(), latest{std::atoll(SPrefs::GetString(key).c_str())};
    if (GameUtilities::IsTimeMisMatched()) return latest.ticks > 0 ? latest : today;
    if (latest >= today && !isFarAhead(latest)) return latest;
    SPrefs::SetString(key, std::to_string(today.ticks));
    return today;
}

TimeSpan untilNextRewardDay() { return rewardDay() + TimeSpan::days(1) - GameUtilities::Now(); }
