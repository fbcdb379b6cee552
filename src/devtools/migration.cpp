/*
 * Works out which unique id each old user gets and copies the user documents to the new collection
 * under these ids, together with the map from ids to accounts. LoadData comes first, since
 * everything but the clearing goes by the copies and indexes it makes. For everybody,
 * ConvertAllData then builds both lists in memory and WriteToNewLeaderBoardDataPath creates the
 * documents; the methods for single accounts copy straight from the cloud. Documents are written
 * and deleted inside attempt, so that one failure is counted and logged while the others go on.
 */
#include "devtools/migration.h"

#include <ostream>

#include "accounts/unique_id.h"
#include "platform/json.h"

using Ids = FirebaseUniqueIDManager;

// The parentheses make a string first, as two character pointers can't be added.
static std::string below(const char* collection, const std::string& id) { return collection + ("/" + id); }

static bool isGoogleAccount(const std::string& id) { return id.ends_with(".com"); }
static bool isDigits(const std::string& id) { return !id.empty() && id.find_first_not_of("0123456789") == id.npos; }

// Gives nothing for an empty id, for one with anything but digits and for one beyond an int, such
// as "3000000000". The digits are checked first because from_chars would read "12ab" as 12.
static std::optional<int> numberOf(const std::string& id) {
    int number = 0;
    if (!isDigits(id) || std::from_chars(id.data(), id.data() + id.size(), number).ec != std::errc()) return {};
    return number;
}

bool UserPlatformData::lists(const std::string& id) const {
    return std::ranges::any_of(platformIds, [&](auto& accounts) { return std::ranges::count(accounts.ids, id) > 0; });
}

// Keeps places in its own copy of the map, not pointers, so that an Index can be assigned as a
// whole. emplace leaves a key that is there already, which is why the first entry wins.
UserDataMigrator::Index::Index(std::vector<UserPlatformData> map) : entries_(std::move(map)) {
    for (size_t place = 0; place < entries_.size(); ++place) {
        ids_.emplace(entries_[place].uniqueId, place);
        for (const PlatformIds& accounts : entries_[place].platformIds)
            for (const std::string& id : accounts.ids) accounts_.emplace(id, place);
    }
}

// The pointer leads into entries_ and holds only until LoadData replaces the index.
const UserPlatformData* UserDataMigrator::Index::find(const Places& places, const std::string& key) const {
    auto found = places.find(key);
    return found == places.end() ? nullptr : &entries_[found->second];
}

// ------------------------------------------------------------------ Loading

static std::vector<LBUserDetail> readUsers(DirectCloud& cloud, const char* collection) {
    std::vector<LBUserDetail> users;
    for (const CloudDocument& document : cloud.find({collection})) users.push_back(*LBUserDetail::from(document));
    return users;
}

static std::vector<UserPlatformData> readMap(DirectCloud& cloud, const char* collection) {
    std::vector<UserPlatformData> map;
    for (const CloudDocument& document : cloud.find({collection})) {
        UserPlatformData entry{document.id, {}};
        for (const auto& field : document.fields->items()) {
            PlatformIds accounts{field.key(), {}};
            // An account may be stored as one string or as a list, and both become a list here. A
            // value of another type leaves the platform with no ids.
            if (field.value().is_string()) accounts.ids.push_back(field.value());
            if (field.value().is_array())
                for (const Json& id : field.value())
                    accounts.ids.push_back(id.is_string() ? id.get<std::string>() : jsonText(id));
            entry.platformIds.push_back(accounts);
        }
        map.push_back(entry);
    }
    return map;
}

void UserDataMigrator::LoadData() {
    allUserOldPathData = readUsers(cloud_, OldLBDataPath);
    allUserPlatformData = readMap(cloud_, UniqueIDPlatformRoot);
    allUserNewPathData = readUsers(cloud_, NewTSTLBDataPath);
    allUserPlatformData_NewTST = readMap(cloud_, UniqueIDPlatformRoot_NewTST);

    // The indexes have copies of their own, because the conversion clears and refills
    // allUserPlatformData_NewTST while storedNewMap_ must still tell what the cloud had.
    oldMap_ = Index(allUserPlatformData);
    storedNewMap_ = Index(allUserPlatformData_NewTST);
    oldUserPlaces_.clear();
    // These are places in allUserOldPathData, so that list must stay as it is after loading.
    for (size_t i = 0; i < allUserOldPathData.size(); ++i) oldUserPlaces_[allUserOldPathData[i].ID] = i;
    for (auto& user : allUserNewPathData) takenIds_.insert(user.ID);
    for (auto& entry : allUserPlatformData_NewTST) takenIds_.insert(entry.uniqueId);
    for (auto& entry : allUserPlatformData) {
        takenIds_.insert(entry.uniqueId);
        // Raised to the highest number in the old map: with ids 7 and 42 it becomes 42. Should the
        // counter hand out 42 itself, GetUniqueID finds it in takenIds_ and takes the next. Ids
        // that aren't numbers count as 0.
        startNewUniqueIdFrom = std::max<int64_t>(startNewUniqueIdFrom, numberOf(entry.uniqueId).value_or(0));
    }
}

