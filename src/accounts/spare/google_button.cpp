#include "accounts/spare/google_button.h"

#include "accounts/sign_in.h"
#include "accounts/sign_in_toast.h"
#include "shell/notices/connectivity.h"

void GmailButtonScript::GoogleLoginClick() {
    if (!SignInSteps::tellsOffline()) return GoogleSignInDemo::SignInWithGoogle();
    if (auto& connection = InternetConnection::Instance) connection->ShowToast();
}
void GmailButtonScript::SignOutClick() {
    if (!SignInSteps::tellsOffline()) SignInOutToastMessage::ShowLogOutToast();
}
