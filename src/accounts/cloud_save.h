// The player's progress in the cloud. Nothing is kept there yet.
#pragma once
#include <string>

#include "core/engine.h"

struct LoginServerReadWriteController {
    static inline std::string UserID;
    static void LevelComplete_WriteToServerCall() {}
    static void DoFullSyncReadAllWriteAll() {}
    static void DoFullSyncWriteAll(std::function<void()> completed) { post(std::move(completed)); }
    static void InitPanelOpenBalance() {}
    static void InitPanelCloseBalance(const char* /*panel*/, bool /*forced*/) {}
    // True once nothing of the player is left there.
    static Task<bool> DeleteMyDataCall(std::string) { co_return true; }
};
struct FirebaseUniqueIDManager {
    static Task<bool> Delete(std::string) { co_return true; }
};
