// More events for features to tell each other of. Nobody raises them.
#pragma once
#include "core/state/game_events.h"

// Adds signals without arguments to those of GameDelegates, each with a static method that raises
// it. The signals are inline statics, so the whole program shares one of each and no object is
// needed to listen or raise. A raise carries no data; a listener must look up the team, level or
// reward itself.
struct SpareGameDelegates : GameDelegates {
    static inline Signal<> onLogin, onLogout, onUserTeamDataChaged;
    static void RaiseOnLogin() { onLogin(); }
    static void RaiseOnLogout() { onLogout(); }
    static void RaiseOnUserTeamDataChaged() { onUserTeamDataChaged(); }

    static inline Signal<> onLevelStart, onLevelLose, onLevelQuit;
    static void RaiseOnLevelStart() { onLevelStart(); }
    static void RaiseOnLevelLose() { onLevelLose(); }
    static void RaiseOnLevelQuit() { onLevelQuit(); }

    static inline Signal<> onRequestHeartHelp, onChatStatusChanged;
    static void Raise_RequestHeartHelp() { onRequestHeartHelp(); }
    static void Raise_ChatStatusChanged() { onChatStatusChanged(); }

    static inline Signal<> onShopControllerInitializationFinish, onWelcomRewardCollected;
    static void RaiseOnShopControllerInitializationFinish() { onShopControllerInitializationFinish(); }
    static void RaiseOnWelcomRewardCollected() { onWelcomRewardCollected(); }
};
