// Kitchen upgrades: what they cost, that each is paid once and never lost, and which one is suggested. On the real map.
#include "core/save/progress_records.h"
#include "events/running_events.h"
#include "map/levels/level_buttons.h"
#include "map/levels/level_popup.h"
#include "map/map_fixture.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "map/upgrades/upgrade_hints.h"
#include "map/upgrades/upgrade_popups.h"
#include "map/upgrades/upgrade_tile.h"
#include "shell/popups/popup.h"
#include "shell/widgets/free_place.h"

namespace {

// The helpers go through singletons, so each test calls open() before using them. tile() doesn't
// check that the item was found, so it needs an id that the open restaurant has.
struct Upgrades : RunningMap {
    static UpgradeController& upgrades() { return *UpgradeController::instance; }
    static UpgradeItemHandler& tile(const char* item) { return *upgrades().GetUpgradeItemData(item); }
    // Read from the saved record of restaurant 1 and not from the tile, so a level expected here
    // has really been written down.
    static int level(const char* item) { return GameDataSave::instance->GetItemStatus(1, item); }
};
using enum UpgradeItemHandler::Sale;

}  // namespace

// Coins go first, and what is missing is divided by twenty and rounded down, but any shortage
// costs at least one diamond. One missing coin or 39 cost 1 diamond, 40 cost 2, 119 cost 5 and 120
// cost 6.
TEST(UpgradePrice, TakesADiamondForEveryTwentyMissingCoins) {
    struct {
        int coins, cost;
        UpgradePrice price;
    } cases[] = {{100, 100, {100, 0}}, {99, 100, {99, 1}}, {61, 100, {61, 1}}, {60, 100, {60, 2}},
                 {0, 100, {0, 5}},     {0, 119, {0, 5}},   {0, 120, {0, 6}}};
    // of() takes the cost first, while the table names the coins in hand first.
    for (auto& it : cases) EXPECT_EQ(UpgradePrice::of(it.cost, it.coins), it.price) << it.coins << " of " << it.cost;
}

// buy() takes the price the player was shown and goes through only while that is still the price.
// So repeating a purchase with the old price takes nothing.
TEST_F(Upgrades, ArePaidOnce) {
    open({{"LastHighestLevelUnlocked", 9}, {"GameTotalCoins", 600}, {"GameTotalDiamonds", 10}});
    UpgradePrice price = tile("roti_pan").price();
    EXPECT_EQ(tile("roti_pan").buy(price), done);
    EXPECT_EQ(level("roti_pan"), 1);
    EXPECT_EQ(saved("GameTotalCoins"), 600 - price.coins);
    EXPECT_EQ(saved("TotalCoinSpentOnUpgrade"), price.coins);
    EXPECT_EQ(tile("roti_pan").buy(price), refused) << "the second step costs more";
    // The price is asked again here, so it is up to date. With the coins that are left, the
    // shortage comes to more than the ten diamonds.
    EXPECT_EQ(tile("roti_pan").buy(tile("roti_pan").price()), tooFewDiamonds);
    EXPECT_EQ(tile("red_chilli").buy(tile("red_chilli").price()), refused) << "it is still locked";
    // None of the three failed attempts may have touched the level, the coins or the diamonds.
    EXPECT_EQ(level("roti_pan"), 1);
    EXPECT_EQ(saved("GameTotalCoins"), 600 - price.coins);
    EXPECT_EQ(saved("GameTotalDiamonds"), 10);

    // Exactly as many diamonds as the price asks for: the purchase must succeed at this limit and
    // leave zero. The price depends on the coins alone, so setting the diamonds doesn't shift it.
    SPrefs::SetInt("GameTotalDiamonds", tile("roti_pan").price().diamonds);
    EXPECT_EQ(tile("roti_pan").buy(tile("roti_pan").price()), done);
    EXPECT_EQ(level("roti_pan"), 2);
    EXPECT_EQ(saved("GameTotalDiamonds"), 0);
}

