#include "accounts/cloud_save.h"

#include <set>

#include "accounts/cloud_payments.h"
#include "accounts/data_deletion.h"
#include "accounts/prompts.h"
#include "accounts/runs.h"
#include "accounts/save_merge.h"
#include "accounts/save_owner.h"
#include "accounts/sign_in.h"
#include "accounts/sign_in_toast.h"
#include "accounts/unique_id.h"
#include "core/save/level_keys.h"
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
#include "platform/ui/input.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/documents/paths.h"

using Controller = LoginServerReadWriteController;

static constexpr const char *GlobalData = "GlobalData", *LedgerDoc = "Ledger", *TruckDoc_ = "TruckDoc_",
                            *Beginning = "Beginning", *Began = "Began", *Ended = "Ended";

static std::string documentsOf(const std::string& user) { return "SaveUserDataRoot/" + user + "/Data"; }

std::string Controller::UserID() { return SaveOwner::id(); }
std::string Controller::pathOf(const std::string& document) { return documentsOf(UserID()) + "/" + document; }

static bool mayAsk() { return !isOffline() && !isBlank(Controller::UserID()) && !DataDeletion::isPending(); }
static bool savesNow() {
    return SignInState::IsLoggedIn && !isOffline() && FirebaseCommonInitilizer::IsFirebaseInitialized;
}

static bool cloudAnswers = true;
bool Controller::isAnswering() { return cloudAnswers && !isOffline(); }

// ------------------------------------------------------------------ Reading

bool Controller::isInLevel() {
    auto& loader = Sceneloader::instance;
    return Scenes::current() == "Gameplay" || (loader && loader->CurrentScene == Sceneloader::GameplayScene);
}

static const Listening merged = SaveMerge::tookOver.add([] {
    KeysOfActiveTruck::LoadKeysData();
    RewardSpriteController::UpdateValues();
    rewardsChanged();
});

static void merge(const Controller::Documents& documents) {
    auto fieldsOf = [&](const char* id) {
        const auto found = documents.find(id);
        return found != documents.end() && found->second ? *found->second : Json::object();
    };
    Input::lookAgain();
    const Json beginning = fieldsOf(Beginning);  // none in a cloud that has lost the game, which goes on there
    if (!beginning.empty()) SaveMerge::noteLife(beginning.value(Began, ""));
    bool isMore = false;
    if (documents.contains(LedgerDoc) || documents.contains(GlobalData))
        guarded("merging the save", [&] { isMore = SaveMerge::hear(fieldsOf(LedgerDoc), fieldsOf(GlobalData)); });
    for (auto& [id, fields] : documents)
        if (fields && id.starts_with(TruckDoc_)) isMore |= SaveMerge::mergeRestaurants(*fields);
    if (!isMore) return;
    if (Scenes::current() == "MainScene") Runs::goOn();  // what the last run waited for may have been seen elsewhere
    if (auto& records = GameDataSave::instance) records->LoadData();
    if (!Controller::startsAgain) changedElsewhere();  // with another player's save this map shows nothing more
}

std::string Controller::beginningOf(const std::string& user) { return documentsOf(user) + "/" + Beginning; }
Json Controller::beginningWith(const std::string& mark) { return {{Began, mark}}; }
bool Controller::hasEnded(const std::shared_ptr<const Json>& beginning) {
    return beginning && beginning->contains(Ended);
}

bool Controller::isGame(const Documents& documents) { return documents.contains(GlobalData); }

// A cloud that has no beginning was restored from a backup, or is an older game's.
static bool isOver(const std::shared_ptr<const Json>& beginning) {
    return Controller::hasEnded(beginning) ||
           (beginning && SaveMerge::isOfOtherLife(CloudDocument{"", beginning}.text(Began)));
}
bool Controller::isOver(const Documents& documents) {
    const auto beginning = documents.find(Beginning);
    return beginning != documents.end() && ::isOver(beginning->second);
}

// Who has deleted their data on another device doesn't get it back from this one, which signs them out. Under the same
// login they may have begun anew since, and this device does so, too.
static bool isDeletedElsewhere(const std::shared_ptr<const Json>& beginning) {
    if (!isOver(beginning)) return false;
    if (!SignInState::IsLoggedIn) return true;  // nobody is here to be told
    if (!Controller::hasEnded(beginning)) {
        if (!Controller::isInLevel()) SignInSteps::beginAnew();
        return true;
    }
    SaveOwner::signOut();
    SignInOutToastMessage::showFor(words("Data Deleted...!"), SignInOutToastMessage::done, 2);
    return true;
}

static Controller::Documents byId(const std::vector<CloudDocument>& found) {
    Controller::Documents documents;
    for (const CloudDocument& document : found) documents[document.id] = document.fields;
    return documents;
}

Task<std::optional<Controller::Documents>> Controller::documentsFor(std::string user) {
    const auto found = co_await Cloud::find({documentsOf(user)});
    co_return found ? std::optional(byId(*found)) : std::nullopt;
}

