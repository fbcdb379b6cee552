/*
 * Scales a backdrop to cover the visible area, moves what stands on it along, and tells tablets by
 * their physical height.
 */
#include "shell/launch/screen_fitting.h"

#include "platform/doors/device.h"

// ------------------------------------------------------------------ Backdrops

void Backdrop::stand(Node& thing, Vec2 foot) {
    thing.setPivot({.5f, 0});
    things_.push_back({thing, foot});
}

void Backdrop::place() {
    Vec2 visible = Screen::visible();
    if (visible == visible_) return;
    visible_ = visible;
    float wide = visible.x / node().size().x, high = visible.y / node().size().y;
    // Never below 1. A 1000 by 500 node in a 1200 by 750 view gets 1.5 with everywhere, 1.2 with
    // acrossWidth.
    float scale = std::max({1.f, wide, fit_ == everywhere ? high : 0});
    node().setScale(scale);
    for (auto& [thing, foot] : things_) {
        if (!thing) continue;
        float lowest = 14 - visible.y / 2;
        thing->setPosition({foot.x * std::max(1.f, wide), std::max(lowest, foot.y * scale)});
        thing->setScale(1 + (scale - 1) * .4f);
    }
}

bool BaseScreenDetails::IsTabletDevice() const { return float(Drawing::shape().height) / Device::dpi() >= 3.1f; }
