// The rules of the races against bots and of the duel, without their screens.
#include <gtest/gtest.h>

#include <set>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/time/play_time.h"
#include "core/time/server_clock.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "team_events/car_race/car_race.h"
#include "team_events/lightning_clash/duel.h"
#include "team_events/spare/calls.h"

namespace {

using enum OnlineEventState;
using Numbers = std::vector<int>;

// A weekday and hour are fixed because the weekly rules and the "end of 6 March" sums below are
// counted from this moment.
const DateTime start = DateTime::of(2026, 3, 2, 10);  // a Monday
// Moves the device clock, which takes microseconds, and the server time to the same moment, so
// code that reads either of them gets one answer.
void setClock(DateTime now) {
    steerDeviceClock(now.unixSeconds() * 1'000'000);
    ServerTimeCheckController::serverTime = now;
}
// Counts from start, not from the previous call: pass(3600) followed by pass(0) turns the clock
// back by an hour.
void pass(double seconds) { setClock(start + TimeSpan::seconds(seconds)); }
// From start, aWeek leads to Monday 9 March at 10:00, and aMonth to 2 April at 10:00, inside the
// next month's run.
constexpr double aWeek = 7 * 86400, aMonth = 31 * 86400;

class Races : public testing::Test {
  protected:
    void SetUp() override {
        Preferences::open(":memory:");
        setClock(start);
        Scenes::root().attach<ServerTimeCheckController>();
        // The key league's bots stop at this number, as the case that expects 50 after 90000
        // seconds shows.
        SPrefs::SetInt(DBKeys::TotalKeysToCollect, 50);
        // Each event runs from the 1st to the 6th, so start lies inside a run and aWeek lies after
        // its end.
        for (const char* event : {likeFeverRules.event, springSeasonRules.event, keyLeagueRules.event,
                                  carRaceRules.event, LightningClashController::event}) {
            CalendarRow& row = *inCalendar(event);
            row.UnlockedAt = 0;
            row.StartDate = 1;
            row.EndDate = 6;
            row.IsMonthEndDate = false;
        }
    }

    // A race whose bots all have this pace, and are free to move.
    static void join(BotRace& race, int pace) {
        // Activate makes the record, so the paces can only be replaced after it. They are saved
        // because several tests load the record again.
        race.Activate();
        for (Racer& racer : race.record->eventGrpUsers) racer.LevelTime = racer.isPlayer() ? 0 : pace;
        race.SaveDataKey();
        // Some races hold their bots back until one of these two calls, so both are made.
        race.boardClosed();
        race.sideCardClosed();
    }
    // The player has seat 0, and the score is also kept under the rules' own key. Both get
    // scores[0], so the list must not be empty, nor longer than the field of racers.
    static void setScores(BotRace& race, const Numbers& scores) {
        for (size_t seat = 0; seat < scores.size(); ++seat) race.record->eventGrpUsers[seat].ReachScore = scores[seat];
        SPrefs::SetInt(race.rules.scoreKey, scores[0]);
    }
    // Looks at five racers even where a case sets six scores: with {1, 5, 4, 3, 2, 2} the sixth is
    // felt only through the player's place, which drops to 5.
    static Numbers ranks(const BotRace& race) {
        Numbers found;
        for (const Racer& racer : race.racers().first(5)) found.push_back(race.GetRank(racer.UserID));
        return found;
    }
    // Bots don't move by themselves: UpdateUsers works out their scores for the present clock, and
    // seat 1 is the first bot.
    static int botScore(BotRace& race) {
        race.UpdateUsers();
        return race.racers()[1].ReachScore;
    }
};

}  // namespace

