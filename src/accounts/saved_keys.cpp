#include "accounts/saved_keys.h"

#include <climits>

#include "accounts/claims.h"
#include "accounts/runs.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/time/calendar.h"
#include "core/time/named_timers.h"
#include "platform/doors/stand_in.h"
#include "platform/json.h"
#include "team_cloud/documents/texts.h"

Json SavedKey::saved() const {
    if (!always && !SPrefs::HasKey(key)) return {};
    if (isText()) return SPrefs::GetString(key);
    if (type == flag) return SPrefs::GetBool(key);
    return SPrefs::GetInt(key);
}

void SavedKey::save(const Json& value) const {
    if (value.is_null() || value == deleted())
        SPrefs::DeleteKey(key);
    else if (isText())
        SPrefs::SetString(key, value.get<std::string>());
    else if (type == flag)
        SPrefs::SetBool(key, value);
    else
        MyDB::SETDATA(key, value.get<int>());
}

Json SavedKey::deleted() const { return type == flag ? Json(false) : Json(""); }

Json SavedKey::readable(const Json& value) const {
    int read = 0;
    if (value == deleted() || (isText() && value.is_string()) || (type == flag && value.is_boolean())) return value;
    if (isText() || type == flag || value.is_null()) return {};
    return readNumber(value.is_string() ? value.get<std::string>() : jsonText(value), read) ? Json(read) : Json();
}

const Json& valueIn(const SavedValues& values, std::string_view name) {
    static const Json none;
    const auto found = values.find(name);
    return found == values.end() ? none : found->second;
}

// ------------------------------------------------------------------ Merging

