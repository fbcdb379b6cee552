// What could be told the popups, the lists, the inbox and the friends, and asked of them. Nobody does.
#pragma once
#include <string>
#include <vector>

#include "core/state/event_info.h"
#include "social/chat/chat_room.h"
#include "social/chat/lives_inbox.h"
#include "social/friends/friends_manager.h"
#include "social/friends/records.h"
#include "social/inbox/inbox_service.h"
#include "social/leaderboards/lists.h"
#include "social/popups/popup_manager.h"
#include "social/team/find_team.h"
#include "social/team/hub.h"
#include "team_cloud/module/screens.h"

void SavePopupsData(PopupManager& popups);
inline void OffAllPopups(PopupManager& popups) { popups.WhichPopupOn(SelectPopup::None, true); }
Vec2 PopupInitilized(PopupView& popup);            // stands as it does before it opens; where that is
void UpdateOnActive(CommunityTabController& hub);  // the tab that fits the player

// --- Lists
struct SpareUserDelegates : LeaderBoardUserDelegates {
    static inline Signal<const UserPtr&> onRemoveUser;
};
template <class List>  // of players or of teams
void OnInitalizeData(List& list) {
    list.onEnable();
    list.onDisable();
}
template <class List>
RecycledList& GetRecyclableScrollRect(const List& list) {
    return *list._recyclableScrollRect;
}
// The list of all teams hears of one.
void AddTeam(JoinTeamScroller& list, const TeamPtr& team);
void ModifiedTeam(JoinTeamScroller& list, const TeamPtr& team);
void RemoveTeam(JoinTeamScroller& list, const TeamPtr& team);

struct CookPassLevelUser {
    std::string UserID, DisplayName;
    int Avtar = 0, Frame = 0, StartScore = 0, RoundScore = 0, Rank = 0;
    bool IsClaimed = false;
    int LevelTime = 0;
};
struct CookPassLevelUsersClass {
    int64_t StartDate = 0;
    std::string CurrentUserID;
    std::vector<CookPassLevelUser> eventGrpUsers;
};
struct PlayMatesClass {
    std::vector<std::string> eventGrpUsers;
};

// --- Chats and lives
bool CanRequestLife(const RestTime& rest);
void OnChatBtnClicked();  // asks for a text, and says what it was
Task<bool> DeleteCurrentUserLivesDoc();
Task<bool> DeleteFriendChat(const std::string& friendshipId);  // with all that the two have written
Task<bool> DeleteFriendChatData(int64_t messageTime, std::string text, const std::string& friendshipId);
void OnGameFriendsShipDataChatVisited(GameFriendshipData& friendship, const std::string& userID);

// Lives that playmates have given in a private chat. The game's own are in the player's document of lives.
struct PlaymatesHelps {
    static inline Signal<> onGameFriendsManagerInitialized;
    std::vector<ChatLine> heartHelpsChats;
    void SetHeartHelpChats(const GameFriendshipData& friendship);
    Task<bool> OnDeleteHeartHelpRequest(std::string sender, int64_t messageTime);  // false: there was none
};
// A life's row that asks for its giver's present name.
class LivesDataWithHelper : public LivesData {
  public:
    GivenLife helpUser;
    Ref<Label> userNameText;
    const GivenLife& GethelpUser() const { return helpUser; }
    void UpdateMail();
};
void UpdateLives(LifeSendGetManager& inbox, const PlaymatesHelps& playmates);  // with theirs

// --- The inbox
Task<bool> SendInboxMessageTo(InboxMessage message);  // for testers, where no server forbids it
Task<> SendDummyMessage(InboxMessage dummyMessage);
Task<> ReadMyInbox(Ref<InboxHandler> inbox);
bool IsActiveAndProgressable(EventStatus status);  // it belongs among the news
bool IsCollectable(EventStatus status);            // or among the rewards
