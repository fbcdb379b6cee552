/*
 * Leads from a platform's sign-in to one settled save, and out again. The buttons go through
 * SignInSteps::signIn, which asks the platform and then has GetUniqueId find the account's player
 * and decide what becomes of the save on this device; a full sync follows only after that. The
 * silent sign-in at the start goes to GetUniqueId directly. All of this waits on the network while
 * the game goes on, so SaveOwner::wishes is noted before a wait and compared after it: a step that
 * a newer wish has overtaken stops.
 */
#include "accounts/sign_in.h"

#include "accounts/cloud_save.h"
#include "accounts/data_deletion.h"
#include "accounts/save_merge.h"
#include "accounts/sign_in_toast.h"
#include "accounts/social_network.h"
#include "accounts/unique_id.h"
#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "platform/doors/cloud.h"
#include "platform/doors/sign_in.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/toast.h"
#include "shell/popups/overlays.h"
#include "shell/rewards/claim.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/users/reconciliation.h"
#include "team_cloud/users/user_manager.h"

using Save = LoginServerReadWriteController;
using enum SignInPlatform;

// Google knows an account by its address.
static std::string idOf(SignInPlatform platform, const Account& account) {
    // whoseGame() and signIn() both take the id from here, so that the player who is announced is
    // the one who then comes.
    return platform == Google ? account.email : account.id;
}

static void showWaiting(bool shown) {
    if (auto& waiting = CommonLoadingObject::Instance) waiting->SetLoading(shown);
}

// "Level 12, 3h ago": none when nobody plays with that account, or only this device's own player.
static Task<std::optional<std::string>> whoseGame(SignInService service, Account account) {
    if (service == SignInService::social && SignInState::IsLoggedIn) co_return std::nullopt;  // it leads nowhere else
    const auto platform = SignInPlatform(service);
    const CloudQuery query =
        CloudQuery{FirebaseUniqueIDManager::mappings}.contains(std::string(nameOf(platform)), idOf(platform, account));
    const auto found = co_await Cloud::find(query);
    // No answer, no player and this device's own player all give none, so the caller can't tell
    // them apart.
    if (!found || found->empty() || found->front().id == Save::UserID()) co_return std::nullopt;
    const UserManager::Read read = co_await UserManager::readUser(found->front().id);
    // Somebody does play with that account, but their record couldn't be read. The empty text
    // still tells this, where none would deny it.
    if (!read.user) co_return "";
    // A device whose clock is behind the last update would give a negative time; it counts as 0.
    const int64_t away = std::max<int64_t>(DateTime::device().unixSeconds() - read.user->LastUpdateTime, 0);
    std::string text = levelText(int(read.user->ReachLevel));
    if (read.user->LastUpdateTime > 0)
        text += ", " + withValues(words("{0} ago"), {spanText(TimeSpan::seconds(double(away)))});
    co_return text;
}

namespace {

// Among the services of the first scene: finds out who is signed in, and owns what outlasts a screen.
class Accounts : public Single<Accounts> {
  public:
    void onStart() override {
        SignIn::whoseGame = whoseGame;
        FirebaseCommonInitilizer::begin = SaveOwner::learnId;
        SaveMerge::mendAmounts();
        CurrentUserDataManager::noteChosen();
        SignInSteps::migrateKeys();
        SaveOwner::mend();
        // Comes last, because it reads who is signed in and may go on to change the save, both of
        // which the steps above may still put in order.
        GoogleSignInDemo::SilentlySigninIfLastLoggedInAsGoogleUser();
    }
};

}  // namespace

// collectReward() makes its claims in the name of Accounts::instance, so this node has to exist
// before a gift is collected.
static const TemplateDefinition accounts{"Services/Accounts", [](Node& node) {
                                             node.attach<Accounts>();
                                             node.attach<facebookLoginScript>();
                                             node.attach<LoginServerReadWriteController>();
                                         }};

// ------------------------------------------------------------------ Who is signed in

bool SignInSteps::counts(SignInPlatform platform) {
    // An Apple id that stands in the save counts only where Apple's sign-in is offered; elsewhere
    // its player is not signed in by it.
    return StaticGameVariables::CheckIsLoggedInId(platform) && (platform != Apple || AppleSignInClass::isOffered());
}

// IsLoggedIn is only a copy of what the three platforms say, and has to be refreshed when one of
// them changes.
void SignInSteps::refreshState() { SignInState::IsLoggedIn = counts(Google) || counts(Facebook) || counts(Apple); }

