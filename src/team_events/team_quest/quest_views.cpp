// How a single quest looks: as a note on the board, and in its own popup with the members who hold it or have
// completed it.
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "team_cloud/people/local_player.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/contest/board.h"
#include "team_events/contest/standings.h"
#include "team_events/team_quest/main_popup.h"

// The goals stand in a row centred on `at`, each with its amount beneath, or with one amount in
// the middle when the first and last goals ask for the same. A quest must have at least one goal,
// since front() and back() are read unchecked.
Node& addGoals(Node& parent, const TeamSingleQuestData& quest, Vec2 at, float size) {
    const auto& goals = quest.taskSingleQuestGoalDatas;
    const bool same = goals.front().requiredAmount == goals.back().requiredAmount;
    Node& view = parent.add("Goals", at);
    // Counts from the middle of the row: two goals at size 48 land at -21.6 and 21.6 under a
    // shared amount, but at -28.8 and 28.8 when each needs room for its own.
    auto xOf = [&](size_t goal) { return (float(goal) - float(goals.size() - 1) / 2) * size * (same ? .9f : 1.2f); };
    for (size_t goal = 0; goal < goals.size(); ++goal)
        addPicture(view, goalSprite(goals[goal].taskTarget), {xOf(goal), 0}, {size, size}).keepShape = true;
    // About a third of the picture, but no smaller than 20: size 48 would give 16.8 and gets 20,
    // size 80 gets 28.
    TextStyle type = style::amount(std::max(20.f, size * .35f));
    type.wrap = false;
    for (size_t goal = 0; goal < (same ? 1 : goals.size()); ++goal)
        addLabel(view, timesText(goals[goal].requiredAmount), type, {same ? 0 : xOf(goal), -size / 2 - type.size * .4f},
                 {size * (same ? 1.7f : 1.15f), size * .5f});
    return view;
}

// The number is a child of the icon, so the returned node moves and scales both together.
static Node& addAmount(Node& parent, const char* icon, int amount, Vec2 at, float size) {
    Node& picture = addIcon(parent, icon, at, size).node();
    addLabel(picture, std::to_string(amount), style::left(style::body(size * .66f)), {size * 1.3f, 0},
             {size * 1.4f, size});
    return picture;
}

// ------------------------------------------------------------------ On the board

TeamQuestMainPopUp::QuestCard& TeamQuestMainPopUp::cardOf(const TeamSingleQuestData& quest) {
    // The index is the distance from the start of the event's quest list, so `quest` must be an
    // element of that list and never a copy. That list is const, which keeps the addresses steady,
    // and cards_ must follow its order; at() throws for an index beyond it.
    return cards_.at(size_t(&quest - event_.teamQuestData.teamSingleQuestDatas.data()));
}

// One that is full looks finished to all who don't hold it.
void TeamQuestMainPopUp::fillCard(const TeamSingleQuestData& quest, std::optional<int> progress) {
    // Needs a calculation, which there is only once the team has been loaded.
    const TeamQuestSinglQuestCalculationData& team = event_.calculation->GetQuestCalculationDataOf(quest);
    const bool active = event_.GetActiveTask() == &quest, done = event_.IsRewardCollected(quest.id);
    const bool finished = done || (!active && !team.CanTakeQuest());
    QuestCard& parts = cardOf(quest);
    Node& card = *parts.node;
    // A card is filled again whenever its state changes, so the old pictures must go first or the
    // new ones would pile up on them.
    card.destroyChildren();
    addPicture(card, check->eventTimer->path(finished ? "note_done" : active ? "note_held" : "note"), {});
    addGoals(card, quest, {-38, 40}, 48);
    addLabel(card, withNumbers(words("{0}/{1} taken"), {team.taken(), quest.totalNumberOfTasks}),
             finished ? style::body(16) : style::caption(16), {0, -58}, {190, 22});
    if (finished) {
        addIcon(card, done ? "done" : "lock", {62, 32}, 52);
    } else {
        parts.star = addAmount(card, "star", quest.starRewardOfQuest, {44, 48}, 29);
        parts.coins = addAmount(card, "coin", quest.questReward, {44, 16}, 29);
    }
    // The lower part shows one of three things: the description if the quest isn't held, the claim
    // button if its reward waits, or else the bar. A given `progress` forces the bar even when a
    // reward waits, so that a caller can show an earlier value; 0 counts as given.
    if (!active) {
        addLabel(card, quest.InfoString(), style::body(17), {0, -26}, {196, 44});
    } else if (!progress && event_.IsRewardCollectionPending(quest.id)) {
        addAction(card, "ClaimQuest", words("Claim"), "green", {0, -25}, {150, 46},
                  [this, &quest](Button&) { OnButtonClick_ShowQuest(quest); });
    } else {
        parts.bar = addProgress(card, "green", {0, -26}, 186);
        parts.bar.show(progress.value_or(event_.GetTaskScore(quest.id)), quest.totalTarget());
    }
}

// ------------------------------------------------------------------ In its popup

static void addSlot(Node& row, const UserPtr& member, bool done) {
    // A null member stands for a free seat, drawn as a grey figure; the return below keeps the
    // rest from reading it.
    Node& slot = addFrame(row, done ? "card_green" : member ? "card_white" : "card_locked", {}, {124, 104});
    if (!member) {
        addIcon(slot, "person", {0, 2}, 52).node().attach<Group>().grey = true;
        return;
    }
    addPortrait(slot, *member, {0, 14}, 62).attach<Group>().touchable = false;
    addLabel(slot, shownName(*member), style::body(19), {0, -32}, {108, 26});
    if (done) addIcon(slot, "done", {46, 37}, 34);
}

