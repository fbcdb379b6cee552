// Starts the cloud's database once a run. Features that need it wait for this or test the flag.
#pragma once
#include "core/engine.h"

// Among the services of the first scene: tries once, as soon as it is there.
class FirebaseCommonInitilizer : public Component {
  public:
    static inline Ref<FirebaseCommonInitilizer> instance;
    static inline bool IsFirebaseInitialized = false;
    void onWake() override;
    void onStart() override;
};

struct FirebaseDataSave {
    // Ends at once when the device is offline, else once the cloud is there.
    static Routine InitializeFirebase();
};
