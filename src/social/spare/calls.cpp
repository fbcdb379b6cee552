#include "social/spare/calls.h"

#include "social/popups/popup_view.h"

void SavePopupsData(PopupManager& popups) {
    for (auto& popup : popups.PopupList) popup->SaveData();
}

Task<bool> SendInboxMessageTo(const InboxMessage& message) {
    return InboxHandler::UpdateMessage(std::to_string(message.messageSendTime), message);
}

Task<bool> DeleteFriendChatData(int64_t time, std::string text, const std::string& id) {
    return GameFriendsManager::UpdateGameFriendshipDataWithGameFriendshipId(
        id, [=](GameFriendshipData& it, CloudBatch&) {
            return std::erase_if(it.gameFriendChatDatas, [&](auto& message) {
                       return message.chatTime == time && message.chatMessage == text;
                   }) > 0;
        });
}

void OnGameFriendsShipDataChatVisited(GameFriendshipData& friendship, const std::string& userID) {
    if (!friendship.gameFriendChatDatas.empty())
        friendship.OnSetLastSeenMessage(userID, friendship.gameFriendChatDatas.back().chatTime);
}
