/*
 * Marks the cloud as started and tells the listeners, a frame after the call.
 */
#include "accounts/cloud_start.h"

#include "core/services/connectivity.h"
#include "core/state/game_events.h"

Routine FirebaseDataSave::InitializeFirebase() {
    if (InternetConnection::IsInternetOff() || FirebaseCommonInitilizer::IsFirebaseInitialized) co_return;
    co_await nextFrame();
    // Set first, so that listeners find it true.
    FirebaseCommonInitilizer::IsFirebaseInitialized = true;
    GameDelegates::RaiseOnFirebaseInitialized();
}
