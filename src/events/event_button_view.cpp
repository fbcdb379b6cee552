/*
 * Builds the visible parts of an event's button. A Locked and an Unlocked face lie under one
 * parent that takes the tap, and EventUIButton is given references to their parts, so that other
 * code can switch and fill them. addBarToEventButton works only on a button that buildEventButton
 * has filled, for it puts a progress bar where the time text of the unlocked face stood.
 */
#include "events/event_button.h"

#include "events/event_look.h"
#include "platform/ui/ui.h"
#include "shell/widgets/free_place.h"

Node& addRedDot(Node& parent, Vec2 at) {
    Node& dot = addFrame(parent, "badge", at, {28, 28});
    dot.name = "RedDot";
    addLabel(dot, "!", style::heading(18), {0, 1}, {20, 24});
    // Starts hidden; the caller turns it on through the returned node.
    dot.setActive(false);
    return dot;
}

Label& addCountdown(Node& parent, Vec2 at) {
    Node& pill = addFrame(parent, "pill", at, {156, 38});
    pill.attach<KeptClear>();
    addIcon(pill, "clock", {-64, 1}, 42);
    return addLabel(pill, {}, style::heading(20), {14, 1}, {104, 28});
}

void buildEventButton(Node& parent, EventUIButton& button, const EventLook& look) {
    parent.setSize(MapSign::size);
    parent.attach<TouchArea>();
    button.ClickButton = parent.attach<Button>();

    button.LockedButton = parent.add("Locked");
    button.LockedButton->attach<Group>().grey = true;
    button.ButtonLockedText = addMapSign(*button.LockedButton, look.icon).words;

    button.UnlockedButton = parent.add("Unlocked");
    const MapSign face = addMapSign(*button.UnlockedButton, look.icon);
    button.ButtonImage = face.picture;
    button.timeText = face.words;
    button.NotificationObject = addWaitingDot(*button.UnlockedButton, MapSign::corner, WaitingDot::soonOver);
}

ProgressBar addBarToEventButton(EventUIButton& button) {
    constexpr float smaller = .75f;
    // Only made invisible: its node stays and still gives the bar its place.
    button.timeText->visible = false;
    // The bar is scaled to .75 below, so the 74 is divided by that first: about 98.7, which shows
    // as 74 again.
    ProgressBar progress =
        addProgress(*button.UnlockedButton, "gold", button.timeText->node().position(), 74 / smaller);
    Node& bar = *progress.fill->node().parent();
    bar.setScale(smaller);
    bar.need<Frame>().sprite = "words";  // the same plate as below the others
    bar.need<Frame>().cornerScale = bar.size().y / 20;
    progress.count->style.size = 22;
    return progress;
}
