// What other players see of a player. Nothing is kept in the cloud yet.
#pragma once
#include <string>

#include "core/engine.h"

struct UserManager {
    static void UpdatedUserIfRequire() {}
    // True once the record is gone.
    static Task<bool> DeleteUserRecord(std::string) { co_return true; }
};