TEST_F(Upgrades, AreSeen) {
    open({{"LastHighestLevelUnlocked", 9}, {"GameTotalCoins", 6000}});
    UpgradeItemHandler& pan = tile("roti_pan");
    // Kept before the purchase, since the tile shows only its present picture afterwards.
    const auto before = pan.itemImage->look();
    EXPECT_EQ(pan.buy(pan.price()), done);
    pan.UpdateInformation();
    EXPECT_NE(pan.itemImage->look(), before);
}

// Side by side they look as they do in the kitchen; only morsels are larger, and what fills its board smaller.
TEST_F(Upgrades, AllStandOnTheirBoardsInOneScale) {
    open();
    Node& board = Scenes::all().add("Board");
    for (int restaurant = 1; restaurant <= numbering().TruckLength(); ++restaurant)
        for (const ItemMaster& item : loadItems(restaurant)) {
            SCOPED_TRACE(std::to_string(restaurant) + " " + item.ItemID);
            // Fatal, because the lines below read Body up to index 3.
            ASSERT_EQ(item.Body.size(), 4u);
            UpgradeItemHandler& tile = buildUpgradeTile(board, 173);
            tile.Initialize(item, 0, 0);
            const Node &picture = tile.itemImage->node(), &place = *picture.parent();
            const float scale = picture.size().x / Drawing::naturalSize(tile.itemImage->sprite()).x;
            // Body[1] leads from the middle of the picture to the line the thing stands on, in the
            // sprite's own units. With -40 and a scale of 1.1, the middle must have a y 44 greater
            // than the corner of its place.
            EXPECT_NEAR(areaOf(picture).middle().y + item.Body[1] * scale, areaOf(place).corner.y, .1f);
            const Vec2 body = Vec2{item.Body[2], item.Body[3]} * scale;
            const bool fills = body.x > place.size().x - .1f || body.y > place.size().y - .1f;
            // The size is compared after scaling: at 1.1 a body of 64 becomes 70.4 and counts as a
            // morsel, one of 65 becomes 71.5 and must keep the common scale.
            if (!fills && std::max(body.x, body.y) > 71) EXPECT_NEAR(scale, 1.1f, .01f);
        }
}

// The stars and the price beside each other, or one of them alone.
TEST_F(Upgrades, WhatStandsOnATagStandsInItsMiddle) {
    // Written before open(), so that the map starts with it. The pan is at its last step, while
    // the plate can still be improved.
    SPrefs::SetString("TruckUpgrades_1", R"({"upgradesInfo":{"roti_pan":2,"roti_plate":0},"unlockedUpgrades":[]})");
    open({{"LastHighestLevelUnlocked", 9}});
    Node& board = Scenes::all().add("Board");
    for (float wide : {140.f, 173.f, 216.f})
        for (const char* thing : {"roti_pan", "roti_plate"}) {
            SCOPED_TRACE(thing + std::to_string(wide));
            UpgradeItemHandler& it = buildUpgradeTile(board, wide);
            it.Initialize(tile(thing).itemMaster, 0, 0);
            // Begins with the first star and grows only by parts that are active, so that a hidden
            // one doesn't shift the middle.
            Rect all = areaOf(it.stars[0]->node());
            for (const Node* part : {&it.stars[2]->node(), &it.tag->node()})
                if (part->active()) all = enclosing(all, areaOf(*part));
            const Rect card = areaOf(it.card->node());
            EXPECT_NEAR(all.middle().x, card.middle().x, 3);
            // Looking at the left side is enough: with the middles at most 3 apart, a left margin
            // above 6 leaves one above 0 on the right.
            EXPECT_GT(all.corner.x, card.corner.x + 6) << "on the golden rim";
        }
}

