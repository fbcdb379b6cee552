#include "accounts/saved_keys.h"

#include <climits>
#include <ranges>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/time/date_time.h"
#include "platform/json.h"

const std::vector<SavedKey>& SavedKey::all() {
    static const std::vector<SavedKey> keys = [] {
        constexpr bool sent = true;
        std::vector<SavedKey> table = {
            // Progress
            {DBKeys::LastTruckUnlocked, most, number, "", sent},
            {DBKeys::TotalKeysToCollect, most, number, "", sent},
            {DBKeys::BoxKeyCounter, most, number, "", sent},
            {DBKeys::LastPlayedLevel, most, number, "", sent},
            {DBKeys::LastHighestLevelPlayed, most, number, "", sent},
            {DBKeys::LastHighestLevelUnlocked, most, number, "", sent},
            {DBKeys::LastHighestLevelCompleted, most, number, "", sent},
            {DBKeys::KeysOfLevels, further, text, "", sent},
            {DBKeys::Achievement, most, number, "", sent},
            {DBKeys::GameLevelFailCount, most, number, "", sent},
            {DBKeys::TimeGapForIntersitalAd, most, number, "", sent},

            // Goods
            {DBKeys::LifeStorage, lives, number, "", sent},
            {DBKeys::GameTotalCoins, balance, number, "", sent},
            {DBKeys::GameTotalDiamonds, balance, number, "", sent},
            {DBKeys::NoBurnBoosterStorage, balance, number, "", sent},
            {DBKeys::TwoXBoosterStorage, balance, number, "", sent},
            {DBKeys::InstaCookBoosterStorage, balance, number, "", sent},
            {DBKeys::AutoServeBoosterStorage, balance},
            {DBKeys::InstaServeBoosterStorage, balance, number, "", sent},
            {DBKeys::CandyBoosterStorage, balance, number, "", sent},
            {DBKeys::MagicBoosterStorage, balance, number, "", sent},
            {DBKeys::ChancesOutOfTime, balance, number, "", sent},
            {DBKeys::ChancesOutOfCustomer, balance, number, "", sent},
            {DBKeys::ChancesSpecialConstraint, balance, number, "", sent},
            {"SpinnerPendingCountLucky", balance},
            {"SpinnerPendingCountPremium", balance},
            {"SpinnerPendingCountDiamond", balance},
            {"SpinnerPendingCountBooster", balance},

            // Bought for good. The jar's size was never sent under the names that older games send.
            {DBKeys::CandyStorageLastPosValue, most, number, "", sent},
            {DBKeys::CandyStorageLastAchivedPos, most, number, "", sent},
            {DBKeys::CandyLastUpgradeCost, most, number, "", sent},
            {"LastPosValue", most},
            {"LastAchivedPos", most},
            {"LastUpgradeCost", most},
            {DBKeys::PurchaseCounter, most, number, "", sent},
            {DBKeys::NoAds_PurchasedKey, most, number, "", sent},

            // A day's gifts
            {DBKeys::FirstTimeFreeSpin, latest, number, "", sent},
            {DBKeys::SpinnerTimer, latest, text},
            {DBKeys::SpinnerTimerLastClaimDate, latest, number, DBKeys::SpinnerTimer},
            {DBKeys::MaxContiniousDayPlayed, days, number, "", sent},
            {DBKeys::DailyRewardIndexKey, days, number, "", sent},
            {DBKeys::DailyRewardClaimedKey, days, number, "", sent},
            {DBKeys::DailyRewardStreak, latest, number, "", sent},
            {DBKeys::DailyRewardClaimedDay, days, text},
            {DBKeys::DailyRewardCurrentDateKey, days, text},
            {DBKeys::DailyRewardNextDateKey, days, text},
            {DBKeys::DailyFirst6DaySaved, most},
            {DBKeys::lastWelcomeBackRewardDay, most},
            {DBKeys::lastWelcomeBackRewardDate, latest, text},
            {DBKeys::lastWelcomeBackRewardDate_StartTime, latest, text, DBKeys::lastWelcomeBackRewardDate},
            {DBKeys::DayStringBoosterReward, latest, text},
            {DBKeys::TodaysRewardID, latest, number, DBKeys::DayStringBoosterReward},
            {DBKeys::DailyBoosterRewardGenerated, latest, number, DBKeys::DayStringBoosterReward},

            // The VIP pass
            {DBKeys::IsVIP, latest, flag},
            {DBKeys::vipOfferPlayerDataKeyNew, latest, text},

            // The week's harvest
            {DBKeys::lastHarvestEndDate, latest, text},
            {DBKeys::HarvestActiveCellID, most, number, DBKeys::lastHarvestEndDate},
            {DBKeys::BoosterHarvestActiveCellID, most, number, DBKeys::lastHarvestEndDate},
            {DBKeys::SpoonHarvestActiveCellID, most, number, DBKeys::lastHarvestEndDate},
            {DBKeys::HarvestCurrentProgress, balance, number, DBKeys::HarvestActiveCellID},
            {DBKeys::BoosterDishHarvestPurchaseDate, latest, text},
            {DBKeys::SpoonDishHarvestPurchaseDate, latest, text},
        };
        for (const char* pass : {DBKeys::CookPass, DBKeys::GemPass, DBKeys::HalloweenPass}) {
            const std::string season = DBKeys::seasonPassActiveID + pass;
            table.push_back({season, latest, text});
            table.push_back({DBKeys::seasonPassCollectedKeyCount + pass, balance, number, season});
            table.push_back({DBKeys::seasonPassCollectedRewardsIDs + pass, list, text, season});
            table.push_back({DBKeys::seasonPassPurchaseIDs + pass, list, text});
            table.push_back({DBKeys::seasonPassStartTime + pass, latest, text, season});
            table.push_back({DBKeys::seasonPassCompleteTime + pass, latest, text, season});
        }
        return table;
    }();
    return keys;
}

