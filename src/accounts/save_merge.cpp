#include "accounts/save_merge.h"

#include <climits>
#include <random>

#include "accounts/runs.h"
#include "core/save/secure_store.h"
#include "core/services/supplement.h"
#include "core/state/sign_in_state.h"
#include "core/time/stored_countdown.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "shell/rewards/claim.h"

// ------------------------------------------------------------------ What the cloud knows

static constexpr const char* marksField = "LastWrites";

namespace {
struct Memory {
    std::string of{}, began{};      // whose save, and the mark with which that has begun
    SavedValues known{};            // by their full names
    SavedValues left{};             // as they were when the owner signed out
    std::string held{};             // the last write's mark
    Json sending = Json::object();  // {mark: values whose write has no answer yet}
};
JSON_FIELDS(Memory, of, began, known, left, held, sending)
}  // namespace

static Memory memory() {
    const std::string id = SPrefs::GetString(DBKeys::Login_UserID),
                      owner = "/" + id;  // older games name the cloud, too
    try {
        Memory it = parseJson(SPrefs::GetString(SaveMerge::memoryKey, "{}")).get<Memory>();
        it.known = Runs::named(it.known);
        const bool isTheirs = id.empty() || it.of.empty() || it.of.ends_with(owner);
        if (!id.empty()) it.of = owner;
        if (isTheirs) return it;
    } catch (const Json::exception&) {}  // then there is none
    return {.of = owner};
}

static void remember(const Memory& it) {
    if (!isBlank(SPrefs::GetString(DBKeys::Login_UserID))) SPrefs::SetString(SaveMerge::memoryKey, jsonText(it));
}

static void noteHeld(Memory& it, const std::string& mark) {
    if (!it.sending.contains(mark)) return;
    it.known = Runs::named(it.sending[mark]);
    it.held = mark;
    it.sending.clear();
}
// Whether a write without an answer held. A cloud without the last one that did, or a later one of the same device, was
// restored from a backup: what it doesn't have of this device was never spent on another. Where there is a later one,
// this save is a copy, or a backup itself.
static void learnWhatHeld(Memory& it, const Json& document) {
    const Json marks = document.value(marksField, Json::object());
    for (const std::string mark : marks) noteHeld(it, mark);
    const std::string device = it.held.substr(0, Device::id().size());
    auto tells = [&](const std::string mark) { return mark >= it.held && mark.starts_with(device); };
    if (it.held.empty() || std::ranges::any_of(marks, tells)) return;
    it.known.clear();
    it.held.clear();
}

// What the owner's other devices hear. While the owner is signed out somebody else may have this one: what they spend
// isn't the owner's.
static SavedValues told(const Memory& last) {
    SavedValues here = Runs::here(last.known);
    if (SignInState::IsLoggedIn) return here;
    for (auto& [name, value] : last.left.empty() ? last.known : last.left)
        if (Json& present = here[name]; value.is_number() && !(present.is_number() && present > value)) present = value;
    return here;
}

// Without a memory the greater balance counts, after what was spent offline is taken off the cloud's, and what was
// bought and is still here comes on top; that tells of claims, too. What a memory doesn't tell of has come since.
static SavedValues merged(const Memory& memory, const SavedValues& here, const SavedValues& cloud) {
    SavedValues known = memory.known;
    for (auto& [name, value] : here) {
        const SavedKey& row = Runs::rowOf(name);
        const Json& theirs = valueIn(cloud, name);
        if (theirs.is_null()) continue;
        if (!memory.known.empty()) {
            const bool beginsAnew = !row.cycle.empty() || !row.toldBy.empty();
            if (beginsAnew || row.kind == SavedKey::balance) known.try_emplace(name, row.deleted());
        } else if (row.kind == SavedKey::claims) {
            known[name] = value;
        } else if (row.kind == SavedKey::balance) {
            const int64_t before = row.sums(name, value)[name] + SPrefs::GetInt(row.key + DBKeys::OfflinePrefix);
            known[name] = std::min(std::max<int64_t>(0, before), row.sums(name, theirs)[name]);
        }
    }
    return SavedKey::merged(known, here, cloud);
}

// ------------------------------------------------------------------ The balances' document

Json SaveMerge::AddDataIntoGlobalDataDict() { return Runs::document(told(memory())); }

static bool mergeValues(const Json& fields) {
    const std::string purse[] = {DBKeys::GameTotalCoins, DBKeys::GameTotalDiamonds, DBKeys::LifeStorage};
    const SavedValues cloud = Runs::named(fields);
    if (cloud.empty()) return false;
    Memory last = memory();
    learnWhatHeld(last, fields);
    const SavedValues here = Runs::here(last.known);
    Runs::save(merged(last, here, cloud));
    for (Json& sent : last.sending) sent = merged(last, Runs::named(sent), cloud);  // it may yet hold
    if (!last.left.empty()) last.left = merged(last, last.left, cloud);
    for (auto& [name, value] : cloud) {
        last.known[name] = value;
        if (const SavedKey& row = Runs::rowOf(name); row.kind == SavedKey::balance)
            SPrefs::SetInt(row.key + DBKeys::OfflinePrefix, 0);
    }
    remember(last);
    bool changed = false, isMore = false;
    for (auto& [name, value] : Runs::here()) {
        const SavedKey& row = Runs::rowOf(name);
        if (const Json& last = valueIn(here, name); value == (last.is_null() ? row.deleted() : last)) continue;
        if (row.kind == SavedKey::time) EventButtonTimer::UpdateTimer(name);
        changed = true;
        isMore |= row.kind != SavedKey::seen && row.kind != SavedKey::claims && !std::ranges::count(purse, name);
    }
    if (changed) SaveMerge::tookOver();
    return isMore;
}