bool SignInSteps::hasOnlySocialNetwork() {
    return !SignInState::IsLoggedIn && !isBlank(SPrefs::GetString(nameOf(Facebook)));
}

void SignInSteps::migrateKeys() {
    // The key is set last and marks that this has been done, so a save goes through it once.
    if (SPrefs::HasKey(DBKeys::IsNewFormat)) return;
    SaveOwner::forget();
    SPrefs::SetInt(DBKeys::IsNewFormat, 1);
}

// ------------------------------------------------------------------ After the platform has said yes

namespace {
// With `unknown` the sign-in fails. With `goesAlong` the save here becomes the account's. The
// other two make room for the account's game; `isInCloud` holds only until the save here is ahead
// of the cloud again.
enum class Fate { unknown, goesAlong, isInCloud, makesRoom };
}

// The account's player comes, whose game the cloud has `there`. The one here goes along if it is their own, or if all
// that its player did was to connect the social network. Another player's has to be in the cloud as a whole before it
// makes room. If its player has deleted it on another device, nobody but them gets what has been played here since, and
// only as long as they have no other.
static Task<Fate> fateOfSave(std::string account, std::string player, Save::Documents there) {
    if (SaveOwner::isOfOtherLogin()) co_return Fate::makesRoom;
    const bool isTheirs = SaveOwner::id() == player || !Cloud::login().empty();
    // If the save is the account's own, its documents have just been read and are used again; only
    // another player's need a second read.
    const auto here = isTheirs ? there : co_await Save::documentsFor(SaveOwner::id());
    if (!here) co_return Fate::unknown;
    if (Save::isOver(*here)) {
        const bool wasTheirs = EmailIDsEntriesInLocal::LoadEmailsEntries().has(account);
        // What was played after the deletion goes along only if all three hold: the account has
        // been used on this device, it has no game in the cloud, and the save here is ahead.
        if (!wasTheirs || Save::isGame(there) || !Save::isAhead()) co_return Fate::makesRoom;
        SaveMerge::noteLife("");
        co_return Fate::goesAlong;
    }
    const bool isGuests = SignInSteps::hasOnlySocialNetwork() && !Save::isGame(*here);
    if (isTheirs || isGuests) co_return Fate::goesAlong;
    // If the upload fails, the answer is `unknown` and not `isInCloud`, so that no save makes room
    // whose last changes are only on this device.
    co_return co_await Save::WriteAllDataToServer() ? Fate::isInCloud : Fate::unknown;
}

Task<bool> SignInSteps::GetUniqueId(SignInPlatform platform, std::string account, std::string address) {
    // Noted before the first wait. Whoever raises the count from here on makes the checks below
    // end this sign-in.
    const int wish = SaveOwner::wishes;
    if (!co_await FirebaseDataSave::InitializeFirebase_UsingTask() || !co_await DataDeletion::carryOut())
        co_return false;
    const auto player =
        co_await FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(std::string(nameOf(platform)), account, address);
    if (!player || wish != SaveOwner::wishes) co_return false;
    // The same account with the same player, as in a silent sign-in at the start: the loop is
    // skipped and no documents are read, so begin() doesn't touch the running save.
    const bool isSignedIn = SPrefs::GetString(nameOf(platform)) == account && SaveOwner::id() == player->id;
    std::optional<Save::Documents> game;  // a guest's save goes along, whatever this is
    Fate fate = Fate::goesAlong;
    // A guest skips the loop, and the fate stays `goesAlong`. For others it repeats until nothing
    // has changed during the waits: if the upload is done but the player has gone on meanwhile,
    // isAhead() is true and the next turn uploads again.
    for (bool isSettled = isSignedIn; !isSettled && !SaveOwner::isGuests();) {
        while (Save::isInLevel()) co_await delay(500);  // whoever plays a level keeps its save until it is over
        game = co_await Save::documentsFor(player->id);
        if (!game || wish != SaveOwner::wishes) co_return false;
        fate = co_await fateOfSave(account, player->id, *game);
        if (fate == Fate::unknown || wish != SaveOwner::wishes) co_return false;
        isSettled = !Save::isInLevel() && !(fate == Fate::isInCloud && Save::isAhead());
    }
    // One step for all that tells whose the save is, and for the save.
    const bool isOther = fate != Fate::goesAlong;
    // Room is made while the save still has its old owner, and signIn() names the new one right
    // after. No wait may come between the two, or other code could run while the save is between
    // owners.
    if (isOther) SaveOwner::makeRoom();
    SaveOwner::signIn(platform, account, *player);
    // Read here for a guest, who has skipped the loop. If this fails, the player is signed in all
    // the same, only without begin().
    if (!game && !isSignedIn) game = co_await Save::documentsFor(player->id);  // also for the gifts it has had
    if (wish != SaveOwner::wishes) co_return false;
    // A level may have begun during the read above. Its save is then left alone, and the sign-in
    // still counts.
    if (game && !Save::isInLevel()) {
        SaveOwner::joinAside(address, *game);
        Save::begin(*game, isOther);
    }
    GameDelegates::RaiseOnUpdateLogInStatus();
    FBProfileStaticClass::RaiseOnUserProfileChange();
    co_return true;
}