TEST_F(Races, PacesAreSpreadAroundThePlayersLevelTime) {
    // Even seats draw from the fast paces and odd seats from the slow ones. A base of 39 gives the
    // same pools as no base at all, while 40 is taken as it is below.
    const std::set<int> fast{210, 220, 230}, slow{260, 280, 290, 300, 320, 340};
    for (int base : {0, 39}) {
        const Numbers paces = BotHandler::GetBotTimersNew(20, 200, base);
        for (size_t seat = 0; seat < paces.size(); ++seat)
            EXPECT_TRUE((seat % 2 ? slow : fast).contains(paces[seat])) << base << " " << seat;
    }
    const std::set<int> pool{220, 230, 240, 250, 270, 290, 300, 310, 330, 350, 380, 390, 410};
    // The pool depends on the sum of both numbers, 250 in either case. It has 13 paces, so 26 bots
    // use up the whole pool once before a pace comes again.
    for (auto [slower, base] : {std::pair{150, 100}, {210, 40}}) {
        const Numbers paces = BotHandler::GetBotTimersNew(26, slower, base);
        EXPECT_EQ(std::set(paces.begin(), paces.begin() + 13), pool);
        EXPECT_EQ(std::set(paces.begin() + 13, paces.end()), pool);
    }
    EXPECT_TRUE(BotHandler::GetBotTimersNew(-1, 150, 100).empty());
    // Steps are whole paces, cut towards zero: 3599.9 / 120 gives 29 and -130 / 120 gives -1. Time
    // beyond the limit is ignored, so 20000 seconds count as 10800, which is 90 steps.
    for (auto [seconds, steps] : {std::pair{3599.9, 29}, {20000, 90}, {-50, 0}, {-130, -1}})
        EXPECT_EQ(BotHandler::GetBotScore(seconds, 120, 10800), steps);
}

TEST_F(Races, NoTwoRivalsShareANameOrAFace) {
    std::vector<IBotData> field(5);
    // All five start with one name and the same default face, the worst case for tellApart, which
    // changes the field in place and leaves the first name alone.
    for (IBotData& racer : field) racer.DisplayName = "Mina";
    BotHandler::tellApart(field);
    std::set<std::string> names;
    std::set<int> faces;
    for (const IBotData& racer : field) names.insert(racer.DisplayName), faces.insert(racer.Avtar);
    EXPECT_EQ(names.size(), field.size());
    EXPECT_EQ(faces.size(), field.size());
    EXPECT_EQ(field[0].DisplayName, "Mina");
}

TEST_F(Races, BotsScoreByTheirRace) {
    struct Case {
        const RaceRules& rules;
        int pace, seconds, least, most;
        // The key league's score follows the clock down again; the other races keep the score
        // already reached.
        bool falls;  // when the clock is set back
    };
    // For the likes, 3599 / 120 is 29 steps of 5 to 9 points, hence 145 to 261, and 36000 seconds
    // still pay just 90 steps. In the car race a pace of 2000 stops at 14 levels, as 28800 seconds
    // are the most that count.
    for (const Case& c : {Case{likeFeverRules, 120, 3599, 145, 261, false},
                          {likeFeverRules, 120, 36000, 450, 810, false},
                          {springSeasonRules, 200, 3600, 180, 180, false},
                          {springSeasonRules, 200, 90000, 1440, 1440, false},
                          {keyLeagueRules, 200, 3600, 18, 18, true},
                          {keyLeagueRules, 200, 90000, 50, 50, true},
                          {carRaceRules, 200, 199, 0, 0, false},
                          {carRaceRules, 200, 9000, 15, 15, false},
                          {carRaceRules, 2000, 90000, 14, 14, false}}) {
        SCOPED_TRACE(std::string(c.rules.name) + " after " + std::to_string(c.seconds));
        pass(0);
        BotRace race(c.rules);
        join(race, c.pace);
        pass(c.seconds);
        const int score = botScore(race);
        EXPECT_GE(score, c.least);
        EXPECT_LE(score, c.most);
        pass(0);
        EXPECT_EQ(botScore(race), c.falls ? 0 : score);
        // The preferences outlive the loop's race object, so the record is removed or the next
        // case with the same rules would find it.
        race.ClearDataKey();
    }
}

TEST_F(Races, BotsOfANewRaceWaitAsItsRulesSay) {
    // Whether they have moved: at the first look, the second, after the board was closed, and after the side card.
    for (auto [rules, moved] : {std::pair{&likeFeverRules, "0011"},
                                {&springSeasonRules, "0001"},
                                {&keyLeagueRules, "1111"},
                                {&carRaceRules, "0111"}}) {
        pass(0);
        BotRace race(*rules);
        race.Activate();
        // The hour passes before the first look, and a bot let go later has a score at once,
        // without more time going by.
        pass(3600);
        std::string seen;
        auto look = [&] { seen += botScore(race) > 0 ? '1' : '0'; };
        look();
        look();
        race.boardClosed();
        look();
        race.sideCardClosed();
        look();
        EXPECT_EQ(seen, moved) << rules->name;
    }
}

