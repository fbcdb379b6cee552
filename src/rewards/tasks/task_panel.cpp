/*
 * Runs the day's tasks while their panel exists: a routine looks every second for a new day and
 * for changes from other devices, and buttons lead to claims and swaps. Payments go through pay(),
 * whose mark callbacks write the save, and each claim then asks OpenGift whether the chest is due.
 * The chest leads on to the gift box. While its rewards are shown, isChestOpening_ keeps the panel
 * from closing and the routine from touching the rows.
 */
#include "rewards/tasks/task_panel.h"

#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/telemetry.h"
#include "core/time/time_words.h"
#include "rewards/achievements.h"
#include "rewards/gifts/gift_box.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/spending.h"
#include "shell/rewards/widgets.h"
#include "shop/ads_provider.h"
#include "shop/more_games/side_panel.h"

void DailyTaskMaster::onStart() {
    DailyTasks::CheckForTodaysTasks();
    if (DailyTasks::IsUnlocked()) DailyTasks::synchronise();
    run(watchTheDay());
}

Routine DailyTaskMaster::watchTheDay() {
    while (true) {
        co_await realSeconds(untilNextSecond());
        const bool isNewDay = DailyTasks::CheckForTodaysTasks();
        if (IsPanelOpen() && !isChestOpening_) followOtherDevices();
        if (isNewDay) rewardsChanged();
    }
}

// Another one may have brought other tasks, or claimed the rest.
void DailyTaskMaster::followOtherDevices() {
    const auto tasks = DailyTasks::today();
    // Rows are compared by the address of their task. A row in the middle of its fade is passed
    // over, so that a swap made here doesn't set off a rebuild by itself.
    if (std::ranges::any_of(
            rows_, [&](auto& row) { return row && !row->isSwapping && !std::ranges::count(tasks, row->task); }))
        showRows();
    // Claims made elsewhere can complete the set, and then the chest opens here without a tap.
    if (!GameUtilities::IsTimeMisMatched()) OpenGift();
}

bool DailyTaskMaster::IsAnyRewardClaimable() {
    return DailyTasks::IsUnlocked() &&
           (DailyTasks::isChestDue() || std::ranges::any_of(DailyTasks::today(), &DailyTask::IsTaskComPleted));
}

void DailyTaskMaster::opened() {
    DailyTasks::synchronise();
    if (isAutoOpen) SPrefs::SetBool("DailyTaskFirstTimeOpen", true);
    if (auto& games = MoreAppsSidePanel::instance) games->OpenMoreAppsPanel();
    showGiftBox();  // the game was left before it was taken
}

void DailyTaskMaster::closed() {
    if (auto& games = MoreAppsSidePanel::instance) games->CloseMoreAppsPanel();
}

void DailyTaskMaster::ClosePanel() {
    if (isChestOpening_) return;
    // The panel stays open after such a claim, so closing it takes another press. With mismatched
    // time it closes at once and leaves the task unclaimed.
    auto finished = std::ranges::find_if(rows_, [](auto& row) { return row && row->task->IsTaskComPleted(); });
    if (finished == rows_.end() || GameUtilities::IsTimeMisMatched()) return close();
    ClaimMe(**finished);
}

// ------------------------------------------------------------------ Claims

void DailyTaskMaster::ClaimMe(AchivementButtonPrefab& row) {
    const DailyTask& task = *row.task;
    // `due` tests the task again at payment. If pay() refuses, the row is left as it was and the
    // chest isn't tried.
    if (!pay({.name = ofThisRun(DBKeys::TotalDailyTask, " " + task.name),
              .rewards = {task.reward},
              .header = "Daily Task Rewards!",
              .granted = task.name,
              .due = [&] { return task.IsTaskComPleted(); },
              .mark = [&] { DailyTasks::markClaimed(task); },
              .button = row.Claim,
              .flyFrom = row.reward}))
        return;
    playSound("TaskTicked");
    // Rebuilds the row with a new Claim and reward, so it has to follow pay(), which uses the old
    // ones.
    row.InitTask();
    burst(row.node(), "stars", row.Claim->node().position());
    OpenGift();
}

void DailyTaskMaster::OpenGift() {
    if (!DailyTasks::isChestDue()) return;
    const auto [level, subLevel] = AlwaysAliveScript::instance->GetCurrentLevel();
    // Everything that makes the chest count as opened is written here, with the payment, and not
    // in `collected`: if the game is left during the show, the gift box can still be offered at
    // the next opening.
    auto mark = [this] {
        SPrefs::SetString(DailyTasks::chestKey, "Done");
        SPrefs::DeleteKey(DailyTasks::giftKey);  // yesterday's may have been taken today
        SPrefs::SetString(DailyTasks::giftDayKey, DailyTasks::day());
        AchievementStaticClass::AddAmount(Achievements::CompleteDailyTask, 1, true);
        isChestOpening_ = true;
        openChest();
    };
    auto collected = [this] {
        isChestOpening_ = false;
        // The delay of 0 lets this callback return before the next popup is built.
        after(0, [this] { showGiftBox(); });
    };
    pay({.name = markedBy(DailyTasks::chestKey),
         .rewards = DailyTasks::table().chestRewards,
         .header = "Daily Task Rewards!",
         .granted = "AtLvl_" + std::to_string(level) + "-" + std::to_string(subLevel) + "_" +
                    GameUtilities::GetDataEntryDateString(),
         .mark = mark,
         .box = RewardBoxType::Common,
         .shown = collected});
}

void DailyTaskMaster::showGiftBox() {
    // Reached both from opened() and after the chest, so a box that is already there must stop a
    // second one.
    if (!DailyTasks::isGiftWaiting() || !IsPanelOpen() || Scenes::first<GiftOpenPAnel>()) return;
    copyTemplate("Rewards/DailyTaskGift", OpenPopupContainer::instance->PopTargetCanvas.get());
}

// ------------------------------------------------------------------ Swaps

static bool canSwap(const AchivementButtonPrefab& row) {
    // Without another task in the group there is nothing to swap to, so this is asked before
    // diamonds or an advertisement are spent.
    return !row.isSwapping && !DailyTasks::candidates(row.task->taskGroup).empty();
}

void DailyTaskMaster::RefreshMeByDiamonds(AchivementButtonPrefab& row, const Node& button) {
    // The key is there as long as the day's diamond swap is unused; `sell` deletes it, and from
    // then on this returns early.
    if (!canSwap(row) || !SPrefs::HasKey(DailyTasks::diamondSwapKey)) return;
    auto sell = [] { SPrefs::DeleteKey(DailyTasks::diamondSwapKey); };
    if (spendDiamonds(swapPrice, button, [this] { close(); }, markedBy(DailyTasks::diamondSwapKey), sell))
        RefreshTask(*row.task);
}

void DailyTaskMaster::RefressMe(AchivementButtonPrefab& row) {
    if (!canSwap(row)) return;
    // Takes the group by value, because the row may have been rebuilt or destroyed by the time the
    // advertisement ends.
    watchAd(*this, WatchAdTypes::NewDailyTask, [this, group = row.task->taskGroup] {
        for (const DailyTask* task : DailyTasks::today())  // of the new day, if that has begun
            if (task->taskGroup == group) RefreshTask(*task);
        TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::NewDailyTask, "GiveRewardRefreshTask");
    });
}

void DailyTaskMaster::RefreshTask(const DailyTask& task) {
    const DailyTask* next = DailyTasks::swap(task);
    // Without a replacement no row turns, but the listeners are still told.
    for (auto& row : rows_)
        if (next && row && row->task == &task) row->turnTo(*next);
    rewardsChanged();
}
