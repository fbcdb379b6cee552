/*
 * Fills the profile form from the save, follows the player's choices and writes them back.
 * UpdateProfile copies the saved values into the fields, builds or relocks the tiles and marks the
 * chosen ones; a tap changes only the form's own selection until SaveChangesClick stores it.
 * Sending and announcing the change follow a moment later in WaitForToast. The signed-in popup
 * loads users and teams before it shows the form, while the offline one opens at once.
 */
#include "social/profile/editor.h"

#include "core/enum_names.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/toast.h"
#include "social/profile/profile_popup.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/users/reconciliation.h"
#include "team_cloud/users/user_manager.h"

using enum SelectBlock::WhichBlock;
using Platform = StaticGameVariables::SignInPlatform;

void SelectBlock::SetLocked(bool locked) {
    islocked = locked;
    lock->setActive(locked);
    // Only what lies in Face turns grey. The lock hangs beside it on the tile and keeps its
    // colour.
    node().at("Face").need<Group>().grey = locked;
}

void SignChoice::set(int chosen) {
    // A value outside the list counts as none, so a stored number that no longer fits does no
    // harm. Entry 0 must exist, as it is read even when nothing is chosen.
    value = chosen >= 0 && chosen < std::ssize(signs) ? chosen : 0;
    shown->set(signs[value]);
    shown->node().setActive(value != 0);
    notChosen->setActive(value == 0);
    choices->setActive(false);
}

// ------------------------------------------------------------------ Filling the form

int ProfileForm::GetMinMaxIndex(int selected, int count) const {
    const int MinUnlockedCounter = signedIn ? 2 : 1;
    // At level 37, with twenty pictures and number 0 chosen, 37 / 10 leaves 0 to 3 free and locks
    // 4. If number 7 is chosen, everything up to 7 is free, not just the chosen one. The minimum
    // keeps the first few open at low levels.
    return std::max({selected, MinUnlockedCounter, std::min(highestLevel() / UnlockedCounter, count)});
}

void ProfileForm::GenerateProfileAndFramesNew() {
    const TeamModuleScriptable& asset = TeamModuleScriptable::get();
    // Tiles are made once; later calls only refresh locks and photographs.
    if (FrameList.empty()) {
        if (signedIn) addTile(Google, 0), addTile(FaceBook, 0);
        // For a signed-in player picture 0 stands for a photograph, so the drawn avatars begin at
        // 1. Both photograph tiles carry index 0 and therefore never lock.
        for (int index = signedIn ? 1 : 0; index < asset.AvtarSpritePicList.size(); ++index)
            addTile(ProfileBlock, index);
        for (int index = 0; index < asset.AvtarFrameList.size(); ++index) addTile(FrameBlock, index);
    }
    for (auto& tile : ProfileList) {
        tile->SetLocked(tile->index > GetMinMaxIndex(Selected_ProfileIndex, asset.AvtarSpritePicList.size()));
        if (tile->thisBlock == ProfileBlock) continue;
        const bool google = tile->thisBlock == Google;
        tile->node().setActive(StaticGameVariables::CheckIsLoggedInId(google ? Platform::Google : Platform::Facebook));
        tile->node().needBelow<NewProfilePicScript>().LoadImageUsingTask(google ? CurrentUser::User().GoogleProfileUrl
                                                                                : CurrentUser::User().FBProfilePicUrl);
    }
    for (auto& tile : FrameList)
        tile->SetLocked(tile->index > GetMinMaxIndex(Selected_FrameIndex, asset.AvtarFrameList.size()));
}

void ProfileForm::UpdateProfile() {
    const UserPtr saved = CurrentUser::fromSave();
    if (signedIn) SPrefs::SetBool(DBKeys::IsSelectFBPhoto, StaticGameVariables::CheckIsLoggedInId(Platform::Facebook));
    if (!signedIn && !isBlank(SPrefs::GetString(DBKeys::Login_UserName)))
        SPrefs::SetString(DBKeys::Login_UserName, saved->DisplayName);
    EditName->set(GameUtilities::GetPlayerLoginName(saved->DisplayName));
    EditSlogan->set(saved->Slogan);
    // Gender is stored by name, and a missing or unknown name falls back to None.
    genderDropdown->set(int(memberNamed<Gender>(SPrefs::GetString(DBKeys::Gender)).value_or(Gender::None)));
    zodiacDropdown->set(saved->ZodiacSigns);
    Selected_ProfileIndex = saved->AvtarPic;
    Selected_FrameIndex = saved->AvtarFrame;
    // A saved picture other than 0 is a drawn avatar. Only 0 on a signed-in form means a
    // photograph, and the flag then tells which one.
    whichBlock = !signedIn || saved->AvtarPic != 0          ? ProfileBlock
                 : SPrefs::GetBool(DBKeys::IsSelectFBPhoto) ? FaceBook
                                                            : Google;
    // The selected indices must be set by now, because the locks depend on them, and the tiles
    // must exist before showChoice can mark one.
    GenerateProfileAndFramesNew();
    showChoice();
    SetView(0);
    FBProfileStaticClass::RaiseOnUserProfileChange();
}

