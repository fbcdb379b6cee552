// The spring season: five race for springs, which boosters bring, and only the first wins.
#include "core/save/save_store.h"
#include "core/state/boosters_used.h"
#include "events/event_definition.h"
#include "shell/rewards/reward_pipeline.h"
#include "team_events/bots/race_panel.h"

static BotRace race(springSeasonRules);

static constexpr RaceLook look{
    .invitation = "Win levels with boosters to collect springs, and outjump your four rivals!",
    .ended = "Spring Season is over. See you next time!",
    .scoreIcon = "spring",
    .opensWith = "SpringSeasonOpen",
    .risesWith = "SpringSeasonRise",
    .flies = RewardType::Spring,
    .caption = "Boosters bring springs. The first place wins!",
    .strip = "Win a spring to get a place",
    .list = {620, 478},
    .listWhenOver = {620, 400},
    .gap = 7,
    .roomyGap = 10,
    .longWay = 40,
    .prizeShown = RaceLook::Prize::whileEarned,
    .placeOnlyWhenOver = true,
    .youOnCard = false,
    .boardAfterCard = .3f};

static int springs() { return SpringBoosterCountCollecter::GetScore(); }

static void bankSprings(const WonLevel&) {
    if (springs() == 0) return;
    MyDB::Count(springSeasonRules.scoreKey, springs());
    RewardSpriteController::hasContainsSpringSerasonRewards = true;
}

static const EventDefinition springSeason{
    {.name = springSeasonRules.event,
     .startCheck = attachCheck<RaceStartCheck>,
     .build = [](Node& node) { node.attach<RacePanel>(race, look); },
     .placedBetweenRuns = true,
     .finishedToast = FinishedToast::weekMonthOrSilent,
     .besideLevelPanel = true,
     .countsIn = {LevelKind::journey, LevelKind::garden, LevelKind::bonusRound},
     .isRacing = [] { return race.eventState == OnlineEventState::Running; },
     .atStake =
         [] {
             return springs() > 0 ? std::optional(Stake{"spring", springs()}) : std::nullopt;
         },
     .levelWon = bankSprings,
     .earned = {"spring", [] { return MyDB::GetIntData(springSeasonRules.scoreKey); }},
     .saved = {AccountValue::counter(DBKeys::SpringScore, AccountValue::EndsWith::account)
                   .merging(SavedKey::balance, DBKeys::SpringDataKey),
               AccountValue::raceRecord(DBKeys::SpringDataKey)},
     .runEndsWith = AccountValue::EndsWith::account}};