namespace {

// A damaged one counts as none.
Json recordOf(const Json& text) { return text.is_string() ? jsonOrNull(text.get<std::string>()) : Json(); }

// A number, or the moment that a text names: a date, "TZSP#04/01/2026 00:00:00#", ticks, or when a record began.
int64_t orderOf(const Json& value) {
    if (value.is_boolean()) return value.get<bool>();
    if (!value.is_string()) return value.is_null() ? 0 : value.get<int64_t>();
    std::string text = value;
    if (text.starts_with('{')) {
        const Json record = recordOf(value);
        for (const char* start : {"StartDate", "StartTime", "frozenQuestStartTime", "lastHarvestEndDate"})
            if (record.contains(start)) return orderOf(record[start]);
        return 0;
    }
    if (const size_t open = text.find('#'), close = text.rfind('#'); open != close)
        text = text.substr(open + 1, close - open - 1);
    try {
        return DateTime::parse(text).ticks;
    } catch (const std::invalid_argument&) {
        char* end = nullptr;
        const int64_t number = std::strtoll(text.c_str(), &end, 10);
        return *end ? 0 : number;
    }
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
            both[name] = unitedRecord(known.is_object() ? known.value(name, Json()) : Json(), both[name], theirs);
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

struct Merge {
    const SavedValues &known, &here, &cloud;
    SavedKey::Amounts twice = LatestClaims::paidTwice(known, here, cloud);

    Json sum(const std::string& place, const Json& known, int64_t ours, int64_t theirs, bool isGivenBack = false) {
        const int64_t base = known.is_null() ? std::min(ours, theirs) : orderOf(known) + twice[place];
        const int64_t byTime = isGivenBack ? std::max<int64_t>(0, std::min(ours, theirs) - base) : 0;
        return int(std::clamp<int64_t>(ours + theirs - base - byTime, 0, INT_MAX));
    }

    // In this value's run, since both sides last agreed.
    bool hasEarned(const SavedValues& side, const std::string& name) {
        const std::string_view run = Runs::runOf(name);
        return !run.empty() && std::any_of(side.lower_bound(run), side.end(), [&](auto& it) {
            return it.first.starts_with(run) && Runs::rowOf(it.first).kind == SavedKey::balance &&
                   orderOf(it.second) > orderOf(valueIn(known, it.first));
        });
    }

    // What adds up in a run has no beginning.
    Json record(const std::string& name, const SavedKey& row, const Json& known, const Json& here, const Json& cloud) {
        const Json ours = recordOf(here), theirs = recordOf(cloud);
        if (ours.is_null() || theirs.is_null()) return ours.is_null() ? cloud : here;
        auto beginning = [&row](const Json& text) { return row.endOf ? row.endOf(text) : orderOf(text); };
        if (const int64_t later = row.sum.empty() ? beginning(here) - beginning(cloud) : 0)
            return (later > 0) == row.cycle.empty() ? here : cloud;
        Json all = unitedRecord(recordOf(known), ours, theirs);
        SavedKey::Amounts base = row.sums(name, known), theirSums = row.sums(name, cloud);
        for (auto& [place, ourSum] : row.sums(name, here))
            if (theirSums.contains(place))
                all[place.substr(name.size() + 1)] =
                    sum(place, known.is_null() ? Json() : Json(base[place]), ourSum, theirSums[place]);
        return jsonText(all);
    }

    // Of a countdown that both sides have prolonged: what each has added follows the other's, from when the last one
    // did. A clock that was ahead has added nothing.
    Json time(const std::string& key, const Json& known, const Json& ours, const Json& theirs) {
        const Json& later = orderOf(ours) > orderOf(theirs) ? ours : theirs;
        const std::string start = key + GlobalTimerScript::_StartTime;
        const int64_t began = orderOf(valueIn(here, start)), since = std::max(began, orderOf(valueIn(cloud, start)));
        if (GlobalTimerScript::isAhead(DateTime{since})) return began == since ? theirs : ours;
        auto left = [since](const Json& end) { return std::max<int64_t>(0, orderOf(end) - since); };
        const int64_t end = since + left(ours) + left(theirs) - left(known) - twice[key];
        return since > 0 && end > orderOf(later) ? Json(DateTime{end}.text()) : later;
    }

    // What is absent in the cloud was dropped by an older game, or never sent.
    Json value(const std::string& name) {
        const SavedKey& row = Runs::rowOf(name);
        const Json &ours = valueIn(here, name), &theirs = valueIn(cloud, name), &base = valueIn(known, name);
        if (ours.is_null() || theirs.is_null()) return theirs.is_null() ? ours : theirs;
        const bool isLater = orderOf(ours) > orderOf(theirs);
        if (row.kind == SavedKey::list) return joined(ours, theirs);
        if (row.kind == SavedKey::most) return isLater ? ours : theirs;

        // Who has closed something, or merely begun it, takes nothing from who has earned in it.
        const bool isSum = row.kind == SavedKey::balance || row.kind == SavedKey::lives,
                   isRecord = row.kind == SavedKey::record, isClosed = ours == row.deleted() || theirs == row.deleted();
        const int earned = hasEarned(here, name) - hasEarned(cloud, name);
        const Json& earners = earned > 0 ? ours : theirs;
        if (isRecord && isClosed && earned) return earners;
        if (!twice[name]) {  // changed on one side, or on both alike
            if (theirs == base || (ours == theirs && (isClosed || !(isSum || !row.sum.empty())))) return ours;
            if (ours == base || (base.is_null() && row.kind == SavedKey::latest && ours.is_number())) return theirs;
        }
        if (isSum) return sum(name, base, orderOf(ours), orderOf(theirs), row.kind == SavedKey::lives);
        if (row.kind == SavedKey::time) return time(name, base, ours, theirs);
        if (isRecord && !isClosed) return record(name, row, base, ours, theirs);
        if (isClosed) {
            const Json& open = ours == row.deleted() ? theirs : ours;
            const bool isSame = isRecord && !recordOf(base).empty() && orderOf(open) <= orderOf(base);
            return isSame ? row.deleted() : open;
        }
        if (earned) return earners;
        const bool wasAhead = name.ends_with(GlobalTimerScript::_StartTime) &&
                              GlobalTimerScript::isAhead({orderOf(isLater ? ours : theirs)});
        return isLater != wasAhead ? ours : theirs;
    }
};

}  // namespace

int64_t SavedKey::momentIn(const Json& value) const {
    int64_t ticks = orderOf(value);
    const int year = int(ticks / 10000), month = int(ticks / 100 % 100), day = int(ticks % 100);
    if (type == date)
        ticks = year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= daysInMonth(year, month)
                    ? DateTime::of(year, month, day).ticks
                    : 0;
    static const int64_t first = DateTime::of(2000, 1, 1).ticks, last = DateTime::of(9999, 12, 31).ticks;
    return ticks > first && ticks < last ? ticks - (type == end) : 0;
}

SavedKey::Amounts SavedKey::sums(const std::string& name, const Json& value) const {
    if (kind == balance) return {{name, orderOf(value)}};
    Amounts entries;
    const Json record = sum.empty() ? Json() : recordOf(value);
    for (auto& [entry, number] : record.items())
        if (number.is_number() && (sum == entry || sum == everyEntry)) entries[name + "/" + entry] = number;
    return entries;
}

SavedValues SavedKey::merged(const SavedValues& known, const SavedValues& here, const SavedValues& cloud) {
    SavedValues all = here;
    Merge merge{known, here, cloud};
    for (auto& [name, value] : cloud)
        if (Json both = merge.value(name); !both.is_null()) all[name] = std::move(both);
    all[LatestClaims::key] = LatestClaims::merged(valueIn(here, LatestClaims::key), valueIn(cloud, LatestClaims::key));
    return all;
}
