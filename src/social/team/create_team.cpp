/*
 * Fills the team form, checks it, and founds a team or saves changes to the leader's own. Show
 * decides which of the two the form is for, and shows the button that belongs to it. Type, level
 * and badge are kept in members that the setters update together with the look, so fill reads
 * those and takes only the two texts from their fields. Each of the two clicks makes its checks
 * first, then hands a TeamDetail by value to a coroutine that does the server work and tells the
 * player.
 */
#include "social/team/create_team.h"

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "platform/json.h"
#include "rewards/achievements.h"
#include "shell/notices/toast.h"
#include "shell/rewards/reward_pipeline.h"
#include "social/popups/popup_manager.h"
#include "social/team/hub.h"
#include "team_cloud/chat/chat_operations.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/user_manager.h"

using Form = CreateTeamPanel;

// ------------------------------------------------------------------ The form

void Form::ClearFillData() {
    TeamName->set("");
    TeamDescription->set("");
    SetTeamType(SelectTeamType::Public);
    SetRequiredLevel(MinLevelToCreateTeam);
    SetChangeTeamIcon(0);
    ModifiedBackblock->setActive(false);
}

void Form::Show() {
    // The flag is used up by this opening even if the player turns out not to be the leader, so
    // the next Show is for founding unless it is set again.
    const TeamPtr team = std::exchange(isModifiedTeam, false) && CurrentTeam::I_Am_TeamLeader()
                             ? PopupManager::GetCurrentTeamDetails()
                             : nullptr;
    // Must come before the lines below, because it hides ModifiedBackblock, which they may show
    // again.
    ClearFillData();
    ModifiedBackblock->setActive(team != nullptr);
    ChangeBtn->node().setActive(team != nullptr);
    CreateTeamBtn->node().setActive(!team);
    if (!team) return;
    shown_ = team->asStored();
    TeamName->set(team->TeamName);
    TeamDescription->set(team->TeamDESC);
    SetTeamType(team->isPrivate() ? SelectTeamType::Private : SelectTeamType::Public);
    SetRequiredLevel(team->RequiredLevel);
    SetChangeTeamIcon(team->TeamIcon);
}

void Form::SetTeamType(SelectTeamType type) {
    modifyteamType = type;
    const bool open = type == SelectTeamType::Public;
    setButtonWords(*teamTypeButton, open ? words("Public") : words("Private"));
    setButtonLook(*teamTypeButton, open ? "blue" : "purple", open ? "lock_open" : "lock");
}

void Form::ChangeTeamType() {
    SetTeamType(modifyteamType == SelectTeamType::Public ? SelectTeamType::Private : SelectTeamType::Public);
}

// Sets the level without limiting it, so that a stored team's level is shown as it is. The grey
// look only hints at the limits; the two methods below keep them.
void Form::SetRequiredLevel(int level) {
    modifyRequiredLevel = level;
    RequiredLevelText->set(std::to_string(level));
    setButtonLook(*IncreaseRequiredLvl, level < highestLevel() ? "green" : "grey");
    setButtonLook(*DecreaseRequiredLvl, level > MinLevelToCreateTeam ? "green" : "grey");
}
// The comparison adds 1 or 0. With a highest level of 12, presses lead from 10 to 11 and 12 and
// then change nothing.
void Form::IncreaseRequiredLevel() { SetRequiredLevel(modifyRequiredLevel + (modifyRequiredLevel < highestLevel())); }
void Form::DicreaseRequiredLevel() {
    SetRequiredLevel(modifyRequiredLevel - (modifyRequiredLevel > MinLevelToCreateTeam));
}

void Form::SetChangeTeamIcon(int index) {
    // The index is used directly as a place in TeamIconList. Place 0 has a picture as well, but
    // faultOf refuses it as no choice.
    ChangeTeamIconIndex = index;
    TeamBadgeImg->set(TeamModuleScriptable::get().TeamIconList[index]);
}

void Form::TeamBadgeViewClick() { PopupManager::THIS->WhichPopupOn(SelectPopup::TeamBadgePopup, false); }

std::string Form::faultOf(const std::string& name, const std::string& description, int badge) {
    constexpr int shortestName = MinimumCharRequiredForTeamName, longestName = MaximumCharRequiredForTeamName;
    constexpr int shortestText = MinimumCharRequiredForTeamDescription,
                  longestText = MaximumCharRequiredForTeamDescription;
    // Empty texts are left out here, so that they get the message about the least length and not
    // the one about invalid characters.
    const bool nameOfBlanks = !name.empty() && isBlank(name),
               textOfBlanks = !description.empty() && isBlank(description);
    if (hasEmoji(description) || (nameOfBlanks && textOfBlanks)) return words("Invalid Characters!");
    if (nameOfBlanks) return words("Invalid Characters in TeamName!");
    if (textOfBlanks) return words("Invalid Characters in TeamDescription!");
    // Only the first fault is told. The limits themselves are allowed: names of 3 and 12
    // characters pass, 2 and 13 do not.
    if (lengthOf(name) < shortestName)
        return withNumbers(words("Please Enter TeamName atleast {0} Characters!"), {shortestName});
    if (lengthOf(description) < shortestText)
        return withNumbers(words("Please Enter TeamDescription atleast {0} Characters!"), {shortestText});
    if (lengthOf(name) > longestName)
        return withNumbers(words("Please maintain TeamName in {0} to {1} Characters!"), {shortestName, longestName});
    if (lengthOf(description) > longestText)
        return withNumbers(words("Please maintain TeamDescription in {0} to {1} Characters!"),
                           {shortestText, longestText});
    return badge == 0 ? words("Please Select TeamBadge!") : "";
}