void ProfileForm::SetView(int page) {
    pages->choose(page);
    for (auto& grid : {ProfileScrollview, FrameScrollview}) {
        // On page 0 the avatars' parent is switched on and the frames' off; any other page does
        // the reverse.
        grid->node().parent()->setActive((grid == ProfileScrollview) == (page == 0));
        grid->setShare({});
    }
}

// ------------------------------------------------------------------ Choosing

void ProfileForm::OnClick(const SelectBlock& tile) {
    // Tile 3 names level 1 + 10 * 3 = 31. A locked tile leaves the selection untouched.
    if (tile.islocked)
        return showToastAsItIs(withNumbers(words("It will Unlocked at level {0}"), {tile.UnlockedLevel()}));
    tile.thisBlock == FrameBlock ? SelectFrameClick(tile.index) : SelectProfileClick(tile.index, tile.thisBlock);
}

void ProfileForm::SelectProfileClick(int index, SelectBlock::WhichBlock kind) {
    Selected_ProfileIndex = index;
    whichBlock = kind;
    showChoice();
}

void ProfileForm::SelectFrameClick(int index) {
    Selected_FrameIndex = index;
    showChoice();
}

void ProfileForm::showChoice() {
    // The index alone can't tell the Google tile from the Facebook one, since both have 0, so the
    // kind has to match too.
    for (auto& tile : ProfileList)
        tile->select->setActive(tile->index == Selected_ProfileIndex && tile->thisBlock == whichBlock);
    for (auto& tile : FrameList) tile->select->setActive(tile->index == Selected_FrameIndex);
    preview->show(Selected_ProfileIndex, Selected_FrameIndex, StaticGameVariables::GuestID);
    if (whichBlock == ProfileBlock) return;
    // Comes after show, which has set up the preview for index 0; the photograph is then loaded
    // into it.
    preview->newProfile->LoadImageUsingTask(whichBlock == Google ? CurrentUser::User().GoogleProfileUrl
                                                                 : CurrentUser::User().FBProfilePicUrl);
}

// ------------------------------------------------------------------ Saving

static void WaitForToast() {
    showToast("Your Profile has been Updated!");
    UserManager::UpdatedUserIfRequire();
    if (auto& profile = NewAboutProfilePopup::instance) profile->SetData();
    FBProfileStaticClass::RaiseOnUserProfileChange();
    GameDelegates::RaiseOnUserProfileChange();
}

bool ProfileForm::SaveChangesClick() {
    const std::string& name = EditName->text();
    if (isBlank(name)) return showToast("Invalid Characters!"), false;
    // Both ends are allowed: 2 and 12 characters pass, 1 and 13 don't. All checks come before the
    // first write, so a refused form changes nothing in the save.
    if (lengthOf(name) < 2 || lengthOf(name) > 12) return showToast("Please EnterName in upto 2-12 Characters!"), false;
    if (signedIn && isOffline()) return showToast("Please Check Your Internet Connection"), false;
    if (name == "UserName") return showToast("Please Update Your Name First!"), false;
    CurrentUserDataManager::choose(name, Selected_ProfileIndex);
    SPrefs::SetString(DBKeys::SloganKey, EditSlogan->text());
    SPrefs::SetInt(DBKeys::FrameKey, Selected_FrameIndex);
    SPrefs::SetString(DBKeys::Gender, std::string(nameOf(Gender(genderDropdown->value))));
    SPrefs::SetInt(DBKeys::ZodiacSigns, zodiacDropdown->value);
    // A drawn avatar leaves the flag alone, as it only decides between the two photographs.
    if (whichBlock != ProfileBlock) SPrefs::SetBool(DBKeys::IsSelectFBPhoto, whichBlock == FaceBook);
    after(.2f, WaitForToast);
    return true;
}

// ------------------------------------------------------------------ The two popups

void EditProfilePopup::Show() {
    opening_.stop();
    opening_ = run(open());
}

Routine EditProfilePopup::open() {
    // isPopupOn stays false while this loads, because PopupView::Show is what sets it. Another
    // Show in that time stops this run and starts over.
    co_await APIHandler::LoadUserAndTeamsIfNotLoaded(true);
    PopupView::Show();
    form->UpdateProfile();
}

void EditProfilePopup::CloseClick() {
    PopupView::CloseClick();
    // If the editor was opened from the player's card, the card comes back now; otherwise the call
    // does nothing.
    NewAboutProfilePopup::instance->OnIfProfileActive();
}

void EditProfilePopup::onFocus(bool focused) {
    // Coming back to the game without a network closes the editor, as its save would be refused.
    if (!focused || !isPopupOn || !isOffline()) return;
    InternetConnection::Instance->OpenNoInternetConnectionPanel();
    CloseClick();
}

void OfflineEditProfilePopup::OpenPopup() {
    popOpenCloseAnim->OpenPanel();
    form->UpdateProfile();
}

void OfflineEditProfilePopup::CloseClick() { popOpenCloseAnim->ClosePanel(); }
