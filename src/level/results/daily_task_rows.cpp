// Beside the results of a won level: how far the day's three tasks have come.
#include "core/text_sound/localised_text.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"
#include "rewards/daily_tasks.h"
#include "shell/rewards/widgets.h"

static void addRow(Node& rows, const DailyTask& task) {
    Node& row = addFrame(rows, "card_white", {}, {244, 78});
    row.setScale(0);
    addIcon(row, task.picture, {-88, 2}, 52);
    addLabel(row, words(task.title), style::left(style::caption(18)), {24, 19}, {160, 26});
    addProgress(row, "gold", {24, -13}, 160).show(task.CurrentValue(), task.TargetValue);
}

void GameCompleteManager::ShowDailyTaskProgress() {
    Node& rows = *LevelCompleteScript::instance->dailyTasks;
    rows.destroyChildren();
    for (const DailyTask* task : DailyTasks::today()) addRow(rows, *task);  // seen when the buttons are
}
