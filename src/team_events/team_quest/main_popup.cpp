/*
 * Joins the team quest to the rest of the game and runs its popups: invitation, board and quest
 * details. A won level is noted as a deed; later the popup is placed, opens by itself or when
 * asked, and entered() brings the data up to date before it picks board or invitation. On the
 * board the player chooses quests and claims quests and chests, and changes made by teammates are
 * followed. While busy_ is set, an animation or a chest's claim is under way, and presses and
 * refreshes have to wait.
 */
#include "team_events/team_quest/main_popup.h"

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/text_sound/localised_text.h"
#include "core/time/saved_moment.h"
#include "events/event_definition.h"
#include "level/results/level_complete_panel.h"
#include "shell/notices/toast.h"
#include "shell/popups/info_popups.h"
#include "shell/popups/overlays.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"
#include "shop/offers/sequencer.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/contest/board.h"

using enum TeamQuestEventState;

static constexpr const char* rewardHeader = "Team Quest Event Rewards!";

static void buildTeamQuest(Node& node) {
    // The event is attached first, because the popup keeps a reference to it.
    node.attach<TeamQuestMainPopUp>(node.attach<TeamQuestEvent>(TeamQuestData::read()));
}

static void noteLevel(const WonLevel&) {
    if (EventSchedule::IsEventActive(DBKeys::TeamQuestEvent))
        QuestDeeds::note(AlwaysAliveScript::instance->lastGameplayCollection->collections,
                         SPrefs::GetInt(DBKeys::StreakCount));
}

// How much of this goal the held quest wants; 0 stands for no quest, an inactive event, an unknown
// quest or another goal, so callers need no cases of their own.
static int heldQuestAsksFor(EventGoalTarget deed) {
    const std::string held = QuestDeeds::held();
    if (held.empty() || !EventSchedule::IsEventActive(DBKeys::TeamQuestEvent)) return 0;
    const TeamQuestData quests = TeamQuestData::read();
    const TeamSingleQuestData* quest = quests.GetQuestOf(held);
    return quest ? quest->asksFor(deed) : 0;
}

static bool wantsLikes() { return heldQuestAsksFor(EventGoalTarget::LikeCollect) > 0; }

static std::optional<Stake> rowAtStake() {
    const int wins = LevelCompleteScript::CurrnetStreakCount;
    // With a quest for 5 wins in a row, 3 wins are at stake. At 0 there is nothing to lose, and at
    // 5 the quest has what it needs. Without such a quest the goal is 0, which also ends here.
    if (wins == 0 || wins >= heldQuestAsksFor(EventGoalTarget::LevelWinNoLose)) return {};
    return Stake{"events/team_quest/icon", wins};
}

static const EventDefinition definition{
    {.name = "TeamQuestEvent",
     .startCheck = attachCheck<TeamContestCheck>,
     .build = buildTeamQuest,
     .placedBetweenRuns = true,
     .finishedToast = FinishedToast::daysAreWeeks,
     .countsIn = {LevelKind::journey, LevelKind::extraShift, LevelKind::garden, LevelKind::bonusRound},
     .atStake = rowAtStake,
     .levelWon = noteLevel,
     .wantsLikes = wantsLikes}};

static const AutoOpenCandidate readyChest{AutoOpenOfferType::TEAM_QUEST, [](OfferOccasion) {
                                              auto& popup = TeamQuestMainPopUp::Instance;
                                              // The popup may not have been made yet; nullptr says
                                              // there is nothing to open.
                                              return popup && popup->IsAnyClaimAvailable() ? popup.get() : nullptr;
                                          }};

TeamQuestMainPopUp::TeamQuestMainPopUp(TeamQuestEvent& event)
    : Single({"Team not Found, Please create or join the team!",
              "Your Team Should Have At Least {0} Members to Participate In Team Quest!"}),
      event_(event) {}

void TeamQuestMainPopUp::onWake() {
    // Each popup closes in its own way: the board's button may claim a chest first, the invitation
    // leaves the event, and the details close only themselves.
    board_ = ContestPopup::add(node(), "TeamQuestBoard", [this] { OnCloseButtonClicked(); });
    invitation_ = ContestPopup::add(node(), "TeamQuestInvitation", [this] { HidePanel(); });
    questPopup_ = ContestPopup::add(node(), "TeamQuestDetails", [this] { questPopup_->close(); });
}

