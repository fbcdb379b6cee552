/*
 * Keeps the teams' popups in one list and opens them through a single routine, so that a newer
 * request replaces an older one. WhichPopupOn starts that routine, which may first close the
 * others one by one and then shows the target. openSignedIn checks network, sign-in and Firebase
 * before it asks for a popup, while the way to the hub loads users, teams and team members first
 * and only then joins the same path.
 */
#include "social/popups/popup_manager.h"

#include "accounts/prompts.h"
#include "core/services/cloud_start.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/state/sign_in_state.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/toast.h"
#include "shell/popups/popup_stack.h"
#include "shell/scene_parts.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"
#include "team_cloud/users/users_listener.h"

static constexpr float betweenPopups = .01f;

static const TemplateDefinition teamModule{"TeamChat/TeamChat", [](Node& node) {
                                               node.attach<PopupManager>();
                                               addSceneParts(node, "TeamChat");
                                           }};

void PopupManager::onWake() {
    THIS = this;
    // The list is filled here and nowhere else in this class, so a popup that comes below the node
    // later is unknown to GetPopup and to the closing loop.
    for (PopupView* popup : node().allBelow<PopupView>(true)) PopupList.emplace_back(popup);
    wanted_.add(TeamScreens::hubWanted, [this] { CommunityPopupClick(); });
    wanted_.add(TeamScreens::mailBoxWanted, [this] { MailBoxPanelOn(); });
    wanted_.add(TeamScreens::profileEditorWanted, [this] { WhichPopupOn(SelectPopup::EditProfilePopup, true); });
}

// ------------------------------------------------------------------ The registry

PopupView* PopupManager::GetPopup(SelectPopup selectPopup) const {
    // A view starts with the kind None, so a request for None has to find nothing rather than the
    // first view that hasn't been given a kind.
    auto found = std::ranges::find_if(PopupList, [&](auto& popup) { return popup && popup->kind == selectPopup; });
    return found == PopupList.end() || selectPopup == SelectPopup::None ? nullptr : found->get();
}

bool PopupManager::CheckIsPopupOn(SelectPopup selectPopup) const {
    PopupView* popup = GetPopup(selectPopup);
    return popup && popup->isPopupOn;
}

void PopupManager::WhichPopupOn(SelectPopup selectPopup, bool IsoffOtherPopup) {
    currentPopupOpen = selectPopup;
    // A sequence cut short here leaves open what it hadn't reached yet. The new one closes those
    // only if it is told to close others.
    popupCoroutine.stop();
    popupCoroutine = run(sequence(selectPopup, IsoffOtherPopup));
}

void PopupManager::WhichPopupOff(SelectPopup selectPopup) {
    PopupView* popup = GetPopup(selectPopup);
    if (!popup) return;
    popup->CloseClick();
    AllUsersListener::onLBPopupActiveCallback();
}

Routine PopupManager::sequence(SelectPopup target, bool closeOthers) {
    if (closeOthers) {
        CommonPopUpOpener::Instance->RemoveAll();
        co_await seconds(betweenPopups);
        for (const Ref<PopupView>& popup : PopupList) {
            // Tested anew after each wait, as a popup may have closed or gone in the meantime.
            // With three others open the target follows after four waits, about .04 seconds. A
            // target that is already open is spared and not shown again.
            if (!popup || !popup->isPopupOn || popup->kind == target) continue;
            popup->CloseClick();
            AllUsersListener::onLBPopupActiveCallback();
            co_await seconds(betweenPopups);
        }
    }
    if (PopupView* popup = GetPopup(target); popup && !popup->isPopupOn) {
        popup->Show();
        AllUsersListener::onLBPopupActiveCallback();
    }
}

// ------------------------------------------------------------------ The ways in

TeamPtr PopupManager::GetCurrentTeamDetails() {
    return CurrentUser::IsCurrentUserLoaded() ? TeamManager::GetTeamDetails(CurrentUser::User().TeamID) : nullptr;
}

bool PopupManager::IsValidOperation() {
    if (isOffline())
        showToast("Please Check your Internet Connection");
    else if (!SignInState::IsLoggedIn || isBlank(CurrentUser::loginId()))
        askToSignIn("Please Log-In first!");
    else
        return true;
    return false;
}

void PopupManager::openSignedIn(SelectPopup selectPopup) {
    if (!IsValidOperation()) return;
    if (!FirebaseCommonInitilizer::IsFirebaseInitialized) return showToast("Please wait for sometime...");
    WhichPopupOn(selectPopup, true);
}

void PopupManager::CommunityPopupClick() {
    if (isOffline()) return InternetConnection::Instance->OpenNoInternetConnectionPanel();
    hubOpening();
    WaitForLeaderBoardCoroutine.stop();
    WaitForLeaderBoardCoroutine = run(loadHub());
}

Routine PopupManager::loadHub() {
    co_await APIHandler::LoadUserAndTeamsIfNotLoaded(true);
    if (!APIHandler::IsLoadedUsersAndTeams()) co_return showToast("Something Went Wrong! Please Try Again Later!");
    // Shared with the callback, which may still answer after this routine has been stopped and its
    // locals are gone.
    auto answered = std::make_shared<bool>();
    APIHandler::CheckAndLoadCurrentUserIfNotLoaded([answered](bool) { *answered = true; });
    // Waits for an answer of either kind: its value is ignored, so a failed load goes on as well.
    co_await until([&answered] { return *answered; });
    Task<bool> members =
        LoaderController::during(LoadTeamUsersFromFirebase::LoadUsersOfTeam(CurrentUser::User().TeamID));
    co_await until([&members] { return members.done(); });
    co_await seconds(.1f);
    WhichPopupOn(SelectPopup::CommunityPopup, true);
}
