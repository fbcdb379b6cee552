// The events with three paths: the endless treasure, the chef's fortune and the dish harvest.
#include "../rewards/rewards_fixture.h"
#include "core/time/named_timers.h"
#include "platform/doors/stand_in.h"
#include "platform/ui/input.h"
#include "shell/rewards/reward_pipeline.h"
#include "shop/purchases.h"
#include "solo_events/chef_fortune/fortune_panel.h"
#include "solo_events/dish_harvest/harvest.h"
#include "solo_events/dish_harvest/harvest_panel.h"
#include "solo_events/endless_treasure/treasure_panel.h"

namespace {

using enum SidePanels;

// Common ground for the three events: a fixed day in the middle of a week, no coins or diamonds,
// and a store that lets purchases succeed. The shop is a lasting object, so it is still there
// after a test opens the map again.
struct Paths : RewardsMap {
    Paths() {
        setClock(DateTime::of(2026, 3, 10, 10));  // a Tuesday
        put({{"GameTotalCoins", 0}, {"GameTotalDiamonds", 0}});
        put({{DBKeys::DishHarvestFirstTimePlay, 1}});
        copyTemplate("Services/Purchases", &Scenes::lasting());
        steer("store", "succeed");
    }
    void open() { RewardsMap::open({{DBKeys::LastHighestLevelUnlocked, 53}}); }
    // Buys for a throwaway owner whose callback does nothing. Whatever a test finds afterwards was
    // therefore credited by the purchase itself and not by an open panel.
    static void purchase(const std::string& product) {
        buy(product, Scenes::root().add("Buyer").attach<Component>(), [](const Bought&) {});
        wait(2);
    }
    static int coins() { return saved("GameTotalCoins"); }
    static int diamonds() { return saved("GameTotalDiamonds"); }
    // Reads the first reward of the kind and gives 0 if there is none, so lists without it can be
    // summed up.
    static int amountOf(RewardType kind, const Rewards& rewards) {
        auto found = std::ranges::find(rewards, kind, &RewardDataType::rewardType);
        return found == rewards.end() ? 0 : found->Amount;
    }
};

struct Treasure : Paths {
    using Cycle = StaticEndlessTreasureEventTimer;
    const TreasureChain chain = TreasureChain::of(MainPanel);
    const char* position = TreasureChain::positionKey(MainPanel);
    static EndlessTreasureController& panel() { return *EndlessTreasureController::instance; }
    // The position is saved after the map opens and before the panel does, so the panel shows the
    // wanted card.
    void openAt(int place) {
        open();
        put({{position, place}});
        panel().OpenSaleOfferPanel();
        wait(1);
    }
};

struct Fortune : Paths {
    static ChefFortunePanelHandler& panel() { return *ChefFortunePanelHandler::instance; }
};

struct Harvest : Paths {
    const HarvestLadder ladder = HarvestLadder::load();
    static HarvestController& panel() { return *HarvestController::Instance; }
};

}  // namespace

// ------------------------------------------------------------------ The endless treasure

TEST_F(Treasure, ACardIsPaidOnceAndNotUnderAWrongClock) {
    // The position runs on over four passes of the chain. If the chain had 10 cards, 39 would be
    // the last card of the fourth pass; after it the position returns to 0 and one round is
    // counted.
    const int length = int(chain.AllSaleOfferData.size());
    openAt(4 * length - 1);
    steer("device", "time manual");
    wait(11);
    panel().OfferButtonClick(0);
    EXPECT_EQ(std::pair(coins(), saved(position)), std::pair(0, 4 * length - 1));
    steer("device", "time automatic");
    wait(11);
    // Slot 1 is not the card whose turn it is, and the second tap on slot 0 comes while the first
    // is still being played. One payment and one step forward must be the result.
    for (int slot : {1, 0, 0}) panel().OfferButtonClick(slot);
    EXPECT_EQ(coins(), amountOf(RewardType::Coin, chain.AllSaleOfferData.back().giveRewards));
    EXPECT_EQ(saved(position), 0);
    EXPECT_EQ(saved(TreasureChain::roundsKey(MainPanel).c_str()), 1);
}

