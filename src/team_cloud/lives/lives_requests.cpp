/*
 * Carries a given life from the giver's write to the asker's save. addLifeTo puts an entry into a
 * batch that the caller commits, a listener mirrors the player's document into LivesData, and the
 * removal calls delete entries in a transaction that tells whether there were any. takeLife
 * doesn't check the limit, so hasRoomForLife has to be asked before it.
 */
#include "team_cloud/lives/lives_requests.h"

#include "accounts/data_deletion.h"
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

// On false the batch is untouched. True means only that the entry is in the batch, not that it has
// reached the cloud.
bool Lives::addLifeTo(CloudBatch& batch, const std::string& askerId, const std::string& giverId, int64_t time) {
    const std::string path = Paths::GetLBLifeUserData(askerId);
    UserPtr giver = AllUsers::GetUserDetail(giverId);
    if (!APIHandler::isOpen() || !SignInState::IsLoggedIn || !APIHandler::IsLoadedUsersAndTeams()) return false;
    if (path.empty() || !giver || !AllUsers::Users().contains(askerId)) return false;
    // The colon matters: `hear` passes over an entry without one.
    batch.append(path, time ? time : deviceSeconds(), giverId + ":" + giver->DisplayName);
    return true;
}

// An emptied document goes.
static Task<bool> removeEntries(std::string userId, std::function<bool(const std::string& key, int removed)> goes,
                                PaymentMark mark = {}) {
    const std::vector<std::string> paths{Paths::GetLBLifeUserData(userId)};
    if (!APIHandler::isOpen() || paths[0].empty()) co_return false;
    // Shared, because the decision sets it and the coroutine reads it afterwards. Each run of the
    // decision overwrites it, so the last run counts.
    auto any = std::make_shared<bool>();
    Cloud::Decision decide = [=, path = paths[0]](const std::vector<CloudDocument>& documents) {
        const Json entries = documents[0].fields ? *documents[0].fields : Json::object();
        Json removal = Json::object();
        // `goes` is told how many entries are already chosen. With most = 2 and three entries it
        // sees 0, 1 and 2, and refuses the third.
        for (auto entry = entries.begin(); entry != entries.end(); ++entry)
            if (goes(entry.key(), int(removal.size()))) removal[entry.key()] = Cloud::deleteField();
        CloudBatch batch;
        // With nothing to remove the batch stays empty and the payment mark is left out, so no
        // payment is marked for a life that wasn't there.
        if (!(*any = !removal.empty())) return batch;
        // The mark joins the same batch as the removal, so the two are handed over together.
        mark.addTo(removal.size() == entries.size() ? batch.remove(path) : batch.update(path, removal));
        return batch;
    };
    co_return co_await Cloud::transact(paths, decide) && *any;
}

Task<bool> Lives::RemoveLifeRequest(std::string userId, int64_t time, PaymentMark mark) {
    // A key that isn't a whole number gives an empty optional, which equals no time, so such an
    // entry stays.
    return removeEntries(userId, [time](const std::string& key, int) { return wholeNumber(key) == time; }, mark);
}
Task<bool> Lives::RemoveLifeRequests(std::string userId, int most) {
    return removeEntries(userId, [most](auto&, int removed) { return removed < most; });
}

static Task<bool> forgetLives(std::string user) { return Cloud::remove(Paths::GetLBLifeUserData(user)); }
static const DeletedWithPlayer waitingLives{forgetLives};

bool Lives::hasRoomForLife() {
    // The key's presence alone decides here, whatever its value. Below, a count that was never
    // saved is taken as 5.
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
    SPrefs::SetInt(DBKeys::LifeStorage, SPrefs::GetInt(DBKeys::LifeStorage) + 1);
    GameDelegates::onLifeGiven();
}

// ------------------------------------------------------------------ Listening

static CloudListener LifeDoc_Listener;
static std::string LastLoadMailUserID;

static void hear(const CloudRead& read) {
    if (!SignInState::IsLoggedIn) return LifeDoc_Listener.stop();
    // Rebuilt from nothing on each read, so a life that was removed from the document, here or on
    // another device, also leaves the list.
    Lives::LivesData.clear();
    const Json gifts = read.document.fields ? *read.document.fields : Json::object();
    for (auto gift = gifts.begin(); gift != gifts.end(); ++gift) {
        // The key must be a whole number and the text must hold a colon: "1700000000" with
        // "u7:Ann" is kept, "note" with "hello" is not.
        const auto time = wholeNumber(gift.key());
        const std::string giver = read.document.text(gift.key());
        if (time && giver.find(':') != std::string::npos) Lives::LivesData.emplace(*time, giver);
    }
    LifeDocListener::onLivesChanged();
}

void LifeDocListener::ListenLivesMails(const std::string& userId) {
    const std::string path = Paths::GetLBLifeUserData(userId);
    if (!APIHandler::isOpen() || !SignInState::IsLoggedIn || path.empty()) return;
    // Asking again for the same player keeps the running listener and its list. For another player
    // the list is emptied first, so the previous player's lives don't show until the first answer.
    if (LifeDoc_Listener && LastLoadMailUserID == userId) return;
    Lives::LivesData.clear();
    LastLoadMailUserID = userId;
    LifeDoc_Listener = Cloud::listen(path, hear);
}
