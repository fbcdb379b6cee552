/*
 * Plays season passes through on a running map. Each map test writes the player's saved keys and
 * purchases, turns the device clock to a date, opens the map, and then compares coins, chest
 * state, panel texts or saved entries with what was earned. The entries have to be saved before
 * the map opens, because the passes are expected to show them from then on. Opening the map again
 * under another date stands for a later visit with the same save. The two ladder tests need no map
 * and check the sums directly.
 */
#include "events/season_pass/pass_panel.h"
#include "events/season_pass/season_passes.h"
#include "events/spare/season_pass_parts.h"
#include "map/lives/lives.h"
#include "map/map_fixture.h"
#include "platform/ui/input.h"

namespace {

using enum SeasonPassState;
using ChestState = SeasonPassCoinsChestState;

// Follows the pass's id in saved entries, so "TZSP" becomes "TZSP#04/01/2026 00:00:00#". The date
// is the moment at which the March season is over.
const std::string march = "#04/01/2026 00:00:00#";

struct SeasonPasses : RunningMap {
    SeasonPassDataContainerSO passes = SeasonPassDataContainerSO::load().value();
    // Computed from `passes`, so it must stay declared below it: members are initialised in the
    // order of their declaration.
    const int wholeLadder = passes.defaultPass.GetTotalRequiredRewardKeys();

    // The clock takes microseconds, hence the factor. It is set before the map opens, so that the
    // passes meet the new date from their first frame.
    void visit(DateTime now) {
        steerDeviceClock(now.unixSeconds() * 1'000'000);
        open({{"LastHighestLevelUnlocked", 17}});
        step(40);
    }
    // A pass that wasn't bought gets no purchase entry at all. Call this before visit().
    static void inMarch(const std::string& id, int keys, bool bought) {
        SPrefs::SetString("seasonPassActiveID" + id, id + march);
        SPrefs::SetInt("seasonPassCollectedKeyCount" + id, keys);
        if (bought) SPrefs::SetString("seasonPassPurchaseIDs" + id, id + march);
    }
    static SeasonPassController& pass(size_t index = 0) {
        return *SeasonPassControllerHandler::Instance->GetAllController().at(index);
    }
    static int amountUpTo(const SeasonPassData& data, int lastStage, RewardType kind) {
        SeasonPassRewardCollection all;
        // An entry of 0 goes in first, so that `kind` stands at the front of the collection, where
        // its sum is read at the end.
        all.AddRewards({{kind, 0}});
        for (int stage = 0; stage <= lastStage; ++stage) {
            all.AddRewards(data.stage(stage).free.reward);
            // Stage 0 counts with its free reward alone.
            if (stage > 0) all.AddRewards(data.stage(stage).bought.reward);
        }
        return all.rewards.front().Amount;
    }
};

}  // namespace

TEST(SeasonPassLadder, KeysFillTheStagesAndThenTheChest) {
    SeasonPassData pass;
    // Stage 2 costs no keys, so it is filled together with stage 1: two keys lead from 0 full
    // stages straight to 2.
    pass.seasonPassRewardTargetDatas = {{1, 2, {}, {}}, {2, 0, {}, {}}, {3, 3, {}, {}}};
    pass.totalEquivalentKeysForGoldenChest = 5;
    pass.totalEquivalentCoinsForGoldenChest = 100;
    struct Case {
        int keys, full, progress, target, coins;
    };
    // The stages take 2 + 0 + 3 = 5 keys. Of 17 keys 12 are left for the chest, which takes 5 at a
    // time: two fillings bring 2 * 100 = 200 coins, and 2 of 5 keys remain as progress.
    for (auto [keys, full, progress, target, coins] :
         {Case{0, 0, 0, 2, 0}, {1, 0, 1, 2, 0}, {2, 2, 0, 3, 0}, {5, 3, 0, 5, 0}, {17, 3, 2, 5, 200}}) {
        const SeasonPassStateData place(pass, keys);
        EXPECT_EQ(std::tuple(place.currentSeasonPassRewardIndex, place.currentSeasonPassProgress,
                             place.nextSeasonPassTarget, place.currentCoinsCount),
                  std::tuple(full, progress, target, coins))
            << keys;
    }
}

