// What opens when the player taps a thing on the upgrade screen: what the next step improves and costs, or what it
// gives once it can't be improved any more.
#pragma once
#include <array>
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "map/upgrade_tile.h"

class PopOpenCloseAnim;
namespace engine {
class Button;
}

// A line for each kind of value: its icon, what it is now, and what it becomes.
struct UpgradeValueRows {
    struct Row {
        Ref<Node> node;
        Ref<Label> current, upgrade;  // no `upgrade` where nothing comes next
    };
    std::array<Row, 3> rows;  // by UpgradeValue::Kind
    void show(const std::vector<UpgradeValue>& now, const std::vector<UpgradeValue>& next);
};

// The price in coins, or in coins and diamonds.
struct UpgradePriceTag {
    Ref<Node> obj_C, obj_CW;
    Ref<Label> totalCoins_C, totalCoins_CW, coins_CW, wishkers_CW;
    void show(int cost, UpgradePrice price);
};

class UpgradePanelHandler : public Component {
  public:
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Label> itemName;
    Ref<Picture> itemImage;
    std::array<Ref<Picture>, 3> starImages;
    UpgradeValueRows values;
    UpgradePriceTag price;
    Ref<Button> upgradeButton;

    void SetInfo(const ItemMaster& item, int status);
    void SetPrice(int cost, UpgradePrice price, std::function<void()> buy);
    void OpenPanel();
    void ClosePanel();
};

class UpgradeFullPanel : public Component {
  public:
    Ref<PopOpenCloseAnim> panel;
    Ref<Label> itemNameText;
    Ref<Picture> itemImage;
    std::array<Ref<Picture>, 3> starObj;
    UpgradeValueRows values;

    void OpenPanel(const ItemMaster& item, int status);
    void ClosePanel();
};
