#include "events/event_button.h"

#include "events/calendar.h"
#include "platform/ui/ui.h"
#include "shell/widgets/free_place.h"

Node& addRedDot(Node& parent, Vec2 at) {
    Node& dot = addFrame(parent, "badge", at, {28, 28});
    dot.name = "RedDot";
    addLabel(dot, "!", style::heading(18), {0, 1}, {20, 24});
    dot.setActive(false);
    return dot;
}

Node& addQuietDot(Node& parent, Vec2 at) {
    Node& dot = addPicture(parent, "art/map/world/waits", at, {18, 18}).node();
    dot.name = "RedDot";
    dot.setActive(false);
    return dot;
}

static Label& addTime(Node& face, Vec2 at) {
    Node& pill = addFrame(face, "pill", at, {76, 22});
    TextStyle oneLine = style::heading(16);
    oneLine.wrap = false;
    return addLabel(pill, {}, oneLine, {0, 1}, {74, 22});
}

Label& addCountdown(Node& parent, Vec2 at) {
    Node& pill = addFrame(parent, "pill", at, {156, 38});
    pill.attach<KeptClear>();
    addIcon(pill, "clock", {-64, 1}, 42);
    return addLabel(pill, {}, style::heading(20), {14, 1}, {104, 28});
}

static Picture& addMedal(Node& face, const EventLook& look, Vec2 at) {
    addPicture(face, "art/map/world/event_" + look.colour, at, {62, 62});
    Picture& icon = addPicture(face, look.icon, at + Vec2{0, 2}, {44, 44});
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
    button.NotificationObject = addQuietDot(face, {22, 27});
}

void buildWideEventButton(Node& parent, EventUIButton& button, const EventLook& look) {
    addFaces(parent, button, {190, 72});
    addLockedFace(button, look, -60);
    Node& face = *button.UnlockedButton;
    button.bar = addBar(face, "gold", {12, 7}, 104);
    button.barText = addLabel(face, {}, style::heading(17), {17, 8}, {76, 24});
    button.ButtonImage = addMedal(face, look, {-60, 7});
    button.timeText = addTime(face, {-60, -27});
    button.NotificationObject = addQuietDot(face, {-38, 27});
}
