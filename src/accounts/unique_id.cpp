#include "accounts/unique_id.h"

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

// Another device may be giving the same account an id at this moment. So the counter goes up together with the first
// entry of the mapping, and only from where it stood before the account was looked up; else the id is "", and it is
// looked up again. On a server each login has one id everywhere.
static Task<std::optional<std::string>> newId(int64_t next, Json entry) {
    using Ids = FirebaseUniqueIDManager;
    std::optional<int64_t> id;
    if (!Cloud::login().empty()) {
        id = co_await Cloud::takeId(Ids::counter, Ids::counterField);
        if (id && !co_await Cloud::merge(mappingOf(std::to_string(*id)), entry)) id.reset();
    } else {
        Cloud::Decision take = [&](const std::vector<CloudDocument>& documents) {
            CloudBatch batch;
            id = documents[0].number(Ids::counterField, 1) == next ? next : 0;
            if (*id == 0) return batch;
            return batch.merge(Ids::counter, {{Ids::counterField, next + 1}})
                .merge(mappingOf(std::to_string(next)), entry);
        };
        const std::vector<std::string> paths{Ids::counter};
        if (!co_await Cloud::transact(paths, take)) id.reset();
    }
    if (!id) co_return std::nullopt;
    co_return *id == 0 ? "" : std::to_string(*id);
}

Task<std::optional<CloudPlayer>> FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(std::string Platform,
                                                                                     std::string PlatformID,
                                                                                     std::string address) {
    const CloudPlayer here{SPrefs::GetString(DBKeys::UserUniqueIDForDataSave),
                           EmailIDsEntriesInLocal::LoadEmailsEntries()};  // who is signed in
    if (!here.id.empty() && here.accounts.has(PlatformID, Platform)) co_return here;
    // Beside another account the social network only adds friends. Who has nothing but that is joined by another.
    const bool isSocial = Platform == "Facebook", isBesides = !here.id.empty() && isSocial && SignInState::IsLoggedIn;
    const bool joins = isSocial || !SignInState::IsLoggedIn;
    const Json entry = {{Platform, Cloud::arrayUnion({PlatformID})}, {"Device", Device::id()}};
    std::optional<CloudPlayer> player;
    for (std::optional<int64_t> next;;) {
        player = co_await IsUniqueIDExistFor(Platform, PlatformID, address);
        if (!player) co_return std::nullopt;  // a new id would part a returning player from their save
        if (isBesides && !player->id.empty()) co_return here;
        if (player->accounts.has(PlatformID, Platform)) co_return player;
        if (player->id.empty() && joins) player = here;
        if (!player->id.empty()) {
            if (!co_await Cloud::merge(mappingOf(player->id), entry)) co_return std::nullopt;
            break;
        }
        const auto id = next ? co_await newId(*next, entry) : "";
        if (!id) co_return std::nullopt;
        player = CloudPlayer{*id, {}};
        if (!id->empty()) break;
        next = (co_await Cloud::get(counter)).document.number(counterField, 1);
    }
    player->accounts.RegisterEmailInLocal(Platform, PlatformID);
    DebugClass::DebugNormalMessage("AddPlatformEntryInUniqueID added ==> " + player->id + " ===> " + Platform);
    co_return player;
}

Task<std::optional<CloudPlayer>> FirebaseUniqueIDManager::IsUniqueIDExistFor(std::string Platform,
                                                                             std::string PlatformID,
                                                                             std::string address) {
    auto found = co_await Cloud::find(CloudQuery{mappings}.contains(Platform, PlatformID));
    if (!found) co_return std::nullopt;
    if (!found->empty()) co_return CloudPlayer{found->front().id, accountsIn(found->front())};
    const std::string owner = SPrefs::GetString(DBKeys::Login_UserID);
    const bool isTheirs = Cloud::isId(owner) && EmailIDsEntriesInLocal::LoadEmailsEntries().has(address);
    if (address.empty() || !isTheirs) co_return CloudPlayer();
    const CloudRead last = co_await Cloud::get(mappingOf(owner));
    if (last.outcome == CloudRead::failed) co_return std::nullopt;
    if (last.outcome == CloudRead::missing) co_return CloudPlayer();
    co_return CloudPlayer{last.document.id, accountsIn(last.document)};
}

Task<bool> FirebaseUniqueIDManager::Delete(std::string ID) {
    const CloudRead mapping = co_await Cloud::get(mappingOf(ID));
    if (mapping.outcome == CloudRead::found)
        for (const auto& platform : accountsIn(mapping.document).AllEmaills)
            for (const std::string& account : platform.PlatformIDs)
                if (!co_await SignIn::forget(account)) co_return false;
    co_return co_await Cloud::remove(mappingOf(ID));
}

bool FirebaseUniqueIDManager::IsUserFromTervanco() { return CheckQOR_STORE::IsTester(); }
