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

static constexpr const char* openKey = "open";

// By their cycles: "DishHarvest/739682/".
using OpenRuns = std::map<std::string, std::string>;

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
static std::string numberOf(std::string_view run) {
    const size_t from = run.find('/') + 1;
    return std::string(run.substr(from, run.find('/', from) - from));
}

static Json entry(const Json& values, const std::string& key) {
    return values.is_object() ? values.value(key, Json()) : Json();
}

// The first value tells it: an older game moves only that on.
static std::string openRun(const std::string& cycle, const Json& first, const Json& drawers) {
    const int64_t moment = first.is_null() ? 0 : firstRows().at(cycle)->momentIn(first);
    if (moment) return runAt(cycle, EventSchedule::beginOfRun(cycle, DateTime{moment}));
    const Json noted = entry(entry(drawers, openKey), cycle);
    return noted.is_string() ? cycle + "/" + noted.get<std::string>() + "/" : presentRun(cycle);
}

static Json drawersHere() { return jsonOrNull(SPrefs::GetString(Runs::drawersKey)); }
static std::string openHere(const std::string& cycle) {
    const Json first = firstRows().at(cycle)->saved();
    return openRun(cycle, first, first.is_null() || !firstRows().at(cycle)->momentIn(first) ? drawersHere() : Json());
}
static OpenRuns openHere() {
    OpenRuns open;
    const Json drawers = drawersHere();
    for (auto& [cycle, first] : firstRows()) open[cycle] = openRun(cycle, first->saved(), drawers);
    return open;
}

// ------------------------------------------------------------------ Names

bool Runs::tells(const Json& values, const SavedKey& row) {
    return row.cycle.empty() || values.contains(firstRows().at(row.cycle)->key);
}
const SavedKey& Runs::rowOf(std::string_view name) { return *SavedKey::find(name.substr(runOf(name).size())); }
std::string Runs::nameOf(const SavedKey& row) { return row.cycle.empty() ? row.key : openHere(row.cycle) + row.key; }
std::string Runs::beside(const std::string& name, const std::string& key) {
    const SavedKey* row = SavedKey::find(key);
    return row && row->cycle.empty() ? key : std::string(runOf(name)) + key;
}

// Only what this game can read.
SavedValues Runs::named(const Json& values) {
    SavedValues all;
    const Json drawers = jsonOrNull(entry(values, drawersKey).is_string() ? values[drawersKey].get<std::string>() : "");
    OpenRuns open;
    for (auto& [cycle, first] : firstRows()) open[cycle] = openRun(cycle, entry(values, first->key), drawers);
    auto add = [&all](const std::string& name, const SavedKey& row, const Json& value) {
        if (Json read = row.readable(value); !read.is_null()) all[name] = std::move(read);
    };
    const Json kept = drawers.is_object() ? drawers.flatten() : Json::object();
    for (auto& [path, value] : kept.items()) {
        const std::string name = path.substr(1);
        const SavedKey* row = SavedKey::find(std::string_view(name).substr(runOf(name).size()));
        int number = 0;
        if (row && name.starts_with(row->cycle + "/") && readNumber(numberOf(name), number)) add(name, *row, value);
    }
    for (auto& [key, value] : values.items()) {
        const SavedKey* row = SavedKey::find(std::string_view(key).substr(runOf(key).size()));
        if (!row || row->kind == SavedKey::device || row->kind == SavedKey::player || key == drawersKey) continue;
        add(row->cycle.empty() || !runOf(key).empty() ? key : open.at(row->cycle) + key, *row, value);
    }
    return all;
}

// A run that isn't here at all has merely been forgotten.
SavedValues Runs::here(const SavedValues& known) {
    Json values = Json::object();
    for (const SavedKey& it : SavedKey::all())
        if (Json value = it.saved(); !value.is_null()) values[it.key] = std::move(value);
    SavedValues all = named(values);
    for (auto& [name, value] : known) {
        const SavedKey& row = rowOf(name);
        const auto next = all.lower_bound(runOf(name));
        const bool isHere = row.cycle.empty() || (next != all.end() && runOf(next->first) == runOf(name)) ||
                            openHere(row.cycle) == runOf(name);
        if (isHere) all.try_emplace(name, row.deleted());
    }
    return all;
}

// Of many drawers those stay that are next to the open run.
static Json document(const SavedValues& all, const OpenRuns& open) {
    constexpr size_t most = 4;
    Json values = Json::object(), drawers = Json::object();
    for (auto& [cycle, run] : open) drawers[openKey][cycle] = numberOf(run);
    for (auto& [name, value] : all) {
        const SavedKey& row = Runs::rowOf(name);
        if (row.cycle.empty() || runOf(name) == open.at(row.cycle))
            values[row.key] = value;
        else if (value.is_number() || value != row.deleted() || row.key == firstRows().at(row.cycle)->key)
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
Json Runs::document(const SavedValues& all) { return ::document(all, openHere()); }

// ------------------------------------------------------------------ Going on

static void open(const std::string& cycle, const std::string& run) {
    OpenRuns runs = openHere();
    const std::string last = std::exchange(runs[cycle], run);
    if (last == run) return;
    SavedValues all = Runs::here();
    const SavedKey& first = *firstRows().at(cycle);
    all.try_emplace(last + first.key, first.deleted());  // else it would seem to be forgotten, not empty
    const Json values = document(all, runs);
    for (const SavedKey& row : SavedKey::all()) {
        if (row.cycle != cycle && row.key != Runs::drawersKey) continue;
        row.save(entry(values, row.key));
        if (row.isText()) SPrefs::DeleteKey(row.key + GlobalTimerScript::_StartTime);  // by another date
    }
}

// One run after another that is over, until one stays open.
static bool staysOpen(const std::string& cycle, const std::function<bool()>& call) {
    const std::string present = presentRun(cycle);
    std::set<std::string, std::less<>> past;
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

static auto& waiting() {
    static std::map<std::string, std::function<bool()>> all;
    return all;
}
void Runs::letWait(const std::string& cycle, std::function<bool()> isOwing) { waiting()[cycle] = std::move(isOwing); }

void Runs::goOn(const std::string& cycle) {
    const auto isOwing = waiting().find(cycle);
    if (GameUtilities::IsTimeMisMatched() || (isOwing != waiting().end() && staysOpen(cycle, isOwing->second))) return;
    if (const std::string present = presentRun(cycle); openHere(cycle) != present) open(cycle, present);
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
    const auto present = all.lower_bound(openHere(row.cycle));
    if (present == all.begin() || !std::prev(present)->first.starts_with(row.cycle + "/")) return {};
    const auto value = all.find(std::string(runOf(std::prev(present)->first)) + key);
    return value == all.end() ? row.deleted() : value->second;
}

static DateTime mapsDay;
void Runs::goOn() {
    if (!GameUtilities::IsTimeMisMatched()) mapsDay = GameUtilities::Now().date();
    for (auto& [cycle, first] : firstRows()) goOn(cycle);
    const std::string drawers = document(here())[drawersKey];  // so that also values without a first one are known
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
    if (GameUtilities::Now().date() < mapsDay) LoginServerReadWriteController::restartIfOnMap();
});
