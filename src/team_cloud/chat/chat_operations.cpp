/*
 * Posts, changes and deletes entries of a team's chat in the cloud. New messages and notices all
 * end in PostMessage, which commits them as one batch. Changing or deleting a single entry goes
 * through changeEntry, a transaction that looks at the entry as it is now. Deleting by kind reads
 * every sender's document of the team and removes just the matching fields. Each of these paths
 * asks canReach before it calls the cloud.
 */
#include "team_cloud/chat/chat_operations.h"

#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/user_manager.h"

using Operations = Team_Chat_Operations;
using enum MessageType;

// An empty path is refused just like being offline, so callers needn't check their ids for it.
static bool canReach(const std::string& path) { return APIHandler::isOpen() && !path.empty(); }

// ------------------------------------------------------------------ Posting

Task<bool> Operations::PostMessage(const MessageTypesClass& message, const PaymentMark& mark) {
    const std::string path = Paths::GetChatUserDoc(message.TeamID, message.UserID);
    if (!canReach(path) || message.Message.empty()) return notWritten();
    CloudBatch batch;
    // The payment's mark joins the message's batch, so the two are written together or not at all.
    mark.addTo(batch.append(path, message.Messagetime, message.ToDictionary_NewLurnaCreate().front()));
    return Cloud::commit(batch);
}

static MessageTypesClass messageOf(const LBUserDetail& user, const std::string& teamID, MessageType kind,
                                   std::string text) {
    // The team is given apart from the user, because someone who asks to join has a different
    // TeamID or none. The time is the device's, in seconds, and becomes part of the entry's key.
    MessageTypesClass message(teamID, user.ID, user.DisplayName, deviceSeconds(), kind, {});
    message.Message = std::move(text);
    return message;
}

Task<bool> Operations::post(const LBUserDetail& sender, MessageType kind, std::string text, const PaymentMark& mark) {
    return PostMessage(messageOf(sender, sender.TeamID, kind, std::move(text)), mark);
}

// Each sentence starts with a space because noticeAbout puts the player's name directly before it:
// "Player1" and LeaveType give "Player1 has left this Team". Any kind without a sentence yields
// the bare name.
static const char* storedSentence(MessageType kind) {
    switch (kind) {
        case JoinedTeamType: return " has joined the Team";
        case LeaveType: return " has left this Team";
        case RequestToJoinTeamType: return " wants to join the Team";
        case StartNewTeamType: return " has started a new Team";
        case ModifyTeamType: return " has modify the Team";
        case DemoteType: return " has been demoted by the Leader";
        case PromoteType: return " has been promoted by the Leader";
        default: return "";
    }
}

MessageTypesClass MessageSendHalper::noticeAbout(const LBUserDetail& user, const std::string& teamID,
                                                 MessageType kind) {
    return messageOf(user, teamID, kind, user.DisplayName + storedSentence(kind));
}
Task<bool> MessageSendHalper::SendJoinRequest(const LBUserDetail& user, const std::string& teamID) {
    return Operations::PostMessage(noticeAbout(user, teamID, RequestToJoinTeamType));
}
Task<bool> MessageSendHalper::SendModifyTeamMessage(const LBUserDetail& user, const std::string& teamID) {
    return Operations::PostMessage(noticeAbout(user, teamID, ModifyTeamType));
}

// ------------------------------------------------------------------ Reading and changing

// `decide` gets the entry's whole value, and gives the field's new one; null leaves it.
static Task<bool> changeEntry(std::string path, std::string key,
                              std::function<Json(const std::string&, CloudBatch&)> decide) {
    if (!canReach(path)) co_return false;
    // The decision may run several times and is copied into the transaction, so its result lives
    // in a shared value. Each run sets it anew, and the last one counts.
    auto changed = std::make_shared<bool>();
    Cloud::Decision decision = [=](const std::vector<CloudDocument>& documents) {
        // Every run starts a fresh batch, so whatever `decide` added in an abandoned attempt is
        // not carried over.
        CloudBatch batch;
        // An entry that is gone reads as empty. `decide` isn't asked then, and nothing is written.
        const std::string entry = documents[0].text(key);
        const Json value = entry.empty() ? Json() : decide(entry, batch);
        *changed = !value.is_null();
        return *changed ? batch.update(path, Json::object({{key, value}})) : CloudBatch();
    };
    std::vector<std::string> paths{path};
    // A transaction that writes nothing can still succeed, so success alone doesn't mean that the
    // entry was changed.
    co_return co_await Cloud::transact(paths, decision) && *changed;
}

