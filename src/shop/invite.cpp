/*
 * Offers a fixed text and a link through the platform's sharing, and logs the outcome and the
 * chosen app.
 */
#include "shop/invite.h"

#include "core/engine.h"
#include "platform/doors/sharing.h"
#include "shell/external_links.h"

// The caller doesn't wait for this, so the result is logged whenever the sharing ends.
static Task<> share(Share share) {
    Sharing::Answer answer = co_await Sharing::share(std::move(share));
    logInfo("Share result: " + std::to_string(int(answer.outcome)) + ", selected app: " + answer.app);
}

void InviteFriendsNativeShare::InviteFriendsThroughNativeShare() {
    share({.subject = "Play Brisolo : Cooking Games !",
           .text = "Brisolo : Cooking Games with Me !",
           .link = ExtentionMethods::GetRateUsLink()});
}
