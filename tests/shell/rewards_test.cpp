// Rewards on their way to the player: all of a hand-out arrives, once, whatever happens meanwhile.
#include <gtest/gtest.h>

#include <map>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "rewards/gifts/random_gift.h"
#include "shell/hud/side_panel.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_chest.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"
#include "shell/spare/calls.h"
#include "shell/spare/reward_trials.h"
#include "solo_events/pick_plate/pick_plate.h"
#include "steps.h"

namespace {

// Checks that rewards reach the save in full and once, and that the screen follows in its own
// time. A test starts a hand-out through give(), claim() or a call on the pipeline, lets frames
// pass with wait() or step(), and compares the saved totals with the side panel's texts. The two
// may differ for a while, since saving can come well before the counters move. Tests on the
// fixture begin with 100 coins and 10 diamonds, so expected totals are sums from there. The scene
// is loaded by name, also in the middle of a test to cut a hand-out short.
const SceneDefinition rewardsScene{"Rewards test", [](Node& scene) {
                                       scene.attach<Screen>().node().attach<Plain>(Color::hex(0x8fc7b0));
                                       copyTemplate("UI/CommonCanvas", &scene);
                                       copyTemplate("UI/Rewards", &scene);
                                   }};

struct GivenRewards : testing::Test {
    GivenRewards() {
        Preferences::open(":memory:");
        Drawing::openOffscreen({});
        copyTemplate("FirstScreenObjects/Database", &Scenes::lasting());
        copyTemplate("IAPCanvas/SideDiamondCanvas");
        Scenes::load("Rewards test");
        step(5);
        MyDB::SETDATA(DBKeys::GameTotalCoins, 100);
        MyDB::SETDATA(DBKeys::GameTotalDiamonds, 10);
    }
    static int saved(const char* key) { return SPrefs::GetInt(key); }
    // Sixty steps make a second, so wait(.3f) takes 18. Checks without a wait before them see only
    // what a call did at once.
    static void wait(float seconds) { step(int(seconds * 60)); }
    static RewardSpriteController& pipeline() { return *RewardSpriteController::instance; }
    // The clone is the popup of the current hand-out and is empty again once that is over, so call
    // this only while one is shown.
    static RedChestGifter& chest() { return *pipeline().eventRewardBoxManagerClone; }
    // With ad set, the rewards stay in the chest until the test calls ClaimReward(); without it no
    // test here claims by hand. The callback may be left empty.
    static void give(RewardBoxType box, std::vector<RewardDataType> rewards, std::function<void(bool)> collected = {},
                     bool ad = false) {
        pipeline().GenerateSpecifieRewardsList(box, rewards, true, std::move(collected), ad, "Treasure!");
    }
    // With PICTURES set to a folder, leaves the picture there.
    static void picture(const std::string& name) {
        // The moment is drawn in three shapes without a step in between, so a test keeps its
        // timing with or without pictures. The default size comes back at the end.
        const char* folder = std::getenv("PICTURES");
        if (!folder) return;
        for (auto [suffix, shape] :
             {std::pair("", ScreenShape{1136, 640}), {"_tablet", {1024, 768}}, {"_wide", {1600, 720}}}) {
            Drawing::resize(shape);
            Drawing::draw();
            EXPECT_TRUE(Drawing::save(std::string(folder) + "/" + name + suffix + ".png"));
        }
        Drawing::resize({});
    }
};

const std::vector<RewardDataType> treasure = {
    {RewardType::Coin, 1500, {}}, {RewardType::Diamond, 25, {}}, {RewardType::MagicBooster, 2, {}}};

}  // namespace

// This booster opens at level 12. At 11 its free time of 3 turns into a single AutoServeBooster,
// which can be kept; at 12 the same entry passes unchanged.
TEST_F(GivenRewards, FreeTimeOfALockedBoosterIsKeptForLater) {
    const std::vector<RewardDataType> time{{RewardType::AutoServeInfinite, 3}};
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 11);
    const auto early = RewardHandOut::asGranted(time);
    EXPECT_EQ(std::tuple(early[0].rewardType, early[0].Amount), std::tuple(RewardType::AutoServeBooster, 1));
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 12);
    const auto later = RewardHandOut::asGranted(time);
    EXPECT_EQ(std::tuple(later[0].rewardType, later[0].Amount), std::tuple(RewardType::AutoServeInfinite, 3));
}

