// The rules of the bonus level's competition, without its screens.
#include <gtest/gtest.h>

#include <set>

#include "core/save/save_keys.h"
#include "core/state/bonus_rounds.h"
#include "core/time/play_time.h"
#include "core/time/server_clock.h"
#include "platform/doors/preferences.h"
#include "team_cloud/documents/user_record.h"
#include "team_events/bonus_level/competition.h"

namespace {

using Rounds = BonusLevelStaticVariables;

// Seconds count from a Monday at ten and may be negative. Server time and device clock are moved
// together, so that no difference between them affects a test.
void setTime(double seconds) {
    const DateTime monday = DateTime::of(2026, 3, 2, 10);
    ServerTimeCheckController::serverTime = monday + TimeSpan::seconds(seconds);
    steerDeviceClock(ServerTimeCheckController::serverTime.unixSeconds() * 1'000'000);
}

class BonusLevel : public testing::Test {
  protected:
    BonusLevelController contest;
    LBUserDetail ann;

    void SetUp() override {
        // Preferences live in memory and are opened anew, so nothing saved by one test reaches the
        // next.
        Preferences::open(":memory:");
        setTime(0);
        Scenes::root().attach<ServerTimeCheckController>();
        SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 400);
        SPrefs::SetString(DBKeys::Login_UserID, ann.ID = "ann");
        Rounds::SetCurrentLevel(7);
    }
    std::vector<BonusLevelUser>& users() { return contest.bonusLevelUsersClass->eventGrpUsers; }

    // So many bots win a round in 80 seconds; the others never do.
    void joinWithQuickBots(int quick) {
        // Seat 0 is the player, so bots start at 1. A pace of 99'999 seconds is longer than the
        // eight hours in which bots play, so such a bot wins no round. The paces must be saved, as
        // later set-ups read the contest from its record.
        contest.NewSetUp(ann);
        for (int seat = 1; seat < contest.seats; ++seat) users()[size_t(seat)].LevelTime = seat <= quick ? 80 : 99'999;
        contest.SaveDataKey();
    }
};

}  // namespace

TEST_F(BonusLevel, BotsArePacedAroundThePlayersLevels) {
    // The mean of 100 and 141 is 120.5, which gives a base of 120. The mean of 50 and 60 is 55,
    // yet the fastest bot isn't quicker than 60 seconds.
    for (auto [shortest, longest, base] : {std::tuple(50, 60, 60), {100, 141, 120}}) {
        Preferences::open(":memory:");
        GameTimeRecord::SetUserMinLevelPlayedTime(shortest);
        GameTimeRecord::SetUserMaxLevelPlayedTime(longest);
        const std::vector<int> paces = BonusLevelController::GetBotTimers(13);
        EXPECT_EQ(std::set(paces.begin(), paces.end()).size(), 13u);
        EXPECT_GE(std::ranges::min(paces), base);
        EXPECT_LT(std::ranges::min(paces), base + 30);
    }
}

