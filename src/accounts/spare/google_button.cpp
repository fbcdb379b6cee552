/*
 * Passes a sign-in click on to the Google flow, or shows a toast when offline; the sign-out click
 * just shows a message.
 */
#include "accounts/spare/google_button.h"

#include "accounts/sign_in.h"
#include "accounts/sign_in_toast.h"
#include "shell/notices/toast.h"

void GmailButtonScript::GoogleLoginClick() {
    if (!SignInSteps::tellsOffline()) return GoogleSignInDemo::SignInWithGoogle();
    showToast("Please Check Your Internet Connection!!");
}
void GmailButtonScript::SignOutClick() {
    if (!SignInSteps::tellsOffline()) SignInOutToastMessage::ShowLogOutToast();
}
