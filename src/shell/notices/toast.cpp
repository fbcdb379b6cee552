/*
 * Shows one short message at a time on a single reused panel. ShowToastMessage sets and measures
 * the text, ToastOpen moves the panel to the target canvas and animates it, and enabling it starts
 * ToastMessage's timer. When the time is up or the player has moved on, onFrame calls Hide, which
 * leads to ToastClose, and the end of that animation parks the panel again.
 */
#include "shell/notices/toast.h"

#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup.h"
#include "shell/widgets/free_place.h"

// ------------------------------------------------------------------ The panel's motion

void ToastMessageController::ShowToastMessage(const std::string& message, bool wantToApplyMultiLanguage) {
    if (!PopTargetCanvas) PopTargetCanvas = Scenes::find("PopTargetCanvas");
    if (toastMessage->IsActive() || !PopTargetCanvas) return;
    // The text comes first because it sets the panel's size, which ParentToCanvas needs to find a
    // free place.
    toastMessage->SetMessage(message, wantToApplyMultiLanguage);
    ToastOpen();
}

void ToastMessageController::ToastOpen() {
    playEffect(&SoundManager::SMALL_POPUP_IN);
    Node& panel = *popOpenCloseAnim->MyPanel;
    if (closing_) panel.setActive(false);  // so that the new message gets its full time
    closing_ = false;
    ParentToCanvas(panel);
    panel.setScale(0);
    popOpenCloseAnim->MyCanvasGroup->alpha = 0;
    // A closing sequence left to run would go on shrinking the panel and then park it with the new
    // message on it.
    moving_.stop();
    moving_ = sequence()
                  .append(tween::scale(panel, 1.03f, .25f).ease(Ease::linear))
                  .append(tween::scale(panel, .99f, .24f).ease(Ease::linear))
                  .append(tween::scale(panel, 1.01f, .23f).ease(Ease::linear))
                  .append(tween::scale(panel, 1, .22f).ease(Ease::linear))
                  .insert(0, tween::fade(panel, 1, .22f));
    moving_.real().with(panel);
}

void ToastMessageController::ToastClose() {
    closing_ = true;
    Node& panel = *popOpenCloseAnim->MyPanel;
    moving_.stop();
    moving_ = sequence()
                  .append(tween::scale(panel, 1.03f, .1f).ease(Ease::linear))
                  .append(tween::scale(panel, 1.05f, .1f).ease(Ease::linear))
                  .append(tween::scale(panel, .3f, .1f).ease(Ease::linear))
                  .insert(0, tween::fade(panel, 0, .2f));
    moving_.real().with(panel).done([this] { RemoveParent(*popOpenCloseAnim->MyPanel); });
}

void ToastMessageController::ParentToCanvas(Node& panel) {
    panel.setParent(PopTargetCanvas.get(), false);
    panel.toFront();
    const auto place = [&panel] {
        const Rect screen = Screen::safeArea();
        const Vec2 wanted{0, screen.corner.y + 60};  // over the shade, where hardly a popup reaches
        panel.setWorldPosition(freePlace(Rect::around(wanted, panel.size()), screen, withinReach(panel)).middle());
    };
    panel.need<Floating>().place = place;
    panel.setActive(true);
    place();
}

void ToastMessageController::RemoveParent(Node& panel) {
    panel.setParent(popOpenCloseAnim->UnsusedParentTransform.get(), false);
    panel.setActive(false);
}

// ------------------------------------------------------------------ The message

void ToastMessage::SetMessage(const std::string& value, bool wantToApplyMultiLanguage) {
    message->set(wantToApplyMultiLanguage ? words(value) : value);
    SizeFitter();
    tappedOver_.reset();
}

// One line where it fits, else as many as it takes.
void ToastMessage::SizeFitter() {
    // With the default spaceOffsetPos, words of 300 by 28 give a label of 302 by 30 and a panel of
    // 388 by 56; words 900 wide are measured again, wrapped at 640.
    constexpr float widest = 640;
    Vec2 words = measureText(message->text(), message->style);
    if (words.x > widest) words = measureText(message->text(), message->style, widest);
    message->node().setSize(words + Vec2{2, 2});
    node().setSize(words + spaceOffsetPos);
}

void ToastMessage::Hide(bool force) {
    if (force && Parent) Parent->ToastClose();
}

void ToastMessage::onEnable() {
    isHide = false;
    delayTimer = hasDelay;
    if (!wantHide) return;
    HideCoroutine = run(stayBusy());
    ClickHideCoroutine = run(watchTaps());
}

void ToastMessage::onFrame() {
    if (delayTimer > 0) delayTimer -= gameDelta();
    // While time is left, hasBeenLeft has to be asked each frame, since it also records the taps.
    // isHide lets the toast close only once per enabling.
    if ((delayTimer > 0 && !hasBeenLeft()) || isHide) return;
    isHide = true;
    Hide(true);
}

// By a tap that has led elsewhere since.
bool ToastMessage::hasBeenLeft() {
    const auto& popups = OpenPopupContainer::instance;
    const Node* inFront = popups && !popups->QueList.empty() ? popups->QueList.back().get() : nullptr;
    if (Input::pressedNow()) tappedOver_ = inFront;
    // No value means no tap yet, while null means a tap with no popup open. A tap on the bare map
    // records null, and a popup that it opens then differs from that, so the toast goes early.
    return tappedOver_ && *tappedOver_ != inFront;
}

Routine ToastMessage::stayBusy() {
    co_await realSeconds(hasDelay);
    ClickHideCoroutine.stop();
}

// A tap makes room for the next message.
Routine ToastMessage::watchTaps() {
    while (!Input::down()) co_await nextFrame();
    // The two routines race: whichever ends first stops the other, and IsActive turns false either
    // way.
    HideCoroutine.stop();
}
