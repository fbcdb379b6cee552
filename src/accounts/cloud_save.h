// The player's progress in the cloud. Nothing is kept there yet.
#pragma once
#include <string>

#include "core/engine.h"

struct LoginServerReadWriteController {
    // True once nothing of the player is left there.
    static Task<bool> DeleteMyDataCall(std::string) { co_return true; }
};
struct FirebaseUniqueIDManager {
    static Task<bool> Delete(std::string) { co_return true; }
};
