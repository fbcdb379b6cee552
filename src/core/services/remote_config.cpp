#include "core/services/remote_config.h"

#include "core/services/debug_log.h"
#include "core/state/game_events.h"

void RemoteConfigController::onStart() {
    listening_.add(GameDelegates::onFirebaseInitialized, [this] { Test(); });
}

void RemoteConfigController::Test() { FetchDataAsync(); }
void RemoteConfigController::FetchDataAsync() { logInfo("Fetching data..."); }
void RemoteConfigController::FetchComplete(bool completed) {
    DebugClass::DebugNormalMessage(std::string("FetchComplete==> ") + (completed ? "True" : "False"));
    if (!completed) DebugClass::DebugErrorMessage("Retrieval hasn't finished.");
}
