// How testers could try out the ways on which rewards are shown, each with one press. There are no such buttons.
#pragma once
#include "core/state/reward.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/popup.h"
#include "shell/popups/popup_stack.h"
#include "shell/rewards/reward_chest.h"
#include "shell/rewards/reward_pipeline.h"

void TestButton(RewardSpriteController& all, RewardBoxType testRewardboxType = RewardBoxType::Common,
                int testTotalReward = 4, bool testIsWatchAd = true);
void Test_RewardsGive(CommonPopUpOpener& popups, ICommonPopUp& levelPanel);  // two hand-outs, and a panel after them
void TestMove(RewardSpriteController& all);                                  // event items, to their events

// --- The popup with the box
void TestOpen(RedChestGifter& popup, RewardBoxType look);  // with what it has shown last, which isn't paid again
void PlayChefDeliveryBoxAnimation(RedChestGifter& popup);  // the box does once more what it has done last

// --- The balances at the screen's edge
void STartTest(SideDiamondCoinPanel& panel);  // a coin flies to the middle
Routine WaitForCloseHeartTab(Ref<SideDiamondCoinPanel> panel);
