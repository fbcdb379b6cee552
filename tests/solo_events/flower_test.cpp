/*
 * Tests the flower event, which opening the map switches off. The tests therefore place the event
 * by hand and set its running flag again afterwards where they need it. From there they follow
 * flowers from a won level into the saved total, then through the gifts to the end of a cycle,
 * where the saved state is cleared.
 */
#include "solo_events/flower/flower.h"

#include "core/services/tester_mode.h"
#include "platform/ui/input.h"
#include "rewards/rewards_fixture.h"

namespace {

// The flag is set before the map opens, so the first test can show that opening takes it away. Any
// test that needs a running event must set it again after that.
struct Flower : RewardsMap {
    static constexpr const char* flag = "IsCurretlyRunningEventFlower";
    Flower() {
        SPrefs::SetString(flag, "Yes");
        open();
    }
    // As the map would, if the event were ever available.
    static FlowerEvent& place() {
        copyTemplate(FlowerEventStartCheck::instance->ResourcePath);
        step(2);
        return *FlowerEvent::instance;
    }
};

}  // namespace

TEST_F(Flower, ItIsDormant) {
    EXPECT_NE(SPrefs::GetString(flag), "Yes");
    EXPECT_FALSE(FlowerEvent::instance);
    EXPECT_FALSE(Scenes::find("FlowerEvent"));
    FlowerEvent& garden = place();
    garden.OpenFlowerEventPanel();
    EXPECT_FALSE(garden.startPanel->IsOpen() || garden.mainPanel->IsOpen());
}

TEST_F(Flower, ALevelCountsOnlyWhileItRunsAndFromTheSecondRestaurantOn) {
    struct Case {
        const char* running;
        int restaurant;
        bool counts;
    };
    put({{"TotalFlowersInDB", 4}});
    // The helper has to be missing in the first two cases: once the event is off, once the
    // restaurant is too early. The counting case comes last, because its helper is used below.
    for (auto [running, restaurant, counts] : {Case{"No", 2, false}, {"Yes", 1, false}, {"Yes", 2, true}}) {
        SPrefs::SetString(flag, running);
        AlwaysAliveScript::instance->SetCurrentTruckIndex(restaurant);
        FlowerEventHelper::addTo(Scenes::root().add("Level"));
        ASSERT_EQ(bool(FlowerEventHelper::instance), counts);
    }
    // A served guest adds a flower that is banked with the finished level: 4 + 1 = 5.
    FlowerEventHelper::instance->FlowerCustomerServed();
    FlowerEventHelper::instance->GameCompleted();
    EXPECT_EQ(saved("TotalFlowersInDB"), 5);
}

TEST_F(Flower, GiftsComeInTurnAndTheFifthEndsTheCycle) {
    FlowerEvent& garden = place();
    SPrefs::SetString(flag, "Yes");
    // Gifts 0 to 3 are marked as collected, so the fifth, number 4, is the only one due.
    put({{"TotalFlowersInDB", 90}, {"IdleStateOfFlowerPlant", 3}});
    for (int gift = 0; gift < 4; ++gift) SPrefs::SetInt("IsFlowerGiftCollected" + std::to_string(gift), 1);
    garden.OpenFlowerEventPanel();
    wait(1);
    picture("flower_greeting");
    button("FlowerStart").click();
    wait(1.5f);
    picture("flower");

    const int coins = saved("GameTotalCoins");
    // Gift 3 was taken before and pays nothing. The first 4 pays 800 and ends the cycle, so the
    // second 4 finds nothing to pay.
    for (int gift : {3, 4, 4}) garden.CollectGift(gift);
    EXPECT_EQ(saved("GameTotalCoins"), coins + 800);
    for (const char* key : {"TotalFlowersInDB", "IsFlowerGiftCollected4", "IdleStateOfFlowerPlant"})
        EXPECT_FALSE(SPrefs::HasKey(key)) << key;
    EXPECT_FALSE(FlowerEvent::isRunning());
    // The last gift plays on to the watering, after which the panel closes without a tap and gives
    // input back.
    wait(1.2f);
    picture("flower_watering");
    wait(1.65f);
    EXPECT_FALSE(garden.mainPanel->IsOpen());
    EXPECT_TRUE(Input::enabled());
}

TEST_F(Flower, ATesterAddsFlowersAndPlaysThePlant) {
    FlowerEvent& garden = place();
    SPrefs::SetString(flag, "Yes");
    SPrefs::SetString("FlowerEventStart", "Done");
    // The tester's buttons are asked for while the panel opens. Both switches are static, so they
    // are turned off right after it, or they would reach into other tests.
    CheckQOR_STORE::hasTesterTools = CheckQOR_STORE::IsPassCodeVerified = true;
    garden.OpenFlowerEventPanel();
    CheckQOR_STORE::hasTesterTools = CheckQOR_STORE::IsPassCodeVerified = false;
    wait(1);
    // Errors are compared with the count before the clicks, as earlier steps may have logged some.
    const int errors = errorsLogged();
    button("Tester_plus").click();
    wait(1);
    button("Tester_flower").click();
    wait(3);
    EXPECT_EQ(saved("TotalFlowersInDB"), 5);
    EXPECT_EQ(errorsLogged(), errors);
}
