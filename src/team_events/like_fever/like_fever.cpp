// Like fever: five race for likes, and only the first wins.
#include "core/save/save_store.h"
#include "core/time/event_schedule.h"
#include "events/event_definition.h"
#include "level/game_controller.h"
#include "shell/rewards/reward_pipeline.h"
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

static int likes() {
    const bool counted = EventSchedule::IsEventUnlockedAndActive(likeFeverRules.event);
    return counted ? GameController::instance->AchievedTargetValueLikes : 0;
}

static void bankLikes(const WonLevel&) {
    if (likes() == 0) return;
    MyDB::Count(likeFeverRules.scoreKey, likes());
    RewardSpriteController::hasContainsLikeFeverRewards = true;
}

static const EventDefinition likeFever{
    {.name = likeFeverRules.event,
     .startCheck = attachCheck<RaceStartCheck>,
     .build = [](Node& node) { node.attach<RacePanel>(race, look); },
     .placedBetweenRuns = true,
     .finishedToast = FinishedToast::weekMonthOrSilent,
     .besideLevelPanel = true,
     .countsIn = {LevelKind::journey, LevelKind::garden, LevelKind::bonusRound},
     .isRacing = [] { return race.eventState == OnlineEventState::Running; },
     .atStake =
         [] {
             return likes() > 0 ? std::optional(Stake{"thumb", likes()}) : std::nullopt;
         },
     .levelWon = bankLikes,
     .earned = {"thumb", [] { return MyDB::GetIntData(likeFeverRules.scoreKey); }},
     .saved = {AccountValue::counter(DBKeys::LikeScore, AccountValue::EndsWith::account)
                   .merging(SavedKey::balance, DBKeys::LikeDataKey),
               AccountValue::raceRecord(DBKeys::LikeDataKey)},
     .runEndsWith = AccountValue::EndsWith::account}};
