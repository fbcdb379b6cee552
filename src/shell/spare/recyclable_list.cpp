/*
 * Turns a subclass's item count and its build and fill methods into a RecycledList. Both versions
 * of InitializeScrollView() hand over their callbacks before begin() sets the measures, reloads
 * and scrolls to the start. The list counts rows, so begin() and CellViewRange() convert between
 * rows and items through cellsInRow(), which must be at least 1.
 */
#include "shell/spare/recyclable_list.h"

void VerticleRecyclableScrollView::begin(bool vertical, Vec2 rowSize) {
    auto lengthOf = [vertical](const std::vector<Ref<Node>>& things) {
        float length = 0;
        for (auto& thing : things) length += vertical ? thing->size().y : thing->size().x;
        return length;
    };
    RecycledList& rows = list();
    rows.vertical = vertical;
    rows.cellSize = rowSize;
    rows.gap = spacing;
    rows.before = topPadding + lengthOf(topObjects);
    // The extra objects are taken to include the top ones, which `before` has counted: extras of
    // 250, a top of 100 and a padding of 20 leave 170.
    rows.after = bottomPadding + std::max(0.f, lengthOf(extraObjectsToConsiderInHeight) - lengthOf(topObjects));
    // Rounds up so that a part-filled row counts: 10 items at 3 per row give 4 rows.
    rows.reload((GetListCount() + cellsInRow() - 1) / cellsInRow());
    rows.scroll().setScrolled({});
}

void VerticleRecyclableScrollView::InitializeScrollView() {
    list().buildCell = [this](Node& cell) { BuildCell(cell); };
    list().fillCell = [this](Node& cell, int index) { SetCell(cell, index); };
    begin(false, cellSize);
}

VerticleRecyclableScrollView::IntRange VerticleRecyclableScrollView::CellViewRange() const {
    const int perRow = cellsInRow(), count = GetListCount();
    // With 14 items, 3 per row and only rows 2 to 4 present, the result is 6 to 13.
    int first = 0;
    while (first < count && !list().cell(first / perRow)) first += perRow;
    if (first >= count) return {0, -1};
    int end = first;
    while (end < count && list().cell(end / perRow)) end += perRow;
    return {first, std::min(end, count) - 1};
}

void GridSupportVerticleRecyclableScrollView::InitializeScrollView() {
    const int columns = coloumnCount, count = GetListCount();
    const float step = cellSize.x + horizontalSpacing;
    list().buildCell = [this, columns, step](Node& row) {
        for (int i = 0; i < columns; ++i)
            BuildCell(row.add("Cell", {step * (float(i) - float(columns - 1) / 2), 0}, cellSize));
    };
    list().fillCell = [this, columns, count](Node& row, int index) {
        for (int i = 0; i < columns; ++i) {
            const int item = index * columns + i;
            // A row may be filled again for another index, so cells are switched on as well as
            // off.
            row.child(i).setActive(item < count);
            if (item < count) SetCell(row.child(i), item);
        }
    };
    begin(true, {step * float(columns) - horizontalSpacing, cellSize.y});
}
