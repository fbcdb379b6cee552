// A long list of which only the visible cells exist, for features that derive their list from a base.
#pragma once
#include "core/engine.h"
#include "platform/ui.h"

class VerticleRecyclableScrollView : public Component {
  public:
    Ref<RecycledList> list;  // on this node, made when it is first switched on; runs to the right
    Vec2 cellSize;
    float spacing = 0;

    virtual int GetListCount() const = 0;
    virtual void BuildCell(Node& cell) = 0;
    virtual void SetCell(Node& cell, int index) = 0;
    virtual void InitializeScrollView();  // from the first cell on
    void onEnable() override { InitializeScrollView(); }
};
