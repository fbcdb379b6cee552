// What reminds the player of the kitchen outside the upgrade screen: the suggestion beside a level's start popup, from
// which the next upgrade can be bought at once, and the mark on the button that leads to the upgrade screen.
#pragma once
#include "core/engine.h"
#include "map/upgrade_popups.h"

enum class ButtonState;

class UpgradeLevelPanelShortcut : public Component {
  public:
    static inline Ref<UpgradeLevelPanelShortcut> instance;
    ItemMaster itemMaster;
    Ref<UpgradeItemHandler> upgradeItemHandler;  // its tile
    bool isUpgradeAvailable = false;
    bool inProcessofReset = false;  // folded up after a purchase, until it is filled anew

    Ref<Node> panel, Recomended;
    Vec2 targetPosition;  // beside the popup; it comes out from behind
    Ref<Frame> panelImage;
    Ref<Label> itemName;
    Ref<Picture> itemImage;
    UpgradeValueRows values;
    UpgradePriceTag price;
    Ref<Button> upgradeButton;

    void ShowPanel(bool Show);  // the start popup opens; false: with no suggestion
    void SetPanelDesign(ButtonState level, Color outline);
    void SetUpgradeItem(const ItemMaster& item, Ref<UpgradeItemHandler> tile);
    void ResetUpgradeItem();
    void ResetPanelItems();
    void ShowPanelTutorial();
    void ResetAfterTutorialCompleted();
    void HidePanel();
    void IsUpgradeAvailable(bool available) { isUpgradeAvailable = available; }
    void UpgradeItem(int coinsToDeduct, int wishkerToDeduct);

    void onWake() override;

  private:
    void fold(float to);
    Sequence sequence_, recomendAnim_;
};

class ItsTimeToUpgradeNotify : public Component {
  public:
    static inline Ref<ItsTimeToUpgradeNotify> instance;
    Ref<Node> AnimateObject;

    void CheckForUpgradeNotity();
    void onWake() override;
    void onDestroy() override;

  private:
    bool canImproveSomething() const;
    void AnimateJumpIfUpgradeAvailable();
    Listening levelPanel_ = 0;
};

// The mark on the suggestion. It shows itself while there is one.
class UpgradeNotifyAnim : public Component {
  public:
    void onEnable() override;

  private:
    Routine pulse();
};
