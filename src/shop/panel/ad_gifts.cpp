// The cards on the shop's gift tab that give a little for an advertisement, as often as the player likes.
#include "core/enum_names.h"
#include "core/telemetry/ads.h"
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_catalogue.h"
#include "shop/ads_provider.h"
#include "shop/panel/rows.h"
#include "shop/shop_panel.h"

namespace {

struct AdGift {
    WatchAdTypes placement;
    RewardDataType reward;
    const char* picture;
};
// These live as long as the program, which is why OfferPanelScript can keep a plain reference to
// its gift. A new entry gets its card without further code.
constexpr AdGift gifts[] = {
    {WatchAdTypes::OfferPanelDiamondsReward, {RewardType::Diamond, 5}, "art/ui/packs/diamonds_1"},
    {WatchAdTypes::OfferPanelCoinsReward, {RewardType::Coin, 100}, "art/ui/packs/coins_2"},
    {WatchAdTypes::OfferPanelMagicBoosterReward, {RewardType::MagicBooster, 1}, "art/ui/boosters/magic_dish"}};

// On the button of one card.
class OfferPanelScript : public Component, public IAdRewardProvider {
  public:
    explicit OfferPanelScript(const AdGift& gift) : gift_(gift) {}
    void WatchAds() override {
        // The gift is paid only from this callback, not when the button is pressed.
        watchAd(*this, gift_.placement, [this] { GiveAdWatchReward(); });
    }
    void GiveAdWatchReward() override {
        // With eachTime as its name the claim isn't bound to a day or to one payment, unlike the
        // VIP pass's, whose name carries the date.
        claim(*this, {.name = Claim::eachTime,
                      .rewards = {gift_.reward},
                      .header = std::string(nameOf(gift_.placement)),
                      .everyClock = true,
                      .flyFrom = node()});
        TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(gift_.placement, std::vector{gift_.reward});
    }

  private:
    const AdGift& gift_;
};

}  // namespace

void addAdGifts(Node& row) {
    // Without advertisements the row gets no cards at all, rather than buttons that lead nowhere.
    if (!offersAds()) return;
    for (const AdGift& gift : gifts) {
        const RewardType type = gift.reward.rewardType;
        Node& card = addShopCard(row, "Ad gift", words(RewardSpritesData::get().GetRewardName(type)), 184);
        addShowpiece(card, gift.picture, {0, 38}, 112);
        addLabel(card, "+" + std::to_string(gift.reward.Amount), style::amount(32), {0, -48}, {140, 42});
        Button& button = addButton(card, words("Free"), "purple", {0, shopButtonY}, {160, 62}, "film");
        button.node().name = "AdFor" + std::string(nameOf(type));
        // Holds the component by reference. It sits on the button's own node and so goes when the
        // button does; attached elsewhere, it could be gone before a press.
        button.clicked.add([&offer = button.node().attach<OfferPanelScript>(gift)] { offer.WatchAds(); });
    }
}
