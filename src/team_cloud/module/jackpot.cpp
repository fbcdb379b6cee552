/*
 * Writes and reads the single shared record of the latest jackpot winner. Adding makes sure that
 * the current user is loaded, then sets the document with the time in ticks and what is needed to
 * show the player. Getting turns that document back into a small user record and passes it to the
 * callback.
 */
#include "team_cloud/module/jackpot.h"

#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/sign_in_state.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/users/user_manager.h"

Task<> SpinWheelJackpot::AddSpinJackPotUser(std::string userId) {
    if (!APIHandler::isOpen() || !SignInState::IsLoggedIn || isBlank(userId)) co_return;
    // Name and avatar are taken from the current user, so that has to be loaded first. The id
    // written is the argument, which therefore has to be the current player's own.
    if (isBlank(CurrentUser::User().ID)) {
        UserManager::Read read = co_await UserManager::readUser(userId);
        if (!read.user) co_return;
        CurrentUser::SetCurrentUser(read.user);
    }
    const LBUserDetail& user = CurrentUser::User();
    if (!Paths::IsFirebaseInitialized()) co_return;
    // The write isn't awaited, so the task ends without telling whether it succeeded.
    Cloud::set(Paths::GetSpinJackpotUserRoot(), {{"Time", GameUtilities::Now().ticks},
                                                 {"UserId", userId},
                                                 {"DisplayName", user.DisplayName},
                                                 {"AvtarPic", user.AvtarPic},
                                                 {"AvtarFrame", user.AvtarFrame}});
}

Task<> SpinWheelJackpot::GetSpinJackPotUser(std::function<void(bool, int64_t, UserPtr)> jackpotUser) {
    if (!APIHandler::isOpen()) co_return jackpotUser(false, 0, nullptr);
    if (!Paths::IsFirebaseInitialized()) co_return;
    CloudRead read = co_await Cloud::get(Paths::GetSpinJackpotUserRoot());
    if (read.outcome != CloudRead::found) co_return jackpotUser(false, 0, nullptr);
    // `from` serves to parse the fields, but it sets the ID to that of the document. The winner's
    // own id is in "UserId", hence a second record with just the fields that were written.
    UserPtr written = LBUserDetail::from(read.document), winner = std::make_shared<LBUserDetail>();
    winner->ID = read.document.text("UserId");
    winner->DisplayName = written->DisplayName;
    winner->AvtarPic = written->AvtarPic;
    winner->AvtarFrame = written->AvtarFrame;
    jackpotUser(true, read.document.number("Time"), winner);
}
