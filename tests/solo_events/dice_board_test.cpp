// The dice board, and the clock of its runs.
#include "../rewards/rewards_fixture.h"
#include "accounts/runs.h"
#include "core/services/utilities.h"
#include "core/time/time_words.h"
#include "devtools/script/event_days.h"
#include "platform/doors/stand_in.h"
#include "platform/ui/input.h"
#include "shop/purchases.h"
#include "solo_events/dice_board/dice_panel.h"
#include "solo_events/parts/run_clock.h"

namespace {

using enum DiceEventProbType;

// Sets the clock inside the event's first run before any map opens, and starts with no diamonds so
// that gifts can be compared as plain totals. The board here is the test's own; the panel has
// another, and the two meet only through what is saved.
struct Dice : RewardsMap {
    DiceBoard board;
    Dice() {
        setClock(dayOfEvent("DiceBoardEvent", "first") + TimeSpan::hours(10));
        put({{"GameTotalDiamonds", 0}});
        board.probablityData = DiceEventRewardProbablity::load().value();
    }
    void open() { RewardsMap::open({{DBKeys::LastHighestLevelUnlocked, 45}}); }
    static DiceEventPlayScript& panel() { return *DiceEventPlayScript::instance; }
};

}  // namespace

TEST_F(Dice, ARunStartsOnceAndEndsOnce) {
    auto& clock = Scenes::root().add("Clock").attach<CommonEventTimer>("Test");
    Label& label = addLabel(clock.node(), {}, {}, {}, {});
    int starts = 0, ends = 0;
    clock.EventDateKey = "Run", clock.EventActiveStateKey = "Running";
    clock.EndDateTime = GameUtilities::Now() + TimeSpan::hours(27), clock.TruckRequired = 2;
    // The run needs restaurant 2, so 1 is refused. The second start with 2 is refused as well,
    // because the run is already going.
    EXPECT_FALSE(clock.StartThisEvent(1));
    clock.OnEventStart = [&] { ++starts; };
    clock.OnEventEnd = [&] { ++ends; };
    EXPECT_TRUE(clock.StartThisEvent(2));
    EXPECT_FALSE(clock.StartThisEvent(2));
    clock.EventOpenOnce();
    clock.showCountdownOn(label);
    EXPECT_EQ(label.plain(), "1d 3h");
    // Two days are more than the run's 27 hours, but while the device's time is set by hand the
    // end must not be believed. It comes once the time is automatic again, and the counters show
    // it came a single time.
    passDays(2);
    steer("device", "time manual");
    wait(3);
    EXPECT_EQ(ends, 0) << "under a wrong clock";
    steer("device", "time automatic");
    wait(12);
    EXPECT_TRUE(clock.IsEventOver());
    EXPECT_EQ(std::pair(starts, ends), std::pair(1, 1));
    EXPECT_EQ(label.text(), "Finished");
    // The run was opened above, yet after its end it counts as fresh again, ready for the next
    // one.
    EXPECT_TRUE(clock.IsEventFreshUnlocked());
    EXPECT_EQ(Label(timeLeftText(TimeSpan::seconds(249))).plain(), "4m 9s");
    EXPECT_EQ(Label(timeLeftText(TimeSpan::minutes(309))).plain(), "5h 9m");
}

TEST_F(Dice, ANewRunTakesNoSpoonsAway) {
    // A new run fills up to 30 spoons and does not add 30: 4 become 30, while 75 stay.
    for (auto [had, has] : {std::pair{4, 30}, {75, 75}}) {
        DiceBoard::setSpoons(had);
        DiceBoard::EventInitialized();
        EXPECT_EQ(DiceBoard::spoons(), has);
    }
}

