// What reminds the player of the kitchen outside the upgrade screen: the suggestion beside a level's start popup, from
// which the next upgrade can be bought at once, and the mark on the button that leads to the upgrade screen.
#pragma once
#include "core/engine.h"
#include "map/upgrades/upgrade_popups.h"

enum class ButtonState;

class UpgradeLevelPanelShortcut : public First<UpgradeLevelPanelShortcut> {
  public:
    Ref<UpgradeItemHandler> upgradeItemHandler;  // the tile of what is suggested
    bool isUpgradeAvailable = false;
    bool inProcessofReset = false;  // bought from, and not filled anew yet

    Ref<Node> panel;
    Vec2 targetPosition;  // beside the popup; it comes out from behind
    Ref<Frame> panelImage;
    Ref<Label> itemName;
    Ref<Picture> itemImage;
    UpgradeValueRows values;
    Ref<Button> upgradeButton;
    Ref<Particles> upgradeParticles;

    void ShowPanel(bool Show);  // the start popup opens; false: with no suggestion
    void SetPanelDesign(ButtonState level, Color outline);
    void SetUpgradeItem(Ref<UpgradeItemHandler> tile) { upgradeItemHandler = std::move(tile); }
    void ResetUpgradeItem();
    void ResetPanelItems();
    void ShowPanelTutorial();
    void ResetAfterTutorialCompleted();
    void IsUpgradeAvailable(bool available) { isUpgradeAvailable = available; }
    void UpgradeItem(UpgradePrice price);

  private:
    Routine celebrate();
    void fold(bool out, std::function<void()> then = {});
    Sequence sequence_;
};

class ItsTimeToUpgradeNotify : public First<ItsTimeToUpgradeNotify> {
  public:
    Ref<Node> AnimateObject;

    void CheckForUpgradeNotity();
    void onWake() override;

  private:
    bool canImproveSomething() const;
    void AnimateJumpIfUpgradeAvailable();
    Subscriptions listening_;
};

// The mark on the suggestion. It shows itself while there is one, and bounces around its parent's place.
class UpgradeNotifyAnim : public Component {
  public:
    void onEnable() override;
    void onDisable() override { bounce_.stop(); }

  private:
    Routine pulse();
    Tween bounce_;
};
