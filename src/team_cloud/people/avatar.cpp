/*
 * Turns a player's record into a face: a drawn avatar, a frame, and over the avatar a photograph
 * when one is to be had. addProfilePicture builds the nodes; SetData then draws through show and
 * asks NewProfilePicScript for the photograph, whose answer may come later. Photographs are shared
 * between faces in one map by address. A tap goes to the profile screen, by way of LoadData when
 * there is no record to show or the player's own is not loaded yet.
 */
#include "team_cloud/people/avatar.h"

#include <map>

#include "core/services/network.h"
#include "core/services/web_cache.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/sign_in_state.h"
#include "core/time/server_clock.h"
#include "platform/ui/ui.h"
#include "shell/notices/toast.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

// ------------------------------------------------------------------ Photographs

static std::map<std::string, std::shared_ptr<const Texture>> ProfileCacheDic;  // none: it couldn't be had
// Emptied on waking from anything but a nap, so that changed photographs, and addresses that gave
// none, are asked for again.
static const Listening newDay = ServerTimeCheckController::wakes.add([](auto absence) {
    if (absence != ServerTimeCheckController::nap) ProfileCacheDic.clear();
});

void NewProfilePicScript::LoadImageUsingTask(std::string address) {
    url = std::move(address);
    imageToUpdate->texture = nullptr;
    LoaderState(false);
    if (url.empty() || isOffline() || !DownloadImageCacher::Instance) return;
    // An entry without a texture counts as an answer too: such an address is not tried again until
    // the map is emptied.
    if (auto cached = ProfileCacheDic.find(url); cached != ProfileCacheDic.end()) {
        imageToUpdate->texture = cached->second;
        return;
    }
    LoaderState(true);
    DownloadImageCacher::Instance->OnStartDownloadImage(
        url, [self = Ref(this), asked = url](const ImageLoadProcessResult& result) {
            // A failure is remembered only while online. Offline it says nothing about the
            // address, so the next face to need it asks again.
            if (result.loadedImage || !isOffline()) ProfileCacheDic.emplace(asked, result.loadedImage);
            // The face may be gone, or a reused row may want another player by now. If A is asked
            // for and then B, A's answer is stored but not shown, and the loader stays on for B.
            if (!self || self->url != asked) return;
            self->imageToUpdate->texture = result.loadedImage;
            self->LoaderState(false);
        });
}

void NewProfilePicScript::LoaderState(bool on) {
    if (Loader) Loader->setActive(on);
}

// ------------------------------------------------------------------ The face

void ProfilePictureController::onEnable() {
    changes_.add(GameDelegates::onUserProfileChange, [this] { SetData(userDetail); });
    SetData(userDetail);
}

// The guest's cook is picked by the login id where there is one, so the player has the same face
// under either id.
void ProfilePictureController::show(int avatar, int frame, const std::string& userId) {
    userDetail = nullptr;
    const std::string account = userId == StaticGameVariables::GuestID ? CurrentUser::loginId() : "";
    AvtarImgSprite->set(TeamModuleScriptable::get().faceOf(account.empty() ? userId : account, avatar));
    FrameImg->set(TeamModuleScriptable::get().AvtarFrameList[frame]);
    newProfile->LoadImageUsingTask("");
}

// Taken by value because show() clears userDetail, which may be the very pointer passed in. The
// order matters: show() also resets the frame and the photograph, and GetProfilePicLink needs
// userDetail set again.
void ProfilePictureController::SetData(UserPtr user) {
    if (!user) return;
    show(user->AvtarPic, user->AvtarFrame, user->ID);
    userDetail = std::move(user);
    if (userDetail->IsPurchasedCookPass) FrameImg->set(TeamModuleScriptable::GoldenFrame);
    if (IsMineFixed || userDetail->AvtarPic == Paths::AvtarPicFromFacebook)
        newProfile->LoadImageUsingTask(GetProfilePicLink());
}

// The player's own link comes from CurrentUser, not from userDetail, which may be an older copy or
// the guest's.
std::string ProfilePictureController::GetProfilePicLink() const {
    if (!isMine && !IsMineFixed) return ProfilePictureLinkProvider::GetProfilePictureLink(userDetail->ID);
    const LBUserDetail& me = CurrentUser::User();
    if (!IsMineFixed && me.AvtarPic != Paths::AvtarPicFromFacebook) return "";
    return StaticGameVariables::CheckIsLoggedInId(StaticGameVariables::SignInPlatform::Facebook) ? me.FBProfilePicUrl
                                                                                                 : me.GoogleProfileUrl;
}

void ProfilePictureController::OnButtonClick() {
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    if (!SignInState::IsLoggedIn) return;
    if (!userDetail || !CurrentUser::IsCurrentUserLoaded())
        run(LoadData());
    else if (userDetail->ID == CurrentUser::loginId() || userDetail->ID == StaticGameVariables::GuestID)
        TeamScreens::profileWanted(*this, CurrentUser::record());
    else if (APIHandler::IsLoadedUsersAndTeams() && AllUsers::Users().contains(userDetail->ID))
        TeamScreens::profileWanted(*this, userDetail);
}

Routine ProfilePictureController::LoadData() {
    co_await APIHandler::LoadUserAndTeamsIfNotLoaded(true);
    if (!APIHandler::IsLoadedUsersAndTeams()) co_return showToast("Something Went Wrong! Please Try Again Later!");
    // Read after the wait, as SetData may have given this face another player meanwhile.
    UserPtr user = userDetail ? userDetail : CurrentUser::record();
    if (AllUsers::Users().contains(user->ID)) TeamScreens::profileWanted(*this, user);
}

// The parts are nested by size: for 100, the frame is 100 wide, the avatar 78 and the photograph
// 73.
ProfilePictureController& addProfilePicture(Node& parent, Vec2 at, float size, bool opensProfile) {
    const TeamModuleScriptable& asset = TeamModuleScriptable::get();
    const Vec2 whole{size, size};
    Node& node = parent.add("Avatar", at, whole);
    auto& face = node.attach<ProfilePictureController>();
    face.AvtarImgSprite = addPicture(node, asset.AvtarSpritePicList[0], {}, whole * .78f);
    Node& photo = node.add("Photo", {}, whole * .73f);
    face.newProfile = photo.attach<NewProfilePicScript>();
    face.newProfile->imageToUpdate = photo.attach<Bitmap>();
    face.newProfile->Loader = addIcon(photo, "hourglass", {}, size * .35f).node();
    face.newProfile->LoaderState(false);
    face.FrameImg = addPicture(node, asset.AvtarFrameList[0], {}, whole);
    if (!opensProfile) return face;
    face.FrameImg->catchesTouch = true;
    face.button = node.attach<Button>();
    face.button->clicked.add([&face] { face.OnButtonClick(); });
    return face;
}
