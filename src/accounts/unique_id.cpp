#include "accounts/unique_id.h"

#include "accounts/cloud_save.h"
#include "accounts/save_merge.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/state/sign_in_state.h"
#include "platform/doors/cloud.h"
#include "platform/doors/device.h"
#include "platform/doors/sign_in.h"
#include "platform/json.h"

// ------------------------------------------------------------------ What this device knows

JSON_FIELDS(EmailIDsEntriesInLocal::EmailEntry, Platform, PlatformIDs)

EmailIDsEntriesInLocal EmailIDsEntriesInLocal::LoadEmailsEntries() try {
    return {parseJson(SPrefs::GetString(DBKeys::EmailEntrysForDBDocument, "[]")).get<std::vector<EmailEntry>>()};
} catch (const std::exception& failure) {
    DebugClass::DebugErrorMessage(std::string("LoadEmailsEntries Error here: ") + failure.what());
    return {};
}

void EmailIDsEntriesInLocal::SaveEmailsEntries() const {
    SPrefs::SetString(DBKeys::EmailEntrysForDBDocument, jsonText(AllEmaills));
}

bool EmailIDsEntriesInLocal::has(const std::string& EmailID, const std::string& Platform) const {
    return std::ranges::any_of(AllEmaills, [&](const EmailEntry& it) {
        return (Platform.empty() || it.Platform == Platform) && std::ranges::count(it.PlatformIDs, EmailID) > 0;
    });
}

void EmailIDsEntriesInLocal::RegisterEmailInLocal(const std::string& Platform, const std::string& EmailID) {
    auto entry = std::ranges::find(AllEmaills, Platform, &EmailEntry::Platform);
    if (entry == AllEmaills.end())
        AllEmaills.push_back({Platform, {EmailID}});
    else
        entry->PlatformIDs.push_back(EmailID);
}

static EmailIDsEntriesInLocal accountsIn(const CloudDocument& mapping) {
    EmailIDsEntriesInLocal known;
    for (const auto& field : mapping.fields->items()) {
        if (!field.value().is_array()) continue;
        for (const Json& id : field.value())
            if (id.is_string()) known.RegisterEmailInLocal(field.key(), id);
    }
    return known;
}

// ------------------------------------------------------------------ The id

static std::string mappingOf(const std::string& id) { return FirebaseUniqueIDManager::mappings + ("/" + id); }

static Json entryFor(const std::string& Platform, const std::string& PlatformID) {
    return {{Platform, Cloud::arrayUnion({PlatformID})}, {"Device", Device::id()}};
}

// Another device may be giving the same account an id at this moment. So the counter goes up together with the first
// entry of the mapping, and only from where it stood before the account was looked up; else the id is "", and it is
// looked up again.
static Task<std::optional<std::string>> newId(int64_t next, Json entry) {
    using Ids = FirebaseUniqueIDManager;
    bool isFree = false;
    Cloud::Decision take = [&](const std::vector<CloudDocument>& documents) {
        CloudBatch batch;
        isFree = documents[0].number(Ids::counterField, 1) == next;
        if (!isFree) return batch;
        return batch.merge(Ids::counter, {{Ids::counterField, next + 1}}).merge(mappingOf(std::to_string(next)), entry);
    };
    const std::vector<std::string> paths{Ids::counter};
    if (!co_await Cloud::transact(paths, take)) co_return std::nullopt;
    co_return isFree ? std::to_string(next) : "";
}

Task<std::optional<std::string>> FirebaseUniqueIDManager::idOfLogin() {
    const auto number = co_await Cloud::takeId(counter, counterField);
    co_return number ? std::optional(std::to_string(*number)) : std::nullopt;
}