TEST_F(Races, PlacesWithTiesAndWhoMayClaim) {
    struct Case {
        const RaceRules& rules;
        Numbers scores, ranks;
        bool claims;
    };
    // Places count from 0, and -1 means no place. Equal scores go by seat: 12, 12 and 12 get 0, 1
    // and 2. A racer without points has no place, except in the key league, where a place without
    // points still brings no claim.
    for (const Case& c : {Case{likeFeverRules, {12, 12, 3, 0, 12}, {0, 1, 3, -1, 2}, true},
                          {likeFeverRules, {0, 0, 0, 0, 0}, {-1, -1, -1, -1, -1}, false},
                          {springSeasonRules, {10, 20, 0, 0, 10}, {1, 0, -1, -1, 2}, false},
                          {keyLeagueRules, {0, 0, 0, 0, 0}, {0, 1, 2, 3, 4}, false},
                          {keyLeagueRules, {1, 5, 4, 3, 2, 1}, {4, 0, 1, 2, 3}, true},
                          {keyLeagueRules, {1, 5, 4, 3, 2, 2}, {5, 0, 1, 2, 3}, false}}) {
        SCOPED_TRACE(testing::PrintToString(c.scores));
        pass(0);
        BotRace race(c.rules);
        join(race, 100);
        setScores(race, c.scores);
        EXPECT_EQ(ranks(race), c.ranks);
        EXPECT_FALSE(race.HasClaimAvailable()) << "it still runs";
        // The same scores are judged again after 6 March, as a claim opens only when the run is
        // over.
        pass(aWeek);
        EXPECT_EQ(race.HasClaimAvailable(), c.claims);
        race.OnClaimed();
        EXPECT_FALSE(race.HasNewsFeedClaim());
        race.ClearDataKey();
    }
}

TEST_F(Races, CarsArePlacedByArrivalAndShareThePlacesBehind) {
    struct Case {
        Numbers levels, arrivals, ranks;
        bool claims, over;
    };
    // A FinishedDate of 0 means not arrived. Arrived cars go by arrival and then by seat, whatever
    // their level: 16 levels at time 2 come behind 15 at time 1. Cars on the road share a place
    // when level, and the next place follows without a gap: 10, 10, 8 behind a winner get 1, 1, 2.
    for (const Case& c : {Case{{10, 15, 10, 8, 0}, {0, 1, 0, 0, 0}, {1, 0, 1, 2, 3}, false, false},
                          {{10, 8, 8, 0, 0}, {0, 0, 0, 0, 0}, {0, 1, 1, 2, 2}, false, false},
                          {{16, 15, 14, 3, 3}, {2, 1, 0, 0, 0}, {1, 0, 2, 3, 3}, true, false},
                          {{15, 15, 15, 15, 15}, {2, 2, 1, 2, 2}, {1, 2, 0, 3, 4}, true, true},
                          {{20, 15, 15, 15, 2}, {4, 3, 2, 1, 0}, {3, 2, 1, 0, 4}, false, true}}) {
        SCOPED_TRACE(testing::PrintToString(c.levels));
        CarRaceController race;
        join(race, 100);
        setScores(race, c.levels);
        for (size_t seat = 0; seat < 5; ++seat) race.record->eventGrpUsers[seat].FinishedDate = c.arrivals[seat];
        EXPECT_EQ(ranks(race), c.ranks);
        EXPECT_EQ(race.HasClaimAvailable(), c.claims);
        EXPECT_EQ(race.isOver(), c.over);
        race.ClearDataKey();
    }
}

