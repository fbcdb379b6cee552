/*
 * Sets off the different ways of showing rewards with fixed or repeated contents. The functions
 * don't build on each other: they hand their work to the controller, popup or panel they are
 * given, and Test_RewardsGive() also needs RewardSpriteController::instance to be set. TestMove()
 * shares a static list of tickets with the controller.
 */
#include "shell/spare/reward_trials.h"

#include <utility>

#include "platform/scene/clip.h"
#include "shell/spare/calls.h"

static constexpr const char* title = "Mystery Box";

void TestButton(RewardSpriteController& all, RewardBoxType testRewardboxType, int testTotalReward, bool testIsWatchAd) {
    GenerateRandomRewardBox(all, testRewardboxType, testTotalReward, {}, giftType::Dice, testIsWatchAd, title, false);
}

void Test_RewardsGive(CommonPopUpOpener& popups, ICommonPopUp& levelPanel) {
    const std::vector<RewardDataType> rewards{
        {RewardType::Coin, 10}, {RewardType::InstaCook, 1}, {RewardType::NoBurn, 1}};
    for (int times = 0; times < 2; ++times)
        RewardSpriteController::instance->GenerateSpecifieRewardsList(RewardBoxType::Common, rewards, true, {}, false,
                                                                      "Flower Event Rewards!");
    popups.AddPopUpInOpenQueue(levelPanel);
}

void TestMove(RewardSpriteController& all) {
    using enum RewardType;
    auto& tickets = RewardSpriteController::TickeAmountTest;
    // Tickets that already wait are used as they are; the kinds below are added only when there
    // are none.
    if (tickets.empty())
        for (RewardType kind : {BronzeCard, CookPassStar, Spring, GrossaryFood1, _4xComboTarget, Key, CustomerTarget,
                                CookingHarvestTarget})
            RewardSpriteController::AddTicket(kind);
    // Empties the shared list while passing its tickets on, so the next press doesn't move the
    // same ones again.
    all.TickMove(std::exchange(tickets, {}), [] {});
}

void TestOpen(RedChestGifter& popup, RewardBoxType look) {
    // The ad flag follows from whether the popup has its ad button, and the header is the fixed
    // title, whatever was shown before.
    RewardHandOut again{.rewardBoxType = look,
                        .rewards = popup.CollectedRewardsList,
                        .IsClaimWithWatchAd = bool(popup.ClaimWithAdAmountButton),
                        .RewardHeader = title};
    popup.SetAccordingRewardSpriteController(std::make_shared<RewardHandOut>(std::move(again)));
}

void PlayChefDeliveryBoxAnimation(RedChestGifter& popup) {
    // An empty name means that there is no state to repeat, so nothing is played.
    if (const std::string last = popup.box->state(); !last.empty()) popup.box->play(last, 0);
}

void STartTest(SideDiamondCoinPanel& panel) {
    panel.CoinDiamondMove(panel.CoinsAddPos->worldPosition(), {}, CoinDiamondMoveEnum::CoinMoveEffect);
}

// The Ref is taken by value because a coroutine keeps its parameters across the wait; a reference
// could outlive the caller's variable.
Routine WaitForCloseHeartTab(Ref<SideDiamondCoinPanel> panel) {
    panel->UpdateHeartText();
    co_await realSeconds(.3f);
    panel->CloseHeartTab();
}
