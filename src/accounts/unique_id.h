// The game's own user id: a number from a counter in the cloud, the same whichever way the player signs in. A mapping
// document for each id lists the platforms' accounts that belong to it, so that another device finds it again.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"

std::string newMark();  // for whatever gets its name without a cloud: no device makes the same one

// The accounts that this device knows to be in the mapping of the save's owner. An account's address stands beside it.
struct EmailIDsEntriesInLocal {
    struct EmailEntry {
        std::string Platform;
        std::vector<std::string> PlatformIDs;
    };
    std::vector<EmailEntry> AllEmaills;

    static EmailIDsEntriesInLocal LoadEmailsEntries();
    void SaveEmailsEntries() const;
    bool has(const std::string& EmailID, const std::string& Platform = {}) const;  // "": of any platform
    void RegisterEmailInLocal(const std::string& Platform, const std::string& EmailID);
};

struct CloudPlayer {
    std::string id;
    EmailIDsEntriesInLocal accounts;
};

struct FirebaseUniqueIDManager {
    static constexpr const char *counter = "UniqueIDRoot/UniqueIDDoc", *counterField = "UniqueIDDocName",
                                *mappings = "UniqueIDPlatformRootNewTST";

    // To whom an account leads from now on: to its player, else to the last one here if an account of theirs has the
    // same address, else to a new one. The social network joins who is signed in, unless it leads to somebody; whose
    // address it has tells nothing then. On a server each login has an id of its own. None when the cloud can't tell.
    // Nothing changes in the save.
    static Task<std::optional<CloudPlayer>> ConfigureLoginWithUniqueID(std::string Platform, std::string PlatformID,
                                                                       std::string address = {});
    // The account's player, without an id when there is none; none when the cloud couldn't tell.
    static Task<std::optional<CloudPlayer>> IsUniqueIDExistFor(std::string Platform, std::string PlatformID);
    // Of the save's owner in this cloud: on a server the login's, in a file that to which their accounts lead.
    static Task<std::optional<std::string>> idHere();
    static Task<bool> forgetAccounts(std::string ID);  // they are no longer offered

    static bool IsUserFromTervanco();  // a tester's device
};
