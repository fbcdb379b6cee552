/*
 * Keeps one record as the player's own and moves user documents between the cloud, that record and
 * the cache in AllUsers. Signing in leads through CreateOrUpdateCurrentUserDetails to setUp, which
 * reads the document and either settles it with the save or writes a first one. During play
 * UpdatedUserIfRequire copies the save into the record and sends the difference. An update marks
 * its fields as stored before the cloud answers, and a refusal undoes that. The current record may
 * be replaced during a wait, so code that resumes compares ids or looks the record up again.
 */
#include "team_cloud/users/user_manager.h"

#include "accounts/cloud_save.h"
#include "accounts/data_deletion.h"
#include "accounts/save_merge.h"
#include "accounts/save_owner.h"
#include "accounts/saved_keys.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/country.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/state/sign_in_state.h"
#include "core/time/saved_moment.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/documents/being_written.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/membership.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/reconciliation.h"

// ------------------------------------------------------------------ The player's own record

static UserPtr currentUserDetail;

const UserPtr& CurrentUser::record() {
    if (!currentUserDetail) Initialize();
    return currentUserDetail;
}
bool CurrentUser::is(const std::string& id) { return !id.empty() && id == User().ID; }
void CurrentUser::SetCurrentUser(UserPtr user) { currentUserDetail = std::move(user); }
void CurrentUser::Initialize() { currentUserDetail = std::make_shared<LBUserDetail>(); }
bool CurrentUser::IsInitialize() { return currentUserDetail != nullptr; }
bool CurrentUser::IsCurrentUserLoaded() { return !SignInState::IsLoggedIn || (IsInitialize() && !isBlank(User().ID)); }
std::string CurrentUser::loginId() { return SPrefs::GetString(DBKeys::Login_UserID); }

static const SavedKeys savedTeam{
    {SavedKey{CurrentUser::pointsTeamKey, SavedKey::latest, SavedKey::text}.ending(SavedKey::account)}};

void CurrentUser::noteTeam() {
    const std::string team = User().TeamID;
    // While the record is blank or another account's, its team says nothing about this save, so
    // nothing is noted.
    if (User().ID != loginId() || isBlank(loginId())) return;
    isBlank(team) ? SPrefs::DeleteKey(teamKey) : SPrefs::SetString(teamKey, team);
    if (!isBlank(team)) SPrefs::DeleteKey(seenRemovalKey);  // the same team may do it again
    // The first team noted ends nothing, as there is no earlier one to compare. Later, "A" saved
    // and "B" in the record ends the contests once, since "B" is stored here and the next call
    // finds no difference. Having no team is kept as empty text, so leaving counts as a change
    // too.
    const bool changed = SPrefs::HasKey(pointsTeamKey) && SPrefs::GetString(pointsTeamKey) != team;
    SPrefs::SetString(pointsTeamKey, team);
    if (changed) CurrentUserDataManager::endTeamContests();
}

static void becomeCurrent(const UserPtr& user) {
    CurrentUser::SetCurrentUser(user);
    AllUsers::AddOrUpdateUserToAllUser(user);
}

static std::string countryName() {
    auto& service = GeoCountry::THIS;
    return service && !isBlank(service->CountryName) ? service->CountryName : "India";
}

static void beWithoutTeam() {
    // Deleted here as well, because noteTeam returns early when the record isn't the signed-in
    // account's, as with the blank one that DeleteUserRecord sets.
    SPrefs::DeleteKey(CurrentUser::teamKey);
    CurrentTeam::Initialize();
    CurrentUser::User().TeamID = "";
    CurrentUser::noteTeam();
}

static Task<> lookUpTeam(std::string id) {
    if (isBlank(id)) co_return beWithoutTeam();
    TeamManager::Read read = co_await TeamManager::GetTeamFromServerByTeamID(id);
    // The player may have changed team or account during the read, and an answer about the former
    // team must not replace the present one. Below, a failed read has neither flag nor team and
    // changes nothing.
    if (CurrentUser::User().TeamID != id) co_return;
    if (read.missing) beWithoutTeam();
    if (!read.team) co_return;
    CurrentTeam::UpdateTeamWithGivenTeamDetails(read.team);
    AllTeams::AddOrUpdateTeamToAllTeam(read.team);
    CurrentUser::noteTeam();
}

