/*
 * Turns a race into JSON text and back. One list of racer fields, forFields, serves both ways,
 * with a visitor that either fills a field or writes it, so the two can't drift apart. The names
 * of the race's own values are spelled out in both read and text and have to agree.
 */
#include "team_events/bots/race_record.h"

#include "core/engine.h"
#include "events/parts/records.h"
#include "platform/json.h"

// In the order in which they are saved.
static void forFields(auto& racer, const RaceRules& rules, auto visit) {
    visit("UserID", racer.UserID);
    visit("DisplayName", racer.DisplayName);
    visit("Avtar", racer.Avtar);
    visit("Frame", racer.Frame);
    // Two names come from the rules, so a record can be read only with the rules it was written
    // with.
    visit(rules.startField, racer.StartScore);
    visit(rules.scoreField, racer.ReachScore);
    visit("Rank", racer.Rank);
    visit("IsClaimed", racer.IsClaimed);
    if (rules.goal) visit("FinishedDate", racer.FinishedDate);
    visit("LevelTime", racer.LevelTime);
    // Leaves out all that follows, so a field that every race saves belongs above this line.
    if (!rules.savesPhoto) return;
    visit("IsSelectedFBPhoto", racer.IsSelectedFBPhoto);
    visit("FBProfileLink", racer.FBProfileLink);
    visit("GoogleProfileLink", racer.GoogleProfileLink);
}

RaceRecord RaceRecord::read(const std::string& text, const RaceRules& rules) {
    const Json saved = parseJson(text);
    RaceRecord record{checkedMoment(saved.value("StartDate", int64_t(0))),
                      saved.value("CurrentUserID", ""),
                      saved.value("PlayTimeAtStartTime", 0),
                      saved.value("BaseTime", 0),
                      {},
                      saved.value("IsOver", false)};
    // The new racer's own value is the fallback, so a field missing from the save keeps its
    // default.
    for (const Json& entry : saved.at("eventGrpUsers"))
        forFields(record.eventGrpUsers.emplace_back(), rules,
                  [&](const char* name, auto& field) { field = entry.value(name, field); });
    // The player is the first racer, so an empty list can't be used.
    if (record.eventGrpUsers.empty()) throw std::invalid_argument("nobody takes part");
    return record;
}

std::string RaceRecord::text(const RaceRules& rules) const {
    Json racers = Json::array();
    for (const Racer& racer : eventGrpUsers) {
        Json& entry = racers.emplace_back();
        forFields(racer, rules, [&](const char* name, auto& field) { entry[name] = field; });
    }
    return jsonText({{"StartDate", StartDate},
                     {"CurrentUserID", CurrentUserID},
                     {"PlayTimeAtStartTime", PlayTimeAtStartTime},
                     {"BaseTime", BaseTime},
                     {"eventGrpUsers", racers},
                     {"IsOver", IsOver}});
}
