#include "accounts/sign_in.h"

#include "accounts/cloud_save.h"
#include "accounts/data_deletion.h"
#include "accounts/save_merge.h"
#include "accounts/saved_keys.h"
#include "accounts/sign_in_toast.h"
#include "accounts/social_network.h"
#include "accounts/unique_id.h"
#include "accounts/wrong_days.h"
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
#include "team_cloud/users/user_manager.h"

using Save = LoginServerReadWriteController;
using enum SignInPlatform;

// An id means nothing in another cloud than the one that gave it.
static constexpr const char* cloudOfIdKey = "CloudOfUserID";
static constexpr const char* loginOfSaveKey = "LoginOfSave";  // on a server; it outlasts the id

static void showWaiting(bool shown) {
    if (auto& waiting = CommonLoadingObject::Instance) waiting->SetLoading(shown);
}

// "Level 12, 3h ago": none when nobody plays with that account, or only this device's own player.
static Task<std::optional<std::string>> whoseGame(SignInService service, Account account) {
    if (service == SignInService::social && SignInState::IsLoggedIn) co_return std::nullopt;  // it leads nowhere else
    constexpr SignInPlatform platforms[] = {Google, Apple, Facebook};
    const std::string key = service == SignInService::google ? account.email : account.id;
    const CloudQuery query =
        CloudQuery{FirebaseUniqueIDManager::mappings}.contains(std::string(nameOf(platforms[int(service)])), key);
    const auto found = co_await Cloud::find(query);
    if (!found || found->empty() || found->front().id == Save::UserID()) co_return std::nullopt;
    const UserManager::Read read = co_await UserManager::readUser(found->front().id);
    if (!read.user) co_return "";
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
        SaveMerge::mendAmounts();
        mendDays();
        SignInSteps::migrateKeys();
        if (SPrefs::GetString(cloudOfIdKey, Cloud::name()) != Cloud::name()) SignInSteps::signOutEverywhere();
        SignInSteps::refreshState();
        GoogleSignInDemo::SilentlySigninIfLastLoggedInAsGoogleUser();
    }
};

}  // namespace

static const TemplateDefinition accounts{"Services/Accounts", [](Node& node) {
                                             node.attach<Accounts>();
                                             node.attach<facebookLoginScript>();
                                             node.attach<LoginServerReadWriteController>();
                                         }};

// ------------------------------------------------------------------ Who is signed in

bool SignInSteps::counts(SignInPlatform platform) {
    return StaticGameVariables::CheckIsLoggedInId(platform) && (platform != Apple || AppleSignInClass::isOffered());
}

void SignInSteps::refreshState() { SignInState::IsLoggedIn = counts(Google) || counts(Facebook) || counts(Apple); }

bool SignInSteps::hasOnlySocialNetwork() {
    return !SignInState::IsLoggedIn && !isBlank(SPrefs::GetString(nameOf(Facebook)));
}

void SignInSteps::SetSignIn(SignInPlatform platform, bool signedIn) {
    if (!signedIn) {
        SPrefs::DeleteKey(nameOf(platform));
        if (platform != Google) SPrefs::DeleteKey(DBKeys::FBProfilePicURL);
        if (platform != Facebook) SPrefs::DeleteKey(DBKeys::GoogleProfileUrl);
    } else if (platform != Facebook) {  // which only adds to another account
        for (SignInPlatform other : {Google, Apple, Facebook})
            if (other != platform) SPrefs::DeleteKey(nameOf(other));
    }
    refreshState();
    GameDelegates::RaiseOnUpdateLogInStatus();
}

void SignInSteps::migrateKeys() {
    if (SPrefs::HasKey(DBKeys::IsNewFormat)) return;
    for (const char* key : {DBKeys::Login_UserID, "Google", "Facebook", CurrentUser::teamKey}) SPrefs::DeleteKey(key);
    SPrefs::SetInt(DBKeys::IsNewFormat, 1);
}

void SignInSteps::signOutEverywhere() {
    for (auto service : {SignInService::google, SignInService::apple, SignInService::social}) SignIn::out(service);
    for (const char* key : {DBKeys::UserUniqueIDForDataSave, DBKeys::Login_UserID, CurrentUser::teamKey, cloudOfIdKey})
        SPrefs::DeleteKey(key);
    SetSignIn(Guest, true);
}

Task<> SignInSteps::signOut(std::function<void()> leave) {
    SignInOutToastMessage::show(words("Please wait"), SignInOutToastMessage::working);
    if (!co_await Save::WriteAllDataToServer()) co_await Save::tellOutcome(false);
    leave();
    co_await SignInOutToastMessage::ShowLogOutToast();
}

// ------------------------------------------------------------------ After the platform has said yes

