// The map shows one of three views: the levels of a restaurant, the list of restaurants, or the bonus level.
#pragma once
#include "core/engine.h"
#include "map/downloads/restaurant_content.h"
#include "shell/popups/panel_turn.h"

class LevelsAndTruckViewController : public First<LevelsAndTruckViewController>,
                                     public IBasePanelOpenConditionInterface {
  public:
    Ref<Node> TempLevelSelection, TempTruckSelection, TempBonusLevelSelection;  // each made when it is first needed
    bool IsStartingViewLevelSelection = true, truckSelectionIsAutoOpenQueue = false;
    PanelCloseCall panelCloseCall;

    void StartLoadingLevelSelection() { StartLoadingLevelSelection(true); }
    void StartLoadingLevelSelection(bool reloadUpgrades);
    void StartLoadingTruckSelection();
    void StartLoadingBonusLevel();

    void ChooseStartingViewOfLevelscene();
    void LoadLevelSelection(bool reloadUpgrades = true);
    void LoadBonusLevel();
    void ShowLevelScene(bool shown);
    bool TurnOnOffLevelSelectionView(bool shown);
    bool TurnOnOffBonusLevelView(bool shown);
    void ScreenSwitched(bool sidePanels);
    bool DestroyTruckSelection();
    void OpenAvailableTruckLevelSelection();

    void AddEventInAutoOpen();
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void PanelCloseCallback();

    void onStart() override;
};

// The restaurant, or the nearest one before it, whose kitchen is on the device; 0 when there is none.
int nearestPlayableRestaurant(int restaurant);
