/*
 * Reads an event's prizes from its assets, either whole or not at all.
 */
#include "events/parts/prizes.h"

#include "core/state/reward_lists.h"
#include "core/time/calendar.h"
#include "platform/json.h"
#include "platform/resources.h"

std::string contestAsset(const std::string& event, const std::string& file) {
    const CalendarRow* row = inCalendar(event);
    // An event that isn't in the calendar has no folder, so the bare file name is used.
    return row ? row->path(file) : file;
}

Prizes readPrizes(const std::string& event) {
    Prizes prizes;
    const bool read = Resources::use(contestAsset(event, "prizes"), [&](const Json& table) {
        for (const Json& place : table.at("places")) prizes.push_back(readRewards(place));
    });
    // Drops the places that were read before a failure.
    return read ? prizes : Prizes();
}

Rewards readSinglePrizes(const std::string& event) {
    Rewards prizes;
    // at() throws for a place without a reward.
    for (const Rewards& place : readPrizes(event)) prizes.push_back(place.at(0));
    return prizes;
}
