/*
 * Draws the day's tasks, measures how far each has come and records what was completed, claimed or
 * swapped. All of this state lives in the save: a key per place names the task, and the task's
 * counter key, with "Completed" or "Claimed" appended, holds its progress. CheckForTodaysTasks()
 * comes first in a day, since the other methods read the places it fills. After that, counters
 * grow until a task reaches its target, markClaimed() closes it, and the number of claims decides
 * when the chest is due.
 */
#include "rewards/daily_tasks.h"

#include <ranges>

#include "accounts/runs.h"
#include "core/enum_names.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/state/item_table.h"
#include "core/state/journey.h"
#include "core/state/progress.h"
#include "core/state/reward_lists.h"
#include "core/time/saved_moment.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "rewards/parts/reward_day.h"
#include "shop/ads_provider.h"

static constexpr const char *cycle = "DailyTasks", *dayKey = "DayStringForDailyTask";
static constexpr const char* counterKeys[] = {  // by TaskType
    DBKeys::DailyTaskKeyCandyBooster,  DBKeys::DailyTaskKeyCoin,        DBKeys::DailyTaskKeyComboCoins,
    DBKeys::DailyTaskKeyDiamond,       DBKeys::DailyTaskKeyDish,        DBKeys::DailyTaskKeyLike,
    DBKeys::DailyTaskKeyCustomerServe, DBKeys::DailyTaskKeyTips,        DBKeys::DailyTaskKeyKitchenUpgrade,
    DBKeys::DailyTaskKeyAnyBooster,    DBKeys::DailyTaskKeyKeysCollect, DBKeys::DailyTaskKeyTwoXCoin,
    DBKeys::DailyTaskKeyWatchAD1};

static std::string placeKey(int place) { return "LoadPrefab" + std::to_string(place); }

static std::vector<SavedKey> savedOfDay() {
    using enum SavedKey::Type;
    using enum SavedKey::Kind;
    std::vector<SavedKey> values = {{dayKey, latest, moment}, {DBKeys::TotalDailyTask, balance}};
    for (std::string key : counterKeys) {
        values.push_back({key, balance});
        for (const char* mark : {"Completed", "Claimed"}) values.push_back({key + mark, latest, text});
    }
    for (int place = 0; place < DailyTasks::perDay; ++place) values.push_back({placeKey(place), latest, text});
    for (const char* mark : {DailyTasks::chestKey, DailyTasks::giftKey, DailyTasks::diamondSwapKey})
        values.push_back({mark, latest, text});
    // The list so far belongs to the daily cycle. The keys added after this stay outside it, among
    // them the owed gift, which has to outlast its day.
    values = SavedKey::inCycle(cycle, values);
    values.push_back({"DailyTaskFirstTimeOpen", seen, flag});
    values.push_back({DailyTasks::owedGiftKey, latest});
    values.push_back({DailyTasks::giftDayKey, latest, text});
    return values;
}
static const SavedKeys saved{savedOfDay()};

// ------------------------------------------------------------------ One task

std::string DailyTask::MyKey() const { return counterKeys[Task]; }
bool DailyTask::isClaimed() const { return SPrefs::HasKey(MyKey() + "Claimed"); }
// A claimed task has lost its counter in markClaimed(), so it reports its target instead.
// Otherwise the counter is held within range: 7 against a target of 5 gives 5, which is why
// IsTaskComPleted() can compare for equality.
int DailyTask::CurrentValue() const {
    return isClaimed() ? TargetValue : std::clamp(SPrefs::GetInt(MyKey()), 0, TargetValue);
}
bool DailyTask::IsTaskComPleted() const { return !isClaimed() && CurrentValue() == TargetValue; }

// ------------------------------------------------------------------ The table

