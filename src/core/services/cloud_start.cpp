/*
 * Brings up the cloud and tells the game when it is there. keepTrying repeats attempts while the
 * game runs, and other callers come in through InitializeFirebase, which lets them share a running
 * attempt. The flag, once set, ends the loop and answers later calls at once.
 */
#include "core/services/cloud_start.h"

#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/state/game_events.h"
#include "platform/doors/cloud.h"

static constexpr float secondsBetweenTries = 10;

void FirebaseCommonInitilizer::onWake() {
    if (instance != this) return node().destroy();
    Scenes::keep(node());
}

Routine FirebaseCommonInitilizer::keepTrying() {
    while (!IsFirebaseInitialized) {
        co_await until([] { return !isOffline(); });
        co_await FirebaseDataSave::InitializeFirebase();
        // Counted from the end of an attempt, not from its start.
        co_await realSeconds(secondsBetweenTries);
    }
}

static Task<bool> attempt() {
    DebugClass::DebugMessageWithColor("Initializing Firebase...", "yellow");
    auto& begin = FirebaseCommonInitilizer::begin;
    if (!co_await (begin ? begin() : Cloud::reach())) {
        DebugClass::DebugMessageWithColor("firebase faulted...", "red");
        co_return false;
    }
    // Set before the listeners are told, so that those who test the flag find it true.
    FirebaseCommonInitilizer::IsFirebaseInitialized = true;
    DebugClass::DebugMessageWithColor("FirebaseInitSuccess", "cyan");
    guarded("telling of the cloud", GameDelegates::RaiseOnFirebaseInitialized);
    co_return true;
}

static Task<bool> atOnce(bool answer) { co_return answer; }

Task<bool> FirebaseCommonInitilizer::InitializeFirebase() {
    static std::optional<Task<bool>> last;
    if (IsFirebaseInitialized) return atOnce(true);
    if (last && !last->done()) return *last;
    if (isOffline() || NextCheck > realTime()) return atOnce(false);
    // An attempt begun at 20.0 that fails at 20.3 bars a new one until 21.0.
    NextCheck = realTime() + 1;
    return *(last = attempt());
}

Routine FirebaseDataSave::InitializeFirebase(std::function<void(bool)> callback) {
    Task<bool> started = InitializeFirebase_UsingTask();
    co_await until([&started] { return started.done(); });
    if (callback) callback(started.result());
}

static const TemplateDefinition cloud{"Services/Cloud", [](Node& node) { node.attach<FirebaseCommonInitilizer>(); }};
