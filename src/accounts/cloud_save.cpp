#include "accounts/cloud_save.h"

#include "accounts/data_deletion.h"
#include "accounts/prompts.h"
#include "accounts/save_merge.h"
#include "accounts/sign_in_toast.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "shell/launch/scene_loader.h"

using Controller = LoginServerReadWriteController;

static constexpr const char *GlobalData = "GlobalData", *TruckDoc_ = "TruckDoc_", *LogInDevice = "LogInDevice",
                            *LogInDevice_Id = "LogInDevice_Id";

static std::string documentsOf(const std::string& user) { return "SaveUserDataRoot/" + user + "/Data"; }
static std::string pathOf(const std::string& document) { return documentsOf(Controller::UserID()) + "/" + document; }

// Whose cloud save this run has seen to hold nothing that a write from here would lose.
static std::string caughtUpWith;

std::string Controller::UserID() { return SPrefs::GetString(DBKeys::Login_UserID); }

static bool mayAsk() { return !isOffline() && !isBlank(Controller::UserID()) && !DataDeletion::isPending(); }
static bool savesNow() { return SignInState::IsLoggedIn && !isOffline(); }

// ------------------------------------------------------------------ Reading

// What is read for one player is never merged for another, and a running level's save is left alone.
static bool mergeFor(const std::string& user, const std::vector<CloudDocument>& documents) {
    if (user != Controller::UserID() || Scenes::current() == "Gameplay") return false;
    for (const CloudDocument& document : documents)
        if (document.fields) SaveMerge::merge(*document.fields);
    if (auto& records = GameDataSave::instance) records->LoadData();
    return true;
}

Task<bool> Controller::ReadAllDataFromServer() {
    if (!mayAsk() || !co_await InitializeFirebase_UsingTask()) co_return false;
    std::string user = UserID();
    auto documents = co_await Cloud::find({documentsOf(user)});  // by id: the highest level is known before the records
    if (!documents || !mergeFor(user, *documents)) co_return false;
    caughtUpWith = user;
    co_return true;
}

Task<bool> Controller::ReadGlobalDataFromServer() {
    if (!mayAsk()) co_return false;
    std::string user = UserID();
    CloudRead read = co_await Cloud::get(pathOf(GlobalData));
    co_return read.outcome != CloudRead::failed&& mergeFor(user, {read.document});
}

// ------------------------------------------------------------------ Writing

static Task<bool> writeWithBalances(CloudBatch batch) {
    auto balances = SaveMerge::balancesNow();
    std::string user = Controller::UserID();
    bool written = co_await Cloud::commit(std::move(batch));
    if (user == Controller::UserID()) SaveMerge::balancesSent(balances, written);
    DebugClass::DebugNormalMessage(user + " WriteGlobalDataToServer " + (written ? "Sucessfully!" : "failed"));
    co_return written;
}

Task<bool> Controller::WriteAllDataToServer() {
    if (!mayAsk()) co_return false;
    CloudBatch batch;
    for (int restaurant = 1; restaurant <= SPrefs::GetInt(DBKeys::LastTruckUnlocked); ++restaurant)
        batch.merge(pathOf(TruckDoc_ + std::to_string(restaurant)), SaveMerge::restaurantFields(restaurant));
    co_return co_await writeWithBalances(batch.set(pathOf(GlobalData), SaveMerge::AddDataIntoGlobalDataDict()));
}

// For a run whose sync didn't get through. If another device has come further, its save stays until the next sync.
static Task<> catchUp() {
    static bool running = false;
    if (std::exchange(running, true)) co_return;
    std::string user = Controller::UserID();
    CloudRead read = co_await Cloud::get(pathOf(GlobalData));
    running = false;
    if (read.outcome == CloudRead::failed || user != Controller::UserID()) co_return;
    if (read.document.number(DBKeys::LastHighestLevelUnlocked) > highestLevel()) co_return;
    caughtUpWith = user;
    Controller::WriteAllDataToServer();
}

void Controller::WriteGlobalDataToServer() {
    if (!mayAsk()) return;
    if (caughtUpWith != UserID())
        catchUp();
    else
        writeWithBalances(CloudBatch().merge(pathOf(GlobalData), SaveMerge::AddDataIntoGlobalDataDict()));
}

void Controller::WriteSingleTruckDataToServer(int restaurant) {
    if (mayAsk() && caughtUpWith == UserID())
        Cloud::merge(pathOf(TruckDoc_ + std::to_string(restaurant)), SaveMerge::restaurantFields(restaurant));
}

void Controller::LevelComplete_WriteToServerCall() {
    if (!savesNow()) return;
    WriteGlobalDataToServer();
    if (auto& play = AlwaysAliveScript::instance) WriteSingleTruckDataToServer(play->CurrentTruckIndex());
}

static std::string balancesAtOpening;