// The save belongs to the last account that was signed in here, which gets what the cloud doesn't have yet; on a
// server, where no login can write for another, that waits here. Another account begins with the save that it has in
// the cloud. After somebody has deleted their data, the save is nobody's until it is played.
static Task<bool> makeRoomFor(std::string user) {
    const std::string login = SPrefs::GetString(loginOfSaveKey);
    const bool isNobodys = login.empty() && SPrefs::GetInt(DBKeys::LastHighestLevelPlayed) == 0;
    const bool isOthers = isNobodys ? SaveMerge::isAside(Cloud::login())
                                    : !login.empty() && !Cloud::login().empty() && login != Cloud::login();
    const bool isGuests = isBlank(Save::UserID()) || SignInSteps::hasOnlySocialNetwork();
    if (!isOthers && (isGuests || Save::UserID() == user)) co_return true;
    std::optional<Save::Documents> documents;
    do {  // whoever plays a level keeps its save until it is over
        while (Save::isInLevel()) co_await delay(500);
        if (!isOthers && !co_await Save::WriteAllDataToServer()) co_return false;
        if (!(documents = co_await Save::documentsFor(user))) co_return false;
    } while (Save::isInLevel());
    if (isOthers && !isNobodys) SaveMerge::putAside(login);
    DataDeletion::emptySave(SavedKey::ofDevice());
    if (isOthers) {
        SaveMerge::takeUp(Cloud::login());
        SPrefs::SetString(loginOfSaveKey, Cloud::login());
    }
    SPrefs::SetString(DBKeys::Login_UserID, user);
    SaveMerge::noteNewPlayer();
    Save::startsAgain = true;
    Save::begin(*documents);
    co_return true;
}

Task<bool> SignInSteps::GetUniqueId(SignInPlatform platform, std::string platformId) {
    migrateKeys();
    bool known =
        co_await FirebaseDataSave::InitializeFirebase_UsingTask() && co_await DataDeletion::settle() &&
        co_await FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(std::string(nameOf(platform)), platformId);
    if (!known) co_return false;
    const std::string id = SPrefs::GetString(DBKeys::UserUniqueIDForDataSave);
    const bool isTheSame = SPrefs::GetString(nameOf(platform)) == platformId;  // whatever the saved id says
    if (!isTheSame && !co_await makeRoomFor(id)) {
        SPrefs::DeleteKey(DBKeys::UserUniqueIDForDataSave);
        co_return false;
    }
    SPrefs::SetString(nameOf(platform), platformId);
    SPrefs::SetString(DBKeys::Login_UserID, id);
    SaveMerge::noteNewPlayer();
    SPrefs::SetString(cloudOfIdKey, Cloud::name());
    if (!Cloud::login().empty()) SPrefs::SetString(loginOfSaveKey, Cloud::login());
    if (!isTheSame) co_await Save::ReadAllDataFromServer();  // it knows which gifts this account has had
    SetSignIn(platform, true);
    FBProfileStaticClass::RaiseOnUserProfileChange();
    co_return true;
}

void SignInSteps::beginAnew() {
    std::vector<std::string> kept = SavedKey::ofDevice();
    for (const char* key : {"Google", "Apple", "Facebook", AppleSignInClass::AppleUserIdKey, DBKeys::Login_UserID,
                            DBKeys::Login_UserName})
        kept.emplace_back(key);
    DataDeletion::emptySave(kept);
    SaveMerge::noteNewPlayer();
    Save::startsAgain = true;
    DoFullSyncOnSignIn(counts(Apple) ? Apple : Google, Save::UserID());
}

void SignInSteps::CheckMultipleLogin(SignInPlatform platform, const std::string& userId, bool isFullSync) {
    if (isOffline() || isBlank(userId) || !counts(platform)) return Save::showNewSave();
    if (isFullSync)
        DoFullSyncOnSignIn(platform, userId);
    else
        UserManager::CreateOrUpdateCurrentUserDetails();
}

void SignInSteps::DoFullSyncOnSignIn(SignInPlatform platform, const std::string& uniqueId) {
    if (isOffline() || isBlank(uniqueId)) return Save::showNewSave();
    DebugClass::DebugNormalMessage("DoFullSyncOnSignIn: " + std::string(nameOf(platform)) + "," + uniqueId);
    SignInOutToastMessage::show(words("Please wait for sometime..."), SignInOutToastMessage::working);
    SPrefs::SetString(DBKeys::Login_UserID, uniqueId);
    LoginServerReadWriteController::DoFullSyncReadAllWriteAll();
    UserManager::CreateOrUpdateCurrentUserDetails();
}

void SignInSteps::noteFirstSignIn() {
    if (!SPrefs::HasKey(DBKeys::LoggedInDate))
        SPrefs::SetString(DBKeys::LoggedInDate, std::to_string(GameUtilities::Now().ticks));
}

