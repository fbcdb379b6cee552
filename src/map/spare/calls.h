// What could be asked of the map, and told it. Nobody does.
#pragma once
#include <functional>

#include "map/map_camera.h"
#include "map/restaurants/restaurant_list.h"

inline MyTruckButton::State GetThisTruckState(const MyTruckButton& button) { return button._currentState; }
inline void DragBegin(MapCamera& camera) { camera.isScrollViewDragging = true; }
inline void DragEnd(MapCamera& camera) {
    camera.after(.05f, [&camera] { camera.isScrollViewDragging = false; });
}
inline void MoveToWorldPositionAndDelayBeforeContinue(MapCamera& camera, float x, float delay,
                                                      std::function<void()> then) {
    camera.MoveToWorldPosition(x);
    camera.after(delay, std::move(then));
}
