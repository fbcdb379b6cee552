#include "accounts/runs.h"

#include <algorithm>
#include <set>

#include "accounts/cloud_save.h"
#include "accounts/ledger.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/under_way.h"
#include "core/time/event_schedule.h"
#include "core/time/named_timers.h"
#include "core/time/server_clock.h"
#include "shell/popups/open_popups.h"

// ------------------------------------------------------------------ Names

using OpenRuns = std::map<std::string, std::string>;  // by cycle; what belongs to none is in the run ""
using ValueOf = std::function<Json(const SavedKey&)>;
static Json saved(const SavedKey& row) { return row.saved(); }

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

// Of the player's own games the last one that has begun anywhere.
static std::string presentRun(const std::string& cycle, const Ledger& it) {
    if (!firstRows().at(cycle)->isOwnGame) return runAt(cycle, EventSchedule::beginOfRun(cycle));
    std::set<std::string> games = runsIn(it, cycle);
    if (it.open.contains(cycle)) games.insert(it.open.at(cycle));
    return games.empty() ? runAt(cycle, {}) : *games.rbegin();
}

// The values tell it, if they can.
static std::string openRun(const std::string& cycle, const Ledger& it) {
    const SavedKey& first = *firstRows().at(cycle);
    if (const int64_t moment = first.momentIn(first.saved())) return runAt(cycle, {moment});
    return it.open.contains(cycle) ? it.open.at(cycle) : presentRun(cycle, it);
}
static OpenRuns openHere(const Ledger& it) {
    OpenRuns open{{"", ""}};
    for (auto& [cycle, first] : firstRows()) open[cycle] = openRun(cycle, it);
    return open;
}

// ------------------------------------------------------------------ The save, and what older games know

std::string Runs::fullName(const std::string& key) {
    return nameOf(*SavedKey::find(key), openHere(Ledger::kept()), saved);
}

SavedValues Runs::here(const Ledger& it) {
    const OpenRuns open = openHere(it);
    SavedValues all;
    for (const SavedKey& row : SavedKey::all())
        if (!row.isStake || !UnderWay::stake) all[nameOf(row, open, saved)] = row.saved();
    return all;
}

// The values of the open runs.
static void forEachRow(const Ledger& it, const std::function<void(const SavedKey&, const Json& value)>& call) {
    const SavedValues all = it.values();
    const OpenRuns open = openHere(it);
    auto valueOf = [&](const SavedKey& row) { return valueIn(all, open.at(row.cycle) + row.key); };
    for (const SavedKey& row : SavedKey::all()) call(row, valueIn(all, nameOf(row, open, valueOf)));
}

static std::set<std::string> seen;  // cycles of which nothing has come from elsewhere since

static void saveRows(const Ledger& it, const std::function<bool(const SavedKey&)>& mayDiffer) {
    forEachRow(it, [&](const SavedKey& row, const Json& value) {
        const bool isOver = row.kind == SavedKey::time && value.is_null();
        if (mayDiffer(row) && !isOver && value != row.saved()) row.save(value);
    });
}

void Runs::save(const Ledger& it) {
    seen.clear();
    saveRows(it, [](const SavedKey&) { return true; });
}

Json Runs::document(const Ledger& it) {
    Json document = Json::object();
    forEachRow(it, [&](const SavedKey& row, const Json& value) {
        if (!value.is_null() || row.always) document.push_back({row.key, value.is_null() ? row.none() : value});
    });
    return document;
}

