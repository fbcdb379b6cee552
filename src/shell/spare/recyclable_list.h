// A long list of which only the visible cells exist, as a base for features' own lists. It runs to the right. None
// is built on it: they use the RecycledList of platform/ui/ui.h.
#pragma once
#include <vector>

#include "core/engine.h"
#include "platform/ui/ui.h"

class VerticleRecyclableScrollView : public Component {
  public:
    struct IntRange {
        int x = 0, y = 0;  // of the first and the last cell; y is less than x for an empty list
    };
    Vec2 cellSize;
    float topPadding = 0, bottomPadding = 0, spacing = 0;   // along the list, like the next
    std::vector<Ref<Node>> topObjects;                      // they stand before the first cell
    std::vector<Ref<Node>> extraObjectsToConsiderInHeight;  // they make the list longer
    float GetTopPadding() const { return topPadding; }
    float GetSpacing() const { return spacing; }

    virtual int GetListCount() const = 0;
    virtual void BuildCell(Node& cell) = 0;
    virtual void SetCell(Node& cell, int index) = 0;
    virtual void InitializeScrollView();  // shows the first cells, filled anew

    IntRange CellViewRange() const;                                     // the data that is in view
    RecycledList& list() const { return node().need<RecycledList>(); }  // to scroll, and to find a cell
    void onWake() override { node().attach<RecycledList>(); }
    void onEnable() override { InitializeScrollView(); }

  protected:
    virtual int cellsInRow() const { return 1; }
    void begin(bool vertical, Vec2 rowSize);
};

// The same for a list that runs down, with several cells side by side.
class GridSupportVerticleRecyclableScrollView : public VerticleRecyclableScrollView {
  public:
    int coloumnCount = 1;
    float horizontalSpacing = 0;
    void InitializeScrollView() override;

  protected:
    int cellsInRow() const override { return coloumnCount; }
};
