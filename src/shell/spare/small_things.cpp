/*
 * Holds the longer methods of small, independent components. Most work from the engine's calls,
 * once on waking or anew each frame, and change their own node or one they refer to.
 */
#include "shell/spare/small_things.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/scene/clip.h"
#include "platform/ui/ui.h"

Routine selfDestroyer::destroySoon() {
    co_await seconds(1.5f);
    node().destroy();
}

void Rotate::onFrame() {
    angle += 100 * gameDelta();
    // Only the width follows the cosine: it is zero at 90 degrees and mirrored at 180. A full turn
    // takes 3.6 seconds of game time.
    node().setScale({facing_.x * std::cos(angle * std::numbers::pi_v<float> / 180), facing_.y});
}

void RawImageAnimation::onWake() {
    if (!node().get<Clipping>()) node().attach<Clipping>();
    tiles_ = node().add("Tiles");
    const Vec2 size = node().size();
    // Four copies, two by two, keep the rectangle covered while they shift by up to one full size;
    // Clipping hides the rest.
    for (Vec2 place : {Vec2{0, 0}, {1, 0}, {0, 1}, {1, 1}}) addPicture(*tiles_, imag, place * size, size);
}
void RawImageAnimation::onFrame() {
    temp += moveSpeedForAxis * frameSeconds;
    // Keeps the shift from 0 up to 1 for negative speeds too: -.25 becomes .75, which looks the
    // same because the copies repeat.
    temp -= {std::floor(temp.x), std::floor(temp.y)};
    tiles_->setPosition(-temp * node().size());
}

void UIAnimOffScript::onWake() {
    if (TargetAnim) TargetAnim->bind("TurnOffAnimator", [this] { TurnOffAnimator(); });
}
void UIAnimOffScript::TurnOffAnimator() { TargetAnim->setEnabled(false); }

void ScreenInSideSetter::CheckForNewPoss() {
    const Rect safe = Screen::safeArea();
    for (auto& mark : BoundCheckers) {
        // The place is read anew for each mark, so a shift made for an earlier mark is counted if
        // the mark moves with the node.
        const float x = mark->worldPosition().x, inside = std::clamp(x, safe.corner.x, safe.end().x);
        if (x != inside) node().setWorldPosition(node().worldPosition() + Vec2{inside - x, 0});
    }
}

// The screen's middle is zero, so 0 gives the left edge, .5 the middle and 1 the right edge.
Vec2 ScreenInSideSetter::GetPossFromWidth(float x) { return Screen::toWorld(Vec2{x - .5f, -.5f} * Screen::visible()); }

void LevelScreenBottomNotificationSetter::CheckForNotification() {
    // Missing entries are passed over, and an empty list switches the dot off.
    notification->setActive(std::ranges::any_of(list, [](auto& waiting) { return waiting && waiting->activeSelf(); }));
}
