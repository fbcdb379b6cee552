/*
 * Answers questions about the team events from their records, and gives testers a few ways to push
 * them along. It keeps no state of its own: the callers pass in the event objects, and changes go
 * to those or to the save. An event without a record is an ordinary case, answered with -1, a
 * default date or no action.
 */
#include "team_events/spare/calls.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/tester_mode.h"
#include "core/state/bonus_rounds.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/time/event_schedule.h"
#include "core/time/local_time.h"
#include "events/parts/records.h"
#include "platform/text/text.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/bots/side_card.h"

OnlineEventState eventState(const BotRace& race) {
    using enum OnlineEventState;
    const std::string event = race.rules.event;
    if (!race.record) return NotActivate;
    // A record of the present run has no result yet, so it gives only Running or NotActivate. Win
    // and Loss are told of a record from another run, depending on whether a prize still waits.
    if (isOfThisRun(event, race.record->StartDate))
        return EventSchedule::IsEventUnlockedAndActive(event) ? Running : NotActivate;
    return race.HasClaimAvailable() ? Win : Loss;
}

int placeIn(const BotRace& race, const std::string& userId) {
    return race.record ? placeAmong<Racer>(race.record->eventGrpUsers, &Racer::UserID, userId) : -1;
}
int GetIndexOfBonusLevelUser(const BonusLevelController& competition, const std::string& id) {
    const auto& record = competition.bonusLevelUsersClass;
    return record ? placeAmong<BonusLevelUser>(record->eventGrpUsers, &BonusLevelUser::UserID, id) : -1;
}
int GetIndexOfTeamtreasureUser(const MemberContest& contest, const std::string& id) {
    return contest.record ? placeAmong(contest.record->eventGrpUsers, &TeamContestUser::UserID, id) : -1;
}
int GetIndexOfTeamtreasureTeam(const MemberContest& tournament, const std::string& id) {
    return tournament.record ? placeAmong(tournament.record->eventGrpTeams, &TeamTournamentTeam::TeamID, id) : -1;
}
int GetTotalMembersCount(const MemberContest& contest) {
    return contest.record ? int(contest.record->eventGrpUsers.size()) : -1;
}

// Without a record this is a default DateTime, so the two string functions then return the text of
// that moment and not an empty string.
static DateTime startOf(const auto& record) { return record ? inLocalTime({record->StartDate}) : DateTime(); }
DateTime bonuslLevelStartdate(const BonusLevelController& it) { return startOf(it.bonusLevelUsersClass); }
std::string BonusLevelStartDateString(const BonusLevelController& it) { return bonuslLevelStartdate(it).text(); }
DateTime teamtreasureStartdate(const MemberContest& contest) { return startOf(contest.record); }
std::string TeamTreasureStartDateString(const MemberContest& contest) { return teamtreasureStartdate(contest).text(); }

static void addPoints(RacePanel& panel, int points) {
    if (!CheckQOR_STORE::IsTester() || !panel.race.record) return;
    // The points are counted first, so that the user's update and the board that opens after it
    // come when the new score is already stored.
    MyDB::Count(panel.race.rules.scoreKey, points);
    UserManager::UpdatedUserIfRequire();
    panel.OpenPlayAreaPopup();
}
void TestAdd5Score(RacePanel& likeFever) { addPoints(likeFever, 5); }
void ClaimTestActive(RacePanel& springSeason) {
    // Only a score of 0 gets the ten points, so a second call adds nothing once they are in.
    if (SPrefs::GetInt(springSeason.race.rules.scoreKey) == 0) addPoints(springSeason, 10);
}

void GenerateCloneAtGamePlay(RacePanel& race) { Scenes::root().add("SideGamePlayPanel").attach<RaceSideCard>(race); }

void OnClaimed(LightningClashController& duel) {
    if (!duel.record) return;
    duel.record->IsClaimed = true;
    duel.SaveDataKey();
}
void OnClaimed(BonusLevelController& competition) {
    if (!competition.bonusLevelUsersClass) return;
    // The claim is marked on the first user of the group, so this relies on the player's own entry
    // standing there. Saving comes last, to take the mark along.
    competition.bonusLevelUsersClass->eventGrpUsers.at(0).IsClaimed = true;
    competition.SaveDataKey();
}
void ResetBonusLevel() { BonusLevelStaticVariables::SetCurrentLevel(1); }

std::vector<std::string> GetBonusLevelMemberUsers() {
    std::vector<std::string> ids;
    // An empty list can also mean that the users haven't been loaded yet; the caller can't tell
    // this from nobody fitting.
    if (!APIHandler::IsLoadedUsersAndTeams()) return ids;
    auto fits = [](const LBUserDetail& user) {
        // The flag alone isn't enough: the level reached must also be at least the highest one
        // there is now. The player is left out.
        return user.IsAllLevelCompleted && user.ReachLevel >= highestLevel() && !CurrentUser::is(user.ID);
    };
    for (const UserPtr& user : AllUsers::Users().where(fits, SIZE_MAX)) ids.push_back(user->ID);
    return ids;
}

void TeamTreasure_InfoPopupScript::SetData(int collectedStars, int totalStars, int boxNumber, const Rewards& rewards) {
    constexpr int lastBox = 3;
    DescriptionText->set(withNumbers(words("Collect {0} more stars as a team!"), {totalStars - collectedStars}));
    // Clears what an earlier call has put there, so the popup can be filled again for another box.
    TotalRewards->destroyChildren();
    // The third box shows up to three rewards and the others one; a shorter list shows what it
    // has.
    const size_t shown = std::min<size_t>(rewards.size(), boxNumber == lastBox ? 3 : 1);
    // The row is centred, 80 apart: three rewards stand at -80, 0 and 80, a single one at 0.
    for (size_t i = 0; i < shown; ++i)
        addReward(*TotalRewards, rewards[i], {80 * (float(i) - float(shown - 1) / 2), 0}, 60);
}

void AddFakeData(TeamQuestEvent& quest, const std::vector<UserPtr>& fakeLBUserDetails) {
    if (!quest.calculation) return;
    for (const UserPtr& user : fakeLBUserDetails) {
        const auto record = TeamQuestPlayerPrefs::ConvertPrefs(user->TeamQuestPrefsDatastring);
        const bool contributes = record && !record->myDoneTasks.empty();
        // Added at the end with no stars, without sorting or changing the total. A user whose
        // record can't be read is listed too, but doesn't contribute.
        quest.calculation->eventAllParticipants.push_back({.user = user, .contributes = contributes});
    }
}

void TeamQuestAnimationTester::play(int added, bool isCompleted) {
    // Set before the board opens, because the board plays it on opening, and only if this quest is
    // the one the player holds.
    quest.progressToShow = {quest.teamQuestData.teamSingleQuestDatas.at(Tst_TargetUI).id, Tst_prevVal, added,
                            Tst_targetVal, isCompleted};
    board.OpenPopup();
}
