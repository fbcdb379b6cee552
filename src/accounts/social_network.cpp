/*
 * Keeps the player's social account, the list of friends who play, and the dialogs for sharing.
 * ModifyFBLogin serves a player who asks to sign in, while AutoSignIn quietly takes up an earlier
 * session at the start. After a success both call GetFriendsPlayingThisGame, whose list IsFbFriend
 * then searches.
 */
#include "accounts/social_network.h"

#include "accounts/sign_in.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/utilities.h"
#include "core/services/web_cache.h"
#include "core/state/reward.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "core/time/server_clock.h"
#include "platform/doors/cloud.h"
#include "platform/doors/sharing.h"
#include "platform/doors/sign_in.h"
#include "platform/json.h"
#include "shell/external_links.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

static constexpr SignInPlatform platform = SignInPlatform::Facebook;
static constexpr int minutesForInviting = 5;

// ------------------------------------------------------------------ Signing in and out

void facebookLoginScript::onStart() {
    if (!isOffline() && SignInSteps::counts(platform)) AutoSignIn();
    listening_.add(ServerTimeCheckController::wakes, [this](int) { GetFriendsPlayingThisGame(); });
}

Task<> facebookLoginScript::AutoSignIn() {
    SignInAnswer answer = co_await SignIn::silently(SignInService::social);
    // Asked again after the wait, because a lost connection must not pass for a refusal, which
    // would make the player leave the account.
    if (isOffline()) co_return;
    if (answer.outcome != ServiceOutcome::success) co_return SaveOwner::leave(platform);
    // Sets the id alone; the name, email and picture in fbUserData stay as they were.
    fbUserData.UserID = answer.account.id;
    GetFriendsPlayingThisGame();
}

Task<> facebookLoginScript::ModifyFBLogin(std::function<void(const std::optional<FBUserData>&)> callback) {
    SignIn::out(SignInService::social);
    const std::optional<Account> account = co_await SignInSteps::signIn(platform);
    // A failed or cancelled attempt also clears the flag that an earlier success has set.
    IsSignInDone = account.has_value();
    if (!account) co_return callback(std::nullopt);
    fbUserData = {account->id, account->name, account->email, account->picture};
    SPrefs::SetString(DBKeys::FBDisplayName, account->name);
    SPrefs::SetString(DBKeys::FBProfilePicURL, account->picture);
    // Comes after the profile and the stored name and picture are written, so that whoever hears
    // of it can read the new ones. The friends and the sync follow.
    callback(fbUserData);
    GetFriendsPlayingThisGame();
    SignInSteps::syncIfSignedIn(platform);
}

void facebookLoginScript::LogOut() {
    IsSignInDone = false;
    SaveOwner::leave(platform);
    // The player may still be signed in with another platform. The cloud's user must then lose the
    // social id too, since IsFbFriend compares that id.
    if (!SignInState::IsLoggedIn || !CurrentUser::IsCurrentUserLoaded()) return;
    guarded("Facebook Logout Time CurrentUser Update Error", [] {
        CurrentUser::User().FBUserID = CurrentUser::User().FBProfilePicUrl = "";
        UserManager::UpdateUserToServer(CurrentUser::User());
    });
}

// ------------------------------------------------------------------ Friends

Task<> facebookLoginScript::GetFriendsPlayingThisGame() {
    auto friends = co_await SignIn::friends();
    // Without an answer the old list stays; it is cleared once a new one has arrived.
    if (!friends) co_return DebugClass::DebugNormalMessage("GetFriendsPlayingThisGame: no answer");
    fbFriendsDataList.clear();
    for (const Account& it : *friends) fbFriendsDataList.push_back({it.id, it.name, it.picture});
}

// Goes from the game's id to that user's FBUserID and looks for it among the friends. Until users
// and teams are loaded the answer is false, even for a friend.
bool facebookLoginScript::IsFbFriend(const std::string& userId) const {
    if (!APIHandler::IsLoadedUsersAndTeams()) return false;
    UserPtr user = AllUsers::GetUserDetail(userId);
    return user && std::ranges::count(fbFriendsDataList, user->FBUserID, &FBFriendData::id) > 0;
}

void facebookLoginScript::GetDownloadURL(const std::string& friendId, TakesPicture callback) const {
    // The id becomes part of the address below, so one that Cloud::isId turns down ends here with
    // no picture.
    if (!Cloud::isId(friendId)) return callback(nullptr);
    // Expects a reply like {"data": {"url": "..."}}. A failed load or a missing field leaves the
    // link empty, and the callback then gets null. The callback is copied because the reply can
    // come after this method has returned.
    auto read = [callback](const TextLoadProcessResult& reply) {
        std::string link;
        if (reply.isLoadSuccessfull)
            guarded("GetDownloadURL", [&] { link = parseJson(reply.text).at("data").at("url"); });
        link.empty() ? callback(nullptr) : DownloadImage(link, callback);
    };
    DownloadTextCacher::Instance->OnStartDownloadText(graphHost + friendId + "/picture?type=large", read);
}

void facebookLoginScript::DownloadImage(const std::string& link, TakesPicture callback) {
    DownloadImageCacher::Instance->OnStartDownloadImage(
        link, [callback](const ImageLoadProcessResult& result) { callback(result.loadedImage); });
}

// ------------------------------------------------------------------ Inviting

static Share invitation(std::string subject, std::string link) {
    return {std::move(subject), words("Hey! Come and play this awesome game!"), std::move(link), "facebook"};
}

void facebookLoginScript::FacebookShare() {
    Sharing::share(invitation(words("Please Check it out, Brisolo!"), ExtentionMethods::GetRateUsLink()));
}

Task<> facebookLoginScript::FacebookGameRequest() {
    co_await Sharing::share(invitation("Brisolo", ""));
    // The result of the share isn't looked at, so the 5 minutes are saved as soon as the wait for
    // it is over.
    MyDB::SaveRewardData(RewardType::InfiniteHeartTime, minutesForInviting);
}

void facebookLoginScript::FacebookInviteForDeepLink() {
    Share request = invitation("Brisolo", "");
    // For a player with the id u7 the request carries {"sentByUser": "u7"}.
    request.data = jsonText({{"sentByUser", CurrentUser::User().ID}});
    Sharing::share(request);
}
