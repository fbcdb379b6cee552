/*
 * Keeps track of whose save this is, through the id, the guest's name and one key for each service
 * that is signed in. signIn, leave and signOut change these, and follow() then derives the second
 * copy of the id and the flag from them. When a name gives way to another, rename() notes the
 * heir, so that what was ordered under the old one still finds its owner. makeRoom puts the save
 * of another login aside before emptying, and joinAside brings it back. mend runs at the start,
 * and learnId before the cloud is asked in the player's name.
 */
#include "accounts/save_owner.h"

#include "accounts/data_deletion.h"
#include "accounts/ledger.h"
#include "accounts/save_merge.h"
#include "accounts/saved_keys.h"
#include "accounts/sign_in.h"
#include "core/enum_names.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/state/restaurant_numbering.h"
#include "platform/doors/cloud.h"
#include "platform/doors/preferences.h"
#include "platform/doors/sign_in.h"
#include "platform/json.h"
#include "team_cloud/users/reconciliation.h"
#include "team_cloud/users/user_manager.h"

using enum SignInPlatform;

static constexpr const char* cloudKey = "device/cloud";
static constexpr const char *guestKey = "GuestName", *heirsKey = "device/heirs";  // {former name: present one}
static constexpr const char *paymentsKey = "CloudPayments", *owedKey = "OwedRewards";
static constexpr SignInPlatform services[] = {Google, Apple, Facebook};

std::string SaveOwner::id() { return SPrefs::GetString(DBKeys::Login_UserID); }

// ------------------------------------------------------------------ Names

static constexpr const char* guest = "guest";

// A guest's name is made when first asked for and then stays, until signIn deletes it. Its prefix
// is what isOthers goes by.
std::string SaveOwner::name() {
    if (!id().empty()) return id();
    if (!SPrefs::HasKey(guestKey)) SPrefs::SetString(guestKey, guest + newMark());
    return SPrefs::GetString(guestKey);
}

static Json heirs() { return parseJson(Preferences::get(heirsKey).value_or("{}")); }

// Without a name it is an older game's. A guest's who isn't known has gone with another save.
bool SaveOwner::isOthers(const std::string& name) {
    // A name without an heir stands for itself. With id p2 and heirs {p1: p2}, p1 is not
    // another's, but p7 is. A name made by nameAside is another's until joinAside gives it an
    // heir.
    const std::string present = heirs().value(name, name);
    return !present.empty() && !present.starts_with(guest) && present != id();
}

static void rename(const std::string& former, const std::string& present) {
    if (former.empty() || former == present) return;
    Json all = heirs();
    // The present name must have no heir of its own, or going back to an earlier id would make a
    // circle. After that, whoever pointed to the former name is moved on, so one lookup is enough.
    // From {g: a}, a renamed to b gives {g: b, a: b}, and b renamed to a gives {g: a, b: a}.
    all.erase(present);
    for (Json& heir : all)
        if (heir == former) heir = present;
    all[former] = present;
    Preferences::set(heirsKey, jsonText(all));
}
void SaveOwner::inherit(const std::string& former) { rename(former, name()); }

// ------------------------------------------------------------------ Signing in and out

bool SaveOwner::isConnected() {
    return std::ranges::any_of(services, [](SignInPlatform it) { return SPrefs::HasKey(nameOf(it)); });
}

// What follows from the rest: the id under its other name while an account is signed in, and the flag.
static void follow() {
    // mend restores a damaged Login_UserID from this copy, which exists only while a service is
    // signed in.
    SaveOwner::isConnected() ? SPrefs::SetString(DBKeys::UserUniqueIDForDataSave, SaveOwner::id())
                             : SPrefs::DeleteKey(DBKeys::UserUniqueIDForDataSave);
    SignInSteps::refreshState();
}
static void tell() {
    // Counts leaving and signing out as wishes, so that a sign-in still waiting can see that a
    // later one has come.
    ++SaveOwner::wishes;
    follow();
    GameDelegates::RaiseOnUpdateLogInStatus();
}

static void drop(SignInPlatform platform) {
    SignIn::out(SignInService(platform));
    SPrefs::DeleteKey(nameOf(platform));
    // Apple meets both conditions and clears both pictures; Google and Facebook each clear only
    // their own.
    if (platform != Google) SPrefs::DeleteKey(DBKeys::FBProfilePicURL);
    if (platform != Facebook) SPrefs::DeleteKey(DBKeys::GoogleProfileUrl);
}

