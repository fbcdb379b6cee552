#include "level/results/event_strip.h"

#include "platform/ui/ui.h"
#include "shell/widgets/free_place.h"

void addEventStrip(Node& parent, Vec2 top) {
    auto& events = parent.attach<EventRewards>();
    Node& strip = addFrame(parent, "card_cream", top, {});
    strip.name = "EventStrip";
    strip.attach<KeptClear>();
    strip.setPivot({.5f, 1});
    strip.setActive(false);
    events.EventRewardScrollObj = strip;
}

void EventRewards::show(const std::vector<EarnedItem>& items) {
    constexpr Vec2 cell{72, 72}, margin{20, 22};
    constexpr float coins = .6f;  // have landed by then
    const int count = int(items.size()), across = std::min(count, 3), down = (count + across - 1) / across;
    Node& strip = *EventRewardScrollObj;
    strip.setSize(Vec2{cell.x * float(across), cell.y * float(down)} + margin);
    strip.setActive(true);
    strip.setScale(0);
    tween::scale(strip, 1, .3f).ease(Ease::backOut).delay(coins).real();
    for (int i = 0; i < count; ++i) {
        const Vec2 at{cell.x * (float(i % across) - float(across - 1) / 2),
                      cell.y * (float(down - 1) / 2 - float(i / across))};
        Node& slot = strip.add("Item", at);
        addIcon(slot, items[size_t(i)].picture, {0, 7}, 54).keepShape = true;
        addLabel(slot, "+" + std::to_string(items[size_t(i)].amount), style::onPaper(22), {8, -20}, {64, 28});
    }
}
