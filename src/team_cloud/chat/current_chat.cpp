/*
 * Keeps a local copy of one team's chat in step with the cloud. Changes reach Following::hear,
 * which compares each sender's document with the entries it knows and reports every difference to
 * the callback. The manager's callback keeps the shared history in order of time and tells the
 * screens, and GetChatMessageData arranges that history for display. Both sides hold the same
 * message objects, so a change made in place shows in both. The listener has to be stopped before
 * the history is cleared, or its callbacks would go on filling it.
 */
#include "team_cloud/chat/current_chat.h"

#include <map>

#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/state/sign_in_state.h"
#include "platform/json.h"
#include "shell/notices/toast.h"
#include "team_cloud/chat/chat_operations.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using Listener = CurrentTeamChatListener;
using Manager = CurrentTeam_ChatManager;

std::vector<MessagePtr>& TeamChatHistory::CurrentTeamChatHistoryData() {
    // Everybody gets a reference to this one list, so what one caller erases is gone for all.
    static std::vector<MessagePtr> CurrentTeamChatHistory;
    return CurrentTeamChatHistory;
}

// ------------------------------------------------------------------ The listener

namespace {

// Has to be owned by a shared_ptr, since hear and meet take shared and weak pointers to it.
class Following : public std::enable_shared_from_this<Following> {
  public:
    std::string teamID;
    Listener::Callback callback;
    CloudListener chatlistener;
    std::map<std::pair<int64_t, std::string>, MessagePtr> ChatHistroyDict;  // two may write in the same second

    void hear(const std::vector<CloudChange>& changes) {
        const auto alive = shared_from_this();  // a callback may stop the listener
        std::vector<std::string> strangers;
        // The listener is tested anew for each change, since the callback for an earlier one may
        // have stopped it.
        for (const CloudChange& change : changes) {
            // A sender who isn't in AllUsers is put off until their record is loaded, because
            // merge needs the display name. Removals need no name and go through at once.
            if (change.kind != CloudChange::removed && !AllUsers::Users().contains(change.document.id))
                strangers.push_back(change.document.id);
            else if (chatlistener)
                guarded("a change of the team's chat", [&] { merge(change); });
        }
        // The load gets only a weak pointer, so waiting for it doesn't keep a stopped listener's
        // data alive.
        if (!strangers.empty()) meet(weak_from_this(), strangers);
        Manager::onTeamPanelChatModified();
    }

  private:
    // Those who ask to join, and those who have left, are in no list of members. Of who has deleted their data nothing
    // is left to be told.
    static Task<> meet(std::weak_ptr<Following> following, std::vector<std::string> strangers) {
        const bool answered = co_await LoadTeamUsersFromFirebase::LoadUsersData(strangers);
        auto self = following.lock();
        if (!self) co_return;
        std::vector<CloudChange> changes;
        // The documents are read from the listener again, as they may have changed during the
        // load.
        for (const CloudDocument& document : self->chatlistener.documents()) {
            // A sender now known is merged as added. One still unknown after a load that was
            // answered is passed as removed, which also keeps hear from asking for them endlessly.
            // After a failed load they are left out, so no message is dropped just because the
            // network was away.
            const bool isKnown = AllUsers::Users().contains(document.id);
            if (std::ranges::count(strangers, document.id) && (isKnown || answered))
                changes.push_back({isKnown ? CloudChange::added : CloudChange::removed, document});
        }
        if (!changes.empty()) self->hear(changes);
    }

    // Works in two passes: the first adds or updates what the document contains, the second drops
    // the sender's entries that it no longer has.
    void merge(const CloudChange& change) {
        const std::string& sender = change.document.id;
        if (change.kind != CloudChange::removed)
            for (const ChatEntry& entry : ChatEntry::allOf(change.document)) {
                const std::string& name = AllUsers::GetUserDetail(sender)->DisplayName;
                auto [known, isNew] = ChatHistroyDict.try_emplace({entry.time, sender});
                MessagePtr& message = known->second;
                // Who is accepted in the second in which they asked has another kind of message in the same place.
                const MessageTypesClass now(teamID, sender, name, entry.time, entry.kind, entry.text);
                // A document brings all its entries each time, so most are usually known already.
                // Those are reported only when the document was modified and the entry really
                // differs.
                if (isNew) {
                    message = std::make_shared<MessageTypesClass>(now);
                    callback(message, CloudChange::added, teamID);
                } else if (change.kind == CloudChange::modified && *message != now) {
                    *message = now;
                    // The object itself was overwritten, so the history already shows the new
                    // content and the callback has only to refresh.
                    callback(message, CloudChange::modified, teamID);
                }
            }
        for (auto known = ChatHistroyDict.begin(); known != ChatHistroyDict.end();) {
            // A copy of the pointer, not a reference: erasing the entry below would otherwise
            // destroy the message before the callback gets it.
            const MessagePtr message = known->second;
            // Other senders' messages always stay. The fields are looked at only if the document
            // still exists, as a removed one may carry none.
            const bool stays = message->UserID != sender || (change.kind != CloudChange::removed &&
                                                             change.document.fields->contains(message->key()));
            known = stays ? std::next(known) : ChatHistroyDict.erase(known);
            if (!stays) callback(message, CloudChange::removed, teamID);
        }
    }
};

// At most one team is followed at a time; null means none.
std::shared_ptr<Following> following;

}  // namespace

void Listener::forget(const std::string& player) {
    // Acts as if the cloud had removed the player's document, so all their messages leave through
    // the usual callbacks.
    if (following) following->hear({{CloudChange::removed, CloudDocument{player, {}}}});
}

