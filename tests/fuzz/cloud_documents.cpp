// Documents that other players have written: their records, their chats, and the lists of playmates.
#include <cstdlib>

#include "platform/doors/internal/cloud_documents.h"
#include "platform/json.h"
#include "social/friends/records.h"
#include "team_cloud/chat/global_listener.h"
#include "team_cloud/documents/chat_message.h"
#include "team_cloud/documents/team_record.h"
#include "team_cloud/documents/user_record.h"

using namespace engine;

// What was understood once is understood again as it is written back.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    if (auto message = GlobalChatData::fromText(text))
        if (GlobalChatData::fromText(message->toText()) != message) std::abort();
    if (auto friendship = GameFriendshipData::fromText(text)) {
        friendship->GetNewMessagesCount("1");
        if (GameFriendshipData::fromText(friendship->toText())->toText() != friendship->toText()) std::abort();
    }
    const std::string friends = UserGameFriendsData::fromText(text).toText();
    if (UserGameFriendsData::fromText(friends).toText() != friends) std::abort();

    const CloudDocument document{"100001", readFields(text)};
    if (!document.fields) return 0;
    if (*readFields(storedText(*document.fields)) != *document.fields) std::abort();
    LBUserDetail::from(document);
    TeamDetail::from(document);
    ChatEntry::allOf(document);
    return 0;
}
