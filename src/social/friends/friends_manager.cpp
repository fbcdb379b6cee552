/*
 * Follows the signed-in player's friends, requests and friendships in the cloud and carries out
 * the changes to them. One listener on the player's own document fills userGameFriendsData; the
 * friendship ids in it decide which friendship documents are listened to, and these fill
 * myGameFriendshipsData. The methods that write leave both copies alone: they hand a decision to a
 * transaction, which works on the stored records, and the outcome comes back through the
 * listeners. The questions in between read the copies only, so until the first read has come they
 * answer as if there were no friends.
 */
#include "social/friends/friends_manager.h"

#include "accounts/data_deletion.h"
#include "core/services/notifications.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/sign_in_state.h"
#include "platform/json.h"
#include "shell/notices/toast.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using Manager = GameFriendsManager;
using Names = Manager::DataStructure;

static const TemplateDefinition manager{"Social/Friends", [](Node& node) { node.attach<Manager>(); }};

// Lives are asked for among friends and within a team.
static std::optional<DateTime> somebodyMayAsk() {
    // A manager that doesn't exist counts as having no friends, and then being in a team is
    // enough. The empty answer means that there is nobody to ask.
    const bool hasFriends = Manager::Instance && !Manager::Instance->userGameFriendsData.gameFriends.empty();
    if (!hasFriends && !TeamManager::IsJoinedTheTeam()) return {};
    return GameUtilities::Now();
}
static const ReminderPromise friendsInNeed{LocalNotificationID::After_Day30_Life_Request, somebodyMayAsk};

// The id is joined on unchecked: "abc" gives UserGameFriendDataBase/abc. Ids out of stored text
// therefore go through Cloud::isId before they are used here.
static std::string friendsOf(const std::string& user) { return Names::UserGameFriendDataBase + ("/" + user); }
static std::string friendship(const std::string& id) { return Names::UserGameFriendshipDataBase + ("/" + id); }
// The whole record is one text field, so writing it replaces all of it. A change must start from
// the record read in the same transaction, or it would undo what others wrote.
static Json fieldsOf(const GameFriendshipData& it) {
    return Json::object({{Names::DocumentGameFriendShipData, it.toText()}});
}

void tellWhenDone(Task<bool> asked, std::string done) {
    const Task<bool> change = LoaderController::during(std::move(asked));
    // The callback holds its own copy of the task, because the result is read only after this
    // function has returned. False gets the failure message both when the cloud failed and when
    // the change was refused.
    change.then([change, done] {
        change.result() ? showToastAsItIs(done) : showToast("Something Went Wrong! Please Try Again Later!");
    });
}

// ------------------------------------------------------------------ Following

void Manager::onWake() {
    // An open request in either direction counts as well as a friendship. The function holds this
    // manager, so onDestroy has to empty it.
    TeamScreens::isPlaymate = [this](const std::string& user) {
        return IsUserFriend(user) || IsAlreadyRequestSent(user) || IsUserRequested(user);
    };
    // These may come in any order and more than once; initialising returns early when the player
    // is already followed.
    for (Signal<>* changed :
         {&GameDelegates::onUpdateLogInStatus, &GameDelegates::onUserDataParsed, &GameDelegates::onUserDataChaged})
        changes_.add(*changed, [this] { InitializeGameFriendsManagerData(); });
    // When the friends are already read, initialising does nothing more, so the players' details
    // are asked for here. Before that, takeFriends does it.
    changes_.add(GameDelegates::onUpdateLeaderBoardUsers, [this] {
        InitializeGameFriendsManagerData();
        if (isInitialized) LoadUserGameFriendsIfNotLoaded();
    });
}

void Manager::onDestroy() {
    // The hook and the callbacks of the listeners all carry this manager's address, so they must
    // not outlast it.
    TeamScreens::isPlaymate = {};
    gameFriendRequestsListner.stop();
    gameFriendListeners.clear();
}