TEST_F(Treasure, ALatePurchasePaysItsOwnCardWhateverIsGoingOn) {
    constexpr int forMoney = 3;
    openAt(forMoney);
    // The store answers after 20 seconds. Half a second before that the test changes to the other
    // path and takes its card, so the purchase arrives in the middle of an animation. Both
    // positions have to move on, each by one.
    steer("store", "slow 20");
    panel().OfferButtonClick(0);
    wait(19.5f);
    panel().SetCurrentPanel(Booster);
    panel().OfferButtonClick(0);
    EXPECT_TRUE(panel().IsAnimationPlaying());
    wait(4);
    EXPECT_EQ(coins(), amountOf(RewardType::Coin, chain.card(forMoney).giveRewards));
    EXPECT_EQ(saved(position), forMoney + 1);
    EXPECT_EQ(saved(TreasureChain::positionKey(Booster)), 1);

    panel().SetCurrentPanel(MainPanel);
    openAt(forMoney);
    panel().OfferButtonClick(0);
    // The late purchase must not set the position back to the card after its own, from 5 to 4
    // here.
    SPrefs::SetInt(position, forMoney + 2);  // the player's other device has gone on meanwhile
    wait(24);
    EXPECT_EQ(saved(position), forMoney + 2);
}

TEST_F(Treasure, ThePanelIsFreeAgainWhenThePlayerLeavesDuringABag) {
    openAt(5);
    ASSERT_TRUE(chain.card(5).isInBag());
    panel().OfferButtonClick(0);
    wait(.5f);
    // The pause falls half a second into the bag's animation. The reward must still be paid once,
    // and the panel must not stay locked waiting for an animation that was broken off.
    Scenes::pause(true);
    Scenes::pause(false);
    wait(4);
    panel().CloseSaleOfferPanel();
    EXPECT_FALSE(panel().IsPanelOpen());
    EXPECT_EQ(coins(), amountOf(RewardType::Coin, chain.card(5).giveRewards));
}

TEST_F(Treasure, ADamagedDateOrATimerThatRunsOutEarlyTakesNothing) {
    open();
    put({{position, 2}});
    // An unreadable end date must not count as the end of a run, since that would put the position
    // back to the start.
    SPrefs::SetString(DBKeys::EndlessTreasureEndDate, "soon");
    open();
    EXPECT_EQ(saved(position), 2);
    // A timer at zero while the run's date still holds has to be set going again, with the
    // position kept.
    GlobalTimerScript::SetTimer(Cycle::ChefEndlessTreasureEventTimerKey, 0);
    open();
    wait(2);
    EXPECT_EQ(saved(position), 2);
    EXPECT_EQ(Cycle::GetCurrentState(), Cycle::State::Running);
    EXPECT_TRUE(Scenes::find("EndlessTreasure"));
}

// ------------------------------------------------------------------ The chef's fortune

TEST_F(Fortune, CapsOpenTheLeadingChestAndTheOtherPathsFollow) {
    // A path behind the leader catches up without spending caps: with 3 chests on the main path,
    // 50 caps stay 50. The leader needs enough caps for the next chest, and the surplus is
    // dropped: 20 become 0. With 75 caps and Booster at 1, both happen at once and it reaches 4.
    // Chest 7 is the last, so even 600 caps open nothing more for the leader.
    struct Case {
        int caps, main, booster;
        SidePanels path;
        int opened, capsLeft;  // -1: there is nothing to collect
    };
    for (const Case& c : {Case{20, 0, 0, MainPanel, 1, 0},
                          {14, 0, 0, MainPanel, -1, 0},
                          {50, 3, 0, Booster, 3, 50},
                          {50, 3, 3, Booster, -1, 0},
                          {75, 3, 1, Booster, 4, 0},
                          {0, 3, 4, MainPanel, 4, 0},
                          {600, 7, 2, Booster, 7, 600},
                          {600, 7, 2, MainPanel, -1, 0}}) {
        ChefFortuneData record{"", c.caps, c.main, c.booster};
        ASSERT_EQ(record.CanCollect(c.path), c.opened >= 0) << c.caps;
        if (c.opened < 0) continue;
        record.collect(c.path);
        EXPECT_EQ(std::pair(record.GetChestCount(c.path), record.CapCounter), std::pair(c.opened, c.capsLeft));
    }
}

TEST_F(Fortune, ABoardLastsItsDaysAndADamagedRecordStartsAfresh) {
    open();
    // Broken JSON, a list, a word for a number and a counter beyond the seven chests each begin a
    // new board. The second call finds the new one in order and must leave it alone.
    for (const char* text : {"{", "[]", R"({"CapCounter": "many"})", R"({"ChestMainCounter": 9})"}) {
        SPrefs::SetString(DBKeys::ChefFortuneData, text);
        EXPECT_TRUE(ChefFortuneData::beginBoardIfDue(0)) << text;
        EXPECT_FALSE(ChefFortuneData::beginBoardIfDue(0));
    }
    // The board still stands after five days and is over after six. A path bought in that gap has
    // to carry over into the next board.
    passDays(5);
    EXPECT_FALSE(ChefFortuneData::isBoardOver());
    passDays(1);
    purchase(fortuneProduct(Gem));
    EXPECT_TRUE(ChefFortuneData::beginBoardIfDue(6));
    EXPECT_TRUE(ChefFortuneData::saved().owns(Gem)) << "it was paid for between two boards";
}