void SaveMerge::add(const SavedValues& values) {
    Runs::save(SavedKey::merged({}, Runs::here(), values));
    tookOver();
}

void SaveMerge::mergeRecord(const Json& values) {
    SavedValues record = Runs::named(values, true);
    for (auto& [name, value] : memory().known)
        std::erase_if(record, [&row = Runs::rowOf(name)](auto& it) { return &Runs::rowOf(it.first) == &row; });
    if (!record.empty()) add(record);
}

std::string SaveMerge::putBalancesInto(Json& document) {
    Memory last = memory();
    learnWhatHeld(last, document);
    const SavedValues here = told(last);
    const Json cloud = document, both = Runs::document(merged(last, here, Runs::named(cloud)));
    for (const SavedKey& it : SavedKey::all())  // an empty text would only undo what another device has yet to send
        if (both.contains(it.key) && (cloud.contains(it.key) || both[it.key] != ""))
            document[it.key] = both[it.key];
        else
            document.erase(it.key);
    std::string mark;
    if (document == cloud) {
        last.known = here;
    } else {
        mark = Device::id() + std::to_string(DateTime::device().ticks);
        if (last.sending.size() >= 8) last.sending.erase(last.sending.begin());  // long refused
        last.sending[mark] = here;
        document[marksField][Device::id()] = mark;
    }
    remember(last);
    return mark;
}

void SaveMerge::noteHeld(const std::string& mark) {
    Memory last = memory();
    ::noteHeld(last, mark);
    remember(last);
}

std::string SaveMerge::newMark() {
    static std::random_device chance;
    return std::to_string(chance());
}
std::string SaveMerge::life() {
    const std::string began = memory().began;
    return began.empty() ? newMark() : began;
}

// ------------------------------------------------------------------ Whose save it is

bool SaveMerge::isOfOtherLife(const std::string& beginning) {
    const std::string began = memory().began;
    return !began.empty() && began != beginning;
}
void SaveMerge::noteLife(const std::string& beginning) {
    Memory last = memory();
    last.began = beginning;
    remember(last);
}

void SaveMerge::noteSignOut() {
    Memory last = memory();
    last.left = Runs::here(last.known);
    remember(last);
}

void SaveMerge::forgetCloud() { SPrefs::SetString(memoryKey, jsonText({{"left", memory().left}})); }

void SaveMerge::noteNewPlayer() {
    Memory last = memory();
    if (SPrefs::GetInt(DBKeys::LastHighestLevelPlayed) > 0 || !last.known.empty()) return;
    for (const SavedKey& it : SavedKey::all())
        if (it.cycle.empty() && (it.kind == SavedKey::balance || it.kind == SavedKey::lives))
            last.known[it.key] = SPrefs::GetInt(it.key) + SPrefs::GetInt(it.key + DBKeys::OfflinePrefix);
    remember(last);
}

void SaveMerge::mendAmounts() {
    const SavedValues known = memory().known;
    for (const SavedKey& it : SavedKey::all()) {
        const bool isAmount = it.kind == SavedKey::balance || it.kind == SavedKey::lives || it.kind == SavedKey::most;
        if (it.type != SavedKey::number || !isAmount || !SPrefs::HasKey(it.key)) continue;
        if (SPrefs::GetInt(it.key, INT_MIN) >= 0) continue;
        const Json& last = valueIn(known, it.key);
        SPrefs::SetInt(it.key, last.is_number() ? last.get<int>() : 0);
    }
}

bool SaveMerge::isNews() {
    static int agreed = -1;  // the saved values' version when there was none
    if (agreed == Preferences::version()) return false;
    const Memory last = memory();
    const SavedValues here = told(last);
    const bool isNews = !std::includes(last.known.begin(), last.known.end(), here.begin(), here.end());
    if (!isNews) agreed = Preferences::version();
    return isNews;
}

std::string SaveMerge::claimName(const std::string& key, int many) {
    const Json last = valueIn(memory().known, key);
    return last.is_number() && last >= many ? key : Claim::eachTime;
}

bool SaveMerge::merge(const Json& fields) {
    bool isMore = false;
    guarded("merging the balances", [&] { isMore = mergeValues(fields); });
    for (const auto& field : fields.items())
        guarded("merging " + field.key(), [&] { isMore |= mergeRestaurant(field.key(), field.value()); });
    return isMore;
}
