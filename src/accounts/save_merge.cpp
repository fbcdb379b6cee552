#include "accounts/save_merge.h"

#include <climits>
#include <random>

#include "accounts/runs.h"
#include "core/save/level_keys.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/restaurant_numbering.h"
#include "core/time/date_time.h"
#include "core/time/stored_countdown.h"
#include "platform/doors/cloud.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "shell/rewards/claim.h"

// ------------------------------------------------------------------ What the cloud knows

// {"of": whose save in which cloud, "began": its mark, "known": the values by their full names, "held": the last
// write's mark, "sending": {mark: values whose write has no answer yet}}
static constexpr const char *memoryKey = "KnownInCloud", *marksField = "LastWrites";

static std::string owner() { return Cloud::name() + "/" + SPrefs::GetString(DBKeys::Login_UserID); }

static Json memory() {
    try {
        Json it = parseJson(SPrefs::GetString(memoryKey, "{}"));
        if (it.value("of", "") == owner()) return it;
    } catch (const Json::exception&) {}  // then there is none
    return {{"of", owner()}, {"known", Json::object()}};
}

static void remember(const Json& memory) {
    if (!isBlank(SPrefs::GetString(DBKeys::Login_UserID))) SPrefs::SetString(memoryKey, jsonText(memory));
}

static void settle(Json& memory, const std::string& mark) {
    if (!memory.contains("sending") || !memory["sending"].contains(mark)) return;
    memory["known"] = Json(memory["sending"][mark]);
    memory["held"] = mark;
    memory.erase("sending");
}
// Whether a write without an answer held. A cloud that lacks one that did was restored from a backup: what it doesn't
// have of this device was never spent on another.
static void settleBy(Json& memory, const Json& document) {
    const std::string mark = document.value(marksField, Json::object()).value(Device::id(), "");
    settle(memory, mark);
    if (memory.value("held", mark) == mark) return;
    memory["known"] = Json::object();
    memory["held"] = mark;
}

// Without a memory the greater balance counts, after what was spent offline is taken off the cloud's, and what was
// bought and is still here comes on top; that tells of claims, too. What a memory doesn't tell of has come since.
static SavedValues knownBy(const Json& memory, const SavedValues& here, const SavedValues& cloud) {
    SavedValues known = Runs::named(memory["known"]);
    const bool isFirst = known.empty();
    if (const auto claims = here.find(SavedKey::claimsKey); isFirst && claims != here.end()) known.insert(*claims);
    for (auto& [name, value] : here) {
        const SavedKey& row = Runs::rowOf(name);
        const auto theirs = cloud.find(name);
        if (theirs == cloud.end()) continue;
        if (isFirst && row.kind == SavedKey::balance) {
            const int64_t before = value.get<int64_t>() + SPrefs::GetInt(row.key + DBKeys::OfflinePrefix);
            known.try_emplace(name, std::min(std::max<int64_t>(0, before), theirs->second.get<int64_t>()));
        } else if (!isFirst && (row.kind == SavedKey::balance || !row.cycle.empty())) {
            known.try_emplace(name, row.deleted());
        }
    }
    return known;
}

// ------------------------------------------------------------------ The balances' document

Json SaveMerge::AddDataIntoGlobalDataDict() { return Runs::document(Runs::here()); }

// The values as they are here, and what has been deleted since the cloud last heard.
static SavedValues present(const Json& memory) { return Runs::here(Runs::named(memory["known"])); }