// Apple lends nothing.
static void lendProfile(SignInPlatform platform, const Account& account) {
    if (platform == Apple) return;
    CurrentUserDataManager::lendName(GameUtilities::GetPlayerLoginName(account.name));
    // An avatar that the player has chosen, a number above 0, stays. Otherwise it is set to 0, and
    // the photo is marked as chosen only for Facebook.
    if (SPrefs::GetInt(DBKeys::AvtarKey) > 0) return;
    SPrefs::SetBool(DBKeys::IsSelectFBPhoto, platform == Facebook);
    SPrefs::SetInt(DBKeys::AvtarKey, 0);
}

// Empty while nobody is signed in, so that signing in, signing out and changing the player all
// show as a difference in signIn().
static std::string whoIsIn() { return SignInState::IsLoggedIn ? SaveOwner::id() : ""; }

Task<std::optional<Account>> SignInSteps::signIn(SignInPlatform platform) {
    const std::string asker = whoIsIn();
    const SignInAnswer answer = co_await SignIn::in(SignInService(platform));
    const Account account = answer.account;
    // Raised only once the platform has answered. This stops an older GetUniqueId that is still
    // waiting, while the one called below starts from the new number.
    const int wish = ++SaveOwner::wishes;
    // Facebook was asked on behalf of whoever was signed in then. If that has changed while its
    // window was open, the answer is not used.
    const bool joinsAnother = platform == Facebook && asker != whoIsIn();  // who has signed in meanwhile
    if (answer.outcome == ServiceOutcome::success && !joinsAnother) {
        if (platform == Apple)
            SignInOutToastMessage::show(words("Please wait"), SignInOutToastMessage::working);
        else
            showWaiting(true);  // for some seconds; then one may play on
        const bool isIn = co_await GetUniqueId(platform, idOf(platform, account), account.email);
        showWaiting(false);
        auto& toast = SignInOutToastMessage::instance;
        // After a success the toast stays, since the sync shows its own next. If the sign-in
        // failed or the device is offline, no sync begins, and the toast has to be closed here.
        if (platform == Apple && toast && (!isIn || isOffline())) toast->ClosePanel();
        if (isIn) {
            // Written anew with each sign-in, where noteFirstSignIn() only fills a gap.
            SPrefs::SetString(DBKeys::LoggedInDate, std::to_string(GameUtilities::Now().ticks));
            lendProfile(platform, account);
            co_return account;
        }
    }
    // Who has cancelled knows it, and a failure that a newer wish has overtaken is no longer of
    // interest.
    if (answer.outcome != ServiceOutcome::cancelled && wish == SaveOwner::wishes) showToast("Log-In Failed!");
    co_return std::nullopt;
}

Task<> SignInSteps::signOut() {
    if (tellsOffline()) co_return;
    SignInOutToastMessage::show(words("Please wait"), SignInOutToastMessage::working);
    // The upload comes before the sign-out, while the save still has its owner. If it fails, the
    // player is told, and is then signed out nonetheless.
    if (!co_await Save::WriteAllDataToServer()) co_await Save::tellOutcome(false);
    SaveOwner::signOut();
    co_await SignInOutToastMessage::ShowLogOutToast();
}

// Room is made and startsAgain set before the sync begins, so that the sync finds both. The
// platform given here appears only in the log, so Google serves for every case but Apple.
void SignInSteps::beginAnew() {
    SaveOwner::makeRoom(true);
    Save::startsAgain = true;
    DoFullSyncOnSignIn(counts(Apple) ? Apple : Google, Save::UserID());
}

void SignInSteps::syncIfSignedIn(SignInPlatform platform) {
    counts(platform) ? DoFullSyncOnSignIn(platform, SaveOwner::id()) : Save::showNewSave();
}

