/*
 * Builds the popups of events on top of ShopPopup. Opening goes in layers: openOnDark calls
 * openWithoutCross, which calls open, and each takes something away from the panel it gets or adds
 * to it. Closing also sees to it that event pictures are dropped a little later. The two functions
 * at the end fit out a panel that is already open.
 */
#include "solo_events/parts/event_popup.h"

#include "platform/draw/kept_pictures.h"
#include "shell/rewards/widgets.h"

EventPopup& EventPopup::add(Node& parent, std::string name, std::function<void()> leave) {
    auto& popup = parent.add(std::move(name)).attach<EventPopup>();
    popup.leave_ = std::move(leave);
    return popup;
}

void EventPopup::close() {
    constexpr float untilUnused = 3;  // seconds
    // Has to be asked before ShopPopup::close, while the popup still counts as open. Closing one
    // that is shut starts no wait.
    if (IsOpen()) tween::wait(untilUnused).real().with(node()).done([] { dropUnusedPictures("events/"); });
    ShopPopup::close();
}

Node& EventPopup::openWithoutCross(const std::string& title, const std::string& colour, Vec2 size) {
    Node& panel = open(title, colour, size);
    panel.at("Close").setActive(false);
    return panel;
}

Node& EventPopup::openOnDark(const std::string& title, const std::string& colour, Vec2 size) {
    Node& panel = openWithoutCross(title, colour, size);
    panel.need<Frame>().visible = false;
    Node& dark = panel.add("Dark", {}, Screen::withBars() * 10);  // covers the screen while the panel grows
    dark.attach<Plain>(Color::hex(0x0b1530, .75f));
    dark.attach<Shade>(2);
    // The sheet was added last and would cover the ribbon and the content.
    dark.toBack();
    return panel;
}

void addInfoButton(Node& panel, const char* name, std::function<void()> showHint) {
    // Counted from the panel's middle, with x turned round for the left side: a panel of 620 by
    // 520 gets its button at {-288, 238}.
    const Vec2 corner = panel.size() / 2 - Vec2{22, 22};
    addAction(
        panel, name, {}, "blue", {-corner.x, corner.y}, {56, 56}, [showHint](Button&) { showHint(); }, "info")
        .node()
        .attach<FadesBehind>(1);
}

Node& addInside(Node& picture) {
    constexpr float frame = 5;
    Node& inside = picture.add("Inside", {}, picture.size() - Vec2{2 * frame, 2 * frame});
    inside.attach<Clipping>();
    return inside;
}