const LBUserDetail* UserDataMigrator::oldUser(const std::string& id) const {
    auto found = oldUserPlaces_.find(id);
    return found == oldUserPlaces_.end() ? nullptr : &allUserOldPathData[found->second];
}

// ------------------------------------------------------------------ One id for each player, one player for each id

const UserPlatformData* UserDataMigrator::IsUniqueIdAlreadyCreated(const std::string& id) const {
    // An old document may be named by a unique id or by an account, so both are tried, the unique
    // id first.
    const UserPlatformData* entry = oldMap_.withId(id);
    return entry ? entry : oldMap_.withAccount(id);
}

// The game takes new players' ids from the same counter. It only ever goes up, also if players take some meanwhile.
void UserDataMigrator::keepCounterFrom(int64_t id) {
    // If there is no counter yet, it is created with this value and that is all. Otherwise only
    // the difference is added: at 50, with 80 wanted, it goes up by 30, and if a player takes an
    // id in between it ends at 81. At 90 nothing is written.
    if (!cloud_.create(Ids::counter, {{Ids::counterField, id}}))
        if (int64_t lacking = id - cloud_.get(Ids::counter).number(Ids::counterField); lacking > 0)
            cloud_.commit(CloudBatch().merge(Ids::counter, {{Ids::counterField, Cloud::increment(lacking)}}));
}

// Takes ids from the cloud until one is new to takenIds_. The insert also notes it there, so no id
// is given twice in a run.
int64_t UserDataMigrator::GetUniqueID() {
    keepCounterFrom(startNewUniqueIdFrom);
    for (;;)
        if (int64_t id = cloud_.takeId(Ids::counter, Ids::counterField); takenIds_.insert(std::to_string(id)).second)
            return id;
}

// Whether the new map has this old id already, for none of its accounts.
bool UserDataMigrator::isSomebodyElses(const UserPlatformData& entry) {
    const UserPlatformData* stored = storedNewMap_.withId(entry.uniqueId);
    auto shares = [&](const PlatformIds& accounts) {
        return std::ranges::any_of(accounts.ids, [&](auto& id) { return stored->lists(id); });
    };
    auto isEmpty = [](const PlatformIds& accounts) { return accounts.ids.empty(); };
    // The test for null must stay first, since shares looks into stored. One account in common is
    // enough to be the same player, and a stored entry without any accounts belongs to nobody.
    if (!stored || std::ranges::any_of(entry.platformIds, shares) || std::ranges::all_of(stored->platformIds, isEmpty))
        return false;
    ++failures;
    log_ << "Left out " << entry.uniqueId << ": in the new map that is another player's id\n";
    return true;
}

// ------------------------------------------------------------------ Everybody

void UserDataMigrator::ConvertAllData() {
    // The order matters: the second step makes a user document for each entry that the first has
    // listed.
    AddAllNewPlatformDatas();
    AddAllNewPlatformDatasToUserDatas();
}

// An old user keeps the entry that the old map has, or else the one in the stored new map. Only a
// user in neither gets a new id, and only if the document is named by a Google account or by the
// user's own Facebook number; others are passed over.
void UserDataMigrator::AddAllNewPlatformDatas() {
    allUserPlatformData_NewTST.clear();
    std::set<std::string> seen;
    for (const LBUserDetail& user : allUserOldPathData) {
        const UserPlatformData* known = IsUniqueIdAlreadyCreated(user.ID);
        if (!known) known = storedNewMap_.withAccount(user.ID);  // from an earlier run, or has signed in since
        if (known) {
            // Two old documents, say of a Google and a Facebook account, can lead to the same
            // entry, which is listed once. As seen is asked first, an entry that is left out is
            // also counted and logged only once.
            if (seen.insert(known->uniqueId).second && !isSomebodyElses(*known))
                allUserPlatformData_NewTST.push_back(*known);
        } else if (isGoogleAccount(user.ID) || (isDigits(user.ID) && user.FBUserID == user.ID)) {
            const PlatformIds account{isGoogleAccount(user.ID) ? "Google" : "Facebook", {user.ID}};
            // The id is taken from the cloud's counter right here, though the entry is written
            // only later. An exception from the cloud isn't caught and ends the conversion.
            allUserPlatformData_NewTST.push_back({std::to_string(GetUniqueID()), {account}});
        }
    }
}