const SavedKey* SavedKey::find(const std::string& key) {
    auto found = std::ranges::find(all(), key, &SavedKey::key);
    return found == all().end() ? nullptr : &*found;
}

Json SavedKey::saved() const {
    if (!always && !SPrefs::HasKey(key)) return {};
    if (type == text) return SPrefs::GetString(key);
    if (type == flag) return SPrefs::GetBool(key);
    return SPrefs::GetInt(key, key == DBKeys::DailyFirst6DaySaved ? -1 : 0);
}

void SavedKey::save(const Json& value) const {
    if (value.is_null())
        SPrefs::DeleteKey(key);
    else if (type == text)
        SPrefs::SetString(key, value.get<std::string>());
    else if (type == flag)
        SPrefs::SetBool(key, value);
    else
        MyDB::SETDATA(key, value.get<int>());
}

// ------------------------------------------------------------------ Merging

namespace {

Json at(const Json& values, const std::string& key) {
    auto found = values.find(key);
    return found == values.end() ? Json() : *found;
}

// A number, or the moment that a text names: a date, "TZSP#04/01/2026 00:00:00#", or ticks.
int64_t orderOf(const Json& value) {
    if (!value.is_string()) return value.is_null() ? 0 : value.get<int64_t>();
    std::string text = value;
    if (const size_t open = text.find('#'), close = text.rfind('#'); open != close)
        text = text.substr(open + 1, close - open - 1);
    try {
        return DateTime::parse(text).ticks;
    } catch (const std::invalid_argument&) { return std::atoll(text.c_str()); }
}

// Whether the run that `key` names is newer in `a` (above 0) or in `b`.
int64_t newer(const std::string& key, const Json& a, const Json& b) {
    if (key.empty()) return 0;
    const int64_t outer = newer(SavedKey::find(key)->run, a, b);
    return outer ? outer : orderOf(at(a, key)) - orderOf(at(b, key));
}

int both(int64_t sum) { return int(std::clamp<int64_t>(sum, 0, INT_MAX)); }

Json mergedNumber(SavedKey::Kind kind, const Json& known, int64_t here, int64_t cloud) {
    if (kind == SavedKey::most) return std::max(here, cloud);
    const int64_t base = known.is_null() ? std::min(here, cloud) : known.get<int64_t>();
    if (kind == SavedKey::balance) return both(here + cloud - base);
    return both(base + std::min<int64_t>(0, here - base) + std::min<int64_t>(0, cloud - base) +
                std::max<int64_t>({0, here - base, cloud - base}));
}

std::string joined(const std::string& here, const std::string& cloud) {
    std::string all = here;
    for (auto part : std::views::split(cloud, '$')) {
        const std::string entry(part.begin(), part.end());
        if (!entry.empty() && ("$" + all + "$").find("$" + entry + "$") == std::string::npos)
            all += (all.empty() ? "" : "$") + entry;
    }
    return all;
}

// What is absent in the cloud was dropped by an older game, or never sent.
Json mergedValue(SavedKey::Kind kind, const Json& known, const Json& here, const Json& cloud) {
    if (cloud.is_null()) return here;
    if (here.is_null()) return kind == SavedKey::latest && !known.is_null() ? Json() : cloud;
    if (kind == SavedKey::list) return joined(here, cloud);
    if (kind != SavedKey::latest) return mergedNumber(kind, known, here, cloud);
    if (known.is_null() || here == known) return cloud;
    return cloud == known || orderOf(here) > orderOf(cloud) ? here : cloud;
}

bool isFurther(const Json& here, const Json& cloud) {
    for (const char* key : {DBKeys::LastTruckUnlocked, DBKeys::BoxKeyCounter, DBKeys::LastHighestLevelUnlocked})
        if (!at(cloud, key).is_null() && at(cloud, key) != at(here, key)) return at(cloud, key) > at(here, key);
    return false;
}

// The side that has seen the later day counts. A run of days that goes back to the other side's, or to the day after,
// began when that one did.
void joinDays(Json& result, const Json& here, const Json& cloud) {
    const char* dayKey = DBKeys::DailyRewardCurrentDateKey;
    constexpr int64_t day = TimeSpan::days(1).ticks;
    const int64_t today = orderOf(at(here, dayKey)) / day, cloudToday = orderOf(at(cloud, dayKey)) / day;
    if (cloudToday == 0) return;
    const bool cloudIsLater = cloudToday > today;
    const Json &later = cloudIsLater ? cloud : here, &other = cloudIsLater ? here : cloud;
    const int64_t last = std::max(today, cloudToday), otherLast = std::min(today, cloudToday);
    for (const SavedKey& it : SavedKey::all())
        if (it.kind == SavedKey::days && !at(later, it.key).is_null()) result[it.key] = at(later, it.key);
    for (const char* key : {DBKeys::DailyRewardIndexKey, DBKeys::MaxContiniousDayPlayed}) {
        const int64_t run = orderOf(at(later, key)), began = otherLast - orderOf(at(other, key));
        if (otherLast > 0 && last - run <= otherLast + 1) result[key] = std::max(run, last - began);
    }
    if (int64_t index = orderOf(result[DBKeys::DailyRewardIndexKey]); index >= 100)
        result[DBKeys::DailyRewardIndexKey] = index % 100;
    if (today == cloudToday && at(other, DBKeys::DailyRewardClaimedKey) == 0) {
        result[DBKeys::DailyRewardClaimedKey] = 0;
        result[DBKeys::DailyRewardClaimedDay] = at(other, DBKeys::DailyRewardClaimedDay);
    }
}

}  // namespace

Json SavedKey::merged(const Json& known, const Json& here, const Json& cloud) {
    Json result = Json::object();
    for (const SavedKey& it : all()) {
        Json ours = at(here, it.key), theirs = at(cloud, it.key), base = at(known, it.key), value;
        const int64_t side = theirs.is_null() ? 1 : newer(it.run, here, cloud);
        if (it.kind == days || it.kind == further)
            value = it.kind == further && !theirs.is_null() && isFurther(here, cloud) ? theirs : ours;
        else if (side != 0)
            value = side > 0 ? ours : theirs;
        else {
            if (!base.is_null() && newer(it.run, known, here) != 0) base = it.type == number ? Json(0) : Json();
            value = mergedValue(it.kind, base, ours, theirs);
        }
        if (!value.is_null()) result[it.key] = value;
    }
    joinDays(result, here, cloud);
    return result;
}
