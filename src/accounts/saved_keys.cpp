#include "accounts/saved_keys.h"

#include <climits>
#include <ranges>

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/time/date_time.h"
#include "core/time/named_timers.h"
#include "platform/json.h"
#include "team_cloud/documents/account_values.h"
#include "team_cloud/documents/texts.h"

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
            {"LifeTimer", latest, text},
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

            // Bought for good. The jar's size has other names today (rewards/candy).
            {DBKeys::CandyStorageLastPosValue, most, number, "", sent},
            {DBKeys::CandyStorageLastAchivedPos, most, number, "", sent},
            {DBKeys::CandyLastUpgradeCost, most, number, "", sent},
            {DBKeys::PurchaseCounter, most, number, "", sent},
            {DBKeys::NoAds_PurchasedKey, most, number, "", sent},

            // A day's gifts
            {DBKeys::FirstTimeFreeSpin, latest, number, "", sent},
            {DBKeys::MaxContiniousDayPlayed, days, number, "", sent},
            {DBKeys::DailyRewardIndexKey, days, number, "", sent},
            {DBKeys::DailyRewardClaimedKey, days, number, "", sent},
            {DBKeys::DailyRewardStreak, latest, number, "", sent},
            {DBKeys::DailyRewardClaimedDay, days, text},
            {DBKeys::DailyRewardCurrentDateKey, days, text},
            {DBKeys::DailyRewardNextDateKey, days, text},
            {DBKeys::DailyFirst6DaySaved, most},

            // Once for each account
            {DBKeys::IsCollectGoogleReward, most, flag},
            {DBKeys::IsCollectFBReward, most, flag},
            {DBKeys::IsInviteOnce, most},
            {"GetNotificationRewardKey", most},
            {"Is7DaysClainNotificationKey", most},

            // Shown or asked once
            {DBKeys::FirstTimeUnlockedLevel, seen},
            {"FirstTimeShowAdCongratePanel", seen},

            {DBKeys::AllLevelCompleted, latest},
            {DBKeys::AllTruckCompleted, latest},
            {DBKeys::StreakCount, latest},
            {DBKeys::MaxStreakCount, most},
            {claimsKey, claims, text},
        };
        for (TimerKeys timer : {TimerKeys::UnlimitedPlayTimeTimer, TimerKeys::NoburnTimer, TimerKeys::InstaCookTimer,
                                TimerKeys::TwoXCoinTimer, TimerKeys::AutoServeTimer}) {
            const std::string name(nameOf(timer));
            table.push_back({name, latest, text});
            table.push_back({name + GlobalTimerScript::_StartTime, latest, text, name});
        }
        table.push_back({DBKeys::UnlimitedPlayTime, latest, number, "UnlimitedPlayTimeTimer"});
        for (const char* booster : {DBKeys::NoBurnBoosterStorage, DBKeys::TwoXBoosterStorage,
                                    DBKeys::InstaCookBoosterStorage, DBKeys::AutoServeBoosterStorage})
            table.push_back({std::string(booster) + "_IsUnlocked", seen});  // its lock was seen to fall off
        for (const AccountValue& it : AccountValue::all())
            if (it.kind) table.push_back({it.key, *it.kind, it.type, it.run, false, it.sum});
        return table;
    }();
    return keys;
}

const SavedKey* SavedKey::find(const std::string& key) {
    auto found = std::ranges::find(all(), key, &SavedKey::key);
    return found == all().end() ? nullptr : &*found;
}

int SavedKey::least() const { return key == DBKeys::DailyFirst6DaySaved ? -1 : 0; }

Json SavedKey::saved() const {
    if (!always && !SPrefs::HasKey(key)) return {};
    if (type == text) return SPrefs::GetString(key);
    if (type == flag) return SPrefs::GetBool(key);
    return SPrefs::GetInt(key, least());
}

void SavedKey::save(const Json& value) const {
    if (value.is_null() || (!always && type != number && value == deleted()))
        SPrefs::DeleteKey(key);
    else if (type == text)
        SPrefs::SetString(key, value.get<std::string>());
    else if (type == flag)
        SPrefs::SetBool(key, value);
    else
        MyDB::SETDATA(key, value.get<int>());
}

