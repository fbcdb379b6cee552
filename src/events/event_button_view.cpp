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

static constexpr float wordsX = 26, wordsWide = 96;
static constexpr Vec2 corner{66, 14};

static Picture& addMedal(Node& face, const EventLook& look) {
    Node& medal = face.add("Medal", EventUIButton::medalAt);
    medal.setScale(.74f);
    addPicture(medal, "art/map/world/event_" + look.colour, {}, {58, 58});
    Picture& icon = addPicture(medal, look.icon, {0, 2}, {41, 41});
    icon.keepShape = true;
    return icon;
}

void buildEventButton(Node& parent, EventUIButton& button, const EventLook& look) {
    parent.setSize({152, 50});
    parent.attach<TouchArea>();
    button.ClickButton = parent.attach<Button>();
    button.nameText = addLabel(parent, {}, style::left(style::heading(17)), {wordsX, 0}, {wordsWide, 44});
    button.LockedButton = parent.add("Locked");
    button.UnlockedButton = parent.add("Unlocked");

    button.LockedButton->attach<Group>().grey = true;
    addMedal(*button.LockedButton, look);
    button.ButtonLockedText = addLandWords(*button.LockedButton, {}, {wordsX, -14}, wordsWide, 15);

    Node& face = *button.UnlockedButton;
    button.ButtonImage = addMedal(face, look);
    button.timeText = addLandWords(face, {}, EventUIButton::medalAt + Vec2{0, -14}, 44, 15);
    button.NotificationObject = addWaitingDot(face, corner, WaitingDot::soonOver);
}

void addBarToEventButton(EventUIButton& button) {
    constexpr float more = 48, middle = wordsX + more / 2;
    Node& face = *button.UnlockedButton;
    face.parent()->setSize(face.parent()->size() + Vec2{more, 0});
    for (auto part : {button.LockedButton, button.UnlockedButton}) part->setPosition({-more / 2, 0});
    Node& name = button.nameText->node();
    name.setPosition({wordsX, 13});
    name.setSize({wordsWide + more, 22});
    button.NotificationObject->setPosition(corner + Vec2{more, 0});
    button.bar = addBar(face, "gold", {middle - 6, -11}, wordsWide + more - 8);
    button.barText = addLabel(face, {}, style::heading(15), {middle - 14, -10}, {64, 22});
}
