/*
 * Makes a button that pays a reward from the shop data's coinsForAd entry for watching an
 * advertisement. A click runs WatchAds, which gives watchAd the payout as its callback. The list
 * is read once when the button starts, to hide it or to set its words, and again when the payout
 * is due, so the component keeps no state of its own.
 */
#include "shop/prompts/coins_for_ad.h"

#include "core/services/utilities.h"
#include "core/state/reward_lists.h"
#include "core/telemetry/ads.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/rewards/claim.h"
#include "shop/parts.h"

static std::vector<RewardDataType> GetRewardEntryForWatchAds() {
    std::vector<RewardDataType> rewards;
    readShopData("shop", "coinsForAd", [&](const Json& amounts) { rewards = readRewards(amounts); });
    return rewards;
}

void WatchAdForCoinBtn::onStart() {
    const auto rewards = GetRewardEntryForWatchAds();
    // The empty list has to be caught before front() is called on it, and a button hidden here
    // can't be clicked to start a payout.
    if (!offersAds() || rewards.empty()) return node().setActive(false);
    setButtonWords(node().need<Button>(), "+" + std::to_string(rewards.front().Amount));
}

void WatchAdForCoinBtn::WatchAds() {
    watchAd(*this, WatchAdTypes::UpgradeCoinWatchAd, [this] { GiveAdWatchReward(); });
}

void WatchAdForCoinBtn::GiveAdWatchReward() {
    const auto rewards = GetRewardEntryForWatchAds();
    // Pays the first entry, the same one whose amount the button shows.
    claim(*this, {.name = Claim::eachTime,
                  .rewards = {rewards.front()},
                  .header = "Watch Ad Coins!",
                  .granted = GameUtilities::GetDataEntryDateString(),
                  .everyClock = true,
                  .shown = [] {
                      if (auto& side = SideDiamondCoinPanel::instance) side->ForcedCloseSideStorage();
                  }});
    TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::UpgradeCoinWatchAd, rewards);
}

Node& addCoinsForAdButton(Node& parent, Vec2 at) {
    // The blank is a placeholder until onStart writes the amount.
    Button& button = addButton(parent, " ", "purple", at, {176, 62}, "film");
    button.node().name = "AdForCoins";
    addIcon(button.node(), "coin", {84, 4}, 42);
    button.clicked.add([&offer = button.node().attach<WatchAdForCoinBtn>()] { offer.WatchAds(); });
    return button.node();
}
