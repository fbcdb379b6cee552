// What testers could do to chats, friends and teams, where no server forbids it. On nobody else's device it does
// anything.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "team_cloud/documents/chat_message.h"

struct GlobalChatTester {
    std::string Tst_UserId, Tst_Message;
    MessageType Tst_MessageType = MessageType::ChatType;
    std::vector<int> messagesToDelete;  // their places among those that are held

    Task<bool> Tst_OnSendGlobalMessage() const;
    Task<bool> Tst_OnDeleteMessages() const;
    static Task<bool> Tst_OnDeleteAllGlobalChatData();
};

struct GameFriendsTester {
    int Tst_DeleteRequest = 0, Tst_AcceptRequest = 0;  // the request's place in the list
    std::string addFriendRequest;                      // who is to be asked
    std::string sentFromUser, messageData;
    MessageType messageType = MessageType::ChatType;

    Task<bool> Tst_OnDeleteRequest() const;
    Task<bool> Tst_OnAcceptRequest() const;
    Task<bool> Tst_OnAddFriendRequest() const;
    Task<bool> Tst_SendMessageToGameFriend() const;
    static Task<bool> Tst_DeleteMyFriendsData();
    static Task<bool> Tst_DeleteCollection();  // everybody's friends, and what they wrote
};

Task<bool> TestRemovedFromTheMessage(const std::string& TestTeamID);  // as if its leader had removed the player
