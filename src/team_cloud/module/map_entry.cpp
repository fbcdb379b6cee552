/*
 * Drives the social entries on the map: it brings their screens in from the unlocking level on,
 * keeps the team badge and the count of lives current, and turns taps into signals. The badge and
 * the count are also saved, so the map has something to show before the team's data is there. A
 * tap on an entry passes the clock check, then needs a listening screen. The brief view-team
 * button at the end works on its own.
 */
#include "team_cloud/module/map_entry.h"

#include "accounts/prompts.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/supplement.h"
#include "core/state/progress.h"
#include "core/state/sign_in_state.h"
#include "core/state/wanted.h"
#include "shell/notices/time_guard.h"
#include "shell/notices/toast.h"
#include "shell/widgets/fleeting.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/user_manager.h"
#include "team_cloud/users/users_listener.h"

void TeamChatGenerator::onStart() {
    // The player may be accepted or removed while they look at the map.
    changes_.add(AllUsersListener::onLBPopupActiveCallback, [this] { SetTeamIconOnLevelScene(); });
    changes_.add(AllUsersListener::onUpdateCurrentTeam, [this](const TeamPtr&) { SetTeamIconOnLevelScene(); });
    changes_.add(LeaderBoardUserDelegates::onUpdateUser, [this](const UserPtr&) { SetTeamIconOnLevelScene(); });
    run(GenerateTeamChatInScene());
}

void TeamChatGenerator::onDestroy() {
    CurrentTeam_ChatManager::forget();  // the next map's hub begins afresh
}

Routine TeamChatGenerator::GenerateTeamChatInScene() {
    if (highestLevel() >= UnlockedLevelNumber) {
        co_await nextFrame();
        copyTemplate(ResourcePath);
        // Comes after the template is copied, so that whoever listens finds the screens in place.
        GenerateCallback();
        // Shows the count last saved until a newer one is set.
        SetInboxLivesCount(SPrefs::GetInt(DBKeys::InboxLivesKey));
    } else {
        ButtonState(false);
    }
    SetTeamIconOnLevelScene();
}

void TeamChatGenerator::SetTeamIconOnLevelScene() {
    // The saved icon changes only when the answer is certain. While the user isn't loaded, or has
    // a team id but the team itself isn't there yet, the old icon stays. A loaded user without a
    // team gets 0.
    if (CurrentUser::IsCurrentUserLoaded()) {
        if (isBlank(CurrentUser::User().TeamID))
            SPrefs::SetInt(DBKeys::TeamIconKey, 0);
        else if (!isBlank(CurrentTeam::Team().TeamID))
            SPrefs::SetInt(DBKeys::TeamIconKey, CurrentTeam::Team().TeamIcon);
    }
    // The saved number is used directly as an index, so a team's icon has to be a valid place in
    // this list.
    TeamsBadgeOnLevelScene->set(TeamModuleScriptable::get().TeamIconList[SPrefs::GetInt(DBKeys::TeamIconKey)]);
}

void TeamChatGenerator::showCount(const std::string& text, bool marked) {
    for (auto& counter : InboxLivesCountTextAr)
        if (counter) counter->set(text);
    if (MailIndicator) MailIndicator->setActive(marked);
}

void TeamChatGenerator::SetInboxLivesCount(int count) {
    // Signed in, 3 shows "3" with the mark and 0 shows "0" without it. Signed out, a dash is shown
    // and the saved count goes, so the next map doesn't start with it.
    if (SignInState::IsLoggedIn) {
        showCount(std::to_string(count), count > 0);
        SPrefs::SetInt(DBKeys::InboxLivesKey, count);
    } else {
        showCount("-", false);
        SPrefs::DeleteKey(DBKeys::InboxLivesKey);
    }
}

void TeamChatGenerator::ButtonState(bool unlocked) {
    // Only false has an effect. The count for an unlocked button comes from SetInboxLivesCount.
    if (!unlocked) showCount("-", false);
}

// ------------------------------------------------------------------ The buttons

static void withTrustedClock(const std::function<void()>& action) {
    TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch(action);
}
// Whether a screen is locked is judged by the lack of a listener, not by the level. Asking also
// shows the toast, whose text has to change along with UnlockedLevelNumber.
static bool isClosed(const Signal<>& screen) {
    if (screen.empty()) showToast("It will unlock at level-11");
    return screen.empty();
}
static void open(const Signal<>& screen) {
    if (!isClosed(screen)) screen();
}

void TeamChatGenerator::LeaderBoardCommonClick() {
    withTrustedClock([] {
        Wanted::noLevelPopup();
        open(TeamScreens::hubWanted);
    });
}
void TeamChatGenerator::NewLeaderBoardClick() {
    withTrustedClock([] { open(TeamScreens::leaderboardWanted); });
}
void TeamChatGenerator::MailBoxPanelOn() {
    withTrustedClock([] {
        // The lock is looked at before the sign-in, so a player whose inbox is still locked isn't
        // asked to sign in for it.
        if (isClosed(TeamScreens::mailBoxWanted)) return;
        SignInState::IsLoggedIn ? TeamScreens::mailBoxWanted() : askToSignIn("Please-Login");
    });
}
void TeamChatGenerator::EditProfileOn() {
    withTrustedClock([] { open(TeamScreens::profileEditorWanted); });
}

namespace {

class ShownForAMoment : public Component {
  public:
    void onEnable() override { run(show()); }
    // Hiding the button in the midst of its animation removes it, rather than leaving it half
    // folded for when the list shows again.
    void onDisable() override { node().destroy(); }

  private:
    Routine show() {
        if (auto* list = node().above<RecycledList>()) list->keepUnder(node());
        node().setScale({1, 0});
        co_await tween::scale(node(), {1, 1}, .3f).real();
        co_await foldAway(node(), .8f, {1, 0}, .3f);
        node().destroy();
    }
};

}  // namespace

void ViewTeamButtonController::ViewTeamClick(const TeamPtr& team, Node& parent) {
    // Shared by all callers. A second tap for the same team does nothing while its button is
    // there, and a tap for another team adds a button while the earlier one folds away by itself.
    // Once the button is destroyed, the same team can be tapped again.
    static Ref<Node> cloneView;
    static std::string shownFor;
    if (!team || (cloneView && shownFor == team->TeamID)) return;
    Node& button = addViewTeamButton(parent, [team] { TeamScreens::teamPageWanted(team); });
    cloneView = button;
    shownFor = team->TeamID;
    button.attach<ShownForAMoment>();
}
