// The two popups that are a search field over a list of players: the one that finds new playmates, and the one that
// invites playmates into the player's team.
#pragma once
#include "shell/popups/popup.h"
#include "social/friends/friend_list.h"

class PlayerSearchPopup : public PopOpenCloseAnim {
  public:
    Ref<TextField> inputField;
    Ref<FriendList> list;

    void build(std::string title, std::string emptyText);
    void OpenPopup();
    virtual void ClosePopup();
    void FindClick(std::string text);
    void ResetUsers();

  protected:
    virtual void drawUsers() {}  // at each opening
    virtual std::vector<FriendLine> usersToOffer() const = 0;
    virtual Routine search(std::string text) = 0;

  private:
    Routine setUp();
    RoutineHandle coroutine;
    bool searched_ = false;
    Subscriptions changes_;
};

// Those who have asked, the newest first, and then strangers of about the player's level.
class FriendsRequestPopupController : public PlayerSearchPopup {
  public:
    static inline Ref<FriendsRequestPopupController> instance;
    static constexpr int rows = 20;
    static bool IsSubStringExist(const std::string& full, const std::string& searched);  // never in a number
    void ClosePopup() override;

  private:
    void drawUsers() override;
    std::vector<FriendLine> usersToOffer() const override;
    Routine search(std::string text) override;
    std::vector<std::string> suggested_;
};

class FriendsInviteToTeamPopUpController : public PlayerSearchPopup {
  public:
    static inline Ref<FriendsInviteToTeamPopUpController> Instance;
    static std::vector<UserPtr> GetCurrentExistedAddedUsers();  // friends of both kinds who aren't in the team

  private:
    std::vector<FriendLine> usersToOffer() const override;
    Routine search(std::string text) override;
};
