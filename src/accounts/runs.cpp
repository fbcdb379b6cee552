#include "accounts/runs.h"

#include <algorithm>
#include <set>

#include "accounts/ledger.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/under_way.h"
#include "core/time/event_schedule.h"
#include "core/time/named_timers.h"
#include "platform/doors/preferences.h"

// ------------------------------------------------------------------ Names

using OpenRuns = std::map<std::string, std::string>;  // by cycle; what belongs to none is in the run ""
using ValueOf = std::function<Json(const SavedKey&)>;

// What tells a value's round is of the same run, or lasts.
static std::string nameOf(const SavedKey& row, const OpenRuns& open, const ValueOf& valueOf) {
    const std::string name = open.at(row.cycle) + row.key;
    if (row.toldBy.empty()) return name;
    const Json round = valueOf(*SavedKey::find(row.toldBy));
    const bool isFirst = round.is_null() || round == 0 || round == false;
    return LedgerName::inRound(name, isFirst ? "" : round.is_string() ? round.get<std::string>() : jsonText(round));
}

// ------------------------------------------------------------------ Which run is open

// They tell the run.
static const std::map<std::string, const SavedKey*>& firstRows() {
    static const auto rows = [] {
        std::map<std::string, const SavedKey*> first;
        for (const SavedKey& it : SavedKey::all())
            if (!it.cycle.empty()) first.try_emplace(it.cycle, &it);
        return first;
    }();
    return rows;
}

static std::string runAt(const std::string& cycle, DateTime moment) {
    const bool isOwnGame = firstRows().at(cycle)->isOwnGame;
    if (!isOwnGame) moment = EventSchedule::beginOfRun(cycle, moment);
    return LedgerName::run(cycle, moment.ticks / TimeSpan::minutes(isOwnGame ? 1 : 24 * 60).ticks);
}

static std::set<std::string> runsIn(const Ledger& it, const std::string& cycle) {
    std::set<std::string> runs;
    const std::string all = LedgerName::runsOf(cycle);
    for (auto entry = it.entries.lower_bound(all); entry != it.entries.end() && entry->first.starts_with(all); ++entry)
        runs.emplace(LedgerName{entry->first}.run());
    return runs;
}

// Which one the save holds, for when its values don't tell. Older games noted it in the ledger.
static std::string openKey(const std::string& cycle) { return firstRows().at(cycle)->key + SavedKey::ofRun; }
static std::string notedRun(const std::string& cycle, const Ledger& it) {
    const std::string run = SPrefs::GetString(openKey(cycle), it.open.contains(cycle) ? it.open.at(cycle) : "");
    return LedgerName{run}.run() == run && run.starts_with(LedgerName::runsOf(cycle)) ? run : "";  // else damaged
}

// Of the player's own games the last one that has begun anywhere.
static std::string presentRun(const std::string& cycle, const Ledger& it) {
    if (!firstRows().at(cycle)->isOwnGame) return runAt(cycle, EventSchedule::beginOfRun(cycle));
    const std::set<std::string> games = runsIn(it, cycle);
    const std::string last = std::max(notedRun(cycle, it), games.empty() ? "" : *games.rbegin());
    return last.empty() ? runAt(cycle, {}) : last;
}

static std::string openRun(const std::string& cycle, const Ledger& it) {
    const SavedKey& first = *firstRows().at(cycle);
    if (const int64_t moment = first.momentIn(first.saved())) return runAt(cycle, {moment});
    const std::string noted = notedRun(cycle, it);
    return noted.empty() ? presentRun(cycle, it) : noted;
}
static OpenRuns openHere(const Ledger& it) {
    OpenRuns open{{"", ""}};
    for (auto& [cycle, first] : firstRows()) open[cycle] = openRun(cycle, it);
    return open;
}

// ------------------------------------------------------------------ The save, and what older games know

std::string Runs::fullName(const std::string& key) {
    return nameOf(*SavedKey::find(key), openHere(Ledger::kept()), &SavedKey::saved);
}

// As these runs have it.
static Json valueOf(const SavedKey& row, const SavedValues& all, const OpenRuns& open) {
    auto plain = [&](const SavedKey& it) { return valueIn(all, open.at(it.cycle) + it.key); };
    return valueIn(all, nameOf(row, open, plain));
}

static std::set<std::string> seen;  // cycles of which nothing has come from elsewhere since

void Runs::save(const Ledger& it) {
    seen.clear();
    const SavedValues all = it.values();
    const OpenRuns open = openHere(it);
    for (const SavedKey& row : SavedKey::all()) {
        const Json value = valueOf(row, all, open);
        const bool isOver = row.kind == SavedKey::time && value.is_null();
        if (!isOver && value != row.saved()) row.save(value);
    }
}

void Runs::tell(const Ledger& it, Json& document) {
    const SavedValues all = it.values();
    const OpenRuns open = openHere(it);
    for (const SavedKey& row : SavedKey::all()) {
        const Json value = valueOf(row, all, open);
        if (!value.is_null() || row.always)
            document[row.key] = value.is_null() ? row.none() : value;
        else
            document.erase(row.key);
    }
}

