/*
 * Finds out which run of each cycle the save holds, and exchanges values between save and ledger
 * when another run is due. Ledger names begin with the run, so values of many runs lie side by
 * side there, while the save has room for one run of a cycle. goOn() compares the open run with
 * the present one, first opens past runs where somebody waits for them, then opens the present one
 * and forgets old ones. The exchange itself is done by open(), which brings the ledger up to date
 * before the save is overwritten.
 */
#include "accounts/runs.h"

#include <algorithm>
#include <set>

#include "accounts/ledger.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/under_way.h"
#include "core/time/event_schedule.h"
#include "core/time/named_timers.h"

// ------------------------------------------------------------------ Names

using OpenRuns = std::map<std::string, std::string>;  // by cycle; what belongs to none is in the run ""
using ValueOf = std::function<Json(const SavedKey&)>;

// What tells a value's round is of the same run, or lasts.
static std::string nameOf(const SavedKey& row, const OpenRuns& open, const ValueOf& valueOf) {
    // The cycle has to be in `open`, or at() throws; callers with only some cycles leave out the
    // other rows first.
    const std::string name = open.at(row.cycle) + row.key;
    if (row.toldBy.empty()) return name;
    const Json round = valueOf(*SavedKey::find(row.toldBy));
    // No value, 0 and false all mean the first round, which has an empty name. A round of 3 is
    // named "3", and a text stands for itself.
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
    // Moments within one run of an event are moved to its beginning, so they give the same name.
    // An own game is named by the minute it began.
    if (!isOwnGame) moment = EventSchedule::beginOfRun(cycle, moment);
    return LedgerName::run(cycle, moment.ticks / TimeSpan::minutes(isOwnGame ? 1 : 24 * 60).ticks);
}

static std::set<std::string> runsIn(const Ledger& it, const std::string& cycle) {
    std::set<std::string> runs;
    const std::string all = LedgerName::runsOf(cycle);
    // Entries are sorted by name, so a cycle's runs lie together: the search jumps to the first
    // and stops at the first name of another kind.
    for (auto entry = it.entries.lower_bound(all); entry != it.entries.end() && entry->first.starts_with(all); ++entry)
        runs.emplace(LedgerName{entry->first}.run());
    return runs;
}

// Which one the save holds, for when its values don't tell.
static std::string openKey(const std::string& cycle) { return firstRows().at(cycle)->key + SavedKey::ofRun; }

// Asks in this order: the moment in the save's own value, the run noted in the save, the one an
// older ledger has noted. If none of them gives a run, the schedule's present run is taken, or for
// an own game the run of an empty date.
static std::string openRun(const std::string& cycle) {
    const SavedKey& first = *firstRows().at(cycle);
    if (const int64_t moment = first.momentIn(first.saved())) return runAt(cycle, {moment});
    std::string noted = SPrefs::GetString(openKey(cycle));
    if (noted.empty())
        if (const auto& older = Ledger::kept().open; older.contains(cycle)) noted = older.at(cycle);
    // The note must be the name of a run of this cycle and nothing more; a damaged one is passed
    // over.
    const bool isRun = LedgerName{noted}.run() == noted && noted.starts_with(LedgerName::runsOf(cycle));
    return isRun ? noted : runAt(cycle, first.isOwnGame ? DateTime{} : EventSchedule::beginOfRun(cycle));
}
static OpenRuns openHere() {
    OpenRuns open{{"", ""}};
    for (auto& [cycle, first] : firstRows()) open[cycle] = openRun(cycle);
    return open;
}

// Of the player's own games the last one that has begun anywhere.
static std::string presentRun(const std::string& cycle, const Ledger& it = Ledger::kept()) {
    if (!firstRows().at(cycle)->isOwnGame) return runAt(cycle, EventSchedule::beginOfRun(cycle));
    const std::set<std::string> games = runsIn(it, cycle);
    // The last name counts as the latest game, so names have to sort in the order of time.
    return games.empty() ? openRun(cycle) : *games.rbegin();
}

// ------------------------------------------------------------------ The save, and what older games know

std::string Runs::fullName(const std::string& key) {
    return nameOf(*SavedKey::find(key), openHere(), &SavedKey::saved);
}

static SavedValues valuesOf(const OpenRuns& open, const ValueOf& valueOf) {
    SavedValues all;
    // named() may know the runs of some cycles only; rows of the others are left out.
    for (const SavedKey& row : SavedKey::all())
        if (open.contains(row.cycle)) all[nameOf(row, open, valueOf)] = valueOf(row);
    return all;
}

