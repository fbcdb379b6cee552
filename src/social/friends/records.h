// Friends in the game are called playmates. Each player has a document with their requests and playmates, and each
// friendship has one with its chat; either holds one field, which is a record below as JSON text. Others write into
// both, so an entry that is malformed is left out and the rest stands.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "team_cloud/chat/global_listener.h"

// It is listed for both players.
struct GameFriendRequest {
    std::string sentFromUser, sentToUser;
    int64_t requestDateTime = 0;  // Unix seconds
    bool operator==(const GameFriendRequest& other) const {
        return sentFromUser == other.sentFromUser && sentToUser == other.sentToUser;
    }
};

struct GameFriend {
    std::string userID, friendshipUniqueID;
    bool IsFbFriend() const;
};

struct UserGameFriendsData {
    std::vector<GameFriendRequest> gameFriendRequests;
    std::vector<GameFriend> gameFriends;

    bool DoesGameFriendRequestExist(const GameFriendRequest& request) const;
    bool DoesGameFriendExist(const std::string& userID) const;
    bool DoesGameFriendExistWithFriendShipId(const std::string& id) const;
    void RemoveGameFriendRequest(const GameFriendRequest& request) { std::erase(gameFriendRequests, request); }
    void RemoveGameFriend(const std::string& userID);
    void dropRequestsOfFriends();

    std::string toText() const;
    static UserGameFriendsData fromText(std::string_view text);
};

using GameFriendChatData = GlobalChatData;
// Still true when the body has changed, as a request for a life does.
bool IsSenderEqual(const GameFriendChatData& a, const GameFriendChatData& b);

struct GameFriendshipData {
    static constexpr size_t longestChat = 300;  // messages: the longest of them still fit into one document

    std::string friendshipUniqueID;
    std::vector<std::string> friendIds;  // who asked, and who accepted
    int64_t friendshipStartDateTime = 0;
    std::vector<GameFriendChatData> gameFriendChatDatas{};  // the oldest first
    std::vector<int64_t> lastSeenMessageTime{0, 0};         // for each of the two; 0: none

    bool joins(const std::string& one, const std::string& other) const;
    int GetNewMessagesCount(const std::string& userID) const;
    void OnSetLastSeenMessage(const std::string& userID, int64_t messageTime);
    void append(GameFriendChatData message);  // under a second of its own, and seen by its sender

    static std::string newId();
    std::string toText() const;
    static std::optional<GameFriendshipData> fromText(std::string_view text);
};
