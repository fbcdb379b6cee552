#include "shell/widgets/recyclable_list.h"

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
