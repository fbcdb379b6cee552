/*
 * Finds the cloud id to which an account leads, or has a new one made. While Cloud::login() is
 * set, the cloud hands out the id for that login; otherwise the accounts are looked up in the
 * mapping documents, and the counter gives a new id only after that search has found nobody. In
 * these lookups an empty optional means that the cloud gave no answer, and a CloudPlayer with an
 * empty id that nobody has the account. The two must stay apart, because only the second may lead
 * to a new id. Accounts learnt on the way go into the returned CloudPlayer, not into the saved
 * list.
 */
#include "accounts/unique_id.h"

#include <random>

#include "accounts/cloud_save.h"
#include "accounts/save_merge.h"
#include "accounts/save_owner.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/state/sign_in_state.h"
#include "platform/doors/cloud.h"
#include "platform/doors/device.h"
#include "platform/doors/sign_in.h"
#include "platform/json.h"

std::string newMark() {
    static std::random_device chance;
    return std::to_string(chance());
}

// ------------------------------------------------------------------ What this device knows

using KnownAccounts = EmailIDsEntriesInLocal;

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

// Keeps one entry for each platform: "Google" with a, then with b, gives a single entry that holds
// both. The same id given twice is held twice, so ask has() first where that matters.
void EmailIDsEntriesInLocal::RegisterEmailInLocal(const std::string& Platform, const std::string& EmailID) {
    auto entry = std::ranges::find(AllEmaills, Platform, &EmailEntry::Platform);
    if (entry == AllEmaills.end())
        AllEmaills.push_back({Platform, {EmailID}});
    else
        entry->PlatformIDs.push_back(EmailID);
}

// Turns the document's fields back into a list, the reverse of entryFor. The caller makes sure
// that there are fields. What isn't an array is passed over, such as "Device", which entryFor
// writes as a plain value beside the platforms.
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

// The ids go in as a union, so accounts that other devices have entered for the same platform
// remain. "Device" is replaced by whichever device wrote last.
static Json entryFor(const KnownAccounts& accounts) {
    Json entry = Json::object();
    for (const auto& it : accounts.AllEmaills) entry[it.Platform] = Cloud::arrayUnion(it.PlatformIDs);
    entry["Device"] = Device::id();
    return entry;
}

Task<std::optional<CloudPlayer>> FirebaseUniqueIDManager::IsUniqueIDExistFor(std::string Platform,
                                                                             std::string PlatformID) {
    const auto found = co_await Cloud::find(CloudQuery{mappings}.contains(Platform, PlatformID));
    if (!found) co_return std::nullopt;
    co_return found->empty() ? CloudPlayer() : CloudPlayer{found->front().id, accountsIn(found->front())};
}

// Asks for one account after another and stops at the first that has a player. It stops at a
// failed lookup too: going on could end in "nobody", and playerOrNew would then give a returning
// player a new id.
static Task<std::optional<CloudPlayer>> playerOf(KnownAccounts accounts) {
    for (const auto& it : accounts.AllEmaills)
        for (const std::string& account : it.PlatformIDs) {
            const auto player = co_await FirebaseUniqueIDManager::IsUniqueIDExistFor(it.Platform, account);
            if (!player || !player->id.empty()) co_return player;
        }
    co_return CloudPlayer();
}

// Another device may be giving the same account an id at this moment. So the counter goes up together with the first
// entry of the mapping, and only from where it stood before the account was looked up; else it is looked up again.
static Task<std::optional<CloudPlayer>> playerOrNew(KnownAccounts accounts) {
    using Ids = FirebaseUniqueIDManager;
    const std::vector<std::string> paths{Ids::counter};
    for (;;) {
        // Must be read before the lookup. Say two devices read 41 and find nobody: the first
        // writes 42 together with mapping 41, the second then sees 42 instead of 41, writes
        // nothing and goes round again, where the lookup can find the new mapping. Read
        // afterwards, the counter could already be 42 and the account would get a second id.
        const int64_t next = (co_await Cloud::get(Ids::counter)).document.number(Ids::counterField, 1);
        const auto player = co_await playerOf(accounts);
        if (!player || !player->id.empty()) co_return player;
        const std::string id = std::to_string(next);
        bool isFree = false;
        Cloud::Decision take = [&](const std::vector<CloudDocument>& documents) {
            CloudBatch batch;
            // Set anew on each call, from the document that the transaction has read. A missing
            // number counts as 1 here as it does above, so the very first id is 1.
            isFree = documents[0].number(Ids::counterField, 1) == next;
            if (!isFree) return batch;
            return batch.merge(Ids::counter, {{Ids::counterField, next + 1}}).merge(mappingOf(id), entryFor(accounts));
        };
        if (!co_await Cloud::transact(paths, take)) co_return std::nullopt;
        if (isFree) co_return CloudPlayer{id, accounts};
    }
}

static Task<std::optional<std::string>> idOfLogin() {
    using Ids = FirebaseUniqueIDManager;
    const auto number = co_await Cloud::takeId(Ids::counter, Ids::counterField);
    co_return number ? std::optional(std::to_string(*number)) : std::nullopt;
}

