// What the shop looks like: a large panel with four tabs, each a row of tall cards.
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/external_links.h"
#include "shop/panel/booster_tab.h"
#include "shop/panel/package_tab.h"
#include "shop/panel/rows.h"
#include "shop/shop_panel.h"

// The common base of the shop's cards: a frame of fixed height with a title that leaves 10 free on
// either side. The name is for finding the node, the title is what the player reads.
Node& addShopCard(Node& row, std::string name, std::string title, float width, const std::string& frame) {
    Node& card = addFrame(row, frame, {}, {width, 314});
    card.name = std::move(name);
    addLabel(card, std::move(title), style::body(24), {0, 120}, {width - 20, 34}).node().name = "Title";
    return card;
}

Scroll& addCardRow(Node& page) {
    Scroll& scroll = addScroll(page, {0, -3}, page.size() - Vec2{10, 0}, true);
    // The layout sits on the scroll's content, so callers add their cards there and not to the
    // page.
    Layout& row = scroll.content->attach<Layout>(Layout::row, 14, 8);
    row.fit = true;
    return scroll;
}

static void addCommunity(Node& row) {
    // Without a link there would be nothing to open, so the card is left out.
    if (ExtentionMethods::discordLink().empty()) return;
    Node& card = addShopCard(row, "Community", words("Meet other cooks"), 232);
    addIcon(card, "friends", {0, 16}, 132);
    Button& button = addButton(card, words("Open"), "blue", {0, shopButtonY}, {160, 62});
    button.node().name = "OpenCommunity";
    button.clicked.add(PurchasePanelController::OpenDiscordLink);
}

// Builds the whole shop inside a newly opened panel and hands each handler its page. As the old
// contents are gone by then, the references kept here and in the handlers are all set again.
void PurchasePanelController::fill() {
    Node& panel = open(words("Shop"), "orange", {1072, 520});
    panel.setPosition({0, -42});  // the balances stand above it
    tabs_ = addTabs(panel,
                    {{"gift", words("Offers")},
                     {"diamonds", words("Diamonds")},
                     {"lightning", words("Boosters")},
                     {"film", words("Gifts")}},
                    {0, -49}, {1008, 362});
    // The index follows the list of tabs above, so that list and tabOrder must keep the same
    // order.
    tabs_->chosen.add([this](int index) { UpdatePanel(tabOrder[index], .4f); });
    // Pages have the size of the tabs' card and lie over one another. There are three for four
    // tabs: offers and diamonds are two stretches of the one package list.
    auto addPage = [&card = *tabs_->card](const char* name) -> Node& { return card.add(name, {}, card.size()); };

    packages->fill(addPage("Packages"));
    // The scroller exists only after fill. Its moves are reported back because scrolling alone can
    // lead from the offers to the diamonds.
    packages->MyPackageScroller->moved.add([this](Vec2 share) { PanelUpdateDuringScroll(share.x); });
    boosters->fill(addPage("Booster cards"));
    // Looked up by name in the panel's own frame, which must therefore hold a button called
    // "Close".
    boosters->closeButton = panel.find("Close")->need<Button>();

    gifts_ = addPage("Gift cards");
    Node& gifts = *addCardRow(*gifts_).content;
    ShopCardDefinition::addAll(Panel::DailyReward, gifts);
    addAdGifts(gifts);
    addCommunity(gifts);
}

// The controller and both handlers live on one node and are linked here, before fill makes use of
// them.
static const TemplateDefinition shop{"UI/Shop", [](Node& node) {
                                         auto& panel = node.attach<PurchasePanelController>();
                                         panel.packages = node.attach<PackagePanelHandler>();
                                         panel.boosters = node.attach<BoosterPanelHandler>();
                                     }};
