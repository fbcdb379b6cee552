/*
 * Runs the chat with one playmate on top of the general chat room. Opening by user first makes
 * sure that a friendship exists, then subscribes to changes of the friendships, and from there
 * each change redraws the lines, fetches teams that invitations name and notes in the cloud what
 * has been seen. Messages, read marks and gifts of lives go through the friends manager, by the ID
 * of the open friendship. That ID is set on opening and emptied on closing, and the subscriptions
 * last just as long.
 */
#include "social/friends/private_chat.h"

#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "shell/notices/toast.h"
#include "shell/popups/popup.h"
#include "social/friends/friends_manager.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/lives/lives_requests.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using PrivateChat = GameFriendChatPopUpController;
using Manager = GameFriendsManager;

Task<bool> awaitFriendshipWith(std::string userId) {
    auto exists = [userId] { return Manager::Instance && Manager::Instance->GetGameFriendshipDataWithUser(userId); };
    if (exists()) co_return true;
    // The friendship shows up some time after the request to add it succeeds. The wait also ends
    // when the overlay goes away, so the result is read afresh from the data and not from how the
    // wait ended.
    auto isOver = [exists] { return exists() || !LoaderController::isActive; };
    LoaderController::On();
    if (co_await Manager::Instance->AddNewGameFriend(userId)) co_await TaskUtils::WaitUntil(isOver);
    LoaderController::Off();
    co_return exists();
}

Task<> PrivateChat::openWith(std::string userId) {
    if (userId == CurrentUser::User().ID) co_return showToast("This is You!");
    if (!co_await awaitFriendshipWith(userId)) co_return showToast("Something Went Wrong! Please Try Again Later!");
    Instance->OnOpenPopUp(Manager::Instance->GetGameFriendshipDataWithUser(userId)->friendshipUniqueID);
}

// The ID must belong to a friendship that the manager holds, as its members are read straight
// away. The one who isn't the current player becomes the partner; if their user data is missing,
// nothing has been opened or subscribed yet.
void PrivateChat::OnOpenPopUp(const std::string& id) {
    for (const std::string& member : Manager::Instance->GetGameFriendshipDataWithFriendShipId(id)->friendIds)
        if (member != CurrentUser::User().ID) gameFriendUser = member;
    const UserPtr mate = AllUsers::GetUserDetail(gameFriendUser);
    if (!mate) return showToast("Something Went Wrong ! Please Try Again Later !");
    friendshipId_ = id;
    setPanelTitle(*panel, playersWords(mate->DisplayName, 16));
    popup->OpenPanel();
    // Opening again without a close in between would otherwise leave two subscriptions, and each
    // change would be handled twice.
    changes_.clear();
    changes_.add(Manager::onGameFriendshipDataChanged, [this] { refresh(); });
    changes_.add(Manager::onGameFriendshipDataRemoved, [this] { OnClosePopUp(); });
    Manager::Instance->hurry(id, true);
    fetchedTeams_.clear();
    inputField->set("");  // words for another playmate may have come back undelivered since it closed
    show({});
    refresh();
    GoToBottom();
}

void PrivateChat::OnClosePopUp() {
    // Takes the ID out and empties the field in one step, so the manager still learns which
    // friendship no longer needs hurrying.
    Manager::Instance->hurry(std::exchange(friendshipId_, {}), false);
    changes_.clear();
    popup->ClosePanel();
}

// What has been seen is noted in the cloud, or it would be new again with the next change.
void PrivateChat::refresh() {
    const GameFriendshipData* shared = Manager::Instance->GetGameFriendshipDataWithFriendShipId(friendshipId_);
    if (!shared) return;
    show(shared->gameFriendChatDatas);
    fetchInvitingTeams(shared->gameFriendChatDatas);
    const std::string me = CurrentUser::User().ID;
    if (shared->GetNewMessagesCount(me) == 0) return;
    // There is a last line here, because a count of new messages above zero needs at least one.
    const int64_t seen = shared->gameFriendChatDatas.back().chatTime;
    Manager::UpdateGameFriendshipDataWithGameFriendshipId(friendshipId_,
                                                          [me, seen](GameFriendshipData& it, CloudBatch&) {
                                                              // The change reports success only if it lowers the
                                                              // count, say from 3 to 0. Once nothing is new,
                                                              // refresh returns before this point, so the change
                                                              // event that follows the note doesn't lead to
                                                              // another one.
                                                              const int before = it.GetNewMessagesCount(me);
                                                              it.OnSetLastSeenMessage(me, seen);
                                                              return it.GetNewMessagesCount(me) < before;
                                                          });
}

