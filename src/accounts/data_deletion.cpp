#include "accounts/data_deletion.h"

#include "accounts/cloud_save.h"
#include "accounts/unique_id.h"
#include "core/save/secure_store.h"
#include "team_cloud/users/user_manager.h"

void DataDeletion::begin(const std::string& user) {
    SPrefs::SetString(pendingKey, user);
    settle();
}

bool DataDeletion::isPending() { return SPrefs::HasKey(pendingKey); }

// The mapping goes last: while anything is left, the player's account still leads to it.
static Task<bool> deleteRecords(std::string user) {
    bool gone = co_await FirebaseDataSave::InitializeFirebase_UsingTask() &&
                co_await LoginServerReadWriteController::DeleteMyDataCall(user) &&
                co_await UserManager::DeleteUserRecord(user) && co_await FirebaseUniqueIDManager::Delete(user);
    if (gone) SPrefs::DeleteKey(DataDeletion::pendingKey);
    co_return gone;
}

Task<bool> DataDeletion::settle() {
    static std::optional<Task<bool>> running;
    if (!isPending()) co_return true;
    if (!running || running->done()) running = deleteRecords(SPrefs::GetString(pendingKey));
    co_return co_await Task(*running);
}