Task<bool> Controller::ReadAllDataFromServer() {
    if (!mayAsk() || !co_await InitializeFirebase_UsingTask()) co_return false;
    const std::string user = UserID();
    const auto found = co_await Cloud::find({documentsOf(user)});
    cloudAnswers = found.has_value();
    if (!found || user != UserID()) co_return false;  // what is read for one player is never merged for another
    Documents documents = byId(*found);
    if (isDeletedElsewhere(documents[Beginning]) || isInLevel()) co_return false;
    merge(documents);
    co_return true;
}

static std::string begunWith;  // whose
void Controller::begin(const Documents& documents, bool isOther) {
    if (isOther) startsAgain = true;
    merge(documents);
    begunWith = UserID();
}

// ------------------------------------------------------------------ Writing

// Writes what this device and the cloud make together, as one step that no other device can come between. The save here
// stays as it is: what another device has changed is taken over when the player is not in the middle of something.
static Task<bool> write(std::set<int> restaurants) {
    if (!mayAsk() || !co_await Controller::InitializeFirebase_UsingTask()) co_return false;
    if (!(cloudAnswers = co_await CloudPayment::settleOpen())) co_return false;
    if (!mayAsk()) co_return false;  // somebody may have left meanwhile
    restaurants.merge(GameDataSave::changed);
    GameDataSave::changed.clear();
    const std::string user = Controller::UserID();
    const std::vector<int> numbers(restaurants.begin(), restaurants.end());
    std::vector<std::string> paths{Controller::beginningOf(user), Controller::pathOf(LedgerDoc),
                                   Controller::pathOf(GlobalData)};
    const size_t others = paths.size();
    for (int restaurant : numbers) paths.push_back(Controller::pathOf(TruckDoc_ + std::to_string(restaurant)));
    bool isOver = false;
    Cloud::Decision decide = [&](const std::vector<CloudDocument>& documents) {
        CloudBatch batch;
        if (user != Controller::UserID() || (isOver = isDeletedElsewhere(documents[0].fields))) return batch;
        auto fieldsOf = [&](size_t i) { return documents[i].fields ? *documents[i].fields : Json::object(); };
        if (!documents[0].fields) batch.set(paths[0], Controller::beginningWith(SaveMerge::life(newMark())));
        for (size_t i = others; i < paths.size(); ++i)
            if (Json both = SaveMerge::restaurantWith(numbers[i - others], fieldsOf(i)); both != fieldsOf(i))
                batch.set(paths[i], both);
        Json ledger = fieldsOf(1), balances = fieldsOf(2);
        if (!SaveMerge::putInto(ledger, balances)) return batch;
        SPrefs::Save();  // before the write can hold
        return batch.set(paths[1], ledger).set(paths[2], balances);
    };
    const bool held = cloudAnswers = co_await Cloud::transact(paths, decide);
    DebugClass::DebugNormalMessage(user + " WriteGlobalDataToServer " + (held ? "Sucessfully!" : "failed"));
    if (user != Controller::UserID()) co_return false;
    if (held)
        SaveMerge::noteTold();
    else
        GameDataSave::changed.merge(restaurants);
    co_return held && !isOver;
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

static Task<bool> writeSoon(std::set<int> restaurants) {
    due.merge(restaurants);
    if (!std::exchange(newestWaits, true)) newest = writeAfter(newest);
    return *newest;
}

Task<bool> Controller::WriteAllDataToServer() {
    std::set<int> restaurants;
    for (int restaurant = 1; restaurant <= newestRestaurant(); ++restaurant) restaurants.insert(restaurant);
    return writeSoon(std::move(restaurants));
}

Task<bool> Controller::WriteGlobalDataToServer() { return writeSoon({}); }

void Controller::LevelComplete_WriteToServerCall() {
    if (savesNow()) writeSoon({});
}

bool Controller::isAhead() {
    return SaveMerge::noteNews() || !GameDataSave::changed.empty() || CloudPayment::anyToSettle();
}

// In one step: who signs in with the account until then finds all as it was, and hears of the end like every other
// device of the player. What one of them wrote a moment before goes with the second round.
Task<bool> Controller::DeleteMyDataCall(std::string user) {
    for (;;) {
        const auto found = co_await Cloud::find({documentsOf(user)});
        if (!found) co_return false;
        Documents documents = byId(*found);
        const bool isEnd = !hasEnded(documents[Beginning]);
        documents.erase(Beginning);
        if (!isEnd && documents.empty()) co_return true;
        CloudBatch batch;
        for (auto& [id, fields] : documents) batch.remove(documentsOf(user) + "/" + id);
        if (isEnd)
            batch.set(beginningOf(user), {{Ended, true}})
                .remove(FirebaseUniqueIDManager::mappings + ("/" + user))
                .remove(Paths::GetLBUserData(user));
        if (!co_await Cloud::commit(batch)) co_return false;
    }
}

// ------------------------------------------------------------------ Keeping in step

static bool hasHeard = false;  // since the network is there
bool Controller::isInStep() { return hasHeard && !isAhead(); }

static std::string placeToHear() { return savesNow() && mayAsk() ? documentsOf(Controller::UserID()) : ""; }

void Controller::listen() {
    const std::string place = placeToHear();
    if (place == listensTo_ && (place.empty() || otherDevices_)) return;
    listensTo_ = place;
    heard_.clear();
    hasHeard = false;
    otherDevices_.stop();
    if (!place.empty())
        otherDevices_ = Cloud::listen({place}, [this](const std::vector<CloudChange>& changes) { hear(changes); });
}

void Controller::hear(const std::vector<CloudChange>& changes) {
    for (const CloudChange& change : changes)
        if (change.kind != CloudChange::removed) heard_[change.document.id] = change.document.fields;
    catchUp();
}

// Whoever taps something on the map asks the save, which knows at once what other devices have done.
void Controller::catchUp() {
    if (heard_.empty() || listensTo_ != placeToHear() || isInLevel()) return;
    const Documents documents = std::exchange(heard_, {});
    const auto beginning = documents.find(Beginning);
    if (beginning != documents.end() && isDeletedElsewhere(beginning->second)) return;
    merge(documents);
    hasHeard = true;
}

// By the time a finger is lifted from a claim or a price, this device has heard whether another one was faster.
void Controller::onFrame() {
    if (Input::pressedNow()) listen();  // the network may have come back just now
    otherDevices_.hurry(Input::down() && !isInLevel());
    wasTapped_ |= Input::releasedNow();
}

// What a tap on the map has changed is told at once, all else every two seconds. In a level each dish counts for
// something, which can wait until the level is won.
Routine Controller::keepInStep() {
    while (true) {
        const double last = realTime();
        co_await until([&] {
            cloudAnswers |= isOffline();  // asked at once when the network is back
            const bool isCooking = isInLevel() && GameDataSave::changed.empty();
            const double rest = !cloudAnswers || DataDeletion::isPending() ? 10 : isCooking ? 30 : 2;
            return realTime() >= last + rest || (wasTapped_ && cloudAnswers && !isInLevel());
        });
        co_await nextFrame();
        wasTapped_ = false;
        listen();
        DataDeletion::carryOut();        // who asked for it may never sign in again
        const bool hasNews = isAhead();  // notes a guest's, too
        if (!hasNews || !savesNow()) continue;
        Task<bool> written = writeSoon({});
        co_await until([&written] { return written.done(); });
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
        co_await Toast::showFor(words("Sync Success...!"), Toast::done, 1.3f);
    } else {
        co_await Toast::showFor(words("The cloud isn't answering. Your progress is safe on this device."),
                                Toast::failed, 2);
    }
}

void Controller::showNewSave() {
    begunWith.clear();
    if (std::exchange(startsAgain, false) && Sceneloader::instance) Sceneloader::instance->makeMapAnew();
}

Task<> Controller::DoFullSyncReadAllWriteAll() {
    const bool begun = std::exchange(begunWith, "") == UserID(), merged = begun || co_await ReadAllDataFromServer();
    co_await tellOutcome((begun && startsAgain) || (merged && co_await WriteAllDataToServer()));
    if (auto& popup = SaveProgressPopupController::instance; merged && popup) popup->ClosePopup();
    if (startsAgain)
        showNewSave();
    else if (merged && Scenes::current() == "LevelScene")
        Sceneloader::instance->makeMapAnew();
}

Task<> Controller::DoFullSyncWriteAll(std::function<void(bool)> completed) {
    bool synced = co_await ReadAllDataFromServer() && co_await WriteAllDataToServer();
    co_await tellOutcome(synced);
    if (completed) completed(synced);
}

// Behind the loading screen, without a word.
static Task<> syncAtLaunch() {
    while (!co_await Controller::ReadAllDataFromServer()) {
        co_await delay(5000);
        if (!SignInState::IsLoggedIn || Scenes::current() != "MainScene") co_return;
    }
    if (co_await Controller::WriteAllDataToServer())
        DebugClass::DebugMessageWithColor("DoFullSyncWriteAll Completed", "yellow");
}

void Controller::OnFirebaseInitlized() {
    DataDeletion::carryOut();
    if (Scenes::current() == "LevelScene" || Scenes::current() == "Gameplay") return LevelComplete_WriteToServerCall();
    DebugClass::DebugNormalMessage("Firebase Initlized");
    if (StaticGameVariables::CheckIsLoggedInId(SignInPlatform::Google) ||
        StaticGameVariables::CheckIsLoggedInId(SignInPlatform::Apple))
        syncAtLaunch();
}

void Controller::onStart() {
    listening_.add(GameDelegates::onFirebaseInitialized, OnFirebaseInitlized);
    listening_.add(Scenes::loaded(), [this](const std::string&) { catchUp(); });
    run(keepInStep());
}
