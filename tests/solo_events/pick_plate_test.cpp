/*
 * Plays runs of the plate event through its buttons and checks what remains in the preferences,
 * the purse and the basket. The fixture starts a free run; pick() then looks among the
 * controller's dishes for a good or a spoiled one, taps its plate and waits until the controller
 * is no longer busy, so that picks can follow one another. The saved key PickPlateBasket tells
 * whether the basket is stored at that moment.
 */
#include "solo_events/pick_plate/pick_plate.h"

#include "core/save/secure_store.h"
#include "core/state/under_way.h"
#include "devtools/script/event_days.h"
#include "rewards/rewards_fixture.h"
#include "solo_events/pick_plate/plate_popups.h"
#include "support/advertisements.h"

namespace {

struct PickPlate : RewardsMap {
    PickPlate() {
        // Noon of the last day: the next midnight also ends the event.
        setClock(dayOfEvent("PickPlate", "last") + TimeSpan::hours(12));
        open({{"GameTotalDiamonds", 60}});
        button("PickPlate").click();
        button("PlateFree").click();
    }
    static PickPlateEvent_PlayAreaController& table() { return *PickPlateEvent_PlayAreaController::instance; }
    static void pick(bool spoiled) {
        auto wanted = [=](auto& dish) { return (dish.rewardType == RewardType::BadFood) == spoiled; };
        // Plates count from 1. If no dish fits, find_if returns the end, so four dishes give 5 and
        // the check below stops the pick.
        const int plate = int(std::ranges::find_if(table().onPlates, wanted) - table().onPlates.begin()) + 1;
        ASSERT_LE(plate, 4);
        table().OpenPlateClick(plate);
        // Taps the neighbour; plate 4 wraps round to 4 % 4 + 1 = 1.
        table().OpenPlateClick(plate % 4 + 1);  // too late
        step();
        for (auto& closed : table().view.plates) EXPECT_EQ(closed.tile->need<Group>().alpha, 0) << "it peeks out";
        finishShow();
    }
    static void finishShow() {
        for (int frame = 0; frame < 300 && table().isBusy(); ++frame) step();
    }
    static bool isBasketSaved() { return SPrefs::HasKey("PickPlateBasket"); }
};

}  // namespace

TEST_F(PickPlate, GoingOnCostsMoreEachTimeAndGivingUpLosesTheBasket) {
    pick(false);
    EXPECT_EQ(PlateBasket::rewards().size(), 1u);
    // The first price is 20 and the second 35: 60 - 20 = 40, then 40 - 35 = 5.
    for (int left : {40, 5}) {
        while (table().LevelIncCounter % 5 == 0) pick(false);
        pick(true);
        EXPECT_FALSE(isBasketSaved()) << "closing the game is no way round a spoiled dish";
        button("PlatePlayOn").click();
        EXPECT_EQ(saved("GameTotalDiamonds"), left);
        // Checked before finishShow(): paying stores the basket at once, not when the show ends.
        EXPECT_TRUE(isBasketSaved());
        finishShow();
        pick(false);
    }
    pick(true);
    button("PlatePlayOn").click();
    // The 5 left don't cover a third time, so nothing is taken and giving up is still open.
    EXPECT_EQ(saved("GameTotalDiamonds"), 5);
    button("PlateGiveUp").click();
    EXPECT_TRUE(PlateBasket::rewards().empty());
    EXPECT_FALSE(table().IsPickPlateRunning);
}

TEST_F(PickPlate, ARunOverMidnightLeavesTheNewDaysFreeOne) {
    EXPECT_FALSE(PickPlateEventFreePlayController::IsFreePlay());
    // One minute past the next midnight, while the run begun at noon is still going.
    setClock(DateTime::device().date() + TimeSpan::minutes(24 * 60 + 1));
    pick(false);
    EXPECT_TRUE(PickPlateEventFreePlayController::IsFreePlay());
}

TEST_F(PickPlate, AnAdvertisementHelpsOnceARun) {
    startAdvertisements();
    pick(false);
    pick(true);
    wait(.5f);
    picture("pick_plate_spoiled");
    button("PlateWatchAd").click();
    // The spoiled dish took the key away; it must return while the film is still under way, before
    // its reward is awaited.
    for (int frame = 0; frame < 600 && !SPrefs::HasKey(PlateBasket::key); ++frame) step();
    EXPECT_TRUE(UnderWay::film) << "the film says whose the basket is: by then it is safe";
    watchAdvertisement();
    wait(1.5f);
    EXPECT_EQ(table().LevelIncCounter, 3);
    pick(false);
    pick(true);
    EXPECT_FALSE(Scenes::find("PlateWatchAd"));
    // The film counts as the first way on, so diamonds now start at the second price, 35 instead
    // of 20.
    EXPECT_EQ(PickPlateEvent_GameOverController::instance->DiamondCount(), 35);
}

TEST_F(PickPlate, ASlipOfTheFingerLosesNoBasket) {
    auto slip = [] {
        wait(1);
        Input::pressBack();
        wait(1);
    };
    pick(false);
    pick(true);
    // Back must leave the spoiled dish's popup usable, since the next line still needs its button.
    slip();
    button("PlatePlayOn").click();
    finishShow();
    slip();
    button("PlateClaimAndExit").click();
    EXPECT_TRUE(isBasketSaved());
    slip();
    EXPECT_FALSE(Scenes::find("PlateClaim"));
    EXPECT_FALSE(isBasketSaved());
}

TEST_F(PickPlate, AListedLevelSpoilsTheFirstPlateThatIsTapped) {
    // The first pick moves the counter onto the listed level. The second taps a plate that holds a
    // good dish, and it is spoiled all the same.
    table().LevelIncCounter = PickPlateRules::get().badFoodCounter.front() - 1;
    pick(false);
    pick(false);
    EXPECT_TRUE(Scenes::find("PlateGiveUp"));
}

TEST_F(PickPlate, TheLastLevelIsABigWinThatWaitsOutAWrongClock) {
    table().LevelIncCounter = 40;
    table().onPlates.assign(4, {RewardType::Coin, 77});
    pick(false);
    const int coins = saved("GameTotalCoins");
    Device::steer("time manual");
    button("PlateClaim").click();
    EXPECT_TRUE(isBasketSaved());
    Device::steer("time automatic");
    wait(1);
    PickPlateEventStartCheck::instance->openEvent();
    // Both clicks go to the same button, yet the 77 coins are paid once.
    Button& claim = button("PlateClaim");
    claim.click();
    claim.click();
    EXPECT_EQ(saved("GameTotalCoins"), coins + 77);
    EXPECT_FALSE(isBasketSaved());
}

TEST_F(PickPlate, AfterTheEventsEndThereIsOnlyTheWayOut) {
    EXPECT_FALSE(PickPlateEventFreePlayController::IsFreePlay());
    passDays(1);
    EXPECT_TRUE(PickPlateEventFreePlayController::IsFreePlay());
    wait(2);
    pick(false);
    const auto basket = PlateBasket::rewards();
    pick(false);
    // The first pick after the end still plays, but a further one adds nothing.
    EXPECT_EQ(PlateBasket::rewards(), basket);
    EXPECT_TRUE(Scenes::find("PlateClaimAndExit"));
}
