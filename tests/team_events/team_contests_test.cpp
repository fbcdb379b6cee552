// The rules of the contests of real teams, without their screens.
#include <gtest/gtest.h>

#include "../team_cloud/world_fixture.h"
#include "core/save/save_store.h"
#include "core/state/play_state.h"
#include "core/time/server_clock.h"
#include "team_events/team_quest/quest_event.h"
#include "team_events/team_tournament/tournament.h"
#include "team_events/team_treasure/treasure.h"

namespace {

using Numbers = std::vector<int>;
using Ids = std::vector<std::string>;

// The 3rd of February, the 2nd of March and the 9th of April lie inside their months' runs; 28
// March lies between two runs.
const DateTime february = DateTime::of(2026, 2, 3), march = DateTime::of(2026, 3, 2, 10),
               afterTheEnd = DateTime::of(2026, 3, 28), april = DateTime::of(2026, 4, 9);

// The player "17" in team "1"; all three contests run from the 1st to the 10th.
class TeamContests : public WithTeamWorld {
  protected:
    TeamContests() {
        setClock(march);
        // The controller can outlive a test, so a second one is not attached.
        if (!ServerTimeCheckController::instance) Scenes::root().attach<ServerTimeCheckController>();
        for (const char* event : {"TeamTreasureEvent", "TeamTournamentEvent", "TeamQuestEvent"}) {
            CalendarRow& row = *inCalendar(event);
            row.UnlockedAt = 0;
            row.StartDate = 1;
            row.EndDate = 10;
            row.IsMonthEndDate = false;
        }
        // Teams 1 and 4 have four members and teams 2 and 3 have five, a difference the tournament
        // tests depend on.
        putTeam("1", {{"17", 40}, {"11", 9}, {"12", 9}, {"13", 9}});
        for (const std::string team : {"2", "3"})
            putTeam(team, {{team + "1", 5}, {team + "2", 5}, {team + "3", 5}, {team + "4", 5}, {team + "5", 5}});
        putTeam("4", {{"41", 1}, {"42", 1}, {"43", 1}, {"44", 1}});
        // EXPECT is used because the ASSERT macros return from the function, which a constructor
        // doesn't allow.
        EXPECT_TRUE(loadWorld());
        treasure.readAssets();
        // Replaces the boxes that readAssets brought, so it must come after it. The goals are 10,
        // 25 and 50 points, and the coins 1, 2 and 3 let a test tell which box was paid.
        treasure.boxes = {
            {10, .2f, {{RewardType::Coin, 1}}}, {25, .5f, {{RewardType::Coin, 2}}}, {50, 1, {{RewardType::Coin, 3}}}};
        tournament.readAssets();
    }

    static void setClock(DateTime now) {
        steerDeviceClock(now.unixSeconds() * 1'000'000);
        ServerTimeCheckController::serverTime = now;
    }
    // Gives the stored user itself, so changes reach the world. The id must exist, as the result
    // is used without a check.
    static LBUserDetail& user(const std::string& id) { return *AllUsers::GetUserDetail(id); }
    // The player's own points live in the preferences, so for "17" the stamp is ignored. For
    // others the rules' member pointers choose the fields of the contest.
    static void give(const MemberContest& contest, const std::string& id, int points, DateTime stamp = march) {
        if (id == "17") return SPrefs::SetInt(contest.rules.scoreKey, points);
        user(id).*contest.rules.score = points;
        user(id).*contest.rules.date = stamp.ticks;
    }
    static Ids order(const MemberContest& contest) {
        Ids ids;
        for (const TeamContestUser& member : contest.GetSortedParticipantUsers()) ids.push_back(member.UserID);
        return ids;
    }
    // Shortens each claim to the amount of its first reward, so no claim may come without rewards.
    static Numbers amounts(const std::vector<Claim>& owed) {
        Numbers all;
        for (const Claim& it : owed) all.push_back(it.rewards.front().Amount);
        return all;
    }

