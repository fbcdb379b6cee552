// The hub's chat of the player's team. Besides words and stickers it has the team's notices, requests for lives, which
// pay their helpers, the gifts of pass buyers, and for the leader of a private team the requests to join.
#pragma once
#include "social/chat/chat_room.h"

class ChatTeamPanel : public ChatRoom {
  public:
    static constexpr int coinsForHelp = 100, fullestInbox = 11;

    void Show();  // follows the team's chat
    void CheckForNewChatMessagesData();
    void answerRequest(const ChatLine& request, bool accepted) override;
    void ClaimCookPassClick(const ChatLine& gift, Vec2 from) override;
    void onEnable() override;
    void onDisable() override;

  private:
    Task<bool> post(MessageType kind, std::string text, const PaymentMark& mark) override;
    Task<bool> SendHelpAndRequestMessage(ChatLine request, Vec2 from) override;
    RestTime restOfRequests() const override { return {"AskHeart_Timer", 4 * 60}; }
    int livesInARequest() const override { return 5; }
    bool mayWrite() const override;
    bool mayAsk() const override;
    bool mayHelp() const override;
    bool canShowMessage(const ChatLine& line) const override;

    std::set<std::pair<std::string, int64_t>> tidied_;  // requests that this game has tried to delete
    bool changed_ = false;
    Subscriptions changes_;
};
