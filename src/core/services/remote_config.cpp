/*
 * Waits for the signal that Firebase is ready and then only logs a line; the values stay as they
 * are.
 */
#include "core/services/remote_config.h"

#include "core/state/game_events.h"

void RemoteConfigController::onStart() {
    listening_.add(GameDelegates::onFirebaseInitialized, [this] { Test(); });
}

void RemoteConfigController::Test() { FetchDataAsync(); }
void RemoteConfigController::FetchDataAsync() { logInfo("Fetching data..."); }
