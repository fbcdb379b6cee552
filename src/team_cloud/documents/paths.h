// Where the documents of the team world lie. A path is "" before the cloud has started, and for an id that can't be a
// piece of a path: many ids come from other players. The caller then leaves the cloud alone.
#pragma once
#include <string>

struct FirebaseDocumentPaths {
    using Id = const std::string&;
    static constexpr const char *FBLeaderBoard = "FBLeaderBoardNew", *LeaderBoard = "LeaderBoard",
                                *LBData = "LBDataNewTST", *LBData_Old = "LBData", *LBTeam = "LBTeam",
                                *LBTeamChat = "LBChat", *LBTeamChatHistory = "Messages", *LBAllLifeData = "LBLivesData",
                                *SpinRootData = "SpinRootData", *LBInbox = "Inbox",
                                *GlobalChatRoot = "GlobalChatDataBase",
                                *GlobalChatDocumentDataID = "GlobalChatDocumentData",
                                *GlobalChatMessagesDataID = "GlobalChatMessagesData";
    static constexpr int AvtarPicFromFacebook = 0;  // the avatar that stands for the player's own photo

    static bool IsFirebaseInitialized();

    static std::string GetLBDataPath();
    static std::string GetLBUserData(Id user);
    static std::string GetOldLBUser(Id user);
    static std::string GetLBTeamPath();
    static std::string GetLBTeamData(Id team);
    static std::string GetLBTeamChatPath();
    static std::string GetLBTeamChatHistoryRoot(Id team);
    static std::string GetLBTeamChatHistory(Id team);
    static std::string GetChatUserDoc(Id team, Id user);
    static std::string GetLBLifeUserData(Id user);
    static std::string GetInboxCollection();
    static std::string GetInboxDocument(Id message);
    static std::string GetSpinJackpotUserRoot();
    static std::string GetGlobalChatCollection();
    static std::string GetGlobalChatUserDoc(Id chatUserID);
};
using Paths = FirebaseDocumentPaths;
