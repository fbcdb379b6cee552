// Doors that anybody may ask to have opened without knowing what stands behind them. The panel that is meant listens
// while it is there; without it nothing happens:
//     Wanted::shop(int(Panel::Package));
//     subscriptions_.add(Wanted::shop, [this](int tab) { OpenPanel(Panel(tab)); });
#pragma once
#include "core/engine.h"

struct Wanted {
    static inline Signal<int> shop;  // with this tab in front
    static inline Signal<> settings;
    static inline Signal<bool> moreGames;  // the makers' others, at a popup's side; false to put them away
};
