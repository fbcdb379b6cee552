/*
 * Keeps the run of login days in the saved preferences and answers what each day gives and whether
 * today's reward is open. DateValidation has to run before the questions are asked on a new day:
 * it joins today to the earlier runs, writes the index and opens the reward. markClaimed then
 * closes it, and isOpen needs both of its traces, the claimed flag and the claimed date, to agree.
 * Rewards come from two tables, chosen by how many of the first days were already paid.
 */
#include "rewards/calendar/login_days.h"

#include "accounts/runs.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/notifications.h"
#include "core/services/utilities.h"
#include "core/time/saved_moment.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "rewards/parts/reward_day.h"

using Days = DailyRewardInitilizer;

namespace {

struct Tables {
    std::vector<Rewards> rewardData, rewardDataAfter6Days;
};

// Read at the first call and kept, so the references handed out by rewardsOf stay good.
const Tables& tables() {
    static const Tables read = [] {
        Tables days;
        Resources::use("rewards/login_days", [&](const Json& file) {
            for (const Json& day : file.at("days")) days.rewardData.push_back(readRewards(day));
            for (const Json& day : file.at("first_days_again")) days.rewardDataAfter6Days.push_back(readRewards(day));
        });
        return days;
    }();
    return read;
}

std::string dateText(DateTime day) { return day.text().substr(0, 10); }  // "03/02/2026"
// -1 stands for none had, because 0 is already the first day.
int firstDaysHad() { return SPrefs::GetInt(DBKeys::DailyFirst6DaySaved, -1); }

}  // namespace

// A device that knows nothing of the run may have claimed the first day's reward: this one's is still due.
static const std::string cycle = "DailyReward", toldBy = DBKeys::DailyRewardIndexKey;
static const SavedKeys savedDays{
    SavedKey::inCycle(cycle, {{DBKeys::DailyRewardCurrentDateKey, SavedKey::latest, SavedKey::moment},
                              {DBKeys::DailyRewardNextDateKey, SavedKey::latest, SavedKey::moment},
                              {DBKeys::DailyRewardClaimedDay, SavedKey::latest, SavedKey::moment, toldBy},
                              {DBKeys::DailyRewardClaimedKey, SavedKey::latest, SavedKey::number, toldBy},
                              {DBKeys::DailyRewardIndexKey, SavedKey::most},
                              {DBKeys::MaxContiniousDayPlayed, SavedKey::most}})};

// Two saved dates tell it, in case one of them is damaged.
static std::optional<DateTime> savedDay() {
    const auto next = savedMoment(DBKeys::DailyRewardNextDateKey);
    // The next date serves only if the current one can't be read: its day less one. With neither,
    // the result is empty.
    if (const auto last = savedMoment(DBKeys::DailyRewardCurrentDateKey); last || !next) return last;
    return *next - TimeSpan::days(1);
}

// Must stand below cycle, as the statics of a file are built from the top down.
static const PastRuns lastDays{cycle};

// The run of days goes on from the day before, whichever device was there.
void Days::DateValidation() {
    if (GameUtilities::IsTimeMisMatched()) return;
    const DateTime today = rewardDay();
    int index = 0, days = 0;
    // Each call compares a day with the one before it, so the runs must come in order of date.
    // Exactly one day later goes on, any other gap starts from 0, and an index already saved is
    // not lowered. After index 4, the next day with 0 saved gives max(0, 5) = 5; after 99 the
    // index returns to 0, while days counts on.
    auto next = [&, last = DateTime{}](DateTime day) mutable {
        const bool goesOn = day - std::exchange(last, day) == TimeSpan::days(1);
        index = std::max(SPrefs::GetInt(DBKeys::DailyRewardIndexKey), goesOn ? (index + 1) % MaxRewardDays : 0);
        days = std::max(SPrefs::GetInt(DBKeys::MaxContiniousDayPlayed), goesOn ? days + 1 : 0);
    };
    // A run with no readable date counts as the empty date, so today doesn't go on from it.
    lastDays.each([&] { next(savedDay().value_or(DateTime{})); });
    next(today);
    // Writing again on the same day would reopen a reward already claimed.
    if (savedDay() == today && index == SPrefs::GetInt(DBKeys::DailyRewardIndexKey)) return;
    SPrefs::SetInt(DBKeys::MaxContiniousDayPlayed, days);
    SPrefs::SetInt(DBKeys::DailyRewardIndexKey, index);
    // 1 means still to be claimed, and markClaimed sets 0. The claimed date goes too, since isOpen
    // asks for both.
    SPrefs::SetInt(DBKeys::DailyRewardClaimedKey, 1);
    SPrefs::DeleteKey(DBKeys::DailyRewardClaimedDay);
    SPrefs::SetString(DBKeys::DailyRewardCurrentDateKey, dateText(today));
    SPrefs::SetString(DBKeys::DailyRewardNextDateKey, dateText(today + TimeSpan::days(1)));
}

