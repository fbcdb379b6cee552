/*
 * Compares two readings of the save, one from before a win and one from after it, with the labels
 * of the results. It has to be called frame after frame, since its statics carry the earlier
 * reading and a count of quiet frames from one call to the next. Until the results stand, each
 * call renews the reading; then it waits for the coins' text to rest before it checks.
 */
#include "devtools/script/results_check.h"

#include <string>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/time/date_time.h"
#include "devtools/script/line.h"
#include "events/event_definition.h"
#include "level/results/event_strip.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"

namespace script {

namespace {
struct Earnings {
    int coins = 0, diamonds = 0, keys = 0;
    static Earnings saved() {
        return {SPrefs::GetInt(DBKeys::GameTotalCoins), SPrefs::GetInt(DBKeys::GameTotalDiamonds),
                SPrefs::GetInt(DBKeys::BoxKeyCounter)};
    }
};
}  // namespace

// 120 banked wants exactly "+120", and nothing banked wants "+0".
static void expect(const std::string& what, const std::string& shown, int banked) {
    if (shown != "+" + std::to_string(banked))
        throw Failure("the results show " + shown + " " + what + ", and " + std::to_string(banked) + " were banked");
}

static bool isShown(const Ref<Button>& button) { return button->node().active() && button->node().scale().x > .99f; }

static void checkStrip() {
    const auto& events = EventRewards::instance;
    if (!events || !events->EventRewardScrollObj || !events->EventRewardScrollObj->active()) return;
    std::string shown, banked;
    for (auto* label : events->EventRewardScrollObj->allBelow<Label>()) shown += label->text() + " ";
    for (const EarnedItem& item : EventsInLevel::earned()) banked += "+" + std::to_string(item.amount) + " ";
    // The space after each amount keeps "+1 " from matching "+12 ". Labels after the earned ones
    // may say anything.
    if (!shown.starts_with(banked)) throw Failure("the events' strip shows " + shown + "and " + banked + "was banked");
}

// The coins have been counted up, and again after an advertisement that doubles them.
void checkResults() {
    constexpr int settled = 45;  // frames
    static Earnings before;
    static std::string text;
    static int since = 0;
    static DateTime day;
    const auto& results = LevelCompleteScript::instance;
    const auto& end = GameCompleteManager::instance;
    if (!results || !end || !end->IsGameCompleted) {
        // After a midnight in the level, its win would also pay what a past week still owed.
        const DateTime today = DateTime::device().date();
        // std::exchange notes the day as it compares, so this runs once for a date and not in
        // every frame. While there is no `end`, the day isn't noted.
        if (end && std::exchange(day, today) != today) EventsInLevel::banks([] {});
        before = Earnings::saved();
        since = 0;
        return;
    }
    if (!isShown(results->bigNextButtn) && !isShown(results->smallNextButtn)) return;
    if (std::exchange(text, results->coinTxt->text()) != text) since = 0;
    // The count goes on past 45, so the check falls on one frame only. A changed text sets it
    // back, and doubled coins are checked anew.
    if (++since != settled) return;
    const Earnings now = Earnings::saved();
    expect("coins", text, now.coins - before.coins);
    expect("diamonds", results->diamondTxt->text(), now.diamonds - before.diamonds);
    if (int(bool(results->keyObj)) != now.keys - before.keys)
        throw Failure("the results and the save differ on the key");
    checkStrip();
}

}  // namespace script