TEST_F(Fortune, ARecordThatTheCloudBringsToAnotherDeviceLastsAsLongAsItsRun) {
    open();
    // In order: date, caps, chests opened on the main, Booster and Gem paths, then whether Gem and
    // Booster were bought.
    ChefFortuneData{"", 9, 2, 0, 1, true, false}.save();
    for (bool sameRun : {true, false}) {
        // The key is deleted because another device would have the record but not its own date for
        // the board. Within the run the record must be taken as it is; 31 days later it must give
        // way to an empty one.
        SPrefs::DeleteKey("ChefFortuneEventBoardLastSetDate");
        if (!sameRun) passDays(31);
        open();
        const ChefFortuneData record = ChefFortuneData::saved();
        EXPECT_EQ(std::pair(record.GemBuy, record.ChestMainCounter), std::pair(sameRun, sameRun ? 2 : 0));
    }
}

TEST_F(Fortune, AFilledChestCanBeOpenedAfterTheRun) {
    open();
    // 15 caps fill the first chest, and the run ends before it is opened. The event must stay on
    // the map for it, then disappear once it has been collected.
    ChefFortuneData{"", 15}.save();
    passDays(6);
    open();
    ASSERT_TRUE(ChefFortunePanelHandler::instance);
    panel().OpenMainPanel();
    wait(1);
    picture("fortune_after_the_run");
    // The panel is closed during the opening, yet the chest must already be saved as collected.
    panel().CloseMainPanel();
    EXPECT_EQ(ChefFortuneData::saved().ChestMainCounter, 1);
    wait(12);
    open();
    EXPECT_FALSE(Scenes::find("ChefFortune"));
}

TEST_F(Fortune, TheNextBoardSettlesWhatTheLastOneOwes) {
    open();
    // Booster is bought, but 3 caps open no chest. It has given nothing yet, so it must still be
    // owned in the next run.
    ChefFortuneData{"", 3, 0, 0, 0, false, true}.save();
    passDays(31);
    open();
    EXPECT_TRUE(ChefFortuneData::saved().owns(Booster)) << "it was bought too late to open a chest";

    ChefFortuneData record{"", 15};
    // The first chest is taken on Booster alone, which uses up the 15 caps. The 30 put in
    // afterwards fill the second chest, not yet taken on either path.
    record.collect(Booster);
    record.CapCounter = 30;
    record.save();
    const int before = coins();
    passDays(30);
    open();
    const auto chests = readFortuneChests().value();
    // The main path still lacks its first chest, and both paths lack the second. The new board
    // must pay these three and begin without caps.
    int due = amountOf(RewardType::Coin, chests[size_t(MainPanel)][0]);
    for (SidePanels path : {MainPanel, Booster}) due += amountOf(RewardType::Coin, chests[size_t(path)][1]);
    EXPECT_EQ(coins() - before, due);
    EXPECT_EQ(ChefFortuneData::saved().CapCounter, 0);
    EXPECT_FALSE(ChefFortuneData::saved().owns(Booster));
}

TEST_F(Fortune, ANewBoardGreetsWhoOpensItBeforeItOpensByItself) {
    // Opens the map without the fixture's extra steps and waits up to 60 frames for the panel to
    // exist. The generator is then stopped, or it might open the event itself before the test
    // does.
    RunningMap::open({{DBKeys::LastHighestLevelUnlocked, 53}});
    for (int frame = 0; frame < 60 && !ChefFortunePanelHandler::instance; ++frame) step();
    EventsGenerator::Instance->stopRoutines();
    panel().OpenMainPanel();
    wait(1);
    picture("fortune_greeting");
    EXPECT_FALSE(panel().IsPanelOpen());
    button("StartFortune").click();
    EXPECT_TRUE(panel().IsPanelOpen());
}