// Who has deleted their data begins anew under the same id.
static Task<std::optional<CloudPlayer>> playerOfLogin(std::string Platform, std::string PlatformID) {
    using Save = LoginServerReadWriteController;
    const auto id = co_await FirebaseUniqueIDManager::idOfLogin();
    if (!id) co_return std::nullopt;
    Cloud::Decision enter = [&](const std::vector<CloudDocument>& documents) {
        CloudBatch batch;
        batch.merge(mappingOf(*id), entryFor(Platform, PlatformID));
        if (Save::hasEnded(documents[0].fields))
            batch.set(Save::beginningOf(*id), Save::beginningWith(SaveMerge::newMark()));
        return batch;
    };
    const std::vector<std::string> paths{Save::beginningOf(*id)};
    if (!co_await Cloud::transact(paths, enter)) co_return std::nullopt;
    CloudPlayer player{*id, {}};
    player.accounts.RegisterEmailInLocal(Platform, PlatformID);
    co_return player;
}

Task<std::optional<CloudPlayer>> FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(std::string Platform,
                                                                                     std::string PlatformID,
                                                                                     std::string address) {
    if (!Cloud::login().empty()) co_return co_await playerOfLogin(Platform, PlatformID);
    const CloudPlayer here{SPrefs::GetString(DBKeys::UserUniqueIDForDataSave),
                           EmailIDsEntriesInLocal::LoadEmailsEntries()};  // who is signed in
    if (!here.id.empty() && SPrefs::GetString(Platform) == PlatformID) co_return here;
    const bool isBesides = Platform == "Facebook" && SignInState::IsLoggedIn;  // then it only adds friends
    std::optional<CloudPlayer> player;
    for (std::optional<int64_t> next;;) {
        player = co_await IsUniqueIDExistFor(Platform, PlatformID, address);
        if (!player) co_return std::nullopt;  // a new id would part a returning player from their save
        if (player->accounts.has(PlatformID, Platform)) co_return isBesides ? here : player;
        if (player->id.empty() && isBesides) player = here;
        if (!player->id.empty()) {  // unless that player's data is deleted at this moment
            if (!co_await Cloud::update(mappingOf(player->id), entryFor(Platform, PlatformID))) co_return std::nullopt;
            break;
        }
        const auto id = next ? co_await newId(*next, entryFor(Platform, PlatformID)) : "";
        if (!id) co_return std::nullopt;
        player = CloudPlayer{*id, {}};
        if (!id->empty()) break;
        next = (co_await Cloud::get(counter)).document.number(counterField, 1);
    }
    player->accounts.RegisterEmailInLocal(Platform, PlatformID);
    DebugClass::DebugNormalMessage("AddPlatformEntryInUniqueID added ==> " + player->id + " ===> " + Platform);
    co_return player;
}

static CloudPlayer playerIn(const CloudDocument& mapping) { return {mapping.id, accountsIn(mapping)}; }

Task<std::optional<CloudPlayer>> FirebaseUniqueIDManager::IsUniqueIDExistFor(std::string Platform,
                                                                             std::string PlatformID,
                                                                             std::string address) {
    auto found = co_await Cloud::find(CloudQuery{mappings}.contains(Platform, PlatformID));
    if (!found) co_return std::nullopt;
    if (!found->empty()) co_return playerIn(found->front());
    const std::string last = SPrefs::GetString(DBKeys::Login_UserID);
    const bool isTheirs = Cloud::isId(last) && EmailIDsEntriesInLocal::LoadEmailsEntries().has(address);
    if (address.empty() || !isTheirs) co_return CloudPlayer();
    const CloudRead mapping = co_await Cloud::get(mappingOf(last));
    if (mapping.outcome == CloudRead::failed) co_return std::nullopt;
    co_return mapping.outcome == CloudRead::found ? playerIn(mapping.document) : CloudPlayer();
}

Task<bool> FirebaseUniqueIDManager::forgetAccounts(std::string ID) {
    const CloudRead mapping = co_await Cloud::get(mappingOf(ID));
    if (mapping.outcome == CloudRead::found)
        for (const auto& platform : accountsIn(mapping.document).AllEmaills)
            for (const std::string& account : platform.PlatformIDs)
                if (!co_await SignIn::forget(account)) co_return false;
    co_return mapping.outcome != CloudRead::failed;
}

bool FirebaseUniqueIDManager::IsUserFromTervanco() { return CheckQOR_STORE::IsTester(); }
