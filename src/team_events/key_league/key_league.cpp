// The key league: ten to twenty race for the keys of won levels, and several places are paid.
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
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
                               .league = true,
                               .sideCard = false};

// In the slowest field the last paid place takes so many keys: who has fewer left isn't invited.
static int keysToWinWith() {
    constexpr int slowerThanMost = 80;  // seconds a key
    const int pace = keyLeagueRules.slowerBy.most + GlobalVariable::BotScoreIncreaseBaseTimer() + slowerThanMost;
    return std::max(0, Journey::keysLeft() + 1 - keyLeagueRules.restAfter / pace);
}

static const EventDefinition keyLeague{
    {.name = keyLeagueRules.event,
     .startCheck = attachCheck<RaceStartCheck>,
     .build = [](Node& node) { node.attach<RacePanel>(race, look); },
     .placedBetweenRuns = true,
     .asksFor = keysToWinWith,
     .levelWon = [](const WonLevel& level) { race.count(level.hasKey); },
     .earned = {"events/key_league/icon", [] { return SPrefs::GetInt(DBKeys::KeyLeagueScore); }},
     .saved = {SavedKey{DBKeys::KeyLeagueDataKey, SavedKey::record, SavedKey::moment}.ending(SavedKey::account),
               SavedKey{DBKeys::KeyLeagueScore, SavedKey::balance}.shown().ending(SavedKey::account)},
     .awaitsPlayer = [] { return race.load(); },
     .runEndsWith = SavedKey::account}};
