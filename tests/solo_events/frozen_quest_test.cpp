/*
 * Tests the frozen quest, a cycle that goes from ready through ongoing and a declared result to
 * finished, and after a rest becomes ready again. Play time makes it ready, the saved winning
 * streak moves it forward, and the clock ends it. The fixture sets these three and has the quest
 * work out its state anew. The later tests follow the result into the prize, the board and the
 * inbox.
 */
#include "core/state/game_events.h"
#include "core/time/play_time.h"
#include "platform/ui/input.h"
#include "rewards/rewards_fixture.h"
#include "social/inbox/inbox_panel.h"
#include "solo_events/frozen_quest/board.h"
#include "solo_events/frozen_quest/quest_flow.h"

namespace {

using enum FrozenQuestEventState;

struct FrozenQuest : RewardsMap {
    // Sets the play time first, then calls by hand what the map would do for an event it had
    // placed, because the level is raised after the map is open.
    void openAfterMinutesOfPlay(int minutes) {
        GameTimeRecord::TimeSinceStart = 60 * minutes;
        open();
        put({{"LastHighestLevelUnlocked", 78}});  // only now: the map would take it back to the first restaurant
        FrozenQuestEventStartCheck::instance->onStart();
        FrozenQuestEventStartCheck::instance->StartThisEvent();
        step();
    }
    static FrozenQuestEvent& quest() { return FrozenQuestController::quest(); }
    // Moves the clock, then has the quest read its record again. With 0 minutes it only works out
    // the state anew, which is how a changed streak or play time takes effect.
    static FrozenQuestEventState stateAfter(int minutes) {
        passDays(minutes / 1440.);
        quest().InitializeBasicEvent();
        return quest().frozenQuestEventState;
    }
    static FrozenQuestEventState stateAtStreak(int wins) {
        SPrefs::SetInt("StreakCount", wins);
        return stateAfter(0);
    }
};

}  // namespace

TEST(FrozenQuestField, ItShrinksAlongOnePathAndNeverEmpties) {
    const FrozenQuestData data = FrozenQuestData::load().value();
    // Steps of 997 pick 101 seeds spread over the whole range.
    for (int seed = 0; seed < 100'000; seed += 997) {
        EXPECT_EQ(data.GetTotalPlayersLeft(seed, 0), 100);
        for (int step = 1; step <= 7; ++step) {
            // Asking twice shows that the number follows from seed and step alone, so a player
            // sees the same field each time.
            EXPECT_EQ(data.GetTotalPlayersLeft(seed, step), data.GetTotalPlayersLeft(seed, step));
            EXPECT_LT(data.GetTotalPlayersLeft(seed, step), data.GetTotalPlayersLeft(seed, step - 1));
        }
        // At least one player must be left after the seventh step, since the prize is shared among
        // the winners.
        EXPECT_GE(data.GetTotalPlayersLeft(seed, 7), 1);
    }
}

TEST_F(FrozenQuest, ACycleNeedsPlayTimeEndsUnplayedAndRests) {
    // Nineteen minutes of play are too few, twenty are enough. A ready cycle that nobody plays
    // ends after a day, here 1440 minutes plus one.
    openAfterMinutesOfPlay(19);
    EXPECT_EQ(stateAfter(0), NONE);
    GameTimeRecord::TimeSinceStart = 20 * 60;
    EXPECT_EQ(stateAfter(0), READY_TO_START_EVENT);
    GameTimeRecord::TimeSinceStart = 0;
    EXPECT_EQ(stateAfter(1441), EVENT_FINISHED);
    // The play time is there again, yet the quest still rests. The clock does not move before the
    // next check, so it is the finished restaurant that makes the quest look again.
    GameTimeRecord::TimeSinceStart = 20 * 60;
    EXPECT_EQ(stateAfter(29), EVENT_FINISHED);
    GameDelegates::RaiseOnTruckFinished();
    EXPECT_EQ(quest().frozenQuestEventState, READY_TO_START_EVENT);

    // The run's day counts from the start of matchmaking and not from when the quest became ready,
    // as 1400 + 1439 minutes would be far more than a day. Play time no longer matters once it
    // runs.
    stateAfter(1400);
    quest().OnCheckForNewMatchMakingData();
    GameTimeRecord::TimeSinceStart = 0;
    EXPECT_EQ(stateAfter(1439), EVENT_ONGOING);
    EXPECT_EQ(stateAfter(2), EVENT_RESULT_DECLARED);
    EXPECT_FALSE(quest().hasPrizeWaiting());
}

