// Like fever: five race for likes, and only the first wins. The results' strip adds a level's likes to the count.
#include "core/save/save_keys.h"
#include "events/event_definition.h"
#include "team_events/bots/race_panel.h"

static BotRace race(likeFeverRules);

static constexpr RaceLook look{.invitation = "Collect more likes than your four rivals and win the big prize!",
                               .ended = "Like Fever is over. See you next time!",
                               .scoreIcon = "thumb",
                               .opensWith = "LikeFeverOpen",
                               .risesWith = "LikeFeverRise",
                               .flies = RewardType::Like,
                               .caption = "Every like lifts you higher. The first place wins!",
                               .strip = "Win a like to get a place",
                               .list = {645, 489},
                               .listWhenOver = {645, 400},
                               .roomyGap = 10,
                               .longWay = 20};

static const EventDefinition likeFever{
    {.name = likeFeverRules.event,
     .startCheck = attachCheck<RaceStartCheck>,
     .build = [](Node& node) { node.attach<RacePanel>(race, look); },
     .placedBetweenRuns = true,
     .finishedToast = FinishedToast::weekMonthOrSilent,
     .besideLevelPanel = true,
     .saved = {AccountValue::counter(DBKeys::LikeScore, AccountValue::EndsWith::account),
               {.key = DBKeys::LikeDataKey, .endsWith = AccountValue::EndsWith::account}},
     .runEndsWith = AccountValue::EndsWith::account}};