TEST_F(GivenRewards, WaitInTheirChest) {
    give(RewardBoxType::Common, treasure, {}, true);
    wait(.3f);
    picture("chest_drops");
    wait(1.4f);
    picture("chest_waits");
    chest().OpenClick();
    wait(.95f);
    picture("chest_bursts");
    wait(1.5f);
    picture("chest_open");
    // Opening the chest pays nothing. The save goes from 100 to 1600 within ClaimReward() itself,
    // as no step lies between the two checks.
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 100);
    chest().ClaimReward();
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 1600);
    // A refresh during the flight must not pull the label up to the 1600 already saved, or the
    // coins would land on a number that has them.
    RewardSpriteController::UpdateValues();  // something else has landed
    wait(.75f);
    picture("chest_flight");
    SideDiamondCoinPanel& side = *SideDiamondCoinPanel::instance;
    EXPECT_EQ(side.CoinsText->text(), "100") << "it counts up when they land";
    EXPECT_EQ(side.boostersAr.front().AmountText->text(), "3");
    wait(5);
    EXPECT_EQ(side.CoinsText->text(), "1600");
    EXPECT_EQ(side.boostersAr.front().AmountText->text(), "5");
    EXPECT_FALSE(pipeline().eventRewardBoxManagerClone);
}

// Hand-outs wait in one queue, which has to run although time is held. The third is given inside
// the first one's callback, yet comes after the second, which was already waiting. The coins go
// from 100 to 115 and then to 1115.
TEST_F(GivenRewards, ArriveOnceAndInOrderWhileTheGameIsPaused) {
    holdTime("test");
    std::string told;
    give(RewardBoxType::None, {{RewardType::Coin, 10, {}}, {RewardType::Diamond, 5, {}}, {RewardType::Coin, 5, {}}},
         [&](bool collected) {
             told += collected ? "a" : "-";
             EXPECT_EQ(saved(DBKeys::GameTotalCoins), 115) << "banked before the feature hears of it";
             // What a feature gives from here, or has given meanwhile, waits for its turn.
             give(RewardBoxType::None, {{RewardType::Coin, 1000, {}}}, [&](bool) { told += "c"; });
         });
    give(RewardBoxType::None, {{RewardType::MagicBooster, 2, {}}}, [&](bool) { told += "b"; });
    wait(1);
    EXPECT_EQ(chest().CollectedRewardsList.size(), 2u) << "coins are shown once";
    wait(20);
    EXPECT_EQ(told, "abc");
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 1115);
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 15);
    EXPECT_EQ(saved(DBKeys::MagicBoosterStorage), 5);
    EXPECT_EQ(SideDiamondCoinPanel::instance->CoinsText->text(), "1115");
    EXPECT_FALSE(SideDiamondCoinPanel::instance->IsSidePanelOpen ||
                 SideDiamondCoinPanel::instance->IsSideBoosterPanelOpen);
}

TEST_F(GivenRewards, AClaimIsMarkedAndBankedAtOnceAndShownAfterwards) {
    Button& button = addButton(Scenes::root(), "Claim", "green", {}, {200, 80});
    Claim shows[] = {{.name = forThreeWeeks("a"), .box = RewardBoxType::None},
                     {.name = forThreeWeeks("b"), .flyFrom = button.node()},
                     {.name = forThreeWeeks("c"), .unseen = true}};
    for (Claim& what : shows) {
        const int coins = saved(DBKeys::GameTotalCoins);
        int marks = 0, shown = 0;
        what.rewards = treasure;
        // Stands for the feature's own record: once mark() has run, it answers no. These lambdas
        // refer to locals of this round, so the wait at its end must be long enough for the last
        // call to them.
        what.due = [&] { return marks == 0; };
        what.mark = [&] { ++marks; };
        what.shown = [&] { ++shown; };
        what.button = button;
        EXPECT_TRUE(claim(button, what));
        EXPECT_EQ(saved(DBKeys::GameTotalCoins), coins + 1500);
        EXPECT_FALSE(button.interactable || shown || claim(button, what));
        // Switching the button on again takes away the first barrier, so that only due() is left
        // to refuse.
        button.interactable = true;
        EXPECT_FALSE(claim(button, what)) << "the save knows better than the button";
        wait(8);
        EXPECT_EQ(std::tuple(marks, shown, saved(DBKeys::GameTotalCoins)), std::tuple(1, 1, coins + 1500));
    }
}

