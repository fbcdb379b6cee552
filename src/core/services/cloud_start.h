// Reaches the cloud's database once a run. Features that need it wait for this, test the flag, or listen to
// GameDelegates::onFirebaseInitialized.
#pragma once
#include "core/engine.h"

// Among the services of the first scene: tries as soon as it is there, and again now and then until it succeeds.
class FirebaseCommonInitilizer : public First<FirebaseCommonInitilizer> {
  public:
    static inline bool IsFirebaseInitialized = false;
    // One attempt, or the one that is running. False at once while offline and within a second of the last.
    static Task<bool> InitializeFirebase();
    static inline std::function<Task<bool>()> begin;  // asks what comes before all other questions; false: no answer

    void onWake() override;
    void onStart() override { run(keepTrying()); }

  private:
    Routine keepTrying();
    static inline double NextCheck = 0;
};

struct FirebaseDataSave {
    // Both end with the attempt, or at once when the cloud is there already, and tell whether it is.
    static Routine InitializeFirebase(std::function<void(bool)> callback = {});
    static Task<bool> InitializeFirebase_UsingTask() { return FirebaseCommonInitilizer::InitializeFirebase(); }
};
