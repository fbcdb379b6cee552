// Takes all that the cloud keeps of a player out of it. The wish is noted in the save until the cloud has confirmed
// it, also when the rest of the save is emptied.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "accounts/save_merge.h"

struct DataDeletion {
    static constexpr const char* pendingKey = "PendingDataDeletion";  // holds the user id

    static void begin(const std::string& user);
    // `kept` are the keys that stay: the wish, and what waits on this device for other players.
    static void emptySave(const std::vector<std::string>& kept = {pendingKey, SaveMerge::asideKey});
    static bool isPending();     // in this cloud
    static Task<bool> settle();  // true once nothing is pending
};

// While the program starts: what a feature keeps of a player in documents of its own goes, too. False: not yet.
struct DeletedWithPlayer {
    DeletedWithPlayer(std::function<Task<bool>(std::string user)> remove);
};
