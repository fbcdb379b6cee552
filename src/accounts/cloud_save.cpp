#include "accounts/cloud_save.h"

#include <numeric>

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
    co_return true;
}

Task<bool> Controller::ReadGlobalDataFromServer() {
    if (!mayAsk()) co_return false;
    std::string user = UserID();
    CloudRead read = co_await Cloud::get(pathOf(GlobalData));
    co_return read.outcome != CloudRead::failed&& mergeFor(user, {read.document});
}

// ------------------------------------------------------------------ Writing

// A running level's values are left alone, and so are the map and the main screen under the player's finger: what has
// been won elsewhere comes with the next sync. Waiting does no harm, for the cloud has what was sent.
static Task<bool> takeOver(Json balances) {
    const std::string& scene = Scenes::current();
    const bool isFurther = balances.value(DBKeys::LastHighestLevelUnlocked, 0) > highestLevel();
    if (scene == "Gameplay" || (isFurther && (scene == "LevelScene" || scene == "MainScene"))) co_return true;
    if (isFurther) co_return co_await Controller::ReadAllDataFromServer();  // the records come with it
    SaveMerge::merge(balances);
    co_return true;
}

static bool cloudAnswers = true;

// Writes what this device and the cloud make together, as one step that no other device can come between.
static Task<bool> exchange(std::vector<int> restaurants) {
    static bool busy = false;  // a write that is overtaken by the next couldn't be told from a lost one
    while (busy) co_await delay(50);
    if (!mayAsk()) co_return false;
    busy = true;
    const std::string user = Controller::UserID();
    std::vector<std::string> paths{pathOf(GlobalData)};
    for (int restaurant : restaurants) paths.push_back(pathOf(TruckDoc_ + std::to_string(restaurant)));
    Json balances;
    std::string mark;
    Cloud::Decision decide = [&](const std::vector<CloudDocument>& documents) {
        CloudBatch batch;
        mark.clear();
        if (user != Controller::UserID()) return batch;
        auto fieldsOf = [&](size_t i) { return documents[i].fields ? *documents[i].fields : Json::object(); };
        for (size_t i = 1; i < paths.size(); ++i)
            if (Json both = SaveMerge::restaurantWith(restaurants[i - 1], fieldsOf(i)); both != fieldsOf(i))
                batch.set(paths[i], both);
        balances = SaveMerge::balancesWith(fieldsOf(0));
        if (balances == fieldsOf(0)) return batch;
        mark = SaveMerge::noteSending(balances);
        SPrefs::Save();  // before the write can hold
        return batch.set(paths[0], balances);
    };
    const bool held = cloudAnswers = co_await Cloud::transact(paths, decide);
    busy = false;
    DebugClass::DebugNormalMessage(user + " WriteGlobalDataToServer " + (held ? "Sucessfully!" : "failed"));
    if (!held || user != Controller::UserID()) co_return false;
    SaveMerge::noteHeld(mark);
    co_return co_await takeOver(std::move(balances));
}

Task<bool> Controller::WriteAllDataToServer() {
    std::vector<int> restaurants(size_t(std::max(0, SPrefs::GetInt(DBKeys::LastTruckUnlocked))));
    std::iota(restaurants.begin(), restaurants.end(), 1);
    co_return co_await exchange(std::move(restaurants));
}

void Controller::WriteGlobalDataToServer() { exchange({}); }

void Controller::LevelComplete_WriteToServerCall() {
    auto& play = AlwaysAliveScript::instance;
    if (savesNow()) exchange(play ? std::vector{play->CurrentTruckIndex()} : std::vector<int>());
}

void Controller::InitPanelCloseBalance(std::string_view panel, bool force) {
    if (!savesNow() || (!force && !SaveMerge::isNews())) return;
    panel == "UpgradeContinueButtonPress" ? UpgradeScreen_WriteToServerCall() : WriteGlobalDataToServer();
}

// What is spent, claimed or bought goes out soon, whatever the player does next.
Routine Controller::sendNews() {
    while (true) {
        co_await realSeconds(cloudAnswers ? 2 : 20);
        if (savesNow() && SaveMerge::isNews()) WriteGlobalDataToServer();
    }
}

Task<bool> Controller::DeleteMyDataCall(std::string user) {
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
    while (!co_await Controller::ReadAllDataFromServer()) {
        co_await delay(5000);
        if (!SignInState::IsLoggedIn || Scenes::current() != "MainScene") co_return;
    }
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

void Controller::onStart() {
    cloudStarted_ = GameDelegates::onFirebaseInitialized.add(OnFirebaseInitlized);
    run(sendNews());
}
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

static const Listening paid =
    GameDelegates::onRewardsPaid.add([] { Controller::InitPanelCloseBalance("RedChestGifter", true); });
