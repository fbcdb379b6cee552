// The signed-in player's playmates, requests and friendships, followed while the map is open. Every change is one
// transaction over all the documents that it concerns, and is seen here when it comes back through the listeners.
#pragma once
#include <functional>
#include <map>

#include "accounts/cloud_payments.h"
#include "platform/doors/cloud.h"
#include "social/friends/records.h"
#include "team_cloud/documents/user_record.h"

struct GameFriendsManagerData {
    static constexpr int heartRequestRestTimeInMinutes = 240, teammateRequestRestTimeInMinutes = 60;
};

class GameFriendsManager : public Single<GameFriendsManager> {
  public:
    struct DataStructure {  // two collections, each with the one field of its documents
        static constexpr const char *UserGameFriendDataBase = "UserGameFriendDataBase",
                                    *DocumentGameFriendsData = "UserGameFriendsData";
        static constexpr const char *UserGameFriendshipDataBase = "UserGameFriendshipDataBase",
                                    *DocumentGameFriendShipData = "UserGameFriendShipData";
    };
    static inline Signal<> onGameFriendsDataChanged;  // once the players that it names are in AllUsers
    static inline Signal<> onGameFriendshipDataChanged, onGameFriendshipDataRemoved;

    UserGameFriendsData userGameFriendsData;
    std::vector<GameFriendshipData> myGameFriendshipsData;
    bool isInitializing = false, isInitialized = false;

    void InitializeGameFriendsManagerData();  // for whoever is signed in now, unless it follows them already
    void ClearManagerData();
    void hurry(const std::string& friendshipId, bool hurried);  // while its chat is on the screen

    bool IsUserFriend(const std::string& user) const { return userGameFriendsData.DoesGameFriendExist(user); }
    bool IsAlreadyRequestSent(const std::string& user) const {
        return userGameFriendsData.DoesGameFriendRequestExist({UserID, user});
    }
    bool IsUserRequested(const std::string& user) const {
        return userGameFriendsData.DoesGameFriendRequestExist({user, UserID});
    }
    int GetRequestToRespondCount() const;
    std::vector<UserPtr> askingUsers() const;  // in the order of their requests
    int newMessagesFrom(const std::string& user) const;
    // None, or good until the next turn.
    const GameFriendshipData* GetGameFriendshipDataWithUser(const std::string& user) const;
    const GameFriendshipData* GetGameFriendshipDataWithFriendShipId(const std::string& id) const;

    // --- Each is true when things are as it was to make them.
    Task<bool> SendFriendRequest(const std::string& user);
    Task<bool> AcceptGameFriendRequest(const std::string& sender) { return befriend(sender, true); }
    Task<bool> DeleteGameFriendRequest(const std::string& sender);
    Task<bool> AddNewGameFriend(const std::string& user) { return befriend(user, false); }  // without asking them
    Task<bool> RemoveFriend(const std::string& user);

    Task<bool> SendChatToGameFriend(MessageType kind, std::string text, const std::string& friendshipId,
                                    const PaymentMark& mark = {});
    Task<bool> SendTeamInviteToFriend(const std::string& user);
    // Changes the stored record, and may add to the batch; false leaves all as it is.
    using FriendshipChange = std::function<bool(GameFriendshipData&, CloudBatch&)>;
    static Task<bool> UpdateGameFriendshipDataWithGameFriendshipId(std::string id, FriendshipChange change);

    void onWake() override;
    void onStart() override { InitializeGameFriendsManagerData(); }
    void onDestroy() override;

  private:
    Task<bool> befriend(const std::string& user, bool onRequest);
    void takeFriends(const CloudRead& read);
    void OnListenGameFriendShipData();
    void takeFriendship(const std::string& id, const CloudRead& read);
    void LoadUserGameFriendsIfNotLoaded();

    std::string UserID;  // whose these are
    CloudListener gameFriendRequestsListner;
    std::map<std::string, CloudListener> gameFriendListeners;  // by friendship
    Subscriptions changes_;
};

// Tells the player `done`, which is in their language, or else that it went wrong.
void tellWhenDone(Task<bool> asked, std::string done);