TEST_F(BonusLevel, BotsWinRoundsForEightHoursAndTiesGoToThePlayer) {
    joinWithQuickBots(1);
    const struct {
        // Everyone starts with 1, and a quick bot gains one per 80 seconds. After 7200 seconds
        // that is 90 + 1 = 91. After 40'000 only eight hours count, 28'800 / 80 + 1 = 361. A clock
        // set back, or 79 seconds, leaves 1, and the tie puts the player first.
        double seconds;
        int least, most, playersPlace;
    } cases[] = {{-500, 1, 1, 1}, {79, 1, 1, 1}, {7200, 91, 94, 2}, {40'000, 361, 364, 2}};
    for (auto [seconds, least, most, playersPlace] : cases) {
        setTime(seconds);
        contest.NewSetUp(ann);
        EXPECT_GE(users()[1].RoundScore(), least) << seconds;
        EXPECT_LE(users()[1].RoundScore(), most) << seconds;
        EXPECT_EQ(contest.YourRank, playersPlace) << seconds;
    }
    // 400 rounds won on top of the starting 1 make 401, more than the bot can reach.
    Rounds::SetCurrentLevel(7 + 400);
    contest.NewSetUp(ann);
    EXPECT_EQ(users()[0].RoundScore(), 401);
    EXPECT_EQ(contest.YourRank, 1);
    EXPECT_FALSE(contest.hasClaimRewardAvailable);
}

TEST_F(BonusLevel, OnlyPaidPlacesClaimAndANewRoundOpensTheNextWeek) {
    const int paid = int(BonusLevelController::prizes().size());
    // With one bot fewer than there are prizes the player gets the last paid place; with one more
    // bot ahead there is nothing to claim.
    for (int ahead : {paid - 1, paid}) {
        setTime(0);
        Rounds::SetCurrentLevel(Rounds::GetCurrentScore() + 1);
        EXPECT_TRUE(contest.hasPlayedRound());
        joinWithQuickBots(ahead);
        setTime(7 * 86400);
        EXPECT_EQ(contest.HasNewsFeedClaim(), ahead < paid);
        contest.NewSetUp(ann);
        EXPECT_FALSE(contest.IsNewRecord);
        EXPECT_EQ(contest.hasClaimRewardAvailable, ahead < paid);
        // Closing the old week must remove both the claim and the mark of having played, or the
        // prize could be claimed again.
        contest.ResetCurrentWeekData();
        EXPECT_FALSE(contest.HasNewsFeedClaim());
        EXPECT_FALSE(contest.hasPlayedRound());
    }
}

TEST_F(BonusLevel, RoundsWonAfterTheWeekDontCountForIt) {
    joinWithQuickBots(1);
    auto winRounds = [this](int count) {
        for (int round = 0; round < count; ++round) {
            Rounds::SetCurrentLevel(Rounds::GetCurrentScore() + 1);
            contest.roundWon();
        }
    };
    winRounds(2);
    setTime(7 * 86400);
    // These rounds are won after the week has ended. Only the two before it count, so the score is
    // 1 + 2 = 3 and the bot stays ahead.
    winRounds(400);
    contest.NewSetUp(ann);
    EXPECT_EQ(users()[0].RoundScore(), 3);
    EXPECT_EQ(contest.YourRank, 2);
}

TEST_F(BonusLevel, NewLevelsResetTheRoundsOnce) {
    contest.NewSetUp(ann);
    // The highest level jumps from 400 to 1800, and the next reset starts the rounds again at 1.
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 1800);
    contest.ResetCurrentWeekData();
    EXPECT_EQ(Rounds::GetCurrentLevel(), 1);
    Rounds::SetCurrentLevel(1);
    contest.NewSetUp(ann);
    EXPECT_EQ(Rounds::GetCurrentScore(), 1);
}

TEST_F(BonusLevel, ADamagedOrForeignRecordIsDropped) {
    // In turn: cut-off text, a list instead of an object, a negative start, no users, and a
    // contest of another account.
    for (const char* text : {"{", "[]", R"({"StartDate": -4, "CurrentUserID": "ann", "eventGrpUsers": [{}]})",
                             R"({"StartDate": 4, "CurrentUserID": "ann", "eventGrpUsers": []})",
                             R"({"StartDate": 4, "CurrentUserID": "bob", "eventGrpUsers": [{}]})"}) {
        SPrefs::SetString(DBKeys::BonusLevelDataKey, text);
        EXPECT_FALSE(contest.load()) << text;
        // The bad record is deleted as well, so it isn't met again at the next load.
        EXPECT_FALSE(SPrefs::HasKey(DBKeys::BonusLevelDataKey)) << text;
    }
    // Dropping a contest leaves the rounds themselves alone: 7 is the level from SetUp.
    EXPECT_EQ(Rounds::GetCurrentScore(), 7);
}
