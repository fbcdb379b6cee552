// The messages that the game's operators leave in the cloud for all players of one platform, and those that the game
// adds for this player.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "accounts/cloud_payments.h"
#include "core/engine.h"
#include "core/state/reward.h"

struct InboxMessage {
    int64_t messageSendTime = 0;  // ticks; also the document's id
    std::string messageText{};    // a backslash and an n stand for a line break
    std::vector<InboxRewardDataType> messageRewardData{};
    std::vector<std::string> sendTo{};  // the first tells the platform
    std::vector<std::string> claimedBy{};
    std::string version{};
    bool isLocal = false;           // made by the game, and in no document
    std::function<void()> view{};   // to what such a message speaks of
    std::function<bool()> isDue{};  // when it goes by itself once that is done

    bool isPatchNote() const;
};

class InboxHandler : public Single<InboxHandler> {
  public:
    static inline Signal<const InboxMessage&> onInboxMessageDataAdded;
    static constexpr const char *patchNoteIdAndroidKey = "Android", *patchNoteIdIOSKey = "IOS";
    std::vector<InboxMessage> inboxMessages;

    static Task<std::optional<std::vector<InboxMessage>>> LoadInboxMessages();  // the newest first; none: it failed
    void AddMessage(InboxMessage message);                                      // unless one with its text is held
    static Task<bool> MakeUserMessageRewardClaimed(std::string userID, std::string messageID, PaymentMark mark = {});
    static Task<bool> claimRewards(InboxMessage message);  // notes the claim and pays them

    // --- For testers; a server takes these from its operator only.
    static Task<bool> UpdateMessage(const std::string& messageID, const InboxMessage& updatedMessageData);
    static Task<bool> DeleteMessage(const std::string& messageID);

    void onWake() override;

  private:
    Subscriptions changes_;
};
