/*
 * Shows a long list through a few cells that are filled again for other items as they scroll out
 * of view. reload() only notes the new count; update(), which runs each late frame, passes it to
 * take() once nothing holds the list, and take() lays out starts_, refills the cells in use and
 * calls update() again. starts_ gets one entry more than there are items, so item i ends at
 * starts_[i + 1] - gap.
 */
#include "platform/ui/ui.h"

namespace engine {

Scroll& RecycledList::scroll() {
    if (!scroll_) {
        scroll_ = addScroll(node(), {}, {}, !vertical);
        scroll_->node().stretch();
    }
    return *scroll_;
}

void RecycledList::reload(int count) {
    coming_ = count;
    update();
}

void RecycledList::refresh() { reload(coming_.value_or(count())); }

bool RecycledList::isHeld() {
    const Node* touched = Input::down() ? Input::target() : nullptr;
    while (touched && touched != scroll().content.get()) touched = touched->parent();
    return touched || (question_ && question_->active());
}

void RecycledList::take() {
    starts_.assign(1, before);
    // coming_ is emptied here, or the update() at the end would call take() again.
    for (int i = 0, count = *std::exchange(coming_, {}); i < count; ++i) {
        float length = cellLength ? cellLength(i) : vertical ? cellSize.y : cellSize.x;
        starts_.push_back(starts_.back() + length + gap);
    }
    float length = std::max(0.f, starts_.back() - gap) + after;
    scroll().content->setSize(vertical ? Vec2{node().size().x, length} : Vec2{length, node().size().y});
    Vec2 at = scroll().scrolled(), range = scroll().range();
    // Fewer items may leave the view beyond the new end.
    if (at.x > range.x || at.y > range.y) scroll().setScrolled(range);
    for (Cell& cell : cells_)
        if (cell.index >= 0 && cell.index < count()) fill(cell, cell.index);
    update();
}

void RecycledList::show(int index) {
    if (coming_) take();
    if (index < 0 || index >= count()) return;
    Vec2 half = node().size() / 2;
    // Aims at the item's middle; near the ends setScrolled() clamps, and the item stands off
    // centre.
    float middle = (starts_[index] + starts_[index + 1] - gap) / 2;
    scroll().setScrolled(vertical ? Vec2{0, middle - half.y} : Vec2{middle - half.x, 0});
    update();
}

Node* RecycledList::cell(int index) const {
    // Free cells have index -1, so a negative index must not count as found.
    auto found = std::ranges::find(cells_, index, &Cell::index);
    return index < 0 || found == cells_.end() ? nullptr : found->node.get();
}

void RecycledList::onLateFrame() { update(); }

void RecycledList::fill(Cell& cell, int index) {
    float start = starts_[index], length = starts_[index + 1] - gap - start;
    cell.index = index;
    cell.node->setSize(vertical ? Vec2{cellSize.x, length} : Vec2{length, cellSize.y});
    cell.node->setPosition(vertical ? Vec2{0, -start - length / 2} : Vec2{start + length / 2, 0});
    cell.node->setActive(true);
    fillCell(*cell.node, index);
    Layout::settle(*cell.node);
}

void RecycledList::update() {
    if (coming_ && !isHeld()) return take();
    if (starts_.empty()) return;
    Node& content = *scroll().content;
    float from = vertical ? scroll().scrolled().y : scroll().scrolled().x;
    float to = from + (vertical ? node().size().y : node().size().x);
    // With starts 0, 108, 216 and gap 8, from 100 gives first 1: item 0 has just ended there.
    int first = std::max(0, int(std::ranges::upper_bound(starts_, from + gap) - starts_.begin()) - 1);
    int end = std::min(count(), int(std::ranges::lower_bound(starts_, to) - starts_.begin()));

    // Cells are freed before any is filled, so that new ones are built only when none is left.
    for (Cell& cell : cells_)
        if (cell.index < first || cell.index >= end) cell.index = -1;
    for (int index = first; index < end; ++index) {
        if (cell(index)) continue;
        if (coming_) return take();  // the data are others by now
        auto free = std::ranges::find(cells_, -1, &Cell::index);
        if (free == cells_.end()) {
            Node& node = content.build("Cell", [&](Node& cell) {
                cell.setAnchor(vertical ? Vec2{.5f, 1} : Vec2{0, .5f});
                cell.setSize(cellSize);
                buildCell(cell);
            });
            free = cells_.insert(free, {-1, node});
        }
        fill(*free, index);
    }
    // Only now, so that a cell used again at once isn't switched off in between.
    for (Cell& cell : cells_)
        if (cell.index < 0) cell.node->setActive(false);
}

}  // namespace engine
