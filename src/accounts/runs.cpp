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

// By their cycles: "DishHarvest/739682/".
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

static std::string runAt(const std::string& cycle, DateTime begin) {
    return cycle + "/" + std::to_string(begin.ticks / TimeSpan::days(1).ticks) + "/";
}
static std::string presentRun(const std::string& cycle) { return runAt(cycle, EventSchedule::beginOfRun(cycle)); }

static std::string_view runOf(std::string_view name) { return name.substr(0, name.rfind('/') + 1); }
static std::string numberOf(std::string_view name) {
    const size_t from = name.find('/') + 1;
    return std::string(name.substr(from, name.find('/', from) - from));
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
    OpenRuns open;
    for (auto& [cycle, first] : firstRows()) {
        const Json note = entry(noted, cycle);
        if (const int64_t moment = first->momentIn(entry(values, first->key)))
            open[cycle] = runAt(cycle, EventSchedule::beginOfRun(cycle, DateTime{moment}));
        else if (note.is_string())
            open[cycle] = cycle + "/" + note.get<std::string>() + "/";
    }
    return open;
}
static OpenRuns openHere() {
    Json values = {{Runs::drawersKey, SPrefs::GetString(Runs::drawersKey)}};
    for (auto& [cycle, first] : firstRows()) values[first->key] = first->saved();
    OpenRuns open = openIn(values);
    for (auto& [cycle, first] : firstRows()) open.try_emplace(cycle, presentRun(cycle));
    return open;
}

// ------------------------------------------------------------------ Names

const SavedKey& Runs::rowOf(std::string_view name) { return *SavedKey::find(name.substr(runOf(name).size())); }
std::string Runs::beside(const std::string& name, const std::string& key) {
    return SavedKey::find(key)->cycle.empty() ? key : std::string(runOf(name)) + key;
}

// Only what this game can read.
static SavedValues namedBy(const OpenRuns& open, const Json& values) {
    SavedValues all;
    auto add = [&](const std::string& name, const Json& value) {
        const std::string_view run = runOf(name);
        const SavedKey* row = SavedKey::find(std::string_view(name).substr(run.size()));
        int number = 0;
        if (!row || row->kind == SavedKey::device || row->kind == SavedKey::player || row->key == Runs::drawersKey ||
            (!run.empty() && (!run.starts_with(row->cycle + "/") || !readNumber(numberOf(run), number))))
            return;
        const auto its = open.find(row->cycle);
        const Json read = row->readable(value);
        if (!read.is_null() && (!run.empty() || row->cycle.empty() || its != open.end()))
            all[run.empty() && !row->cycle.empty() ? its->second + name : name] = read;
    };
    const Json drawers = drawersIn(values), kept = drawers.is_object() ? drawers.flatten() : Json::object();
    for (auto& [path, value] : kept.items()) add(path.substr(1), value);
    for (auto& [name, value] : values.items()) add(name, value);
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
    for (auto& [name, value] : known) {  // a run that isn't here at all has merely been forgotten
        const SavedKey& row = rowOf(name);
        const auto next = all.lower_bound(runOf(name));
        if (row.cycle.empty() || open.at(row.cycle) == runOf(name) ||
            (next != all.end() && runOf(next->first) == runOf(name)))
            all.try_emplace(name, row.deleted());
    }
    return all;
}

// Of many drawers those stay that are next to the open run.
static Json documentOf(const SavedValues& all, const OpenRuns& open) {
    constexpr size_t most = 4;
    Json values = Json::object(), drawers = Json::object();
    for (auto& [cycle, run] : open) drawers["open"][cycle] = numberOf(run);
    for (auto& [name, value] : all) {
        const SavedKey& row = Runs::rowOf(name);
        if (row.cycle.empty() || runOf(name) == open.at(row.cycle))
            values.push_back({row.key, value});
        else
            drawers[row.cycle][numberOf(name)][row.key] = value;
    }
    for (auto& [cycle, run] : open)
        while (drawers.contains(cycle) && drawers[cycle].size() > most) {
            const std::string first = drawers[cycle].begin().key(), last = std::prev(drawers[cycle].end()).key();
            const int present = std::stoi(numberOf(run));
            drawers[cycle].erase(present - std::stoi(first) > std::stoi(last) - present ? first : last);
        }
    values[Runs::drawersKey] = jsonText(drawers);
    return values;
}
Json Runs::document(const SavedValues& all) { return documentOf(all, openHere()); }