// ------------------------------------------------------------------ Ways in and out

void TeamQuestMainPopUp::placed() {
    // Cleared first, so that being placed again doesn't leave two handlers for one signal.
    listening_.clear();
    listening_.add(event_.onCurrentQuestDataChanged, [this] {
        OnCurrentQuestDataUpdate();
        if (IsPanelOpen() && !event_.teamQuestPlayerPrefs) dismiss();  // the player's document is gone
    });
    listening_.add(event_.onChangedElsewhere, [this] {
        // A closed board needs nothing here, since the stars are counted again on entering.
        if (!board_->isPopupOn || busy_ || !event_.isOfPlayersTeam()) return;
        questPopup_->close();
        followTeam();
    });
    listening_.add(GameDelegates::onLevelPanelOpen, [this] { showHeldQuest(true); });
    listening_.add(GameDelegates::onLevelPanelClose, [this] { showHeldQuest(false); });
    event_.eventStartDateTime = check->eventTimer->GetEventStartDateTime();
    event_.InitializeBasicEvent();
    const std::string& teamId = CurrentUser::User().TeamID;
    const TeamPtr team = AllTeams::find(teamId);  // may be still on its way
    // A team that isn't loaded yet gets the benefit of the doubt; one that is known to be too
    // small isn't greeted.
    const bool greets = CanShowInfo() && !teamId.empty() && (!team || team->Member >= requiredMembers);
    // Progress to show or an ended event opens the popup even if this run's invitation has been
    // seen.
    const bool urgent = event_.progressToShow || hasEnded();
    if (isReachable() && (greets || urgent)) openByItself(urgent);
}

// It hasn't been shown in this run.
bool TeamQuestMainPopUp::CanShowInfo() const {
    // What is saved is the start of the run and not the time of showing, so the next run, with
    // another start, invites again. Running is asked first, as the player's record is read right
    // after.
    return event_.isRunning() && !GameUtilities::IsEqual(savedTicks(TeamQuestEvent::LastPopUpShowdEventTimeKey),
                                                         event_.teamQuestPlayerPrefs->EventStartDate);
}

void TeamQuestMainPopUp::OpenPopup() {
    // With either popup already open, entering again would build it a second time.
    if (!board_->isPopupOn && !invitation_->isPopupOn && mayKnock()) enter();
}

void TeamQuestMainPopUp::showEnd() {
    questPopup_->close();
    if (busy_) return;
    // The event no longer runs, so this changes the invitation's text to the farewell.
    if (invitation_->isPopupOn) ShowInfo();
    if (!board_->isPopupOn) return;
    unasked_ = true;
    // An open board is entered anew, which counts the stars again and chooses what the end has to
    // show.
    enter();
}

// After the end the team's stars are counted once more: the others may have reached a chest since the last look.
void TeamQuestMainPopUp::entered() {
    event_.InitializeBasicEvent();
    // Comes before the count, so that the stars are those of the team the player is in now.
    event_.CheckForTeamChange();
    if (event_.isRunning() || hasEnded()) event_.recalculate();
    if (event_.isRunning()) check->eventTimer->IsOpenOnceCalled();
    OpenPanel();
    const bool hasBoard = event_.isRunning() || (hasEnded() && event_.state() == QUEST_RESULT);
    // A running event shows its invitation before the first board. After the end CanShowInfo is
    // false, so a board with results isn't held back.
    hasBoard && !CanShowInfo() ? ShowPanel() : ShowInfo();
}

void TeamQuestMainPopUp::ShowInfo() {
    // The farewell is the default; a running event replaces it below.
    Invitation invitation{words("The Team Quest is over. See you next time!"), words("Continue"),
                          [this](Button&) { HidePanel(); }};
    if (event_.isRunning()) {
        // Saved before Play can be pressed. Otherwise OpenPopup would find the run still unseen
        // and show the invitation again instead of the board.
        SPrefs::SetString(TeamQuestEvent::LastPopUpShowdEventTimeKey,
                          std::to_string(event_.teamQuestPlayerPrefs->EventStartDate));
        invitation = {words("Complete quests, collect stars as a team and open the chests!"), words("Play"),
                      [this](Button& button) {
                          // Turned off at once, so a second tap can't start a second opening.
                          button.interactable = false;
                          invitation_->close();
                          // The event may end during these .3 seconds, so it is asked again before
                          // the board opens.
                          after(.3f, [this] { event_.isRunning() ? OpenPopup() : leave(); });
                      }};
    }
    board_->close();
    addInvitation(invitation_->open(*check, invitationSize), *check, std::move(invitation));
}

