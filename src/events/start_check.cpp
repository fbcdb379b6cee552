#include "events/start_check.h"

#include "core/save/secure_store.h"
#include "core/text_sound/localised_text.h"
#include "events/event_column.h"
#include "events/event_hints.h"
#include "events/news_feed.h"
#include "map/levels/level_configs.h"
#include "shell/rewards/event_item_flights.h"

namespace {

enum class Placed { whileLive, onceUnlocked, afterTheLastLevel, never };

// What a tap tells when the event isn't there, by the kind of its schedule.
enum class Toast {
    weekOrMonth,        // next week for Weekly, else next month
    daysAreWeeks,       // the same, and next week for SingleDay and MoreThanOneDay
    weekMonthOrSilent,  // nothing but for Weekly and Monthly
    weekOrForGood
};

struct Rules {
    std::string_view event;
    Placed placed = Placed::whileLive;
    Toast toast = Toast::weekOrMonth;
    bool capital = false;  // "Has been finished"
};

using enum Placed;
using enum Toast;

// A competition is placed between its runs too: its own panels tell whether it runs, and pay for the last one.
constexpr Rules ruleTable[] = {
    {"BoosterRushEvent", whileLive, daysAreWeeks, true},
    {"FoodRushEvent", whileLive, weekOrForGood, true},
    {"FlowerEvent", never},
    {"WeeklyHuntEvent", onceUnlocked},
    {"PickPlate", onceUnlocked, weekMonthOrSilent},
    {"TeamTournamentEvent", onceUnlocked},
    {"TeamTreasureEvent", onceUnlocked},
    {"TeamQuestEvent", onceUnlocked, daysAreWeeks},
    {"KeyLeagueEvent", onceUnlocked},
    {"CarRaceEvent", onceUnlocked, daysAreWeeks},
    {"LikeFeverEvent", onceUnlocked, weekMonthOrSilent},
    {"SpringSeasonEvent", onceUnlocked, weekMonthOrSilent},
    {"LightningClashEvent", onceUnlocked},
    {"BonusLevelEvent", afterTheLastLevel},
};

Rules rulesOf(const CalendarRow& event) {
    auto found = std::ranges::find(ruleTable, event.EventName, &Rules::event);
    return found == std::end(ruleTable) ? Rules{event.EventName} : *found;
}

std::string finishedText(const Rules& rules, TimerType schedule) {
    const bool byDays = schedule == TimerType::SingleDay || schedule == TimerType::MoreThanOneDay;
    if (schedule == TimerType::Weekly || (byDays && rules.toast == daysAreWeeks))
        return rules.capital ? words("Has been finished, Please wait for next week")
                             : words("has been finished, Please wait for next week");
    if (rules.toast == weekOrForGood) return words("Has been finished!");
    if (rules.toast == weekMonthOrSilent && schedule != TimerType::Monthly) return {};
    return rules.capital ? words("Has been finished, Please wait for next month")
                         : words("has been finished, Please wait for next month");
}

}  // namespace

bool EventStartCheck::IsEventAvailable() {
    switch (rulesOf(*eventTimer).placed) {
        case whileLive: return eventTimer->IsEventActiveAndUnlocked();
        case onceUnlocked: return EventSchedule::IsEventUnlocked(eventTimer->EventName);
        case afterTheLastLevel: return TruckLevelConfigs::instance && TruckLevelConfigs::instance->IsAllLevelCompleted;
        case never: break;
    }
    return false;
}

void EventStartCheck::StartThisEvent() {
    if (placedEvent || !IsEventAvailable() || !CheckIsUnlockedAt()) return;
    run(GenerateEventInScene(node().name, [this](Node&) { InitEventUIButton(); }));
}

void EventStartCheck::TerminateEvent() {
    eventTimer->IsEventIsActive = false;
    showButton(false);
}

void EventStartCheck::UnlockedBtnClick() { placedEvent ? openEvent() : toastFinished(); }

void EventStartCheck::toastFinished() const {
    const std::string text = finishedText(rulesOf(*eventTimer), eventTimer->timerType);
    if (!text.empty()) toastAboutEvent(eventTimer->EventName, text);
}

// ------------------------------------------------------------------ Its button

void EventStartCheck::refreshBadge() {
    newsFeedEventBtnState->HasClaimAvailable();
    if (auto& feed = NewsFeedPopupController::instance) feed->refreshNotification();
}

void EventStartCheck::showButton(bool shown) {
    newsFeedEventBtnState->IsAlwaysActiveOnLevelScene = shown;
    eventUIButton->LockedButton->setActive(false);
    eventUIButton->UnlockedButton->setActive(true);
    eventUIButton->UnlockedButton->parent()->setActive(shown);
    if (auto& column = LeftSidePanelLevelScene::instance) column->arrange();
}

HintInfo& EventStartCheck::showHint() {
    std::vector<HintStep> steps = look.hint;
    for (HintStep& step : steps) step.text = words(step.text);
    HintInfo& hint = showHintSteps(words(eventTimer->EventName), steps);
    hint.SetTime(eventTimer->StartTime, eventTimer->EndTime);
    return hint;
}

void EventStartCheck::collects(RewardType items) {
    auto& places = EventButtonContainer::instance;
    if (!places) return;
    Node& icon = eventUIButton->ButtonImage->node();
    auto& burst = icon.add("Burst").attach<Particles>("stars");
    burst.playOnEnable = false;
    places->rewardMoveOnLevelScenes.push_back({icon, burst, {items}});
}