static DailyTasks readTable() {
    DailyTasks table;
    Resources::use("rewards/daily_tasks", [&](const Json& file) {
        table.chestRewards = readRewards(file.at("chest"));
        // Only from_level may be left out, and then it is 0. Of the reward list just the first
        // entry is used, so it must not be empty.
        for (const Json& row : file.at("tasks"))
            table.TaskPrefabs.push_back(
                {row.at("name"), memberNamed<DailyTask::TaskType>(row.at("type").get<std::string>()).value(),
                 row.at("group"), row.at("target"), row.value("from_level", 0), readRewards(row.at("reward")).front(),
                 row.at("title"), row.at("text"), row.at("picture")});
    });
    return table;
}

const DailyTasks& DailyTasks::table() {
    // Built on the first call and kept. today() and candidates() hand out pointers into it and
    // compare tasks by address, so the table must stay unchanged and must not be copied for such
    // comparisons.
    static const DailyTasks table = readTable();
    return table;
}

// ------------------------------------------------------------------ The day

bool DailyTasks::IsUnlocked() { return highestLevel() >= DailyTaskUnlockAfterLevel; }

std::string DailyTasks::day() { return SPrefs::GetString(dayKey); }

// A name that no task bears, or that stands twice, is skipped.
std::vector<const DailyTask*> DailyTasks::today() {
    // The result can be shorter than perDay, so an index in it is not a place number.
    std::vector<const DailyTask*> tasks;
    auto& all = table().TaskPrefabs;
    for (int place = 0; place < perDay; ++place) {
        auto task = std::ranges::find(all, SPrefs::GetString(placeKey(place)), &DailyTask::name);
        if (task != all.end() && !std::ranges::count(tasks, &*task)) tasks.push_back(&*task);
    }
    return tasks;
}

// Of the upgrades that are on sale in this kitchen.
static int coinsForUpgrades(int restaurant, const UpgradeData& kitchen) {
    int coins = 0;
    for (const ItemMaster& item : loadItems(restaurant)) {
        if (highestLevel() < item.MinimumLevelRequiredForUpgrade) continue;
        const int owned = std::max(0, kitchen.GetUpgradeStatus(item.ItemID));
        // Counting starts above the owned level: with level 1 owned and four costs, entries 2 and
        // 3 are added. Entry 0 is never counted.
        for (size_t next = size_t(owned) + 1; next < item.UpgradeCost.size(); ++next) coins += item.UpgradeCost[next];
    }
    return coins;
}

// Asks whether enough upgrades are left to buy, not whether the player has the coins. A target of
// 500 with 300 left in the last kitchen and 250 in the one before it falls to 200, then to -50,
// and the walk ends there.
static bool canSpendOnUpgrades(int target) {
    for (auto& [restaurant, kitchen] : std::views::reverse(GameDataSave::instance->GameUpgradesData)) {
        if (target <= 0) break;
        if (hasItems(restaurant)) target -= coinsForUpgrades(restaurant, kitchen);
    }
    return target <= 0;
}

// Nobody is given, or sold, a task that can't be done.
static bool canBeDone(const DailyTask& task) {
    if (highestLevel() < task.fromLevel) return false;
    if (task.Task == DailyTask::KitchenUpgrade) return canSpendOnUpgrades(task.TargetValue);
    if (task.Task == DailyTask::WatchAd) return offersAds();
    return task.Task != DailyTask::KeyCollect || Journey::keysLeft() > 0;
}

std::vector<const DailyTask*> DailyTasks::candidates(int group) {
    // Today's tasks are read from the save at each call, so a name just written to a place is
    // already ruled out for the next draw.
    const auto shown = today();
    std::vector<const DailyTask*> tasks;
    for (auto& task : table().TaskPrefabs)
        if (task.taskGroup == group && canBeDone(task) && !std::ranges::count(shown, &task)) tasks.push_back(&task);
    return tasks;
}

bool DailyTasks::isGiftWaiting() {
    return SPrefs::HasKey(owedGiftKey) || (SPrefs::HasKey(chestKey) && !SPrefs::HasKey(giftKey));
}