void TeamQuestMainPopUp::ShowPanel() {
    Node& panel = board_->open(*check, boardSize);
    addBoard(panel);
    addTestView(panel);
    keepFresh(panel, [this] {
        // Compares the team worked out from the present documents with the one on the board, and
        // redraws only when something visible differs.
        if (!busy_ && event_.isOfPlayersTeam() && event_.teamNow().look() != event_.calculation->look()) followTeam();
    });
    playSound("TeamQuestOpen");
    // Comes last, because it fills and scrolls the cards that addBoard has just made.
    playPendingProgress();
}

// Each press claims one chest that is ready.
void TeamQuestMainPopUp::OnCloseButtonClicked() {
    if (busy_) return;
    const auto& chests = event_.teamQuestData.teamQuestCheckPointRewardDatas;
    const auto ready =
        std::ranges::find_if(chests, [this](auto& chest) { return event_.IsRewardCollectionPending(chest.id); });
    // With no chest ready the press closes the board. It also does so when the device's time
    // doesn't match, and the chest then stays unclaimed.
    if (ready == chests.end() || GameUtilities::IsTimeMisMatched()) return HidePanel();
    OnClaimRewardBox(size_t(ready - chests.begin()));
}

void TeamQuestMainPopUp::HidePanel() {
    event_.OnCheckForEventOver();
    dismiss();
}

void TeamQuestMainPopUp::closePopups() {
    for (const auto& popup : {questPopup_, board_, invitation_}) popup->close();
}

// ------------------------------------------------------------------ Chests

bool TeamQuestMainPopUp::IsAnyClaimAvailable() const {
    auto isReady = [this](const TeamQuestCheckPointRewardData& chest) {
        return event_.calculation->totalStarsCollected >= chest.goalToReach &&
               event_.IsRewardCollectionPending(chest.id);
    };
    // Without a calculation there is no claim; asking this first lets isReady read the stars.
    return event_.calculation && std::ranges::any_of(event_.teamQuestData.teamQuestCheckPointRewardDatas, isReady);
}

void TeamQuestMainPopUp::OnClaimRewardBox(size_t index) {
    if (busy_) return;
    const TeamQuestCheckPointRewardData& chest = event_.teamQuestData.teamQuestCheckPointRewardDatas[index];
    // Takes its index by value, since it may run after this method has returned.
    auto open = [this, index] {
        event_.OnQuestChestDataClaim(index);
        playSound("TeamQuestChest");
        SetUI(event_.calculation->totalStarsCollected);
    };
    // busy_ takes the answer of the claim, so a refused one doesn't lock the board; an accepted
    // one frees it again in `shown`.
    busy_ = claim(*this, {.name = event_.claimName(chest.id),
                          .rewards = chest.DividedRewardsOfChest(),
                          .header = rewardHeader,
                          .granted = "TeamQuestRewardID_" + chest.id,
                          .due = [&] { return event_.IsRewardCollectionPending(chest.id); },
                          .mark = open,
                          .delay = .4f,
                          .shown = [this] { busy_ = false; }});
}

// "500, 1", with their pictures.
static std::string inLine(const Rewards& rewards) {
    std::string text;
    for (const RewardDataType& reward : rewards)
        text += " <icon=" + RewardSpriteController::GetRewardSprite(reward.rewardType) + "> " + amountText(reward);
    return text;
}

