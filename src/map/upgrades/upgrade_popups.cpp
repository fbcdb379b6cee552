/*
 * Fills the two popups for a kitchen item and arms the button that buys its next level. The values
 * at the present level and the next are sorted into rows by kind, and a row that changes gets an
 * arrow. sellUpgrade settles the price when the button is filled and hands that same price to the
 * buyer's callback, at once or after the question about diamonds. The tile then decides whether
 * the price still holds.
 */
#include "map/upgrades/upgrade_popups.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/price.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/popup.h"
#include "shell/popups/prompts.h"

void UpgradeValueRows::show(const std::vector<UpgradeValue>& now, const std::vector<UpgradeValue>& next) {
    auto text = [](const UpgradeValue& value) {
        return value.kind == UpgradeValue::Time ? withNumbers(words("{0}s"), {value.amount})
                                                : std::to_string(value.amount);
    };
    // Items differ in their kinds of value, so rows left from the previous item have to go first.
    for (Row& row : rows) row.node->setActive(false);
    for (size_t i = 0; i < now.size(); ++i) {
        Row& row = rows[now[i].kind];
        // The lists are compared by position, which works because valuesAt gives an item the same
        // kinds in the same order at every level. With Time 8, Space 2 now and Time 6, Space 2
        // next, Time shows 8s, arrow, 6s, and Space shows 2 alone.
        const bool changes = i < next.size() && next[i] != now[i];
        row.node->setActive(true);
        row.now->set(text(now[i]));
        row.now->node().setPosition({changes ? -22.f : 32.f, -10});  // alone below its caption
        row.arrow->setActive(changes);
        row.next->set(changes ? text(next[i]) : "");
    }
}

void UpgradeItemView::show(const ItemMaster& item, int level, bool withNextLevel) {
    setPanelTitle(*panel, words(item.ItemName));
    showThing(*image, item, level + withNextLevel);  // what one would get
    for (int i = 0; i < int(stars.size()); ++i) {
        stars[size_t(i)]->node().setActive(i < int(item.UpgradeCost.size()));
        // Level 0 already fills the first star; -1 fills none.
        stars[size_t(i)]->set(level >= i ? "art/ui/big/star" : "art/ui/big/star_empty");
    }
    values.show(valuesAt(item, level), withNextLevel ? valuesAt(item, level + 1) : std::vector<UpgradeValue>{});
}

void sellUpgrade(Button& button, const UpgradeItemHandler& tile, std::function<void(UpgradePrice)> buy,
                 Ref<PopOpenCloseAnim> popup) {
    UpgradePrice price = tile.price();
    int cost = tile.GetUpgradeCost();
    if (!button.node().get<Price>()) button.node().attach<Price>();
    setButtonWords(button, price.text());
    button.node().at("Face/Words").need<Label>().style.wrap = false;
    // The same button is filled again for other prices; an earlier sale left on it would be bought
    // too.
    button.clicked.clear();
    if (price.diamonds == 0) {
        button.clicked.add([=] { buy(price); });
        return;
    }
    button.clicked.add([=] {
        auto& question = NotEnoughCoinsController::instance;
        if (!question) return;
        question->InitPanelData(price.coins, cost, price.diamonds);
        // The question is shared between sales, so its button may still hold the one asked about
        // before.
        question->UpgradeButton->clicked.clear();
        question->UpgradeButton->clicked.add([=] {
            buy(price);
            NotEnoughCoinsController::instance->ClosePanel();
        });
        question->OpenPanel(popup.get());
    });
}

void UpgradePanelHandler::OpenPanel(UpgradeItemHandler& tile) {
    auto& side = SideDiamondCoinPanel::instance;
    if (side && side->CoinAndDiamondMovectr > 0) return;  // the last purchase is still being paid
    item.show(tile.itemMaster, tile.currentUpgradeStatus, true);
    auto buy = [tile = Ref(tile)](UpgradePrice price) { tile->UpgradeItem(price); };
    sellUpgrade(*upgradeButton, tile, buy, popOpenCloseAnim);
    popOpenCloseAnim->OpenPanel();
}
void UpgradePanelHandler::ClosePanel() { popOpenCloseAnim->ClosePanel(); }

void UpgradeFullPanel::OpenPanel(const ItemMaster& itemMaster, int status) {
    item.show(itemMaster, status, false);
    panel->OpenPanel();
}
void UpgradeFullPanel::ClosePanel() { panel->ClosePanel(); }