TEST_F(Fortune, TheLastPathPaysAllItsChestsAtOnceAndEndsTheEvent) {
    open();
    // The main and Booster paths are complete, while Gem stands at 5 of 7, so chests 6 and 7 are
    // due, at indexes 5 and 6.
    ChefFortuneData{"", 0, 7, 7, 5, true, true}.save();
    panel().openerOf(Gem)->InitialPanelOpenCall({});
    wait(1);
    picture("fortune_last");
    // The panel is closed while the collecting begins. Both chests must be paid and the running
    // flag set to "No" all the same, since nothing is left to win.
    panel().CloseMainPanel();
    panel().OnCollectButton_Clicked();
    const auto chests = readFortuneChests().value()[size_t(Gem)];
    EXPECT_EQ(diamonds(), chests[5][0].Amount + chests[6][0].Amount);
    wait(12);
    EXPECT_FALSE(panel().IsPanelOpen());
    EXPECT_EQ(SPrefs::GetString(DBKeys::IsCurretlyRunningChefFortuneEvent), "No");
    open();
    EXPECT_FALSE(Scenes::find("ChefFortune"));
}

// ------------------------------------------------------------------ The dish harvest

TEST_F(Harvest, OnlyAWonLevelsDishesCount) {
    using Level = HarveshCollectGamplay;
    HarvestWeek::setRunning(true);
    // Both rounds collect the same, but the first level is lost, so its dishes must vanish with
    // the next reset. The 90 coins are another kind of harvest and must not appear among the 5
    // dishes.
    for (bool won : {false, true}) {
        Level::DishResetDataVariables();
        Level::CollectForHarvestEvent(MyHarvestType::DishHarvest, 5);
        Level::CollectForHarvestEvent(MyHarvestType::CookingHarvestCoin, 90);
        if (won) Level::StoreCollectedDataInDB();
        EXPECT_EQ(Level::PlayCollectAnimationInLevelscene(), won ? 5 : 0);
    }
    EXPECT_EQ(ladder.progress(), 5);
}

TEST_F(Harvest, AWeekEndsOnMondayAndAnUnreadableDateBeginsNone) {
    // A week that is asked for on a Monday ends on the next Monday, not the same day: the 9th and
    // Sunday the 15th both give the 16th.
    for (auto [now, monday] : {std::pair{DateTime::of(2026, 3, 9, 12), 16}, {DateTime::of(2026, 3, 15, 11), 16}}) {
        setClock(now);
        EXPECT_EQ(HarvestWeek::end(), DateTime::of(2026, 3, monday));
    }
    HarvestWeek::beginIfDue();
    EXPECT_EQ(SPrefs::GetString(DBKeys::lastHarvestEndDate), "03/16/2026 00:00:00");
    put({{DBKeys::HarvestActiveCellID, 4}});
    // A second call within the week must not start it anew, so cell 4 stays.
    HarvestWeek::beginIfDue();
    EXPECT_EQ(ladder.activeCell(MainPanel), 4);
    // An unreadable date is replaced by the right one, but the progress is kept, as the week may
    // well be the same.
    SPrefs::SetString(DBKeys::lastHarvestEndDate, "16.3.2026");
    HarvestWeek::beginIfDue();
    EXPECT_EQ(ladder.activeCell(MainPanel), 4);
    EXPECT_EQ(SPrefs::GetString(DBKeys::lastHarvestEndDate), "03/16/2026 00:00:00");
}

TEST_F(Harvest, APathThatHasPaidNothingIsTheNextWeeks) {
    HarvestWeek::beginIfDue();
    purchase(HarvestWeek::product(Booster));
    // Two weeks stop one dish short of the first cell, so the bought path has paid nothing and is
    // carried over each time. In the third the cell is reached and paid, which uses the purchase
    // up.
    for (int paid : {0, 0, 1}) {
        put({{DBKeys::HarvestCurrentProgress, ladder.cell(1).RewardCellTarget - 1 + paid}});
        if (paid) ladder.SetDataToNextCell(Booster);
        passDays(7);
        HarvestWeek::beginIfDue();
        EXPECT_EQ(HarvestWeek::owns(Booster), paid == 0);
    }
}

TEST_F(Harvest, APathThatIsBoughtOnAnotherTabCatchesUpAlsoAfterABreak) {
    open();
    // The main path stands at cell 3 with enough dishes for it and 15 to spare, while the bought
    // path still starts at cell 1.
    put({{DBKeys::HarvestActiveCellID, 3}, {DBKeys::HarvestCurrentProgress, ladder.cell(3).RewardCellTarget + 15}});
    purchase(HarvestWeek::product(Gem));
    panel().OpenPanel();
    wait(1);
    EXPECT_FALSE(Input::enabled());
    // Closing breaks off the catching up, which had locked input. Input must come back and the
    // main path must still be at cell 3, so that the next opening can carry on.
    panel().ClosePanel();
    wait(3);
    EXPECT_TRUE(Input::enabled());
    EXPECT_EQ(ladder.activeCell(MainPanel), 3);

    panel().OpenPanel();
    wait(22);
    EXPECT_TRUE(Input::enabled());
    // The bought path has passed cells 1 to 3, the unbought one has not moved, and cell 3 has
    // taken its dishes, leaving 15. The diamonds below show that the break neither lost a cell nor
    // paid one twice.
    EXPECT_EQ(std::tuple(ladder.activeCell(Gem), ladder.activeCell(Booster), ladder.progress()), std::tuple(4, 1, 15));
    int due = 0;
    for (int id : {1, 2, 3}) due += amountOf(RewardType::Diamond, ladder.cell(id).rewards[size_t(Gem)]);
    EXPECT_EQ(diamonds(), due);
}