static std::string loginName() { return GameUtilities::GetPlayerLoginName(SPrefs::GetString(DBKeys::Login_UserName)); }

UserPtr CurrentUser::fromSave() {
    auto user = std::make_shared<LBUserDetail>();
    user->ID = SignInState::IsLoggedIn ? loginId() : StaticGameVariables::GuestID;
    user->DisplayName = SPrefs::HasKey(DBKeys::Login_UserName) ? loginName() : "";
    user->Country = countryName();
    user->Slogan = SPrefs::GetString(DBKeys::SloganKey);
    user->AvtarPic = SPrefs::GetInt(DBKeys::AvtarKey, User().AvtarPic);
    user->AvtarFrame = SPrefs::GetInt(DBKeys::FrameKey, User().AvtarFrame);
    user->ReachTruck = newestRestaurant();
    user->ReachLevel = highestLevel();
    user->ZodiacSigns = SPrefs::GetInt(DBKeys::ZodiacSigns);
    user->IsSelectFBPhoto = SPrefs::GetBool(DBKeys::IsSelectFBPhoto);
    user->IsPurchasedCookPass = User().IsPurchasedCookPass;
    user->SinceLoginDate = savedTicks(DBKeys::LoggedInDate);
    return user;
}

// The order matters: the record is settled with the save before lendName stores its name, and it
// must be current before lookUpTeam runs, which drops its answer when the current record names
// another team. Neither the write nor the team is waited for.
static void setUpRecord(const UserPtr& user) {
    CurrentUserDataManager::GetLocalUpdatedUser(*user, highestLevel(), loginName());
    CurrentUserDataManager::lendName(user->DisplayName);
    becomeCurrent(user);
    UserManager::UpdateUserToServer(*user);
    user->Country = countryName();  // goes with the next write
    lookUpTeam(user->TeamID);
    SaveMerge::mergeRecord(CurrentUserDataManager::savedIn(*user));
}

static UserPtr firstRecord(const std::string& id) {
    auto user = std::make_shared<LBUserDetail>();
    user->ID = id;
    user->DisplayName = loginName();
    user->EmailId = "null";
    user->Country = countryName();
    user->ReachLevel = highestLevel();
    user->ReachTruck = user->AvtarPic = 1;
    user->FBProfilePicUrl = SPrefs::GetString(DBKeys::FBProfilePicURL);
    user->GoogleProfileUrl = SPrefs::GetString(DBKeys::GoogleProfileUrl);
    user->IsSelectFBPhoto = StaticGameVariables::CheckIsLoggedInId(StaticGameVariables::SignInPlatform::Facebook);
    return user;
}

static bool isStillSignedIn(const std::string& id) {
    return id == CurrentUser::loginId() && !DataDeletion::isPending();
}

// Only a document that is missing for certain gets a new record in its place.
static Task<bool> setUp(std::string id) {
    APIHandler::IsUserLeaveTeam = false;
    UserManager::Read read = co_await UserManager::readUser(id);
    if (read.missing) {
        co_await delay(500);
        co_await LoginServerReadWriteController::ReadAllDataFromServer();  // signs out who was deleted elsewhere
    }
    // A read with neither a user nor the missing flag has failed, and going on would let AddUser
    // replace a document that may exist. The account is compared because the player may have
    // signed out or switched during the waits.
    if (!isStillSignedIn(id) || !(read.user || read.missing)) co_return false;
    if (read.user) {
        setUpRecord(read.user);
        UserManager::isBehind = true;  // the last run may have won something without a network
        GameDelegates::RaiseOnUserDataChanged();
        co_return true;
    }
    UserPtr user = firstRecord(id);
    // The new record becomes current once the cloud has accepted it, and beWithoutTeam follows
    // because it works on the current record.
    if (!co_await UserManager::AddUser(*user) || !isStillSignedIn(id)) co_return false;
    becomeCurrent(user);
    beWithoutTeam();
    GameDelegates::RaiseOnUserDataParsed();
    co_return true;
}

