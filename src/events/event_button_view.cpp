#include "events/event_button.h"

#include "events/event_look.h"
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

Label& addCountdown(Node& parent, Vec2 at) {
    Node& pill = addFrame(parent, "pill", at, {156, 38});
    pill.attach<KeptClear>();
    addIcon(pill, "clock", {-64, 1}, 42);
    return addLabel(pill, {}, style::heading(20), {14, 1}, {104, 28});
}

static constexpr float wordsX = 22, wordsWide = 136;
static constexpr Vec2 besideTime{82, -8}, corner{120, 14};

static Picture& addPictureOf(const EventLook& look, Node& face) {
    Picture& icon = addPicture(face, look.icon, EventUIButton::pictureAt, {46, 46});
    icon.keepShape = true;
    return icon;
}

static Label& addWords(Node& parent, float y, Color color) {
    Label& label = addLabel(parent, {}, style::left(style::body(16, color)), {wordsX, y}, {wordsWide, 20});
    label.style.wrap = false;
    label.style.outline = style::heading().outline;
    return label;
}

void buildEventButton(Node& parent, EventUIButton& button, const EventLook& look) {
    parent.setSize({188, 50});
    parent.attach<TouchArea>();
    button.ClickButton = parent.attach<Button>();
    addFrame(parent, "pill", {}, {}).stretch(1);
    button.nameText = addWords(parent, 11, {});
    button.LockedButton = parent.add("Locked");
    button.UnlockedButton = parent.add("Unlocked");

    button.LockedButton->attach<Group>().grey = true;
    addPictureOf(look, *button.LockedButton);
    button.ButtonLockedText = addWords(*button.LockedButton, -9, {});

    Node& face = *button.UnlockedButton;
    button.ButtonImage = addPictureOf(look, face);
    button.timeText = addWords(face, -9, style::gold);
    button.NotificationObject = addWaitingDot(face, besideTime, WaitingDot::soonOver);
}

// The bar takes the time's place.
void addBarToEventButton(EventUIButton& button) {
    constexpr float more = 36, barX = 36, barWide = 160;
    Node& face = *button.UnlockedButton;
    face.parent()->setSize(face.parent()->size() + Vec2{more, 0});
    for (auto part : {button.LockedButton, button.UnlockedButton}) part->setPosition({-more / 2, 0});
    Node& name = button.nameText->node();
    name.setPosition({barX - more / 2, 12});
    name.setSize({barWide, 22});
    button.timeText->visible = false;
    button.NotificationObject->setPosition(corner);
    button.bar = addBar(face, "gold", {barX, -11}, barWide);
    button.barText = addLabel(face, {}, style::heading(15), {barX - 8, -10}, {64, 22});
}
