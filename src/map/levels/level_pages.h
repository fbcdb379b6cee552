// Ten levels are on the map at a time: arrows slide the next ten in, and step on to the next restaurant at the end.
#pragma once
#include <vector>

#include "core/engine.h"

class LevelNextPreviousController : public Component {
  public:
    static inline Ref<LevelNextPreviousController> instance;
    Ref<Node> leftButton, rightButton;         // to another page
    Ref<Node> previousTruckBtn, nextTruckBtn;  // to another restaurant
    int currentIndex = 0;                      // the page, from 0
    bool isMoving = false;
    std::vector<Ref<Node>> containers;
    int currentTruck = 1;

    void LeftClick() { slide(-1); }
    void RightClick() { slide(1); }
    void CheckButtonsCondition();
    void JumpToLevel(int restaurant, int level);
    void ResetContainerPosition(int page);

    void PrevTruckClicked();
    void NextTruckClicked();
    bool IsTruckAvailable(int restaurant) const;
    bool IsLastTruck() const;
    void OpenTruck(int restaurant);
    void OpenNewTruckWindow();
    void OpenDownload(int restaurant);
    void OpenTruckCanvas();
    void onWake() override;

  private:
    bool holdsLevels(int page) const;
    void slide(int way);
};