Json SavedKey::deleted() const { return type == text ? Json("") : type == flag ? Json(false) : Json(0); }

// ------------------------------------------------------------------ Merging

namespace {

Json at(const Json& values, const std::string& key) {
    auto found = values.find(key);
    return found == values.end() ? Json() : *found;
}

Json recordOf(const Json& text) {
    try {
        return text.is_string() ? parseJson(text.get<std::string>()) : Json();
    } catch (const Json::exception&) { return {}; }  // a damaged one counts as none
}

// A number, or the moment that a text names: a date, "TZSP#04/01/2026 00:00:00#", ticks, or when a record began.
int64_t orderOf(const Json& value) {
    if (value.is_boolean()) return value.get<bool>();
    if (!value.is_string()) return value.is_null() ? 0 : value.get<int64_t>();
    std::string text = value;
    if (text.starts_with('{')) {
        const Json record = recordOf(value);
        for (const char* start : {"StartDate", "StartTime", "VIPOfferPurchaseDay"})
            if (record.contains(start)) return orderOf(record[start]);
        return 0;
    }
    if (const size_t open = text.find('#'), close = text.rfind('#'); open != close)
        text = text.substr(open + 1, close - open - 1);
    try {
        return DateTime::parse(text).ticks;
    } catch (const std::invalid_argument&) { return std::atoll(text.c_str()); }
}

// One that was deleted comes after the one that was known.
int64_t orderOfRun(const std::string& key, const Json& known, const Json& values) {
    const Json value = at(values, key), before = at(known, key);
    return value == "" && !before.is_null() && before != "" ? orderOf(before) + 1 : orderOf(value);
}

// Whether the run that `key` names is newer in `a` (above 0) or in `b`: the one that is no longer what was known, else
// the later one.
int64_t newer(const std::string& key, const Json& known, const Json& a, const Json& b) {
    if (key.empty()) return 0;
    if (const int64_t outer = newer(SavedKey::find(key)->run, known, a, b)) return outer;
    const int64_t inA = orderOfRun(key, known, a), inB = orderOfRun(key, known, b);
    if (inA == inB || at(known, key).is_null()) return inA - inB;
    const int64_t before = orderOf(at(known, key));
    return inB == before ? 1 : inA == before ? -1 : inA - inB;
}

// Others belong to its run.
bool leads(const SavedKey& row) {
    static const auto runs = [] {
        std::set<std::string> keys;
        for (const SavedKey& it : SavedKey::all()) keys.insert(it.run);
        return keys;
    }();
    return row.kind != SavedKey::most && runs.contains(row.key);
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
    const auto ours = filledPiecesOf(here, "$");
    for (const std::string& entry : filledPiecesOf(cloud, "$"))
        if (!std::ranges::count(ours, entry)) all += (all.empty() ? "" : "$") + entry;
    return all;
}

// What both sides have changed counts once: the greater number, a mark that either has set, the longer list.
Json unitedRecord(const Json& known, const Json& here, const Json& cloud) {
    if (here == cloud || cloud == known || cloud.is_null()) return here;
    if (here == known || here.is_null()) return cloud;
    if (here.is_object() && cloud.is_object()) {
        Json both = here;
        for (auto& [name, theirs] : cloud.items())
            both[name] = unitedRecord(known.is_object() ? at(known, name) : Json(), at(here, name), theirs);
        return both;
    }
    if (here.is_array() && here.size() == cloud.size()) {
        Json both = here;
        for (size_t i = 0; i < here.size(); ++i)
            both[i] = unitedRecord(known.is_array() && i < known.size() ? known[i] : Json(), here[i], cloud[i]);
        return both;
    }
    if (here.is_array() && cloud.is_array()) return here.size() > cloud.size() ? here : cloud;
    return here.type() == cloud.type() && orderOf(cloud) > orderOf(here) ? cloud : here;
}

using Amounts = std::map<std::string, int64_t>;

// A text that stays the same stays as it is written.
Json mergedRecord(const SavedKey& row, const Json& known, const Json& here, const Json& cloud, Amounts& twice) {
    if (cloud == known || (here == cloud && row.sum.empty())) return here;
    if (here == known) return cloud;
    const Json before = recordOf(known), ours = recordOf(here), theirs = recordOf(cloud);
    if (ours.is_null()) return known.is_null() || orderOf(cloud) > orderOf(known) ? cloud : here;
    if (theirs.is_null()) return known.is_null() || orderOf(here) > orderOf(known) ? here : cloud;
    if (int64_t later = orderOf(here) - orderOf(cloud)) return later > 0 ? here : cloud;
    Json all = unitedRecord(before, ours, theirs);
    Amounts base = row.sums(known), theirSums = row.sums(cloud);
    for (auto& [place, sum] : row.sums(here))
        if (theirSums.contains(place))
            all[place.substr(row.key.size() + 1)] = mergedNumber(
                SavedKey::balance, before.is_null() ? Json() : Json(base[place] + twice[place]), sum, theirSums[place]);
    return jsonText(all);
}

// ------------------------------------------------------------------ Claims

// What each has changed, by its day and its marks, a line for each.
using Claims = std::map<std::string, Amounts>;

Claims claimsIn(const Json& text) {
    try {
        return parseJson(text.get<std::string>()).get<Claims>();
    } catch (const Json::exception&) { return {}; }  // a damaged one counts as none
}

Json mergedClaims(const Json& here, const Json& cloud) {
    constexpr size_t most = 150;  // three hours of play, which is days for most
    Claims all = claimsIn(here);
    all.merge(claimsIn(cloud));
    while (all.size() > most) all.erase(all.begin());
    return jsonText(all);
}

bool shareMark(const std::string& claim, const std::string& other) {
    const auto marks = piecesOf(claim, "\n"), others = piecesOf(other, "\n");
    return std::any_of(marks.begin() + 1, marks.end(),
                       [&](const std::string& mark) { return std::count(others.begin() + 1, others.end(), mark) > 0; });
}

// What both sides have claimed since they last agreed, alone or together with other things; where one has been paid
// less for it, that.
Amounts paidTwice(const Json& known, const Json& here, const Json& cloud) {
    Amounts sums;
    const Claims before = claimsIn(at(known, SavedKey::claimsKey));
    Claims ours = claimsIn(at(here, SavedKey::claimsKey)), theirs = claimsIn(at(cloud, SavedKey::claimsKey));
    for (auto& [claim, paid] : ours)
        for (auto& [other, theirPaid] : theirs) {
            if (before.contains(claim) || before.contains(other) || !shareMark(claim, other)) continue;
            for (auto& [place, amount] : paid) {
                int64_t& theirAmount = theirPaid[place];
                const int64_t twice = amount > 0 ? std::clamp<int64_t>(theirAmount, 0, amount)
                                                 : std::clamp<int64_t>(theirAmount, amount, 0);
                sums[place] += twice;
                amount -= twice;
                theirAmount -= twice;
            }
        }
    return sums;
}

// What is absent in the cloud was dropped by an older game, or never sent.
Json mergedValue(const SavedKey& row, const Json& known, const Json& here, const Json& cloud, Amounts& twice) {
    const SavedKey::Kind kind = row.kind;
    if (cloud.is_null()) return here;
    if (here.is_null()) return cloud;
    if (kind == SavedKey::list) return joined(here, cloud);
    if (kind == SavedKey::claims) return mergedClaims(here, cloud);
    if (kind == SavedKey::record || kind == SavedKey::further) return mergedRecord(row, known, here, cloud, twice);
    if (here.is_boolean() && kind == SavedKey::most) return here == true ? here : cloud;
    if (kind != SavedKey::latest && kind != SavedKey::seen) return mergedNumber(kind, known, here, cloud);
    if (here == known || (known.is_null() && kind == SavedKey::latest && here.is_number())) return cloud;
    return cloud == known || orderOf(here) > orderOf(cloud) ? here : cloud;
}

// Above 0: this device is further than the cloud.
int lead(const Json& here, const Json& cloud) {
    for (const char* key : {DBKeys::LastTruckUnlocked, DBKeys::BoxKeyCounter, DBKeys::LastHighestLevelUnlocked})
        if (!at(cloud, key).is_null() && at(cloud, key) != at(here, key))
            return at(cloud, key) > at(here, key) ? -1 : 1;
    return 0;
}

// The side that has seen the later day counts. A run of days that goes back to the other side's, or to the day after,
// began when that one did.
void joinDays(Json& result, const Json& known, const Json& here, const Json& cloud) {
    const char* dayKey = DBKeys::DailyRewardCurrentDateKey;
    constexpr int64_t day = TimeSpan::days(1).ticks;
    const int64_t today = orderOf(at(here, dayKey)) / day, cloudToday = orderOf(at(cloud, dayKey)) / day;
    const bool isNews = std::ranges::any_of(SavedKey::all(), [&](const SavedKey& it) {
        return it.kind == SavedKey::days && at(cloud, it.key) != at(known, it.key);
    });
    if (cloudToday == 0 || !isNews) return;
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

// ------------------------------------------------------------------ What a claim changes

Amounts SavedKey::sums(const Json& value) const {
    if (kind == balance) return {{key, orderOf(value)}};
    Amounts entries;
    const Json record = sum.empty() ? Json() : recordOf(value);
    for (auto& [name, number] : record.items())
        if (number.is_number() && (sum == name || sum == everyEntry)) entries[key + "/" + name] = number;
    return entries;
}

static int64_t dayOf(const Json& value) { return orderOf(value) / TimeSpan::days(1).ticks; }

static std::string told(const Json& value) { return dayOf(value) > 0 ? std::to_string(dayOf(value)) : jsonText(value); }

std::vector<std::string> SavedKey::marks(const Json& unclaimed, const Json& claimed, int64_t today) const {
    const Json before = at(unclaimed, key), after = at(claimed, key);
    if (before == after || kind == balance || kind == lives || kind == seen || kind == claims) return {};
    const bool isGone = after.is_null() || after == deleted();
    const int64_t itsTime = isGone ? orderOf(before) : dayOf(after);
    const std::string during = " " + (!run.empty()                         ? told(at(unclaimed, run))
                                      : dayOf(isGone ? before : after) > 0 ? std::to_string(itsTime)
                                      : kind == most                       ? ""
                                                                           : std::to_string(today));
    if (isGone) return {key + " gone" + during};

    auto pieces = [this](const Json& value) {
        if (kind == record) return recordOf(value).flatten();
        if (!value.is_string() || dayOf(value) > 0) return Json{{"", value}};
        Json entries = Json::object();
        for (const std::string& entry : piecesOf(value.get<std::string>(), "$,/")) entries[entry] = "";
        return entries;
    };
    constexpr int64_t mostSteps = 9;  // chests that are opened at once are opened one by one elsewhere
    std::vector<std::string> all;
    const Json old = pieces(before), now = pieces(after);
    const Amounts summed = sums(after);
    for (auto& [name, value] : now.items()) {
        const bool counts = value.is_number() && dayOf(value) == 0;
        if (value == at(old, name) || value == false || summed.contains(key + name)) continue;
        const int64_t last = counts ? orderOf(value) : 0, from = std::max(orderOf(at(old, name)), last - mostSteps);
        for (int64_t step = from + 1; step <= last; ++step)
            all.push_back(key + name + "=" + std::to_string(step) + during);
        if (!counts) all.push_back(key + name + "=" + told(value) + during);
    }
    return all;
}

Json SavedKey::merged(const Json& known, const Json& here, const Json& cloud) {
    Json result = Json::object();
    auto twice = paidTwice(known, here, cloud);
    for (const SavedKey& it : all()) {
        Json ours = at(here, it.key), theirs = at(cloud, it.key), base = at(known, it.key), value;
        const int64_t side = theirs.is_null()     ? 1
                             : it.kind == further ? lead(here, cloud)
                                                  : newer(leads(it) ? it.key : it.run, known, here, cloud);
        if (it.kind == days)
            value = ours;
        else if (side != 0)
            value = side > 0 ? ours : theirs;
        else {
            const bool isNewRun = !at(known, it.run).is_null() && newer(it.run, known, known, here) != 0;
            if (!base.is_null() && isNewRun) base = it.type == number ? Json(0) : Json();
            if (it.kind == balance && !base.is_null()) base = base.get<int64_t>() + twice[it.key];
            value = mergedValue(it, base, ours, theirs, twice);
        }
        if (!value.is_null()) result[it.key] = value;
    }
    joinDays(result, known, here, cloud);
    return result;
}
