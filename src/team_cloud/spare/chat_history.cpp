/*
 * Finds a team's chat documents in one query and makes a message of each entry. A document's id is
 * its sender's, and uncached senders are skipped. A failed query gives no value, an empty chat an
 * empty list.
 */
#include "team_cloud/spare/chat_history.h"

#include "platform/doors/cloud.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/users/all_users.h"

Task<std::optional<std::vector<MessageTypesClass>>> FetchChatHistory(std::string teamID) {
    const auto found = co_await Cloud::find({Paths::GetLBTeamChatHistory(teamID)});
    if (!found) co_return std::nullopt;
    std::vector<MessageTypesClass> messages;
    for (const CloudDocument& document : *found)
        if (UserPtr sender = AllUsers::GetUserDetail(document.id))
            for (const ChatEntry& entry : ChatEntry::allOf(document))
                messages.emplace_back(teamID, sender->ID, sender->DisplayName, entry.time, entry.kind, entry.text);
    co_return messages;
}
