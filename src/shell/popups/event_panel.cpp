/*
 * Puts an event's panel into the queue of panels that open by themselves, and reports its opening,
 * closing and time on show to analytics. A panel registers one callback with the queue, and that
 * callback inserts the panel when it is called. OpenPanel and ClosePanel work as a pair around
 * isPanelOpen: repeating either does nothing, so each showing is reported once.
 */
#include "shell/popups/event_panel.h"

#include "core/services/analytics.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/state/restaurant_numbering.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/open_popups.h"

void EventBasePanelInitialzer::AddEventInAutoOpen() {
    int restaurant = AlwaysAliveScript::instance->CurrentTruckIndex();
    int first = TrucksLevelMaintain::instance->CurrentTruckStart(restaurant) + 1;
    if (auto& queue = UiPanelOpener::Instance; queue && queue->isPanelOpenConditionChecked)
        UiPanelOpener::waiting.insert(node().name);
    // Nothing is registered twice, nor while the highest level is still the restaurant's first.
    // The name has gone into the waiting set before this, whichever way it turns out.
    if (isAdded || !UiPanelOpener::Instance || highestLevel() == first) return;
    isAdded = true;
    DebugClass::DebugNormalMessage("AddEventInAutoOpen: " + node().name);
    UiPanelOpener::Instance->panelOpenChecker.add([self = Ref(this)] {
        using enum UiPanelOpener::Urgency;
        if (self) UiPanelOpener::Instance->InsertInQueue(self.get(), self->canWaitForNextVisit() ? news : cannotWait);
    });
}

void EventBasePanelInitialzer::OpenPanel() {
    if (std::exchange(isPanelOpen, true)) return;
    newest = *this;
    if (auto& queue = UiPanelOpener::Instance) queue->seen(*this);
    elsewhere_.add(changedElsewhere, [self = Ref(this)] {
        if (self && self->isPanelOpen) self->showAnew();
    });
    eventTime = GameUtilities::Now();
    if (auto& analytics = AnalyticsEvents::Instance) analytics->LogEvent_EventPanelOpen(GetEventCode());
}

void EventBasePanelInitialzer::ClosePanel() {
    if (!std::exchange(isPanelOpen, false)) return;
    elsewhere_.clear();
    panelCloseCall();
    auto& analytics = AnalyticsEvents::Instance;
    if (!analytics) return;
    analytics->LogEvent_EventPanelClose(GetEventCode());
    // Cut down to whole seconds since OpenPanel set eventTime: 12.9 s count as 12.
    analytics->LogEvent_EventPanelTimeBucket(GetEventCode(),
                                             int((GameUtilities::Now() - eventTime).ticks / TimeSpan::perSecond));
}

void EventBasePanelInitialzer::CallAnalyticLogEvent_OnRewardClaim(const std::string& reward) {
    if (auto& analytics = AnalyticsEvents::Instance) analytics->LogEvent_EventPanelRewardClaim(GetEventCode(), reward);
}