TEST(SeasonPassLadder, SignsStandBetweenTheRewardsOfARow) {
    SeasonPassInfoPopUp bubble;  // four in a row
    // A sign stands between neighbours in a row, none at a line break: 6 rewards are rows of 4 and
    // 2, with 3 + 1 = 4 signs. No rewards give 0, not -1.
    for (auto [rewards, signs] : {std::pair{0, 0}, {1, 0}, {4, 3}, {5, 3}, {6, 4}, {8, 6}})
        EXPECT_EQ(bubble.GetPlusSignCount(rewards), signs) << rewards;
}

TEST_F(SeasonPasses, ARewardIsPaidOnceAndOnlyToWhomItIsDue) {
    inMarch("TZSP", 1, false);
    inMarch("GMSP", 1, false);
    visit(DateTime::of(2026, 3, 10));
    Node& here = pass().node();
    const int coins = saved("GameTotalCoins");
    EXPECT_FALSE(pass().OnClaimSeasonPassReward(2, NORMAL, here));
    EXPECT_FALSE(pass().OnClaimSeasonPassReward(1, PURCHASED, here));
    EXPECT_FALSE(pass(1).OnClaimSeasonPassReward(1, NORMAL, here));
    EXPECT_TRUE(pass().OnClaimSeasonPassReward(1, NORMAL, here));
    EXPECT_FALSE(pass().OnClaimSeasonPassReward(1, NORMAL, here));
    // Stage 0 is still unclaimed and is paid here. The second call must find nothing left to pay.
    pass().CollectAllRewardsAndShowSummery(true);
    pass().CollectAllRewardsAndShowSummery(true);
    EXPECT_EQ(saved("GameTotalCoins"), coins + 200);
    // Claims are listed in the order in which they were made, joined by "$".
    EXPECT_EQ(SPrefs::GetString("seasonPassCollectedRewardsIDsTZSP"), "TZSP#1NORMAL$TZSP#0NORMAL");
}

TEST_F(SeasonPasses, ANewSeasonPaysWhatBoughtPassesHaveEarnedHoweverLate) {
    inMarch("TZSP", wholeLadder + 12, true);
    inMarch("GMSP", wholeLadder + 12, false);
    inMarch("NSPSP", 3, true);
    const int coins = saved("GameTotalCoins");
    // The first pass earned its whole ladder, and its 12 further keys bring 2 * 150 = 300 coins.
    // The third reached stage 2 with three keys. The second is just as full as the first but
    // wasn't bought, so it adds nothing.
    const int due = amountUpTo(passes.defaultPass, 30, RewardType::Coin) + 2 * 150 +
                    amountUpTo(passes.series.front(), 2, RewardType::Coin);
    // The second visit has the same date and must leave the coins as they are.
    for (int visits = 0; visits < 2; ++visits) {
        visit(DateTime::of(2027, 1, 1));
        EXPECT_EQ(saved("GameTotalCoins"), coins + due);
        EXPECT_EQ(pass().seasonPassStateData.totalKeysCollected, 0);
        EXPECT_TRUE(pass().CanPurchaseSeasonPass());
        EXPECT_EQ(pass(2).seasonPassData.seasonPassName, "Lantern Pass");
    }
}