TEST_F(Harvest, TheGrandPrizeFollowsTheLastCellByItself) {
    open();
    const int last = ladder.size();
    // Only the cell before the last is filled. The last one asks for no dishes of its own, so one
    // opening must end past both, at last + 1, with nothing left to collect.
    put({{DBKeys::HarvestActiveCellID, last - 1},
         {DBKeys::HarvestCurrentProgress, ladder.cell(last - 1).RewardCellTarget}});
    panel().OpenPanel();
    wait(1);
    picture("harvest_barn");
    wait(12);
    EXPECT_EQ(ladder.activeCell(MainPanel), last + 1);
    EXPECT_FALSE(ladder.nextToCollect(MainPanel));
}

TEST_F(Harvest, WhatWasReachedIsPaidOnceInALaterWeek) {
    open();
    purchase(HarvestWeek::product(Gem));
    put({{DBKeys::HarvestCurrentProgress, ladder.cell(1).RewardCellTarget}});
    // After the first change of week the rewards are owed but not yet paid. By the second they
    // have been paid, and the third must not pay them again.
    for (int week = 1; week <= 3; ++week) {
        passDays(7);
        HarvestWeek::beginIfDue();
        EXPECT_FALSE(HarvestWeek::owns(Gem));
        EXPECT_EQ(HarvestWeek::owedFromLastWeek().size(), week == 1 ? 2u : 0u);
        EXPECT_EQ(diamonds(), week == 1 ? 0 : ladder.cell(1).rewards[size_t(Gem)][0].Amount);
    }
}

TEST_F(Harvest, LastWeekOwesWhatThePanelWouldHavePaid) {
    // Adds up the targets of a span of cells, because progress counts from the active cell and not
    // from the start of the week.
    auto dishesFor = [this](int from, int to) {
        int dishes = 0;
        for (int id = from; id <= to; ++id) dishes += ladder.cell(id).RewardCellTarget;
        return dishes;
    };
    struct Case {
        int cell, gemCell, dishes, reached;
    };
    const int last = ladder.size();
    // Each case gives the active cells of the main and Gem paths, the dishes, and the last cell
    // that counts as reached. One dish short of cell 5 reaches 4. With the main path at 4 and no
    // dishes, Gem is still owed cells 2 and 3. Filling the cell before the last also earns the
    // last one, and from last + 1 nothing is due.
    for (const Case& c : {Case{1, 1, dishesFor(1, 5) - 1, 4},
                          {3, 3, dishesFor(3, 4), 4},
                          {4, 2, 0, 3},  // the bought path had yet to catch up
                          {last - 1, last - 1, dishesFor(last - 1, last - 1), last},
                          {last + 1, last + 1, 999, last}}) {
        HarvestWeek::beginIfDue();
        // A purchase date equal to the end of this week marks the Gem path as bought without going
        // through the store. It must be written after the week has begun, since the end is taken
        // from the current clock.
        SPrefs::SetString(DBKeys::SpoonDishHarvestPurchaseDate, HarvestWeek::end().text());
        put({{DBKeys::HarvestActiveCellID, c.cell},
             {DBKeys::SpoonHarvestActiveCellID, c.gemCell},
             {DBKeys::HarvestCurrentProgress, c.dishes}});
        passDays(7);
        HarvestWeek::beginIfDue();
        int due = 0;
        // Each path is summed from its own active cell. If that lies beyond the reached one, the
        // loop does not run and the path adds nothing.
        for (auto [path, from] : {std::pair{MainPanel, c.cell}, {Gem, c.gemCell}})
            for (int id = from; id <= c.reached; ++id)
                due += amountOf(RewardType::Diamond, ladder.cell(id).rewards[size_t(path)]);
        const Claim owed{.name = Claim::eachTime, .with = HarvestWeek::owedFromLastWeek()};
        EXPECT_EQ(amountOf(RewardType::Diamond, RewardHandOut::asGranted(owed.allRewards())), due) << c.cell;
    }
}