    TeamTreasure treasure;
    TeamTournamentManager tournament;
};

TEST_F(TeamContests, MembersRankByThePointsOfThisRunAndEqualsKeepTheirOrder) {
    // These points were won before joining, and Activate must not let them count.
    SPrefs::SetInt("TeamTrmScore", 99);
    treasure.Activate();
    EXPECT_EQ(treasure.playersGain(), 0) << "joining starts from nothing";
    const struct {
        int own, second;
        DateTime stamp;
        // Equals keep the order 17, 11, 12, 13, so at 4 to 4 the player stays ahead of 12, who
        // needs 5 to pass. A stamp of 0 still counts, while February's points, both extreme stamps
        // and a negative score count as nothing.
        Ids order;
    } cases[] = {{0, 0, march, {"17", "11", "12", "13"}},       {4, 4, march, {"17", "12", "11", "13"}},
                 {4, 5, march, {"12", "17", "11", "13"}},       {4, 5, {0}, {"12", "17", "11", "13"}},
                 {4, 5, february, {"17", "11", "12", "13"}},    {4, 5, {INT64_MAX}, {"17", "11", "12", "13"}},
                 {4, 5, {INT64_MIN}, {"17", "11", "12", "13"}}, {0, -5, march, {"17", "11", "12", "13"}}};
    for (const auto& one : cases) {
        give(treasure, "17", one.own);
        give(treasure, "12", one.second, one.stamp);
        // The order comes from the record, which takes in the others' changed points when Activate
        // is called again.
        treasure.Activate();
        EXPECT_EQ(order(treasure), one.order) << one.own << " against " << one.second << " of " << one.stamp.ticks;
    }
    // A member who has left the team also leaves the record at the next Activate.
    user("11").TeamID = "";
    treasure.Activate();
    EXPECT_EQ(order(treasure), (Ids{"17", "12", "13"}));
}

TEST_F(TeamContests, ADamagedOrForeignRecordStartsAfresh) {
    for (MemberContest* contest : std::initializer_list<MemberContest*>{&treasure, &tournament}) {
        contest->Activate();
        const Json good = parseJson(SPrefs::GetString(contest->rules.dataKey));
        // These texts fail as a whole; the changes below spoil one field of an otherwise good
        // record, so each of them is tested alone.
        Ids texts{"", "{", "[]", "7"};
        for (const Json& change :
             {Json{{"CurrentUserID", "18"}}, Json{{"TeamId", "2"}}, Json{{"StartDate", -1}},
              Json{{"StartDate", "soon"}}, Json{{"eventGrpUsers", Json::array()}}, Json{{"eventGrpUsers", {1, 2}}}}) {
            Json changed = good;
            changed.update(change);
            texts.push_back(jsonText(changed));
        }
        for (const std::string& text : texts) {
            SPrefs::SetString(contest->rules.dataKey, text);
            // Eight points are left lying about to show that the new record starts from 0 and
            // doesn't inherit them.
            SPrefs::SetInt(contest->rules.scoreKey, 8);
            EXPECT_FALSE(contest->load()) << text;
            contest->Activate();
            EXPECT_EQ(order(*contest).size(), 4u) << text;
            EXPECT_EQ(contest->playersGain(), 0) << text;
        }
        // Even without the stored team the good record must not be taken for another team's.
        SPrefs::DeleteKey(CurrentUser::teamKey);
        EXPECT_TRUE(contest->load()) << "the player's document tells the team";
    }
}

TEST_F(TeamContests, TheTreasuresBarNeverPassesAGoalTooEarly) {
    // Between goals the bar grows evenly: 30 stars lie a fifth of the way from 25 to 50, so .5 +
    // .1 = .6. One star would be .02 but shows as .05, and beyond the last goal it stays full.
    for (auto [stars, filler] : {std::pair{0, 0.f}, {1, .05f}, {5, .1f}, {10, .2f}, {30, .6f}, {50, 1.f}, {70, 1.f}})
        EXPECT_FLOAT_EQ(treasure.fillerAt(stars), filler) << stars;
}

TEST_F(TeamContests, WhatClosingTheTreasurePays) {
    const struct {
        int own, other;
        Numbers running, over;
    } cases[] = {{0, 60, {}, {}},
                 {9, 3, {}, {1, 30}},
                 {10, 14, {1}, {1, 20}},
                 {10, 15, {1, 2}, {1, 2, 20}},
                 {70, 50, {1, 2, 3}, {1, 2, 3, 30}},
                 {1, 0, {}, {30}}};
    treasure.Activate();
    for (const auto& one : cases) {
        give(treasure, "17", one.own);
        give(treasure, "11", one.other);
        treasure.Activate();
        EXPECT_EQ(amounts(treasure.closingRewards(false)), one.running) << one.own << " and " << one.other;
        EXPECT_EQ(amounts(treasure.closingRewards(true)), one.over) << one.own << " and " << one.other;
        // The sum stops at the last goal: 70 + 50 counts as 50.
        EXPECT_EQ(treasure.GetTeamScore(), std::min(50, one.own + one.other));
    }
    // The player still has 1 point from the last case, so the sum is 28 and the second box opens
    // too, while fourth place brings no prize.
    for (const char* id : {"11", "12", "13"}) give(treasure, id, 9);
    treasure.Activate();
    treasure.OnClaimed(0);
    // Dropping the record from memory and loading it shows that the opened box was saved.
    treasure.record.reset();
    ASSERT_TRUE(treasure.load());
    EXPECT_EQ(amounts(treasure.closingRewards(true)), Numbers{2}) << "fourth, and the first box is open";
}

TEST_F(TeamContests, WhatWasReceivedInARunStaysReceivedInTheNextTeam) {
    // Points are given after the first Activate, which would set the player's to 0; the second
    // takes them in. Four times 10 is 40, enough for the boxes at 10 and 25.
    auto joinAnew = [&] {
        treasure.ClearDataKey();
        treasure.Activate();
        for (const char* id : {"17", "11", "12", "13"}) give(treasure, id, 10);
        treasure.Activate();
        return amounts(treasure.closingRewards(!treasure.CheckIsNewRecord()));
    };
    EXPECT_EQ(joinAnew(), (Numbers{1, 2}));
    treasure.OnClaimed(0);
    // The record was cleared in between, so what was received must be remembered outside it.
    EXPECT_EQ(joinAnew(), Numbers{2});
    setClock(afterTheEnd);
    treasure.Activate();
    EXPECT_EQ(amounts(treasure.closingRewards(true)), (Numbers{2, 30}));
    treasure.closeRun();
    setClock(april);
    // In April only the player's own 10 count, and the first box can be earned again because the
    // list of received boxes belongs to one run.
    EXPECT_EQ(joinAnew(), Numbers{1}) << "the others' points are March's";
}

TEST_F(TeamContests, AFinishedTournamentCountsTheSameRunForAllTeams) {
    // Two places pay, so third place has a rank but no coins.
    tournament.givenRewards.resize(2);
    const struct {
        int own, second, third;
        DateTime lookedAt;
        // A tie goes to the player's team: 5, 5, 5 makes it first. Four points win the place but
        // no coins, where five points are paid, and in March nothing can be claimed yet because
        // the run goes on.
        int place, coins;
    } cases[] = {{5, 5, 5, afterTheEnd, 1, 3000}, {5, 6, 5, afterTheEnd, 2, 2000}, {5, 6, 5, april, 2, 2000},
                 {5, 6, 7, april, 3, 0},          {4, 0, 0, afterTheEnd, 1, 0},    {9, 0, 0, march, 1, 0}};
    for (const auto& one : cases) {
        setClock(march);
        tournament.ClearDataKey();
        // The rivals' points are cleared before Activate, since points once seen stand and would
        // leak in from the case before.
        for (const char* id : {"21", "31"}) give(tournament, id, 0);
        tournament.Activate();
        setClock(one.lookedAt);
        give(tournament, "17", one.own);
        give(tournament, "21", one.second);
        give(tournament, "31", one.third);
        // These 100 points are stamped April. If they counted in March's run, team 3 would come
        // first in all cases.
        give(tournament, "32", 100, april);
        give(tournament, "41", 100);  // four are no rival
        tournament.Activate();
        EXPECT_EQ(tournament.GetMyTeamRank(), one.place) << one.own << ", " << one.second << ", " << one.third;
        EXPECT_EQ(tournament.HasClaimAvailable() ? tournament.playersShare().Amount : 0, one.coins);
    }
}

TEST_F(TeamContests, SettledPointsStayInTheDocumentUntilThePlayerJoinsAgain) {
    for (MemberContest* contest : std::initializer_list<MemberContest*>{&treasure, &tournament}) {
        const auto& rules = contest->rules;
        // Score and date are read after the user document has been brought up to date from the
        // preferences; the month tells which run the score belongs to.
        auto inDocument = [&] {
            UserManager::UpdatedUserIfRequire();
            return std::pair(CurrentUser::User().*rules.score, DateTime{CurrentUser::User().*rules.date}.month());
        };
        setClock(march);
        contest->Activate();
        give(*contest, "17", 12);
        setClock(afterTheEnd);
        contest->Activate();
        contest->closeRun();
        // Both must be gone after closing: the player's points and the record.
        EXPECT_FALSE(SPrefs::HasKey(rules.scoreKey) || contest->load());
        give(*contest, "17", 1);
        EXPECT_EQ(inDocument(), std::pair(12, 3)) << "later wins are of no run";
        setClock(april);
        contest->Activate();
        // Joining is what resets the document: until then March's 12 stay, as other members still
        // count them.
        EXPECT_EQ(inDocument(), std::pair(0, 4));
        give(*contest, "17", 2);
        EXPECT_EQ(inDocument(), std::pair(2, 4));
    }
}

TEST_F(TeamContests, PointsThatWereSeenStandWhenOthersHaveJoinedTheNextRun) {
    give(tournament, "11", 7);
    give(tournament, "21", 9);
    // This Activate sees 7 and 9 while the run goes on. The zeros set later must not replace them,
    // so the team keeps 7 and stays second behind 9.
    tournament.Activate();
    setClock(afterTheEnd);
    give(tournament, "11", 0);
    give(tournament, "21", 0);
    tournament.Activate();
    EXPECT_EQ(tournament.teamsGain(), 7);
    EXPECT_EQ(tournament.GetMyTeamRank(), 2);
}

TEST_F(TeamContests, ATeamsDocumentIsWrittenOnlyFromAllItsMembers) {
    give(tournament, "21", 9);
    give(tournament, "31", 9);
    // Team 3 now has four known users of five. Its sum would be incomplete, so no score is
    // written, and its member count stays 5.
    AllUsers::Users().erase("35");
    tournament.Activate();
    step(30);
    EXPECT_EQ(fieldsOf(Paths::GetLBTeamData("2"))["TrmScore"], 9);
    EXPECT_FALSE(fieldsOf(Paths::GetLBTeamData("3")).contains("TrmScore"));
    EXPECT_EQ(fieldsOf(Paths::GetLBTeamData("3"))["Member"], 5);
}

// ------------------------------------------------------------------ The quest

using enum EventGoalTarget;

class TeamQuest : public TeamContests {
  protected:
    // The chests open at 1 and 3 stars, and there is a prize for first place only. Quest 1 has two
    // goals and quest 2 a streak goal, so both ways of counting are covered.
    static TeamQuestData content() {
        return {{{"TeamQuest_Chest_1", 1, .3f, {}}, {"TeamQuest_Chest_2", 3, 1, {}}},
                {{RewardType::Diamond, 30}},
                {{"TeamQuest_1", "", 1, 0, {{DishServed, 10}, {KitchenUpgrade, 2}}, 2},
                 {"TeamQuest_2", "", 2, 0, {{LevelWinNoLose, 5}}, 2}}};
    }
    TeamQuest() {
        if (!AlwaysAliveScript::instance) Scenes::root().attach<AlwaysAliveScript>();
        // The start has to be set first, because InitializeBasicEvent compares the saved record
        // with it.
        event.eventStartDateTime = march;
        event.InitializeBasicEvent();
    }
    // Counts from 1, like the quests' names, so quest(0) is not allowed.
    const TeamSingleQuestData& quest(size_t number) { return event.teamQuestData.teamSingleQuestDatas[number - 1]; }
    Numbers progress() { return event.teamQuestPlayerPrefs->myActiveTaskProgress; }
    // Ten is the larger of quest 1's goals, 10 dishes and 2 upgrades, so one call meets both and
    // the claim can follow.
    void finishFirstQuest() {
        event.OnChooseQuest(quest(1));
        event.ForceAddProgress(10);
        event.OnQuestEventDataClaim(quest(1));
    }

