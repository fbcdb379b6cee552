// Starts the cloud's database once a run. Features that need it wait for this or test the flag.
#pragma once
#include "core/engine.h"

struct FirebaseCommonInitilizer {
    static inline bool IsFirebaseInitialized = false;
};

struct FirebaseDataSave {
    // Ends at once when the device is offline, else once the cloud is there.
    static Routine InitializeFirebase();
};
