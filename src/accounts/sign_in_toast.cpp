/*
 * Puts one message at a time into a shared panel, which opens if it isn't showing yet; the static
 * calls pass the message to the current instance.
 */
#include "accounts/sign_in_toast.h"

#include "accounts/prompts.h"
#include "core/text_sound/localised_text.h"
#include "platform/text/text.h"
#include "shell/popups/popup.h"

void SignInOutToastMessage::ShowMessage(const std::string& message, Mood mood) {
    MyMessage->set(message);
    showMood(mood);
    if (!isShowing()) OpenPanel();
}
void SignInOutToastMessage::OpenPanel() { PopOpenCloseAnimInstance->OpenPanel(); }
void SignInOutToastMessage::ClosePanel() { PopOpenCloseAnimInstance->ClosePanel(); }
bool SignInOutToastMessage::isShowing() const { return PopOpenCloseAnimInstance->isPopupOn; }

void SignInOutToastMessage::show(const std::string& message, Mood mood) {
    if (instance) instance->ShowMessage(message, mood);
}

// The message is taken by value because the coroutine compares it again after the wait.
Task<> SignInOutToastMessage::showFor(std::string message, Mood mood, float seconds) {
    Ref<SignInOutToastMessage> toast = instance;
    if (!toast) co_return;
    toast->ShowMessage(message, mood);
    co_await delay(int(seconds * 1000));
    // The scene may have gone meanwhile, or a newer message may have taken over the panel, which
    // then stays open.
    if (toast && toast->MyMessage->text() == message) toast->ClosePanel();
}

Task<> SignInOutToastMessage::ShowLogOutToast() {
    // Without a toast showFor ends at once, and the popup closes without the second's delay.
    co_await showFor(words("Log Out Success"), done, 1);
    if (auto& popup = SaveProgressPopupController::instance) popup->ClosePopup();
}
