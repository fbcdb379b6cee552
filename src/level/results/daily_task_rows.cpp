// Beside the results of a won level: how far the day's three tasks have come. The save knows them by their names.
#include <algorithm>
#include <array>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/text_sound/localised_text.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"
#include "platform/ui/ui.h"

namespace {
struct DailyTask {
    const char *name, *key, *title, *icon;
    int target;
};
}  // namespace

static const DailyTask* find(const std::string& name) {
    static constexpr std::array tasks{
        DailyTask{"KeyCollect", DBKeys::DailyTaskKeyKeysCollect, "Keys", "icons/key", 3},
        DailyTask{"Shopaholic", DBKeys::DailyTaskKeyKitchenUpgrade, "Shopaholic", "icons/pan", 5000},
        DailyTask{"CandyBooster", DBKeys::DailyTaskKeyCandyBooster, "Boosters", "boosters/candy", 3},
        DailyTask{"DishesChallenge", DBKeys::DailyTaskKeyDish, "Service Star", "icons/cloche", 100},
        DailyTask{"CoinsChallege", DBKeys::DailyTaskKeyCoin, "Coin Master", "icons/coins", 3000},
        DailyTask{"ComboChallenge", DBKeys::DailyTaskKeyComboCoins, "Service Master", "icons/crown_stars", 250},
        DailyTask{"ServingChallange", DBKeys::DailyTaskKeyCustomerServe, "Serving Challenge", "icons/customer", 50},
        DailyTask{"2XChallange", DBKeys::DailyTaskKeyTwoXCoin, "2X coins", "boosters/double_coins", 1},
        DailyTask{"AnyBoosters", DBKeys::DailyTaskKeyAnyBooster, "Boosters", "icons/lightning", 3},
        DailyTask{"TipChallenge", DBKeys::DailyTaskKeyTips, "Service Expert", "icons/tip_jar", 100},
    };
    auto task = std::ranges::find(tasks, name, &DailyTask::name);
    return task == tasks.end() ? nullptr : &*task;
}

static int progressOf(const DailyTask& task) {
    const std::string key = task.key;
    bool done = SPrefs::HasKey(key + "Completed") || SPrefs::HasKey(key + "Claimed");
    return done ? task.target : std::min(MyDB::GetIntData(key), task.target);
}

static void addRow(Node& rows, const DailyTask& task) {
    const int progress = progressOf(task);
    Node& row = addFrame(rows, "card_white", {}, {244, 78});
    addPicture(row, "art/ui/" + std::string(task.icon), {-88, 2}, {52, 52});
    addLabel(row, words(task.title), style::left(style::caption(18)), {24, 19}, {160, 26});
    Picture& bar = addBar(row, "gold", {24, -13}, 160);
    bar.setFillAmount(float(progress) / float(task.target));
    addLabel(row, std::to_string(progress) + "/" + std::to_string(task.target), style::heading(17), {24, -12},
             {150, 24});
}

void GameCompleteManager::ShowDailyTaskProgress() {
    Node& rows = *LevelCompleteScript::instance->dailyTasks;
    rows.destroyChildren();
    for (const char* place : {"LoadPrefab0", "LoadPrefab1", "LoadPrefab2"})
        if (const DailyTask* task = find(SPrefs::GetString(place))) addRow(rows, *task);
}