void SaveOwner::signIn(SignInPlatform platform, const std::string& account, const CloudPlayer& player) {
    // The same account again, or Facebook, leaves the other services signed in.
    if (platform != Facebook && SPrefs::GetString(nameOf(platform)) != account)
        for (SignInPlatform other : services) SPrefs::DeleteKey(nameOf(other));
    SPrefs::SetString(nameOf(platform), account);
    // Has to come before the next lines, which delete the guest's name and overwrite the id that
    // it reads.
    rename(id().empty() ? SPrefs::GetString(guestKey) : id(), player.id);
    SPrefs::DeleteKey(guestKey);
    SPrefs::SetString(DBKeys::Login_UserID, player.id);
    player.accounts.SaveEmailsEntries();
    follow();
}

void SaveOwner::leave(SignInPlatform only) {
    drop(only);
    tell();
}

void SaveOwner::signOut() {
    // Must precede drop, which deletes the keys that isConnected looks for. A second sign-out
    // finds none and so keeps the ledger of the first.
    if (isConnected()) SaveMerge::noteSignOut();
    for (SignInPlatform platform : services) drop(platform);
    tell();
}

// The cloud has no player for this save.
static void loseId() {
    SaveOwner::signOut();
    for (const char* key : {DBKeys::Login_UserID, CurrentUser::teamKey}) SPrefs::DeleteKey(key);
}

void SaveOwner::forget() {
    // First, because signing out may write the ledger under leftKey, which is then deleted with
    // the rest.
    loseId();
    for (const char* key : {DBKeys::EmailEntrysForDBDocument, SaveMerge::leftKey}) SPrefs::DeleteKey(key);
}

// ------------------------------------------------------------------ Several logins on one device

static std::string accountsOfOwner() { return SPrefs::GetString(DBKeys::EmailEntrysForDBDocument); }

// Older games knew the owner by the login.
static bool isTheirs(const std::string& owner, const std::string& address) {
    // The quotes make the address match as a whole: "ann" isn't found in a text that holds
    // "joann".
    return SignIn::addressOf(owner) == address || owner.find('"' + address + '"') != owner.npos;
}

// Under this name a save that nobody has signed in to waits for what was ordered in it.
static std::string nameAside(const std::string& owner) { return "login " + owner; }

// All that the cloud keeps of a player, for when they are back.
static void putAside(const std::string& owner) {
    // Does nothing for a save without a guest's name, as after signIn. joinAside later passes the
    // name on to whoever takes the save back.
    rename(SPrefs::GetString(guestKey), nameAside(owner));
    Json all = jsonOrNull(SPrefs::GetString(SaveOwner::asideKey)), texts = Json::object();
    for (int restaurant = 1; restaurant <= TrucksLevelMaintain::instance->TruckLength(); ++restaurant)
        texts.update(SaveMerge::restaurantFields(restaurant));
    for (const char* key : {paymentsKey, owedKey})
        if (SPrefs::HasKey(key)) texts[key] = SPrefs::GetString(key);
    // The owner's view, not the bare save: if they had signed out, it is built on what they left.
    // A save put aside earlier under the same accounts is replaced.
    texts[Ledger::key] = SaveMerge::ownersLedger();
    all[owner] = {{"values", SaveMerge::ownersValues()}, {"texts", texts}};
    SPrefs::SetString(SaveOwner::asideKey, jsonText(all));
}

void SaveOwner::joinAside(const std::string& address, const LoginServerReadWriteController::Documents& game) {
    Json all = jsonOrNull(SPrefs::GetString(asideKey));
    std::string owner;
    for (auto& [accounts, save] : all.items())
        if (isTheirs(accounts, address)) owner = accounts;
    if (owner.empty()) return;
    // A copy, since `texts` refers into it and the original is erased next.
    const Json save = all[owner], &texts = save.at("texts");
    all.erase(owner);
    SPrefs::SetString(asideKey, jsonText(all));
    inherit(nameAside(owner));

    // isOver is given only the cloud's documents, so the ledger of the save put aside stands under
    // the key while it is asked. The present ledger is back before either way out.
    const std::string memory = texts.value(Ledger::key, ""), guests = SPrefs::GetString(Ledger::key);
    SPrefs::SetString(Ledger::key, memory);
    const bool isOver = LoginServerReadWriteController::isOver(game);  // deleted on another device
    SPrefs::SetString(Ledger::key, guests);
    if (isOver) return;

    // The save put aside is heard as if it came from the cloud: its ledger joins the present one,
    // and neither simply replaces the other.
    SaveMerge::hear(jsonOrNull(memory), save.at("values"));
    SaveMerge::mergeRestaurants(texts);
    Json owed = jsonOrNull(SPrefs::GetString(owedKey));
    SPrefs::SetString(paymentsKey, texts.value(paymentsKey, ""));
    // Rewards are added behind those already owed: [r1] and [r2, r3] make [r1, r2, r3]. With none
    // on either side it stays null, and nothing is written.
    for (const Json& reward : jsonOrNull(texts.value(owedKey, ""))) owed.push_back(reward);
    if (!owed.is_null()) SPrefs::SetString(owedKey, jsonText(owed));
}

