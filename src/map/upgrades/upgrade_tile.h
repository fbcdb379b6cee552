// One thing of the kitchen on the upgrade screen, and what improving it costs and gives. Upgrades are bought through
// its tile, wherever the player presses.
#pragma once
#include <array>
#include <cmath>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/item_table.h"
#include "platform/draw/draw.h"

namespace engine {
class Animator;
class Label;
}  // namespace engine

// Who lacks coins pays all there are, and a diamond for every 20 that are missing.
struct UpgradePrice {
    int coins = 0, diamonds = 0;
    static UpgradePrice of(int cost, int coinsInHand);
    std::string text() const;
    bool operator==(const UpgradePrice&) const = default;
};

// What a thing gives at an upgrade level: seconds of cooking and places, places alone, or coins a portion.
struct UpgradeValue {
    enum Kind { Time, Space, Coin } kind;
    int amount;
    bool operator==(const UpgradeValue&) const = default;
};
std::vector<UpgradeValue> valuesAt(const ItemMaster& item, int level);

class UpgradeItemHandler : public Component {
  public:
    ItemMaster itemMaster;
    int currentUpgradeStatus = -1;  // its level; -1 when the player's record doesn't know it
    int buttonIndex = 0;            // its place in the list
    bool maxUpgrade = false, locked = false;
    bool isValidForUnlockAnimation = false;  // unlocked since the player was here last

    Ref<Animator> animator;
    Ref<Node> lockedBox, recommendedParent;
    Ref<Picture> itemImage;
    Ref<Particles> upgradeParticles;
    Ref<Label> nameLabel;
    Ref<Label> tagLabel;  // the price, or why there is none
    Ref<Frame> tag, card;
    std::array<Ref<Picture>, 3> stars;

    void Initialize(const ItemMaster& item, int status, int index);
    void CheckStatus();
    void UpdateInformation();
    int GetUpgradeCost() const;
    UpgradePrice price() const;  // now
    const std::string& GetItemId() const { return itemMaster.ItemID; }
    bool IsItemLocked() const;
    bool IsItemAtMax() const { return maxUpgrade; }
    Node& GetParentForRecommendation() const { return *recommendedParent; }
    void UpgradeButtonClicked();
    bool coinsPay() const { return !locked && !maxUpgrade && price().diamonds == 0; }
    void showPrice();
    void ShowItemUnlockAnimationEffect();
    bool isBeingUnlocked() const { return unlocking_.running(); }

    enum class Sale { done, refused, tooFewDiamonds };
    Sale buy(UpgradePrice offered);          // refuses a price that is no longer the right one
    void UpgradeItem(UpgradePrice offered);  // the same on the upgrade screen

  private:
    void showOnBoard();
    Routine unlock();
    Routine showUpgrade();
    RoutineHandle unlocking_;
};

UpgradeItemHandler& buildUpgradeTile(Node& shelf, float wide);
// As large as there is room in the node above it, and no more than `largest` times as large as in the kitchen. Returns
// the size of the thing itself.
Vec2 showThing(Picture& picture, const ItemMaster& item, int level, float largest = INFINITY);
