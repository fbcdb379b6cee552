#include "solo_events/parts/path_ticket.h"

#include "accounts/runs.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "platform/json.h"
#include "shell/rewards/claim.h"

std::string PathTicket::key(const std::string& event, SidePanels path) { return event + "Tickets_" + pathName(path); }

bool PathTicket::isThere() const { return SPrefs::GetInt(key(event, path)) > 0 || !Runs::later(run, hasOne).empty(); }

static void count(const PathTicket& it, bool taken) {
    countOnce(
        ofThisRun(it.run, " " + it.key(it.event, it.path)), [&] { it.mark(taken); },
        [&] { MyDB::Count(it.key(it.event, it.path), taken ? -1 : 1); });
}

void PathTicket::take() const {
    if (SPrefs::GetInt(key(event, path)) > 0) return count(*this, true);
    const std::string later = Runs::later(run, hasOne);
    if (later.empty()) return;
    Runs::in(later, [this] { mark(false); });
    mark(true);
}
void PathTicket::giveBack() const { count(*this, false); }