Task<> UserManager::CreateOrUpdateCurrentUserDetails(Done done) {
    static std::optional<Task<bool>> running;  // two at once would both make a first record
    static std::string runningFor;
    const std::string id = CurrentUser::loginId();
    if (isBlank(id)) co_return tell(done, false);
    if (id != CurrentUser::User().ID) {  // should the read fail, the last account's record must not count as loaded
        CurrentUser::Initialize();
        CurrentTeam::Initialize();
        CurrentTeam_ChatManager::forget();
    }
    if (isOffline()) co_return tell(done, false);
    // Callers for the same account share one running task; a finished one or another account
    // starts anew. The copy below lets this call go on waiting for its own task if a later call
    // replaces running.
    if (!running || running->done() || runningFor != id) running = setUp(runningFor = id);
    Task<bool> outcome = *running;
    tell(done, co_await outcome);
}

void UserManager::UpdatedUserIfRequire(const std::function<void()>& compared) {
    const std::string id = CurrentUser::loginId();
    // Offline, or before the account's record is loaded, nothing is copied and compared isn't
    // called; the flag remembers that the save may be ahead until a later call gets through.
    isBehind = !isBlank(id) && (isOffline() || CurrentUser::User().ID != id);
    if (isBehind || isBlank(id)) return;
    // The comparison stands on the left of || because it also does the copying, which must not be
    // skipped. The right side adds what was altered in the record itself or is due again after a
    // refused write.
    const bool changed = CurrentUserDataManager::IsUpdateRequireWithLocalDB() || !CurrentUser::User().changes().empty();
    DebugClass::DebugNormalMessage(changed ? "IsData Updated True" : "IsData Updated False");
    if (compared) compared();
    if (!changed) return giveSign();
    UpdateUserToServer(CurrentUser::User());
    CurrentTeam::UpdateTeam();
    CurrentUser::noteTeam();
    GameDelegates::RaiseOnUserDataChanged();
}

// ------------------------------------------------------------------ Writing

// `before` has the same fields, as they are still in the cloud.
static Task<bool> update(std::string id, Json fields, Json before) {
    const BeingWritten<LBUserDetail> newer(id, fields);
    // Sent as a difference: with 3 stored and 4 in the record the cloud adds 1, so a count that
    // meanwhile reached 5 becomes 6 instead of falling back to 4.
    if (id != CurrentUser::loginId() && fields.contains("Request"))  // several may be helping them at once
        fields["Request"] = Cloud::increment(fields["Request"].get<int64_t>() - before["Request"].get<int64_t>());
    const bool written = co_await Cloud::update(Paths::GetLBUserData(id), fields);
    if (CurrentTeam::Team().TeamID.empty()) CurrentTeam::UpdateTeam();
    if (written) {
        if (fields.contains("ReachLevel") && id == CurrentUser::User().ID)
            TeamManager::countMembers(CurrentUser::User().TeamID);
        co_return true;
    }
    logWarning("UserManager Update Complete With Exception : " + id);
    const bool own = id == CurrentUser::User().ID;
    // Looked up anew, since the record may have been replaced during the wait. The own record
    // keeps its new values but has the old ones marked as stored, so a level 8 refused over a
    // stored 7 shows up in changes() again. Another player's record gets the old values back.
    if (UserPtr user = own ? CurrentUser::record() : AllUsers::GetUserDetail(id)) {
        own ? user->markStored(before) : user->adopt(before);
        if (before.contains("TeamID")) user->TeamID = before["TeamID"];  // once refused, it would spoil every write
    }
    co_return false;
}

Task<bool> UserManager::UpdateUserToServer(LBUserDetail& user) {
    if (!APIHandler::isOpen() || Paths::GetLBUserData(user.ID).empty()) return notWritten();
    ++APIHandler::FirebaseUpdateRequestCount;
    // The old values are taken before markStored overwrites them, because update needs them if the
    // cloud refuses. Marking before the answer keeps a second call during the wait from sending
    // the same fields again.
    Json fields = user.changes(), before = Json::object(), stored = user.asStored().ToDictionary();
    fields["LastUpdateTime"] = user.LastUpdateTime = deviceSeconds();
    for (auto field = fields.begin(); field != fields.end(); ++field) before[field.key()] = stored[field.key()];
    user.markStored(fields);
    return update(user.ID, std::move(fields), std::move(before));
}

