#include "accounts/runs.h"

#include <algorithm>
#include <set>

#include "accounts/cloud_save.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/event_schedule.h"
#include "core/time/named_timers.h"
#include "core/time/server_clock.h"
#include "platform/doors/stand_in.h"
#include "platform/json.h"

// ------------------------------------------------------------------ Names

static std::string_view withoutRound(std::string_view name) { return name.substr(0, name.find('@')); }
std::string_view Runs::runOf(std::string_view name) { return name.substr(0, withoutRound(name).rfind('/') + 1); }
const SavedKey& Runs::rowOf(std::string_view name) {
    return *SavedKey::find(withoutRound(name).substr(runOf(name).size()));
}

// What tells a value's round is of the same run, or lasts.
static std::string inRound(std::string_view name, const SavedValues& all) {
    const std::string& toldBy = Runs::rowOf(name).toldBy;
    if (toldBy.empty()) return std::string(name);
    const bool lasts = SavedKey::find(toldBy)->cycle.empty();
    const Json& round = valueIn(all, (lasts ? "" : std::string(Runs::runOf(name))) + toldBy);
    const bool isFirst = round.is_null() || round == 0 || round == false;
    return std::string(withoutRound(name)) + "@" +
           (round.is_string() ? round.get<std::string>()
            : isFirst         ? ""
                              : jsonText(round));
}

// ------------------------------------------------------------------ Which run is open

// By their cycles: "DishHarvest/739682/". What belongs to no cycle belongs to the run "".
using OpenRuns = std::map<std::string, std::string>;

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

static std::string runNamed(const std::string& cycle, const std::string& number) { return cycle + "/" + number + "/"; }
static std::string numberOf(std::string_view name) {
    const size_t from = name.find('/') + 1;
    return std::string(name.substr(from, name.find('/', from) - from));
}

static std::string runAt(const std::string& cycle, DateTime moment) {
    const bool isOwnGame = firstRows().at(cycle)->isOwnGame;
    if (!isOwnGame) moment = EventSchedule::beginOfRun(cycle, moment);
    return runNamed(cycle, std::to_string(moment.ticks / TimeSpan::minutes(isOwnGame ? 1 : 24 * 60).ticks));
}

// Of the player's own games the last one that has begun anywhere.
static std::string presentRun(const std::string& cycle, const SavedValues& all = {}) {
    if (!firstRows().at(cycle)->isOwnGame) return runAt(cycle, EventSchedule::beginOfRun(cycle));
    const auto next = all.lower_bound(cycle + "0");  // which comes after "/"
    const bool isThere = next != all.begin() && std::prev(next)->first.starts_with(cycle + "/");
    return isThere ? std::string(Runs::runOf(std::prev(next)->first)) : runAt(cycle, {});
}

static Json entry(const Json& values, const std::string& key) {
    return values.is_object() ? values.value(key, Json()) : Json();
}
static Json drawersIn(const Json& values) {
    const Json text = entry(values, Runs::drawersKey);
    return text.is_string() && text != "" ? jsonOrNull(text.get<std::string>()) : Json();
}

