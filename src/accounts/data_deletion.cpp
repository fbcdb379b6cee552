#include "accounts/data_deletion.h"

#include "accounts/cloud_save.h"
#include "accounts/save_owner.h"
#include "accounts/unique_id.h"
#include "core/save/secure_store.h"
#include "core/save/whole_save.h"
#include "core/state/game_events.h"
#include "platform/doors/cloud.h"
#include "platform/doors/preferences.h"
#include "team_cloud/users/user_manager.h"

// In another cloud the same id is somebody else's, and on a server no other login may delete it.
static constexpr const char* placeKey = "device/pendingDeletionIn";
static std::string placeHere() { return Cloud::login() + "@" + SaveOwner::cloud(); }

void DataDeletion::begin(const std::string& user) {
    SaveOwner::signOut();
    // The first scene finds a new player's language. Who signs in before it opens again does so in the new format.
    emptySave({SaveOwner::asideKey, DBKeys::MultiLagSelect, DBKeys::IsNewFormat});
    SaveOwner::inherit(user);
    Preferences::set(placeKey, placeHere());
    SPrefs::SetString(pendingKey, user);
    carryOut();
}

void DataDeletion::emptySave(const std::vector<std::string>& kept) {
    beginSaveAnew(kept, [] {
        guarded("forgetting the player",
                GameDelegates::RaiseOnDeleteUserDataInvoke);  // the game starts again all the same
    });
    GameDelegates::onSaveBegunAnew();
}

bool DataDeletion::isPending() {
    return SPrefs::HasKey(pendingKey) && placeHere().starts_with(Preferences::get(placeKey).value_or(""));
}

static auto& others() {
    static std::vector<std::function<Task<bool>(std::string)>> all;
    return all;
}
DeletedWithPlayer::DeletedWithPlayer(std::function<Task<bool>(std::string)> remove) {
    others().push_back(std::move(remove));
}

// The save goes last, and the mapping with it: while anything is left, the player's account still leads to it.
static Task<bool> deleteRecords(std::string user) {
    bool gone = co_await FirebaseDataSave::InitializeFirebase_UsingTask() && DataDeletion::isPending();
    for (const auto& remove : others()) gone = gone && co_await remove(user);
    gone = gone && co_await UserManager::DeleteUserRecord(user) &&
           co_await FirebaseUniqueIDManager::forgetAccounts(user) &&
           co_await LoginServerReadWriteController::DeleteMyDataCall(user);
    if (gone) SPrefs::DeleteKey(DataDeletion::pendingKey);
    co_return gone;
}

Task<bool> DataDeletion::carryOut() {
    static std::optional<Task<bool>> running;
    if (!isPending()) co_return true;
    if (!running || running->done()) running = deleteRecords(SPrefs::GetString(pendingKey));
    co_return co_await Task(*running);
}
