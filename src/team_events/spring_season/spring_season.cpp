// The spring season: five race for springs, which boosters bring, and only the first wins.
#include "core/state/boosters_used.h"
#include "events/event_definition.h"
#include "shell/rewards/reward_pipeline.h"
#include "team_events/bots/race_panel.h"

// Built before the definition at the end of the file, which takes it at program start; the order
// of the two must stay.
static BotRace race(springSeasonRules);

// A compile-time constant, so it is ready before the program's statics are built and lasts as long
// as the program.
static constexpr RaceLook look{
    .invitation = "Win levels with boosters to collect springs, and outjump your four rivals!",
    .ended = "Spring Season is over. See you next time!",
    .scoreIcon = "spring",
    .opensWith = "SpringSeasonOpen",
    .risesWith = "SpringSeasonRise",
    .flies = RewardType::Spring,
    .caption = "Boosters bring springs. First place wins!",
    .strip = "Win a spring to get a place",
    .list = {620, 478},
    .listWhenOver = {620, 400},
    .gap = 7,
    .roomyGap = 10,
    .longWay = 40,
    .placeOnlyWhenOver = true,
    .youOnCard = false,
    .boardAfterCard = .3f};

// GetScore goes in as a function and not as a number, so the springs can be counted when they are
// asked for.
static const EventDefinition springSeason(raceForFinds(race, look, SpringBoosterCountCollecter::GetScore,
                                                       RewardSpriteController::hasContainsSpringSerasonRewards));
