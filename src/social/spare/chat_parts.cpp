/*
 * Three components that work independently of one another. The detector polls its list each frame
 * and reports only changes, SetChatHeight moves a chat to its end and shows or hides the button
 * for that, and the keyboard manager runs one entry at a time and hands the outcome to a callback.
 */
#include "social/spare/chat_parts.h"

#include "shell/popups/overlays.h"

void ScrollPositionDetector::onFrame() {
    if (!scrollPositionMessagesReceiver) return;
    // With the offset of 100, a scroll of -101 is beyond the start and -100 is still normal. The
    // first frame with a receiver reports too, as position_ begins as unknown.
    const auto now = targetScrollRect->scrolled().y < -allowedHeightOffset ? beyondStart : normal;
    if (std::exchange(position_, now) == now) return;
    now == normal ? scrollPositionMessagesReceiver->OnScrollNormalPositionAchieved()
                  : scrollPositionMessagesReceiver->OnScrollStartPassed();
}

void SetChatHeight::GotoBottom() {
    scrollMoveTweener.stop();
    scrollMoveTweener = tween::value(list->share().y, 1, .7f, [this](float share) {
        list->setShare({0, share});
        EventRaisedOnMoveCompleteEvent();
    });
    scrollMoveTweener.ease(Ease::linear).with(node());
}

void SetChatHeight::SortChatStart() {
    TurnOffButtons();
    run(showLatest());
}
Routine SetChatHeight::showLatest() {
    while (CommonLoadingObject::Instance && CommonLoadingObject::Instance->loadingObj->activeSelf())
        co_await seconds(.1f);
    co_await seconds(1);
    alreadySet = true;
    list->setShare({0, 1});
    bottomButton->setActive(list->scrolled().y <= list->range().y - list->node().size().y);
}

void SetChatHeight::OnValuUpdate() {
    constexpr float farFromEnd = 200;
    bottomButton->setActive(list->scrolled().y <= list->range().y - farFromEnd);
    // Each move restarts the countdown, so the button goes four seconds after the last one.
    hiding_.stop();
    hiding_ = after(4, [this] { TurnOffButtons(); });
}

void TouchKeyBoardManager::OpenTouchKeyBoard(std::function<void(bool, std::string)> inputEnd) {
    if (std::exchange(isKeyBoardOpen, true)) return;
    onInputEnd = std::move(inputEnd);
    inputField->limit = 500;
    inputField->set(oldString);
    inputField->node().setActive(true);
    inputField->focus();
}
// Entering an empty field counts as leaving it.
void TouchKeyBoardManager::EnterPCPressed() { end(!inputField->text().empty()); }
void TouchKeyBoardManager::CanclePCPressed() { end(false); }

void TouchKeyBoardManager::end(bool entered) {
    // A second end does nothing, so the callback runs once for each opening.
    if (!std::exchange(isKeyBoardOpen, false)) return;
    oldString = entered ? "" : inputField->text();
    inputField->node().setActive(false);
    onInputEnd(entered, entered ? inputField->text() : "");
}