// A hand-out without rewards still calls back, and here its callback gives another. The first
// round has 8 seconds for both. In the second no step follows the pause, so the pause itself must
// settle the first and also the one added meanwhile.
TEST_F(GivenRewards, LeadToOthers) {
    for (bool leaves : {false, true}) {
        const int coins = saved(DBKeys::GameTotalCoins);
        std::string told;
        give(RewardBoxType::Common, {}, [&](bool) {
            told += "a";
            give(RewardBoxType::None, {{RewardType::Coin, 10, {}}}, [&](bool) { told += "b"; });
        });
        leaves ? Scenes::pause(true) : wait(8);
        EXPECT_EQ(told, "ab") << leaves;
        EXPECT_EQ(saved(DBKeys::GameTotalCoins), coins + 10);
    }
}

// Each ending comes half a second in, when nothing is banked yet. Coins are compared with the
// start of each round, because the cases share one save: 100, 1600, 3100.
TEST_F(GivenRewards, SurviveWhateverEndsTheirPopup) {
    struct {
        const char* what;
        std::function<void()> end;
    } cases[] = {{"the player leaves the app", [] { Scenes::pause(true); }},
                 {"the scene changes", [] { Scenes::load("Rewards test"); }},
                 {"the popup breaks", [] { chest().node().destroy(); }}};
    for (auto& it : cases) {
        SCOPED_TRACE(it.what);
        const int coins = saved(DBKeys::GameTotalCoins);
        int told = 0;
        give(RewardBoxType::Common, treasure, [&](bool) { ++told; });
        wait(.5f);
        EXPECT_EQ(saved(DBKeys::GameTotalCoins), coins);
        it.end();
        step(5);
        EXPECT_EQ(saved(DBKeys::GameTotalCoins), coins + 1500);
        EXPECT_EQ(told, 1);
        // A chest that is still there gets opened and played to its end, which must not pay a
        // second time what the interruption has paid.
        if (pipeline().eventRewardBoxManagerClone) wait(1), chest().OpenClick(), wait(10);
        EXPECT_EQ(saved(DBKeys::GameTotalCoins), coins + 1500);
        EXPECT_EQ(told, 1);
    }
}

// Both flights start in the same frame. The first has to count from 3 to 5 and the second go on
// from there to 8; if they ran side by side, a number would be missing or come twice.
TEST_F(GivenRewards, CountOneAfterAnother) {
    for (int amount : {2, 3})
        pipeline().AutoMoveRewardAnimation(pipeline().node(), {{RewardType::MagicBooster, amount, {}}}, true, "", "");
    const Ref number = SideDiamondCoinPanel::instance->boostersAr.front().AmountText;
    std::string shown;
    // Notes a number only when the label changes. The space before it keeps an ending such as 13
    // from passing for 3.
    for (int frame = 0; frame < 400; ++frame, step())
        if (!shown.ends_with(" " + number->text())) shown += " " + number->text();
    EXPECT_EQ(shown, " 3 4 5 6 7 8");
}

// The doubling must come before the claim, which is what banks the boosters: 3 + 2 * 2 = 7.
TEST_F(GivenRewards, AreDoubledByAnAdvertisement) {
    give(RewardBoxType::None, {{RewardType::MagicBooster, 2, {}}}, {}, true);
    wait(3);
    EXPECT_EQ(saved(DBKeys::MagicBoosterStorage), 3) << "the player has yet to choose";
    chest().GiveAdWatchReward();
    chest().ClaimReward();
    wait(5);
    EXPECT_EQ(saved(DBKeys::MagicBoosterStorage), 7);
}

// While the clock is set by hand, the hand-out runs through and calls back, but the coins stay at
// 100. Once it is automatic again, popup and flight are both paid without another call: 100 + 10 +
// 5 coins, 10 + 3 diamonds.
TEST_F(GivenRewards, AreOwedWhileTheClockCantBeTrusted) {
    Device::steer("time manual");
    int told = 0;
    give(RewardBoxType::None, {{RewardType::Coin, 10, {}}, {RewardType::Coin, 5, {}}}, [&](bool) { ++told; });
    pipeline().AutoMoveRewardAnimation(pipeline().node(), {{RewardType::Diamond, 3, {}}}, true, "Play Time Rewards!",
                                       "");
    wait(10);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 100);
    Device::steer("time automatic");
    wait(3);
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 115);
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 13);
}

