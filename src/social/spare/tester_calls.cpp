/*
 * Gives testers direct calls that write or delete chat lines, friend data and a player's team
 * membership. The calls depend on mayTest, which wants both a tester and a signed-in user with an
 * ID; when it fails, they end with a false result, or pass an empty name on. Deleting a whole
 * collection goes through removeAllOf, and the other calls use the same managers and cloud
 * documents as the chats and friends themselves.
 */
#include "social/spare/tester_calls.h"

#include "core/services/debug_log.h"
#include "core/services/supplement.h"
#include "core/services/tester_mode.h"
#include "core/state/sign_in_state.h"
#include "platform/json.h"
#include "social/chat/global_chat.h"
#include "social/friends/friends_manager.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/user_manager.h"

using Friends = GameFriendsManager;

static bool mayTest() { return CheckQOR_STORE::IsTester() && !isBlank(CurrentUser::User().ID); }

// The name is taken by value, because a coroutine that waits could outlive a string it only refers
// to.
static Task<bool> removeAllOf(std::string collection) {
    // Without permission nothing is read, and the empty optional then ends the call before a batch
    // is made.
    const auto documents = mayTest() ? co_await Cloud::find({collection}) : std::nullopt;
    if (!documents) co_return false;
    CloudBatch batch;
    for (const CloudDocument& document : *documents) batch.remove(collection + "/" + document.id);
    co_return co_await Cloud::commit(batch);
}

// ------------------------------------------------------------------ The chat of all players

Task<bool> GlobalChatTester::Tst_OnSendGlobalMessage() const {
    const std::string path = Paths::GetGlobalChatUserDoc(Tst_UserId);
    if (!mayTest() || path.empty()) return notWritten();
    const ChatLine message{Tst_UserId, deviceSeconds(), Tst_MessageType, Tst_Message};
    // The line is stored under its time as text, so two lines with the same chatTime for one user
    // share a key.
    return Cloud::merge(path, {{std::to_string(message.chatTime), message.toText()}});
}

Task<bool> GlobalChatTester::Tst_OnDeleteMessages() const {
    const auto& held = GlobalChatManager::Instance->currentGlobalChatData;
    std::vector<ChatLine> chosen;
    // Places outside the list are skipped: with three lines held, 0 and 2 are taken, -1 and 3 are
    // not. A place given twice adds its line twice.
    for (int place : messagesToDelete)
        if (place >= 0 && place < int(held.size())) chosen.push_back(held[size_t(place)]);
    return mayTest() ? GlobalChatManager::DeleteGlobalChatMessage(chosen) : notWritten();
}

Task<bool> GlobalChatTester::Tst_OnDeleteAllGlobalChatData() {
    const bool gone = co_await removeAllOf(Paths::GetGlobalChatCollection());
    if (gone) DebugClass::DebugNormalMessage("Delete Global Chat Data Completed");
    co_return gone;
}

// ------------------------------------------------------------------ Friends

static std::string askerAt(int place) {
    const auto& requests = Friends::Instance->userGameFriendsData.gameFriendRequests;
    // An empty name stands both for a player who may not test and for a place outside the list.
    // The two callers hand it on as it is.
    return mayTest() && place >= 0 && place < int(requests.size()) ? requests[size_t(place)].sentFromUser : "";
}
Task<bool> GameFriendsTester::Tst_OnDeleteRequest() const {
    return Friends::Instance->DeleteGameFriendRequest(askerAt(Tst_DeleteRequest));
}
Task<bool> GameFriendsTester::Tst_OnAcceptRequest() const {
    return Friends::Instance->AcceptGameFriendRequest(askerAt(Tst_AcceptRequest));
}
Task<bool> GameFriendsTester::Tst_OnAddFriendRequest() const {
    return mayTest() ? Friends::Instance->SendFriendRequest(addFriendRequest) : notWritten();
}

Task<bool> GameFriendsTester::Tst_SendMessageToGameFriend() const {
    // The friend named here is also the sender of the line below, so the message appears as
    // written by the friend and not by the tester.
    const GameFriendshipData* shared = Friends::Instance->GetGameFriendshipDataWithUser(sentFromUser);
    if (!mayTest() || !shared) return notWritten();
    const ChatLine message{sentFromUser, deviceSeconds(), messageType, messageData};
    return Friends::UpdateGameFriendshipDataWithGameFriendshipId(shared->friendshipUniqueID,
                                                                 [message](GameFriendshipData& it, CloudBatch&) {
                                                                     // The message is captured by value, so the change
                                                                     // doesn't depend on this function's locals when it
                                                                     // is applied.
                                                                     it.append(message);
                                                                     return true;
                                                                 });
}

using Names = Friends::DataStructure;
Task<bool> GameFriendsTester::Tst_DeleteMyFriendsData() {
    const std::string& me = CurrentUser::User().ID;
    return mayTest() ? Cloud::remove(Names::UserGameFriendDataBase + ("/" + me)) : notWritten();
}
Task<bool> GameFriendsTester::Tst_DeleteCollection() {
    const bool friends = co_await removeAllOf(Names::UserGameFriendDataBase);
    // The second removal stands before the &&, so it runs even when the first has failed; the
    // result is true only if both succeeded.
    co_return co_await removeAllOf(Names::UserGameFriendshipDataBase) && friends;
}

// ------------------------------------------------------------------ Teams

Task<bool> TestRemovedFromTheMessage(const std::string& TestTeamID) {
    const TeamPtr team = AllTeams::find(TestTeamID);
    if (!mayTest() || !SignInState::IsLoggedIn || !team) return notWritten();
    LBUserDetail& me = CurrentUser::User();
    me.TeamID = "";
    // Takes the form "id:name": a team 42 called Owls gives "42:Owls". Only the player's record is
    // altered here, not the team's.
    me.IsUserRemovedBytheLeader = team->TeamID + ":" + team->TeamName;
    return UserManager::UpdateUserToServer(me);
}
