/*
 * Loads the inbox messages of one platform from the cloud, keeps a list that the game can add to,
 * and pays the rewards of a message. LoadInboxMessages only returns what it read; nothing reaches
 * inboxMessages except through AddMessage or from outside. A claim starts in claimRewards, which
 * hands the payment a note to write and the rewards as JSON text. The note runs
 * MakeUserMessageRewardClaimed with a mark, and pay turns the text back into rewards.
 */
#include "social/inbox/inbox_service.h"

#include "core/save/save_store.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "platform/doors/cloud.h"
#include "platform/doors/device.h"
#include "platform/json.h"
#include "shell/rewards/claim.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/user_manager.h"

JSON_FIELDS(InboxRewardDataType, SelectRewardType, Amount)
JSON_FIELDS(InboxMessage, messageSendTime, messageText, messageRewardData, sendTo, claimedBy, version)

bool InboxMessage::isPatchNote() const {
    return !sendTo.empty() &&
           (sendTo[0] == InboxHandler::patchNoteIdAndroidKey || sendTo[0] == InboxHandler::patchNoteIdIOSKey);
}

void InboxHandler::onWake() {
    // The held messages carry one player's claims, so a change of login empties the list.
    changes_.add(GameDelegates::onUpdateLogInStatus, [this] { inboxMessages.clear(); });
}

Task<std::optional<std::vector<InboxMessage>>> InboxHandler::LoadInboxMessages() {
    const CloudQuery all{Paths::GetInboxCollection()};
    if (all.collection.empty()) co_return std::nullopt;
    const auto documents = co_await Cloud::find(all);
    // One for the query and one for each document it brought: 12 documents add 13, a failed query
    // adds 1.
    APIHandler::FirebaseReadRequestCount += 1 + (documents ? int(documents->size()) : 0);
    if (!documents) co_return std::nullopt;
    const std::string platform =
        Device::system() == Device::System::android ? patchNoteIdAndroidKey : patchNoteIdIOSKey;
    std::vector<InboxMessage> messages;
    for (const CloudDocument& document : *documents) try {
            const auto message = document.fields->get<InboxMessage>();
            // Inserting at the front reverses the order of arrival, so newest first holds as long
            // as the documents arrive oldest first.
            if (!message.sendTo.empty() && message.sendTo[0] == platform) messages.insert(messages.begin(), message);
        } catch (const Json::exception&) {}  // the others still show
    co_return messages;
}

void InboxHandler::AddMessage(InboxMessage message) {
    // The text alone decides: a message with the same text but other rewards is dropped, and no
    // signal goes out.
    if (std::ranges::count(inboxMessages, message.messageText, &InboxMessage::messageText)) return;
    inboxMessages.push_back(message);
    onInboxMessageDataAdded(message);
}

// Another device may have had it since the messages were read.
Task<bool> InboxHandler::MakeUserMessageRewardClaimed(std::string userID, std::string messageID, PaymentMark mark) {
    const std::vector<std::string> paths{Paths::GetInboxDocument(messageID)};
    // The decision copies what it uses, so its verdict comes back through a shared pointer; a
    // plain bool would change only in the copy.
    auto isDue = std::make_shared<bool>();
    Cloud::Decision claim = [=](const std::vector<CloudDocument>& documents) {
        // A missing document counts as not due, just like one whose claimedBy already holds the
        // user; both give an empty batch.
        const Json fields = documents[0].fields ? *documents[0].fields : Json::object();
        const Json claimedBy = fields.value("claimedBy", Json::array());
        *isDue = documents[0].fields && std::ranges::count(claimedBy, Json(userID)) == 0;
        CloudBatch batch;
        if (!*isDue) return batch;
        // The mark goes into the same update as the user's ID, so neither is written without the
        // other.
        mark.addTo(batch.update(paths[0], {{"claimedBy", Cloud::arrayUnion({userID})}}));
        return batch;
    };
    ++APIHandler::FirebaseUpdateRequestCount;
    // An empty batch can go through as well, so success of the transaction isn't enough; isDue is
    // read last, once the decision has run.
    if (paths[0].empty() || userID.empty() || !co_await Cloud::transact(paths, claim) || !*isDue) co_return false;
    if (instance)
        for (InboxMessage& held : instance->inboxMessages)
            if (std::to_string(held.messageSendTime) == messageID) held.claimedBy = {userID};
    co_return true;
}

// The game may be anywhere when a claim that was cut off is paid; only the map shows it.
static void pay(const std::string& noted) {
    const auto rewards = parseJson(noted).get<std::vector<InboxRewardDataType>>();
    // One reward comes without a box, two or more share a common one.
    claim(*MyDB::instance, {.name = Claim::eachTime,
                            .rewards = GameUtilities::ConvertToRewardDataTypeList(rewards),
                            .header = "Inbox Rewards",
                            .everyClock = true,
                            .unseen = Scenes::current() != "LevelScene",
                            .box = rewards.size() > 1 ? RewardBoxType::Common : RewardBoxType::None});
}
static const CloudPayment payment{"InboxRewards", pay};

Task<bool> InboxHandler::claimRewards(InboxMessage message) {
    // The message is gone once claimRewards returns, so the note holds its own copy of the id.
    const CloudPayment::Write note = [id = std::to_string(message.messageSendTime)](const PaymentMark& mark) {
        return MakeUserMessageRewardClaimed(CurrentUser::User().ID, id, mark);
    };
    return payment.dueWith(note, jsonText(message.messageRewardData));
}

Task<bool> InboxHandler::UpdateMessage(const std::string& messageID, const InboxMessage& updatedMessageData) {
    return FirebaseTeamChatAdmin::CheckIsTester() ? Cloud::set(Paths::GetInboxDocument(messageID), updatedMessageData)
                                                  : notWritten();
}

Task<bool> InboxHandler::DeleteMessage(const std::string& messageID) {
    return FirebaseTeamChatAdmin::CheckIsTester() ? Cloud::remove(Paths::GetInboxDocument(messageID)) : notWritten();
}
