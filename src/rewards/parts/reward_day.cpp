#include "rewards/parts/reward_day.h"

#include <cstdlib>

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"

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

static std::string twoDigits(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }

std::string timeLeftText(TimeSpan left) {
    left = std::max(left, TimeSpan());
    const int hours = int(left.inHours());
    return hours > 0 ? withValues(words("{0}h {1}m"), {twoDigits(hours), twoDigits(left.minutePart())})
                     : withValues(words("{0}m {1}s"), {twoDigits(left.minutePart()), twoDigits(left.secondPart())});
}

std::string minutesText(int minutes) { return withValues(words("{0} min"), {std::to_string(minutes)}); }