void Manager::InitializeGameFriendsManagerData() {
    const std::string me = SignInState::IsLoggedIn ? CurrentUser::User().ID : "";
    // Clearing comes before the next check because it resets both flags; with those of the
    // previous player still set, the new one would never be followed. Signing out makes the id
    // empty, which differs from that of a followed player and so clears too.
    if (me != UserID) ClearManagerData();
    if (isInitializing || isInitialized || !Cloud::isId(me) || !Paths::IsFirebaseInitialized()) return;
    UserID = me;
    // Set before listening: takeFriends puts the flag back to false, and an answer during the call
    // to listen would otherwise be overwritten.
    isInitializing = true;
    gameFriendRequestsListner = Cloud::listen(friendsOf(me), [this](const CloudRead& read) { takeFriends(read); });
}

void Manager::ClearManagerData() {
    const bool held = std::exchange(isInitialized, false);
    isInitializing = false;
    UserID.clear();
    userGameFriendsData = {};
    gameFriendRequestsListner.stop();
    // With the friends emptied above, every friendship counts as over, so this drops all their
    // listeners and records. It has to come after that line.
    OnListenGameFriendShipData();
    if (held) onGameFriendsDataChanged();
}

void Manager::takeFriends(const CloudRead& read) {
    // A failed read leaves the last data and the flags as they were. A missing document goes on,
    // so that a player without a record also ends up initialised.
    if (read.outcome == CloudRead::failed) return;
    userGameFriendsData = UserGameFriendsData::fromText(read.document.text(Names::DocumentGameFriendsData));
    // This tidies the copy only. The stored record is tidied when changeBoth next writes it.
    userGameFriendsData.dropRequestsOfFriends();
    isInitializing = false;
    isInitialized = true;
    OnListenGameFriendShipData();
    LoadUserGameFriendsIfNotLoaded();
}

void Manager::LoadUserGameFriendsIfNotLoaded() {
    std::vector<std::string> users;
    for (auto& request : userGameFriendsData.gameFriendRequests)
        users.insert(users.end(), {request.sentFromUser, request.sentToUser});
    for (auto& mate : userGameFriendsData.gameFriends) users.push_back(mate.userID);
    // Screens are told only after the details are loaded, since they look the players up in
    // AllUsers. The manager may be gone by then, hence the check.
    LoadTeamUsersFromFirebase::LoadUsersData(users).then([manager = Ref(this)] {
        if (manager) onGameFriendsDataChanged();
    });
}

void Manager::OnListenGameFriendShipData() {
    auto isOver = [this](const std::string& id) {
        return !userGameFriendsData.DoesGameFriendExistWithFriendShipId(id);
    };
    // Only the differences are touched. If the friendships were A and B and are now B and C, the
    // listener of A goes, that of B stays as it is and C gets a new one.
    std::erase_if(gameFriendListeners, [&](auto& listener) { return isOver(listener.first); });
    for (const GameFriend& mate : userGameFriendsData.gameFriends)
        if (const std::string& id = mate.friendshipUniqueID; Cloud::isId(id) && !gameFriendListeners.contains(id))
            gameFriendListeners[id] =
                Cloud::listen(friendship(id), [this, id](const CloudRead& read) { takeFriendship(id, read); });
    // Records go together with their listeners, and the signal is sent once however many went.
    if (std::erase_if(myGameFriendshipsData, [&](auto& held) { return isOver(held.friendshipUniqueID); }))
        onGameFriendshipDataRemoved();
}

void Manager::takeFriendship(const std::string& id, const CloudRead& read) {
    auto record = GameFriendshipData::fromText(read.document.text(Names::DocumentGameFriendShipData));
    // A readable record replaces the held one and a missing document removes it. Anything else,
    // such as a failed read or text that can't be parsed, keeps what is held.
    if (!record && read.outcome != CloudRead::missing) return;
    const bool held = std::erase_if(myGameFriendshipsData, [&](auto& it) { return it.friendshipUniqueID == id; });
    if (record) {
        // The id is taken from the path listened to, because the searches and the clean-up compare
        // it with the ids in the friends list.
        record->friendshipUniqueID = id;
        // The record was erased and is added again at the end, so pointers from the
        // GetGameFriendshipData methods don't survive an update.
        myGameFriendshipsData.push_back(*record);
        onGameFriendshipDataChanged();
    } else if (held) {
        onGameFriendshipDataRemoved();
    }
}