TEST_F(FrozenQuest, TheRunFollowsTheWinsInARow) {
    openAfterMinutesOfPlay(20);
    // The run starts at a streak of 3, so a streak of 5 means two steps, not five. A streak of 0
    // is a lost level and declares the result.
    SPrefs::SetInt("StreakCount", 3);
    quest().OnCheckForNewMatchMakingData();
    EXPECT_EQ(stateAtStreak(5), EVENT_ONGOING);
    EXPECT_EQ(quest().step(), 2);
    EXPECT_EQ(stateAtStreak(0), EVENT_RESULT_DECLARED);
    quest().OnCheckForEventFinished();
    EXPECT_EQ(quest().frozenQuestEventState, EVENT_FINISHED);
    EXPECT_EQ(stateAfter(quest().frozenQuestData->eventBreakInMinutes + 1), READY_TO_START_EVENT);
}

TEST_F(FrozenQuest, AWonShareWaitsUntilItIsBankedOnce) {
    openAfterMinutesOfPlay(20);
    quest().OnCheckForNewMatchMakingData();
    // Nine wins are more than the seven steps, so the share is won.
    EXPECT_EQ(stateAtStreak(9), EVENT_RESULT_DECLARED);
    // With a prize waiting, neither closing the result nor 5000 minutes may finish the cycle, as
    // the share would be lost.
    quest().OnCheckForEventFinished();
    EXPECT_EQ(stateAfter(5000), EVENT_RESULT_DECLARED);
    const int coins = saved("GameTotalCoins");
    Device::steer("time manual");
    // A wrong clock refuses the prize without using it up, so the next try pays. The one after it
    // must not. The share is a whole-number division, and any remainder is dropped.
    EXPECT_FALSE(quest().collectPrize({}));
    Device::steer("time automatic");
    EXPECT_TRUE(quest().collectPrize({}));
    EXPECT_FALSE(quest().collectPrize({}));
    EXPECT_EQ(saved("GameTotalCoins"), coins + quest().frozenQuestData->totalRewardCoins / quest().winners());
    EXPECT_EQ(quest().frozenQuestEventState, EVENT_FINISHED);
}

TEST_F(FrozenQuest, ADamagedRecordIsNoCycle) {
    openAfterMinutesOfPlay(0);
    // Covers broken JSON, a number, an empty object, a start that is not a number and a negative
    // one. With no play time the quest cannot become ready, so NONE shows that nothing was read as
    // a cycle.
    for (const char* text : {"{", "7", "{}", R"({"frozenQuestStartTime": "x"})", R"({"frozenQuestStartTime": -4})"}) {
        SPrefs::SetString("FrozenQuestEvent", text);
        EXPECT_EQ(stateAfter(0), NONE) << text;
    }
}

TEST_F(FrozenQuest, TheAdvanceIsShownOnceAndTheBackKeyDoesNotCutItShort) {
    openAfterMinutesOfPlay(20);
    quest().OnCheckForNewMatchMakingData();
    stateAtStreak(1);
    FrozenQuestMainPopupUI& board = *FrozenQuestController::Instance->board;
    board.ShowPanel();
    wait(2);
    // During the advance the back key neither closes the board nor gives input back. After the
    // show it closes, and the next opening leaves input free at once because the advance has been
    // seen.
    board.popup->ClosePopup();
    EXPECT_TRUE(board.IsPanelOpen());
    EXPECT_FALSE(Input::enabled());
    wait(8);
    board.popup->ClosePopup();
    EXPECT_FALSE(board.IsPanelOpen());
    board.ShowPanel();
    EXPECT_TRUE(Input::enabled());
}

TEST_F(FrozenQuest, WhenTheTimeRunsOutOnTheOpenMapItsButtonLeadsToTheLoss) {
    openAfterMinutesOfPlay(20);
    quest().OnCheckForNewMatchMakingData();
    // 1.01 days are about 1454 minutes, just over the run's day. No state is asked for here, so
    // the open map and the click have to notice the end themselves.
    passDays(1.01);
    wait(1.1f);
    FrozenQuestEventStartCheck::instance->UnlockedBtnClick();
    EXPECT_EQ(quest().frozenQuestEventState, EVENT_RESULT_DECLARED);
    EXPECT_TRUE(FrozenQuestController::Instance->board->IsPanelOpen());
}

// Tab 0 holds rewards and tab 1 holds news. The single card stays in the news while the quest is
// ready or running, moves to the rewards when the share is won, and goes when it is collected.
TEST_F(FrozenQuest, TheInboxHasOneCardThatFollowsTheQuest) {
    auto cards = [](int tab) { return InboxPanelController::instance->eventCards[size_t(tab)].spawnedCard.size(); };
    auto rewardsAndNews = [&] { return std::pair(int(cards(0)), int(cards(1))); };
    openAfterMinutesOfPlay(20);
    EXPECT_EQ(rewardsAndNews(), std::pair(0, 1));
    quest().OnCheckForNewMatchMakingData();
    stateAtStreak(2);
    EXPECT_EQ(rewardsAndNews(), std::pair(0, 1));
    stateAtStreak(7);
    EXPECT_EQ(rewardsAndNews(), std::pair(1, 0));
    quest().collectPrize({});
    EXPECT_EQ(rewardsAndNews(), std::pair(0, 0));
}
