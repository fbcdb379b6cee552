/*
 * Opens the profile editor for a signed-in player if a handler is set, and otherwise shows a
 * toast.
 */
#include "team_cloud/spare/profile_button.h"

#include "core/state/sign_in_state.h"
#include "shell/notices/toast.h"
#include "team_cloud/module/screens.h"

void ProfileBtnClickScript::OnClick() {
    if (!SignInState::IsLoggedIn) return showToast(toastMessage);
    auto& editor = TeamScreens::profileEditorWanted;
    editor.empty() ? showToast("It will unlock at level-11") : editor();
}