void Manager::hurry(const std::string& id, bool hurried) {
    if (auto found = gameFriendListeners.find(id); found != gameFriendListeners.end()) found->second.hurry(hurried);
}

// ------------------------------------------------------------------ Questions

int Manager::GetRequestToRespondCount() const {
    // Senders whose details aren't loaded are counted too, so this can be more than askingUsers
    // returns.
    return int(std::ranges::count(userGameFriendsData.gameFriendRequests, UserID, &GameFriendRequest::sentToUser));
}

// Requests that the player sent are passed over, since their sender is the player. Somebody who
// appears in several requests is listed once, at the first.
std::vector<UserPtr> Manager::askingUsers() const {
    std::vector<UserPtr> users;
    for (auto& request : userGameFriendsData.gameFriendRequests)
        if (UserPtr sender = AllUsers::GetUserDetail(request.sentFromUser);
            sender && sender->ID != UserID && !std::ranges::count(users, sender))
            users.push_back(sender);
    return users;
}

const GameFriendshipData* Manager::GetGameFriendshipDataWithUser(const std::string& user) const {
    auto found = std::ranges::find_if(myGameFriendshipsData, [&](auto& it) { return it.joins(UserID, user); });
    return found == myGameFriendshipsData.end() ? nullptr : &*found;
}

const GameFriendshipData* Manager::GetGameFriendshipDataWithFriendShipId(const std::string& id) const {
    auto found = std::ranges::find(myGameFriendshipsData, id, &GameFriendshipData::friendshipUniqueID);
    return found == myGameFriendshipsData.end() ? nullptr : &*found;
}

int Manager::newMessagesFrom(const std::string& user) const {
    const GameFriendshipData* shared = GetGameFriendshipDataWithUser(user);
    // Zero also stands for a friendship whose record hasn't arrived yet.
    return shared ? shared->GetNewMessagesCount(UserID) : 0;
}

// ------------------------------------------------------------------ Requests and playmates

// `change` gets the stored records of both players, and answers as a FriendshipChange does.
template <class Change>
static Task<bool> changeBoth(std::string me, std::string other, Change change) {
    // With the same id twice, both halves would be written to one document and the second would
    // replace the first.
    if (!Cloud::isId(me) || !Cloud::isId(other) || me == other) co_return false;
    const std::vector<std::string> paths{friendsOf(me), friendsOf(other)};
    // Two answers are needed: transact tells whether the transaction went through, this flag
    // whether `change` agreed. Each run of the decision sets it anew, so the last run counts.
    auto changed = std::make_shared<bool>();
    Cloud::Decision decide = [=](const std::vector<CloudDocument>& documents) {
        auto mine = UserGameFriendsData::fromText(documents[0].text(Names::DocumentGameFriendsData));
        auto theirs = UserGameFriendsData::fromText(documents[1].text(Names::DocumentGameFriendsData));
        mine.dropRequestsOfFriends();
        CloudBatch batch;
        // On a refusal an empty batch is returned, which also discards whatever `change` had
        // already put into its own.
        if (!(*changed = change(mine, theirs, batch))) return CloudBatch();
        return batch.merge(paths[0], {{Names::DocumentGameFriendsData, mine.toText()}})
            .merge(paths[1], {{Names::DocumentGameFriendsData, theirs.toText()}});
    };
    if (!co_await Cloud::transact(paths, decide)) co_return false;
    co_return *changed;
}