TEST_F(GivenRewards, FlyWithoutAPopupAndGiveTheFingerBack) {
    bool over = false;
    pipeline().AutoMoveRewardAnimation(pipeline().node(),
                                       {{RewardType::Coin, 10, {}},
                                        {RewardType::TwoXCoinInfinite, 30, {}},
                                        {RewardType::Key, 1, {}},
                                        {RewardType::InfiniteHeartTime, 15, {}}},
                                       true, "Play Time Rewards!", "", [&] { over = true; });
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 110) << "nobody has to wait for the flight";
    step(2);
    EXPECT_FALSE(Input::enabled());
    wait(5);
    EXPECT_TRUE(over);
    EXPECT_TRUE(Input::enabled());

    // This flight is cut off two steps in and never lands. Its lock on touch must be lifted all
    // the same, or the player could press nothing in the next scene.
    pipeline().AutoMoveRewardAnimation(pipeline().node(), treasure, true, "Play Time Rewards!", "");
    step(2);
    Scenes::load("Rewards test");
    step(5);
    EXPECT_TRUE(Input::enabled()) << "the scene has gone under way";
}

// The starting points follow the order of the list. What lies at (-80, 0) on the island at (100,
// 50) flies from (20, 65): both places added, and 15 higher.
TEST_F(GivenRewards, FlyFromWhereTheyLie) {
    // Coins and both kinds of a booster, which share a picture; the diamonds can't be seen.
    Node& island = Scenes::root().add("Island", {100, 50});
    const std::vector<RewardDataType> goods{{RewardType::InstaCook, 1},
                                            {RewardType::Coin, 5},
                                            {RewardType::InstaCookInfinite, 3},
                                            {RewardType::Diamond, 2}};
    // Three places for four goods: the diamonds are never laid out and still get a point, (196,
    // 50). The two InstaCook kinds must each find their own.
    const Vec2 places[] = {{-80, 0}, {0, 30}, {80, 0}};
    for (size_t i = 0; i < std::size(places); ++i) addReward(island, goods[i], places[i], 50);
    step(1);
    RewardHandOut next{.rewards = goods};
    next.flyFromThing(island);
    EXPECT_EQ(next.flyFrom, (std::vector<Vec2>{{20, 65}, {100, 95}, {180, 65}, {196, 50}}));
}

// One sequence on one panel: each part relies on the panel having closed after the part before it.
TEST_F(GivenRewards, KeepTheirPanelOpenWhileTheyFly) {
    SideDiamondCoinPanel& side = *SideDiamondCoinPanel::instance;
    auto fly = [&] {
        side.CoinDiamondMove(Vec2{}, side.CoinsAddPos->worldPosition(), CoinDiamondMoveEnum::CoinMoveEffect);
    };
    side.OpenSideStorage();
    wait(.3f);
    EXPECT_FALSE(side.IsSidePanelOpen) << "nothing is on its way";
    MyDB::SETDATA(DBKeys::GameTotalDiamonds, 7);
    side.ForcedOpenSidePanel();
    EXPECT_EQ(side.DiamondsText->text(), "7") << "spent while it was away";
    side.CloseSideStorage();
    wait(.3f);
    fly();
    wait(.5f);
    EXPECT_TRUE(side.IsSidePanelOpen);
    fly();
    wait(.6f);
    side.CloseSideStorage();
    wait(.2f);
    EXPECT_TRUE(side.IsSidePanelOpen && side.IsCanvasOn()) << "one is still on its way";
    wait(2);
    EXPECT_FALSE(side.IsSidePanelOpen || side.IsCanvasOn());

    bool paid = false;
    side.CoinDiamondMove(std::nullopt, {200, 0}, CoinDiamondMoveEnum::DiamondMoveEffect, [&] { paid = true; }, false);
    wait(.5f);
    EXPECT_FALSE(side.IsSidePanelOpen) << "what is paid leaves without it";
    wait(2);
    EXPECT_TRUE(paid);

    paid = false;
    // The callback is dropped with the scene, but the count of flights still has to return to 0.
    // The panel outlives the scene, so side can be used after the load.
    side.CoinDiamondMove(Vec2{}, {200, 0}, CoinDiamondMoveEnum::CoinMoveEffect, [&] { paid = true; });
    Scenes::load("Rewards test");
    wait(3);
    EXPECT_FALSE(paid) << "who waited for it is gone with the scene";
    EXPECT_EQ(side.CoinAndDiamondMovectr, 0);
}

