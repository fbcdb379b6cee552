// What could be asked of the team world, and done in it. Nobody does.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/draw/bitmap.h"
#include "team_cloud/documents/chat_message.h"
#include "team_cloud/documents/team_record.h"
#include "team_cloud/documents/user_record.h"
#include "team_cloud/module/team_world.h"

// --- For the log
std::string ToString(const MessageTypesClass& message);
std::string ToString(const TeamDetail& team);
std::string ToString(const LBUserDetail& user);
std::string GetMessageString_NewLurnaCreate(const MessageTypesClass& message);
std::string ShowDictionary(const std::map<std::string, std::string>& dict);

struct LBUserDetailArgs {
    UserPtr user;
    std::string message;
};

// --- Loading
inline void LoadUsersAndTeamsIfNotLoaded_Call() { APIHandler::LoadUserAndTeamsIfNotLoaded_UsingTask(true); }
// `afterAll` hears once all steps are done, or one has failed.
void AppandActions(Done afterAll, const std::vector<std::function<void(Done)>>& steps);

// --- Players
Task<bool> RemoveUser(std::string id);
void FetchUser(const std::string& id, std::function<void(bool found, UserPtr user)> callback);
void LoadUserIfNotLoaded(const std::string& id);
Task<bool> AddLifeRequest(const std::string& askerId, const std::string& giverId, int64_t time = 0);  // 0 is now

Task<bool> DeleteLifeRequestOf(const std::string& userId);  // all lives that wait for the player
// The whole texture, from its lower left corner.
Bitmap& GetSpriteFromTexcture(Node& node, std::shared_ptr<const Texture> texture);

// --- Teams
Task<bool> AddNewTeamToServer(TeamDetail& team);  // the whole document
Task<bool> DeleteTeamFromServer(std::string id);  // with its chat; its cached members are without a team
Task<bool> DeleteAllTeams();                      // for testers only, as the next
Task<bool> DeleteAllChat();
int GetGlobalTeamTournamentScore(const std::string& teamId, bool isCheckPrevious);
bool IsCurrentTeamHasCoLeader();
bool IsCurrentTeamCoLeaderLoaded();

// --- Their chats
Task<bool> ModifiedMessage(const std::string& teamID, const MessageTypesClass& message);  // false: it is gone
Task<bool> DeleteRequestingHeartMessages(std::string teamID, std::string userID);         // false without any
void DeleteMessageOnUIChatHistory(const MessageTypesClass& message);                      // here only
int CurrentGeneratedChat();
Task<> ChatPanelActive();
