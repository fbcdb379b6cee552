// Doors that anybody may ask to have opened without knowing what stands behind them. The panel that is meant hears it
// in its own file; without the panel nothing happens:
//     Wanted::shop(0);
//     static const Listening wanted = Wanted::shop.add([](int tab) {
//         if (auto& shop = PurchasePanelController::instance) shop->OpenPanel(Panel(tab));
//     });
#pragma once
#include "core/engine.h"

enum class WatchAdTypes;

struct Wanted {
    static inline Signal<int> shop;       // with this tab in front; 0: the packages
    static inline Signal<> starterPack;   // unless it is bought
    static inline Signal<> pause;         // of the running level, if it can be paused now
    static inline Signal<> nextLevel;     // the start panel of the journey's next one, or a bonus round's
    static inline Signal<> noLevelPopup;  // it makes way for what opens now
    static inline Signal<WatchAdTypes, std::function<void()>> film;  // an advertisement; once watched it pays this
    static inline Signal<> settings;
    static inline Signal<bool> moreGames;  // the makers' others, at a popup's side; false to put them away
};