SavedValues Runs::named(const Json& document, const Ledger* ofRecord) {
    auto valueOf = [&](const SavedKey& row) { return row.readable(document.value(row.key, Json())); };
    OpenRuns open = ofRecord ? openHere(*ofRecord) : OpenRuns{{"", ""}};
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

// ------------------------------------------------------------------ What they owe

// Cycles whose last runs the player, or their event, comes for. None stays open for an event: it asks nothing.
static std::map<std::string, std::function<bool()>>& awaited() {
    static std::map<std::string, std::function<bool()>> all;
    return all;
}
static std::function<bool()> isAwaited(const std::string& cycle) {
    return awaited().contains(cycle) ? awaited().at(cycle) : nullptr;
}

void Runs::letWait(const std::string& cycle, std::function<bool()> isAwaited) { awaited()[cycle] = isAwaited; }
PastRuns::PastRuns(std::string of, const std::function<void()>& pay) : cycle(std::move(of)) {
    awaited()[cycle] = pay ? [pay] { return pay(), false; } : std::function<bool()>();
}

// ------------------------------------------------------------------ Going on

// The values of one run go into the ledger, and those of the next come out. Of many the last ones stay there, and all
// that may owe something.
static void open(const OpenRuns& next) {
    constexpr int most = 4;
    Ledger it = Ledger::inSave();
    const OpenRuns last = std::exchange(it.open, openHere(it));
    for (auto& [cycle, run] : next) {
        if (std::exchange(it.open[cycle], run) == run) continue;
        for (const SavedKey& row : SavedKey::all()) {
            if (row.cycle != cycle) continue;
            row.save({});
            if (row.isText()) SPrefs::DeleteKey(row.key + GlobalTimerScript::_StartTime);  // by another date
        }
        const std::set<std::string> runs = runsIn(it, cycle);
        const bool mayOwe = awaited().contains(cycle) && !seen.contains(cycle);
        for (auto past = runs.begin(); !mayOwe && std::distance(past, runs.end()) > most; ++past)
            if (it.entries.lower_bound(*std::next(past))->second.at < it.heardByAll())  // who has been in a later one
                std::erase_if(it.entries, [&](auto& entry) { return entry.first.starts_with(*past); });
    }
    it.keep();
    saveRows(it, [&next](const SavedKey& row) { return next.contains(row.cycle); });
}

void Runs::begin(const std::string& cycle, DateTime moment) { open({{cycle, runAt(cycle, moment)}}); }

// One run after another that is over, until one stays open.
static bool staysOpen(const std::string& cycle, const Ledger& it, const std::function<bool()>& call) {
    std::set<std::string> past = runsIn(it, cycle);
    past.erase(past.lower_bound(presentRun(cycle, it)), past.end());
    auto isFor = [&](const std::string& run) {
        open({{cycle, run}});
        bool stays = false;
        guarded("the last run of " + cycle, [&] { stays = call(); });
        return stays;
    };
    const bool goesOn = firstRows().at(cycle)->isOwnGame && isFor(openHere(it).at(cycle));
    return goesOn || std::ranges::any_of(past, isFor);
}

void Runs::goOn(const std::string& only) {
    auto isOn = [](const std::string& cycle, const Ledger& it) {
        return openRun(cycle, it) == presentRun(cycle, it) && (seen.contains(cycle) || !isAwaited(cycle));
    };
    if (GameUtilities::IsTimeMisMatched() || (!only.empty() && isOn(only, Ledger::kept()))) return;  // as a rule
    const Ledger it = Ledger::inSave();
    OpenRuns next;
    for (auto& [cycle, first] : firstRows()) {
        if ((!only.empty() && cycle != only) || isOn(cycle, it)) continue;
        const auto stays = isAwaited(cycle);
        if (stays && staysOpen(cycle, it, stays)) continue;
        if (stays) seen.insert(cycle);
        next[cycle] = presentRun(cycle, it);
    }
    open(next);
}

void Runs::follow(const Ledger& before) {
    for (auto& [cycle, first] : firstRows())
        if (first->isOwnGame && presentRun(cycle, before) != presentRun(cycle, Ledger::kept())) goOn(cycle);
}

void PastRuns::each(const std::function<void()>& call) const {
    if (GameUtilities::IsTimeMisMatched()) return;
    staysOpen(cycle, Ledger::inSave(), [&call] { return call(), false; });
    Runs::goOn(cycle);
    seen.insert(cycle);
}

static DateTime lastDay;
namespace {
struct PresentRuns : Component {
    void onWake() override {
        lastDay = GameUtilities::Now().date();
        Runs::goOn();
    }
};
}  // namespace
static const TemplateDefinition service{"Services/Runs", [](Node& node) { node.attach<PresentRuns>(); }};

// What is on the map was chosen for the day on which it opened. A panel that lies open follows a day that passes by
// itself, but not a clock that was ahead.
static const Listening returns = ServerTimeCheckController::timeIsKnown.add([] {
    const DateTime today = GameUtilities::Now().date();
    const auto& popups = OpenPopupContainer::instance;
    if (today < lastDay || (today > lastDay && popups && !popups->IsActiveAnyPopup()))
        LoginServerReadWriteController::restartIfOnMap();
});
