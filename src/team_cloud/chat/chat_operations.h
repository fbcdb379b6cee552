// Writes and reads a team's chat, which is one document for each sender. Only the entries that are meant are touched,
// so nothing that somebody posts meanwhile is lost. Offline every answer is false, or none.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "accounts/cloud_payments.h"
#include "team_cloud/documents/chat_message.h"
#include "team_cloud/documents/user_record.h"
#include "team_cloud/module/team_world.h"

namespace engine {
struct CloudBatch;
}

struct Team_Chat_Operations {
    // Never an empty one.
    static Task<bool> PostMessage(const MessageTypesClass& message, const PaymentMark& mark = {});
    // Now, to the sender's team.
    static Task<bool> post(const LBUserDetail& sender, MessageType kind, std::string text,
                           const PaymentMark& mark = {});

    // Both are false when the entry is gone.
    static Task<bool> DeleteMessage(const std::string& teamID, const MessageTypesClass& message);
    // For an entry that several may change at once. `change` gets the text as it is in the cloud, maybe more than once,
    // and gives the new one, or none to leave it; what it adds to the batch holds together with it.
    using Rewriting = std::function<std::optional<std::string>(const std::string& text, CloudBatch& alongside)>;
    static Task<bool> rewrite(std::string teamID, MessageTypesClass message, Rewriting change);

    static Task<bool> DeleteAllRequestToJoinMessages(std::string teamID);
    static Task<bool> DeleteAllChatTypeMessages(std::string teamID);  // all but the founding, requests and gifts
    static void DeleteChat(const std::string& teamID);                // and takes its cached members out of the team

    // The fields that delete these kinds of entries from a sender's document.
    static engine::Json removalOf(const CloudDocument& document, const std::vector<MessageType>& kinds);
};

// The notices of a team's life. Each stands in the document of the player whom it is about, whoever posts it. Those of
// founding, joining, leaving and promotion go with the change itself (teams/membership.h).
struct MessageSendHalper {
    static MessageTypesClass noticeAbout(const LBUserDetail& user, const std::string& teamID, MessageType kind);
    static Task<bool> SendJoinRequest(const LBUserDetail& user, const std::string& teamID);
    static Task<bool> SendModifyTeamMessage(const LBUserDetail& user, const std::string& teamID);
};
