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

bool EmailIDsEntriesInLocal::IsNeedToDoEntryInServer(const std::string& EmailID) const {
    return std::ranges::none_of(AllEmaills, [&](auto& it) { return std::ranges::count(it.PlatformIDs, EmailID) > 0; });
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

static std::string storedId() { return SPrefs::GetString(DBKeys::UserUniqueIDForDataSave); }

Task<bool> FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(std::string Platform, std::string PlatformID) {
    auto isNoted = [&] { return !EmailIDsEntriesInLocal::LoadEmailsEntries().IsNeedToDoEntryInServer(PlatformID); };
    std::optional<std::string> id = storedId();
    if (!id->empty() && isNoted()) co_return true;
    if (id->empty()) SPrefs::DeleteKey(DBKeys::EmailEntrysForDBDocument);  // it told of another id's mapping
    // An account that has a player brings that one. Beside another account the social network only adds friends.
    const bool isBesides = !id->empty() && Platform == "Facebook" && SignInState::IsLoggedIn;
    id = co_await IsUniqueIDExistFor(Platform, PlatformID);
    if (!id) co_return false;  // a new id would part a returning player from their save
    if (isBesides && !id->empty()) co_return true;
    if (id->empty()) id = storedId().empty() ? co_await GenerateAndGetUniqueId() : storedId();
    // Also when this device has told the id: from now on the account leads there from every device.
    if (id->empty() || (!isNoted() && !co_await AddPlatformEntryInUniqueID(*id, Platform, PlatformID))) {
        DebugClass::DebugNormalMessage("UniqueIDNotGenerated...");
        co_return false;
    }
    SPrefs::SetString(DBKeys::UserUniqueIDForDataSave, *id);
    co_return true;
}

Task<std::optional<std::string>> FirebaseUniqueIDManager::IsUniqueIDExistFor(std::string Platform,
                                                                             std::string PlatformID) {
    auto found = co_await Cloud::find(CloudQuery{mappings}.contains(Platform, PlatformID));
    // On a server the login is the account. Elsewhere the device tells, unless it was somebody else's on this platform.
    if (found && found->empty() && Cloud::login().empty() && storedId().empty()) {
        found = co_await Cloud::find(CloudQuery{mappings}.equal("Device", Device::id()));
        if (found) std::erase_if(*found, [&](const CloudDocument& it) { return it.fields->contains(Platform); });
    }
    if (!found) co_return std::nullopt;
    if (found->empty()) co_return "";
    accountsIn(found->front()).SaveEmailsEntries();
    co_return found->front().id;
}

Task<std::string> FirebaseUniqueIDManager::GenerateAndGetUniqueId() {
    std::optional<int64_t> id = co_await Cloud::takeId(counter, counterField);
    co_return id ? std::to_string(*id) : "";
}

Task<bool> FirebaseUniqueIDManager::AddPlatformEntryInUniqueID(std::string uniqueId, std::string Platform,
                                                               std::string PlatformID) {
    Json entry = {{Platform, Cloud::arrayUnion({PlatformID})}, {"Device", Device::id()}};
    if (!co_await Cloud::merge(mappingOf(uniqueId), entry)) co_return false;
    auto known = EmailIDsEntriesInLocal::LoadEmailsEntries();
    known.RegisterEmailInLocal(Platform, PlatformID);
    known.SaveEmailsEntries();
    DebugClass::DebugNormalMessage("AddPlatformEntryInUniqueID added ==> " + uniqueId + " ===> " + Platform);
    co_return true;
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
