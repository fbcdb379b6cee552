// Offers diamonds for watching an advertisement. Not there yet.
#pragma once
#include "core/engine.h"

class SortOnDiamondsPanel : public Component {
  public:
    static inline Ref<SortOnDiamondsPanel> instance;
    virtual void OpenSortOnDiamondsPanel() = 0;
};
