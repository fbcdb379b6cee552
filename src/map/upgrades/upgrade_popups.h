// What opens when the player taps a thing on the upgrade screen: what the next step improves and costs, or what the
// thing gives once it can't be improved any more.
#pragma once
#include <array>
#include <functional>
#include <vector>

#include "core/engine.h"
#include "map/upgrades/upgrade_tile.h"

class PopOpenCloseAnim;
namespace engine {
class Button;
}

// A line for each kind of value: what it is now, and what it becomes.
struct UpgradeValueRows {
    struct Row {
        Ref<Node> node, arrow;
        Ref<Label> now, next;
    };
    std::array<Row, 3> rows;  // by UpgradeValue::Kind
    void show(const std::vector<UpgradeValue>& now, const std::vector<UpgradeValue>& next = {});
};
UpgradeValueRows addUpgradeValues(Node& parent, Vec2 at);

// A thing, large, with its stars and what it gives.
struct UpgradeItemView {
    Ref<Node> panel;  // its ribbon shows the name
    Ref<Picture> image;
    std::array<Ref<Picture>, 3> stars;
    UpgradeValueRows values;
    void show(const ItemMaster& item, int level, bool withNextLevel);
};

// Lets the button buy at this price. Who lacks coins is asked first whether diamonds may pay the rest; `popup` closes
// for that question.
void sellUpgrade(Button& button, const UpgradeItemHandler& tile, std::function<void(UpgradePrice)> buy,
                 Ref<PopOpenCloseAnim> popup);

class UpgradePanelHandler : public Component {
  public:
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    UpgradeItemView item;
    Ref<Button> upgradeButton;
    void OpenPanel(UpgradeItemHandler& tile);
    void ClosePanel();
};

class UpgradeFullPanel : public Component {
  public:
    Ref<PopOpenCloseAnim> panel;
    UpgradeItemView item;
    void OpenPanel(const ItemMaster& itemMaster, int status);
    void ClosePanel();
};
