// Components that the map's scene could carry: shortcuts into its views, a place beside the restaurant's name, the
// state of two buttons, a list that knows where it was. It carries none.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

class BackToTruckScene : public Component {
  public:
    void BackToTruckSelection();
    void OpenLevelPanelTest(int TruckID);
};

// Stands to the left of the restaurant's name.
class HarvestButtonsDynamicPosition : public Single<HarvestButtonsDynamicPosition> {
  public:
    bool isPositionSettled = false;
    void SetPosition();
};

class LevelScenePanels : public First<LevelScenePanels> {
  public:
    static inline Ref<LevelScenePanels>& instace = instance;
    std::string mysteryBoxPanel;             // a template
    Ref<Node> CandyButton, DailyTaskButton;  // their first child is seen while they can be opened, else the second

    void OpenMystryBoxClone();
    void LollipopLocked() { lock(*CandyButton, true); }
    void DailyTaskLock() { lock(*DailyTaskButton, true); }
    void OnDailyTaskAvailable() { lock(*DailyTaskButton, false); }
    void OnClickInfoPop(Node& InfoPop);  // opens it for two seconds, or closes it
    void CloseInfoPopUp(Node& InfoPop) { InfoPop.setActive(false); }

  private:
    static void lock(Node& button, bool locked);
    static Routine closeSoon(Ref<Node> InfoPop);
    RoutineHandle closeAutomatic;
};

// The list of restaurants, as the player left it.
class LastTruckScroller : public First<LastTruckScroller> {
  public:
    static constexpr const char* TruckListScrollerValue = "TruckListScrollerValue";
    float LastValue = 0;

    void SetTruckScrollTo(float value);
    float GetLastValue() const { return LastValue; }
    float GetXOffset() const;                           // from the list's start to a card's end
    float GetContentAnchorPosition(int TruckId) const;  // with this restaurant in the middle
    void JumpToDestinationTab() {}
    void onWake() override;
};

class WorldInfoScript : public Component {
  public:
    struct TruckImagesInfo {
        int truckId = 0;
        std::vector<Ref<Node>> houseImages;
        Ref<Node> selectedImage, lockImage;
    };
    std::vector<TruckImagesInfo> trucks;
    Node* GetSelectedImage(int restaurant) const;  // or none
};
