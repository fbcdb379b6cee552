// The chat with one playmate, in a popup under their name. A request here asks for one life, and one wait holds for all
// private chats.
#pragma once
#include "social/chat/chat_room.h"

class PopOpenCloseAnim;

class GameFriendChatPopUpController : public ChatRoom {
  public:
    static inline Ref<GameFriendChatPopUpController> Instance;
    Ref<PopOpenCloseAnim> popup;
    Ref<Node> panel;

    // Makes them a playmate first where they aren't one, under the overlay.
    static Task<> openWith(std::string userId);
    void OnOpenPopUp(const std::string& friendshipId);
    void OnClosePopUp();

  private:
    Task<bool> post(MessageType kind, std::string text, const PaymentMark& mark) override;
    Task<bool> SendHelpAndRequestMessage(ChatLine request, Vec2) override;
    RestTime restOfRequests() const override;
    int livesInARequest() const override { return 1; }
    bool canShowMessage(const ChatLine& line) const override;
    void refresh();
    void fetchInvitingTeams(const std::vector<ChatLine>& lines);

    std::string friendshipId_;  // none while it is closed
    std::string gameFriendUser;
    std::set<std::string> fetchedTeams_;  // asked for since it opened
    Subscriptions changes_;
};

// False, under the overlay for a while at most, when there is no friendship with them and none can be made.
Task<bool> awaitFriendshipWith(std::string userId);