bool Form::isFormSound() {
    // The text is judged as typed, before emoji are taken out of the description; otherwise they
    // would vanish without a message. That press still fails, and the next one judges the cleaned
    // text.
    const std::string fault = faultOf(TeamName->text(), TeamDescription->text(), ChangeTeamIconIndex);
    TeamDescription->set(withoutEmoji(TeamDescription->text()));
    if (!fault.empty()) showToastAsItIs(fault);
    return fault.empty();
}

// Leaves the other fields alone, TeamID among them, so the caller must bring a record that already
// has them.
void Form::fill(TeamDetail& team) const {
    team.TeamName = TeamName->text();
    team.TeamDESC = TeamDescription->text();
    team.TeamType = nameOf(modifyteamType);
    team.RequiredLevel = modifyRequiredLevel;
    team.TeamIcon = ChangeTeamIconIndex;
}

// ------------------------------------------------------------------ Founding

static const CloudPayment price{"FoundedTeam", [](const std::string&) {
                                    MyDB::ChangeBalance(DBKeys::GameTotalDiamonds, -Form::BalanceRequireToCreateTeam);
                                    AchievementStaticClass::AddAmount(Achievements::SpendDiamonds,
                                                                      Form::BalanceRequireToCreateTeam, true);
                                }};

static Task<> found(TeamDetail team) {
    // The payment's mark travels in the same call that founds the team, which ties the two
    // together.
    const CloudPayment::Write write = [team](const PaymentMark& mark) {
        return awaitTeamChange(TeamMembership::found(team, mark));
    };
    // On failure this ends without a toast of its own, and the screens are not told of a new team.
    if (!co_await price.dueWith(write)) co_return;
    RewardSpriteController::UpdateValues();
    TeamScreens::teamChanged(true);
    showToast("Congratulations, You have created a New team");
}

void Form::CreateBtnClick() {
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    if (TeamManager::IsJoinedTheTeam()) {
        showToast("You Already joined in Other Team!");
        // A player who already has a team is led to its chat instead.
        return CommunityPopupCotroller::THIS->ChatButtonClick();
    }
    if (SPrefs::GetInt(DBKeys::GameTotalDiamonds) < BalanceRequireToCreateTeam)
        return showToast("You don't have enough Diamonds to create Team!");
    if (highestLevel() < LevelRequireToCreateTeam)
        return showToastAsItIs(withNumbers(words("Please complete at least {0} level!"), {LevelRequireToCreateTeam}));
    // Comes last because it changes the description and shows its own toast; a player stopped by
    // the checks above keeps the text as typed.
    if (!isFormSound()) return;
    TeamDetail team;
    team.TeamID = TeamModuleScriptable::GetUniqueId();
    fill(team);
    found(team);
}

// ------------------------------------------------------------------ Changing

static Task<bool> modify(TeamDetail changed) {
    // True only for a change from private to public. The requests to join are then deleted first,
    // and if that fails the team isn't updated.
    const bool opens = changed.asStored().isPrivate() && !changed.isPrivate();
    if (opens && !co_await Team_Chat_Operations::DeleteAllRequestToJoinMessages(changed.TeamID)) co_return false;
    if (!co_await TeamManager::UpdateTeamToServer(changed)) co_return false;
    // Sent only after the team is saved; the result is true whatever becomes of the message.
    MessageSendHalper::SendModifyTeamMessage(CurrentUser::User(), changed.TeamID);
    co_return true;
}

static Task<> modifyAndTell(TeamDetail changed) {
    if (!co_await LoaderController::during(modify(changed)))
        co_return showToast("Server Error, Please Modify After sometimes!");
    TeamScreens::teamChanged(true);
    showToast("Team has been Modified Sucessfully");
}

void Form::ModifyBtnClick() {
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    // Leadership is asked again, since it may have changed while the form was open.
    if (!CurrentTeam::I_Am_TeamLeader() || !isFormSound()) return;
    // Starts from the record taken in Show, so that changes() finds only what the form altered.
    // Saving an untouched form sends nothing.
    TeamDetail changed = shown_;
    fill(changed);
    if (changed.changes().empty()) return showToast("Please Modify TeamDetails!");
    modifyAndTell(changed);
}