static bool takeOver(const Json& fields) {
    const std::string purse[] = {DBKeys::GameTotalCoins, DBKeys::GameTotalDiamonds, DBKeys::LifeStorage};
    const SavedValues cloud = Runs::named(fields);
    if (cloud.empty()) return false;
    Json known = memory();
    settleBy(known, fields);
    const SavedValues values = present(known);
    auto with = [&](const SavedValues& ours) { return SavedKey::merged(knownBy(known, ours, cloud), ours, cloud); };
    const Json here = Runs::document(values), both = Runs::document(with(values));
    if (known.contains("sending"))  // what is still on its way may yet hold
        for (auto& sent : known["sending"]) sent = with(Runs::named(sent));
    bool changed = false, isMore = false;
    for (const SavedKey& it : SavedKey::all()) {
        const Json value = both.value(it.key, Json());
        if (value != here.value(it.key, Json())) {
            it.save(value);
            if (it.kind == SavedKey::time) EventButtonTimer::UpdateTimer(it.key);
            changed = true;
            const bool isPurse = std::ranges::count(purse, it.key) > 0;
            const bool isShown = it.kind != SavedKey::seen && it.kind != SavedKey::claims;
            isMore |= !isPurse && isShown && value != here.value(it.key, it.deleted());
        }
        if (it.kind == SavedKey::balance && cloud.contains(it.key)) SPrefs::SetInt(it.key + DBKeys::OfflinePrefix, 0);
    }
    SavedValues agreed = Runs::named(known["known"]);
    for (auto& [name, value] : cloud) agreed[name] = value;
    known["known"] = agreed;
    remember(known);
    if (both.value(DBKeys::KeysOfLevels, Json()) != here.value(DBKeys::KeysOfLevels, Json()))
        KeysOfActiveTruck::LoadKeysData();
    if (changed) SaveMerge::tookOver();
    return isMore;
}

void SaveMerge::takeIn(const SavedValues& values) {
    const Json both = Runs::document(SavedKey::merged({}, Runs::here(), values));
    for (const SavedKey& it : SavedKey::all())
        if (both.contains(it.key) && both[it.key] != it.saved()) it.save(both[it.key]);
    tookOver();
}

void SaveMerge::mergeRecord(const Json& values) {
    SavedValues record = Runs::named(values, true);
    for (auto& [name, value] : Runs::named(memory()["known"]))
        std::erase_if(record, [&row = Runs::rowOf(name)](auto& it) { return &Runs::rowOf(it.first) == &row; });
    if (!record.empty()) takeIn(record);
}

Json SaveMerge::balancesWith(const Json& fields) {
    Json known = memory();
    settleBy(known, fields);
    remember(known);
    const SavedValues cloud = Runs::named(fields), here = present(known);
    const Json both = Runs::document(SavedKey::merged(knownBy(known, here, cloud), here, cloud));
    Json document = fields;
    for (const SavedKey& it : SavedKey::all())  // an empty text would only undo what another device has yet to send
        if (both.contains(it.key) && (fields.contains(it.key) || both[it.key] != ""))
            document[it.key] = both[it.key];
        else
            document.erase(it.key);
    return document;
}

std::string SaveMerge::newMark() {
    static std::random_device chance;
    return std::to_string(chance());
}
std::string SaveMerge::life() {
    const std::string known = memory().value("began", "");
    return known.empty() ? newMark() : known;
}

std::string SaveMerge::noteSending(Json& document) {
    const std::string mark = newMark();
    Json known = memory();
    Json& sending = known["sending"];
    if (sending.size() >= 8) sending.erase(sending.begin());  // long refused
    sending[mark] = present(known);
    document[marksField][Device::id()] = mark;
    remember(known);
    return mark;
}

void SaveMerge::noteHeld(const std::string& mark) {
    Json known = memory();
    settle(known, mark);
    remember(known);
}

void SaveMerge::noteAgreed() {
    Json known = memory();
    known["known"] = present(known);
    remember(known);
}

// ------------------------------------------------------------------ Claims

// What each claim has changed stands with its name, so that a merge counts it once.
static SavedKey::Amounts amounts(DateTime now) {
    SavedKey::Amounts all;
    for (auto& [name, value] : Runs::here()) {
        const SavedKey& row = Runs::rowOf(name);
        if (row.kind == SavedKey::time)
            all[name] = std::max(row.momentIn(value), now.ticks);
        else
            all.merge(row.sums(name, value));
    }
    return all;
}

static DateTime claimBegan;
static SavedKey::Amounts unclaimed;
static const Listening claimBegins = claiming.add([] { unclaimed = amounts(claimBegan = GameUtilities::Now()); });
static const Listening claimEnds = claimed.add([](const std::string& name) {
    if (name == Claim::eachTime || isBlank(SPrefs::GetString(DBKeys::Login_UserID))) return;
    SavedKey::Claims claims = SavedKey::claimsIn(SPrefs::GetString(SavedKey::claimsKey));
    for (auto& [place, number] : amounts(claimBegan))
        if (number != unclaimed[place]) claims[name][place] += number - unclaimed[place];
    if (!claims.contains(name)) return;
    claims[name][SavedKey::claimedAt] = GameUtilities::Now().ticks;
    SPrefs::SetString(SavedKey::claimsKey, jsonText(claims));
});