TEST_F(Races, RivalsStopWhenTheTimeIsUpAndNobodyScoresAnyMore) {
    for (const RaceRules* rules : {&likeFeverRules, &springSeasonRules, &keyLeagueRules, &carRaceRules}) {
        SCOPED_TRACE(rules->name);
        const double lastEvening = 4 * 86400 + 13.5 * 3600;  // half an hour before the end of 6 March
        pass(lastEvening);
        BotRace race(*rules);
        // With a pace of 600, the 1800 seconds left allow three steps.
        join(race, 600);
        race.count(1);
        EXPECT_EQ(race.player().ReachScore, 1);
        pass(lastEvening + 86400);
        EXPECT_TRUE(race.load());
        const int score = botScore(race);
        // The lower bound allows two steps, because an end one second short of midnight would
        // leave 1799 / 600 = 2.
        EXPECT_LE(score, 3 * rules->pointsAStep.most);
        EXPECT_GE(score, 2 * rules->pointsAStep.least);
        // A higher goal for the keys must not set the key league's bots moving again once the time
        // is up.
        SPrefs::SetInt(DBKeys::TotalKeysToCollect, 90);
        for (int look = 0; look < 5; ++look) {
            race.count(1);
            EXPECT_TRUE(race.load());
            EXPECT_EQ(botScore(race), score);
            EXPECT_EQ(race.player().ReachScore, 1);
        }
        race.ClearDataKey();
    }
}

TEST_F(Races, InTheCarRaceWhoArrivesFirstIsFirstHoweverLateSomebodyLooks) {
    // Fifteen levels at a pace of 100 make 1500 seconds. The bots' arrivals must come from their
    // pace: if they were stamped when somebody looks, at 2000, a player arriving at 1501 would
    // wrongly be first.
    for (auto [arrival, place] : {std::pair{1499, 0}, {1501, 4}}) {  // the bots take 1500 seconds
        pass(0);
        CarRaceController race;
        join(race, 100);
        pass(arrival);
        race.count(15);
        for (int look : {2000, 9000}) {
            pass(look);
            ASSERT_TRUE(race.load());
            race.UpdateUsers();
            EXPECT_EQ(race.playersRank(), place) << arrival;
        }
        race.ClearDataKey();
    }
}

TEST_F(Races, AClaimedCarRaceMakesTheDaysNextOneFaster) {
    SPrefs::SetInt(GameTimeRecord::MinPlayTimeKey, 50);
    SPrefs::SetInt(GameTimeRecord::MaxPlayTimeKey, 150);
    CarRaceController race;
    // Clearing first is needed, since Activate leaves a running race as it is and the base time
    // would stay the old one.
    auto nextBase = [&] {
        race.ClearDataKey();
        race.Activate();
        return race.record->BaseTime;
    };
    EXPECT_EQ(nextBase(), 100);
    race.OnClaimed();
    // The claim speeds up one race only: the following one, started without a claim, is back at
    // 100.
    EXPECT_EQ(nextBase(), 50);
    EXPECT_EQ(nextBase(), 100) << "that one wasn't won";
}

TEST_F(Races, ARecordThatIsOfNoUseMakesWayForANewRace) {
    for (const RaceRules* rules : {&likeFeverRules, &springSeasonRules, &keyLeagueRules, &carRaceRules}) {
        BotRace race(*rules);
        race.Activate();
        const Json whole = parseJson(SPrefs::GetString(rules->dataKey));
        // Gives the saved record with one field exchanged, working on a copy so that the cases
        // don't pile up.
        auto with = [&](const char* field, Json value) {
            Json changed = whole;
            changed[field] = value;
            return jsonText(changed);
        };
        const Json player = whole["eventGrpUsers"][0];
        EXPECT_TRUE(player.contains(rules->scoreField));
        // Cut-off text, a wrong type, too few racers, copies of one racer and an impossible start
        // are deleted by load. A record of another user is refused but kept until Activate writes
        // over it.
        for (auto [text, kept] : {std::pair{std::string("{\"Start"), false},
                                  {"[]", false},
                                  {with("eventGrpUsers", Json::array()), false},
                                  {with("eventGrpUsers", Json::array({player, player})), false},
                                  {with("eventGrpUsers", std::vector(6, player)), false},
                                  {with("StartDate", INT64_MAX), false},
                                  {with("CurrentUserID", "Ann"), true}}) {
            SCOPED_TRACE(text);
            SPrefs::SetString(rules->dataKey, text);
            // Points left from before must not enter the new race, so Activate has to remove this
            // key.
            SPrefs::SetInt(rules->scoreKey, 7);
            EXPECT_FALSE(race.load());
            EXPECT_EQ(SPrefs::HasKey(rules->dataKey), kept);
            race.Activate();
            EXPECT_TRUE(race.load());
            EXPECT_EQ(eventState(race), Running);
            EXPECT_FALSE(SPrefs::HasKey(rules->scoreKey));
        }
    }
}

