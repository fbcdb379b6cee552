// The chat of the player's own team, followed live while the teams' hub is in the scene (TeamScreens::hub). The
// listener turns changed documents into changed messages; the manager keeps them in order for the screen.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/doors/cloud.h"
#include "team_cloud/documents/chat_message.h"

struct TeamChatHistory {
    static std::vector<MessagePtr>& CurrentTeamChatHistoryData();  // by time
    static void ClearTeamChatHistory() { CurrentTeamChatHistoryData().clear(); }
};

struct CurrentTeamChatListener {
    using Callback = std::function<void(const MessagePtr&, CloudChange::Kind, const std::string& teamID)>;
    static bool IsTeamChatListnerActive();
    static void StartListener(const std::string& teamID, Callback callback);  // all that is there comes as added
    static void StopListner();
    static void hurry(bool hurried);                // while the chat is on the screen
    static void forget(const std::string& player);  // who has deleted their data
};

struct CurrentTeam_ChatManager {
    static inline Signal<> onTeamPanelChatModified;  // after all the changes that came together
    static inline Signal<> onNewMsgAddUpdate;        // after each
    static inline bool IsChatLoaded = false;

    static void ListenMyTeamChat(const std::string& teamId);
    static void FlusOldChatPanel();  // stops listening, and clears
    static void ClearChatData();
    static void forget();  // the same without telling the screens: they are going, or the player is another

    // As they are shown: the founding, the conversation, the requests to join.
    static std::vector<MessagePtr> GetChatMessageData();
    // How many wait for this player's answer. Only the leader of a private team has any to give, and so follows the
    // chat from the map on.
    static int requestsToAnswer();
    static Task<bool> DeleteChatTypeAllMessages();

    static void OnCurrentTeamChatMsgUpdate(const MessagePtr& msg, CloudChange::Kind change, const std::string& teamid);
};