TEST_F(SeasonPasses, AClockThatGoesBackAndADamagedSeasonTakeNothing) {
    inMarch("TZSP", 9, true);
    inMarch("GMSP", 9, true);
    // No date can be read from this, yet the keys have to survive.
    SPrefs::SetString("seasonPassActiveIDGMSP", "GMSP#some day#");
    // A visit before March shows the pass as not bought, but mustn't overwrite what is saved for
    // March.
    visit(DateTime::of(2026, 2, 27));
    EXPECT_FALSE(pass().IsSeasonPassPurchased()) << "another season";
    visit(DateTime::of(2026, 3, 10));
    EXPECT_TRUE(pass().IsSeasonPassPurchased());
    EXPECT_EQ(pass().seasonPassStateData.totalKeysCollected, 9);
    EXPECT_EQ(pass(1).seasonPassStateData.totalKeysCollected, 9);
    EXPECT_TRUE(pass(1).IsSeasonPassActive());
    EXPECT_EQ(saved("seasonPassCollectedKeyCountGMSP"), 9);
    visit(DateTime::of(2026, 4, 2));
    EXPECT_EQ(pass(1).seasonPassStateData.totalKeysCollected, 0);

    // INT_MAX and then half of it: a plain int sum would overflow, and the coins could turn out
    // negative.
    for (int times : {1, 2}) SeasonPassPlayerData::addKeys(passes.defaultPass, INT_MAX / times);
    EXPECT_GT(SeasonPassStateData(passes.defaultPass, SeasonPassPlayerData::keys(passes.defaultPass)).currentCoinsCount,
              0);
}

TEST_F(SeasonPasses, TheChestOpensWhenTheSeasonEndsBeforeThePlayersEyes) {
    inMarch("TZSP", wholeLadder + 12, true);
    // Five seconds before the season's end, which the steps below then cross with the map still
    // open.
    visit(DateTime::of(2026, 3, 31, 23, 59, 55));
    EXPECT_EQ(HeartRefillTimer::maxLifeCanHold(), 8);
    EXPECT_EQ(pass().chestState(), ChestState::ACTIVE);
    pass().OnSeasonPassButtonClick();
    step(60 * 6);
    EXPECT_EQ(HeartRefillTimer::maxLifeCanHold(), 5);
    EXPECT_FALSE(pass(1).CanPurchaseSeasonPass());
    picture("pass_chest");

    const int coins = saved("GameTotalCoins");
    SeasonPassControllerHandler::Instance->panel().seasonPassCoinChestUI->OnButtonClick_ClaimChest();
    EXPECT_EQ(pass().chestState(), ChestState::REWARDS_CLAIMED);
    EXPECT_TRUE(Scenes::find("PassSummary"));
    // The coins were noted before the claim, so the total covers both the claim and this visit:
    // the chest is paid once.
    visit(DateTime::of(2026, 4, 2));
    EXPECT_EQ(saved("GameTotalCoins"), coins + amountUpTo(passes.defaultPass, 30, RewardType::Coin) + 2 * 150);
}

TEST_F(SeasonPasses, OnlyABoughtPassOpensTheChest) {
    inMarch("TZSP", wholeLadder + 12, false);
    visit(DateTime::of(2026, 3, 31, 23, 59, 55));
    step(60 * 6);
    EXPECT_EQ(pass().chestState(), ChestState::ACTIVE);
}

TEST_F(SeasonPasses, ARevealThatIsCutShortGivesTheTouchesBack) {
    inMarch("TZSP", 3, false);
    visit(DateTime::of(2026, 3, 10));
    step(120);
    // Makes the panel start from the state before the newest key: 2 of the 3 keys, one for stage 1
    // and 1/2 towards stage 2.
    StaticGameVariables::IsSeasonPassKeyCollectedFromLevel = true;
    pass().OnSeasonPassButtonClick();
    SeasonPassUIPanel& panel = SeasonPassControllerHandler::Instance->panel();
    EXPECT_FALSE(Input::enabled());
    EXPECT_EQ(panel.currentPassProgressText->text(), "1/2");
    EXPECT_EQ(panel.seasonPassIndexText->text(), "1");
    EXPECT_EQ(panel.nextStageText->text(), "2");
    panel.close();
    step();
    EXPECT_TRUE(Input::enabled());
    pass().OnSeasonPassButtonClick();
    // Without a reveal all 3 keys count at once: 1 + 2 fill two stages, and the next one begins at
    // 0/3.
    EXPECT_EQ(panel.currentPassProgressText->text(), "0/3");
}
