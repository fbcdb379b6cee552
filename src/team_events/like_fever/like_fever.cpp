// Like fever: five race for likes, and only the first wins.
#include "core/time/event_schedule.h"
#include "events/event_definition.h"
#include "level/game_controller.h"
#include "shell/rewards/reward_pipeline.h"
#include "team_events/bots/race_panel.h"

// Has to stand above the definition at the end, which uses it while the program's statics are
// built; those of one file are built from top to bottom.
static BotRace race(likeFeverRules);

static constexpr RaceLook look{.invitation = "Collect more likes than your four rivals and win the big prize!",
                               .ended = "Like Fever is over. See you next time!",
                               .scoreIcon = "thumb",
                               .opensWith = "LikeFeverOpen",
                               .risesWith = "LikeFeverRise",
                               .flies = RewardType::Like,
                               .caption = "Every like lifts you higher. First place wins!",
                               .strip = "Win a like to get a place",
                               .tellsOfPrize = false,
                               .list = {645, 489},
                               .listWhenOver = {645, 400},
                               .roomyGap = 10,
                               .longWay = 20};

static int likes() {
    // Outside the event the answer is 0, whatever the level has brought, and the game controller
    // isn't touched. While the event is active there must be a controller to ask.
    const bool counted = EventSchedule::IsEventUnlockedAndActive(likeFeverRules.event);
    return counted ? GameController::instance->AchievedTargetValueLikes : 0;
}

static EventParts parts() {
    // The counter is handed over as a function, since this runs at program start, before there are
    // likes to read.
    EventParts parts = raceForFinds(race, look, likes, RewardSpriteController::hasContainsLikeFeverRewards);
    parts.wantsLikes = [] { return race.isOn(); };
    return parts;
}
static const EventDefinition likeFever(parts());
