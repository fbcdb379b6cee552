/*
 * Moves a popup in and out and keeps isPopupOn and IsClosing in step with that. With a
 * PopOpenCloseAnim the motion is left to it, and the popup counts as off as soon as closing
 * begins. Without one, ShowPopup and HidePopup run tweens of their own, and Hide follows when the
 * closing tween ends. The two builders at the end set up the first kind.
 */
#include "social/popups/popup_view.h"

#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "social/popups/popup_manager.h"

void PopupView::onStart() {
    if (!IsInitilized) Initilized();
}

void PopupView::Initilized() {
    IsInitilized = true;
    isPopupOn = false;
    if (popOpenCloseAnim) popOpenCloseAnim->MyPanel->setActive(false);
}

void PopupView::Show() {
    // A popup may be shown before its onStart has run. The flag then keeps onStart from setting
    // isPopupOn back to false.
    if (!IsInitilized) Initilized();
    isPopupOn = true;
    IsClosing = false;
    if (!popOpenCloseAnim) return ShowPopup();
    popOpenCloseAnim->IsAutoClose = false;
    popOpenCloseAnim->OpenPanel();
}

void PopupView::Hide() {
    isPopupOn = IsClosing = false;
    if (Background) node().setActive(false);
}

void PopupView::CloseClick() {
    IsClosing = true;
    if (!popOpenCloseAnim) return HidePopup();
    popOpenCloseAnim->ClosePanel();
    Hide();
}

// ------------------------------------------------------------------ Its own motions

using enum PopupView::SelectPopupAnimation;
static constexpr float faint = .1f;  // the background is never clear

Vec2 PopupView::comesFrom(SelectPopupAnimation slide) {
    bool upright = slide == MoveTopToBottom || slide == MoveBottomToTop;
    // MoveTopToBottom gives (0, 1100) and MoveLeftToRight gives (-3000, 0). HidePopup negates the
    // result, so the panel leaves in the direction in which it came.
    return (upright ? Vec2{0, 1100} : Vec2{3000, 0}) * (slide == MoveTopToBottom || slide == MoveRightToLeft ? 1 : -1);
}

void PopupView::ShowPopup() {
    if ((hasFadeAnim || popupAnim == Fade) && popupAnim != None) {
        if (auto* group = Background ? Background->get<Group>() : nullptr) group->alpha = faint;
        fadeBackground(1);
    }
    effect.stop();
    if (popupAnim == None) {
        takeOpenPose();
    } else if (popupAnim == Scale) {
        Popup->setScale(0);
        Sequence bounce = sequence().wait(.01f);
        // With PopupUpScale at .7 the panel swings through .77, .665 and .735 to rest at .7, which
        // takes .825 seconds after the short wait.
        for (float share : {1.1f, .95f, 1.05f, 1.f}) bounce.append(tween::scale(*Popup, PopupUpScale * share, .20625f));
        effect = bounce;
    } else if (popupAnim != Fade) {
        Popup->setPosition(comesFrom(popupAnim));
        effect = tween::move(*Popup, {}, animationduration);
    }
    restBackButton();
}

void PopupView::HidePopup() {
    restBackButton();
    effect.stop();
    if (popupAnim == None) {
        takeOpenPose();
        return Hide();
    }
    // Scaling or sliding puts its own tween in effect below. With Fade alone this one stays there,
    // and Hide waits for it.
    if (hasFadeAnim || popupAnim == Fade) effect = fadeBackground(faint);
    if (popupAnim == Scale) {
        effect = sequence()
                     .append(tween::scale(*Popup, PopupUpScale * 1.2f, .1f))
                     .append(tween::scale(*Popup, 0, animationduration - .1f));
    } else if (popupAnim != Fade) {
        Popup->setPosition({});
        effect = tween::move(*Popup, comesFrom(popupAnim) * -1, animationduration);
    }
    effect.with(node()).done([this] { Hide(); });
}

void PopupView::takeOpenPose() {
    Popup->setPosition({});
    Popup->setScale(1);
    if (auto* group = Background ? Background->get<Group>() : nullptr) group->alpha = 1;
}

Tween PopupView::fadeBackground(float to) {
    bool fades = Background && Background->get<Group>();
    // Without a Group there is nothing to fade, but a wait of the same length still gives
    // HidePopup an end on which to call Hide.
    return fades ? tween::fade(*Background, to, animationduration) : tween::wait(animationduration);
}

void PopupView::restBackButton() {
    Ref<Button> button = IsBack && Background ? Background->get<Button>() : nullptr;
    if (!button) return;
    button->interactable = false;
    after(animationduration, [button] { button->interactable = true; });
}

// ------------------------------------------------------------------ The look

Node& buildTeamPopup(PopupView& popup, SelectPopup kind) {
    popup.kind = kind;
    popup.popOpenCloseAnim = popup.node().attach<PopOpenCloseAnim>();
    popup.popOpenCloseAnim->IsAutoClose = false;
    // Closing goes through the manager, so that its listeners are told. THIS is read when the
    // popup closes, not when it is built.
    popup.Popup = buildPopup(*popup.popOpenCloseAnim, [kind] { PopupManager::THIS->WhichPopupOff(kind); });
    return *popup.Popup;
}

Node& buildTeamPopup(PopupView& popup, SelectPopup kind, std::string title, std::string ribbonColour, Vec2 size) {
    Node& panel = buildTeamPopup(popup, kind);
    return addPanel(panel, std::move(title), std::move(ribbonColour), size, popup.popOpenCloseAnim->BackCloseEvent);
}
