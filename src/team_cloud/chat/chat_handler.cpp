/*
 * Packs requests for lives and season-pass gifts into the text of a chat message, reads them back,
 * and announces a bought pass. The two readers differ on bad input: a request with a malformed
 * giver is refused as a whole, while a gift falls back to the defaults of PassGift.
 * SendCookPassMessage packs a gift, posts it through Team_Chat_Operations and marks the buyer's
 * own record.
 */
#include "team_cloud/chat/chat_handler.h"

#include "core/enum_names.h"
#include "core/services/supplement.h"
#include "core/state/sign_in_state.h"
#include "team_cloud/chat/chat_operations.h"
#include "team_cloud/users/user_manager.h"

MessageType ChatHandler::GetMessageTypeFromString(std::string_view name) {
    return memberNamed<MessageType>(name).value_or(MessageType::ChatType);
}

std::string ChatHandler::SetHeartCountIntoStringFormat(int count, int totalCount, const HeartRequest::Givers& givers) {
    std::string body = std::to_string(count) + "/" + std::to_string(totalCount) + "/";
    // The comma follows the last giver too, and the reader depends on it: a third piece without
    // any comma is taken as having no givers.
    for (auto& [key, time] : givers) body += "{" + key + ":" + std::to_string(time) + "},";
    return body;
}

std::optional<HeartRequest> ChatHandler::GetHeartCountFromStringFormat(std::string_view body) {
    HeartRequest request;
    const auto pieces = piecesOf(body, "/");
    if (pieces.size() >= 3 && pieces[2].find(',') != std::string::npos)
        for (const std::string& entry : piecesOf(pieces[2], ",")) {
            // "{1_17:300}" becomes "1_17" and "300". An entry with fewer than two parts is
            // skipped, but a third part, a time that is no number or a giver named twice makes the
            // whole request malformed.
            const auto parts = filledPiecesOf(entry, "{:}");
            if (parts.size() < 2) continue;
            const auto time = wholeNumber(parts[1]);
            if (parts.size() > 2 || !time ||
                std::ranges::count(request.givers, parts[0], &HeartRequest::Givers::value_type::first))
                return {};
            request.givers.emplace_back(parts[0], *time);
        }
    // The count comes from the givers and not from the text's first number: "9/5/{1_17:300},"
    // gives 1 of 5. Without a readable total, count and total keep their defaults.
    if (auto total = pieces.size() >= 2 ? wholeNumber<int>(pieces[1]) : std::nullopt) {
        request.count = int(request.givers.size());
        request.total = *total;
    }
    return request;
}

std::string ChatHandler::SetCookPassClaimUsersMsg(RewardType rewardType, int Amount,
                                                  const std::vector<std::string>& ids) {
    std::string body = std::string(nameOf(rewardType)) + "/" + std::to_string(Amount) + "/";
    // An id is written only where it first occurs, and blank ones are left out. From 17, 23, 17
    // comes "17,23,", whose last comma adds no one when it is read.
    for (auto id = ids.begin(); id != ids.end(); ++id)
        if (!isBlank(*id) && std::find(ids.begin(), id, *id) == id) body += *id + (id + 1 == ids.end() ? "" : ",");
    return body;
}

PassGift ChatHandler::GetCookPassClaimMsg(std::string_view body) {
    PassGift gift;
    const auto pieces = piecesOf(body, "/");
    if (pieces.size() < 3) return gift;
    // Only these two names are recognised; any other leaves the type at Coin.
    for (RewardType type : {RewardType::Diamond, RewardType::InfiniteHeartTime})
        if (pieces[0] == nameOf(type)) gift.rewardType = type;
    // An unreadable amount also leaves the list of claimers empty, with the amount at its default
    // of 100.
    if (auto amount = wholeNumber<int>(pieces[1])) {
        gift.amount = *amount;
        gift.claimedBy = filledPiecesOf(pieces[2], ",");
    }
    return gift;
}

Task<bool> ChatHandler::SendCookPassMessage(RewardType rewardType, int Amount, PaymentMark mark) {
    const std::string id = CurrentUser::loginId();
    if (!APIHandler::isOpen() || !SignInState::IsLoggedIn || id.empty()) co_return false;
    UserPtr buyer = CurrentUser::record();
    // Before users and teams are loaded, the cached record can't tell whether there is a team, so
    // it is read from the cloud.
    if (!APIHandler::IsLoadedUsersAndTeams()) buyer = (co_await UserManager::readUser(id)).user;
    if (!buyer || isBlank(buyer->ID)) co_return false;
    // Without a team there is no chat to post in, and the payment's mark is written by itself.
    if (isBlank(buyer->TeamID)) co_return co_await mark.alone();
    UserManager::UpdatedUserIfRequire();  // a server wants to know of the purchase first
    const std::string gift = SetCookPassClaimUsersMsg(rewardType, Amount, {id});
    Task<bool> posted = Team_Chat_Operations::post(*buyer, MessageType::CookPassType, gift, mark);
    // The buyer may have come from the read above, so for a player who is still signed in the flag
    // goes on the record that CurrentUser holds.
    if (CurrentUser::User().ID == id) buyer = CurrentUser::record();
    buyer->IsPurchasedCookPass = true;
    UserManager::UpdateUserToServer(*buyer);
    co_return co_await posted;
}
