/*
 * Shows or hides the menus around the map as one, and shrinks the level grid to the room which
 * they leave it.
 */
#include "shell/hud/map_frame.h"

#include "shell/launch/screen_fitting.h"

// ------------------------------------------------------------------ The places around the map

void MainUIHolder::UpdatePanelStatus(bool shown) {
    onUIHideShow(shown);
    for (auto& menu : SideMenus) {
        // The nodes stay active; they are only made invisible and deaf to touches.
        menu->alpha = shown ? 1 : 0;
        menu->touchable = shown;
    }
}

Vec2 MainUIHolder::GetSideUIPixelSize() const {
    // A missing area takes no room.
    auto size = [](const Ref<Node>& area) { return area ? area->size() : Vec2{}; };
    return {size(LeftSideMenu).x + size(RightSideMenu).x, size(TopPanel).y + size(RightBottom).y};
}

// ------------------------------------------------------------------ Room for the levels

void LevelGridController::ScaleToScreenSize() {
    auto& frame = MainUIHolder::instance;
    if (!ResizeObject || !frame) return;
    bool tablet = BaseScreenDetails().IsTabletDevice();
    ResizeObject->setScale(scaleFor(Screen::visible(), frame->GetSideUIPixelSize(), ResizeObject->size(), tablet));
}

// A tenth less for each 100 units that are missing.
float LevelGridController::scaleFor(Vec2 screen, Vec2 frame, Vec2 grid, bool tablet) {
    // Tablets go by width, others by height. A height of 1280 with a frame of 300 and a grid of
    // 1080 lacks 100 and gives .9; a tablet lacking 100 in width gets .9 * .9 = .81, raised to
    // .85.
    float room = tablet ? screen.x - frame.x - 50 - grid.x : screen.y - frame.y - grid.y;
    return std::clamp((room / 1000 + 1) * (tablet ? .9f : 1), .85f, 1.f);
}
