/*
 * Builds the strip empty and inactive, then sizes, fills and pops it up once there are items.
 * addEventStrip has to run first, because show works on the node that it stores.
 */
#include "level/results/event_strip.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/widgets/free_place.h"

void addEventStrip(Node& results, Node& column) {
    auto& events = results.attach<EventRewards>();
    Node& strip = addFrame(column, "card_cream", {}, {});
    strip.name = "EventStrip";
    strip.attach<KeptClear>();
    strip.setActive(false);
    events.EventRewardScrollObj = strip;
}

void EventRewards::show(const std::vector<EarnedItem>& items) {
    constexpr Vec2 cell{64, 68};
    constexpr float title = 28, margin = 20;
    constexpr float coins = .6f;  // have landed by then
    // Rows are rounded up: 4 items give 3 across and (4 + 3 - 1) / 3 = 2 down. An empty list would
    // divide by zero, so the caller checks for that.
    const int count = int(items.size()), across = std::min(count, 3), down = (count + across - 1) / across;
    const float height = cell.y * float(down) + title + margin;
    Node& strip = *EventRewardScrollObj;
    strip.setSize({strip.parent()->size().x, height});
    strip.setActive(true);
    strip.setScale(0);
    tween::scale(strip, 1, .3f).ease(Ease::backOut).delay(coins).real();
    for (int i = 0; i < count; ++i) {
        // Centres the grid below the title: three across stand at x -64, 0 and 64. A short last
        // row fills from the left.
        const Vec2 at{cell.x * (float(i % across) - float(across - 1) / 2),
                      cell.y * (float(down - 1) / 2 - float(i / across)) - title / 2};
        Node& slot = strip.add("Item", at);
        addIcon(slot, items[size_t(i)].picture, {0, 11}, 44).keepShape = true;
        addLabel(slot, "+" + std::to_string(items[size_t(i)].amount), style::onPaper(22), {0, -21}, {62, 26});
    }
    addLabel(strip, words("Rewards"), style::body(20), {0, (height - margin - title) / 2}, {180, title});
}