TEST_F(Races, AWeeklyRaceEndsOnSundayAndAMonthlyOneAfterItsDays) {
    BotRace race(likeFeverRules);
    join(race, 100);
    // Bots with a pace of 100 make at most 108 steps of 9 points, 972 in all, so 5000 likes win
    // for sure.
    SPrefs::SetInt(DBKeys::LikeScore, 5000);
    race.Activate();  // changes nothing
    // After a week the calendar is between two runs, so the state is NotActivate although the
    // claim is open. On 2 April the next run has begun and the old race shows as Win.
    for (auto [seconds, state] : {std::pair{aWeek, NotActivate}, {aMonth, Win}}) {
        pass(seconds);
        EXPECT_TRUE(race.HasNewsFeedClaim()) << "likes that the saved record doesn't know of count";
        EXPECT_EQ(eventState(race), state);
    }
    CalendarRow& row = *inCalendar(race.rules.event);
    row.timerType = TimerType::Weekly;
    row.StartDay = Weekday::Monday;
    row.EndDay = Weekday::Saturday;
    // Five days after Monday is Saturday, the last day. Seven days lead to a Monday again, but to
    // that of another week, so the old race must not come back to life.
    for (auto [days, runs] : {std::pair{5, true}, {6, false}, {7, false}}) {
        pass(days * 86400);
        EXPECT_EQ(race.GetIsNewRecord(), runs) << days;
    }
}

TEST_F(Races, ADuelIsWonByMorePointsWhenTheTimeIsUp) {
    struct Case {
        int pace, seconds, points, botPoints;
        OnlineEventState state;
    };
    // The opponent scores 1800 / 45 = 40 and gains nothing after 1800 seconds; a pace of 10 would
    // give 180 but stops at 80. A tie is lost, even at 0 to 0. A clock set back by two minutes is
    // borne, one set back by over an hour loses the duel.
    for (const Case& c : {Case{45, 900, 99, 20, Running},
                          {45, 1800, 41, 40, Win},
                          {45, 9000, 40, 40, Loss},
                          {10, 1800, 81, 80, Win},
                          {9999, 1800, 0, 0, Loss},
                          {45, -120, 0, 0, Running},
                          {45, -3601, 0, 0, Loss}}) {
        SCOPED_TRACE(c.seconds);
        pass(0);
        // Without a last start the duel is free, so each case can begin without coins.
        SPrefs::DeleteKey(LightningClashController::lastStartKey);
        LightningClashController duel;
        ASSERT_TRUE(duel.startDuel());
        // The pace is set after startDuel, which makes the record it belongs to.
        duel.record->OpponentUser.LevelTime = c.pace;
        pass(c.seconds);
        SPrefs::SetInt(DBKeys::LightningClashScore, c.points);
        duel.UpdateScore();
        EXPECT_EQ(duel.OppponentScore(), c.botPoints);
        EXPECT_EQ(duel.eventState, c.state);
        duel.endDuel();
        EXPECT_FALSE(duel.HasNewsFeedClaim());
        EXPECT_EQ(duel.OppponentScore(), 0);
    }
}

TEST_F(Races, OnlyTheFirstDuelOfARunIsFree) {
    // The same duel object is used throughout: a refused start takes no coins, a paid one takes
    // 500, and in April's run the first is free again, leaving the 500 untouched.
    LightningClashController duel;
    for (auto [seconds, coins, starts, left] :
         {std::tuple{0., 0, true, 0}, {3600, 499, false, 499}, {3600, 500, true, 0}, {aMonth, 500, true, 500}}) {
        pass(seconds);
        SPrefs::SetInt(DBKeys::GameTotalCoins, coins);
        EXPECT_EQ(duel.startDuel(), starts);
        EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), left);
    }
}

TEST_F(Races, TellWhereSomebodyStandsInTheRecord) {
    BotRace race(carRaceRules);
    // Before the race is joined there are no racers, so even an empty name is not found.
    EXPECT_EQ(GetIndexOfCarRaceUser(race, ""), -1);
    join(race, 60);
    EXPECT_EQ(GetIndexOfCarRaceUser(race, race.racers()[3].UserID), 3);
    EXPECT_EQ(GetIndexOfCarRaceUser(race, "a stranger"), -1);
}
