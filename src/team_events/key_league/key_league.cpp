// The key league: ten to twenty race for the keys of won levels, and several places are paid.
#include "core/save/save_store.h"
#include "events/event_definition.h"
#include "team_events/bots/race_panel.h"

static BotRace race(keyLeagueRules);

static constexpr RaceLook look{.invitation = "Collect keys and get amazing rewards!",
                               .ended = "The Key League is over. See you next time!",
                               .scoreIcon = "key",
                               .opensWith = "KeyLeagueOpen",
                               .risesWith = "KeyLeagueRise",
                               .caption = "Collect keys and get amazing rewards!",
                               .strip = "Win a key to get a prize",
                               .list = {641, 505},
                               .listWhenOver = {641, 400},
                               .longWay = 2,
                               .prizeShown = RaceLook::Prize::whileEarned,
                               .league = true,
                               .sideCard = false};

static bool keyWon = false;  // in the last level

static void countKey(const WonLevel& level) {
    keyWon = level.hasKey && !level.extraShift;
    if (keyWon) MyDB::Count(DBKeys::KeyLeagueScore);
}

static EarnedItem earnedKey() {
    return {"events/key_league/icon", keyWon && race.HasDataKey() && race.GetIsNewRecord() ? 1 : 0};
}

static const EventDefinition keyLeague{
    {.name = keyLeagueRules.event,
     .startCheck = attachCheck<RaceStartCheck>,
     .build = [](Node& node) { node.attach<RacePanel>(race, look); },
     .placedBetweenRuns = true,
     .levelStarted = [] { keyWon = false; },
     .levelWon = countKey,
     .earned = earnedKey,
     .saved = {AccountValue::counter(DBKeys::KeyLeagueScore, AccountValue::EndsWith::account)
                   .merging(SavedKey::balance, DBKeys::KeyLeagueDataKey),
               AccountValue::raceRecord(DBKeys::KeyLeagueDataKey)},
     .runEndsWith = AccountValue::EndsWith::account}};
