/*
 * Runs start animations one after another, shows tips on a label and fits a node between the
 * screen's cut-outs. The animations form a chain: each gets a callback that starts the next, and
 * the end of the chain calls the stored action. The notch anchors are static and shared, so they
 * are worked out once and then applied by each NotchSolution in onStart().
 */
#include "shell/spare/scene_parts.h"

#include "platform/text/text.h"
#include "platform/ui/ui.h"

bool LevelSceneStartAnimationPlayerSystem::CanPlayAnimations() const {
    return std::ranges::any_of(levelSceneStartAnimations, [](auto& it) { return it && it->CheckForAnimationPlay(); });
}

void LevelSceneStartAnimationPlayerSystem::OnPlayLevelSceneStartAnimationSystem(std::function<void()> over) {
    actionToCallOnAllAnimationsOver = std::move(over);
    // PlayNextAnimation() counts up before it looks, so -1 makes it begin with entry 0.
    index = -1;
    PlayNextAnimation();
}

void LevelSceneStartAnimationPlayerSystem::PlayNextAnimation() {
    ++index;
    if (index < int(levelSceneStartAnimations.size()) && levelSceneStartAnimations[index]->CheckForAnimationPlay())
        levelSceneStartAnimations[index]->OnPlayAnimation([self = Ref(this)] {
            // The component may be gone by the time the animation ends, hence the check before
            // going on.
            if (self) self->PlayNextAnimation();
        });
    else
        OnAllAnimationsOver();
}

void LevelSceneStartAnimationPlayerSystem::OnAllAnimationsOver() {
    if (actionToCallOnAllAnimationsOver) actionToCallOnAllAnimationsOver();
}

std::string TipTextChanger::GetTipsLevelWise() const {
    // Level 0 has no conditions of its own here: it also takes the tips meant for level 1.
    return chooseTip(tipsClass, currentTipType, [](const TipsShowCon& condition, int level) {
        return condition.level == level || (condition.level == 1 && level == 0);
    });
}

void TipTextChanger::TipChange() {
    if (TipText) TipText->set(GetTipsLevelWise());
}

void TipTextChanger::ClickEffect(Vec2 scale, float seconds, float secondsBack, Ease ease) {
    Node& label = TipText->node();
    // Stops a squash that still runs, so that two sequences don't pull at the same scale. The
    // label ends at scale 1, whatever it had before.
    click_.stop();
    click_ = sequence();
    click_.append(tween::scale(label, scale, seconds).ease(ease))
        .append(tween::scale(label, 1, secondsBack).ease(ease))
        .real();
}

void ScreenNotch::CalculateScreenPositionForNotch() {
    const Vec2 screen = Screen::visible();
    safeArea = Screen::safeArea();
    // Screen coordinates have their zero in the middle, anchors at the corner: x = -300 on a width
    // of 750 gives -.4 + .5 = .1.
    auto share = [&](Vec2 corner) { return Vec2{corner.x / screen.x + .5f, corner.y / screen.y + .5f}; };
    MinAnchor = share(safeArea.corner);
    MaxAnchor = share(safeArea.end());
    IsCalculated = true;
}

void NotchSolution::onWake() {
    if (!ScreenNotch::IsCalculated) ScreenNotch::CalculateScreenPositionForNotch();
}
void NotchSolution::ResetScreen() {
    // The upper and lower anchors are read first and put back unchanged; only left and right
    // follow the safe area.
    Vec2 low = node().anchorLow(), high = low + node().anchorSpan();
    node().setAnchors({ScreenNotch::MinAnchor.x, low.y}, {ScreenNotch::MaxAnchor.x, high.y});
    Layout::settle(node());
}