// A thing without an entry has the status -1. The first purchase brings it to 0 and the second to
// 1, each at a price asked anew.
TEST_F(Upgrades, AThingThatTheRecordLacksIsAddedToIt) {
    SPrefs::SetString("TruckUpgrades_1", R"({"upgradesInfo":{"roti_pan":2},"unlockedUpgrades":[]})");
    open({{"LastHighestLevelUnlocked", 9}, {"GameTotalCoins", 6000}});
    EXPECT_EQ(tile("roti_pan").buy({0, 0}), refused) << "it can't get any better";
    EXPECT_EQ(tile("roti").currentUpgradeStatus, -1);
    EXPECT_EQ(tile("roti").buy(tile("roti").price()), done);
    EXPECT_EQ(tile("roti").buy(tile("roti").price()), done);
    EXPECT_EQ(level("roti"), 1);
}

TEST_F(Upgrades, TheLeastImprovedThingIsSuggested) {
    // At level 2 the things at 0 are still locked, so the choice is among the three at 1, where
    // the plate wins the tie. From level 3 the machine is open, and its 0 beats them.
    SPrefs::SetString("TruckUpgrades_1",
                      R"({"upgradesInfo":{"roti_pan":2,"roti_plate":1,"roti":1,"yellow_chickpeas":1,"lassi_machine":0,
                      "lassi":0,"onion":0,"green_chickpeas":0,"red_chilli":0},"unlockedUpgrades":[]})");
    open({{"LastHighestLevelUnlocked", 2}});
    auto& suggestion = *UpgradeLevelPanelShortcut::instance;
    EXPECT_EQ(suggestion.upgradeItemHandler->GetItemId(), "roti_plate") << "the machine is still locked";
    SPrefs::SetInt("LastHighestLevelUnlocked", 3);
    // Makes the choice again, now with the new level.
    upgrades().ResetRecommendation();
    EXPECT_EQ(suggestion.upgradeItemHandler->GetItemId(), "lassi_machine");
}

TEST_F(Upgrades, WhatWasBoughtMakesRoomForTheNext) {
    open({{"LastHighestLevelUnlocked", 9}, {"GameTotalCoins", 6000}});
    auto& suggestion = *UpgradeLevelPanelShortcut::instance;
    int counted = 0;  // for the team's quest
    EventsStarterController::onGameEventTargetRaise.add([&](EventGoalTarget, int upgrades) { counted += upgrades; });
    suggestion.ShowPanel(true);
    // Holds on to the thing itself, because the suggestion moves on to another one after the
    // purchase.
    auto bought = suggestion.upgradeItemHandler;
    suggestion.UpgradeItem(bought->price());
    EXPECT_EQ(bought->currentUpgradeStatus, 1);
    EXPECT_EQ(counted, 1);
    suggestion.ShowPanel(true);  // the popup opens again before the panel has turned over
    EXPECT_FALSE(suggestion.upgradeItemHandler == bought);
}

// An outdated offer buys nothing and opens the upgrade panel instead. For a step of 200, 100 coins
// would mean an offer of 100 coins and 5 diamonds, but with 6000 coins the price is 200 coins and
// no diamonds.
TEST_F(Upgrades, APriceThatHasChangedIsShownFirst) {
    open({{"LastHighestLevelUnlocked", 9}, {"GameTotalCoins", 100}, {"GameTotalDiamonds", 90}});
    auto& pan = tile("roti_pan");
    UpgradePrice offered = pan.price();
    SPrefs::SetInt("GameTotalCoins", 6000);
    pan.UpgradeItem(offered);
    EXPECT_EQ(level("roti_pan"), 0);
    EXPECT_TRUE(upgrades().upgradePanelHandler->popOpenCloseAnim->isPopupOn);
}

TEST_F(Upgrades, TheSuggestionTakesTurnsWithAnAdvertisement) {
    open({{"LastHighestLevelUnlocked", 2}});
    auto& suggestion = *UpgradeLevelPanelShortcut::instance;
    // The panel decides whether to appear when ShowPanel(true) is called, so the level has to be
    // saved before that.
    auto shows = [&](int level) {
        SPrefs::SetInt("LastHighestLevelUnlocked", level);
        suggestion.ShowPanel(true);
        return suggestion.panel->activeSelf();
    };
    EXPECT_FALSE(shows(1));
    EXPECT_FALSE(shows(4));
    EXPECT_TRUE(shows(5)) << "it comes back after it was hidden";
    // Level 4 has just hidden the suggestion. Once advertisements are bought off, the same level
    // shows it.
    SPrefs::SetInt("NoAds_PurchasedKey", 1);
    EXPECT_TRUE(shows(4));
    suggestion.ShowPanel(false);
    EXPECT_FALSE(suggestion.panel->activeSelf());
}

