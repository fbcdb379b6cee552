/*
 * Builds the panel's body, its rows and the chest card, and keeps them in step with the save.
 * addView lays out the frame and calls showRows, which makes one row for each of today's tasks and
 * has InitTask fill it. After that, keepFresh callbacks read the state again and choose what is
 * visible, while buttons only call back into DailyTaskMaster. InitTask runs again after a claim or
 * a swap and replaces the whole content of the row.
 */
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/time_words.h"
#include "rewards/parts/reward_day.h"
#include "rewards/tasks/task_panel.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/rewards/widgets.h"
#include "shop/ads_provider.h"
#include "shop/more_games/side_panel.h"

// ------------------------------------------------------------------ A row

void AchivementButtonPrefab::InitTask() {
    node().destroyChildren();
    node().build("Task", [this](Node& row) {
        auto& panel = *DailyTaskMaster::instance;
        // The callback below holds on to this task and not to the member, which turnTo changes
        // while the old content is still fading out.
        const DailyTask& shown = *task;
        addPicture(row, "art/rewards/plate", {-250, 2}, {88, 88});
        addIcon(row, shown.picture, {-250, 4}, 54);
        addLabel(row, words(shown.title), style::left(style::body(24)), {-56, 33}, {280, 30});
        addLabel(row, withValues(words(shown.moreInfoString), {std::to_string(shown.TargetValue)}),
                 style::left(style::caption(19)), {-56, 6}, {280, 26});
        const ProgressBar bar = addProgress(row, "green", {-58, -26}, 280);
        reward = addReward(row, shown.reward, {124, 13}, 52);

        // The claim button, both swap buttons and the tick share this place at the right; the
        // refresh below shows one of them at most.
        const Vec2 at{228, 2}, size{133, 62};
        Claim = addAction(row, "ClaimTask", words("Claim"), "green", at, size,
                          [&panel, this](Button&) { panel.ClaimMe(*this); });
        breathe(*Claim->node().find("Face"));
        Button& forDiamonds = addAction(
            row, "SwapForDiamonds", std::to_string(DailyTaskMaster::swapPrice), "blue", at - Vec2{0, 12}, {116, 52},
            [&panel, this](Button& button) { panel.RefreshMeByDiamonds(*this, button.node()); }, "diamond");
        Button& forFilm = addAction(
            row, "SwapForFilm", words("Free"), "purple", at - Vec2{0, 12}, {138, 52},
            [&panel, this](Button&) { panel.RefressMe(*this); }, "film");
        for (Button* swap : {&forDiamonds, &forFilm})
            addLabel(swap->node(), words("Other task"), style::caption(18), {0, 41}, {130, 24});
        Node& done = addIcon(row, "done", at + Vec2{0, 12}, 52).node();
        addLabel(done, words("Claimed"), style::body(20), {0, -38}, {130, 26});

        keepFresh(row, [=, this, &shown, &forDiamonds, &forFilm, &done, claim = Claim] {
            if (isSwapping) return;
            // A row is claimed, finished or open. For a target of 10, a count of 4 leaves it white
            // with a swap button, a finished task turns it gold with Claim, and a claimed one
            // green with the tick.
            const bool claimed = shown.isClaimed(), finished = shown.IsTaskComPleted(), open = !claimed && !finished;
            const bool diamonds = SPrefs::HasKey(DailyTasks::diamondSwapKey);
            node().need<Frame>().sprite = claimed ? "card_green" : finished ? "card_gold" : "card_white";
            bar.show(shown.CurrentValue(), shown.TargetValue);
            claim->node().setActive(finished);
            done.setActive(claimed);
            forDiamonds.node().setActive(open && diamonds);
            // Takes over when the day's diamond swap is used up. If no advertisements are offered
            // either, an open row has no button.
            forFilm.node().setActive(open && !diamonds && offersAds());
        });
    });
}

