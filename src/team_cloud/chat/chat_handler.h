// What travels inside a message's text: a request for lives with those who have given one, and a season-pass buyer's
// gift with those who have claimed it.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "accounts/cloud_payments.h"
#include "core/engine.h"
#include "core/state/reward.h"
#include "team_cloud/documents/chat_message.h"

// "2/5/{1_17:300},{2_23:400},": each giver is their place, "_" and their id, with the time in ticks.
struct HeartRequest {
    using Givers = std::vector<std::pair<std::string, int64_t>>;
    int count = 0, total = 5;
    Givers givers;
};

// "Coin/250/17,23": the buyer comes first.
struct PassGift {
    static constexpr int coins = 250;  // all that a pass gives; the text may be a lie
    RewardType rewardType = RewardType::Coin;
    int amount = 100;
    std::vector<std::string> claimedBy;
};

struct ChatHandler {
    static MessageType GetMessageTypeFromString(std::string_view name);  // ChatType for what is no kind

    static std::string SetHeartCountIntoStringFormat(int count, int totalCount, const HeartRequest::Givers& givers);
    static std::optional<HeartRequest> GetHeartCountFromStringFormat(std::string_view body);  // none: it is malformed
    static std::string SetCookPassClaimUsersMsg(RewardType rewardType, int Amount, const std::vector<std::string>& ids);
    static PassGift GetCookPassClaimMsg(std::string_view body);

    // Tells the buyer's team, if there is one, and gives the buyer the golden frame. False when it failed.
    static Task<bool> SendCookPassMessage(RewardType rewardType, int Amount, PaymentMark mark);
};