// ------------------------------------------------------------------ Whose save it is

bool SaveMerge::isOfOtherLife(const std::string& beginning) {
    Json known = memory();
    const std::string began = known.value("began", "");
    if (!began.empty()) return began != beginning;
    known["began"] = beginning;
    remember(known);
    return false;
}

void SaveMerge::forgetCloud() { SPrefs::DeleteKey(memoryKey); }

void SaveMerge::noteNewPlayer() {
    Json known = memory();
    if (SPrefs::GetInt(DBKeys::LastHighestLevelPlayed) > 0 || !known["known"].empty()) return;
    Json& values = known["known"];
    for (const SavedKey& it : SavedKey::all()) {
        if (it.kind != SavedKey::balance && it.kind != SavedKey::lives) continue;
        if (it.cycle.empty())  // less what was won; all of a run is won after this
            values[it.key] = SPrefs::GetInt(it.key) + SPrefs::GetInt(it.key + DBKeys::OfflinePrefix);
    }
    remember(known);
}

void SaveMerge::mendAmounts() {
    const Json known = memory()["known"];
    for (const SavedKey& it : SavedKey::all()) {
        const bool isAmount = it.kind == SavedKey::balance || it.kind == SavedKey::lives || it.kind == SavedKey::most;
        if (it.type != SavedKey::number || !isAmount || !SPrefs::HasKey(it.key)) continue;
        if (SPrefs::GetInt(it.key, INT_MIN) >= it.least()) continue;
        const Json last = it.cycle.empty() ? known.value(it.key, Json()) : Json();
        SPrefs::SetInt(it.key, last.is_number_integer() ? std::max(it.least(), last.get<int>()) : it.least());
    }
}

bool SaveMerge::isNews() {
    static int agreed = -1;  // the saved values' version when there was none
    if (agreed == Preferences::version()) return false;
    const Json known = memory();
    const SavedValues agreedOn = Runs::named(known["known"]), here = present(known);
    const bool isNews = !std::includes(agreedOn.begin(), agreedOn.end(), here.begin(), here.end());
    if (!isNews) agreed = Preferences::version();
    return isNews;
}

bool SaveMerge::isNews(const std::string& key) {
    return memory()["known"].value(key, Json()) != SavedKey::find(key)->saved();
}

std::string SaveMerge::claimName(const std::string& key, int many) {
    return memory()["known"].value(key, 0) >= many ? key : Claim::eachTime;
}

bool SaveMerge::merge(const Json& fields) {
    bool isMore = false;
    guarded("merging the balances", [&] { isMore = takeOver(fields); });
    for (const auto& field : fields.items())
        guarded("merging " + field.key(), [&] { isMore |= mergeRestaurant(field.key(), field.value()); });
    return isMore;
}

// ------------------------------------------------------------------ Several logins on one device

void SaveMerge::putAside(const std::string& login) {
    Json all = jsonOrNull(SPrefs::GetString(asideKey)), texts = Json::object();
    for (int restaurant = 1; restaurant <= TrucksLevelMaintain::instance->TruckLength(); ++restaurant)
        texts.update(restaurantFields(restaurant));
    for (const char* key : {memoryKey, "CloudPayments", "OwedRewards"})
        if (SPrefs::HasKey(key)) texts[key] = SPrefs::GetString(key);
    all[login] = {{"values", AddDataIntoGlobalDataDict()}, {"texts", texts}};
    SPrefs::SetString(asideKey, jsonText(all));
}

bool SaveMerge::isAside(const std::string& login) { return jsonOrNull(SPrefs::GetString(asideKey)).contains(login); }

void SaveMerge::takeUp(const std::string& login) {
    Json all = jsonOrNull(SPrefs::GetString(asideKey));
    if (!all.contains(login)) return;
    const Json values = Runs::document(Runs::named(all[login]["values"]));
    for (const SavedKey& it : SavedKey::all())
        if (values.contains(it.key)) it.save(values[it.key]);
    for (auto& [key, text] : all[login]["texts"].items()) SPrefs::SetString(key, text.get<std::string>());
    all.erase(login);
    SPrefs::SetString(asideKey, jsonText(all));
    if (auto& records = GameDataSave::instance) records->LoadData();
}
