#include "shell/widgets/in_out_popup.h"

#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "platform/draw.h"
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
    auto& group = TryAdd_TryGet_Component::GetComponentOrAdd<Group>(panel());
    group.alpha = 1;
    group.touchable = true;
    panel().setScale(.3f);
    dim(1, .5f);
    sequence()
        .append(tween::scale(panel(), 1.03f, .225f))
        .append(tween::scale(panel(), .99f, .135f))
        .append(tween::scale(panel(), 1, .09f))
        .real()
        .id(this)
        .done([this] {
            if (OpenAction) OpenAction();
        });
}

void IN_OUT_Pop::OutEffectAnim() {
    if (!node().active()) return;
    GameUtilities::HideBannerAD(&node());
    tween::stopAll(this);
    panel().need<Group>().touchable = false;
    dim(0, .2f);
    sequence()
        .append(tween::scale(panel(), 1.15f, .12f))
        .append(tween::scale(panel(), .3f, .08f))
        .join(tween::fade(panel(), 0, .08f))
        .real()
        .id(this)
        .done([this] {
            node().setActive(false);
            if (CloseAction) CloseAction();
        });
}

// ------------------------------------------------------------------ With its node

OtherPopup& PopOnOffHelper::entry() {
    auto& entry = TryAdd_TryGet_Component::GetComponentOrAdd<OtherPopup>(node());
    if (!entry.BackCloseEvent) entry.BackCloseEvent = [this] { node().setActive(false); };
    return entry;
}
void PopOnOffHelper::onEnable() {
    if (instance) instance->InAnimation();
    entry().AddThisPopup();
}
void PopOnOffHelper::onDisable() {
    if (instance) instance->OutEffectAnim();
    entry().RemoveThisPopup();
}

void closeOnBack(Node& popup, std::function<void()> close) {
    popup.attach<OtherPopup>().BackCloseEvent = std::move(close);
    popup.attach<PopOnOffHelper>();
}
