/*
 * Draws the team quest from the event's data: a mark on the map's button, a card beside a level's
 * start panel, and the board with its star bar and two tabs. addBoard makes the frame, then has
 * SetUI fill the bar and opens the quests. The tabs share one page, which openTab empties before
 * the next list goes in. The board reads event_.calculation without a check, so that must be set
 * before it is built.
 */
#include "team_events/team_quest/main_popup.h"

#include "core/text_sound/localised_text.h"
#include "events/tester_buttons.h"
#include "shell/popups/open_popups.h"
#include "shell/widgets/free_place.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_events/contest/board.h"
#include "team_events/contest/contest.h"
#include "team_events/contest/standings.h"
#include "team_events/teams/team_parts.h"

static constexpr float sideX = -386, mainX = 114, barLeft = -298, barWidth = 604;
static constexpr Vec2 pageSize{736, 336}, cardRoom{234, 168};

// ------------------------------------------------------------------ On the map

void TeamQuestMainPopUp::OnCurrentQuestDataUpdate() {
    check->showOnButton();
    // The old mark goes before the held quest is looked up, so that a quest given up leaves none
    // behind and a new one is not laid over it.
    if (onButton_) onButton_->destroy();
    const TeamSingleQuestData* quest = event_.GetActiveTask();
    if (!quest) return;
    onButton_ =
        addPicture(*check->eventUIButton->UnlockedButton, "art/rewards/plate", EventUIButton::markAt, {30, 30}).node();
    onButton_->name = "HeldQuest";
    // A quest with two goals is shown by its first. Index 0 exists because readQuest refuses a
    // quest without goals.
    addPicture(*onButton_, goalSprite(quest->taskSingleQuestGoalDatas[0].taskTarget), {0, 1}, {24, 24}).keepShape =
        true;
}

void TeamQuestMainPopUp::showHeldQuest(bool shown) {
    if (heldQuest_) heldQuest_->destroy();
    const TeamSingleQuestData* quest = event_.GetActiveTask();
    // The record may still hold a quest after the run is over, so the run is asked about as well.
    if (!shown || !quest || !event_.isRunning()) return;
    Node& card = addFrame(*OpenPopupContainer::instance->PopTargetCanvas, "card_cream", {-100, -54}, {188, 96});
    heldQuest_ = card;
    card.name = "HeldQuestCard";
    card.setAnchor({0, 1});  // above the suggested upgrade
    card.attach<Floating>();
    addPicture(card, check->look.icon, {-62, 2}, {54, 54});
    addGoals(card, *quest, {28, 22}, 36);
    // Goals are summed for this bar: with 4 of 10 and 5 of 5 it shows 9 of 15.
    addProgress(card, "green", {28, -28}, 112).show(event_.GetTaskScore(quest->id), quest->totalTarget());
    tween::moveX(card, 102, .25f).real();
    keepTrue(card, [this] { return event_.GetActiveTask(); }, [this] { showHeldQuest(true); });
}

// ------------------------------------------------------------------ The board

void TeamQuestMainPopUp::addBoard(Node& panel) {
    Node& side = addPicture(panel, check->eventTimer->path("camp"), {sideX, -4}).node();
    side.toBack();
    showTeamBadge(addTeamBadge(side, {0, 150}, 86), CurrentTeam::record());
    addLabel(side, playersWords(CurrentTeam::Team().TeamName), style::onPaper(24), {0, 52}, {192, 56});
    // Their order is the numbering openTab uses: 0 for the quests, 1 for the members.
    tabs_ = {addAction(
                 side, "QuestsTab", words("Quests"), "blue", {0, -118}, {196, 66},
                 [this](Button&) { EnableTasksScrollView(); }, "map"),
             addAction(
                 side, "MembersTab", words("My Team"), "blue", {0, -188}, {196, 66},
                 [this](Button&) { EnableTeamMembersScrollView(); }, "friends")};
    check->eventTimer->showCountdownOn(addCountdown(panel, Vec2{sideX, -264}));

    addPicture(panel, check->eventTimer->path("board"), {mainX, -72}).node().toBack();
    trail_ = addPicture(panel, check->eventTimer->path("trail"), {mainX, 178}).node();
    trail_->toBack();
    // The page and the tabs must exist before a tab is opened below, since openTab uses both.
    page_ = panel.add("Page", {mainX, -72}, pageSize);
    // The present total is passed as the earlier one, so the bar stands still when the board is
    // first shown.
    SetUI(event_.calculation->totalStarsCollected);
    EnableTasksScrollView();
}