void Controller::InitPanelOpenBalance() {
    if (savesNow()) balancesAtOpening = SaveMerge::panelSnapshot();
}

void Controller::InitPanelCloseBalance(std::string_view panel, bool force) {
    if (!savesNow() || (!force && SaveMerge::panelSnapshot() == balancesAtOpening)) return;
    if (panel == "UpgradeContinueButtonPress")
        UpgradeScreen_WriteToServerCall();
    else
        WriteGlobalDataToServer();
}

Task<bool> Controller::DeleteMyDataCall(std::string user) {
    caughtUpWith.clear();
    auto documents = co_await Cloud::find({documentsOf(user)});
    if (!documents) co_return false;
    CloudBatch batch;
    for (const CloudDocument& document : *documents) batch.remove(documentsOf(user) + "/" + document.id);
    co_return co_await Cloud::commit(batch);
}

// ------------------------------------------------------------------ Syncs

static Task<> tellOutcome(bool synced) {
    using Toast = SignInOutToastMessage;
    co_await delay(100);
    if (synced)
        co_await Toast::showFor(words("Sync Success...!"), Toast::done, .8f);
    else
        co_await Toast::showFor(words("The cloud isn't answering. Your progress is safe on this device."),
                                Toast::failed, 2);
}

static void restartIfOnMap() {
    if (Sceneloader::instance && Scenes::current() == "LevelScene") Sceneloader::instance->LoadFirstScene();
}

Task<> Controller::DoFullSyncReadAllWriteAll() {
    bool merged = co_await ReadAllDataFromServer();
    co_await tellOutcome(merged && co_await WriteAllDataToServer());
    if (!merged) co_return;
    if (auto& popup = SaveProgressPopupController::instance) popup->ClosePopup();
    restartIfOnMap();
}

Task<> Controller::DoFullSyncWriteAll(std::function<void(bool)> completed) {
    bool synced = co_await ReadAllDataFromServer() && co_await WriteAllDataToServer();
    co_await tellOutcome(synced);
    if (completed) completed(synced);
}

Task<> Controller::DoFullSyncOnSignIn(SignInPlatform platform, std::string platformId) {
    if (isOffline() || platformId.empty()) co_return;
    SignInOutToastMessage::show(words("Please wait for sometime..."), SignInOutToastMessage::working);
    if (co_await SignInSteps::GetUniqueId(platform, platformId))
        SignInSteps::DoFullSyncOnSignIn(platform, UserID());
    else
        tellOutcome(false);
}

// Behind the loading screen, without a word. From a slow server the answer may find the player on the map.
static Task<> syncAtLaunch() {
    int level = highestLevel();
    if (!co_await Controller::ReadAllDataFromServer()) co_return;
    if (highestLevel() != level) restartIfOnMap();
    if (co_await Controller::WriteAllDataToServer())
        DebugClass::DebugMessageWithColor("DoFullSyncWriteAll Completed", "yellow");
}

void Controller::OnFirebaseInitlized() {
    DataDeletion::settle();
    if (Scenes::current() == "LevelScene" || Scenes::current() == "Gameplay") return LevelComplete_WriteToServerCall();
    DebugClass::DebugNormalMessage("Firebase Initlized");
    if (StaticGameVariables::CheckIsLoggedInId(SignInPlatform::Google) ||
        StaticGameVariables::CheckIsLoggedInId(SignInPlatform::Apple))
        syncAtLaunch();
}

void Controller::onStart() { cloudStarted_ = GameDelegates::onFirebaseInitialized.add(OnFirebaseInitlized); }
void Controller::onDestroy() { GameDelegates::onFirebaseInitialized.remove(cloudStarted_); }

// ------------------------------------------------------------------ Which device holds the account

static std::string LastCheckUserID;  // this device was found to hold it

Task<bool> Controller::WriteDeviceIDOnServer(std::string user) {
    if (isBlank(user) || isOffline()) co_return false;
    LastCheckUserID = user;
    Json device = {{LogInDevice_Id, Device::id()}};
    co_return co_await Cloud::set(documentsOf(user) + "/" + LogInDevice, device);
}

Task<bool> Controller::CheckMultipleLogin(std::string user) {
    if (isBlank(user) || user == LastCheckUserID) co_return false;
    CloudRead read = co_await Cloud::get(documentsOf(user) + "/" + LogInDevice);
    if (read.outcome == CloudRead::failed) co_return false;
    std::string holder = read.document.text(LogInDevice_Id);
    if (holder.empty()) WriteDeviceIDOnServer(user);
    bool another = !holder.empty() && holder != Device::id();
    LastCheckUserID = another ? "" : user;
    co_return another;
}

Task<> Controller::WriteDeviceId_And_DoFullSyncOnSignIn(SignInPlatform platform, std::string platformId) {
    co_await DoFullSyncOnSignIn(platform, platformId);
    if (SignInSteps::counts(platform)) WriteDeviceIDOnServer(UserID());
}
