/*
 * Shows or hides the menus around the map, scales the level grid to the room they leave, and sorts
 * the events' icons. The grid asks the shared MainUIHolder how much the menus take, so that one
 * has to be awake before the scaling. The icons stay invisible while a running event isn't set
 * yet; then they are sorted and faded in.
 */
#include "map/map_frame.h"

#include "core/services/debug_log.h"
#include "events/event_state.h"
#include "platform/ui/ui.h"
#include "shell/launch/screen_fitting.h"

// ------------------------------------------------------------------ The places around the map

void MainUIHolder::onWake() {
    if (!instance) instance = this;
}

void MainUIHolder::UpdatePanelStatus(bool shown) {
    onUIHideShow(shown);
    for (auto& menu : SideMenus) {
        menu->alpha = shown ? 1 : 0;
        menu->touchable = shown;
    }
}

Vec2 MainUIHolder::GetSideUIPixelSize() const {
    // An area that hasn't been assigned counts as zero.
    auto size = [](const Ref<Node>& area) { return area ? area->size() : Vec2{}; };
    return {size(LeftSideMenu).x + size(RightSideMenu).x, size(TopPanel).y + size(RightBottom).y};
}

// ------------------------------------------------------------------ Room for the levels

void LevelGridController::onStart() { ScaleToScreenSize(); }

void LevelGridController::ScaleToScreenSize() {
    auto& frame = MainUIHolder::instance;
    if (!ResizeObject || !frame) return;
    bool tablet = BaseScreenDetails().IsTabletDevice();
    ResizeObject->setScale(scaleFor(Screen::visible(), frame->GetSideUIPixelSize(), ResizeObject->size(), tablet));
}

// A tenth less for each 100 units that are missing.
float LevelGridController::scaleFor(Vec2 screen, Vec2 frame, Vec2 grid, bool tablet) {
    // On a phone, a height of 640 with 150 for the frame and 540 for the grid leaves -50, which
    // gives .95. A tablet goes by the width, keeps 50 spare and starts from .9, so it needs about
    // 111 units of free room to reach 1.
    float room = tablet ? screen.x - frame.x - 50 - grid.x : screen.y - frame.y - grid.y;
    return std::clamp((room / 1000 + 1) * (tablet ? .9f : 1), .85f, 1.f);
}

// ------------------------------------------------------------------ The events' icons

bool EventButtonHolder::IsSet() const { return !newsFeedEventBtnState || newsFeedEventBtnState->IsInitilized; }

void LeftSidePanelLevelScene::onWake() {
    if (!instance) instance = this;
}
void LeftSidePanelLevelScene::onStart() { canvasGroup->alpha = 0; }

// A holder without a state counts as set, so it can't hold up the others.
bool LeftSidePanelLevelScene::IsRemaining() const {
    return std::ranges::any_of(eventButtonHolders,
                               [](auto& holder) { return holder && holder->running() && !holder->IsSet(); });
}

Routine LeftSidePanelLevelScene::UpdateEventIconPositions(bool again) {
    canvasGroup->alpha = 0;
    co_await until([this] { return !IsRemaining(); });
    // If the sorting fails, the routine ends here and the column stays at alpha 0.
    if (!guarded("UpdateEventIconPositions", [&] { sortIcons(again); })) co_return;
    scrollRect->setShare({0, 0});
    tween::fade(canvasGroup->node(), 1, .3f).ease(Ease::linear).real();
}

void LeftSidePanelLevelScene::sortIcons(bool again) {
    int position = 0;
    for (auto& holder : eventButtonHolders) {
        // With again, holders that aren't running are sorted too.
        if (!holder || !(again || holder->running()) || !holder->newsFeedEventBtnState) continue;
        auto& event = *holder->newsFeedEventBtnState;
        bool shown = (event.IsEventActive() || event.IsAlwaysActiveOnLevelScene) && event.IsEventUnlocked();
        holder->parentObject->setActive(shown);
        // Hidden icons use up no position: if the second of three is hidden, the third gets 1.
        if (shown) holder->parentObject->setSiblingIndex(position++);
    }
    DebugClass::DebugNormalMessage("UpdateEventIconPositions.......completed: " + std::to_string(position));
}

void LeftSidePanelLevelScene::DisableScroll() { scrollRect->vertical = false; }
void LeftSidePanelLevelScene::EnableScroll() {
    scrollRect->vertical = true;
    tween::value(scrollRect->share().y, 1, .2f,
                 [this](float share) {
                     scrollRect->setShare({0, share});
                 })
        .with(node())
        .real();
}
