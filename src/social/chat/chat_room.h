// What the team's chat, the world's and a private one have in common: a list of messages over a bar to write in. Each
// kind of chat is a ChatRoom that says where its messages come from and go to.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "accounts/cloud_payments.h"
#include "core/time/date_time.h"
#include "platform/ui/ui.h"
#include "team_cloud/chat/chat_handler.h"
#include "team_cloud/chat/global_listener.h"

using ChatLine = GlobalChatData;  // a message of any chat

// The wait between two requests, by the trusted clock. The save has the last one's time, in ticks.
struct RestTime {
    const char* key;
    int minutes;
    int64_t lastElsewhere = 0;  // counts while the save has none
    TimeSpan left() const;      // 0 when it is over
    std::string text() const;   // "03:59:58"
    // Begins when `post` has held.
    Task<bool> beginWith(CloudPayment::Write post) const;
};

// Whether the player has given a life to this request today.
bool hasHelped(const HeartRequest& request);
// The request with the player as one more giver; none when it is full or malformed, or they have helped today.
std::optional<std::string> withOwnHelp(const std::string& body);

class ChatRoom : public Component {
  public:
    static constexpr int longestMessage = 500;
    Ref<RecycledList> infiniteScroll;
    Ref<TextField> inputField;
    Ref<Button> AskHeartBtn;
    Ref<Node> NoRecordFound, bottomButton;
    std::vector<ChatLine> chatMessageDatas;  // those that are shown

    void build();                            // fills its node
    void show(std::vector<ChatLine> lines);  // of them those that can be; a reader near the bottom stays there
    void GoToBottom();

    // --- The bar
    void SendMessageBtnClick();
    void StickerBtnClick();
    void AskHeartBtnClick();
    void showRest();

    // --- A message's buttons, at `from`
    void HelpBtnClick(const ChatLine& request, Vec2 from);
    virtual void answerRequest(const ChatLine&, bool /*accepted*/) {}
    virtual void ClaimCookPassClick(const ChatLine&, Vec2 /*from*/) {}
    static Task<> OnButtonClick_ViewTeam(std::string teamId);

  protected:
    virtual Task<bool> post(MessageType kind, std::string text, const PaymentMark& mark) = 0;
    virtual Task<bool> SendHelpAndRequestMessage(ChatLine request, Vec2 from) = 0;
    virtual RestTime restOfRequests() const = 0;
    virtual int livesInARequest() const = 0;
    virtual bool mayWrite() const;  // else a toast tells why
    virtual bool mayAsk() const { return mayWrite(); }
    virtual bool mayHelp() const;
    virtual bool canShowMessage(const ChatLine& line) const;
    static void follow(Task<bool> work);  // of a message's button; a failure is told

  private:
    static Task<> deliver(Ref<ChatRoom> room, MessageType kind, std::string text);
    float heightOf(const ChatLine& line);
    std::map<std::string, float> heights_;  // of texts: measuring is the costly part
    bool asking_ = false;
};