// Chooses the old document to copy: first the one the conversion list names, then the one named by
// the unique id itself, then that of the first account that has any. With null, the entry stays in
// the map but gets no user document.
const LBUserDetail* UserDataMigrator::sourceFor(const UserPlatformData& entry) {
    // The list is empty unless LoadAllUsersConversionData has run before, so calling it ahead of
    // ConvertAllData can change which document is chosen.
    auto listed = std::ranges::find(allUsersConversionDatas, entry.uniqueId, &UserConversionData::userToConvert);
    if (listed != allUsersConversionDatas.end() && !listed->convertableIds.empty())
        if (const LBUserDetail* user = oldUser(listed->convertableIds.front())) {
            log_ << "Convseion found for : " << entry.uniqueId << " to : " << user->ID << "\n";
            return user;
        }
    // An id that the old map doesn't have may equal a stranger's account by chance.
    if (oldMap_.withId(entry.uniqueId) && oldUser(entry.uniqueId)) return oldUser(entry.uniqueId);
    for (const PlatformIds& accounts : entry.platformIds)
        for (const std::string& id : accounts.ids)
            if (const LBUserDetail* user = oldUser(id)) return user;
    return nullptr;
}

void UserDataMigrator::AddAllNewPlatformDatasToUserDatas() {
    allUserNewPathData.clear();
    // The old user is copied and only the copy gets the new ID, so the loaded data stays as it
    // was.
    for (const UserPlatformData& entry : allUserPlatformData_NewTST)
        if (const LBUserDetail* source = sourceFor(entry)) allUserNewPathData.emplace_back(*source).ID = entry.uniqueId;
}

// The map comes first: a run that breaks off then finds the same ids again.
void UserDataMigrator::WriteToNewLeaderBoardDataPath() {
    for (const UserPlatformData& entry : allUserPlatformData_NewTST) AddExistingPlatformUserData(entry);
    for (const LBUserDetail& user : allUserNewPathData) AddNewUserData(user);
}

// ------------------------------------------------------------------ Single accounts

void UserDataMigrator::ConvertToNewUserPath(const std::string& uniqueId) {
    const UserPlatformData* entry = oldMap_.withId(uniqueId);
    if (!entry) return fail("the old map has no " + uniqueId);
    if (isSomebodyElses(*entry)) return;
    bool found = false;
    log_ << "Conversion Start for : " << uniqueId << "\n";
    for (const PlatformIds& accounts : entry->platformIds) {
        log_ << "Checking for platform : " << accounts.platform << "\n";
        // Looks in the loaded users, not in the cloud, and takes the first id of this platform
        // that has an old document.
        auto id = std::ranges::find_if(accounts.ids, [this](auto& id) { return DoesOldLoginDataExist(id); });
        if (id == accounts.ids.end()) continue;
        log_ << "ID Found For : " << *id << "\nStarting To Create New Data\n";
        found = true;
        // When a second platform has an old document too, this call finds the new one in place and
        // leaves it. The second gets its turn only if the first copy failed.
        AddNewUserData(uniqueId, *id);
        AddExistingPlatformUserData(*entry);
    }
    if (!found) fail("there is no old document of " + uniqueId);
}

// Lists for each entry of the old map the Google accounts that have an old document. Their order
// counts, as sourceFor takes the first and AddNewDataForAllConversionDatas tries them in turn.
// Entries without such an account aren't listed.
void UserDataMigrator::LoadAllUsersConversionData() {
    allUsersConversionDatas.clear();
    for (const UserPlatformData& entry : allUserPlatformData) {
        log_ << "=========================>\nChecking For User : " << entry.uniqueId << "\n";
        std::vector<std::string> found;
        for (const PlatformIds& accounts : entry.platformIds) {
            log_ << "Checking For Platform : " << accounts.platform << "\n";
            for (const std::string& id : accounts.ids) {
                log_ << "Checking For ID : " << id << "\n";
                if (!DoesOldLoginDataExist(id) || !isGoogleAccount(id)) continue;
                log_ << "Data Exist\n";
                if (!found.empty()) log_ << "More Than One Account found for : " << entry.uniqueId << "\n";
                if (!std::ranges::count(found, id)) found.push_back(id);
            }
        }
        if (!found.empty()) allUsersConversionDatas.push_back({entry.uniqueId, found});
    }
}

