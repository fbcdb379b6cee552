/*
 * Opens, fills, switches and closes the shop and keeps its tabs in step with the scrolled list. A
 * request goes through OpenPanel, which asks whether something bars it, to ForceOpenPanel, which
 * fills a closed shop, and on to UpdatePanel, which picks the part to show. The current tab is
 * recorded in UpdateButton, whether a press or a scroll chose it. The listeners at the end reach
 * the shop through its instance pointer and do nothing while there is none.
 */
#include "shop/shop_panel.h"

#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/wanted.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/server_clock.h"
#include "platform/ui/ui.h"
#include "shell/external_links.h"
#include "shell/hud/map_frame.h"
#include "shell/hud/side_panel.h"
#include "shop/panel/booster_tab.h"
#include "shop/panel/package_tab.h"
#include "shop/paying/progress.h"

// ------------------------------------------------------------------ Other features' cards

static auto& cards() {
    // Made at the first call, so that static definitions in other source files can add their cards
    // before main(), in whatever order those files are initialised.
    static std::vector<std::pair<Panel, std::function<void(Node&)>>> all;
    return all;
}
ShopCardDefinition::ShopCardDefinition(Panel tab, std::function<void(Node&)> add) {
    cards().emplace_back(tab, std::move(add));
}
void ShopCardDefinition::addAll(Panel tab, Node& row) {
    for (auto& [where, add] : cards())
        if (where == tab) guarded("a card of the shop", [&] { add(row); });
}

// ------------------------------------------------------------------ Opening

void PurchasePanelController::onStart() {
    if (MainUIHolder::instance)
        addMapButton("ShopButton", "art/shop/stall", words("Shop"), [this] { OpenPanel(Panel::Package); });
}

void PurchasePanelController::OpenPanel(Panel tab) {
    // Starts as true while a purchase waits, and is then passed by reference. A listener should
    // only raise it, as with |=, since assigning false would let the shop open over that purchase.
    bool barred = IAP_PurchaseHelper::isWaiting();
    isBarred(barred);
    if (!barred) ForceOpenPanel(tab);
}

void PurchasePanelController::ForceOpenPanel(Panel tab) {
    DebugClass::DebugNormalMessage("|=>| PuchasePanel : Open!!!! => " + std::to_string(int(tab)));
    // Read before fill(), because it decides two things: a shop already open isn't filled again,
    // and its list glides for .4 seconds where a new one jumps to its place.
    const bool wasOpen = IsOpen();
    if (!wasOpen) {
        fill();
        if (auto& side = SideDiamondCoinPanel::instance) side->ForcedOpenSidePanel();
        playEffect(&SoundManager::OFFER_POPUP_SPARKLE);
    }
    auto& clock = ServerTimeCheckController::instance;
    if (clock && !clock->IsServerTimeFetchSuccess) clock->FetchServerTime();
    GameUtilities::HideBannerAD(&node());
    UpdatePanel(tab, wasOpen ? .4f : 0);
}

void PurchasePanelController::OpenBooster(RewardType booster) {
    OpenPanel(Panel::Booster);
    // OpenPanel may have been barred, and then there may be no open shop to scroll in.
    if (IsOpen()) boosters->ScrollToBooster(BoosterPanelHandler::typeOf(booster));
}

// ------------------------------------------------------------------ The tabs

void PurchasePanelController::UpdateButton(Panel tab) {
    currentPanelOpen = tab;
    // The tabs stand in the order of tabOrder, not of the enum: Booster has the value 1 but is at
    // index 2. A new Panel needs a place there, or the index would be one past the end.
    tabs_->choose(int(std::ranges::find(tabOrder, tab) - std::begin(tabOrder)));
}

// The special offers and the packages are the two ends of one list.
void PurchasePanelController::UpdatePanel(Panel tab, float seconds) {
    UpdateButton(tab);
    const bool inList = tab == Panel::Package || tab == Panel::JustForU;
    // Both ends of the list share this panel, so changing between them is a matter of scrolling
    // alone.
    packages->panel->setActive(inList);
    boosters->panel->setActive(tab == Panel::Booster);
    gifts_->setActive(tab == Panel::DailyReward);
    if (inList) packages->ScrollToSpecialOffer(tab == Panel::JustForU, seconds);
}

void PurchasePanelController::PanelUpdateDuringScroll(float share) {
    constexpr float endOfOffers = .08f;
    const bool inList = currentPanelOpen == Panel::Package || currentPanelOpen == Panel::JustForU;
    // A share of .05 marks the special offers, .3 the packages. While the list snaps, the chosen
    // tab stays, whatever it passes on the way. UpdatePanel would be wrong here, as it would start
    // a scroll against the player's finger.
    if (inList && !packages->isSnapping()) UpdateButton(share > endOfOffers ? Panel::Package : Panel::JustForU);
}

void PurchasePanelController::UpdateBoostersCount() {
    if (IsOpen()) boosters->UpdateBoostersCount();
}

void PurchasePanelController::OpenDiscordLink() { openPage(ExtentionMethods::discordLink()); }

// ------------------------------------------------------------------ Closing

void PurchasePanelController::ClosePanel() {
    // Taken before makeWay(), since closing may use the callback up.
    const bool cameByItself = bool(panelCloseCall);
    if (makeWay() && !cameByItself) onLeft();
}

bool PurchasePanelController::makeWay() {
    constexpr double debounce = .5;
    // After a close at 10.0 seconds, one at 10.3 is refused and one at 10.5 goes through. The
    // initial -1 lets the first close pass even at time 0.
    if (!IsOpen() || realTime() < closedAt_ + debounce) return false;
    closedAt_ = realTime();
    boosters->CloseInfoPopup();
    close();
    if (auto& side = SideDiamondCoinPanel::instance) {
        side->CloseSideStorage();  // unless what lies below shows it, too
        side->CloseSideBoosterStoragePanel();
    }
    return true;
}

// ------------------------------------------------------------------ What it hears

static const Listening wantedShop = Wanted::shop.add([](int tab) {
    // The number is cast as it comes, so callers must keep to the enum's values, 0 for Package to
    // 3 for JustForU.
    if (auto& shop = PurchasePanelController::instance) shop->OpenPanel(Panel(tab));
});
static void showBoosters() {
    if (auto& shop = PurchasePanelController::instance) shop->UpdateBoostersCount();
}
static const Listening balances = GameDelegates::onBalancesChanged.add(showBoosters),
                       landed = GameDelegates::onBoostersLanded.add(showBoosters);
static const Listening strip = SideDiamondCoinPanel::isStripNeeded.add([](bool& needed) {
    auto& shop = PurchasePanelController::instance;
    // Added with |= so that a yes from another listener survives a closed shop.
    needed |= shop && shop->IsOpen();
});