void SignInSteps::DoFullSyncOnSignIn(SignInPlatform platform, const std::string& uniqueId) {
    // Without a connection or an id there is nothing to sync with, and the save on this device is
    // shown as it is.
    if (isOffline() || isBlank(uniqueId)) return Save::showNewSave();
    DebugClass::DebugNormalMessage("DoFullSyncOnSignIn: " + std::string(nameOf(platform)) + "," + uniqueId);
    SignInOutToastMessage::show(words("Please wait for sometime..."), SignInOutToastMessage::working);
    LoginServerReadWriteController::DoFullSyncReadAllWriteAll();
    UserManager::CreateOrUpdateCurrentUserDetails();
}

void SignInSteps::noteFirstSignIn() {
    if (!SPrefs::HasKey(DBKeys::LoggedInDate))
        SPrefs::SetString(DBKeys::LoggedInDate, std::to_string(GameUtilities::Now().ticks));
}

// It is enough that the key exists, whatever its value. claim() is given the mark instead of it
// being set here. The closure keeps the pointer and not the text, so `key` must be a constant that
// outlives the claim.
void SignInSteps::collectReward(const char* key) {
    if (SPrefs::HasKey(key)) return;
    isGiftNew = claim(*Accounts::instance, {.name = markedBy(key),
                                            .rewards = {{RewardType::InfiniteHeartTime, rewardMinutes}},
                                            .mark = [key] { SPrefs::SetBool(key, true); },
                                            .unseen = true});
}

// True means that the caller should stop. The panel opens only if it exists, but the answer is the
// same without it.
bool SignInSteps::tellsOffline() {
    if (auto& connection = InternetConnection::Instance; connection && isOffline())
        connection->OpenNoInternetConnectionPanel();
    return isOffline();
}

// ------------------------------------------------------------------ Google

Task<> GoogleSignInDemo::GoogleSignWithCallback(std::function<void(bool)> callback) {
    DebugClass::DebugNormalMessage("Calling SignIn");
    showWaiting(true);
    const std::optional<Account> account = co_await SignInSteps::signIn(Google);
    showWaiting(false);
    // An empty picture doesn't overwrite the one that was saved before.
    if (account && !account->picture.empty()) SPrefs::SetString(DBKeys::GoogleProfileUrl, account->picture);
    // The caller hears of the outcome before the sync begins, and hears of a failure, too.
    if (callback) callback(account.has_value());
    if (account) SignInSteps::syncIfSignedIn(Google);
}

// Only for who is signed in, and as long as they are.
static Task<> OnSignInSilently(std::string address) {
    const SignInAnswer answer = co_await SignIn::silently(SignInService::google);
    // Being offline says nothing about the account, so the player stays signed in. Another address
    // means that they have signed out or changed the account while this was waiting.
    if (isOffline() || SPrefs::GetString(nameOf(Google)) != address) co_return;
    // Reached only with a connection and the same account, so here the platform's refusal does end
    // the sign-in.
    if (answer.outcome != ServiceOutcome::success) co_return SaveOwner::signOut();
    // This way doesn't raise `wishes`, so a sign-in by hand that comes meanwhile takes precedence
    // over it.
    if (!co_await SignInSteps::GetUniqueId(Google, answer.account.email, answer.account.email)) co_return;
    Save::showNewSave();
    if (!answer.account.picture.empty()) SPrefs::SetString(DBKeys::GoogleProfileUrl, answer.account.picture);
}

bool GoogleSignInDemo::SilentlySigninIfLastLoggedInAsGoogleUser() {
    if (isOffline() || !SignInSteps::counts(Google)) return false;
    // Not awaited: true tells that the silent sign-in has begun, not that it has succeeded. The
    // address is passed along to be compared with the saved one after the wait.
    OnSignInSilently(SPrefs::GetString(nameOf(Google)));
    return true;
}

// ------------------------------------------------------------------ Apple

bool AppleSignInClass::isOffered() { return Device::system() == Device::System::iphone; }

Task<> AppleSignInClass::SignInWithAppleButtonPressed(std::function<void(bool)> callback) {
    if (SignInSteps::tellsOffline()) co_return;
    const std::optional<Account> account = co_await SignInSteps::signIn(Apple);
    // Saved before the callback and the sync, so that both already find the id.
    if (account) SPrefs::SetString(AppleUserIdKey, account->id);
    if (callback) callback(account.has_value());
    if (account) SignInSteps::syncIfSignedIn(Apple);
}
