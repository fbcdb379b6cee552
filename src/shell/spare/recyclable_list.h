// A long list of which only the visible cells exist, as a base for features' own lists. It runs to the right. None
// is built on it: they use the RecycledList of platform/ui/ui.h.
#pragma once
#include "core/engine.h"
#include "platform/ui/ui.h"

class VerticleRecyclableScrollView : public Component {
  public:
    Vec2 cellSize;
    float spacing = 0;  // along the list

    virtual int GetListCount() const = 0;
    virtual void BuildCell(Node& cell) = 0;
    virtual void SetCell(Node& cell, int index) = 0;
    virtual void InitializeScrollView();  // shows the first cells, filled anew

    RecycledList& list() const { return node().need<RecycledList>(); }  // to scroll, and to find a cell
    void onWake() override { node().attach<RecycledList>(); }
    void onEnable() override { InitializeScrollView(); }
};

// The same for a list that runs down, with several cells side by side.
class GridSupportVerticleRecyclableScrollView : public VerticleRecyclableScrollView {
  public:
    int coloumnCount = 1;
    float horizontalSpacing = 0;
    void InitializeScrollView() override;
};
