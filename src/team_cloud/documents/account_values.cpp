/*
 * Gathers the account values and event runs that are registered through static objects, and
 * deletes those that end with the account or the team. The lists are function-local statics, so a
 * registration during program start finds them built, whatever the order of the source files.
 */
#include "team_cloud/documents/account_values.h"

#include "core/save/secure_store.h"
#include "core/time/event_schedule.h"

static std::vector<AccountValue>& values() {
    static std::vector<AccountValue> all;
    return all;
}
static auto& toAsk() {
    static std::vector<std::function<std::vector<AccountValue>()>> all;
    return all;
}
static auto& runs() {
    static std::vector<std::pair<std::string, AccountValue::EndsWith>> all;
    return all;
}

AccountValues::AccountValues(const std::vector<AccountValue>& added) {
    values().insert(values().end(), added.begin(), added.end());
}
AccountValues::AccountValues(std::function<std::vector<AccountValue>()> inAssets) {
    toAsk().push_back(std::move(inAssets));
}
AccountRun::AccountRun(std::string event, AccountValue::EndsWith end) { runs().emplace_back(std::move(event), end); }

const std::vector<AccountValue>& AccountValue::all() {
    // The askers are taken out of their list first, so each is asked once and its values aren't
    // added again.
    for (const auto& ask : std::exchange(toAsk(), {})) std::ranges::move(ask(), std::back_inserter(values()));
    return values();
}

void AccountValue::deleteThoseOf(EndsWith end) {
    // The order of EndsWith counts: the end of the account (1) also takes the team's values (2),
    // the end of the team only those.
    auto isOver = [end](EndsWith its) { return its != EndsWith::nothing && its >= end; };
    for (const auto& [event, its] : runs())
        if (isOver(its)) EventSchedule::DeleteEventKeys(event, true, true);
    for (const AccountValue& value : all())
        if (isOver(value.endsWith)) SPrefs::DeleteKey(value.key);
}
