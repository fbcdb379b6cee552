// The game's own user id: a number from a counter in the cloud, the same whichever way the player signs in. A mapping
// document for each id lists the platforms' accounts that belong to it, so that another device finds it again.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"

// The accounts that this device knows to be in the mapping, so that it is written once and not at every sign-in.
struct EmailIDsEntriesInLocal {
    struct EmailEntry {
        std::string Platform;
        std::vector<std::string> PlatformIDs;
    };
    std::vector<EmailEntry> AllEmaills;

    static EmailIDsEntriesInLocal LoadEmailsEntries();
    void SaveEmailsEntries() const;
    bool IsNeedToDoEntryInServer(const std::string& EmailID) const;
    void RegisterEmailInLocal(const std::string& Platform, const std::string& EmailID);
};

struct FirebaseUniqueIDManager {
    static constexpr const char *counter = "UniqueIDRoot/UniqueIDDoc", *counterField = "UniqueIDDocName",
                                *mappings = "UniqueIDPlatformRootNewTST";

    // True when "UserUniqueIDForDataSave" holds the id afterwards: the account's, the one that was there, or a new one.
    static Task<bool> ConfigureLoginWithUniqueID(std::string Platform, std::string PlatformID);
    // The account's id, else this device's; "" when there is neither, none when the cloud couldn't tell.
    static Task<std::optional<std::string>> IsUniqueIDExistFor(std::string Platform, std::string PlatformID);
    static Task<std::string> GenerateAndGetUniqueId();  // "" when it failed
    static Task<bool> AddPlatformEntryInUniqueID(std::string uniqueId, std::string Platform, std::string PlatformID);
    static Task<bool> Delete(std::string ID);  // its mapping; its accounts are no longer offered

    static bool IsUserFromTervanco();  // a tester's device
};
