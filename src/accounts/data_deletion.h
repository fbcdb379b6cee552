// Takes all that is known of a player out of the save, and then out of the cloud. The wish stays noted until that has
// confirmed it.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"

struct DataDeletion {
    static constexpr const char* pendingKey = "PendingDataDeletion";  // holds the user id

    static void begin(const std::string& user);
    static void emptySave(const std::vector<std::string>& kept);  // these keys stay
    static bool isPending();                                      // in this cloud
    static Task<bool> carryOut();                                 // true once nothing is pending
};

// While the program starts: what a feature keeps of a player in documents of its own goes, too. False: not yet.
struct DeletedWithPlayer {
    DeletedWithPlayer(std::function<Task<bool>(std::string user)> remove);
};