void UserManager::giveSign() {
    constexpr int64_t betweenSigns = 60;
    LBUserDetail& me = CurrentUser::User();
    // The absolute difference also lets a sign through after the clock was set back. With the last
    // update at 1000, 1045 is too soon, while 1060 and 400 both send.
    if (SignInState::IsLoggedIn && !isBlank(me.ID) && std::abs(deviceSeconds() - me.LastUpdateTime) >= betweenSigns)
        UpdateUserToServer(me);
}

Task<bool> UserManager::AddUser(LBUserDetail& user) {
    const std::string path = Paths::GetLBUserData(user.ID);
    if (!APIHandler::isOpen() || path.empty()) return notWritten();
    ++APIHandler::FirebaseUpdateRequestCount;
    user.markStored(user.ToDictionary());
    return Cloud::set(path, user.ToDictionary());
}

Task<bool> UserManager::DeleteUserRecord(std::string id) {
    if (isOffline()) co_return false;
    if (CurrentUser::is(id)) {  // else somebody may be playing on
        CurrentUserDataManager::DeleteCurrentUsersEventData();
        CurrentUser::Initialize();
        beWithoutTeam();
    }
    if (!co_await TeamMembership::deletePlayer(id)) co_return false;
    AllUsers::Users().erase(id);
    // The login is read after the wait: if a different account has signed in by now, its name and
    // its hold on the save stay.
    if (id != CurrentUser::loginId()) co_return true;
    SPrefs::DeleteKey(DBKeys::Login_UserName);
    SaveOwner::forget();
    co_return true;
}

// ------------------------------------------------------------------ Reading

Task<UserManager::Read> UserManager::readUser(std::string id) {
    const std::string path = Paths::GetLBUserData(id);
    // An id without a path is reported like a failed read, not as missing, so setUp doesn't make a
    // first record for it.
    if (isOffline() || path.empty()) co_return Read();
    CloudRead read = co_await Cloud::get(path);
    ++APIHandler::FirebaseReadRequestCount;
    Read result;
    result.missing = read.outcome == CloudRead::missing;
    if (read.outcome == CloudRead::found) result.user = LBUserDetail::from(read.document);
    co_return result;
}

Task<UserPtr> UserManager::GetUserFromServerByID(std::string id) {
    Read read = co_await readUser(id);
    if (read.user) AllUsers::AddOrUpdateUserToAllUser(read.user);
    co_return read.user;
}

Task<std::vector<UserPtr>> UserManager::GetUsersFromServerByName(std::string name) {
    std::vector<UserPtr> users;
    if (!Paths::IsFirebaseInitialized()) co_return users;
    CloudQuery named{Paths::GetLBDataPath()};
    auto found = co_await Cloud::find(named.equal("DisplayName", name));
    if (!found) co_return users;
    for (const CloudDocument& document : *found)
        AllUsers::AddOrUpdateUserToAllUser(users.emplace_back(LBUserDetail::from(document)));
    co_return users;
}

UserPtr UserManager::GetUserFromFBUserId(const std::string& socialId) {
    auto found = AllUsers::Users().where([&](auto& user) { return user.FBUserID == socialId; }, 1);
    // Players without a linked account may have an empty FBUserID, which an empty socialId would
    // match; such a find is discarded here.
    return found.empty() || isBlank(socialId) ? nullptr : found[0];
}

std::string ProfilePictureLinkProvider::GetProfilePictureLink(const std::string& userId) {
    if (userId.empty()) return "";
    const bool own = CurrentUser::IsCurrentUserLoaded() &&
                     (userId == CurrentUser::User().ID || userId == StaticGameVariables::GuestID);
    // Others are looked up in the cache once isUsersLoaded is set; before that they count as
    // having no picture.
    UserPtr user = own ? CurrentUser::record() : AllUsers::isUsersLoaded ? AllUsers::GetUserDetail(userId) : nullptr;
    if (!user || user->AvtarPic != Paths::AvtarPicFromFacebook) return "";
    // One avatar number stands for an account photograph of either kind, so the flag decides
    // between the two links.
    return user->IsSelectFBPhoto ? user->FBProfilePicUrl : user->GoogleProfileUrl;
}