// The player's is the first; more members than seats come only from records of an earlier run.
static void addSlots(Node& panel, const TeamQuestSinglQuestCalculationData& team, bool mine, bool done) {
    // Five slots fill the row: 5 * 124 + 4 * 8 = 652 of 660.
    Node& row = panel.add("Members", {0, -85}, {660, 104});
    row.attach<Layout>(Layout::row, 8);
    // Drawn from the player's own record and not from the snapshot. The loop below skips the
    // player's id in either case, so they neither appear twice nor linger when the snapshot still
    // lists them and `mine` is false.
    if (mine) addSlot(row, CurrentUser::record(), done);
    // Those who have completed it come first, so they keep their seats if there are too many;
    // which list a member comes from decides the green card.
    for (const auto* members : {&team.completedQuestByParticipants, &team.runningQuestByParticipants})
        for (const UserPtr& member : *members)
            if (!isPlayersId(member->ID) && row.childCount() < team.totalQuestsNumber)
                addSlot(row, member, members == &team.completedQuestByParticipants);
    while (row.childCount() < team.totalQuestsNumber) addSlot(row, nullptr, false);
}

// Builds the whole popup afresh, and is called again while it is open when the number of takers
// changes. Both the calculation and the player's record must be there.
void TeamQuestMainPopUp::showQuest(const TeamSingleQuestData& quest) {
    const TeamQuestSinglQuestCalculationData& team = event_.calculation->GetQuestCalculationDataOf(quest);
    const TeamQuestPlayerPrefs& record = *event_.teamQuestPlayerPrefs;
    const bool held = event_.GetActiveTask() == &quest, done = event_.IsRewardCollected(quest.id);
    // A held quest stays open to its holder even when all places are taken, while a completed one
    // is closed even if some are free.
    const bool open = held || (!done && team.CanTakeQuest());

    Node& panel = questPopup_->open(*check, {750, 480});
    panel.setPosition({0, -44});  // its ribbon clears the board's
    setPanelTitle(panel, words("Quest"));
    Node& frame = addFrame(panel, "card_cream", {0, 81}, {656, 200});
    const bool tellsOfLikes = open && quest.asksFor(EventGoalTarget::LikeCollect) > 0;
    if (tellsOfLikes)
        addLabel(frame, words("Win levels for likes. A thumb marks them on the map."), style::caption(18), {0, -78},
                 {620, 24});
    Node& card = frame.add("Facts", {0, tellsOfLikes ? 8.f : 0});
    addGoals(card, quest, {-218, 10}, 80);
    addLabel(card, quest.InfoString(), style::body(26), {34, held || done ? 44.f : 2}, {300, 72});
    if (open) {
        addAmount(card, "star", quest.starRewardOfQuest, {228, 30}, 42);
        addAmount(card, "coin", quest.questReward, {228, -24}, 42);
    } else {
        addIcon(card, done ? "done" : "lock", {254, 2}, 84);
    }
    const auto& goals = quest.taskSingleQuestGoalDatas;
    // The bars are only for a quest that the player holds or has completed; for others the
    // condition ends the loop at once.
    for (size_t goal = 0; goal < goals.size() && (held || done); ++goal) {
        const int target = goals[goal].requiredAmount;
        // The stored progress is that of the held quest and may have fewer entries than there are
        // goals, which then count as 0. A completed quest is no longer the held one, so its bars
        // are filled from the target instead.
        const int stored = goal < record.myActiveTaskProgress.size() ? record.myActiveTaskProgress[goal] : 0;
        const Vec2 at{46, (goals.size() > 1 ? -14.f : -28.f) - 38 * float(goal)};
        addProgress(card, "green", at, 240).show(done ? target : stored, target);
        addPicture(card, goalSprite(goals[goal].taskTarget), at - Vec2{128, 0}, {36, 36}).keepShape = true;
    }
    addSlots(panel, team, held || record.hasDone(quest.id), done);
    // Looks the quest up anew on each call, because the snapshot that `team` refers to can be
    // replaced while the popup is open.
    auto taken = [this, &quest] { return event_.calculation->GetQuestCalculationDataOf(quest).taken(); };
    // The places left decide whether the quest can be chosen, so a change redraws everything. The
    // check matters because showQuest opens the popup, and would bring back one that the player
    // has closed.
    keepTrue(panel, taken, [this, &quest] {
        if (questPopup_->isPopupOn) showQuest(quest);
    });

    const Vec2 at{0, -196}, size{248, 80};
    // Without a quest to act on, or once the run is no longer active, the count of takers stands
    // in place of a button.
    if (!open || !event_.isRunning())
        addLabel(panel, withNumbers(words("{0}/{1} taken"), {team.taken(), quest.totalNumberOfTasks}),
                 style::caption(24), {0, -176}, {400, 34});
    else if (held)
        addAction(panel, "LeaveQuest", words("Leave"), "red", at, size,
                  [this, &quest](Button&) { OnButtonClick_LeaveTask(quest); });
    else
        addAction(panel, "ChooseQuest", event_.GetActiveTask() ? words("Switch") : words("Choose"), "green", at, size,
                  [this, &quest](Button&) { OnButtonClick_SelectTask(quest); });
}
