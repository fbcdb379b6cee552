// The view on a place that is wider than the screen. One finger drags it sideways; let go, it glides on and slows down,
// and it never leaves its bounds. It stands on the node that takes the touches, and moves the place the other way.
#pragma once
#include <functional>

#include "core/engine.h"
#include "platform/ui/input.h"

class MapCamera : public Single<MapCamera, DragArea> {
  public:
    static constexpr float tabletReach = 1.2f;  // times the bounds
    Ref<Node> place;                            // a child of this node
    float startBound = 0, endBound = 0;
    bool IsScreenScrollAllowed = true;
    bool isScrollViewDragging = false;  // a list that lies over it has the finger

    static bool isIpad();
    void SetCameraBounds(float start, float end);
    float GetCameraPosition() const { return -place->position().x; }
    bool CheckSingleTouch() const;  // the last touch hasn't moved it

    void MoveToWorldPosition(float x) { place->setPosition({-x, place->position().y}); }
    void ScollToWorldPosition(float x, std::function<void()> arrived, float seconds = 1);
    void FocusCameraToButton(const Node& target, std::function<void()> arrived, float seconds);

    void TurnOnBlockerForCamera();
    void TurnOffBlockerForCamera(bool instantly);

    bool wantsFinger(Vec2 way) const override { return mayPan() && std::abs(way.x) > Input::slack; }
    bool takeWheel(float notches) override;
    void onPress(Vec2 at) override;
    void onDrag(Vec2 at) override;
    void onRelease(Vec2 at) override;
    void onFrame() override;

  private:
    bool mayPan() const { return IsScreenScrollAllowed && !isScrollViewDragging; }
    void PanCamera(float by);

    float lastPanPosition = 0, panVelocity = 0;  // of the finger; units a frame
    float CamDistance1 = 0, CamDistance2 = 0;    // where it was when the touch began, and at its latest step
    float movedThisFrame_ = 0;
    bool mouseOrTouchStarted = false, isVelocityPanning = false;
    RoutineHandle unblocking_;
};
