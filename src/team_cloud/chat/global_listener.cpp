/*
 * Turns changes in the global chat's collection into single messages. Batches queue in the room;
 * one coroutine takes them in order, loads the senders' records and passes the changes to handOn,
 * which checks their fields and raises the signal for added or modified. The current room is the
 * shared state: once it is replaced or cleared, a coroutine that wakes with the old one ends.
 */
#include "team_cloud/chat/global_listener.h"

#include <deque>

#include "core/enum_names.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/users/all_users.h"

std::string GlobalChatData::toText() const {
    return jsonText({{"chatUserID", chatUserID},
                     {"chatTime", chatTime},
                     {"chatMessageType", int(chatMessageType)},
                     {"chatMessage", chatMessage}});
}

// Only chatUserID must be there; the time and the kind fall back to 0, the message to an empty
// text. A missing id or a value of the wrong type throws, and that ends as none.
std::optional<GlobalChatData> GlobalChatData::fromText(std::string_view text) try {
    const Json record = parseJson(text);
    GlobalChatData message{record.at("chatUserID"), record.value("chatTime", int64_t()),
                           MessageType(record.value("chatMessageType", 0)), record.value("chatMessage", "")};
    if (message.chatUserID.empty() || nameOf(message.chatMessageType).empty()) return {};
    return message;
} catch (const Json::exception&) { return {}; }

namespace {

constexpr int millisecondsBetweenTries = 3000;

struct Room {
    CloudListener globalChatListener;
    std::function<void()> complete;
    std::deque<std::vector<CloudChange>> waiting;  // for their senders' records
};
std::shared_ptr<Room> room;

void handOn(const CloudChange& change) {
    const CloudDocument& document = change.document;
    if (change.kind == CloudChange::removed || !AllUsers::Users().contains(document.id)) return;
    for (auto field = document.fields->begin(); field != document.fields->end(); ++field) {
        auto message = GlobalChatData::fromText(document.text(field.key()));
        // The text must agree with where it stands: in document "42", field "1700000000" counts
        // only with chatUserID "42" and chatTime 1700000000.
        if (!message || message->chatUserID != document.id || wholeNumber(field.key()) != message->chatTime) continue;
        (change.kind == CloudChange::added ? GlobalChatListener::GlobalChatDataAdded
                                           : GlobalChatListener::GlobalChatDataModified)(*message);
    }
}

Task<> GlobalChatDataChangeOperations(std::shared_ptr<Room> it) {
    // The batch in work stays at the front until it is done, so hear finds the queue filled and
    // starts no second coroutine.
    for (; !it->waiting.empty(); it->waiting.pop_front()) {
        std::vector<std::string> senders;
        for (const CloudChange& change : it->waiting.front()) senders.push_back(change.document.id);
        // Their messages come only once, and a help that seems to have left the room could be collected anew.
        while (it == room) {
            Task<bool> read = LoadTeamUsersFromFirebase::LoadUsersData(senders);
            if (!read.done()) co_await read;
            if (read.result()) break;
            co_await delay(millisecondsBetweenTries);
        }
        // The room may have changed during either wait, even when the read succeeded.
        if (it != room) co_return;
        for (const CloudChange& change : it->waiting.front())
            guarded("a change of the global chat", [&] { handOn(change); });
        // Taken out before the call, so that later batches don't run it again.
        if (auto complete = std::exchange(it->complete, {})) complete();
    }
}

void hear(const std::vector<CloudChange>& changes) {
    room->waiting.push_back(changes);
    if (room->waiting.size() == 1) GlobalChatDataChangeOperations(room);
}

}  // namespace

bool GlobalChatListener::ListenGlobalChatData(std::function<void()> actionToCallOnListenComplete) {
    RemoveGlobalChatListeners();
    if (!Paths::IsFirebaseInitialized()) return false;
    // The room and its action must stand before listening starts, as hear puts the changes into
    // it.
    room = std::make_shared<Room>();
    room->complete = std::move(actionToCallOnListenComplete);
    room->globalChatListener = Cloud::listen(CloudQuery{Paths::GetGlobalChatCollection()}, hear);
    return true;
}

void GlobalChatListener::RemoveGlobalChatListeners() {
    if (auto stopped = std::exchange(room, {})) stopped->globalChatListener.stop();
}

void GlobalChatListener::hurry(bool hurried) {
    if (room) room->globalChatListener.hurry(hurried);
}
