// Takes all that the cloud keeps of a player out of it. The wish is noted in the save until the cloud has confirmed
// it, also when the rest of the save is emptied.
#pragma once
#include <string>

#include "core/engine.h"

struct DataDeletion {
    static constexpr const char* pendingKey = "PendingDataDeletion";  // holds the user id

    static void begin(const std::string& user);
    static void emptySave();     // the wish stays, and what waits on this device for other players
    static bool isPending();     // in this cloud
    static Task<bool> settle();  // true once nothing is pending
};