// As far as they tell. An older game moves only an event's own values on, so these go before what is noted.
static OpenRuns openIn(const Json& values) {
    const Json noted = entry(drawersIn(values), "open");
    OpenRuns open{{"", ""}};
    for (auto& [cycle, first] : firstRows())
        if (const int64_t moment = first->momentIn(entry(values, first->key)))
            open[cycle] = runAt(cycle, {moment});
        else if (const Json note = entry(noted, cycle); note.is_string())
            open[cycle] = runNamed(cycle, note);
        else if (first->isOwnGame)
            open[cycle] = presentRun(cycle);
    return open;
}
static OpenRuns openHere() {
    Json values = {{Runs::drawersKey, SPrefs::GetString(Runs::drawersKey)}};
    for (auto& [cycle, first] : firstRows()) values[first->key] = first->saved();
    OpenRuns open = openIn(values);
    for (auto& [cycle, first] : firstRows()) open.try_emplace(cycle, presentRun(cycle));
    return open;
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
static std::set<std::string> seen;  // nothing has come from elsewhere since

void Runs::letWait(const std::string& cycle, std::function<bool()> isAwaited) { awaited()[cycle] = isAwaited; }
PastRuns::PastRuns(std::string of, const std::function<void()>& pay) : cycle(std::move(of)) {
    awaited()[cycle] = pay ? [pay] { return pay(), false; } : std::function<bool()>();
}

// ------------------------------------------------------------------ All values, and the save

// Only what this game can read; first what tells the rounds.
static SavedValues namedBy(const OpenRuns& open, const Json& values) {
    SavedValues all;
    auto add = [&](std::string_view name, const Json& value, bool isTold) {
        const std::string_view run = Runs::runOf(name);
        const SavedKey* row = SavedKey::find(withoutRound(name).substr(run.size()));
        int number = 0;
        if (!row || row->kind == SavedKey::device || row->kind == SavedKey::player || row->key == Runs::drawersKey ||
            row->toldBy.empty() == isTold ||
            (run.empty() ? !open.contains(row->cycle)
                         : !run.starts_with(row->cycle + "/") || !readNumber(numberOf(run), number)))
            return;
        const bool isFull = name.find('@') != name.npos;
        const std::string full = run.empty() && !isFull ? open.at(row->cycle) + row->key : std::string(name);
        if (Json read = row->readable(value); !read.is_null())
            all[isFull ? full : inRound(full, all)] = std::move(read);
    };
    const Json drawers = drawersIn(values), kept = drawers.is_object() ? drawers.flatten() : Json::object();
    for (const bool isTold : {false, true}) {
        for (auto& [path, value] : kept.items()) add(std::string_view(path).substr(1), value, isTold);
        for (auto& [name, value] : values.items()) add(name, value, isTold);
    }
    return all;
}
SavedValues Runs::named(const Json& values, bool isRecord) {
    OpenRuns open = openIn(values);
    if (isRecord) open.merge(openHere());
    return namedBy(open, values);
}

SavedValues Runs::here(const SavedValues& known) {
    Json values = Json::object();
    for (const SavedKey& it : SavedKey::all())
        if (Json value = it.saved(); !value.is_null()) values.push_back({it.key, std::move(value)});
    const OpenRuns open = openHere();
    SavedValues all = namedBy(open, values);
    for (auto& [name, value] : known) {  // a run or a round that isn't here at all has merely been forgotten
        const SavedKey& row = rowOf(name);
        const auto next = all.lower_bound(runOf(name));
        const bool isRunHere = next != all.end() && runOf(next->first) == runOf(name);
        if ((isRunHere || open.at(row.cycle) == runOf(name)) && name == inRound(name, all))
            all.try_emplace(name, row.deleted());
    }
    return all;
}

// Of many drawers the last ones stay, and all that may owe something.
static std::string textOf(Json drawers, const OpenRuns& open) {
    constexpr size_t most = 4;
    for (auto& [cycle, runs] : drawers.items())
        while (cycle != "open" && runs.size() > most && (seen.contains(cycle) || !awaited().contains(cycle)))
            runs.erase(runs.begin());
    for (auto& [cycle, run] : open)
        if (!cycle.empty()) drawers["open"][cycle] = numberOf(run);
    return jsonText(drawers);
}

static Json documentOf(const SavedValues& all, const OpenRuns& open) {
    Json values = Json::object(), drawers = Json::object();
    for (auto& [name, value] : all) {
        const SavedKey& row = Runs::rowOf(name);
        if (!row.toldBy.empty() && name != inRound(name, all)) continue;  // of another round
        if (Runs::runOf(name) == open.at(row.cycle))
            values.push_back({row.key, value});
        else
            drawers[row.cycle][numberOf(name)][row.key] = value;
    }
    values[Runs::drawersKey] = textOf(std::move(drawers), open);
    return values;
}
Json Runs::document(const SavedValues& all) { return documentOf(all, openHere()); }

void Runs::save(const SavedValues& all) {
    seen.clear();
    const Json values = document(all);
    for (const SavedKey& row : SavedKey::all())
        if (const Json value = entry(values, row.key); value != row.saved()) row.save(value);
}

// ------------------------------------------------------------------ Going on

// The values of one run go into its drawer, and those of the next come out of theirs.
static void open(const OpenRuns& next) {
    OpenRuns runs = openHere();
    Json drawers = drawersIn({{Runs::drawersKey, SPrefs::GetString(Runs::drawersKey)}});
    if (!drawers.is_object()) drawers = Json::object();
    for (auto& [cycle, run] : next) {
        const std::string last = std::exchange(runs[cycle], run);
        if (last == run) continue;
        const SavedKey& first = *firstRows().at(cycle);
        Json itsRuns = drawers[cycle].is_object() ? drawers[cycle] : Json::object();
        Json left = {{first.key, first.deleted()}};  // else it would seem to be forgotten, not empty
        for (const SavedKey& row : SavedKey::all()) {
            if (row.cycle != cycle) continue;
            if (const Json value = row.saved(); !value.is_null()) left[row.key] = value;
            row.save(row.readable(entry(entry(itsRuns, numberOf(run)), row.key)));
            if (row.isText()) SPrefs::DeleteKey(row.key + GlobalTimerScript::_StartTime);  // by another date
        }
        itsRuns.erase(numberOf(run));
        itsRuns[numberOf(last)] = left;
        drawers[cycle] = itsRuns;
    }
    SPrefs::SetString(Runs::drawersKey, textOf(std::move(drawers), runs));
}

void Runs::begin(const std::string& cycle, DateTime moment) { open({{cycle, runAt(cycle, moment)}}); }

// One run after another that is over, until one stays open.
static bool staysOpen(const std::string& cycle, const SavedValues& all, const std::function<bool()>& call) {
    const std::string present = presentRun(cycle, all);
    std::set<std::string> past;
    for (auto& [name, value] : all)
        if (name.starts_with(cycle + "/") && name < present && value != Runs::rowOf(name).deleted())
            past.emplace(Runs::runOf(name));
    auto isFor = [&](const std::string& run) {
        open({{cycle, run}});
        bool stays = false;
        guarded("the last run of " + cycle, [&] { stays = call(); });
        return stays;
    };
    const bool goesOn = firstRows().at(cycle)->isOwnGame && isFor(openHere().at(cycle));
    return goesOn || std::ranges::any_of(past, isFor);
}

void Runs::goOn(const std::string& only) {
    const OpenRuns runs = openHere();
    auto isOn = [&](const std::string& cycle, const std::string& present) {
        return runs.at(cycle) == present && (seen.contains(cycle) || !isAwaited(cycle));
    };
    if (GameUtilities::IsTimeMisMatched() || (!only.empty() && isOn(only, presentRun(only)))) return;  // as a rule
    OpenRuns next;
    const SavedValues all = here();
    for (auto& [cycle, first] : firstRows()) {
        const std::string present = presentRun(cycle, all);
        if ((!only.empty() && cycle != only) || isOn(cycle, present)) continue;
        const auto stays = isAwaited(cycle);
        if (stays && staysOpen(cycle, all, stays)) continue;
        if (stays) seen.insert(cycle);
        next[cycle] = present;
    }
    open(next);
}

void PastRuns::each(const std::function<void()>& call) const {
    if (GameUtilities::IsTimeMisMatched()) return;
    staysOpen(cycle, Runs::here(), [&call] { return call(), false; });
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

// The events on the map follow a day that passes, but not a clock that was ahead.
static const Listening returns = ServerTimeCheckController::timeIsKnown.add([] {
    if (GameUtilities::Now().date() < lastDay) LoginServerReadWriteController::restartIfOnMap();
});
