#include "events/event_button.h"

#include "events/calendar.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_marks.h"
#include "shell/widgets/free_place.h"

Node& addRedDot(Node& parent, Vec2 at) {
    Node& dot = addFrame(parent, "badge", at, {28, 28});
    dot.name = "RedDot";
    addLabel(dot, "!", style::heading(18), {0, 1}, {20, 24});
    dot.setActive(false);
    return dot;
}

static Label& addTime(Node& face, Vec2 at) { return addLandWords(face, {}, at, 72); }

Label& addCountdown(Node& parent, Vec2 at) {
    Node& pill = addFrame(parent, "pill", at, {156, 38});
    pill.attach<KeptClear>();
    addIcon(pill, "clock", {-64, 1}, 42);
    return addLabel(pill, {}, style::heading(20), {14, 1}, {104, 28});
}

static Picture& addMedal(Node& face, const EventLook& look, Vec2 at) {
    addPicture(face, "art/map/world/event_" + look.colour, at, {58, 58});
    Picture& icon = addPicture(face, look.icon, at + Vec2{0, 2}, {41, 41});
    icon.keepShape = true;
    return icon;
}

static void addFaces(Node& parent, EventUIButton& button, Vec2 size) {
    parent.setSize(size);
    parent.attach<TouchArea>();
    button.ClickButton = parent.attach<Button>();
    button.LockedButton = parent.add("Locked");
    button.UnlockedButton = parent.add("Unlocked");
}

static void addLockedFace(EventUIButton& button, const EventLook& look, float x) {
    Node& locked = *button.LockedButton;
    locked.attach<Group>().grey = true;
    addMedal(locked, look, {x, 7});
    button.ButtonLockedText = addTime(locked, {x, -27});
}

void buildRoundEventButton(Node& parent, EventUIButton& button, const EventLook& look) {
    addFaces(parent, button, {76, 76});
    addLockedFace(button, look, 0);
    Node& face = *button.UnlockedButton;
    button.ButtonImage = addMedal(face, look, {0, 7});
    button.timeText = addTime(face, {0, -27});
    button.NotificationObject = addWaitingDot(face, {21, 22}, WaitingDot::soonOver);
}

// The bar begins behind the medal; what it leads to stands at its other end.
void buildWideEventButton(Node& parent, EventUIButton& button, const EventLook& look) {
    addFaces(parent, button, {162, 72});
    addLockedFace(button, look, -50);
    Node& face = *button.UnlockedButton;
    button.bar = addBar(face, "gold", {10, 7}, 96);
    button.barText = addLabel(face, {}, style::heading(16), {14, 8}, {58, 24});
    button.ButtonImage = addMedal(face, look, {-50, 7});
    button.timeText = addTime(face, {-50, -27});
    button.NotificationObject = addWaitingDot(face, {-29, 27}, WaitingDot::soonOver);
}