// One after the other, so that the first copy that holds is the only one.
void UserDataMigrator::AddNewDataForAllConversionDatas() {
    // LoadAllUsersConversionData has to run first; an empty list counts as a failure. Only user
    // documents are written here, no entries of the map.
    if (allUsersConversionDatas.empty()) fail("nobody is listed");
    for (const UserConversionData& listed : allUsersConversionDatas) {
        const UserPlatformData* entry = oldMap_.withId(listed.userToConvert);
        if (entry && isSomebodyElses(*entry)) continue;
        for (const std::string& id : listed.convertableIds) AddNewUserData(listed.userToConvert, id);
    }
}

// ------------------------------------------------------------------ Writing

void UserDataMigrator::fail(const std::string& why) {
    ++failures;
    log_ << "Failed: " << why << "\n";
}

void UserDataMigrator::attempt(const std::string& what, const std::function<void()>& step) {
    try {
        step();
    } catch (const std::exception& failure) { fail(what + ": " + failure.what()); }
}

// A document without fields is one that doesn't exist. This is asked before the work of filling
// starts; the create in fill decides in the end.
bool UserDataMigrator::isMissing(const std::string& path) {
    const bool missing = !cloud_.get(path).fields;
    log_ << (missing ? "Target Friend Data Not Found\n" : "Target Data Found.. Aborting Operation\n");
    return missing;
}

void UserDataMigrator::fill(const std::string& path, const Json& fields) {
    // The last part of the path is the id. For one that ends in "/500" the counter is brought to
    // at least 501 before the document exists, so that no new player is given 500. The sum is done
    // in 64 bits, as the highest int plus one would overflow.
    if (auto id = numberOf(path.substr(path.rfind('/') + 1))) keepCounterFrom(int64_t(*id) + 1);
    // If somebody has created the document since isMissing looked, create returns false and theirs
    // stays.
    log_ << (cloud_.create(path, fields) ? "WriteSuccess__________\n" : "Target Data Found.. Aborting Operation\n");
}

void UserDataMigrator::AddNewUserData(const LBUserDetail& newData) {
    const std::string path = below(NewTSTLBDataPath, newData.ID);
    attempt(path, [&] {
        if (isMissing(path)) fill(path, newData.ToDictionary());
    });
}

// Reads the old document afresh and passes its fields on unchanged, whatever id they hold. If it
// is gone by now, nothing is written and no failure is counted.
void UserDataMigrator::AddNewUserData(const std::string& uniqueID, const std::string& targetOldData) {
    const std::string path = below(NewTSTLBDataPath, uniqueID);
    attempt(path, [&] {
        if (!isMissing(path)) return;
        const CloudDocument old = cloud_.get(below(OldLBDataPath, targetOldData));
        if (!old.fields) return;
        log_ << "Target Data Exist.. Adding New Data\n";
        fill(path, *old.fields);
    });
}

// Writes a list for each platform, but a single string for "Device", and nothing for a "Device"
// without ids: {"Facebook": ["12"], "Device": "d1"}. readMap understands both forms.
void UserDataMigrator::AddExistingPlatformUserData(const UserPlatformData& userPlatformData) {
    Json fields = Json::object();
    for (const auto& [platform, ids] : userPlatformData.platformIds) {
        if (platform != "Device")
            fields[platform] = ids;
        else if (!ids.empty())
            fields[platform] = ids.front();
    }
    const std::string path = below(UniqueIDPlatformRoot_NewTST, userPlatformData.uniqueId);
    attempt(path, [&] {
        if (isMissing(path)) fill(path, fields);
    });
}

// Each document is deleted in an attempt of its own, and the closing message appears only if none
// of the collection failed. A collection that can't be read throws. What LoadData has put in
// memory stays, so load again before converting.
void UserDataMigrator::ClearAllNewUsersData() {
    auto clear = [this](const char* collection, const char* done) {
        const int before = failures;
        for (const CloudDocument& document : cloud_.find({collection})) {
            log_ << "doc : " << document.id << "\n";
            const std::string path = below(collection, document.id);
            attempt(path, [&] { cloud_.commit(CloudBatch().remove(path)); });
        }
        if (failures == before) log_ << done << "\n";
    };
    clear(NewTSTLBDataPath, "Delete All New Users Data Completed");
    clear(UniqueIDPlatformRoot_NewTST, "Delete All New Users Platform Data Completed");
}