TEST_F(Upgrades, TheHatBouncesOnTheSuggestion) {
    open({{"LastHighestLevelUnlocked", 9}, {"GameTotalCoins", 6000}});
    NewLevelPanel::instance->InitAndOpenPanel({NewLevelPanel::Default, ButtonState::Unlocked, 9, 1, 2});
    step(60);
    const Node& hat = *UpgradeLevelPanelShortcut::instance->panel->find("Advice")->find("Recommended");
    // Both start at the resting height 0, so the hat must really move to either side to reach the
    // expected values.
    float lowest = 0, highest = 0;
    // The 120 steps have to cover both ends of the bounce, or one of the extremes is missed.
    for (int i = 0; i < 120; ++i, step()) {
        lowest = std::min(lowest, hat.position().y);
        highest = std::max(highest, hat.position().y);
    }
    EXPECT_NEAR(lowest, -5, .1f);
    EXPECT_NEAR(highest, 5, .1f);
}

TEST_F(Upgrades, WhatWasUnlockedIsShownOnce) {
    open({{"LastHighestLevelUnlocked", 7}});
    upgrades().ChangeToUpgradeScene();
    upgrades().OnUpgradeSceneLoadComplete();
    // The panel can't be left while the unlocking is being shown. The locked box has faded after
    // 60 steps, and 40 more end the whole animation.
    EXPECT_FALSE(upgrades()._CanExitUpgradePanel());
    step(60);
    EXPECT_EQ(*alphaOf(*tile("onion").lockedBox), 0) << "the thing comes out of it";
    step(40);
    EXPECT_TRUE(upgrades()._CanExitUpgradePanel());
    EXPECT_TRUE(GameDataSave::instance->IsUpgradeUnlocked(1, "onion"));
    EXPECT_FALSE(GameDataSave::instance->IsUpgradeUnlocked(1, "red_chilli"));
    // The same restaurant is set up again: the onion is now in the record, so its animation must
    // not be due a second time.
    upgrades().InitializeUpgrades(1, true);
    EXPECT_FALSE(tile("onion").isValidForUnlockAnimation);
    upgrades().InitializeUpgrades(2, false);
    upgrades().OnUpgradeSceneLoadComplete();
    EXPECT_FALSE(GameDataSave::instance->IsUpgradeUnlocked(2, "onion")) << "each restaurant has its own things";
}

TEST_F(Upgrades, TheMarkCallsForWhatCanBePaid) {
    open({{"LastHighestLevelUnlocked", 8}, {"GameTotalCoins", 100}, {"GameTotalDiamonds", 5}});
    auto& notice = *ItsTimeToUpgradeNotify::instance;
    // The check sets the mark, so it has to run before the mark is read.
    auto calls = [&] {
        notice.CheckForUpgradeNotity();
        return notice.AnimateObject->activeSelf();
    };
    EXPECT_TRUE(calls()) << "100 coins and 5 diamonds make 200";
    // Written straight into the record, so the step counts as bought while coins and diamonds stay
    // as they were.
    GameDataSave::instance->GetUpgradeData(1)->upgradesInfo["roti"] = 1;
    EXPECT_FALSE(calls()) << "that step is bought";
    // Put back, so that only the lost diamond makes the difference: 100 coins and 4 diamonds are
    // worth 180, short of the 200 needed.
    GameDataSave::instance->GetUpgradeData(1)->upgradesInfo["roti"] = 0;
    SPrefs::SetInt("GameTotalDiamonds", 4);
    EXPECT_FALSE(calls());
}
