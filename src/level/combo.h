// Serving quickly one dish after another pays extra coins. Not there yet.
#pragma once
#include "core/engine.h"

class ComboHandler : public Component {
  public:
    static inline Ref<ComboHandler> instance;
    int TotalComboCoins = 0, total3XComboCreated = 0, total4XComboCreated = 0, total5XComboCreated = 0;
    void onWake() override { instance = this; }
};