void TeamQuestMainPopUp::SetUI(int starsBefore) {
    const TeamQuestData& data = event_.teamQuestData;
    const int stars = event_.calculation->totalStarsCollected;
    trail_->destroyChildren();
    Picture& fill = addBar(*trail_, "gold", {barLeft + barWidth / 2, -14}, barWidth);
    // The bar starts at the old stars' fill and moves to the new one in half a second, while the
    // number on the star is the new total at once.
    fill.setFillAmount(data.fillAt(starsBefore));
    tween::fill(fill.node(), data.fillAt(stars), .5f).real();
    barStar_ = addIcon(*trail_, "star", {barLeft - 20, -8}, 84).node();
    addLabel(*barStar_, std::to_string(stars), style::heading(28), {0, -3}, {50, 36}).node().name = "TeamStars";

    const auto& chests = data.teamQuestCheckPointRewardDatas;
    for (size_t index = 0; index < chests.size(); ++index) {
        using enum GoalChest::State;
        // Received is asked first, so an id found in both lists would show as claimed.
        const GoalChest::State state = event_.IsRewardCollected(chests[index].id)           ? claimed
                                       : event_.IsRewardCollectionPending(chests[index].id) ? ready
                                                                                            : locked;
        // The state is copied into the handler: a tap acts on what was drawn, so SetUI has to run
        // again after a claim to change it.
        auto tapped = [this, index, state](Node& chest) {
            state == ready ? OnClaimRewardBox(index) : ShowChestRewardDataOfIndex(index, chest);
        };
        // A chest stands where the fill will reach it: at a targetFillAmount of .5 its x is -298 +
        // 604 * .5 = 4, the middle of the bar.
        addGoalChest(*trail_,
                     {.name = "Chest" + std::to_string(index + 1),
                      .picture = "events/contests/chest" + std::to_string(index % 4),
                      .state = state,
                      .goal = chests[index].goalToReach,
                      .tapped = tapped},
                     {barLeft + barWidth * chests[index].targetFillAmount, 4}, 80);
    }
}

Node& TeamQuestMainPopUp::openTab(int tab) {
    for (int other = 0; other < std::ssize(tabs_); ++other)
        setButtonLook(*tabs_[size_t(other)], other == tab ? "orange" : "grey");
    // This also destroys the other tab's scroll and cards, so what quests_, members_ and cards_
    // refer to lasts no longer than its tab.
    page_->destroyChildren();
    return *page_;
}

void TeamQuestMainPopUp::EnableTasksScrollView() {
    const auto& quests = event_.teamQuestData.teamSingleQuestDatas;
    // Rounded up, so that a last line that isn't full counts too: 7 quests give (7 + 2) / 3 = 3
    // lines.
    const int lines = (int(quests.size()) + questsInLine - 1) / questsInLine;
    quests_ = addScroll(openTab(0), {-15, 0}, {cardRoom.x * questsInLine, pageSize.y});
    Node& content = *quests_->content;
    content.setSize({cardRoom.x * questsInLine, cardRoom.y * float(lines)});
    cards_.clear();
    for (const TeamSingleQuestData& quest : quests) {
        const int column = int(cards_.size()) % questsInLine, line = int(cards_.size()) / questsInLine;
        Node& card =
            content.add(quest.id, {(float(column) + .5f) * cardRoom.x, -(float(line) + .5f) * cardRoom.y}, cardRoom);
        card.setAnchor({0, 1});
        // The quest is held by reference into the event's list, which must not be replaced or
        // resized while the cards stand.
        makeTappable(card, [this, &quest] { OnButtonClick_ShowQuest(quest); });
        cards_.emplace_back().node = card;
        fillCard(quest);
    }
    addScrollBar(*quests_);
}

void TeamQuestMainPopUp::EnableTeamMembersScrollView() {
    Standings list{.rows = {},
                   .scoreIcon = "star",
                   .strip = words("Complete a quest to share in the chests"),
                   .board = board_,
                   .withTeams = false,
                   .pinsOwn = true};
    for (const auto& [user, stars, contributes] : event_.calculation->eventAllParticipants) {
        // The strip goes once, before the first member who does not contribute: after three who
        // do, at 3. This relies on contributors coming first in the list.
        if (!contributes && list.stripBefore < 0) list.stripBefore = int(list.rows.size());
        list.rows.push_back({.user = user, .score = stars, .own = isPlayersId(user->ID), .medal = contributes});
    }
    members_ = addStandings(openTab(1), {}, pageSize - Vec2{10, 8}, std::move(list)).scroll();
}

// ------------------------------------------------------------------ For testers

void TeamQuestMainPopUp::addTestView(Node& panel) {
    if (!isContestTester()) return;
    TextField& field = addTextField(panel, "1", {sideX, -30}, {120, 52});
    field.node().name = "TesterNumber";
    // Wraps a tester's action: the field is read at the press, text that is no number counts as 1,
    // and the board is entered again afterwards.
    auto withNumber = [this, &field](std::function<void(int)> act) {
        return [this, &field, act = std::move(act)] {
            act(wholeNumber<int>(field.text()).value_or(1));
            entered();
        };
    };
    // Quests and chests are typed counting from 1. A typed 0 becomes a huge index after the
    // subtraction, which the event's range checks turn away.
    addTesterButtons(panel,
                     {{"plus", withNumber([this](int amount) { event_.ForceAddProgress(amount); })},
                      {"tick", withNumber([this](int quest) { event_.ForceCompleteQuestWithID(size_t(quest - 1)); })},
                      {"chest", withNumber([this](int chest) { event_.SetRewardChestIDToCollect(size_t(chest - 1)); })},
                      {"dustbin", [this] {
                           event_.ClearData();
                           HidePanel();
                       }}});
}
