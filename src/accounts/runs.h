// What begins afresh with each day, week or month belongs to a run: an event's values to the event's, a day's gifts to
// the day. All devices find it from the calendar, and know it by the day on which it begins; a game that the player
// begins, a duel or a quest, by the minute. So two devices' games stand side by side. The save holds the values of one
// run, under their plain keys; the ledger has those of all. Whatever date the clock shows, its runs come out as they
// were left, or there is none yet, and the event begins anew.
#pragma once
#include <functional>
#include <string>

#include "accounts/saved_keys.h"
#include "core/time/date_time.h"

struct Ledger;

struct Runs {
    // Opens the run that is on: when the game or a map opens, that of every cycle. Who goes on while the map is open
    // does so by itself. Nothing changes by a clock that can't be trusted.
    static void goOn(const std::string& cycle = {});

    // A new game of the player's. The last one stays in the ledger as it is.
    static void begin(const std::string& cycle, DateTime moment);

    static std::string fullName(const std::string& key);  // tells run and round, on all devices

    // A date that was ahead, and a flight back, leave runs that are yet to come. The first of them in which this value
    // is as asked; "": none. `in` calls as if that run were open.
    static std::string later(const std::string& key, const std::function<bool(const engine::Json&)>& is);
    static void in(const std::string& run, const std::function<void()>& call);

    // --- For the ledger
    static SavedValues here();  // all that the save may hold; null for what it hasn't
    // After other devices have been heard. Opens the games that were begun there since, as a map does.
    static void save(const Ledger& it);
    // After an update: what another device with the newer game has told this one before. The ledger has it, the save
    // doesn't yet.
    static void saveUnknown();

    // What older games read and write: the plain keys of the open runs. A player's record doesn't tell which these are.
    static engine::Json tell(const Ledger& it, engine::Json document);
    static SavedValues named(const engine::Json& document, bool isRecord = false);
};

// Who comes for what the last runs of a cycle owe: none is forgotten before. While `stays` is true of one, the player
// has yet to come for it: it stays open, and the next waits. So does a game of the player's that goes on.
struct PastRuns {
    const std::string cycle;
    PastRuns(const std::string& of, const std::function<bool()>& stays = {});

    // Calls it once for each, as if that were open, also when it has only now come from another device. From then on
    // only the last few may owe something.
    void each(const std::function<void()>& call) const;
};