SavedValues Runs::here() {
    SavedValues all = valuesOf(openHere(), &SavedKey::saved);
    // While a level has its stake out, those values are kept from the ledger's view.
    if (UnderWay::stake) std::erase_if(all, [](auto& it) { return LedgerName{it.first}.row()->isStake; });
    return all;
}

// Gives a document's plain keys their full names. A cycle whose first value tells no moment takes
// the run open here if the document is a record; otherwise its values are left out.
SavedValues Runs::named(const Json& document, bool isRecord) {
    OpenRuns open = isRecord ? openHere() : OpenRuns{{"", ""}};
    auto valueOf = [&](const SavedKey& row) { return row.readable(document.value(row.key, Json())); };
    for (auto& [cycle, first] : firstRows())
        if (const int64_t moment = first->momentIn(valueOf(*first))) open[cycle] = runAt(cycle, {moment});
    SavedValues all = valuesOf(open, valueOf);
    std::erase_if(all, [](auto& it) { return it.second.is_null() || it.second == ""; });
    return all;
}

// As these runs have it.
static Json valueOf(const SavedKey& row, const SavedValues& all, const OpenRuns& open) {
    // The value that tells the round is looked up by run and key alone, so a row that tells
    // others' rounds can't have a round itself.
    auto plain = [&](const SavedKey& it) { return valueIn(all, open.at(it.cycle) + it.key); };
    return valueIn(all, nameOf(row, open, plain));
}

Json Runs::tell(const Ledger& it, Json document) {
    const SavedValues all = it.values();
    const OpenRuns open = openHere();
    for (const SavedKey& row : SavedKey::all()) {
        Json value = valueOf(row, all, open);
        // Without a value the field is removed, except for rows that must always be there: they
        // get their empty value. Fields that belong to no row stay untouched.
        if (value.is_null() && row.always) value = row.none();
        value.is_null() ? void(document.erase(row.key)) : void(document[row.key] = std::move(value));
    }
    return document;
}

static void save(const std::string& cycle, const std::string& run, const SavedValues& all) {
    // Only this cycle and the lasting values are known here, so a row's round has to be told by a
    // row of either.
    const OpenRuns open{{"", ""}, {cycle, run}};
    for (const SavedKey& row : SavedKey::all()) {
        if (row.cycle != cycle) continue;
        const Json value = valueOf(row, all, open);
        // A time the ledger doesn't have leaves the save's own in place.
        if (value == row.saved() || (row.kind == SavedKey::time && value.is_null())) continue;  // or is over
        if (row.isText()) SPrefs::DeleteKey(row.key + GlobalTimerScript::_StartTime);           // by another date
        row.save(value);
    }
}

// ------------------------------------------------------------------ What they owe

// Who comes for the last runs of a cycle; none where they are called for.
static std::map<std::string, std::function<bool()>>& awaited() {
    // Made on first use, so a static PastRuns elsewhere can enter itself before this file's
    // statics are ready. A second one for the same cycle replaces the first.
    static std::map<std::string, std::function<bool()>> all;
    return all;
}

PastRuns::PastRuns(const std::string& of, const std::function<bool()>& stays) : cycle(of) { awaited()[of] = stays; }

// ------------------------------------------------------------------ Going on

// The values of one run stay in the ledger, and those of the next come out.
static void open(const std::string& cycle, const std::string& run) {
    const Ledger& all = Ledger::update();
    // Has to be asked before the next line, since openRun() may read the very note that is written
    // there.
    const bool isOpen = openRun(cycle) == run;
    SPrefs::SetString(openKey(cycle), run);
    if (!isOpen) save(cycle, run, Ledger::valuesKept());
    all.keep();
}

// One run after another that is over, until one stays open.
static bool staysOpen(const std::string& cycle, const std::function<bool()>& call) {
    std::set<std::string> past = runsIn(Ledger::update(), cycle);
    // Leaves the runs before the present one: of 3, 5 and 8 with 8 present, 3 and 5 are called
    // for.
    past.erase(past.lower_bound(presentRun(cycle)), past.end());
    auto isFor = [&](const std::string& run) {
        open(cycle, run);
        bool stays = false;
        guarded("the last run of " + cycle, [&] { stays = call(); });
        return stays;
    };
    // An own game's open run is asked first, even if it is the present one. The first run that
    // wants to stay ends the search and remains open. If none does, the last one asked is still
    // open, so the callers open the present run afterwards.
    return (firstRows().at(cycle)->isOwnGame && isFor(openRun(cycle))) || std::ranges::any_of(past, isFor);
}

