#include "core/services/cloud_start.h"

#include "core/services/network.h"
#include "core/state/game_events.h"

void FirebaseCommonInitilizer::onWake() {
    if (instance) return node().destroy();
    instance = this;
    Scenes::keep(node());
}
void FirebaseCommonInitilizer::onStart() { run(FirebaseDataSave::InitializeFirebase()); }

Routine FirebaseDataSave::InitializeFirebase() {
    if (isOffline() || FirebaseCommonInitilizer::IsFirebaseInitialized) co_return;
    co_await nextFrame();
    FirebaseCommonInitilizer::IsFirebaseInitialized = true;
    GameDelegates::RaiseOnFirebaseInitialized();
}

static const TemplateDefinition cloud{"Services/Cloud", [](Node& node) { node.attach<FirebaseCommonInitilizer>(); }};
