/*
 * Offers a fixed sum of coins or diamonds for an advertisement, through one shared base and three
 * panels that differ in their offer and text. addView puts WatchAds behind the button; a film that
 * earns its reward leads to GiveAdWatchReward, which pays, closes the panel once the reward is
 * shown and registers the advertisement. Two listeners tie the offer of ten diamonds to the shop:
 * one reports the shop barred while the offer is shown, the other opens the offer when the player
 * leaves.
 */
#include "rewards/free/watch_ad_panels.h"

#include "core/services/utilities.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
#include "core/text_sound/localised_text.h"
#include "shell/rewards/widgets.h"
#include "shop/shop_panel.h"

void WatchAdOffer::WatchAds() {
    watchAd(
        *this, offer_.placement, [this] { GiveAdWatchReward(); },
        [self = Ref(this)](bool starts) {
            // The Ref is tested because the panel may be gone when the answer comes. Only
            // SortOnDiamondsPanel acts on it, by closing; the other two stay open for another try.
            if (self && !starts) self->adDidNotStart();
        });
}

void WatchAdOffer::GiveAdWatchReward() {
    pay({.name = Claim::eachTime,
         .rewards = {offer_.reward},
         .header = offer_.header,
         .granted = GameUtilities::GetDataEntryDateString(),
         .everyClock = true,
         .shown = [this] { close(); }});
    TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(offer_.placement, Rewards{offer_.reward});
}

// ------------------------------------------------------------------ The three. They also come to players who have
// plenty.

ShortOnCoinsControlls::ShortOnCoinsControlls()
    : Single({{RewardType::Coin, 200}, WatchAdTypes::SortOnCoins, "Free Coins!", "art/ui/packs/coins_3"}) {}
// {0} stays in the text for addView to fill: with this offer of 200 it reads "get 200 Coins for
// free".
std::string ShortOnCoinsControlls::description() const {
    return words("Watch A Recommended ad to get {0} Coins for free");
}

SortOnDiamondsPanel::SortOnDiamondsPanel()
    : Single({{RewardType::Diamond, 10}, WatchAdTypes::SortOnDiamonds, "Free Diamonds!", "art/ui/packs/diamonds_3"}) {}
std::string SortOnDiamondsPanel::description() const {
    return words("Watch a Recommended ad to get {0} Diamonds for Free");
}

WatchAdMainPanel::WatchAdMainPanel()
    : Single({{RewardType::Diamond, 3}, WatchAdTypes::DiamondAds, "Free Diamonds!", "art/ui/packs/diamonds_1"}) {}
std::string WatchAdMainPanel::description() const {
    return words("Watch a Recommended ad to get {0} Diamonds for Free");
}

// ------------------------------------------------------------------ The look

void WatchAdOffer::addView(Node& screen) {
    const std::string amount = std::to_string(offer_.reward.Amount);
    Node& body = addBody(screen, words(offer_.header), "purple", {560, 430});
    addRays(body, {0, 66}, 330);
    addPicture(body, "art/rewards/television", {0, 70}, {200, 200});
    addAmount(addPicture(body, offer_.picture, {-16, 78}, {76, 76}).node(), amount);
    // description() is virtual, so it is asked here and not in the base constructor, where the
    // derived panel doesn't exist yet.
    addLabel(body, withValues(description(), {amount}), style::body(24), {0, -84}, {470, 70});
    addAction(body, "WatchAd", words("Free"), "purple", {0, -181}, {248, 80}, [this](Button&) { WatchAds(); }, "film");
}

static const TemplateDefinition panels{"Rewards/WatchAdPanels", [](Node& node) {
                                           node.add("ShortOnCoins").attach<ShortOnCoinsControlls>();
                                           node.add("ShortOnDiamonds").attach<SortOnDiamondsPanel>();
                                           node.add("FreeDiamonds").attach<WatchAdMainPanel>();
                                       }};

// ------------------------------------------------------------------ Beside the shop

static const Listening bar = PurchasePanelController::isBarred.add([](bool& barred) {
    auto& offer = SortOnDiamondsPanel::instance;
    // |= can add a bar but not lift one, so a bar set by another listener survives while this
    // offer is hidden.
    barred |= offer && offer->isShown();
});

// Who leaves the shop on the map is offered diamonds for an advertisement.
static const Listening left = PurchasePanelController::onLeft.add([] {
    auto& offer = SortOnDiamondsPanel::instance;
    auto& ads = AdsProvider::Instance;
    // Asks before opening, so the player isn't shown an offer with no film ready; during a lesson
    // nothing opens either.
    if (!offer || UnderWay::lesson || !ads || !ads->IsRewardedVideoAdReady()) return;
    if (Scenes::current() == "LevelScene") offer->OpenSortOnDiamondsPanel();
});