// A gift that was earned and not taken waits on the next days, too.
static const PastRuns pastDays{cycle, [] {
                                   if (!SPrefs::HasKey(DailyTasks::chestKey) || SPrefs::HasKey(DailyTasks::giftKey))
                                       return false;
                                   // Writing the value back keeps one that is there and creates
                                   // the key where it was missing. isGiftWaiting() asks only
                                   // whether the key exists.
                                   SPrefs::SetInt(DailyTasks::owedGiftKey, SPrefs::GetInt(DailyTasks::owedGiftKey));
                                   // With the gift marked as taken, a second pass over the same
                                   // day stops at the check above and does not owe it again.
                                   SPrefs::SetString(DailyTasks::giftKey, DailyTasks::giftKey);
                                   return false;
                               }};

bool DailyTasks::CheckForTodaysTasks() {
    if (!IsUnlocked()) return false;
    // The day key belongs to this cycle, so the cycle has to move on before that key can tell
    // whether today's tasks were drawn.
    Runs::goOn(cycle);
    const std::string day = rewardDay().text().substr(0, 10);  // 03/25/2026
    // A damaged day is replaced by today's, so the next check finds a key and the tasks already
    // drawn are kept.
    if (isDamagedMoment(dayKey)) SPrefs::SetString(dayKey, day);
    if (SPrefs::HasKey(dayKey)) return false;
    SPrefs::SetString(diamondSwapKey, diamondSwapKey);
    // Place 0 draws from group 1, place 1 from group 2 and so on. A group without a candidate
    // writes no name, and today() then passes over that place.
    for (int place = 0; place < perDay; ++place)
        if (auto task = drawOne(candidates(place + 1))) SPrefs::SetString(placeKey(place), (*task)->name);
    SPrefs::SetString(dayKey, day);
    synchronise();
    return true;
}

void DailyTasks::synchronise() {
    for (const DailyTask* task : today()) {
        const std::string key = task->MyKey();
        if (task->IsTaskComPleted()) SPrefs::SetString(key + "Completed", "Completed");
        // countForDailyTask() ignores a missing key, so this zero is what starts the counting. A
        // claimed task gets none and stays closed.
        if (!task->isClaimed() && !SPrefs::HasKey(key)) SPrefs::SetInt(key, 0);
    }
}

int DailyTasks::claimedToday() { return SPrefs::GetInt(DBKeys::TotalDailyTask); }
bool DailyTasks::isChestDue() { return claimedToday() >= perDay && !SPrefs::HasKey(chestKey); }

// To be called once for a task: nothing here checks for an earlier claim, and each call adds one
// towards the chest.
void DailyTasks::markClaimed(const DailyTask& task) {
    const std::string key = task.MyKey();
    SPrefs::DeleteKey(key);
    SPrefs::DeleteKey(key + "Completed");
    SPrefs::SetString(key + "Claimed", "Claimed");
    MyDB::Count(DBKeys::TotalDailyTask);
}

const DailyTask* DailyTasks::swap(const DailyTask& task) {
    if (task.IsTaskComPleted()) return nullptr;  // by what has paid for the swap
    const auto next = drawOne(candidates(task.taskGroup));
    // Without a candidate, or with the task already claimed, the loop does not start and the save
    // stays as it was.
    for (int place = 0; next && !task.isClaimed() && place < perDay; ++place) {
        if (SPrefs::GetString(placeKey(place)) != task.name) continue;
        // Both tasks may be of one type and then share these keys. Deleting first lets the new
        // task begin at zero without an old mark.
        SPrefs::DeleteKey(task.MyKey());
        SPrefs::DeleteKey(task.MyKey() + "Completed");
        SPrefs::SetString(placeKey(place), (*next)->name);
        SPrefs::SetInt((*next)->MyKey(), 0);
        synchronise();
        return *next;
    }
    return nullptr;
}