// Who has deleted their data begins anew under the same id.
static Task<std::optional<CloudPlayer>> playerOfLogin(std::string Platform, std::string PlatformID) {
    using Save = LoginServerReadWriteController;
    const auto id = co_await idOfLogin();
    if (!id) co_return std::nullopt;
    CloudPlayer player{*id, {{{Platform, {PlatformID}}}}};
    // The beginning of the save is read and written in one transaction with the mapping entry, so
    // an ended save can't get the entry without its new beginning. The fresh mark sets this
    // beginning apart from earlier ones.
    Cloud::Decision enter = [&](const std::vector<CloudDocument>& documents) {
        CloudBatch batch;
        batch.merge(mappingOf(*id), entryFor(player.accounts));
        if (Save::hasEnded(documents[0].fields))
            batch.set(Save::beginningOf(*id), Save::beginningWith(SaveMerge::anew + newMark()));
        return batch;
    };
    const std::vector<std::string> paths{Save::beginningOf(*id)};
    if (!co_await Cloud::transact(paths, enter)) co_return std::nullopt;
    // Added after the transaction, so the address is only in the list that is returned and not in
    // the mapping document.
    player.accounts.RegisterEmailInLocal(Platform, SignIn::addressOf(Cloud::login()));
    co_return player;
}

// Whether it is theirs, or was until they have deleted their data elsewhere, of which they are still to hear.
static Task<bool> isIdOf(std::string id, KnownAccounts accounts) {
    using Save = LoginServerReadWriteController;
    Task<CloudRead> mapping = Cloud::get(mappingOf(id)), beginning = Cloud::get(Save::beginningOf(id));
    const CloudDocument entry = (co_await mapping).document;
    // This comes before the mapping is looked at, so an ended save counts as theirs even when the
    // mapping no longer lists any account.
    if (Save::hasEnded((co_await beginning).document.fields)) co_return true;
    const KnownAccounts known = entry.fields ? accountsIn(entry) : KnownAccounts();
    // One account in common is enough, but it has to stand under the same platform in both lists.
    co_return std::ranges::any_of(accounts.AllEmaills, [&](const KnownAccounts::EmailEntry& it) {
        return std::ranges::any_of(it.PlatformIDs, [&](auto& account) { return known.has(account, it.Platform); });
    });
}

// Goes from the cheapest answer to the dearest. With no known accounts, or with a save of another
// login, the last id is returned as it is, even empty, without asking the cloud. Then comes the
// login's id, then the last id if the cloud confirms it, and only then a search that may create
// one.
Task<std::optional<std::string>> FirebaseUniqueIDManager::idHere() {
    const std::string last = SaveOwner::id();
    const KnownAccounts accounts = KnownAccounts::LoadEmailsEntries();
    if (accounts.AllEmaills.empty() || SaveOwner::isOfOtherLogin()) co_return last;
    if (!Cloud::login().empty()) co_return co_await idOfLogin();
    if (!last.empty() && co_await isIdOf(last, accounts)) co_return last;
    const auto player = co_await playerOrNew(accounts);
    co_return player ? std::optional(player->id) : std::nullopt;
}

Task<std::optional<CloudPlayer>> FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(std::string Platform,
                                                                                     std::string PlatformID,
                                                                                     std::string address) {
    if (!Cloud::login().empty()) co_return co_await playerOfLogin(Platform, PlatformID);
    const CloudPlayer last{SPrefs::GetString(DBKeys::Login_UserID), KnownAccounts::LoadEmailsEntries()};
    // The same account signing in again needs no lookup and works without the cloud.
    if (!last.id.empty() && SPrefs::GetString(Platform) == PlatformID) co_return last;
    const bool isBesides = Platform == "Facebook" && SignInState::IsLoggedIn;  // then it only adds friends
    const KnownAccounts account{{{Platform, {PlatformID}}}};
    std::optional<CloudPlayer> player = co_await playerOf(account);
    if (!player) co_return std::nullopt;  // a new id would part a returning player from their save
    const bool isNew = player->id.empty();
    // Who is signed in stays who they are, even if the social account leads to somebody else; in
    // that case isNew is false and nothing is entered below. Otherwise an unknown account whose
    // address this device knows, say an Apple one with the address of the last Google one, goes to
    // the player of the last accounts.
    if (isBesides)
        player = last;
    else if (isNew && last.accounts.has(address))
        player = co_await playerOf(last.accounts);
    // Nobody was found on either way, so a new id is made for this account alone. If the second
    // search failed, player is empty, both branches are passed over and the caller gets none.
    if (player && player->id.empty()) {
        player = co_await playerOrNew(account);
    } else if (player && isNew) {
        // An existing player gains the account. The cloud must have it before the id is returned,
        // or another device couldn't find the player by this account.
        if (!co_await Cloud::update(mappingOf(player->id), entryFor(account))) co_return std::nullopt;
        player->accounts.RegisterEmailInLocal(Platform, PlatformID);
    }
    if (!player || isBesides || address.empty() || player->accounts.has(address)) co_return player;
    auto isOwn = [](auto& it) { return it.Platform != "Facebook"; };  // that may be a friend's, who was connected here
    // The social network's address is noted only while the player has no account of another
    // platform. With a Google entry in the list it is left out, so it can't later match a sign-in
    // by address.
    if (Platform != "Facebook" || std::ranges::none_of(player->accounts.AllEmaills, isOwn))
        player->accounts.RegisterEmailInLocal(Platform, address);
    co_return player;
}

// Stops at the first account that can't be forgotten; those before it are already gone by then. An
// id without a mapping has nothing to forget and counts as done, while a failed read gives false.
Task<bool> FirebaseUniqueIDManager::forgetAccounts(std::string ID) {
    const CloudRead mapping = co_await Cloud::get(mappingOf(ID));
    if (mapping.outcome == CloudRead::found)
        for (const auto& platform : accountsIn(mapping.document).AllEmaills)
            for (const std::string& account : platform.PlatformIDs)
                if (!co_await SignIn::forget(account)) co_return false;
    co_return mapping.outcome != CloudRead::failed;
}

bool FirebaseUniqueIDManager::IsUserFromTervanco() { return CheckQOR_STORE::IsTester(); }
