// Doors that anybody may ask to have opened without knowing what stands behind them. The panel that is meant listens
// while it is there; without it nothing happens:
//     Wanted::shop(int(Panel::Package));
//     subscriptions_.add(Wanted::shop, [this](int tab) { OpenPanel(Panel(tab)); });
#pragma once
#include "core/engine.h"

struct Wanted {
    static inline Signal<int> shop;  // with this tab in front
    static inline Signal<> starterPack;
    static inline Signal<> pause;      // of the running level, if it can be paused now
    static inline Signal<> nextLevel;  // the start panel of the one with the key
};