Task<bool> Operations::rewrite(std::string teamID, MessageTypesClass message, Rewriting change) {
    return changeEntry(
        Paths::GetChatUserDoc(teamID, message.UserID), message.key(), [=](const std::string& entry, CloudBatch& batch) {
            // An entry is stored as its kind, a colon and the text. `change` sees only the text,
            // and the prefix is put back afterwards. If another kind now stands under the same
            // key, `change` isn't called and the answer is false.
            const std::string kind = message.Messagetype + ":";
            auto text = entry.starts_with(kind) ? change(entry.substr(kind.size()), batch) : std::nullopt;
            return text ? Json(kind + *text) : Json();
        });
}

Task<bool> Operations::DeleteMessage(const std::string& teamID, const MessageTypesClass& message) {
    // The kind isn't compared here: whatever stands under the message's key is deleted.
    return changeEntry(Paths::GetChatUserDoc(teamID, message.UserID), message.key(),
                       [](auto&, auto&) { return Cloud::deleteField(); });
}

// ------------------------------------------------------------------ Deleting by kind

Json Operations::removalOf(const CloudDocument& document, const std::vector<MessageType>& kinds) {
    // Maps each matching field to a delete marker. Entries that can't be parsed are kept, and an
    // empty object tells the caller that there is nothing to write.
    Json fields = Json::object();
    if (!document.fields) return fields;
    for (auto field = document.fields->begin(); field != document.fields->end(); ++field)
        if (auto entry = ChatEntry::of(field.key(), *field); entry && std::ranges::count(kinds, entry->kind))
            fields[field.key()] = Cloud::deleteField();
    return fields;
}

// Stops at the first failure, so false may mean that some senders' entries are already gone.
// Calling it again goes on with the rest. The merge names only fields found by the read, so
// messages posted since then stay.
static Task<bool> deleteAll(std::string teamID, std::vector<MessageType> kinds) {
    const std::string path = Paths::GetLBTeamChatHistory(teamID);
    if (!canReach(path)) co_return false;
    auto found = co_await Cloud::find({path});
    if (!found) co_return false;
    for (const CloudDocument& document : *found)  // one by one, however much each has written
        if (Json removal = Operations::removalOf(document, kinds); !removal.empty())
            if (!co_await Cloud::merge(Paths::GetChatUserDoc(teamID, document.id), removal)) co_return false;
    co_return true;
}

Task<bool> Operations::DeleteAllRequestToJoinMessages(std::string teamID) {
    return deleteAll(teamID, {RequestToJoinTeamType});
}
Task<bool> Operations::DeleteAllChatTypeMessages(std::string teamID) {
    // A kind that isn't listed survives the clearing, so a new MessageType has to be added here if
    // it should go too.
    return deleteAll(teamID, {ChatType, EmojiType, ModifyTeamType, LeaveType, JoinedTeamType, DemoteType, PromoteType,
                              RequestInviteToJoinTeam});
}

void Operations::DeleteChat(const std::string& teamID) {
    const std::string root = Paths::GetLBTeamChatHistoryRoot(teamID);
    // Returning here leaves the members alone as well, so offline nobody loses their TeamID while
    // the chat still exists.
    if (!canReach(root)) return;
    Cloud::remove(root);
    for (const UserPtr& member : AllTeams::GetTeamMembers(teamID)) {
        // The cached record is changed first, because it is what the next call sends to the
        // server.
        member->TeamID = "";
        UserManager::UpdateUserToServer(*member);
    }
}
