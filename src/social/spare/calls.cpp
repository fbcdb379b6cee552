/*
 * Free functions that act on the popups, the hub, the list of teams, the friends' chats and the
 * inbox, mostly through objects handed in or the managers' shared instances. Lives given in
 * private chats take the longest path: SetHeartHelpChats gathers them, UpdateLives puts them
 * behind the inbox's own, and OnDeleteHeartHelpRequest takes one out of the list and out of the
 * stored chat. Calls that write to the cloud are tasks whose result tells whether the write was
 * made.
 */
#include "social/spare/calls.h"

#include "core/services/network.h"
#include "core/services/utilities.h"
#include "shell/notices/toast.h"
#include "social/inbox/inbox_panel.h"
#include "social/popups/popup_view.h"
#include "social/spare/chat_parts.h"
#include "team_cloud/spare/calls.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

void SavePopupsData(PopupManager& popups) {
    for (auto& popup : popups.PopupList) popup->SaveData();
}

// Popup must be set, while Background may be missing or have no Group. A popup that scales starts
// in the middle at scale 0, one that slides starts where comesFrom says at its full PopupUpScale.
Vec2 PopupInitilized(PopupView& popup) {
    using enum PopupView::SelectPopupAnimation;
    // Whatever is not None, Scale or Fade counts as a slide, so a new kind of animation would be
    // passed to comesFrom as well.
    const bool slides = popup.popupAnim != None && popup.popupAnim != Scale && popup.popupAnim != Fade;
    auto* background = popup.Background ? popup.Background->get<Group>() : nullptr;
    if (background && (popup.popupAnim == Fade || (popup.hasFadeAnim && popup.popupAnim != None)))
        background->alpha = .1f;
    popup.Popup->setPosition(slides ? PopupView::comesFrom(popup.popupAnim) : Vec2());
    popup.Popup->setScale(popup.popupAnim == Scale ? 0 : popup.PopupUpScale);
    return popup.Popup->position();
}

void UpdateOnActive(CommunityTabController& hub) {
    using Hub = CommunityTabController;
    // The loaded check must come first, as it guards the reading of User(). A player who is not
    // loaded yet is treated as one without a team.
    const bool hasTeam = CurrentUser::IsCurrentUserLoaded() && !CurrentUser::User().TeamID.empty();
    hub.SideTabClick(hasTeam ? Hub::teamChatTab : Hub::joinTab);
    hub.UpdateTab();
}

// ------------------------------------------------------------------ Lists

static void change(JoinTeamScroller& list, const TeamPtr& team, bool (*stays)(bool wasListed)) {
    // Shared by the three functions below: the team is taken out of the list, and stays decides,
    // knowing whether it was there, if the new record goes in.
    const LBUserDetail& me = CurrentUser::User();
    if (!APIHandler::isOpen() || isOffline() || !list.node().active() || me.ID.empty()) return;
    // Equal levels pass: at ReachLevel 20 a team that asks for 20 goes on, and one that asks for
    // 21 ends here.
    if (team->RequiredLevel > me.ReachLevel) return;
    std::vector<TeamPtr> teams = list.rows._contactList;
    // Erasing by TeamID before adding keeps a team from being listed twice and lets the new record
    // replace the old.
    const bool wasListed = std::erase_if(teams, [&](auto& listed) { return listed->TeamID == team->TeamID; }) > 0;
    if (stays(wasListed)) teams.push_back(team);
    list.rows.show(HelperFunctions::SortingccordingToReachLevel(std::move(teams)));
}
void AddTeam(JoinTeamScroller& list, const TeamPtr& team) {
    change(list, team, [](bool) { return true; });
}
// Replaces the record of a listed team only; one that was not listed stays out.
void ModifiedTeam(JoinTeamScroller& list, const TeamPtr& team) {
    change(list, team, [](bool wasListed) { return wasListed; });
}
void RemoveTeam(JoinTeamScroller& list, const TeamPtr& team) {
    change(list, team, [](bool) { return false; });
}

// ------------------------------------------------------------------ Chats and lives

bool CanRequestLife(const RestTime& rest) { return rest.left().ticks <= 0; }

// The toast comes later, when the entry ends. If the keyboard is already open, the call is ignored
// and this callback never runs.
void OnChatBtnClicked() {
    TouchKeyBoardManager::instance->OpenTouchKeyBoard([](bool entered, const std::string& text) {
        showToastAsItIs("Result : " + std::string(entered ? "True" : "False") + ", message : " + text);
    });
}

Task<bool> DeleteCurrentUserLivesDoc() { return DeleteLifeRequestOf(CurrentUser::loginId()); }

