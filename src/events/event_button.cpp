/*
 * Shows an event's button with the face that fits its state, and tells others when the column is
 * dragged. InitMe runs at the start: it asks the timer, or without one the save, whether the event
 * is active, switches the faces and has the column arranged anew. EventScrollChangeHandler works
 * apart from that, with a list of actions by owner.
 */
#include "events/event_button.h"

#include "core/save/secure_store.h"
#include "core/text_sound/localised_text.h"
#include "events/event_column.h"
#include "events/event_state.h"
#include "events/event_timer.h"
#include "platform/ui/ui.h"

void EventUIButton::InitMe() {
    if (!weekTimer) weekTimer = node().get<WeekMonthlyEventTimer>();
    _IsEventActive = IsEventActive();
    if (!_IsEventActive && !IsEventNeverStarted() && ButtonLockedText) ButtonLockedText->set(words("Finished"));
    LockedButton->setActive(!_IsEventActive);
    UnlockedButton->setActive(_IsEventActive);
    // The parent carries both faces. It is shown for an active event, but hidden for an inactive
    // one only if wantToDisableParent is set; otherwise it is left as it was.
    if (_IsEventActive || wantToDisableParent) UnlockedButton->parent()->setActive(_IsEventActive);
    if (auto& column = LeftSidePanelLevelScene::instance) column->arrange();
}

bool EventUIButton::IsEventActive() const {
    return weekTimer ? weekTimer->IsEventActiveAndUnlocked() : SPrefs::GetString(EventKey) == "Yes";
}

bool EventUIButton::IsEventNeverStarted() const {
    if (weekTimer) return weekTimer->IsEventActiveAndUnlocked();
    const std::string status = SPrefs::GetString(EventKey);
    return status != "Yes" && status != "No";
}

// Needs a timer, which InitMe looks up on the node if none was set.
int EventUIButton::UnlockedAt() const { return weekTimer->UnlockedAt; }

// ------------------------------------------------------------------ The column is dragged

void EventScrollChangeHandler::onWake() {
    node().need<Scroll>().dragBegan.add([this] { OnBeginDrag(); });
}

void EventScrollChangeHandler::AddScrollChangeAction(Component& owner, std::function<void()> action) {
    // Removing first makes a second action of the same owner replace the earlier one.
    RemoveScrollChangeAction(owner);
    scrollChangeAction.emplace_back(owner, std::move(action));
}

void EventScrollChangeHandler::RemoveScrollChangeAction(Component& owner) {
    std::erase_if(scrollChangeAction, [&](auto& entry) { return entry.first == &owner; });
}

void EventScrollChangeHandler::OnBeginDrag() {
    // Goes through a copy, so that an action may add or remove entries meanwhile.
    for (auto& [owner, action] : std::vector(scrollChangeAction))
        if (owner && action) action();
}