// Of many the last ones stay, and those in which a device was last heard of: what it has won there it may have yet to
// tell.
static void forget(const std::string& cycle) {
    constexpr size_t most = 4;
    const std::set<std::string> runs = runsIn(Ledger::update(), cycle);
    // Of six runs the first two are over; with four or fewer none is.
    std::set<std::string> over(runs.begin(), std::prev(runs.end(), int(std::min(most, runs.size()))));
    // Finds the last run begun by the time the device was heard: of runs 10, 20 and 30 with a
    // device heard at 25, run 20 is spared. A device heard before the first run spares none.
    for (auto& [device, at] : Ledger::update().heard)
        if (auto later = runs.upper_bound(runAt(cycle, DateTime::fromUnix(at * 1'000'000))); later != runs.begin())
            over.erase(*std::prev(later));
    if (over.empty()) return;
    Ledger it = Ledger::update();
    std::erase_if(it.entries, [&](auto& entry) { return over.contains(std::string(LedgerName{entry.first}.run())); });
    it.keep();
}

void Runs::begin(const std::string& cycle, DateTime moment) { open(cycle, runAt(cycle, moment)); }

std::string Runs::later(const std::string& key, const std::function<bool(const Json&)>& is) {
    const std::string &cycle = SavedKey::find(key)->cycle, now = openRun(cycle);
    // Runs of other cycles may sort after the open one too; comparing the key leaves them out. An
    // empty text means nothing was found.
    for (auto& [text, value] : Ledger::valuesKept())
        if (const LedgerName name{text}; name.run() > now && name.row()->key == key && is(value))
            return std::string(name.run());
    return {};
}

void Runs::in(const std::string& run, const std::function<void()>& call) {
    // The cycle is what stands before the first slash of the run's name. The open run is
    // remembered now, because opening the other one changes the answer.
    const std::string cycle = run.substr(0, run.find('/')), now = openRun(cycle);
    open(cycle, run);
    call();
    // Going back also puts into the ledger what the call has changed in the save.
    open(cycle, now);
}

static std::set<std::string> seen;  // cycles of which nothing has come from elsewhere since

void Runs::goOn(const std::string& only) {
    if (GameUtilities::IsTimeMisMatched()) return;
    for (auto& [cycle, first] : firstRows()) {
        if (!only.empty() && cycle != only) continue;
        // Notes the run while the values still tell it, for when they no longer do.
        SPrefs::SetString(openKey(cycle), openRun(cycle));
        const auto comes = awaited().find(cycle);
        const std::function<bool()> stays = comes == awaited().end() ? nullptr : comes->second;
        // Nothing to do if the present run is open and nobody waits, or past runs have been gone
        // through since the last news.
        if (openRun(cycle) == presentRun(cycle) && (!stays || seen.contains(cycle))) continue;
        // A run that stays open isn't marked as seen, so it is asked about again next time.
        if (stays && staysOpen(cycle, stays)) continue;
        if (stays) seen.insert(cycle);
        open(cycle, presentRun(cycle));
        // Where past runs are left to PastRuns::each(), forgetting is left to it too, or runs
        // could go before they were called for.
        if (stays || comes == awaited().end()) forget(cycle);
    }
}

void Runs::save(const Ledger& it) {
    // A copy from before the change, to tell below whether another device has begun a newer own
    // game.
    const Ledger before = Ledger::kept();
    // The new ledger's values go into the runs that are open already; changing runs comes after it
    // is kept.
    for (const SavedValues all = it.values(); auto& [cycle, run] : openHere()) ::save(cycle, run, all);
    it.keep();
    // The news may hold past runs not yet called for, so the cycles are gone through again.
    seen.clear();
    for (auto& [cycle, first] : firstRows())
        if (first->isOwnGame && presentRun(cycle, before) != presentRun(cycle)) goOn(cycle);
}

void Runs::saveUnknown() {
    const int known = int(SavedKey::all().size());  // each version has some more
    // Runs once for each change in the number of rows. Only rows without a value in the save are
    // filled, so nothing the player has here is overwritten.
    if (SPrefs::GetInt(Ledger::knownKey) == known) return;
    SPrefs::SetInt(Ledger::knownKey, known);
    const OpenRuns open = openHere();
    for (const SavedKey& row : SavedKey::all()) {
        if (row.isStake || !row.saved().is_null()) continue;  // a level that was left has lost its stake
        if (const Json value = valueOf(row, Ledger::valuesKept(), open); !value.is_null()) row.save(value);
    }
}

void PastRuns::each(const std::function<void()>& call) const {
    if (GameUtilities::IsTimeMisMatched()) return;
    // Answers false for every run, so none stays open and all past ones get their call before the
    // present run is opened.
    staysOpen(cycle, [&call] { return call(), false; });
    open(cycle, presentRun(cycle));
    forget(cycle);
}
