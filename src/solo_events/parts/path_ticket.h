// A path that was bought is a ticket, of which the save keeps count. The run that is on takes it. If that ends before
// there was anything to collect, the ticket waits again, and opens every run, whatever date the clock shows, until one
// has something to collect and takes it. Should that turn out to lie ahead, the runs before are open, too, and the
// first that needs the ticket takes it from there. But while nobody can tell whether the date is behind, a run before
// the one in which it was bought only borrows it, and pays nothing: the player has paid for another week.
#pragma once
#include <functional>
#include <string>

#include "platform/json_fwd.h"
#include "solo_events/parts/paths.h"

struct PathTicket {
    std::string event;
    SidePanels path;
    std::string run;                                  // the key of the value that tells whether a run has taken one
    std::function<bool(const engine::Json&)> hasOne;  // what that value says
    std::function<void(bool)> mark;                   // says so in the run that the save holds

    static std::string key(const std::string& event, SidePanels path);  // of the count
    static std::string lastSaleKey(const std::string& event);           // of the last run in which one was bought
    void add() const;
    bool isThere() const;  // for a run that has none
    bool pays() const;     // what that run has to collect
    void take() const;     // if it is there
    void giveBack() const;
};