TEST_F(GivenRewards, BringUnlimitedLives) {
    bool landed = false;
    // The flight opens the heart tab and closes it again, but the timer has to be in the save
    // before the first step.
    InfiniteHeartMove(*SideDiamondCoinPanel::instance, {100, -100}, 15, [&] { landed = true; }, true);
    EXPECT_TRUE(SPrefs::HasKey("UnlimitedPlayTimeTimer")) << "saved, whatever happens to the flight";
    wait(1);
    EXPECT_TRUE(SideDiamondCoinPanel::instance->IsHeartTabOpen);
    wait(2);
    EXPECT_TRUE(landed);
    EXPECT_FALSE(SideDiamondCoinPanel::instance->IsHeartTabOpen);
}

TEST(RewardCatalogue, ShowsEveryReward) {
    const RewardSpritesData& all = RewardSpritesData::get();
    for (auto& entry : all.RewardSprites)
        EXPECT_NE(Drawing::naturalSize(entry.RewardImage), Vec2{}) << entry.RewardImage;
    using enum RewardType;
    for (RewardType type :
         {Coin, Diamond, NormalHeart, NoBurnInfinite, InstaCookInfinite, TwoXCoinInfinite, AutoServeInfinite, Key})
        EXPECT_NE(all.GetSpriteFromRewardType(type), "") << int(type);
    EXPECT_EQ(all.GetSpriteFromRewardType(NoBurnInfinite), all.GetSpriteFromRewardType(NoBurn));

    Preferences::open(":memory:");
    // Two entries for one booster. The first has a blank name, so the second's is used; yet level
    // 11 is too low although the second entry says 3. Spoon has no entry: it goes by its own name
    // and isn't locked.
    const RewardSpritesData two{{{MagicBooster, {}, "a", " ", "", 12}, {MagicBooster, {}, "b", "Magic", "", 3}}};
    EXPECT_EQ(two.GetRewardName(MagicBooster), "Magic");
    EXPECT_EQ(two.GetRewardName(Spoon), "Spoon");
    for (int level : {11, 12}) {
        SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, level);
        EXPECT_EQ(two.IsBoosterUnlocked(MagicBooster), level == 12);
        EXPECT_TRUE(two.IsBoosterUnlocked(Spoon));
    }
}

TEST_F(GivenRewards, HideOneSpoiltPlate) {
    auto& game = Scenes::root().add("Game").attach<PickPlateEvent_PlayAreaController>();
    PickPlateEvent_PlayAreaController::instance = game;
    for (int level : {7, 10}) {
        game.LevelIncCounter = level;
        for (int draw = 0; draw < 50; ++draw) {
            std::map<RewardType, int> found;
            // plates refers to a list that isn't copied, so it is read before the next draw. The
            // map keeps one entry for each kind, so a repeated kind would make it smaller than
            // four.
            auto& plates = pipeline().GetRandomRewardItems(4, giftType::PickPlate, 2);
            for (auto& reward : plates) found[reward.rewardType] = reward.Amount;
            EXPECT_EQ(found.size(), 4u) << "no kind comes twice";
            EXPECT_EQ(plates[2].rewardType == RewardType::BadFood, level == 7);
            // If there were no coins, the lookup would add a 0 and fail the lower limit, so this
            // also demands coins among the plates. It follows the count of kinds, which such an
            // entry would change.
            EXPECT_TRUE(found[RewardType::Coin] >= 10 && found[RewardType::Coin] < 100);
        }
    }
}

// Two rounds are collected and paid in one go. Coins add up as given, 50 + 50, while the 30 passed
// for the timed booster gives way to the configured 3. The second payment finds nothing left, so
// the coins stay at 200.
TEST_F(GivenRewards, AddUpInAMiniGame) {
    for (int round = 0; round < 2; ++round) {
        pipeline().EventINCGiftCollected(RewardType::Coin, 50, RewardConfigType::RemoteConfigType1);
        pipeline().EventINCGiftCollected(RewardType::NoBurnInfinite, 30, RewardConfigType::RemoteConfigType1);
    }
    EXPECT_EQ(EventGetGiftCollected(pipeline(), RewardType::NoBurnInfinite), 6) << "3 minutes each, by configuration";
    SetRewardInPlayerPrefs(pipeline());
    SetRewardInPlayerPrefs(pipeline());
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 200);
}

