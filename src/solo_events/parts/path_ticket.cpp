/*
 * Keeps the count of bought tickets in the save and moves them between runs. A sale raises the
 * count and notes its run; take lowers it and marks the run as having one, and giveBack does the
 * reverse. Whether a run has a ticket is told by its own saved value, read by hasOne and written
 * by mark.
 */
#include "solo_events/parts/path_ticket.h"

#include "accounts/ledger_names.h"
#include "accounts/runs.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/server_clock.h"
#include "platform/json.h"
#include "shell/rewards/claim.h"

std::string PathTicket::key(const std::string& event, SidePanels path) { return event + "Tickets_" + pathName(path); }
std::string PathTicket::lastSaleKey(const std::string& event) { return event + "LastSale"; }

static std::string runOf(const PathTicket& it) { return std::string(LedgerName{Runs::fullName(it.run)}.run()); }

void PathTicket::add() const {
    MyDB::Count(key(event, path));
    SPrefs::SetString(lastSaleKey(event), runOf(*this));
}

static bool isLent(const PathTicket& it) {
    const auto& clock = ServerTimeCheckController::instance;
    const bool isDateSure = clock && clock->IsCheckedServerTime() && !GameUtilities::IsTimeMisMatched();
    // The names of runs are compared as text, so they have to sort in the order of time.
    return !isDateSure && runOf(it) < SPrefs::GetString(it.lastSaleKey(it.event));
}
bool PathTicket::pays() const { return isThere() && !isLent(*this); }
bool PathTicket::isThere() const { return SPrefs::GetInt(key(event, path)) > 0 || !Runs::later(run, hasOne).empty(); }

static void count(const PathTicket& it, bool taken) {
    countOnce(
        ofThisRun(it.run, " " + it.key(it.event, it.path)), [&] { it.mark(taken); },
        [&] { MyDB::Count(it.key(it.event, it.path), taken ? -1 : 1); });
}

void PathTicket::take() const {
    if (isLent(*this)) return;
    // A waiting ticket goes first. A later run is asked for its own when none is left.
    if (SPrefs::GetInt(key(event, path)) > 0) return count(*this, true);
    const std::string later = Runs::later(run, hasOne);
    if (later.empty()) return;
    // The ticket moves from one run to the other, so the count stays as it is. The later run loses
    // its mark before this one gets it.
    Runs::in(later, [this] { mark(false); });
    mark(true);
}
void PathTicket::giveBack() const { count(*this, false); }