void TeamQuestMainPopUp::ShowChestRewardDataOfIndex(size_t index, Node& shown) {
    const TeamQuestCheckPointRewardData& chest = event_.teamQuestData.teamQuestCheckPointRewardDatas[index];
    // The chest is reached, but a rank of 0 means the player has completed no quest and has no
    // share. A chest not yet reached shows its contents to anybody.
    if (event_.calculation->totalStarsCollected >= chest.goalToReach && event_.GetMyRank() < 1)
        return showToast("Complete a quest to share in the chests");
    // The second value puts a {0} back into the text, so the popup, which is also given the star's
    // picture, still finds a place to fill.
    const std::string message = withValues(words("Collect {0} Stars {1}\nRewards for each Team Members !"),
                                           {std::to_string(chest.goalToReach), "{0}"}) +
                                "\n" + words("Team") + inLine(chest.rewardsOfChest) + "\n" +
                                withValues(words("Your share: {0}"), {""});
    CommonPanelHandler::instance->MessageRewardInfoPopup->OnShowPopUpInformation(
        message, chest.DividedRewardsOfChest(), shown, InfoPopUpLayoutType::HORIZONTAL, {}, "art/ui/icons/star");
}

// ------------------------------------------------------------------ Quests

void TeamQuestMainPopUp::OnButtonClick_ShowQuest(const TeamSingleQuestData& quest) {
    if (busy_) return;
    // A finished quest with its reward still waiting is claimed by the press, and the details open
    // only for the others.
    event_.IsRewardCollectionPending(quest.id) ? claimQuest(quest) : showQuest(quest);
}

void TeamQuestMainPopUp::claimQuest(const TeamSingleQuestData& quest) {
    const QuestCard& card = cardOf(quest);
    // Place and count are read before the claim, whose mark can change the total. With 12 stars
    // before and 3 won, the bar still starts from 12 when the star lands.
    const Vec2 star = card.star->worldPosition();
    const int starsBefore = event_.calculation->totalStarsCollected;
    // The star flies only if the claim went through; the cards are refreshed either way.
    if (claim(*this, {.name = event_.claimName(quest.id),
                      .rewards = {{RewardType::Coin, quest.questReward}},
                      .header = rewardHeader,
                      .granted = quest.InfoString(),
                      .due = [&] { return event_.IsRewardCollectionPending(quest.id); },
                      .mark = [&] { event_.OnQuestEventDataClaim(quest); },
                      .flyFrom = card.coins}))
        OnPlayStarCollectAnimation(star, starsBefore);
    OnEachSingleQuestUIRefresh();
}

void TeamQuestMainPopUp::OnButtonClick_SelectTask(const TeamSingleQuestData& quest) {
    // The quest is held by reference until the question is answered, so it has to be one from the
    // event's own data and not a temporary.
    auto choose = [this, &quest] {
        // Asked when the choice is made, as the event may have ended while the question stood
        // open.
        if (event_.isRunning()) event_.OnChooseQuest(quest);
        playSound("TeamQuestChosen");
        questChanged();
    };
    // With no quest held there is no progress to lose, and so no question.
    if (!event_.GetActiveTask()) return choose();
    askFirst(words("Do you want to switch Quest?\nCurrent Progress will be lost !"), choose);
}

void TeamQuestMainPopUp::OnButtonClick_LeaveTask(const TeamSingleQuestData& quest) {
    askFirst(words("Do you want to Leave Quest?\nCurrent Progress will be lost !"), [this, &quest] {
        // The answer may come after the end of the event; then nothing is left, but the board is
        // still refreshed.
        if (event_.isRunning()) event_.OnLeaveQuest(quest);
        questChanged();
    });
}

void TeamQuestMainPopUp::followTeam() {
    // Stars and members are copied before the recount: the bar starts from the old number, and the
    // old list shows whether anything has changed.
    const int stars = event_.calculation->totalStarsCollected;
    const auto before = event_.calculation->eventAllParticipants;
    event_.recalculate();
    SetUI(stars);
    // With the quests in view, their cards are enough; the list of members is left alone.
    if (quests_) return OnEachSingleQuestUIRefresh();
    if (event_.calculation->eventAllParticipants == before) return;
    // Building the list anew would lose the player's place in it, so the scroll is kept and put
    // back.
    const Vec2 place = members_->scrolled();
    EnableTeamMembersScrollView();
    members_->setScrolled(place);
}

void TeamQuestMainPopUp::questChanged() {
    // The details were drawn for the earlier choice, so they close before the cards are refreshed.
    questPopup_->close();
    OnEachSingleQuestUIRefresh();
}
