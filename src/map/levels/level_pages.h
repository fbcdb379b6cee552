// Ten levels are on the map at a time: arrows, a finger or the wheel slide the next ten in, and at the end an arrow
// leads on to the next restaurant.
#pragma once
#include <optional>
#include <vector>

#include "core/engine.h"
#include "platform/ui/input.h"

namespace engine {
class Label;
}

class LevelNextPreviousController : public First<LevelNextPreviousController, DragArea> {
  public:
    Ref<Node> leftButton, rightButton;         // to another page
    Ref<Node> previousTruckBtn, nextTruckBtn;  // to another restaurant
    Ref<Label> levelsText;                     // which levels the page holds
    Ref<Label> newestOnLeft, newestOnRight;    // marks the arrow that leads to the newest level
    int currentIndex = 0;                      // the page, from 0
    bool isMoving = false;
    std::vector<Ref<Node>> containers;
    int currentTruck = 1;

    void LeftClick() { slide(-1); }
    void RightClick() { slide(1); }
    void CheckButtonsCondition();
    void JumpToLevel(int restaurant, int level);
    void ResetContainerPosition(int page);
    void turnTo(int page);
    static int pageOf(int restaurant, int level);

    void PrevTruckClicked();
    void NextTruckClicked();
    bool IsTruckAvailable(int restaurant) const;
    bool IsLastTruck() const;
    void OpenTruck(int restaurant);
    void OpenNewTruckWindow();
    void OpenDownload(int restaurant);
    void OpenTruckCanvas();

    bool wantsFinger(Vec2 way) const override;
    bool takeWheel(float notches) override;
    void onPress(Vec2 at) override;
    void onDrag(Vec2 at) override;
    void onRelease(Vec2 at) override;

  private:
    bool holdsLevels(int page) const;
    void slide(int way);
    void placePages(float dragged);
    float onGrid(Vec2 at) const;

    std::optional<float> grip_;  // where the finger has the page
    float dragged_ = 0;          // and how far it has drawn it
    float turnedByWheel_ = 0;    // notches, not yet a whole one
};