bool Listener::IsTeamChatListnerActive() { return following != nullptr; }

void Listener::StartListener(const std::string& teamID, Callback callback) {
    if (!APIHandler::isOpen() || !SignInState::IsLoggedIn) return;
    // The old listener stops before the path is checked, so an empty path leaves none active.
    // Offline or signed out, the return above keeps the old one.
    StopListner();
    const std::string path = Paths::GetLBTeamChatHistory(teamID);
    if (path.empty()) return;
    following = std::make_shared<Following>();
    following->teamID = teamID;
    following->callback = std::move(callback);
    // The lambda holds a plain pointer because a shared one would make a cycle: the object owns
    // the listener, which owns the lambda.
    following->chatlistener =
        Cloud::listen(CloudQuery{path}, [it = following.get()](auto& changes) { it->hear(changes); });
}

void Listener::StopListner() {
    // The global is emptied before the stop, so nothing sees a half-stopped listener as active.
    // Without a listener this does nothing.
    if (auto stopped = std::exchange(following, {})) stopped->chatlistener.stop();
}

void Listener::hurry(bool hurried) {
    if (following) following->chatlistener.hurry(hurried);
}

// ------------------------------------------------------------------ The manager

static std::string previousTeamChatID;
static std::vector<MessagePtr>& history() { return TeamChatHistory::CurrentTeamChatHistoryData(); }

void Manager::ListenMyTeamChat(const std::string& teamId) {
    if (isOffline()) return showToast("Please Check Your Internet Connection!!");
    if (!TeamScreens::hub || !SignInState::IsLoggedIn || isBlank(teamId)) return;
    // The team is already followed, so its history is kept and not loaded again.
    if (teamId == previousTeamChatID) {
        IsChatLoaded = true;
        return;
    }
    FlusOldChatPanel();
    Listener::StartListener(teamId, OnCurrentTeamChatMsgUpdate);
    if (!Listener::IsTeamChatListnerActive()) return;
    // Remembered only once the listener runs; otherwise the next call would take the chat as
    // loaded and never start it.
    previousTeamChatID = teamId;
    TeamScreens::chatLoading();
}

void Manager::FlusOldChatPanel() {
    Listener::StopListner();
    ClearChatData();
}

void Manager::ClearChatData() {
    history().clear();
    previousTeamChatID.clear();
    TeamScreens::chatCleared();
}

// Unlike FlusOldChatPanel, this doesn't notify the screens.
void Manager::forget() {
    Listener::StopListner();
    history().clear();
    previousTeamChatID.clear();
}

static bool isTeamGone() {
    UserPtr me = AllUsers::GetUserDetail(CurrentUser::loginId());
    // While the player's own record isn't cached, the team counts as still there.
    return me && !AllTeams::find(me->TeamID);
}

void Manager::OnCurrentTeamChatMsgUpdate(const MessagePtr& msg, CloudChange::Kind change, const std::string&) {
    if (change == CloudChange::added) {
        // Goes behind messages of the same second: with times 10, 20, 20 a new 20 becomes the
        // fourth.
        history().insert(std::ranges::upper_bound(history(), msg->Messagetime, {}, &MessageTypesClass::Messagetime),
                         msg);
    } else if (change == CloudChange::removed) {
        // If the team itself has vanished, the whole history goes at once and the usual refresh is
        // skipped.
        if (isTeamGone()) {
            history().clear();
            return TeamScreens::teamGone(!APIHandler::IsUserLeaveTeam);
        }
        std::erase(history(), msg);
    }
    onNewMsgAddUpdate();
    IsChatLoaded = true;
}

std::vector<MessagePtr> Manager::GetChatMessageData() {
    auto place = [](const MessagePtr& message) {
        return message->kind() == MessageType::StartNewTeamType        ? 0
               : message->kind() == MessageType::RequestToJoinTeamType ? 2
                                                                       : 1;
    };
    bool founded = false;
    // Keeps only the earliest founding notice and erases later ones from the shared history
    // itself, not just from the list returned.
    std::erase_if(history(), [&](auto& message) { return place(message) == 0 && std::exchange(founded, true); });
    std::vector<MessagePtr> shown = history();
    // Founding comes first, requests to join last, and the stable sort keeps the order of time
    // within each group. A request at 5, a chat at 10 and a founding at 20 come out as founding,
    // chat, request.
    std::ranges::stable_sort(shown, {}, place);
    return shown;
}

int Manager::requestsToAnswer() {
    const TeamDetail& team = CurrentTeam::Team();
    if (isOffline() || !CurrentTeam::I_Am_TeamLeader() || !team.isPrivate()) return 0;
    // Counting also starts the listener if this team isn't followed yet. The history is emptied
    // then, so the count can be too low until the messages have arrived.
    ListenMyTeamChat(team.TeamID);
    return int(std::ranges::count_if(
        history(), [](auto& message) { return message->kind() == MessageType::RequestToJoinTeamType; }));
}

Task<bool> Manager::DeleteChatTypeAllMessages() {
    const std::string teamId = CurrentUser::User().TeamID;
    if (!TeamManager::IsJoinedTheTeam() || !co_await Team_Chat_Operations::DeleteAllChatTypeMessages(teamId))
        co_return false;
    showToast("Chat history has been deleted");
    // Without this, ListenMyTeamChat would see the same team and return early. Now it flushes the
    // history and listens afresh, for the team that the player is in after the wait.
    previousTeamChatID.clear();
    ListenMyTeamChat(CurrentUser::User().TeamID);
    TeamScreens::chatTabWanted();
    co_return true;
}