bool Days::CanCollectRewardToday() {
    if (!SPrefs::HasKey(DBKeys::DailyRewardClaimedDay)) return true;
    if (const auto claimed = savedMoment(DBKeys::DailyRewardClaimedDay)) return rewardDay() > claimed->date();
    // A date that can't be read would otherwise stay and be asked again; without it the reward
    // counts as not yet collected.
    SPrefs::DeleteKey(DBKeys::DailyRewardClaimedDay);
    return true;
}

static DateTime nextReward() {
    const DateTime now = GameUtilities::Now();
    return Days::CanCollectRewardToday() ? now : now.date() + TimeSpan::days(1);
}
static const ReminderPromise reminders[] = {{LocalNotificationID::After_Day1_Free_Reward_Available, nextReward},
                                            {LocalNotificationID::After_Day32_Daily_rewards, nextReward}};

bool Days::isTodayRewardClaimed() {
    return GameUtilities::IsTimeMisMatched() || SPrefs::GetInt(DBKeys::DailyRewardClaimedKey) == 0;
}
// The clamp keeps a damaged saved index within the table's days.
int Days::currentRewardIndex() { return std::clamp(SPrefs::GetInt(DBKeys::DailyRewardIndexKey), 0, MaxRewardDays - 1); }

TabStatus Days::statusOf(int index) {
    // Days before the current one show as claimed, and so does the current one when it isn't open,
    // even if only the clock is wrong.
    if (index > currentRewardIndex()) return TabStatus::Default;
    return index == currentRewardIndex() && isOpen() ? TabStatus::ReadyToClaim : TabStatus::Claimed;
}

const Rewards& Days::rewardsOf(int index) {
    // With the first three days had, firstDaysHad is 2: indexes 0 to 2 pay from the second table
    // and 3 from the main one. An index past the second table's end falls back to the main one.
    const bool again = index <= firstDaysHad() && size_t(index) < tables().rewardDataAfter6Days.size();
    return (again ? tables().rewardDataAfter6Days : tables().rewardData).at(size_t(index));
}

void Days::markClaimed(bool doubled, int index) {
    // A doubled reward may be paid after midnight for the day before; today's must then stay open.
    if (index == currentRewardIndex()) {
        SPrefs::SetInt(DBKeys::DailyRewardClaimedKey, 0);
        // The later of the two moments, so the saved date never falls before the reward day that
        // CanCollectRewardToday compares it with.
        SPrefs::SetString(DBKeys::DailyRewardClaimedDay, std::max(GameUtilities::Now(), rewardDay()).text());
    }
    // Counted from 1: index 4 makes a streak of 5, and a lower day leaves it as it was.
    SPrefs::SetInt(DBKeys::DailyRewardStreak, std::max(streak(), index + 1));
    if (!doubled && index < week - 1) SPrefs::SetInt(DBKeys::DailyFirst6DaySaved, std::max(firstDaysHad(), index));
    // Sent last, so that listeners already find the claim saved.
    OnRewardClaimEvent(index);
}

int Days::streak() { return SPrefs::GetInt(DBKeys::DailyRewardStreak); }
int Days::milestone() {
    // Once today is claimed, the count starts from tomorrow. Index 6 gives day 7 while open and
    // day 14 after the claim; index 98 would give 105 and is held at 100.
    const int next = currentRewardIndex() + (isOpen() ? 0 : 1);
    return std::min((next / week + 1) * week, MaxRewardDays);
}
const Rewards& Days::milestoneRewards() { return tables().rewardData.at(size_t(milestone() - 1)); }
