#include "accounts/cloud_save.h"

#include <set>

#include "accounts/cloud_payments.h"
#include "accounts/data_deletion.h"
#include "accounts/prompts.h"
#include "accounts/save_merge.h"
#include "accounts/sign_in.h"
#include "accounts/sign_in_toast.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/state/sign_in_state.h"
#include "core/state/under_way.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "platform/ui/input.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_pipeline.h"

using Controller = LoginServerReadWriteController;

static constexpr const char *GlobalData = "GlobalData", *TruckDoc_ = "TruckDoc_", *LogInDevice = "LogInDevice",
                            *LogInDevice_Id = "LogInDevice_Id";

static std::string documentsOf(const std::string& user) { return "SaveUserDataRoot/" + user + "/Data"; }

std::string Controller::UserID() { return SPrefs::GetString(DBKeys::Login_UserID); }
std::string Controller::pathOf(const std::string& document) { return documentsOf(UserID()) + "/" + document; }

static bool mayAsk() { return !isOffline() && !isBlank(Controller::UserID()) && !DataDeletion::isPending(); }
static bool savesNow() { return SignInState::IsLoggedIn && !isOffline(); }

static bool cloudAnswers = true;
bool Controller::isAnswering() { return cloudAnswers && !isOffline(); }

// Who has deleted their data on another device doesn't get it back from this one. The save stays here, as a guest's.
static bool isDeletedElsewhere(bool isThere) {
    if (isThere || !SaveMerge::settles(DBKeys::LastHighestLevelUnlocked)) return false;
    SaveMerge::forgetCloud();
    SignInSteps::signOutEverywhere();
    SignInOutToastMessage::showFor(words("Data Deleted...!"), SignInOutToastMessage::done, 2);
    return true;
}

// ------------------------------------------------------------------ Reading

static bool isInLevel() { return Scenes::current() == "Gameplay"; }  // its save is left alone

// The map shows what it has read when it opened. After a merge of more than balances it waits to be built anew.
static bool isMapOld = false;
static double lastChange = 0;  // when somebody touched this device, or such a merge came
static int builtAlone = 0;     // maps since somebody touched this device
static const Listening mapOpened = Scenes::loaded().add([](const std::string&) { isMapOld = false; });

static void merge(const Json& document) {
    if (!SaveMerge::merge(document)) return;
    isMapOld = Scenes::current() == "LevelScene";
    lastChange = realTime();
}

// What is read for one player is never merged for another.
static bool mergeFor(const std::string& user, const std::vector<CloudDocument>& documents) {
    if (user != Controller::UserID() || isInLevel()) return false;
    for (const CloudDocument& document : documents)
        if (document.fields) merge(*document.fields);
    if (auto& records = GameDataSave::instance) records->LoadData();
    return true;
}

Task<bool> Controller::ReadAllDataFromServer() {
    if (!mayAsk() || !co_await InitializeFirebase_UsingTask()) co_return false;
    std::string user = UserID();
    auto documents = co_await Cloud::find({documentsOf(user)});  // by id: the highest level is known before the records
    cloudAnswers = documents.has_value();
    co_return documents && !(user == UserID() && isDeletedElsewhere(!documents->empty())) && mergeFor(user, *documents);
}

// ------------------------------------------------------------------ Writing