void SignInSteps::collectReward(const char* key) {
    if (SPrefs::HasKey(key)) return;
    isGiftNew = claim(*Accounts::instance, {.name = key,
                                            .rewards = {{RewardType::InfiniteHeartTime, rewardMinutes}},
                                            .mark = [key] { SPrefs::SetBool(key, true); },
                                            .unseen = true});
}

bool SignInSteps::tellsOffline() {
    if (auto& connection = InternetConnection::Instance; connection && isOffline())
        connection->OpenNoInternetConnectionPanel();
    return isOffline();
}

// ------------------------------------------------------------------ Google

// The account is known by its e-mail address.
static Task<bool> OnAuthenticationFinished(SignInAnswer answer, bool silent) {
    if (answer.outcome != ServiceOutcome::success) {
        bool cancelled = answer.outcome == ServiceOutcome::cancelled;
        DebugClass::DebugNormalMessage(cancelled ? "Canceled" : "Got Error: " + answer.problem);
        SignInSteps::SetSignIn(Google, false);
        co_return false;
    }
    if (!co_await SignInSteps::GetUniqueId(Google, answer.account.email)) co_return false;
    SPrefs::SetString(DBKeys::LoggedInDate, std::to_string(GameUtilities::Now().ticks));
    if (!silent || !SPrefs::HasKey(DBKeys::Login_UserName))  // a name of the player's own choice outlasts a launch
        SPrefs::SetString(DBKeys::Login_UserName, GameUtilities::GetPlayerLoginName(answer.account.name));
    if (!answer.account.picture.empty()) SPrefs::SetString(DBKeys::GoogleProfileUrl, answer.account.picture);
    if (silent) co_return true;
    SPrefs::SetBool(DBKeys::IsSelectFBPhoto, false);
    SPrefs::SetInt(DBKeys::AvtarKey, 0);
    co_return true;
}

static void finishSignIn(SignInPlatform platform, bool signedIn, const SignInAnswer& answer,
                         const std::function<void(bool)>& callback) {
    showWaiting(false);
    if (callback) callback(signedIn);
    if (signedIn)
        SignInSteps::CheckMultipleLogin(platform, Save::UserID(), true);
    else if (answer.outcome != ServiceOutcome::cancelled)
        showToast("Log-In Failed!");
}

Task<> GoogleSignInDemo::GoogleSignWithCallback(std::function<void(bool)> callback) {
    DebugClass::DebugNormalMessage("Calling SignIn");
    showWaiting(true);
    SignInAnswer answer = co_await SignIn::in(SignInService::google);
    showWaiting(true);
    finishSignIn(Google, co_await OnAuthenticationFinished(answer, false), answer, callback);
}

static Task<> OnSignInSilently() {
    SignInAnswer answer = co_await SignIn::silently(SignInService::google);
    if (SignInSteps::counts(Google) && !isOffline()) co_await OnAuthenticationFinished(answer, true);
}

bool GoogleSignInDemo::SilentlySigninIfLastLoggedInAsGoogleUser() {
    if (isOffline() || !SignInSteps::counts(Google)) return false;
    OnSignInSilently();
    return true;
}

void GoogleSignInDemo::SignOutFromGoogle() {
    if (isOffline()) return;
    SignInSteps::SetSignIn(Google, false);
    SignIn::out(SignInService::google);
    if (auto& network = facebookLoginScript::instance) network->LogOut();
    SPrefs::DeleteKey(DBKeys::UserUniqueIDForDataSave);  // the next sign-in looks it up again
}

// ------------------------------------------------------------------ Apple

bool AppleSignInClass::isOffered() { return Device::system() == Device::System::iphone; }

Task<> AppleSignInClass::SignInWithAppleButtonPressed(std::function<void(bool)> callback) {
    if (SignInSteps::tellsOffline()) co_return;
    SignInAnswer answer = co_await SignIn::in(SignInService::apple);
    bool signedIn = answer.outcome == ServiceOutcome::success;
    if (signedIn) {
        SPrefs::SetString(AppleUserIdKey, answer.account.id);
        SignInOutToastMessage::show(words("Please wait"), SignInOutToastMessage::working);
        signedIn = co_await SignInSteps::GetUniqueId(Apple, answer.account.id);
        if (auto& toast = SignInOutToastMessage::instance; toast && (!signedIn || isOffline())) toast->ClosePanel();
    }
    finishSignIn(Apple, signedIn, answer, callback);
}

void AppleSignInClass::ShowLogOutToast() {
    if (SignInSteps::tellsOffline()) return;
    SignInSteps::signOut([] {
        SignInSteps::SetSignIn(Apple, false);
        SPrefs::DeleteKey(DBKeys::UserUniqueIDForDataSave);  // somebody else may be the next to sign in
    });
}
