#include "accounts/saved_keys.h"

#include <climits>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/time/date_time.h"
#include "core/time/event_schedule.h"
#include "core/time/named_timers.h"
#include "platform/json.h"
#include "shell/rewards/claim.h"
#include "team_cloud/documents/texts.h"

int SavedKey::least() const { return key == DBKeys::DailyFirst6DaySaved ? -1 : 0; }

Json SavedKey::saved() const {
    if (!always && !SPrefs::HasKey(key)) return {};
    if (isText()) return SPrefs::GetString(key);
    if (type == flag) return SPrefs::GetBool(key);
    return SPrefs::GetInt(key, least());
}

void SavedKey::save(const Json& value) const {
    if (value.is_null() || (!always && !deleted().is_number() && value == deleted()))
        SPrefs::DeleteKey(key);
    else if (isText())
        SPrefs::SetString(key, value.get<std::string>());
    else if (type == flag)
        SPrefs::SetBool(key, value);
    else
        MyDB::SETDATA(key, value.get<int>());
}

Json SavedKey::deleted() const { return isText() ? Json("") : type == flag ? Json(false) : Json(0); }

bool SavedKey::isOfDays() const { return kind == days || tellsDay() || (!run.empty() && find(run)->isOfDays()); }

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
        for (const char* start : {"StartDate", "StartTime", "lastHarvestEndDate"})
            if (record.contains(start)) return orderOf(record[start]);
        return 0;
    }
    if (const size_t open = text.find('#'), close = text.rfind('#'); open != close)
        text = text.substr(open + 1, close - open - 1);
    try {
        return DateTime::parse(text).ticks;
    } catch (const std::invalid_argument&) { return std::atoll(text.c_str()); }
}

// Devices begin a run at moments of their own. The calendar knows that it is the same one.
int64_t momentOf(const SavedKey& row, const Json& value) {
    return row.endOf && value.is_string() ? row.endOf(value) : orderOf(value);
}
int64_t runOf(const SavedKey& row, const Json& value) {
    const int64_t moment = momentOf(row, value);
    return row.event.empty() ? moment : EventSchedule::endOfRun(row.event, DateTime{moment}).ticks;
}

// One that was deleted comes after the one that was known.
int64_t runIn(const SavedKey& row, const Json& known, const Json& values) {
    const Json value = at(values, row.key), before = at(known, row.key);
    return value == "" && !before.is_null() && before != "" ? runOf(row, before) + 1 : runOf(row, value);
}

