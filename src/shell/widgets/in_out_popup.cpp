/*
 * Brings a popup in with bounces and out with a shrink and a fade. InAnimation switches the node
 * on, OutEffectAnim switches it off when the fade is done, and both first stop the tweens tagged
 * with this component. PopOnOffHelper ties this to a node's being enabled and also enters it among
 * the popups that the back key closes.
 */
#include "shell/widgets/in_out_popup.h"

#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "shell/popups/popup.h"

Node& IN_OUT_Pop::panel() const {
    Node* panel = node().find("Panel");
    return panel ? *panel : node();
}

void IN_OUT_Pop::dim(float alpha, float seconds) {
    Node* dimmer = node().find("Dimmer");
    if (dimmer) tween::fade(*dimmer, alpha, seconds).real().id(this);
}

void IN_OUT_Pop::InAnimation(std::function<void()> open, std::function<void()> close) {
    OpenAction = std::move(open);
    CloseAction = std::move(close);
    tween::stopAll(this);
    node().setActive(true);
    // OutEffectAnim leaves the panel at alpha 0 and untouchable, so both are set back here.
    auto& group = TryAdd_TryGet_Component::GetComponentOrAdd<Group>(panel());
    group.alpha = 1;
    group.touchable = true;
    dim(1, .5f);
    if (JustInsideAnimation.empty())
        bounce(panel(), popUpAnimationType == MILD_SCALE ? 1 : .3f).done([this] {
            if (OpenAction) OpenAction();
        });
    popInParts();
}

Sequence IN_OUT_Pop::bounce(Node& part, float from, float wait) {
    // Set before the wait, so a part that starts from 0 stays unseen until its turn.
    part.setScale(from);
    Sequence bounce = sequence();
    bounce.wait(wait)
        .append(tween::scale(part, 1.03f, .225f))
        .append(tween::scale(part, .99f, .135f))
        .append(tween::scale(part, 1, .09f))
        .real()
        .id(this);
    return bounce;
}

// Returns when the next one is to follow.
float IN_OUT_Pop::popIn(const Nodes& parts, float from, float gap, float wait) {
    for (auto& part : parts) {
        // A missing or inactive part takes no turn. Three shown parts with a gap of .05 start at
        // 0, .05 and .1, and .15 is returned for the first button.
        if (!part || !part->activeSelf()) continue;
        bounce(*part, from, wait);
        wait += gap;
    }
    return wait;
}

void IN_OUT_Pop::popInParts() {
    float wait = popIn(AffectableObject, 0, WaitFactor, 0);
    wait = popIn(ButtonObjects, .49f, ButtonWaitFactor, wait);
    popIn(JustInsideAnimation, 0, WaitFactor, wait);
    for (size_t i = 0; i < std::min(RotateObjects.size(), AffectableObject.size()); ++i) {
        if (!RotateObjects[i]) continue;
        // Counted by number, so object 0 spins in at .05, one step after the first affectable
        // object.
        const float turns = WaitFactor * float(i + 1);
        bounce(*RotateObjects[i], 0, turns);
        RotateObjects[i]->setRotation(180);
        tween::rotate(*RotateObjects[i], 0, .2f).delay(turns).real().id(this);
    }
    if (!OutSideParentObject) return;
    OutSideParentObject->setActive(true);
    bounce(*OutSideParentObject, .49f);
}

void IN_OUT_Pop::OutEffectAnim() {
    // If it is already off, CloseAction isn't called either.
    if (!node().active()) return;
    GameUtilities::HideBannerAD(&node());
    tween::stopAll(this);
    panel().need<Group>().touchable = false;
    dim(0, .2f);
    // A copy, so adding the frame leaves the popup's own list as it was.
    Nodes leaving = JustInsideAnimation.empty() ? Nodes{panel()} : JustInsideAnimation;
    leaving.push_back(OutSideParentObject);
    for (auto& part : leaving)
        if (part)
            sequence().append(tween::scale(*part, 1.15f, .12f)).append(tween::scale(*part, .3f, .08f)).real().id(this);
    // .12 of delay and .08 of fading end together with the shrinking and the dimmer, at .2
    // seconds, so nothing is cut off.
    tween::fade(panel(), 0, .08f).delay(.12f).real().id(this).done([this] {
        node().setActive(false);
        if (OutSideParentObject) OutSideParentObject->setActive(false);
        if (CloseAction) CloseAction();
    });
}

// ------------------------------------------------------------------ With its node

OtherPopup& PopOnOffHelper::entry() {
    auto& entry = TryAdd_TryGet_Component::GetComponentOrAdd<OtherPopup>(node());
    // An action that closeOnBack has set stays.
    if (!entry.BackCloseEvent) entry.BackCloseEvent = [this] { node().setActive(false); };
    return entry;
}
void PopOnOffHelper::onEnable() {
    // Without an instance, as after closeOnBack, nothing is animated and only the entry for the
    // back key is kept.
    if (instance) instance->InAnimation();
    entry().AddThisPopup();
}
void PopOnOffHelper::onDisable() {
    if (instance) instance->OutEffectAnim();
    entry().RemoveThisPopup();
}

void closeOnBack(Node& popup, std::function<void()> close) {
    // Comes before the helper, whose entry() then finds this component and its action instead of
    // adding one that just switches the node off.
    popup.attach<OtherPopup>().BackCloseEvent = std::move(close);
    popup.attach<PopOnOffHelper>();
}
