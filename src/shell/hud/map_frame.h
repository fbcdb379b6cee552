// What stands around the level buttons: places for the features' buttons.
//
// A feature puts its button into one of MainUIHolder's places when it wakes: each lays out what it holds. They lie
// along the screen's edges, the same on every shape of screen, for what is between them belongs to the land.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class MainUIHolder : public First<MainUIHolder> {
  public:
    Signal<bool> onUIHideShow;
    Ref<Node> TopPanel;                 // the top bar's
    Ref<Node> Corner;                   // a row in the upper right corner: settings, inbox
    Ref<Node> LeftTop, RightTop;        // rows below the balances: the shop and its offers; rewards
    Ref<Node> LeftSideMenu;             // a column below: teams, friends, the leaderboard
    Ref<Node> RightSideMenu;            // a column at the other side, which holds the events' icons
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
    void onStart() override { ScaleToScreenSize(); }
};
