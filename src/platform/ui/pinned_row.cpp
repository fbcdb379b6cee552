/*
 * Each late frame holds a row at the edge of its list while its place is scrolled out of view, and
 * tells the ScrollWindow how much that covers.
 */
#include "platform/ui/pinned_row.h"

#include "platform/ui/scroll_window.h"

namespace engine {

void PinnedRow::onLateFrame() {
    Node& row = this->row();
    const float edge = (list_->node().size().y - row.size().y) / 2;
    const float y = top ? edge - *top + list_->scroll().scrolled().y : 0;
    // In a list 600 high, a row of 100 has edge 250: with top 0, scrolled by 40, y is 290, so it
    // shows, held at 250.
    row.setActive(std::abs(y) > edge + 1);
    row.setPosition({0, std::clamp(y, -edge, edge)});
    const float room = row.activeSelf() ? row.size().y + list_->gap : 0;
    auto& window = list_->scroll().node().need<ScrollWindow>();
    window.pinnedAbove = y > 0 ? room : 0;
    window.pinnedBelow = y < 0 ? room : 0;
}

PinnedRow& addPinnedRow(RecycledList& list, const char* name) {
    Node& place = list.node().add("Pinned place");
    place.add(name, {}, list.cellSize).setActive(false);
    return place.attach<PinnedRow>(list);
}

}  // namespace engine