    // The scene holds the event and the fixture just refers to it. It is attached before the
    // constructor's body runs.
    TeamQuestEvent& event = Scenes::root().attach<TeamQuestEvent>(content());
};

TEST_F(TeamQuest, ALevelCountsOnceAndGoalsStopAtTheirAmounts) {
    QuestDeeds::note({{DishServed, 3}}, 1);
    QuestDeeds::note({{CoinCollect, 99}, {DishServed, 4}}, 2);  // without a quest only the last level waits
    event.InitializeBasicEvent();
    // Choosing the quest takes in the waiting level's 4 dishes; coins are no goal of it. The
    // repeated calls below must not add them again.
    event.OnChooseQuest(quest(1));
    event.InitializeBasicEvent();
    event.InitializeBasicEvent();
    EXPECT_EQ(progress(), (Numbers{4, 0}));
    // A negative amount changes nothing, and 50 more dishes stop at the goal of 10.
    EventsStarterController::RaiseOnGameEventTargetRaise(KitchenUpgrade, -3);
    EventsStarterController::RaiseOnGameEventTargetRaise(DishServed, 50);
    EXPECT_EQ(progress(), (Numbers{10, 0}));
    EXPECT_FALSE(event.IsAnyRewardCollectionPending());
    EventsStarterController::RaiseOnGameEventTargetRaise(KitchenUpgrade, 2);
    EXPECT_TRUE(event.IsRewardCollectionPending("TeamQuest_1"));
    event.OnChooseQuest(quest(2));
    EXPECT_FALSE(event.IsAnyRewardCollectionPending()) << "nobody could ever claim it";
}

TEST_F(TeamQuest, WhatAnotherDeviceHasWrittenOverCountsAgainAndAfterTheEndToo) {
    event.OnChooseQuest(quest(1));
    const std::string elsewhere = CurrentUser::User().TeamQuestPrefsDatastring;  // read before this device's levels
    QuestDeeds::note({{DishServed, 4}}, 1);
    QuestDeeds::note({{DishServed, 2}}, 2);
    // The two levels give 4 + 2 = 6 dishes. Repeating the call must not count them twice, yet when
    // the older document returns they have to be added again, even after the end of the run.
    for (bool wroteOver : {false, false, true, false}) {
        if (wroteOver) CurrentUser::User().TeamQuestPrefsDatastring = elsewhere;
        if (wroteOver) setClock(afterTheEnd);
        event.InitializeBasicEvent();
        EXPECT_EQ(progress(), (Numbers{6, 0})) << wroteOver;
    }
    // Leaving the quest also drops the noted levels, or they would count for the next one.
    event.OnLeaveQuest(quest(1));
    EXPECT_TRUE(QuestDeeds::all().empty());
}

TEST_F(TeamQuest, AStreakGoalFollowsTheStreakUntilItIsMet) {
    event.OnChooseQuest(quest(2));
    // The streak's value is taken over, not added: 3 twice stays 3. A fall to 1 begins again at 0.
    // Once 7 has passed the goal of 5 it is kept whole, and a lost streak no longer harms it.
    for (auto [streak, reached] : {std::pair{3, 3}, {3, 3}, {1, 0}, {7, 7}, {0, 7}}) {
        SPrefs::SetInt(DBKeys::StreakCount, streak);
        event.InitializeBasicEvent();
        EXPECT_EQ(progress(), Numbers{reached}) << streak;
    }
    EXPECT_TRUE(event.IsRewardCollectionPending("TeamQuest_2"));
}

TEST_F(TeamQuest, ARecordOfAnotherRunOrTeamOrADamagedOneStartsAfresh) {
    event.OnChooseQuest(quest(1));
    const Json good = parseJson(CurrentUser::User().TeamQuestPrefsDatastring);
    // A saved start may be up to 26 hours earlier than the event's; one second more makes it
    // another run's.
    const int64_t limit = march.ticks - TimeSpan::hours(26).ticks;
    for (const auto& [change, stays] : {std::pair<Json, bool>{{{"EventStartDate", limit}}, true},
                                        {{{"EventStartDate", limit - TimeSpan::seconds(1).ticks}}, false},
                                        {{{"EventStartDate", INT64_MIN}}, false},
                                        {{{"myActiveTaskProgress", {1, 2, 3}}}, true},
                                        {{{"myDoneTasks", 3}}, false},
                                        {{{"currentTeamID", "2"}}, false}}) {
        Json changed = good;
        changed.update(change);
        CurrentUser::User().TeamQuestPrefsDatastring = jsonText(changed);
        event.InitializeBasicEvent();
        // The team is checked separately from the record, so both calls are made before looking.
        event.CheckForTeamChange();
        EXPECT_EQ(event.GetActiveTask() != nullptr, stays) << jsonText(change);
    }
}

TEST_F(TeamQuest, TheTeamsStarsOpenChestsForThoseWhoHelped) {
    // The repeated quest counts once and the unknown one not at all, which leaves 2 stars. The
    // broken text of "13" must not disturb the sum.
    user("11").TeamQuestPrefsDatastring = R"({"myDoneTasks": ["TeamQuest_2", "TeamQuest_2", "TeamQuest_99"]})";
    user("12").TeamQuestPrefsDatastring = R"({"myActiveTask": "TeamQuest_2"})";
    user("13").TeamQuestPrefsDatastring = R"({"myDoneTasks": [)";
    event.recalculate();
    EXPECT_EQ(event.calculation->totalStarsCollected, 2);
    EXPECT_FALSE(event.calculation->GetQuestCalculationDataOf(quest(2)).CanTakeQuest());
    // Two stars are enough for the first chest, but the player hasn't helped yet, so nothing is
    // owed and the rank is 0.
    EXPECT_FALSE(event.IsAnyRewardCollectionPending());
    EXPECT_EQ(event.GetMyRank(), 0);

    finishFirstQuest();
    EXPECT_EQ(event.teamQuestPlayerPrefs->myRewardsToCollectIds, (Ids{"TeamQuest_Chest_1", "TeamQuest_Chest_2"}));
    EXPECT_EQ(event.GetMyRank(), 2);
    // Two stars lie halfway between the chests at 1 and 3, so .3 + .35 = .65; more than 3 leaves
    // the bar full.
    for (auto [stars, fill] : {std::pair{0, 0.f}, {1, .3f}, {2, .65f}, {4, 1.f}})
        EXPECT_FLOAT_EQ(event.teamQuestData.fillAt(stars), fill);
}

TEST_F(TeamQuest, TheLastChestBringsThePrizeOfThePlace) {
    finishFirstQuest();
    event.ForceCompleteQuestWithID(1);
    const int before = SPrefs::GetInt(DBKeys::GameTotalDiamonds);
    // Chests count from 0. The first brings no diamonds, so the 30 that follow can only come with
    // the last one.
    event.OnQuestChestDataClaim(0);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalDiamonds), before);
    event.OnQuestChestDataClaim(1);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalDiamonds), before + 30);
}

TEST_F(TeamQuest, ItEndsOnceNothingIsLeftToClaim) {
    using enum TeamQuestEventState;
    finishFirstQuest();
    setClock(afterTheEnd);
    // The first chest is still unclaimed, so the event stops at the result; the same call after
    // the claim finishes it.
    event.OnCheckForEventOver();
    EXPECT_EQ(event.state(), QUEST_RESULT);
    event.OnQuestChestDataClaim(0);
    event.OnCheckForEventOver();
    EXPECT_EQ(event.state(), EVENT_FINISHED);
    EXPECT_FALSE(event.hasEnded());
}

}  // namespace