// The gift has two parts, 1000 coins for the advertisement and 500 for free. Each is paid once
// however often it is asked for, and taking the first must not use up the second: 100, 1100, 1600.
TEST_F(GivenRewards, ComeWithANewRestaurant) {
    SPrefs::SetBool(RandomGiftGenerator::owedKey, true);
    auto& gift = Scenes::root().add("Gifts").attach<RandomGiftGenerator>();
    gift.GiveAdWatchReward();
    gift.GiveAdWatchReward();
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 1100);
    gift.ClaimNewTruckUnlockReward();
    gift.ClaimNewTruckUnlockReward();
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 1600) << "what is free stays free";
    EXPECT_EQ(saved(DBKeys::GameTotalDiamonds), 40);
}

TEST_F(GivenRewards, SurpriseFromTheMysteryBox) {
    for (int count : {2, 3, 4, 5, 6}) {
        for (int draw = 0; draw < 30; ++draw) {
            std::map<RewardType, int> found;
            for (auto& reward : pipeline().GetRandomRewardItems(count, giftType::Dice))
                found[reward.rewardType] = reward.Amount;
            EXPECT_EQ(int(found.size()), count) << "no kind comes twice";
            EXPECT_TRUE(std::ranges::all_of(found, [](auto& reward) { return reward.second > 0; }));
            // InfiniteHeartTime comes only among five, with an amount of 60. For other counts this
            // lookup adds an entry of 0, so it has to stay behind the checks on size and amounts.
            EXPECT_EQ(found[RewardType::InfiniteHeartTime], count == 5 ? 60 : 0);
        }
    }
}

// Places are the centres of the cards, measured from the middle of the room. The lower limit on
// their area, 45 percent of the room or 25 for a single card, rules out fitting them in by making
// them tiny.
TEST(RewardCards, FillTheirRoomWithoutLeavingItOrMeeting) {
    const Vec2 room{600, 300};
    for (size_t count = 1; count <= 16; ++count) {
        const CardRows rows = rowsOfCards(count, room);
        const Vec2 card = Vec2{152, 136} * rows.scale;
        ASSERT_EQ(rows.places.size(), count);
        EXPECT_GT(card.x * card.y * float(count), room.x * room.y * (count == 1 ? .25f : .45f)) << count;
        for (size_t i = 0; i < count; ++i) {
            const Vec2 at = rows.places[i];
            EXPECT_LE(std::abs(at.x) + card.x / 2, room.x / 2 + .1f) << count;
            EXPECT_LE(std::abs(at.y) + card.y / 2, room.y / 2 + .1f) << count;
            for (size_t other = 0; other < i; ++other) {
                const Vec2 apart = rows.places[other] - at;
                // A gap in one direction is enough: neighbours in a row stand at the same height.
                EXPECT_TRUE(std::abs(apart.x) > card.x || std::abs(apart.y) > card.y) << count;
            }
        }
    }
}

TEST_F(GivenRewards, CanBeTriedOutByTesters) {
    TestButton(pipeline(), RewardBoxType::None, 4, false);
    wait(1);
    EXPECT_EQ(chest().CollectedRewardsList.size(), 3u);
    PlayChefDeliveryBoxAnimation(chest());
    wait(20);
    TestMove(pipeline());
    wait(10);
    EXPECT_TRUE(RewardSpriteController::TickeAmountTest.empty());
    SideDiamondCoinPanel& side = *SideDiamondCoinPanel::instance;
    // The counter feigns a flight, which keeps the tab open for the second that follows. Back at
    // 0, it lets WaitForCloseHeartTab shut the tab.
    side.HeartMoveCtr = 1;  // one is on its way
    side.OpenHeartTab();
    wait(1);
    EXPECT_TRUE(side.IsHeartTabOpen);
    side.HeartMoveCtr = 0;
    side.run(WaitForCloseHeartTab(side));
    STartTest(side);
    wait(3);
    EXPECT_FALSE(side.IsHeartTabOpen || side.CoinAndDiamondMovectr);
    EXPECT_EQ(saved(DBKeys::GameTotalCoins), 100) << "the coin is only shown";
}
