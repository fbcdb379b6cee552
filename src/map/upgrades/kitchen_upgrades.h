// The screen on which the player improves the restaurant's kitchen. Each thing of the kitchen stands there with its
// price; a badge marks the one to improve next, which a level's start popup suggests too. The screen lies in the map's
// scene and comes and goes behind a short loading screen.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "core/state/item_table.h"

class PopOpenCloseAnim;
class Tutorial;
class UpgradeFullPanel;
class UpgradeItemHandler;
class UpgradePanelHandler;
struct UpgradeData;
namespace engine {
class Label;
class Picture;
}  // namespace engine

class UpgradeController : public First<UpgradeController> {
  public:
    static constexpr int coinsForTutorials = 800;
    static inline Signal<> screenOpened;

    int currentTruckID = 0;                                       // the restaurant whose things are shown
    std::vector<ItemMaster> itemMastersList;                      // of that restaurant, the first to unlock first
    std::vector<Ref<UpgradeItemHandler>> upgradeItemHandlerList;  // their tiles, in the same order
    bool isInitializationRunning = false;
    bool stopAutoRecommendForHint = false;  // a lesson holds the badge

    // --- The look
    Ref<Node> upgradeCanvas;
    std::vector<Ref<Node>> rows;
    std::vector<Ref<Picture>> scenery;  // the restaurant's own, by the names of their nodes
    Ref<Node> recommededObj;
    Ref<UpgradePanelHandler> upgradePanelHandler;
    Ref<UpgradeFullPanel> fullPanel;
    Ref<PopOpenCloseAnim> lockPanelObj;
    Ref<Label> lockedPanelTxt;
    std::vector<Ref<Tutorial>> tutorials;

    void InitializeUpgrades(int restaurant, bool force);
    UpgradeData* upgradeData() const;  // the player's record of that restaurant, none while it isn't there
    void OnItemUpgrade(const std::string& item);

    void OnUpgradeButtonClicked();
    void ChangeToUpgradeScene();
    void OnUpgradeSceneLoadComplete();
    void ContinueButtonClicked();
    bool IsInUpgradeScene() const;
    bool CheckAnyUpgradePopupIsOpen() const;
    bool _CanExitUpgradePanel() const;  // nothing is being unlocked

    void OpenUpgradePanel(int index);
    void OpenLockedPanel(int unlockAt);
    void CloseUpgradePanel();

    void ResetRecommendation();
    void SetRecommendToItem(Node& parent);
    UpgradeItemHandler* GetUpgradeItemData(std::string_view item) const;
    UpgradeItemHandler* SetSideUpgradeForTutorial(std::string_view item) const;  // or the first one

    void CheckIsFullUpgraded() const;  // for the trophy

  private:
    Routine load();
    void showItems();
    static float columnWidth(int columns);
    void spreadColumns(int columns);
    void showNewItems();
    void ChangeToLevelScene();
    void ContinueAutoOpenPanels();
    void behindLoadingScreen(void (UpgradeController::*change)(), void (UpgradeController::*then)());
    void showScreen(bool shown);

    RoutineHandle loading_;
};