static void joinBoth(const std::string& me, const std::string& user, UserGameFriendsData& mine,
                     UserGameFriendsData& theirs, CloudBatch& batch) {
    // Already friends: a repeated agreement must not make a second friendship document.
    if (mine.DoesGameFriendExist(user)) return;
    const GameFriendshipData made{GameFriendshipData::newId(), {user, me}, deviceSeconds()};
    for (UserGameFriendsData* each : {&mine, &theirs}) {
        each->RemoveGameFriendRequest({user, me});
        each->RemoveGameFriendRequest({me, user});
    }
    // The other list may still name the player under an earlier friendship even though the
    // player's own doesn't. Without this the player would stand in it twice.
    theirs.RemoveGameFriend(me);
    mine.gameFriends.push_back({user, made.friendshipUniqueID});
    theirs.gameFriends.push_back({me, made.friendshipUniqueID});
    // Stored in the same batch as both lists, so neither list names a friendship that wasn't
    // written.
    batch.set(friendship(made.friendshipUniqueID), fieldsOf(made));
}

// Who has been asked answers that. But two may ask each other before either has heard of it: then both have agreed.
Task<bool> Manager::SendFriendRequest(const std::string& user) {
    if (IsUserRequested(user)) return notWritten();
    const GameFriendRequest request{UserID, user, deviceSeconds()}, reverse{user, UserID};
    return changeBoth(UserID, user, [=](UserGameFriendsData& mine, UserGameFriendsData& theirs, CloudBatch& batch) {
        // The stored record is asked again, as the copy checked above may lag behind. If A's
        // request to B is stored first, B's request to A finds it here and the two are joined
        // instead of a second request being kept.
        if (mine.DoesGameFriendRequestExist(reverse) || mine.DoesGameFriendExist(user)) {
            joinBoth(request.sentFromUser, user, mine, theirs, batch);
            return true;
        }
        // Checked for each record separately, so asking again adds nothing and the first request
        // keeps its time.
        for (UserGameFriendsData* each : {&mine, &theirs})
            if (!each->DoesGameFriendRequestExist(request)) each->gameFriendRequests.push_back(request);
        return true;
    });
}

// Only the request from `sender` to the player goes; one in the other direction stays. It is also
// true when there was no such request.
Task<bool> Manager::DeleteGameFriendRequest(const std::string& sender) {
    return changeBoth(UserID, sender,
                      [request = GameFriendRequest{sender, UserID}](auto& mine, auto& theirs, CloudBatch&) {
                          mine.RemoveGameFriendRequest(request);
                          theirs.RemoveGameFriendRequest(request);
                          return true;
                      });
}

Task<bool> Manager::befriend(const std::string& user, bool onRequest) {
    // The player's id is copied now, because the decision runs later, when somebody else may be
    // signed in.
    return changeBoth(
        UserID, user, [=, me = UserID](UserGameFriendsData& mine, UserGameFriendsData& theirs, CloudBatch& batch) {
            // An acceptance needs the request to be still stored. If it has been withdrawn,
            // nothing is written and the answer is false, unless the two are friends already.
            const bool agreed =
                !onRequest || mine.DoesGameFriendExist(user) || mine.DoesGameFriendRequestExist({user, me});
            if (agreed) joinBoth(me, user, mine, theirs, batch);
            return agreed;
        });
}

static Task<bool> part(std::string me, std::string user, std::string friendshipId) {
    return changeBoth(me, user, [=](UserGameFriendsData& mine, UserGameFriendsData& theirs, CloudBatch& batch) {
        for (UserGameFriendsData* each : {&mine, &theirs}) {
            each->RemoveGameFriendRequest({user, me});
            each->RemoveGameFriendRequest({me, user});
        }
        mine.RemoveGameFriend(user);
        theirs.RemoveGameFriend(me);
        // Without an id the two lists are still parted, and just the document is left alone.
        if (!friendshipId.empty()) batch.remove(friendship(friendshipId));
        return true;
    });
}