// Writes what this device and the cloud make together, as one step that no other device can come between. The save here
// stays as it is: what another device has changed is taken over when the player is not in the middle of something.
static Task<bool> write(std::set<int> restaurants) {
    if (!mayAsk() || !(cloudAnswers = co_await CloudPayment::settleOpen())) co_return false;
    if (!mayAsk()) co_return false;  // somebody may have left meanwhile
    restaurants.merge(GameDataSave::changed);
    GameDataSave::changed.clear();
    const std::string user = Controller::UserID();
    const std::vector<int> numbers(restaurants.begin(), restaurants.end());
    std::vector<std::string> paths{Controller::pathOf(GlobalData)};
    for (int restaurant : numbers) paths.push_back(Controller::pathOf(TruckDoc_ + std::to_string(restaurant)));
    std::string mark;
    Cloud::Decision decide = [&](const std::vector<CloudDocument>& documents) {
        CloudBatch batch;
        mark.clear();
        if (user != Controller::UserID() || isDeletedElsewhere(bool(documents[0].fields))) return batch;
        auto fieldsOf = [&](size_t i) { return documents[i].fields ? *documents[i].fields : Json::object(); };
        for (size_t i = 1; i < paths.size(); ++i)
            if (Json both = SaveMerge::restaurantWith(numbers[i - 1], fieldsOf(i)); both != fieldsOf(i))
                batch.set(paths[i], both);
        Json balances = SaveMerge::balancesWith(fieldsOf(0));
        if (balances == fieldsOf(0)) {
            SaveMerge::noteAgreed();
            return batch;
        }
        mark = SaveMerge::noteSending(balances);
        SPrefs::Save();  // before the write can hold
        return batch.set(paths[0], balances);
    };
    const bool held = cloudAnswers = co_await Cloud::transact(paths, decide);
    DebugClass::DebugNormalMessage(user + " WriteGlobalDataToServer " + (held ? "Sucessfully!" : "failed"));
    if (user != Controller::UserID()) co_return false;
    if (held)
        SaveMerge::noteHeld(mark);
    else
        GameDataSave::changed.merge(restaurants);
    co_return held;
}

// One write after another: one that is overtaken by the next couldn't be told from a lost one. Whatever is asked for
// before the next begins goes with it.
namespace {
std::set<int> due;
std::optional<Task<bool>> newest;
bool newestWaits = false;
}  // namespace

static Task<bool> writeAfter(std::optional<Task<bool>> last) {
    try {
        if (last && !last->done()) co_await *last;
    } catch (const std::exception& failure) { logError(std::string("writing the save: ") + failure.what()); }
    newestWaits = false;
    co_return co_await write(std::exchange(due, {}));
}

static Task<bool> exchange(std::set<int> restaurants) {
    due.merge(restaurants);
    if (!std::exchange(newestWaits, true)) newest = writeAfter(newest);
    return *newest;
}

Task<bool> Controller::WriteAllDataToServer() {
    std::set<int> restaurants;
    for (int restaurant = 1; restaurant <= SPrefs::GetInt(DBKeys::LastTruckUnlocked); ++restaurant)
        restaurants.insert(restaurant);
    return exchange(std::move(restaurants));
}

Task<bool> Controller::WriteGlobalDataToServer() { return exchange({}); }

void Controller::LevelComplete_WriteToServerCall() {
    if (savesNow()) exchange({});
}

Task<bool> Controller::DeleteMyDataCall(std::string user) {
    auto documents = co_await Cloud::find({documentsOf(user)});
    if (!documents) co_return false;
    CloudBatch batch;
    for (const CloudDocument& document : *documents) batch.remove(documentsOf(user) + "/" + document.id);
    co_return co_await Cloud::commit(batch);
}

static void restartIfOnMap() {
    if (Sceneloader::instance && Scenes::current() == "LevelScene") Sceneloader::instance->makeMapAnew();
}

// ------------------------------------------------------------------ Keeping in step

void Controller::listen() {
    const std::string path = savesNow() && mayAsk() ? pathOf(GlobalData) : "";
    if (path == listensTo_ && (path.empty() || otherDevices_)) return;
    listensTo_ = path;
    heard_ = nullptr;
    otherDevices_.stop();
    if (!path.empty())
        otherDevices_ = Cloud::listen(path, [this](const CloudRead& read) {
            heard_ = read.document.fields;
            if (read.outcome == CloudRead::missing) ReadAllDataFromServer();  // which tells whether it is old news
        });
}