// Whether the run that `key` names is newer in `a` (above 0) or in `b`: the one that is no longer what was known, else
// the later one.
int64_t newer(const std::string& key, const Json& known, const Json& a, const Json& b) {
    if (key.empty()) return 0;
    const SavedKey& row = *SavedKey::find(key);
    if (const int64_t outer = newer(row.run, known, a, b)) return outer;
    if (!row.event.empty() && at(b, key).is_null()) return 0;  // an older game didn't send it
    const int64_t inA = runIn(row, known, a), inB = runIn(row, known, b);
    if (inA == inB || at(known, key).is_null() || newer(row.run, known, known, a)) return inA - inB;
    const int64_t before = runOf(row, at(known, key));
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

std::string eventOf(const SavedKey& row) {
    return row.event.empty() && !row.run.empty() ? eventOf(*SavedKey::find(row.run)) : row.event;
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

using Amounts = SavedKey::Amounts;
using Claims = SavedKey::Claims;

// A text that stays the same stays as it is written. Of two beginnings of one run the first stands: the other device
// would have found it. What adds up has no beginning.
Json mergedRecord(const SavedKey& row, const Json& known, const Json& here, const Json& cloud, Amounts& twice) {
    if (cloud == known || (here == cloud && row.sum.empty())) return here;
    if (here == known) return cloud;
    const Json before = recordOf(known), ours = recordOf(here), theirs = recordOf(cloud);
    if (ours.is_null()) return before.empty() || orderOf(cloud) > orderOf(known) ? cloud : here;
    if (theirs.is_null()) return before.empty() || orderOf(here) > orderOf(known) ? here : cloud;
    if (const int64_t later = row.sum.empty() ? momentOf(row, here) - momentOf(row, cloud) : 0)
        return (later > 0) == (runOf(row, here) != runOf(row, cloud)) ? here : cloud;
    Json all = unitedRecord(before, ours, theirs);
    Amounts base = row.sums(known), theirSums = row.sums(cloud);
    for (auto& [place, sum] : row.sums(here))
        if (theirSums.contains(place))
            all[place.substr(row.key.size() + 1)] = mergedNumber(
                SavedKey::balance, before.is_null() ? Json() : Json(base[place] + twice[place]), sum, theirSums[place]);
    return jsonText(all);
}

// ------------------------------------------------------------------ Claims

// What two devices have both had: of different amounts the lesser.
int64_t common(int64_t here, int64_t cloud) {
    return here > 0 ? std::clamp<int64_t>(cloud, 0, here) : std::clamp<int64_t>(cloud, here, 0);
}

// The oldest are forgotten first.
Json mergedClaims(const Json& here, const Json& cloud) {
    constexpr size_t most = 150;  // three hours of play, which is days for most
    Claims all = SavedKey::claimsIn(cloud);
    for (auto& [name, amounts] : SavedKey::claimsIn(here))
        for (auto& [place, amount] : amounts) all[name][place] += amount - common(all[name][place], amount);
    while (all.size() > most)
        all.erase(std::ranges::min_element(all, {}, [](auto& it) { return it.second[SavedKey::claimedAt]; }));
    return jsonText(all);
}

Claims claimedSince(const Json& known, const Json& values) {
    auto claims = [](const Json& of) { return SavedKey::claimsIn(at(of, SavedKey::claimsKey)); };
    Claims before = claims(known), since = claims(values);
    std::erase_if(since, [&](const auto& it) { return it.second == before[it.first]; });
    for (auto& [name, amounts] : since) {
        for (auto& [place, amount] : amounts) amount -= before[name][place];
        amounts.erase(SavedKey::claimedAt);
    }
    return since;
}

// By both sides, since they last agreed. Each of the others' claims can be the same as one here. Where a gift was drawn
// anew, and has nothing in common with theirs, theirs stays.
Amounts paidTwice(const Json& known, const Json& here, const Json& cloud) {
    Amounts sums;
    Claims theirs = claimedSince(known, cloud);
    for (auto& [name, amounts] : claimedSince(known, here)) {
        const auto same = std::ranges::find_if(theirs, [&](auto& it) { return isSameClaim(name, it.first); });
        if (same == theirs.end()) continue;
        Amounts& other = same->second;
        const bool isOther = !other.empty() && std::ranges::none_of(amounts, [&](auto& it) {
            return common(it.second, other[it.first]) != 0;
        });
        for (auto& [place, amount] : amounts) sums[place] += isOther ? amount : common(amount, other[place]);
        theirs.erase(same);
    }
    return sums;
}

// Of a countdown that both sides have prolonged: what each has added follows the other's, from when the last one did.
Json mergedTime(const std::string& key, const Json& known, const Json& here, const Json& cloud, Amounts& twice) {
    const Json ours = at(here, key), theirs = at(cloud, key), before = at(known, key);
    if (theirs.is_null() || theirs == before || theirs == ours) return ours;
    if (ours.is_null() || ours == before) return theirs;
    const Json& later = orderOf(ours) > orderOf(theirs) ? ours : theirs;
    const std::string start = key + GlobalTimerScript::_StartTime;
    const int64_t since = std::max(orderOf(at(here, start)), orderOf(at(cloud, start)));
    auto left = [since](const Json& end) { return std::max<int64_t>(0, orderOf(end) - since); };
    const int64_t end = since + left(ours) + left(theirs) - left(before) - twice[key];
    return since > 0 && end > orderOf(later) ? Json(DateTime{end}.text()) : later;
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

Amounts SavedKey::sums(const Json& value) const {
    if (kind == balance) return {{key, orderOf(value)}};
    Amounts entries;
    const Json record = sum.empty() ? Json() : recordOf(value);
    for (auto& [name, number] : record.items())
        if (number.is_number() && (sum == name || sum == everyEntry)) entries[key + "/" + name] = number;
    return entries;
}

Claims SavedKey::claimsIn(const Json& text) {
    try {
        return parseJson(text.get<std::string>()).get<Claims>();
    } catch (const Json::exception&) { return {}; }  // a damaged one counts as none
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
        else if (it.kind == time)
            value = mergedTime(it.key, known, here, cloud, twice);
        else if (side != 0)
            value = side > 0 ? ours : theirs;
        else {
            const bool isNewRun = !at(known, it.run).is_null() && newer(it.run, known, known, here) != 0;
            if (!base.is_null() && isNewRun) base = it.type == number ? Json(0) : it.kind == record ? "{}" : Json();
            if (it.kind == balance && !base.is_null()) base = base.get<int64_t>() + twice[it.key];
            value = mergedValue(it, base, ours, theirs, twice);
        }
        if (!value.is_null()) result[it.key] = value;
    }
    joinDays(result, known, here, cloud);
    return result;
}

SavedKey::Keys SavedKey::unpaid(const Keys& before, const Json& known, const Json& here, const Json& cloud) {
    Keys unheard, left, keys;  // the first two are events. What only tells a day, or how rivals do, owes nothing
    for (const SavedKey& it : all()) {
        const Json ours = at(here, it.key), theirs = at(cloud, it.key);
        const bool isWon = it.kind != seen && !it.tellsDay() && !ours.is_null() && ours != it.deleted();
        if (isWon && (ours != at(known, it.key) || before.contains(it.key))) unheard.insert(eventOf(it));
        const bool tellsRun = !it.event.empty() && (leads(it) || it.kind == record);
        if (tellsRun && orderOf(ours) > 0 && runOf(it, theirs) > runOf(it, ours)) left.insert(it.event);
    }
    for (const SavedKey& it : all())
        if (const std::string event = eventOf(it); left.contains(event) && unheard.contains(event)) keys.insert(it.key);
    return keys;
}
