/*
 * Runs the team treasure popup and registers the event. Won levels are counted into the saved
 * score, the board shows them through the shared TeamTreasure object, and chests are paid either
 * one by one through OpenBox or together through closingPrize. Both ways end in OnClaimed, which
 * writes the claim to the record and to the list of received prizes.
 */
#include "team_events/team_treasure/treasure_popup.h"
#include "team_cloud/users/reconciliation.h"
#include "team_cloud/users/user_manager.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/level_deeds.h"
#include "core/time/event_schedule.h"
#include "events/event_definition.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/rewards/widgets.h"

static constexpr const char* rewardHeader = "Team Treasure Rewards!";

TeamTreasurePopupController::TeamTreasurePopupController(TeamTreasure& treasure)
    : MemberContestPanel(treasure, {.name = "TeamTreasure",
                                    .invitation = "Win levels with your team and open three treasure chests!",
                                    .ended = "The Team Treasure is over. See you next time!",
                                    .opensWith = "TeamTreasureOpen",
                                    .risesWith = "TeamTreasureRise",
                                    .boardAfterInvitation = .7f}),
      treasure_(treasure) {
    // The boxes have to be read before any board is built; damaged ones throw out of this
    // constructor.
    treasure.readAssets();
}

// Stars without a record are of no run; those with one are still to be paid for.
void TeamTreasurePopupController::placed() {
    if (!check->isLive() && SPrefs::GetInt(treasure_.rules.scoreKey) > 0 && !SPrefs::HasKey(treasure_.rules.dataKey))
        treasure_.ClearDataKey();
    MemberContestPanel::placed();
}

void TeamTreasurePopupController::OpenBox(size_t box, Node& shown) {
    if (busy_ || !clockAllows()) return;
    const Rewards& contents = treasure_.boxes[box].ContainsRewards;
    // A locked chest just shows its contents. A claimed one passes this check too, and it is the
    // due callback below that then answers no.
    if (!treasure_.isUnlocked(box)) return RewardPopController::ViewRewardsInfo(contents, shown, CommonRewardPop::Left);
    const std::string number = std::to_string(box + 1);
    // The claim is noted before the chests are redrawn, since SetRewardBoxes reads it to choose
    // their pictures and the caption.
    auto open = [this, box] {
        treasure_.OnClaimed(box);
        playSound("TeamTreasureChest");
        SetRewardBoxes();
    };
    auto collected = [this, number] {
        CallAnalyticLogEvent_OnRewardClaim("ChestBox_" + number);
        check->refreshBadge();
    };
    pay({.name = treasure_.claimName(treasure_.nameOf(box)),
         .rewards = contents,
         .header = rewardHeader,
         .granted = "Rewardbox_" + number,
         .due = [this, box] { return !treasure_.isClaimed(box); },
         .mark = open,
         .delay = .4f,
         .shown = collected});
}

Claim TeamTreasurePopupController::closingPrize() {
    return {.name = Claim::eachTime,
            .with = treasure_.closingRewards(isOver_),
            .header = rewardHeader,
            .mark =
                [this] {
                    // owedBoxes returns a list of its own, so claiming inside the loop doesn't
                    // disturb it. The prize for the player's place isn't noted here; its mark,
                    // lastPrize, is written by settleRun.
                    for (size_t box : treasure_.owedBoxes()) treasure_.OnClaimed(box);
                },
            .box = RewardBoxType::Common};
}

void TeamTreasurePopupController::addTestPoints() {
    // The team score is capped at the last goal, so this stops adding once that goal is reached.
    if (treasure_.GetTeamScore() < treasure_.boxes.back().GoalScore) MyDB::Count(treasure_.rules.scoreKey, 10);
}

// ------------------------------------------------------------------ The event

static TeamTreasure treasure;

// Whether the player has joined isn't asked here, so stars can pile up without a record; placed()
// clears those when the event is no longer live.
static const Listening counting = levelDeeds().add([](EventGoalTarget deed, int amount) {
    if (deed == EventGoalTarget::LevelWin && EventSchedule::IsEventUnlockedAndActive(DBKeys::TeamTreasureEvent))
        MyDB::Count(DBKeys::TeamTreasureScore, amount);
});

// takesPart loads the record, so asking for the stars can also delete one that belongs to another
// player or team. The result is 0 when signed out or when the record's run is over.
static int stars() { return treasure.takesPart() ? SPrefs::GetInt(DBKeys::TeamTreasureScore) : 0; }

// This has to stand below treasure, whose rules and savedValues are read while the definition is
// being built.
static const EventDefinition definition{
    {.name = "TeamTreasureEvent",
     .startCheck = attachCheck<TeamContestCheck>,
     .build = [](Node& node) { node.attach<TeamTreasurePopupController>(treasure); },
     .placedBetweenRuns = true,
     .earned = {"events/team_treasure/icon", stars},
     .saved = treasure.savedValues("TeamTrmScore", "TeamTrmScoreDate"),
     .lasting = {{CurrentUserDataManager::heldKey(treasure.rules.scoreKey), SavedKey::latest, SavedKey::flag,
                  CurrentUser::pointsTeamKey}},
     .awaitsPlayer = [] { return SPrefs::HasKey(treasure.rules.dataKey); },
     .runEndsWith = SavedKey::team}};
