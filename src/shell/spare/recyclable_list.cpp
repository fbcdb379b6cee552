#include "shell/spare/recyclable_list.h"

void VerticleRecyclableScrollView::InitializeScrollView() {
    RecycledList& cells = list();
    cells.vertical = false;
    cells.cellSize = cellSize;
    cells.gap = spacing;
    cells.buildCell = [this](Node& cell) { BuildCell(cell); };
    cells.fillCell = [this](Node& cell, int index) { SetCell(cell, index); };
    cells.reload(GetListCount());
    cells.scroll().setScrolled({});
}

void GridSupportVerticleRecyclableScrollView::InitializeScrollView() {
    RecycledList& rows = list();
    const int columns = coloumnCount, count = GetListCount();
    const float step = cellSize.x + horizontalSpacing;
    rows.vertical = true;
    rows.cellSize = {step * float(columns) - horizontalSpacing, cellSize.y};
    rows.gap = spacing;
    rows.buildCell = [this, columns, step](Node& row) {
        for (int i = 0; i < columns; ++i)
            BuildCell(row.add("Cell", {step * (float(i) - float(columns - 1) / 2), 0}, cellSize));
    };
    rows.fillCell = [this, columns, count](Node& row, int index) {
        for (int i = 0; i < columns; ++i) {
            const int item = index * columns + i;
            row.child(i).setActive(item < count);
            if (item < count) SetCell(row.child(i), item);
        }
    };
    rows.reload((count + columns - 1) / columns);
    rows.scroll().setScrolled({});
}