TEST_F(Dice, AMoveGoesToTheFittingCellWithTheLowestNumber) {
    board.load();
    // The 24 cells form four sides of six. Each side begins with a key, and its last two cells
    // must differ.
    for (size_t side = 0; side < 24; side += 6) {
        EXPECT_EQ(board.rewardHolder[side].rewardType, DiceReward::Key);
        EXPECT_NE(board.rewardHolder[side + 4].rewardType, board.rewardHolder[side + 5].rewardType);
    }
    // Moves count round the board: from 16, a move of 11 reaches (16 + 11) % 24 = cell 3.
    board.playerCurrentIndex = 16;
    EXPECT_EQ(board.moveFor(MystryBoxPlace), 11);
    // The claimed cells lie 8, 11, 5 and 9 steps ahead, all within the range allowed for a miss.
    // The fourth try must succeed with 10 steps, to cell 2. A claimed cell also serves as a blank
    // one: 8 steps lead to cell 0, the lowest number.
    for (size_t cell : {0, 3, 21, 1}) board.rewardHolder[cell].isClaimed = true;
    for (int miss = 0; miss < 3; ++miss) {
        const int move = board.moveFor(MystryBoxPlace);
        EXPECT_TRUE(move >= 5 && move <= 12) << move;
    }
    EXPECT_EQ(board.moveFor(MystryBoxPlace), 10) << "the fourth miss finds cell 2";
    EXPECT_EQ(board.moveFor(BlankSpace), 8);
}

TEST_F(Dice, ABoardThatIsOldOrDamagedIsLaidOutAnew) {
    // Returns a function instead of writing at once, since each spoiler has to run after a good
    // board was saved.
    auto setBoard = [](std::string text) { return [text] { SPrefs::SetString(DiceBoard::DiceEventBoardData, text); }; };
    // Covers broken JSON, valid JSON of the wrong kind, a board of one cell, a position one past
    // the last cell, an unreadable date, a run long gone and a reward that does not belong in its
    // cell. For the last, advancing by 0 saves the change without moving.
    const std::function<void()> spoilers[] = {
        setBoard("[{"),
        setBoard("null"),
        setBoard(R"([{"amount": 1, "rewardType": 22, "isClaimed": true}])"),
        [] { SPrefs::SetInt(DiceBoard::DiceEventPlayerPosition, 24); },
        [] { SPrefs::SetString(DiceBoard::DiceEventBoardLastSetDate, "some day"); },
        [] {
            passDays(365);
            Runs::goOn();
        },
        [&] {
            board.rewardHolder[1].rewardType = DiceReward::InfiniteHeart;
            board.advance(0);
        }};
    for (auto& spoil : spoilers) {
        board.load();
        // Six steps reach the key on cell 6. Finding that key after loading proves a good board
        // survives, so the reset below is due to the damage.
        board.advance(6);
        board.load();
        EXPECT_EQ(board.keyCount(), 1);
        spoil();
        board.load();
        EXPECT_EQ(std::tuple(board.rewardHolder.size(), board.keyCount(), board.playerCurrentIndex),
                  std::tuple(24u, 0, 0));
    }
}

TEST_F(Dice, AGiftIsBankedBeforeTheDiceFall) {
    open();
    panel().OpenDiceEventPanel();
    // The number of steps is fixed at 3 in place of a random roll. The second click must be
    // ignored, or the position would be 6.
    panel().testing = true, panel().numberOfjumps = 3;
    panel().RollButtonClick();
    panel().RollButtonClick();
    EXPECT_FALSE(Input::enabled());
    EXPECT_EQ(saved("GameTotalDiamonds"), 2);
    EXPECT_EQ(saved(DiceBoard::DiceEventPlayerPosition), 3);
    // Opening the map again in the middle of the roll stands for a player who leaves. The diamonds
    // are already saved, so they are neither lost nor paid twice.
    open();
    EXPECT_TRUE(Input::enabled());
    EXPECT_EQ(saved("GameTotalDiamonds"), 2);
}

TEST_F(Dice, TheChestWaitsForWhoLeftAfterTheFourthKey) {
    open();
    // Four times six steps go once round the board and collect the key of each side, but the chest
    // is never shown. The first visit then pays 5 diamonds and takes the keys; the second must add
    // nothing.
    for (int key = 0; key < 4; ++key) panel().board.advance(6);
    for (int visit = 0; visit < 2; ++visit) {
        open();
        panel().OpenDiceEventPanel();
        wait(2.6f);
        picture("dice_chest" + std::to_string(visit));
        EXPECT_EQ(saved("GameTotalDiamonds"), 5);
        EXPECT_EQ(panel().board.keyCount(), 0);
    }
}

TEST_F(Dice, SpoonsComeInTheQuantityThatWasPaid) {
    copyTemplate("Services/Purchases", &Scenes::lasting());
    for (const char* words : {"succeed", "quantity 2"}) steer("store", words);
    buy("brisolo.dice.jar", Scenes::root().add("Panel").attach<Component>());
    wait(2);
    EXPECT_EQ(DiceBoard::spoons(), 100);
}