// The id becomes part of the path, so one that is no valid id is turned away before anything is
// removed.
Task<bool> DeleteFriendChat(const std::string& id) {
    return Cloud::isId(id) ? Cloud::remove(GameFriendsManager::DataStructure::UserGameFriendshipDataBase + ("/" + id))
                           : notWritten();
}
Task<bool> DeleteFriendChatData(int64_t time, std::string text, const std::string& id) {
    return GameFriendsManager::UpdateGameFriendshipDataWithGameFriendshipId(
        id, [=](GameFriendshipData& it, CloudBatch&) {
            // Time and text must both match. The result tells the update whether a message was
            // taken out.
            return std::erase_if(it.gameFriendChatDatas, [&](auto& message) {
                       return message.chatTime == time && message.chatMessage == text;
                   }) > 0;
        });
}

void OnGameFriendsShipDataChatVisited(GameFriendshipData& friendship, const std::string& userID) {
    // Takes the last line as the newest, so the chat must be in order of time. The check is needed
    // because back() on an empty list is undefined.
    if (!friendship.gameFriendChatDatas.empty())
        friendship.OnSetLastSeenMessage(userID, friendship.gameFriendChatDatas.back().chatTime);
}

// In a line of HelpType the message holds the ID of the player who is helped. Lines already
// gathered are skipped, so the same friendship can be passed again without doubling them.
void PlaymatesHelps::SetHeartHelpChats(const GameFriendshipData& friendship) {
    for (const ChatLine& line : friendship.gameFriendChatDatas)
        if (line.chatMessageType == MessageType::HelpType && line.chatMessage == CurrentUser::User().ID &&
            !std::ranges::count(heartHelpsChats, line))
            heartHelpsChats.push_back(line);
}

Task<bool> PlaymatesHelps::OnDeleteHeartHelpRequest(std::string sender, int64_t time) {
    auto found =
        std::ranges::find_if(heartHelpsChats, [&](auto& it) { return it.chatUserID == sender && it.chatTime == time; });
    const GameFriendshipData* shared = GameFriendsManager::Instance->GetGameFriendshipDataWithUser(sender);
    // Both lookups are checked before the erase, so the list stays whole when there is no such
    // help or no friendship with the sender.
    if (found == heartHelpsChats.end() || !shared) return notWritten();
    // Copied, because the erase makes the iterator invalid and the time and text are still needed
    // for the stored chat.
    const ChatLine help = *found;
    heartHelpsChats.erase(found);
    return DeleteFriendChatData(help.chatTime, help.chatMessage, shared->friendshipUniqueID);
}

void LivesDataWithHelper::UpdateMail() {
    const UserPtr giver = AllUsers::GetUserDetail(helpUser.UserId);
    helpUser.userName = giver ? giver->DisplayName : "";
    userNameText->set(helpUser.userName);
}

void UpdateLives(LifeSendGetManager& inbox, const PlaymatesHelps& playmates) {
    inbox.UpdateLives();
    auto& lives = inbox.LivesDocDictionary;
    for (const ChatLine& help : playmates.heartHelpsChats) {
        const UserPtr giver = AllUsers::GetUserDetail(help.chatUserID);
        lives.push_back({help.chatTime, help.chatUserID, giver ? giver->DisplayName : "PlayMate",
                         HeartHelpSourceChat::PLAYMATE_PRIVATE_CHAT});
    }
    // Reloaded after the loop so that the count covers both sources: 2 lives of the inbox and 3
    // from playmates make 5 rows.
    inbox.scrollView->reload(int(lives.size()));
}

// ------------------------------------------------------------------ The inbox

Task<bool> SendInboxMessageTo(InboxMessage message) {
    // The send time doubles as the message's key and must be set before this call, as
    // SendDummyMessage does.
    const bool sent = co_await InboxHandler::UpdateMessage(std::to_string(message.messageSendTime), message);
    if (!sent) showToastAsItIs("Failed To Send Message");
    co_return sent;
}
Task<> SendDummyMessage(InboxMessage dummyMessage) {
    if (dummyMessage.sendTo.empty()) co_return;
    dummyMessage.messageSendTime = GameUtilities::Now().ticks;
    if (co_await SendInboxMessageTo(dummyMessage)) showToastAsItIs("Message Sent!");
}
Task<> ReadMyInbox(Ref<InboxHandler> inbox) {
    const auto messages = co_await InboxHandler::LoadInboxMessages();
    // The inbox is checked after the wait, since it may be gone by then. A failed load leaves the
    // earlier messages in place.
    if (messages && inbox) inbox->inboxMessages = *messages;
}

static bool belongsTo(InboxPanelController::Tab tab, EventStatus status) {
    // A fresh controller is made just to read its default cards, so the answer follows the panel's
    // own table of statuses.
    return std::ranges::count(InboxPanelController().eventCards[size_t(tab)].statuses, status) > 0;
}
bool IsActiveAndProgressable(EventStatus status) { return belongsTo(InboxPanelController::newsTab, status); }
bool IsCollectable(EventStatus status) { return belongsTo(InboxPanelController::rewardsTab, status); }
