/*
 * Describes the player from what the save holds, and decides whether an id or a name is theirs, so
 * that lists can treat them as one participant among others, with or without an account.
 */
#include "team_cloud/people/local_player.h"

#include "core/save/secure_store.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/users/user_manager.h"

LBUserDetail localPlayer() {
    LBUserDetail user;
    user.ID = StaticGameVariables::GuestID;
    user.DisplayName = GameUtilities::GetPlayerLoginName(SPrefs::GetString(DBKeys::Login_UserName));
    user.AvtarPic = SPrefs::GetInt(DBKeys::AvtarKey);
    user.AvtarFrame = SPrefs::GetInt(DBKeys::FrameKey);
    user.IsSelectFBPhoto = SPrefs::GetBool(DBKeys::IsSelectFBPhoto);
    user.FBProfilePicUrl = SPrefs::GetString(DBKeys::FBProfilePicURL);
    user.GoogleProfileUrl = SPrefs::GetString(DBKeys::GoogleProfileUrl);
    return user;
}

bool isSignedInAndLoaded() {
    return SignInState::IsLoggedIn && CurrentUser::IsCurrentUserLoaded() && !CurrentUser::loginId().empty();
}

// A blank id is ruled out first, or it would equal a login id that is still empty.
bool isPlayersId(const std::string& userId) {
    return userId == StaticGameVariables::GuestID ||
           (SignInState::IsLoggedIn && !isBlank(userId) && userId == CurrentUser::loginId());
}

std::string shownName(const LBUserDetail& user) {
    const std::string& name = user.DisplayName;
    // The name counts as missing if it is blank, a stored "You", or what GetPlayerLoginName gives
    // for no name. Only the player is then called "You", in their language; another's name stays
    // as it is.
    const bool unnamed = isBlank(name) || name == "You" || name == GameUtilities::GetPlayerLoginName({});
    return playersWords(unnamed && isPlayersId(user.ID) ? words("You") : name, 16);
}
