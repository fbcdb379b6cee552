// One message of a team's chat, and its entry in the sender's chat document: the time as the key, "Kind:text" as the
// value. Other games read what this one writes, so every separator is binding.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/json_fwd.h"
#include "team_cloud/documents/texts.h"

namespace engine {
struct CloudDocument;
}

// A team's chat stores the names; the global and the private chats store the numbers.
enum class MessageType {
    StartNewTeamType,
    JoinedTeamType,
    ChatType,
    RequestingHeartType,
    EmojiType,
    HelpType,
    Typing,
    LeaveType,
    RequestToJoinTeamType,
    ModifyTeamType,
    CookPassType,
    PromoteType,
    DemoteType,
    RequestInviteToJoinTeam
};

struct MessageTypesClass {
    std::string UserID, Username, TeamID;   // of the sender, or of the player whom a notice is about
    int64_t Messagetime = deviceSeconds();  // with the sender it tells the message from all others
    std::string Messagetype = "ChatType";
    std::string Message;

    MessageTypesClass() = default;
    // For the kinds that are a sentence about the player, that takes the place of the text.
    MessageTypesClass(std::string team, std::string user, std::string name, int64_t time, MessageType kind,
                      std::string text);
    bool operator==(const MessageTypesClass&) const = default;

    MessageType kind() const;
    std::string key() const { return std::to_string(Messagetime); }
    engine::Json ToDictionary_NewLurnaCreate() const;  // its entry
    engine::Json ToDictionary() const;                 // its six fields
};
using MessagePtr = std::shared_ptr<MessageTypesClass>;

// An entry as it is read.
struct ChatEntry {
    int64_t time;
    MessageType kind;
    std::string text;  // without the kind's name, wherever it stands, and without colons in front

    static std::optional<ChatEntry> of(std::string_view key, const engine::Json& value);  // none: it is malformed
    static std::vector<ChatEntry> allOf(const engine::CloudDocument& document);           // that are sound
};