bool SaveOwner::isGuests() { return id().empty() && !isOfOtherLogin(); }

bool SaveOwner::isOfOtherLogin() {
    // Both the login and the owner's accounts must be known; if either is empty, the save counts
    // as nobody else's.
    return !Cloud::login().empty() && !accountsOfOwner().empty() &&
           !isTheirs(accountsOfOwner(), SignIn::addressOf(Cloud::login()));
}

void SaveOwner::makeRoom(bool isTheirs) {
    // Before emptySave, as putAside reads what that removes. A save of the same login isn't put
    // aside.
    if (isOfOtherLogin()) putAside(accountsOfOwner());
    std::vector<std::string> kept = SavedKey::ofDevice();
    if (isTheirs)
        for (const char* key :
             {"Google", "Apple", "Facebook", "AppleUserId", DBKeys::Login_UserID, DBKeys::Login_UserName,
              CurrentUserDataManager::chosenKey, CurrentUserDataManager::lentKey})
            kept.emplace_back(key);
    DataDeletion::emptySave(kept);
}

// ------------------------------------------------------------------ Another cloud

std::string SaveOwner::cloud() { return Preferences::get(cloudKey).value_or(""); }

Task<bool> SaveOwner::learnId() {
    const std::string former = id();
    Task<std::optional<std::string>> idHere = FirebaseUniqueIDManager::idHere();  // both in one trip
    const CloudRead cloudHere = co_await Cloud::get("UpdateVersionRoot/Cloud");
    const auto present = co_await idHere;
    // If the id has changed during the wait, the answer is for a player who is no longer the one
    // here. Nothing has been written yet, so the caller can ask again.
    if (cloudHere.outcome == CloudRead::failed || !present || id() != former) co_return false;
    const std::string here = cloudHere.document.text("Name");
    // Compared before the new name is stored. A device that has met no cloud yet doesn't count as
    // coming from another.
    const bool isOther = !cloud().empty() && cloud() != here;
    Preferences::set(cloudKey, here);
    if (isOther) SaveMerge::noteLife("");
    // The same id in another cloud goes on, since the restaurants must be marked there as well. An
    // empty answer leaves the id as it is.
    if (present->empty() || (*present == former && !isOther)) co_return true;
    rename(former, *present);
    SPrefs::SetString(DBKeys::Login_UserID, *present);
    SPrefs::DeleteKey(CurrentUser::teamKey);
    follow();
    for (int restaurant = 1; restaurant <= newestRestaurant(); ++restaurant) GameDataSave::changed.insert(restaurant);
    co_return true;
}

// Older games knew a cloud by its address, and a server's player by the login.
static void readOlderNotes() {
    const std::string cloud = SPrefs::GetString("CloudOfUserID"), login = SPrefs::GetString("LoginOfSave");
    const bool wasServer = cloud.find('@') != cloud.npos;
    // The old note is kept only if the kind of cloud has changed. With an '@' in it and no login
    // now, it is stored, and learnId will find another cloud; with a login it is dropped, and the
    // cloud counts as the first one met.
    if (!cloud.empty() && wasServer == Cloud::login().empty()) Preferences::set(cloudKey, cloud);
    if (!login.empty() && accountsOfOwner().empty())
        EmailIDsEntriesInLocal{{{"Google", {SignIn::addressOf(login)}}}}.SaveEmailsEntries();
    for (const char* key : {"CloudOfUserID", "LoginOfSave"}) SPrefs::DeleteKey(key);
}

void SaveOwner::mend() {
    // Comes first, because isOfOtherLogin compares with the accounts that this may fill in.
    readOlderNotes();
    if (isOfOtherLogin()) return loseId();
    // A damaged id stands there once more.
    const std::string other = SPrefs::GetString(DBKeys::UserUniqueIDForDataSave);
    // Must happen before tell(), whose follow() copies the id over this second one and would
    // spread the damage.
    if (isConnected() && !other.empty()) SPrefs::SetString(DBKeys::Login_UserID, other);
    tell();
}
