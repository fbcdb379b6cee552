// The look of the VIP pass: the three kinds at the left, and beside them what the chosen one gives at once and each
// day.
#include "shop/offers/vip_popup.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/popups/info_popups.h"
#include "shell/rewards/reward_card.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "shop/offers/no_ads.h"
#include "shop/offers/starter_packs.h"
#include "shop/purchases.h"

// Puts two frames side by side around x. The large popup passes 108, which places them at -88 and
// 232 and leaves the left side to the tabs at -322; the small one has no tabs and passes 0.
static void addBenefits(Node& panel, const VIPOfferData& kind, float x) {
    Node& atOnce = addFrame(panel, "card_gold", {x - 196, 36}, {236, 300});
    addShowpiece(atOnce, kind.picture, {0, 46}, 150);
    addLabel(atOnce, words("Right away"), style::body(22), {0, -62}, {210, 30});
    const auto goods = goodsOf(kind.product);
    addIcon(atOnce, "diamonds", {-50, -108}, 56);
    // Shows the amount of the first of the product's goods next to the diamond icon, so a pass's
    // product must list its diamonds first. Without goods the label stays empty.
    addLabel(atOnce, goods.empty() ? "" : std::to_string(goods.front().Amount), style::amount(40), {30, -108},
             {110, 52});

    Node& daily = addFrame(panel, "card_cream", {x + 124, 36}, {380, 300});
    // A one-day pass has no further day to collect on, so it isn't promised daily rewards.
    addLabel(daily, kind.offerLastDays == 1 ? words("Exclusive Rewards") : words("Daily Rewards"), style::body(24),
             {0, 122}, {340, 34});
    addRewardCards(daily, kind.dailyRewards, {0, -18}, {300, 236});
    // Has the same place and size as the reward cards above; if one is moved, the other must
    // follow.
    daily.add("Goods", {0, -18}, {300, 236}).attach<KeptClear>();
    Button& info = addButton(daily, {}, "blue", {160, -120}, {36, 36}, "info");
    info.node().name = "VipInfo";
    info.clicked.add([&info] {
        if (auto& common = CommonPanelHandler::instance)
            common->MessageRewardInfoPopup->OnShowPopUpInformation(
                words("Collect these once a day while your pass runs. It ends on its own: it's not a subscription."),
                info.node(), InfoPopUpLayoutType::HORIZONTAL, {}, true);
    });
}

static void addPromise(Node& panel, const VIPOfferData& kind) {
    const std::string days =
        withValues(words("Purchase to Unlock {0} days Benefits!"), {std::to_string(kind.offerLastDays)});
    // A pass counts from midnight, so one bought at 18:00 with a single day has six hours left,
    // not a full day. Seven days read "Purchase to Unlock 7 days Benefits!".
    addLabel(panel, kind.offerLastDays == 1 ? words("Be a VIP for the rest of today!") : days, style::body(24),
             {0, -142}, {620, 34});
}

// Finds the chosen tab by address, so shown must be an element of VIPOfferDataList and not a copy,
// or no tab turns gold.
void VIPOfferNewPopupController::addTabs(Node& panel, const VIPOfferData& shown) {
    float y = 138;
    for (const VIPOfferData& kind : VIPOfferManager::VIPOfferDataList()) {
        Node& tab = addFrame(panel, &kind == &shown ? "card_gold" : "card_white", {-322, y}, {204, 94});
        tab.name = "Vip" + kind.Name;
        tab.need<Frame>().catchesTouch = true;
        addPicture(tab, kind.picture, {-62, 0}, {68, 68});
        addLabel(tab, words(kind.Name), style::body(24), {34, 15}, {118, 32});
        const std::string days = withValues(words("{0} days"), {std::to_string(kind.offerLastDays)});
        addLabel(tab, kind.offerLastDays == 1 ? words("1 day") : days, style::caption(20), {34, -16}, {118, 26});
        // The chosen tab gets no button. The others may hold kind by reference, because the list
        // lives as long as the program.
        if (&kind != &shown) tab.attach<Button>().clicked.add([this, &kind] { SetOfferPanel(kind); });
        // Each tab is 94 high, which leaves a gap of 9. Three kinds stand at 138, 35 and -68; a
        // fourth would come at -171.
        y -= 103;
    }
}

void VIPOfferNewPopupController::SetOfferPanel(const VIPOfferData& kind) {
    constexpr float x = 108;
    // Must be read before open(), after which the popup counts as open. The small bounce is thus
    // kept for a change of tab or a redraw and left out at the first opening.
    const bool wasOpen = IsOpen();
    Node& panel = open(words("VIP Offer"), "purple", {912, 480});
    if (wasOpen) tween::punchScale(panel, .02f, .4f, 2).real();
    // Ties the panel to bought(), since everything below the tabs depends on whether a pass runs.
    keepTrue(panel, VIPOfferManager::bought, [this, &kind] { SetOfferPanel(kind); });
    addTabs(panel, kind);
    addBenefits(panel, kind, x);
    // While a pass runs, no tab has a price: the others can be looked at but not bought. The label
    // names the running kind, which may differ from the tab shown.
    if (const VIPOfferData* running = VIPOfferManager::bought()) {
        addLabel(panel, withValues(words("Your pass: {0}"), {words(running->Name)}), style::body(24), {0, -142},
                 {620, 34});
        addCountdown(panel, {0, -188}, 200, timeLeft);
        return;
    }
    addPromise(panel, kind);
    addBuyButton(panel, kind.product, {0, -206}, {248, 80},
                 [this, &kind](const Bought& bought) { OnVIPOfferPurchaseSuccessfull(kind, bought); });
}

// Doesn't look for a running pass, so the caller has to; OnPlayAnimation opens it only when there
// is none.
void VIPOfferUIPanel::fill(const VIPOfferData& kind) {
    Node& panel = open(words("VIP Offer"), "purple", {700, 480});
    addBenefits(panel, kind, 0);
    addPromise(panel, kind);
    addBuyButton(panel, kind.product, {0, -206}, {248, 80}, [this, &kind](const Bought& bought) {
        OnVIPOfferPurchaseSuccessfull(kind, bought);
    }).sell(kind.product, VIPOfferManager::withoutFirstDay);
}

// All that is on offer on the map. Their buttons stand in this order.
static const TemplateDefinition offers{"Map/Offers", [](Node& node) {
                                           node.add("Starter pack").attach<StarterPackScript>();
                                           node.add("VIP").attach<VIPOfferNewPopupController>();
                                           // Has no button of its own on the map, but must stand
                                           // here: the animation below opens it through its
                                           // Instance.
                                           node.add("Small VIP offer").attach<VIPOfferUIPanel>();
                                           node.attach<VIPOfferDailyAnimationPlayer>();
                                           node.add("No ads").attach<NoAdsPopupController>();
                                       }};
