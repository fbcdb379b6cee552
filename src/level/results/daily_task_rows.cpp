// Beside the results of a won level: how far the day's three tasks have come.
#include "core/text_sound/localised_text.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"
#include "rewards/daily_tasks.h"
#include "shell/rewards/widgets.h"

static void addRow(Node& rows, const DailyTask& task) {
    Node& row = rows.add("Task", {}, {196, 54});
    row.setScale(0);
    addIcon(row, task.picture, {-68, 0}, 42);
    addLabel(row, words(task.title), style::left(style::caption(16)), {22, 16}, {132, 22});
    const ProgressBar bar = addProgress(row, "gold", {22, -9}, 132);
    keepFresh(row, [bar, &task] { bar.show(task.CurrentValue(), task.TargetValue); });  // the film that doubles counts
}

void GameCompleteManager::ShowDailyTaskProgress() {
    Node& rows = *LevelCompleteScript::instance->dailyTasks;
    rows.destroyChildren();
    const auto today = DailyTasks::today();
    if (!today.empty()) addLabel(rows, words("Daily Tasks"), style::body(20), {}, {184, 24});
    for (const DailyTask* task : today) addRow(rows, *task);  // seen when the buttons are
}