// ------------------------------------------------------------------ Going on

static void open(const std::string& cycle, const std::string& run) {
    OpenRuns runs = openHere();
    const std::string last = std::exchange(runs[cycle], run);
    if (last == run) return;
    SavedValues all = Runs::here();
    const SavedKey& first = *firstRows().at(cycle);
    all.try_emplace(last + first.key, first.deleted());  // else it would seem to be forgotten, not empty
    const Json values = documentOf(all, runs);
    for (const SavedKey& row : SavedKey::all()) {
        if (row.cycle != cycle && row.key != Runs::drawersKey) continue;
        row.save(entry(values, row.key));
        if (row.isText()) SPrefs::DeleteKey(row.key + GlobalTimerScript::_StartTime);  // by another date
    }
}

// One run after another that is over, until one stays open.
static bool staysOpen(const std::string& cycle, const std::function<bool()>& call) {
    const std::string present = presentRun(cycle);
    std::set<std::string> past;
    for (auto& [name, value] : Runs::here())
        if (name.starts_with(cycle + "/") && name < present && value != Runs::rowOf(name).deleted())
            past.emplace(runOf(name));
    return std::ranges::any_of(past, [&](const std::string& run) {
        open(cycle, run);
        bool stays = false;
        guarded("the last run of " + cycle, [&] { stays = call(); });
        return stays;
    });
}

static auto& awaited() {
    static std::map<std::string, std::function<bool()>> all;
    return all;
}
void Runs::letWait(const std::string& cycle, std::function<bool()> isAwaited) { awaited()[cycle] = isAwaited; }

void Runs::goOn(const std::string& cycle) {
    const auto isAwaited = awaited().find(cycle);
    if (GameUtilities::IsTimeMisMatched() || (isAwaited != awaited().end() && staysOpen(cycle, isAwaited->second)))
        return;
    open(cycle, presentRun(cycle));
}

void Runs::eachPast(const std::string& cycle, const std::function<void()>& call) {
    if (GameUtilities::IsTimeMisMatched()) return;
    staysOpen(cycle, [&] {
        call();
        return false;
    });
    open(cycle, presentRun(cycle));
}

Json Runs::before(const std::string& key) {
    const SavedKey& row = *SavedKey::find(key);
    const SavedValues all = here();
    const auto present = all.lower_bound(openHere().at(row.cycle));
    if (present == all.begin() || !std::prev(present)->first.starts_with(row.cycle + "/")) return {};
    const auto value = all.find(std::string(runOf(std::prev(present)->first)) + key);
    return value == all.end() ? row.deleted() : value->second;
}

static DateTime lastDay;
void Runs::goOn() {
    if (!GameUtilities::IsTimeMisMatched()) lastDay = GameUtilities::Now().date();
    for (auto& [cycle, first] : firstRows()) goOn(cycle);
    const std::string drawers = document(here())[drawersKey];  // from now on they tell the runs of all values
    if (drawers != SPrefs::GetString(drawersKey)) SPrefs::SetString(drawersKey, drawers);
}

namespace {
struct PresentRuns : Component {
    void onWake() override { Runs::goOn(); }
};
}  // namespace
static const TemplateDefinition service{"Services/Runs", [](Node& node) { node.attach<PresentRuns>(); }};

// The events on the map follow a day that passes, but not a clock that was ahead.
static const Listening returns = ServerTimeCheckController::timeIsKnown.add([] {
    if (GameUtilities::Now().date() < lastDay) LoginServerReadWriteController::restartIfOnMap();
});