void AchivementButtonPrefab::turnTo(const DailyTask& next) {
    // Set before the fade, so that the panel already finds the new task in this row when it
    // compares rows with the day's list.
    task = &next;
    isSwapping = true;
    node().need<Group>().touchable = false;
    playEffect(&SoundManager::daily_reward_collect_spk);
    tween::fade(node(), 0, .4f).real().done([this] {
        // Has to be cleared before InitTask, whose refresh does nothing during a swap and would
        // leave all the buttons showing. The row is rebuilt at zero opacity, .4 seconds after the
        // start, so the change of content isn't seen.
        isSwapping = false;
        node().need<Group>().touchable = true;
        InitTask();
        tween::fade(node(), 1, .2f).real();
    });
}

// What can be claimed stands first.
void DailyTaskMaster::showRows() {
    auto tasks = DailyTasks::today();
    // Keeps the order within both halves: of A, B and C with only C finished, the rows become C,
    // A, B.
    std::ranges::stable_partition(tasks, &DailyTask::IsTaskComPleted);
    ParentHolder->destroyChildren();
    rows_.clear();
    for (const DailyTask* task : tasks) {
        // rows_ still has its old size here, so three rows stand at 122, 0 and -122; at a height
        // of 112 that leaves gaps of 10.
        Node& row = addFrame(*ParentHolder, "card_white", {0, 122 - 122 * float(rows_.size())}, {612, 112});
        row.attach<Group>();
        rows_.push_back(row.attach<AchivementButtonPrefab>());
        // InitTask dereferences the task, so it has to be set first.
        rows_.back()->task = task;
        rows_.back()->InitTask();
    }
}

// ------------------------------------------------------------------ The chest

void DailyTaskMaster::openChest() {
    // The chest may be paid before the view has been built, and then there is nothing to animate.
    if (!chest) return;
    tween::punchScale(*chest, .18f, .8f, 6).real();
    burst(*chest, "treasure");
}

void DailyTaskMaster::addView(Node& screen) {
    Node& body = addBody(screen, words("Daily Tasks"), "green", {916, 456});
    if (!MoreAppsInfo::all().empty()) {  // their card slides in at the right
        body.setScale(.92f);
        body.setPosition({-126, -20});
    }
    ParentHolder = body.add("Tasks", {-122, -14});
    // Needs ParentHolder, which showRows empties and fills.
    showRows();

    Node& card = addFrame(body, "card_cream", {312, -14}, {232, 356});
    addLabel(card, words("Finish all three to open the chest!"), style::body(21), {0, 134}, {204, 60});
    addRays(card, {0, 26}, 226);
    Picture& picture = addPicture(card, "art/ui/big/chest", {0, 22}, {140, 140});
    chest = picture.node();
    chest->name = "TaskChest";
    makeTappable(*chest, [this] {
        // The preview is for a closed chest; once the key is set, a tap does nothing.
        if (SPrefs::HasKey(DailyTasks::chestKey)) return;
        RewardPopController::ViewRewardsInfo(DailyTasks::table().chestRewards, *chest, CommonRewardPop::Top);
    });
    const ProgressBar bar = addProgress(card, "gold", {0, -64}, 188);
    addLabel(card, words("New tasks in"), style::caption(), {0, -102}, {200, 26});
    addCountdown(card, {0, -138}, 160, [] { return timeLeftText(untilNextRewardDay()); });
    // The bar follows the claimed tasks, not the finished ones, and the picture follows the
    // chest's own key. A full bar can therefore stand beside a closed chest until its payment is
    // marked.
    keepFresh(card, [bar, &picture] {
        bar.show(DailyTasks::claimedToday(), DailyTasks::perDay);
        picture.set(SPrefs::HasKey(DailyTasks::chestKey) ? "art/ui/big/chest_open" : "art/ui/big/chest");
    });
}

static const TemplateDefinition tasks{"Rewards/DailyTasks", [](Node& node) { node.attach<DailyTaskMaster>(); }};
