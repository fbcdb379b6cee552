// What stands around the level buttons: places for the features' buttons.
//
// A feature puts its button into one of MainUIHolder's places when it wakes: each lays out what it holds. The right
// side and the second row below the restaurant's name belong to the events, the first one to the rewards.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class MainUIHolder : public First<MainUIHolder> {
  public:
    Signal<bool> onUIHideShow;
    Ref<Node> TopPanel;                 // the top bar's
    Ref<Node> LeftSideMenu;             // a column from below the balances
    Ref<Node> RightSideMenu;            // a column at the other side, which holds the events' icons
    Ref<Node> RightTop;                 // a row from the upper right corner: settings, inbox
    Ref<Node> LeftTop;                  // a row below the balances: teams, friends, the leaderboard
    Ref<Node> RightBottom, LeftBottom;  // a row from either lower corner
    Ref<Node> truckSelectionButton, GlobalKeysCounter;
    std::vector<Ref<Group>> SideMenus;  // switched together

    void UpdatePanelStatus(bool shown);
    Vec2 GetSideUIPixelSize() const;
};

// Makes the level buttons a little smaller where the frame leaves them little room.
class LevelGridController : public Component {
  public:
    Ref<Node> ResizeObject;
    static float scaleFor(Vec2 screen, Vec2 frame, Vec2 grid, bool tablet);
    void ScaleToScreenSize();
    void onStart() override;
};

// From the right edge: clear of the events' column and its rail.
inline constexpr float besideEvents = 216;

// The row of the events' wide buttons. The top bar has no room beside the restaurant's name, so it ends below it.
class HarvestButtonsDynamicPosition : public Single<HarvestButtonsDynamicPosition> {
  public:
    bool isPositionSettled = false;
    void SetPosition();
};
