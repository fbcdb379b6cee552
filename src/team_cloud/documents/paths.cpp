/*
 * Puts paths together from fixed names and ids. root gives the collection's name once the cloud
 * has started and "" before; below adds one piece, or returns "" if the path so far is empty or
 * the piece won't do. So a failure at any step runs through to the end, and the public methods
 * need no checks of their own.
 */
#include "team_cloud/documents/paths.h"

#include "core/services/cloud_start.h"
#include "core/services/supplement.h"
#include "platform/doors/cloud.h"

bool Paths::IsFirebaseInitialized() { return FirebaseCommonInitilizer::IsFirebaseInitialized; }

static std::string root(const char* collection) { return Paths::IsFirebaseInitialized() ? collection : ""; }
static std::string below(const std::string& path, const std::string& id) {
    return path.empty() || isBlank(id) || !Cloud::isId(id) ? "" : path + "/" + id;
}
static std::string inWorld(const char* collection) {
    // Collections and documents take turns: FBLeaderBoardNew/LeaderBoard/LBDataNewTST is a
    // collection, and an id below it names a document.
    return below(below(root(Paths::FBLeaderBoard), Paths::LeaderBoard), collection);
}

std::string Paths::GetLBDataPath() { return inWorld(LBData); }
std::string Paths::GetLBUserData(Id user) { return below(GetLBDataPath(), user); }
std::string Paths::GetOldLBUser(Id user) { return below(inWorld(LBData_Old), user); }
std::string Paths::GetLBTeamPath() { return inWorld(LBTeam); }
std::string Paths::GetLBTeamData(Id team) { return below(GetLBTeamPath(), team); }
std::string Paths::GetLBTeamChatPath() { return inWorld(LBTeamChat); }
std::string Paths::GetLBTeamChatHistoryRoot(Id team) { return below(GetLBTeamChatPath(), team); }
std::string Paths::GetLBTeamChatHistory(Id team) { return below(GetLBTeamChatHistoryRoot(team), LBTeamChatHistory); }
// For team 12 and user 34 this is FBLeaderBoardNew/LeaderBoard/LBChat/12/Messages/34. A bad team
// id empties the whole path, however good the user's is.
std::string Paths::GetChatUserDoc(Id team, Id user) { return below(GetLBTeamChatHistory(team), user); }
std::string Paths::GetLBLifeUserData(Id user) { return below(inWorld(LBAllLifeData), user); }
std::string Paths::GetInboxCollection() { return inWorld(LBInbox); }
std::string Paths::GetInboxDocument(Id message) { return below(GetInboxCollection(), message); }
std::string Paths::GetSpinJackpotUserRoot() { return below(root(FBLeaderBoard), SpinRootData); }
std::string Paths::GetGlobalChatCollection() {
    return below(below(root(GlobalChatRoot), GlobalChatDocumentDataID), GlobalChatMessagesDataID);
}
std::string Paths::GetGlobalChatUserDoc(Id chatUserID) { return below(GetGlobalChatCollection(), chatUserID); }