// Nobody is in the middle of something on the map, and the player isn't busy on another device. What lies over the map
// may be read for a while.
static bool isAtRest(int timesLonger = 1) {
    constexpr double restingTime = 10, readingTime = 60;
    static Vec2 finger;
    if (Input::down() || std::exchange(finger, Input::at()) != finger || UnderWay::film || UnderWay::lesson) {
        lastChange = realTime();
        builtAlone = 0;
    }
    const auto& popups = OpenPopupContainer::instance;
    const double rest = popups && popups->IsActiveAnyPopup() ? readingTime : restingTime;
    return realTime() > lastChange + timesLonger * rest;
}

// A level that another device has opened comes to a map at rest, all else at once.
static bool mayCatchUp(const Json& balances) {
    const bool isFurther = balances.value(DBKeys::LastHighestLevelUnlocked, 0) > highestLevel();
    return !isInLevel() && !(isFurther && Scenes::current() == "LevelScene" && !isAtRest());
}

// What another device has had isn't had here, too, also while the map waits for its rest. The restaurants follow then.
void Controller::hearBeforeClaim() {
    if (!savesNow() || isInLevel() || !heard_ || SaveMerge::isKnown(*heard_)) return;
    merge(*heard_);
    isHalfMerged_ = true;
}

Routine Controller::keepInStep() {
    while (true) {
        co_await realSeconds(cloudAnswers ? 2 : 10);
        listen();
        if (!savesNow()) continue;
        if (SaveMerge::isNews() || !GameDataSave::changed.empty() || CloudPayment::anyToSettle()) {
            Task<bool> written = exchange({});
            co_await until([&written] { return written.done(); });
        } else if (heard_ && (isHalfMerged_ || !SaveMerge::isKnown(*heard_)) && mayCatchUp(*heard_)) {
            const int level = highestLevel();
            isHalfMerged_ = false;
            auto heard = std::exchange(heard_, nullptr);
            Task<bool> merged = ReadAllDataFromServer();
            co_await until([&merged] { return merged.done(); });
            if (!merged.result())
                heard_ = heard_ ? heard_ : heard;
            else
                highestLevel() == level ? RewardSpriteController::UpdateValues() : restartIfOnMap();
        } else if (isMapOld && isAtRest(1 << std::min(builtAlone, 10))) {
            ++builtAlone;  // two idle devices don't go on answering each other
            restartIfOnMap();
        }
    }
}

// ------------------------------------------------------------------ Syncs

Task<> Controller::tellOutcome(bool synced) {
    using Toast = SignInOutToastMessage;
    co_await delay(100);
    if (synced && std::exchange(SignInSteps::isGiftNew, false)) {
        Toast::show(words("Sync Success...!"), Toast::done);
        co_await delay(1000);
        const std::string minutes = std::to_string(SignInSteps::rewardMinutes);
        co_await Toast::showFor(withValues(words("Your gift: {0} minutes of unlimited lives!"), {minutes}), Toast::done,
                                2.5f);
    } else if (synced) {
        co_await Toast::showFor(words("Sync Success...!"), Toast::done, .8f);
    } else {
        co_await Toast::showFor(words("The cloud isn't answering. Your progress is safe on this device."),
                                Toast::failed, 2);
    }
}

Task<> Controller::DoFullSyncReadAllWriteAll() {
    bool merged = co_await ReadAllDataFromServer();
    co_await tellOutcome(merged && co_await WriteAllDataToServer());
    if (auto& popup = SaveProgressPopupController::instance; merged && popup) popup->ClosePopup();
    if (std::exchange(startsAgain, false) && Sceneloader::instance)
        Sceneloader::instance->makeMapAnew();
    else if (merged)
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
    claimed_ = Claim::asked.add([this] { hearBeforeClaim(); });
    run(keepInStep());
}
void Controller::onDestroy() {
    GameDelegates::onFirebaseInitialized.remove(cloudStarted_);
    Claim::asked.remove(claimed_);
}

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
