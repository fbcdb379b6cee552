/*
 * Builds an invitation or a boast with a link to the game and hands it to the platform's sharing.
 * All three entry points end in the coroutine share and don't wait for it, so the outcome reaches
 * the log and not the caller.
 */
#include "shop/prompts/invite.h"

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/device.h"
#include "platform/doors/sharing.h"
#include "shell/external_links.h"

static Task<> share(Share share) {
    Sharing::Answer answer = co_await Sharing::share(std::move(share));
    logInfo("Share result: " + std::to_string(int(answer.outcome)) + ", selected app: " + answer.app);
}

static Share invitation() {
    return {.subject = words("Play Brisolo : Cooking Games !"),
            .text = words("Brisolo : Cooking Games with Me !"),
            .link = ExtentionMethods::GetRateUsLink()};
}

void InviteFriendsNativeShare::InviteFriendsThroughNativeShare() { share(invitation()); }

void InviteFriendsNativeShare::InviteFriendsThroughFBMessenger() {
    Share invite = invitation();
    // Where the app isn't installed, the invitation keeps its default and goes the same way as the
    // general one.
    if (Device::installed(ExtentionMethods::messengerApp())) invite.app = ExtentionMethods::messengerApp();
    share(invite);
}

void InviteFriendsNativeShare::ShareStreakScoreWithFriendsThroughNativeShare() {
    // A streak of 7 replaces {0} after words has looked up the sentence, so a translation can put
    // the number where it likes.
    const std::string streak = std::to_string(SPrefs::GetInt(DBKeys::StreakCount));
    share({.subject = words("Win Streak"),
           .text = withValues(words("I've passed {0} levels in a row"), {streak}),
           .link = ExtentionMethods::GetRateUsLink()});
}
