// What could be told the popups, the inbox and the friends. Nobody does.
#pragma once
#include <string>

#include "social/friends/friends_manager.h"
#include "social/friends/records.h"
#include "social/inbox/inbox_service.h"
#include "social/popups/popup_manager.h"

void SavePopupsData(PopupManager& popups);
inline void OffAllPopups(PopupManager& popups) { popups.WhichPopupOn(SelectPopup::None, true); }

Task<bool> SendInboxMessageTo(const InboxMessage& message);  // for testers, where no server forbids it

Task<bool> DeleteFriendChatData(int64_t messageTime, std::string text, const std::string& friendshipId);
void OnGameFriendsShipDataChatVisited(GameFriendshipData& friendship, const std::string& userID);
