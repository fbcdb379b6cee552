// What a Google button that stands by itself would call. There is none: accounts/sign_in_buttons.h has the buttons.
#pragma once

struct GmailButtonScript {
    static void GoogleLoginClick();
    static void SignOutClick();  // only says so
};
