/*
 * Slides the place sideways, by finger, wheel or tween. A press stops any movement under way, each
 * drag pans by the finger's step, and a release lets onFrame glide on with the step of the last
 * frame. The camera's x is the place's x with its sign turned. PanCamera keeps within the bounds,
 * whereas ScollToWorldPosition takes its x as it comes.
 */
#include "map/map_camera.h"

bool MapCamera::isIpad() { return Screen::aspect() < 1.5f; }

void MapCamera::SetCameraBounds(float start, float end) {
    startBound = start;
    endBound = end;
    // A step of zero pulls the place inside the new bounds at once.
    PanCamera(0);
}

bool MapCamera::CheckSingleTouch() const { return std::abs(CamDistance1 - CamDistance2) < Input::slack; }

// ------------------------------------------------------------------ Moved by the game

void MapCamera::ScollToWorldPosition(float x, std::function<void()> arrived, float seconds) {
    isVelocityPanning = false;
    tween::stopAll(*place);
    tween::moveX(*place, -x, seconds).done(std::move(arrived));
}

void MapCamera::FocusCameraToButton(const Node& target, std::function<void()> arrived, float seconds) {
    // With the camera at 300 and the target 100 to the right of this node's origin, x is 400.
    const float x = GetCameraPosition() + node().toLocal(target.worldPosition()).x;
    ScollToWorldPosition(std::clamp(x, startBound, endBound), std::move(arrived), seconds);
}

void MapCamera::TurnOnBlockerForCamera() {
    // A delayed release that is still pending would otherwise lift the new block.
    unblocking_.stop();
    IsScreenScrollAllowed = false;
}

void MapCamera::TurnOffBlockerForCamera(bool instantly) {
    unblocking_.stop();
    if (instantly)
        IsScreenScrollAllowed = true;
    else
        unblocking_ = after(.1f, [this] { IsScreenScrollAllowed = true; });
}

// ------------------------------------------------------------------ Moved by the finger

void MapCamera::PanCamera(float by) {
    // On a tablet an end of 1000 becomes 1200.
    const float reach = isIpad() ? tabletReach : 1;
    MoveToWorldPosition(std::clamp(GetCameraPosition() - by, startBound * reach, endBound * reach));
}

void MapCamera::onPress(Vec2 at) {
    if (!mayPan()) return;
    tween::stopAll(*place);
    isVelocityPanning = false;
    mouseOrTouchStarted = true;
    lastPanPosition = at.x;
    panVelocity = movedThisFrame_ = 0;
    CamDistance1 = CamDistance2 = GetCameraPosition();
}

void MapCamera::onDrag(Vec2 at) {
    if (!mouseOrTouchStarted) return;
    // The last position moves on even while panning is blocked, so the place doesn't jump once it
    // is allowed again.
    const float step = at.x - std::exchange(lastPanPosition, at.x);
    if (!mayPan()) return;
    movedThisFrame_ += step;
    PanCamera(step);
    CamDistance2 = GetCameraPosition();
}

void MapCamera::onRelease(Vec2) { isVelocityPanning = std::exchange(mouseOrTouchStarted, false) && mayPan(); }

// A finger that has come to rest before it lets go leaves the place where it is.
void MapCamera::onFrame() {
    constexpr float keptEachFrame = .9f;
    if (mouseOrTouchStarted) panVelocity = std::exchange(movedThisFrame_, 0);
    if (!isVelocityPanning) return;
    PanCamera(panVelocity);
    panVelocity *= keptEachFrame;
    // From 20 units a frame the glide ends after 29 frames.
    isVelocityPanning = std::abs(panVelocity) >= 1;
}

bool MapCamera::takeWheel(float notches) {
    constexpr float unitsANotch = 80;
    if (mayPan()) PanCamera(-notches * unitsANotch);
    return true;
}
