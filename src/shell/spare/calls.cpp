/*
 * Helpers that work from outside on popups, rewards, tips and screen measures which other classes
 * own. Most are free functions that get the object as an argument and change or read its public
 * fields directly. Those for rewards either fill in a request for handOut or book amounts through
 * RewardSpriteController::Bank.
 */
#include "shell/spare/calls.h"

#include "core/services/network.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/state/wanted.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/doors/device.h"
#include "platform/log.h"
#include "shell/notices/toast.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/spare/screen_fitting.h"

void RemoveRayCast(Node& top) {
    for (auto* graphic : top.allBelow<Graphic>(true)) graphic->catchesTouch = false;
}

void CloseAllRemaingPopup(OpenPopupContainer& open, const Node* kept) {
    // Goes over a copy, since a close event may change QueList while the loop runs. The kept popup
    // is not closed and keeps its entry; popups without a close event are just dropped from the
    // list below.
    for (auto& popup : std::vector(open.QueList))
        if (auto close = popup && popup != kept ? backCloseEvent(*popup) : nullptr) close();
    std::erase_if(open.QueList, [&](auto& popup) { return popup != kept; });
}

void ShowAnyOffer() { Wanted::starterPack(); }

void DebugList(const CommonPopUpOpener& popups) {
    const std::string line(33, '-');
    logInfo(line);
    for (auto& popup : popups.popUpQueues) logInfo("> " + (popup ? popup->node().name : "none"));
    logInfo(line);
}
void DebugRewardOpen(const CommonPopUpOpener& popups) {
    logInfo("-- " + std::to_string(popups.rewardGivePopUpQueues.size()));
}

// Both must hold: the device reports a network, while isOffline() still says otherwise. With no
// network at all this is false.
bool IsSlowInternet() { return Device::online() && isOffline(); }
void ShowToast() { showToast("Please Check Your Internet Connection!!"); }

Routine PausingLowRamPanel::WaitForPause() {
    isRunnig = true;
    co_await realSeconds(2);
    isRunnig = false;
}

void PlayHeartCollect(TopPanelObjects& bar) {
    // Particles and sound don't depend on HeartTab; only the pulse below needs it. That pulse
    // takes .1 + .15 + .1 + .15 = .5 seconds and ends at scale 1.
    if (bar.heartParticles) bar.heartParticles->play();
    playEffect(&SoundManager::UI_OJECT_ADD_SPARKLE);
    if (!bar.HeartTab) return;
    tween::stopAll(*bar.HeartTab);
    sequence()
        .append(tween::scale(*bar.HeartTab, .9f, .1f))
        .append(tween::scale(*bar.HeartTab, 1.2f, .15f))
        .append(tween::scale(*bar.HeartTab, .95f, .1f))
        .append(tween::scale(*bar.HeartTab, 1, .15f))
        .real();
}

void InfiniteHeartMove(SideDiamondCoinPanel& panel, Vec2 initialPos, int amount, std::function<void()> collectCall,
                       bool setPlayerPrefs) {
    // Banked before the flight starts, so the amount doesn't hang on the animation reaching its
    // end. With setPlayerPrefs false nothing is banked here.
    if (setPlayerPrefs) RewardSpriteController::Bank(RewardType::InfiniteHeartTime, amount);
    panel.BoosterMove(RewardType::InfiniteHeartTime, amount, initialPos, std::move(collectCall), false);
}

int EventGetGiftCollected(const RewardSpriteController& all, RewardType type) {
    // Only the first entry of the type counts: entries of 5 and 3 give 5, not 8. A type that isn't
    // in the list gives 0.
    auto found = std::ranges::find(all.CollectedRewardsList, type, &RewardDataType::rewardType);
    return found == all.CollectedRewardsList.end() ? 0 : found->Amount;
}
void GenerateSpecificReward(RewardSpriteController& all, RewardBoxType box, RewardDataType reward,
                            bool hasSetValuesInPlayerPrefs, std::function<void(bool)> collected,
                            bool IsClaimWithWatchAd, const std::string& RewardHeader, bool,
                            const std::string& RewardGrantedString) {
    // The reward came by value, so fixing its amount here leaves the caller's copy as it was.
    reward.Amount = reward._Amount();
    all.handOut({.rewardBoxType = box,
                 .rewards = {reward},
                 .hasSetInplayerPrefs = hasSetValuesInPlayerPrefs,
                 .collected = std::move(collected),
                 .IsClaimWithWatchAd = IsClaimWithWatchAd,
                 .RewardHeader = RewardHeader,
                 .RewardGrantedString = RewardGrantedString});
}

void GenerateRandomRewardBox(RewardSpriteController& all, RewardBoxType box, int count,
                             std::function<void(bool)> collected, giftType gift, bool IsClaimWithWatchAd,
                             const std::string& RewardHeader, bool IsWelcomeBackReward) {
    all.handOut({.rewardBoxType = box,
                 .rewards = all.GetRandomRewardItems(count == 4 ? 3 : count, gift),
                 .hasSetInplayerPrefs = true,
                 .collected = std::move(collected),
                 .IsClaimWithWatchAd = IsClaimWithWatchAd,
                 .RewardHeader = RewardHeader,
                 .IsWelcomeBackReward = IsWelcomeBackReward});
}

void SetRewardInPlayerPrefs(RewardSpriteController& all) {
    // The list is emptied before anything is banked, so a second call can't bank the same rewards
    // again. UpdateValues follows once, after all amounts are in.
    for (auto& reward : std::exchange(all.CollectedRewardsList, {}))
        RewardSpriteController::Bank(reward.rewardType, reward.Amount);
    RewardSpriteController::UpdateValues();
}

int GetRewardItemIndex(const RewardSpritesData& all, RewardType type) {
    auto entry = std::ranges::find(all.RewardSprites, type, &GivenRewardNew::rewardType);
    // A missing type gives 0, the same as the first entry, so a caller can't tell the two apart.
    return entry == all.RewardSprites.end() ? 0 : int(entry - all.RewardSprites.begin());
}

std::string GetTip(const LoadingScreenTipsManager& all) {
    std::vector<std::string> known;
    for (const TipsClass& tips : all.tipsClass)
        for (const TipsShowCon& condition : tips.cons)
            if (condition.level < highestLevel())
                known.insert(known.end(), condition.tips.begin(), condition.tips.end());
    return words(GameUtilities::GetRandomElement(known));
}

void ResetDefault(TabTBLRHideShowAnimation& panel) {
    // A slide still under way would carry the panel off again after its position is set.
    tween::stopAll(panel.node());
    panel.node().setPosition(panel.defaultPos);
    panel.isHidden = false;
}

float GetScreenWidth() { return GetScreenHeight() * Screen::aspect(); }
float GetOrthographicSizeWidth(const BaseScreenDetails& screen) {
    // The half height at which the design's width just fits: a width of 10 at an aspect of .5
    // gives 10, for a view 20 high and 10 wide.
    return screen.desiredSize.x / (2 * Screen::aspect());
}
bool IsRatioNormalized(const BaseScreenDetails& screen) {
    // A design of 9 by 16 has .5625, so a screen with an aspect of .45 gives true and one of .75
    // gives false.
    return screen.desiredSize.x / screen.desiredSize.y > Screen::aspect();
}
