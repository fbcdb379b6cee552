// Follows the chat of all players, and hands each message on once its sender is in AllUsers.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "platform/json_fwd.h"
#include "team_cloud/documents/chat_message.h"

// In the sender's document it stands under its time, as JSON text.
struct GlobalChatData {
    std::string chatUserID;
    int64_t chatTime = 0;  // Unix seconds
    MessageType chatMessageType = MessageType::ChatType;
    std::string chatMessage;
    bool operator==(const GlobalChatData&) const = default;

    std::string toText() const;
    static std::optional<GlobalChatData> fromText(std::string_view text);  // none: it is malformed
};

struct GlobalChatListener {
    // A changed document brings all its messages again.
    static inline Signal<const GlobalChatData&> GlobalChatDataAdded, GlobalChatDataModified;

    // The action runs once, when all that was there has been handed on. False before the cloud has started.
    static bool ListenGlobalChatData(std::function<void()> actionToCallOnListenComplete);
    static void RemoveGlobalChatListeners();
    static void hurry(bool hurried);  // while the chat is on the screen
};
