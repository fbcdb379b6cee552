// The shop, on the map and in a level. Its list of special offers and packages is paid with money, its boosters with
// diamonds, and its gifts with nothing or an advertisement. What stands in the list: assets/store/shop.json.
//
// Another feature puts a card of its own on a tab:
//     static const ShopCardDefinition gift{Panel::DailyReward, [](Node& row) { addShopCard(row, "Gift", title, 240);
//     }};
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "core/state/reward.h"
#include "shop/parts.h"

class BoosterPanelHandler;
class PackagePanelHandler;
namespace engine {
class Tabs;
}

enum class Panel { Package, Booster, DailyReward, JustForU };

// Is called whenever the shop opens, and adds to `row` what it has to show now. It stands before the shop's own cards.
struct ShopCardDefinition {
    ShopCardDefinition(Panel tab, std::function<void(Node& row)> add);
    static void addAll(Panel tab, Node& row);
};
// 314 high, with its title at the top. A button belongs at shopButtonY, 62 high.
Node& addShopCard(Node& row, std::string name, std::string title, float width, const std::string& frame = "card_white");
inline constexpr float shopButtonY = -112;

class PurchasePanelController : public First<PurchasePanelController, ShopPopup> {
  public:
    Ref<PackagePanelHandler> packages;
    Ref<BoosterPanelHandler> boosters;
    Panel currentPanelOpen = Panel::Package;

    static inline Signal<bool&> isBarred;  // by something that it must not open over
    static inline Signal<> onLeft;         // the player has closed it, and it hadn't come by itself

    // Who opens it as the turn of the auto-open queue sets panelCloseCall first.
    void OpenPanel(Panel tab);  // unless it is barred
    void ForceOpenPanel(Panel tab);
    void OpenBooster(RewardType booster);  // with its card in sight
    void ClosePanel();
    bool makeWay();  // closes without an offer, for a panel that a card opens; false when it stays as it is
    void ClosePopup() override { ClosePanel(); }
    void UpdateBoostersCount();
    static void OpenDiscordLink();

    void onStart() override;

  private:
    void openByItself() override { OpenPanel(Panel::Package); }
    void fill();  // see panel/shop_view.cpp
    void UpdateButton(Panel tab);
    void UpdatePanel(Panel tab, float seconds);
    void PanelUpdateDuringScroll(float share);

    static constexpr Panel tabOrder[] = {Panel::JustForU, Panel::Package, Panel::Booster, Panel::DailyReward};
    Ref<Tabs> tabs_;
    Ref<Node> gifts_;
    double closedAt_ = -1;  // real time
};