// An invitation may come before the news of its team.
void PrivateChat::fetchInvitingTeams(const std::vector<ChatLine>& lines) {
    // Each unknown team is requested once per opening. The answer calls refresh, which comes back
    // here, and a team that can't be found would be requested without end if it weren't
    // remembered.
    for (const ChatLine& line : lines)
        if (line.chatMessageType == MessageType::RequestInviteToJoinTeam && !AllTeams::find(line.chatMessage) &&
            fetchedTeams_.insert(line.chatMessage).second)
            TeamManager::GetTeamFromServerByTeamID(line.chatMessage).then([chat = Ref(this)] {
                if (chat) chat->refresh();
            });
}

// Lines signed by anyone but the two members are left out, whatever else the chat room would show.
bool PrivateChat::canShowMessage(const ChatLine& line) const {
    return (line.chatUserID == gameFriendUser || line.chatUserID == CurrentUser::User().ID) &&
           ChatRoom::canShowMessage(line);
}

Task<bool> PrivateChat::post(MessageType kind, std::string text, const PaymentMark& mark) {
    return Manager::Instance->SendChatToGameFriend(kind, std::move(text), friendshipId_, mark);
}

RestTime PrivateChat::restOfRequests() const {
    return {"AskHeart_TimerPrivateChat", GameFriendsManagerData::heartRequestRestTimeInMinutes};
}

static Task<bool> giveLife(std::string friendshipId, ChatLine request) {
    Manager::FriendshipChange help = [request, me = CurrentUser::User().ID](GameFriendshipData& it,
                                                                            CloudBatch& alongside) {
        // The line is looked up again in the record being changed, by sender, time and kind, since
        // its body may have changed after it was drawn.
        auto asked =
            std::ranges::find_if(it.gameFriendChatDatas, [&](auto& line) { return IsSenderEqual(line, request); });
        // If the request is gone or takes no more help from this player, the change returns false
        // and no life is added. Otherwise the new body and the life go together.
        auto body = asked == it.gameFriendChatDatas.end() ? std::nullopt : withOwnHelp(asked->chatMessage);
        if (body) asked->chatMessage = *body;
        return body && LifeReqSendGetFunctionality::addLifeTo(alongside, request.chatUserID, me);
    };
    if (!co_await Manager::UpdateGameFriendshipDataWithGameFriendshipId(friendshipId, help)) co_return false;
    // Counted only after the update went through. The sum is made in 64 bits, so the largest int
    // doesn't overflow before it is bounded.
    CurrentUser::User().Help = boundedInt(CurrentUser::User().Help + 1LL);  // goes with the next write
    GameDelegates::Raise_SendHeartHelp();
    co_return true;
}

Task<bool> PrivateChat::SendHelpAndRequestMessage(ChatLine request, Vec2) { return giveLife(friendshipId_, request); }

static void buildChat(Node& node) {
    auto& popup = node.attach<PopOpenCloseAnim>();
    popup.IsAutoClose = false;
    Node& panel = buildPopupPanel(popup, "-", "green", {844, 570}, [] { PrivateChat::Instance->OnClosePopUp(); });
    auto& chat =
        addFrame(panel, "card_cream", {0, -12}, {792, 500}).add("Chat", {0, 2}, {764, 468}).attach<PrivateChat>();
    PrivateChat::Instance = chat;
    // The popup and panel are handed over before build, and opening relies on both.
    chat.popup = popup;
    chat.panel = panel;
    chat.build();
}
static const TemplateDefinition chat{"Social/PrivateChat", buildChat};
