#include <ranges>

#include "platform/ui/ui.h"

namespace engine {

// All that are on, the inner ones before those around them, so that each finds its children in their final sizes.
static std::vector<Layout*> insideOut;
static bool sorted = true;
static int settledIn = -1;  // the frame

static int depth(const Layout* layout) {
    int steps = 0;
    for (Node* node = layout->node().parent(); node; node = node->parent()) ++steps;
    return steps;
}

void Layout::onEnable() {
    insideOut.push_back(this);
    sorted = false;
    settle();
}
void Layout::onDisable() { std::erase(insideOut, this); }

void Layout::onLateFrame() {
    if (settledIn == frameCount()) return;
    settledIn = frameCount();
    if (!std::exchange(sorted, true)) std::ranges::stable_sort(insideOut, std::greater(), depth);
    for (Layout* layout : insideOut) layout->place();
}

void Layout::settle(Node& top) {
    for (Layout* layout : top.allBelow<Layout>(true) | std::views::reverse) layout->place();
}

// Each child has a box: in a row of its own width and the row's height, in a grid of a cell. First the boxes are laid
// out from the upper left, then all is moved to where `align` wants it.
void Layout::place() {
    struct Box {
        Node* child;
        Vec2 at, size;  // its upper left corner
    };
    std::vector<Box> boxes;
    Vec2 largest;
    for (Node* child : node().children()) {
        if (!child->activeSelf() || child->doomed()) continue;
        if (kind == grid && cell != Vec2{} && child->size() != cell) child->setSize(cell);
        Vec2 size = child->size();
        boxes.push_back({child, {}, size});
        largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
    }

    Vec2 margins = Vec2{padding, padding} * 2;
    size_t columns = kind == row ? boxes.size() : 1;
    if (kind == grid && largest.x > 0)
        columns = std::max(1.f, (node().size().x - margins.x + gap.x + .01f) / (largest.x + gap.x));

    Vec2 pen, content;
    for (size_t i = 0; i < boxes.size(); ++i) {
        Box& box = boxes[i];
        if (kind != row) box.size.x = largest.x;
        if (kind != column) box.size.y = largest.y;
        box.at = pen;
        content = {std::max(content.x, pen.x + box.size.x), std::max(content.y, box.size.y - pen.y)};
        pen = (i + 1) % columns ? Vec2{pen.x + box.size.x + gap.x, pen.y} : Vec2{0, pen.y - box.size.y - gap.y};
    }

    Vec2 size = node().size();
    if (fit && kind != grid && node().anchorSpan().x == 0) size.x = content.x + margins.x;
    if (fit && node().anchorSpan().y == 0) size.y = content.y + margins.y;
    if (size != node().size()) node().setSize(size);
    Rect room = node().rect();
    Vec2 spare = room.size - margins - content;
    Vec2 start{room.corner.x + padding + spare.x * align.x, room.end().y - padding - spare.y * (1 - align.y)};
    for (const Box& box : boxes) {
        Vec2 own = box.child->size();
        Vec2 corner = start + box.at + Vec2{0, -box.size.y} + (box.size - own) * align;
        box.child->setPosition(corner + own * box.child->pivot() - box.child->anchorPoint());
    }
}

}  // namespace engine
