#include "team_cloud/lives/lives_requests.h"

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/sign_in_state.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "shell/notices/toast.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/users/all_users.h"

using Lives = LifeReqSendGetFunctionality;

bool Lives::addLifeTo(CloudBatch& batch, const std::string& askerId, const std::string& giverId, int64_t time) {
    const std::string path = Paths::GetLBLifeUserData(askerId);
    UserPtr giver = AllUsers::GetUserDetail(giverId);
    if (!APIHandler::isOpen() || !SignInState::IsLoggedIn || !APIHandler::IsLoadedUsersAndTeams()) return false;
    if (path.empty() || !giver || !AllUsers::Users().contains(askerId)) return false;
    batch.merge(path, Json::object({{std::to_string(time ? time : unixNow()), giverId + ":" + giver->DisplayName}}));
    return true;
}

Task<bool> Lives::AddLifeRequest(const std::string& askerId, const std::string& giverId, int64_t time) {
    CloudBatch batch;
    return addLifeTo(batch, askerId, giverId, time) ? Cloud::commit(batch) : notWritten();
}

// An emptied document goes.
static Task<bool> removeEntries(const std::string& userId,
                                std::function<bool(const std::string& key, int removed)> goes) {
    const std::string path = Paths::GetLBLifeUserData(userId);
    if (!APIHandler::isOpen() || path.empty()) return notWritten();
    return Cloud::transact({path}, [=](const std::vector<CloudDocument>& documents) {
        const Json entries = documents[0].fields ? *documents[0].fields : Json::object();
        Json removal = Json::object();
        for (auto entry = entries.begin(); entry != entries.end(); ++entry)
            if (goes(entry.key(), int(removal.size()))) removal[entry.key()] = Cloud::deleteField();
        if (removal.empty()) return CloudBatch();
        return removal.size() == entries.size() ? CloudBatch().remove(path) : CloudBatch().update(path, removal);
    });
}

Task<bool> Lives::RemoveLifeRequest(std::string userId, int64_t time) {
    return removeEntries(userId, [time](const std::string& key, int) { return wholeNumber(key) == time; });
}
Task<bool> Lives::RemoveLifeRequests(std::string userId, int most) {
    return removeEntries(userId, [most](auto&, int removed) { return removed < most; });
}
Task<bool> Lives::DeleteLifeRequestOf(const std::string& userId) {
    return removeEntries(userId, [](auto&, int) { return true; });
}

bool Lives::hasRoomForLife() {
    if (SPrefs::HasKey(DBKeys::UnlimitedPlayTime))
        showToast("You Have Unlimited Life");
    else if (SPrefs::GetInt(DBKeys::LifeStorage, 5) >= StaticGameVariables::currentMaxHeartStorage())
        showToast("Your Life is already Full");
    else
        return true;
    return false;
}

void Lives::takeLife() {
    showToast("Congratulations, You have got 1 more life");
    const int now = SPrefs::GetInt(DBKeys::LifeStorage) + 1;
    if (now > StaticGameVariables::currentMaxHeartStorage()) return;  // one has come back by itself meanwhile
    SPrefs::SetInt(DBKeys::LifeStorage, now);
    GameDelegates::onLifeGiven();
}

// ------------------------------------------------------------------ Listening

static CloudListener LifeDoc_Listener;
static std::string LastLoadMailUserID;

static void hear(const CloudRead& read) {
    if (!SignInState::IsLoggedIn) return LifeDoc_Listener.stop();
    if (read.outcome != CloudRead::found) return;
    for (auto field = read.document.fields->begin(); field != read.document.fields->end(); ++field) {
        const auto time = wholeNumber(field.key());
        const std::string gift = read.document.text(field.key());
        const auto giver = piecesOf(gift, ":");
        if (time && giver.size() >= 2 && Lives::LivesData.emplace(*time, gift).second)
            LifeDocListener::lifeArrived(*time, giver[0], giver[1]);
    }
}

void LifeDocListener::ListenLivesMails(const std::string& userId) {
    const std::string path = Paths::GetLBLifeUserData(userId);
    if (!APIHandler::isOpen() || !SignInState::IsLoggedIn || path.empty()) return;
    if (LifeDoc_Listener && LastLoadMailUserID == userId) return;
    Lives::LivesData.clear();
    LastLoadMailUserID = userId;
    LifeDoc_Listener = Cloud::listen(path, hear);
}
