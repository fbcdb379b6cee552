/*
 * Decides whether an event is placed on the map, and keeps its button and its news entry in step
 * with that. The answers come from the event's timer, the schedule and its row of EventParts.
 * While placedEvent is set, a tap opens the event and StartThisEvent does nothing; otherwise the
 * tap leads to a toast that fits the schedule.
 */
#include "events/start_check.h"

#include "core/text_sound/localised_text.h"
#include "events/event_column.h"
#include "events/event_definition.h"
#include "events/event_hints.h"
#include "events/news_feed.h"
#include "shell/rewards/event_item_flights.h"

// An event without a definition gets the default parts. They are static, so the reference stays
// good after the call.
static const EventParts& partsOf(const CalendarRow& event) {
    static const EventParts plain;
    const EventParts* parts = EventDefinition::find(event.EventName);
    return parts ? *parts : plain;
}

// The order counts: a weekly event promises next week whatever its finishedToast says, so the
// later checks decide only for the other schedules. An empty text means that no toast is shown.
static std::string finishedText(const EventParts& event, TimerType schedule) {
    using enum FinishedToast;
    const bool byDays = schedule == TimerType::SingleDay || schedule == TimerType::MoreThanOneDay;
    if (schedule == TimerType::Weekly || (byDays && event.finishedToast == daysAreWeeks))
        return event.capitalToast ? words("Has been finished, Please wait for next week")
                                  : words("has been finished, Please wait for next week");
    if (event.finishedToast == weekOrForGood) return words("Has been finished!");
    if (event.finishedToast == weekMonthOrSilent && schedule != TimerType::Monthly) return {};
    return event.capitalToast ? words("Has been finished, Please wait for next month")
                              : words("has been finished, Please wait for next month");
}

// An event that is placed between its runs only has to be unlocked, so being available doesn't
// mean that it runs; isRunNow tells that.
bool EventStartCheck::IsEventAvailable() {
    return partsOf(*eventTimer).placedBetweenRuns ? EventSchedule::IsEventUnlocked(eventTimer->EventName)
                                                  : eventTimer->IsEventActiveAndUnlocked();
}

bool EventStartCheck::isRunNow() const {
    return eventTimer->IsEventActiveAndUnlocked() && EventSchedule::IsEventActive(eventTimer->EventName);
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
    const std::string text = finishedText(partsOf(*eventTimer), eventTimer->timerType);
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
    // The parent is switched, so the whole button goes. The column is arranged after that, when it
    // is settled which buttons are seen.
    eventUIButton->UnlockedButton->parent()->setActive(shown);
    if (auto& column = LeftSidePanelLevelScene::instance) column->arrange();
}

HintInfo& EventStartCheck::showHint() {
    // A copy, so that the look keeps its own texts and the next call doesn't put translated ones
    // through words again.
    std::vector<HintStep> steps = look.hint;
    for (HintStep& step : steps) step.text = words(step.text);
    HintInfo& hint = showHintSteps(words(eventTimer->EventName), steps);
    hint.SetTime(eventTimer->StartTime, eventTimer->EndTime);
    return hint;
}

// Each call adds a burst and an entry of its own. Without a button container it does nothing.
void EventStartCheck::collects(RewardType items) {
    auto& places = EventButtonContainer::instance;
    if (!places) return;
    Node& icon = eventUIButton->ButtonImage->node();
    auto& burst = icon.add("Burst").attach<Particles>("stars");
    burst.playOnEnable = false;
    places->rewardMoveOnLevelScenes.push_back({icon, burst, {items}});
}