SavedValues Runs::named(const Json& document, const Ledger* ofRecord) {
    OpenRuns open = ofRecord ? openHere(*ofRecord) : OpenRuns{{"", ""}};
    auto valueOf = [&](const SavedKey& row) { return row.readable(document.value(row.key, Json())); };
    for (auto& [cycle, first] : firstRows())
        if (const int64_t moment = first->momentIn(valueOf(*first))) open[cycle] = runAt(cycle, {moment});
    SavedValues all;
    for (const SavedKey& row : SavedKey::all()) {
        if (!open.contains(row.cycle)) continue;
        Json value = valueOf(row);
        if (!value.is_null() && value != "") all[nameOf(row, open, valueOf)] = std::move(value);
    }
    return all;
}

SavedValues Runs::here(const Ledger& it) {
    const OpenRuns open = openHere(it);
    SavedValues all;
    for (const SavedKey& row : SavedKey::all())
        if (!row.isStake || !UnderWay::stake) all[nameOf(row, open, &SavedKey::saved)] = row.saved();
    return all;
}

// ------------------------------------------------------------------ What they owe

// Who comes for the last runs of a cycle; none where they are called for.
static std::map<std::string, std::function<bool()>>& awaited() {
    static std::map<std::string, std::function<bool()>> all;
    return all;
}
static std::function<bool()> isAwaited(const std::string& cycle) {
    return awaited().contains(cycle) ? awaited().at(cycle) : nullptr;
}

PastRuns::PastRuns(const std::string& of, const std::function<bool()>& stays) : cycle(of) { awaited()[of] = stays; }

// ------------------------------------------------------------------ Going on

// The save, while one run after another is open in it. Where nothing has changed, that costs next to nothing.
static struct {
    int version = -1;  // of the saved values
    Ledger ledger;
    SavedValues values;
} present;

static const Ledger& noted() {
    if (present.version == Preferences::version()) return present.ledger;
    present.ledger = Ledger::inSave();
    present.ledger.keep();
    present.values = present.ledger.values();
    for (auto& [cycle, first] : firstRows()) SPrefs::SetString(openKey(cycle), openRun(cycle, present.ledger));
    present.version = Preferences::version();
    return present.ledger;
}

// The values of one run stay in the ledger, and those of the next come out.
static void open(const std::string& cycle, const std::string& run) {
    if (openRun(cycle, noted()) == run) return;
    SPrefs::SetString(openKey(cycle), run);
    for (const SavedKey& row : SavedKey::all()) {
        if (row.cycle != cycle) continue;
        if (row.isText()) SPrefs::DeleteKey(row.key + GlobalTimerScript::_StartTime);  // by another date
        const Json value = valueOf(row, present.values, {{"", ""}, {cycle, run}});
        if (value != row.saved()) row.save(value);
    }
    present.version = Preferences::version();
}
static void openPresent(const std::string& cycle) { open(cycle, presentRun(cycle, noted())); }

// One run after another that is over, until one stays open.
static bool staysOpen(const std::string& cycle, const std::function<bool()>& call) {
    std::set<std::string> past = runsIn(noted(), cycle);
    past.erase(past.lower_bound(presentRun(cycle, noted())), past.end());
    auto isFor = [&](const std::string& run) {
        open(cycle, run);
        bool stays = false;
        guarded("the last run of " + cycle, [&] { stays = call(); });
        return stays;
    };
    const bool goesOn = firstRows().at(cycle)->isOwnGame && isFor(openRun(cycle, noted()));
    return goesOn || std::ranges::any_of(past, isFor);
}

// Of many the last ones stay, and those in which a device was last heard of: what it has won there it may have yet to
// tell.
static void forget(const std::string& cycle) {
    constexpr size_t most = 4;
    const std::set<std::string> runs = runsIn(noted(), cycle);
    std::set<std::string> over = runs;
    for (size_t last = 0; last < most && !over.empty(); ++last) over.erase(std::prev(over.end()));
    for (auto& [device, at] : noted().heard)
        if (auto later = runs.upper_bound(runAt(cycle, DateTime::fromUnix(at * 1'000'000))); later != runs.begin())
            over.erase(*std::prev(later));
    if (over.empty()) return;
    Ledger it = noted();
    std::erase_if(it.entries, [&](auto& entry) { return over.contains(std::string(LedgerName{entry.first}.run())); });
    it.keep();
}

void Runs::begin(const std::string& cycle, DateTime moment) { open(cycle, runAt(cycle, moment)); }

void Runs::goOn(const std::string& only) {
    auto isOn = [](const std::string& cycle, const Ledger& it) {
        return openRun(cycle, it) == presentRun(cycle, it) && (seen.contains(cycle) || !isAwaited(cycle));
    };
    if (GameUtilities::IsTimeMisMatched() || (!only.empty() && isOn(only, Ledger::kept()))) return;  // as a rule
    for (auto& [cycle, first] : firstRows()) {
        if ((!only.empty() && cycle != only) || isOn(cycle, noted())) continue;
        const auto stays = isAwaited(cycle);
        if (stays && staysOpen(cycle, stays)) continue;
        if (stays) seen.insert(cycle);
        openPresent(cycle);
        if (stays || !awaited().contains(cycle)) forget(cycle);
    }
}

void Runs::follow(const Ledger& before) {
    for (auto& [cycle, first] : firstRows())
        if (first->isOwnGame && presentRun(cycle, before) != presentRun(cycle, Ledger::kept())) goOn(cycle);
}

void PastRuns::each(const std::function<void()>& call) const {
    if (GameUtilities::IsTimeMisMatched()) return;
    staysOpen(cycle, [&call] { return call(), false; });
    openPresent(cycle);
}
void PastRuns::pay(const std::function<void()>& call) const {
    each(call);
    if (!GameUtilities::IsTimeMisMatched()) forget(cycle);
}