// The friendship's document is taken from those that the player has read: an entry may name one that isn't theirs.
Task<bool> Manager::RemoveFriend(const std::string& user) {
    const GameFriendshipData* shared = GetGameFriendshipDataWithUser(user);
    return part(UserID, user, shared ? shared->friendshipUniqueID : "");
}

// Nobody's list goes on naming a player who has deleted their data.
static Task<bool> partFromAll(std::string me) {
    const CloudRead read = co_await Cloud::get(friendsOf(me));
    // No record means nobody to part from, which counts as done; a failed read doesn't.
    if (read.outcome != CloudRead::found) co_return read.outcome == CloudRead::missing;
    const auto mine = UserGameFriendsData::fromText(read.document.text(Names::DocumentGameFriendsData));
    std::map<std::string, std::string> others;  // with the friendship's id
    // Naming the key is enough to make an entry with an empty id. Friends come after and fill in
    // theirs, so a request from A and a friend B under f1 give A with none and B with f1, each
    // parted from once.
    for (const GameFriendRequest& it : mine.gameFriendRequests)
        others[it.sentFromUser == me ? it.sentToUser : it.sentFromUser];
    for (const GameFriend& it : mine.gameFriends) others[it.userID] = it.friendshipUniqueID;
    for (auto [user, id] : others) {
        if (!Cloud::isId(user) || user == me) continue;
        if (Cloud::isId(id)) {
            const CloudRead shared = co_await Cloud::get(friendship(id));
            const auto record = GameFriendshipData::fromText(shared.document.text(Names::DocumentGameFriendShipData));
            // The document is removed only if its record joins these two; otherwise the lists
            // alone are changed.
            if (!record || !record->joins(me, user)) id.clear();
        }
        // After a failure the player's own record still names those who are left, so another run
        // can go on from there. That is why it is removed last.
        if (!co_await part(me, user, id)) co_return false;
    }
    co_return co_await Cloud::remove(friendsOf(me));
}
static const DeletedWithPlayer friendships{partFromAll};

// ------------------------------------------------------------------ The private chat

Task<bool> Manager::UpdateGameFriendshipDataWithGameFriendshipId(std::string id, FriendshipChange change) {
    if (!Cloud::isId(id)) co_return false;
    const std::vector<std::string> paths{friendship(id)};
    auto changed = std::make_shared<bool>();
    Cloud::Decision decide = [=](const std::vector<CloudDocument>& documents) {
        // The change is made on the stored record rather than the copy held here, so a message
        // that hasn't arrived here yet isn't lost. Without a readable record the change is
        // refused.
        auto record = GameFriendshipData::fromText(documents[0].text(Names::DocumentGameFriendShipData));
        CloudBatch batch;
        *changed = record && change(*record, batch);
        return *changed ? batch.update(paths[0], fieldsOf(*record)) : CloudBatch();
    };
    if (!co_await Cloud::transact(paths, decide)) co_return false;
    co_return *changed;
}

Task<bool> Manager::SendChatToGameFriend(MessageType kind, std::string text, const std::string& id,
                                         const PaymentMark& mark) {
    UserManager::giveSign();
    // Made outside the decision, so the message keeps the same time if the decision runs more than
    // once.
    const GameFriendChatData message{UserID, deviceSeconds(), kind, std::move(text)};
    return UpdateGameFriendshipDataWithGameFriendshipId(id, [=](GameFriendshipData& it, CloudBatch& alongside) {
        it.append(message);
        // The mark goes into the same batch as the message, so the two are stored together or not
        // at all.
        mark.addTo(alongside);
        return true;
    });
}

Task<bool> Manager::SendTeamInviteToFriend(const std::string& user) {
    const GameFriendshipData* shared = GetGameFriendshipDataWithUser(user);
    const std::string& team = CurrentUser::User().TeamID;
    // The invitation is a chat message whose text is the team's id. It needs both a team and a
    // friendship record that has already been read.
    return shared && !team.empty()
               ? SendChatToGameFriend(MessageType::RequestInviteToJoinTeam, team, shared->friendshipUniqueID)
               : notWritten();
}
