/*
 * Answers for the map and the news whether an event is unlocked, runs or has a reward waiting.
 * onStart looks for a timer, a button and a holder on the same node; the answers come from these,
 * and from the caller's own questions where they are absent. A change of the red dot goes on to
 * the column, which then arranges its icons anew.
 */
#include "events/event_state.h"

#include "core/services/crash_reports.h"
#include "core/state/game_events.h"
#include "events/event_button.h"
#include "events/event_column.h"
#include "events/event_timer.h"
#include "events/news_feed.h"

NewsFeedEventBtnState& addToNews(Node& node, NewsFeedCellData news, std::function<void()> open) {
    auto& state = node.attach<NewsFeedEventBtnState>();
    // Copied before the next line moves news away.
    state.EventName = news.Name;
    state.news = std::move(news);
    state.EventUnlockedClick = state.EventClaimClick = std::move(open);
    state.IsSameClickEvent = true;
    return state;
}

void NewsFeedEventBtnState::onStart() {
    buttonHolder = node().get<EventButtonHolder>();
    eventUIButton = node().get<EventUIButton>();
    eventTimer = node().get<WeekMonthlyEventTimer>();
    if (eventTimer) {
        if (EventName.empty()) EventName = eventTimer->EventName;
        // With a timer on the node, its tap replaces the action that was set before, and with
        // IsSameClickEvent the one for claiming too.
        EventUnlockedClick = [timer = eventTimer] { timer->UnlockedBtnClick(); };
        if (IsSameClickEvent) EventClaimClick = EventUnlockedClick;
    }
    if (auto& feed = NewsFeedPopupController::instance) feed->AddEventTimer(*this);
    // The column waits for this before it sorts its icons, so it is set once the references above
    // are found.
    IsInitilized = true;
    listening_.add(GameDelegates::onSidePanelActive, [this] {
        if (checkEventClaim) HasClaimAvailable();
    });
}

// One that fails says no.
bool NewsFeedEventBtnState::ask(const std::function<bool()>& question, const std::string& what) const {
    bool answer = false;
    const std::string where = "NewsFeedButton_" + what + "_" + node().name;
    // A question that was never set also means no, but without a report.
    if (question && !guarded(where, [&] { answer = question(); }))
        CrashlyticsInitializer::ReportCustomKeyException(CrashlyticsInitializer::CustomKey::Unidentified, where);
    return answer;
}

bool NewsFeedEventBtnState::IsEventUnlocked() {
    if (eventTimer) return eventTimer->IsEventIsUnlocked;
    return buttonHolder ? buttonHolder->IsUnlocked() : ask(checkIsActiveEvent, "IsUnlocked");
}

bool NewsFeedEventBtnState::IsEventActive() {
    if (eventTimer) {
        // Asking a timed event also clears its dot, unless the last HasClaimAvailable found a
        // reward.
        if (!HasClaim) NotificationState(false);
        return eventTimer->IsEventIsActive;
    }
    if (eventUIButton) return eventUIButton->IsEventActive();
    return buttonHolder ? buttonHolder->IsUnlocked() : ask(checkIsActiveEvent, "IsEventActive");
}

bool NewsFeedEventBtnState::HasClaimAvailable() {
    HasClaim = ask(checkEventClaim, "HasClaimAvailable");
    NotificationState(HasClaim);
    return HasClaim;
}

void NewsFeedEventBtnState::NotificationState(bool shown) {
    // The column is arranged only on a real change, since an icon with a dot moves to the front.
    if (!Notificantion || Notificantion->activeSelf() == shown) return;
    Notificantion->setActive(shown);
    if (auto& column = LeftSidePanelLevelScene::instance) column->arrange();
}
