/*
 * Reads and writes the records of playmates as JSON text and keeps the rules of a friendship's
 * chat. Reading is lenient: a malformed entry is dropped and a malformed value gets its default,
 * but a friendship without its members is no friendship at all. Within a chat the time of a
 * message serves as its key, so appending gives each new message a free time, and the last seen
 * message of a member is stored as such a time. The count of new messages follows from where that
 * time stands in the list.
 */
#include "social/friends/records.h"

#include "accounts/social_network.h"
#include "core/services/utilities.h"
#include "platform/json.h"
#include "platform/shared_json.h"

using std::ranges::count;

JSON_FIELDS(GameFriendRequest, sentFromUser, sentToUser, requestDateTime)
JSON_FIELDS(GameFriend, userID, friendshipUniqueID)

template <class Entry>
static std::vector<Entry> soundEntries(const Json& record, const char* list) {
    std::vector<Entry> entries;
    if (!record.contains(list) || !record[list].is_array()) return entries;
    // The try sits inside the loop, so it covers one entry at a time: of three entries with a
    // malformed second, the first and third are kept.
    for (const Json& entry : record[list]) try {
            entries.push_back(entry.get<Entry>());
        } catch (const Json::exception&) {}
    return entries;
}

template <class Value>
static Value soundValue(const Json& record, const char* name) try {
    // A missing name gives the default by itself; a value of the wrong type throws and ends up
    // with the same default.
    return record.value(name, Value());
} catch (const Json::exception&) { return {}; }

// ------------------------------------------------------------------ A player's requests and playmates

bool GameFriend::IsFbFriend() const {
    return facebookLoginScript::instance && facebookLoginScript::instance->IsFbFriend(userID);
}

bool UserGameFriendsData::DoesGameFriendRequestExist(const GameFriendRequest& request) const {
    return count(gameFriendRequests, request) > 0;
}
bool UserGameFriendsData::DoesGameFriendExist(const std::string& userID) const {
    return count(gameFriends, userID, &GameFriend::userID) > 0;
}
bool UserGameFriendsData::DoesGameFriendExistWithFriendShipId(const std::string& id) const {
    return count(gameFriends, id, &GameFriend::friendshipUniqueID) > 0;
}
void UserGameFriendsData::RemoveGameFriend(const std::string& userID) {
    std::erase_if(gameFriends, [&](auto& it) { return it.userID == userID; });
}
void UserGameFriendsData::dropRequestsOfFriends() {
    std::erase_if(gameFriendRequests, [this](auto& it) {
        // Both ends are checked, because a player's list holds the requests they sent as well as
        // those they received.
        return DoesGameFriendExist(it.sentFromUser) || DoesGameFriendExist(it.sentToUser);
    });
}

std::string UserGameFriendsData::toText() const {
    return jsonText({{"gameFriendRequests", gameFriendRequests}, {"gameFriends", gameFriends}});
}

UserGameFriendsData UserGameFriendsData::fromText(std::string_view text) try {
    const Json record = parseSharedJson(text);
    // Text that can't be parsed gives an empty record, which callers can't tell from a player
    // without requests and playmates.
    return {soundEntries<GameFriendRequest>(record, "gameFriendRequests"),
            soundEntries<GameFriend>(record, "gameFriends")};
} catch (const Json::exception&) { return {}; }

// ------------------------------------------------------------------ A friendship

bool IsSenderEqual(const GameFriendChatData& a, const GameFriendChatData& b) {
    return a.chatUserID == b.chatUserID && a.chatTime == b.chatTime && a.chatMessageType == b.chatMessageType;
}

bool GameFriendshipData::joins(const std::string& one, const std::string& other) const {
    // The two must differ, or one member compared with themselves would count as a friendship.
    return one != other && count(friendIds, one) && count(friendIds, other);
}

static size_t placeOf(const GameFriendshipData& friendship, const std::string& userID) {
    const size_t place = std::ranges::find(friendship.friendIds, userID) - friendship.friendIds.begin();
    // An unknown player gets the largest index, which fails the range checks of both callers.
    return place < friendship.friendIds.size() ? place : SIZE_MAX;
}

int GameFriendshipData::GetNewMessagesCount(const std::string& userID) const {
    const size_t member = placeOf(*this, userID);
    if (member >= lastSeenMessageTime.size() || lastSeenMessageTime[member] == 0)
        return int(gameFriendChatDatas.size());
    auto seen = std::ranges::find(gameFriendChatDatas, lastSeenMessageTime[member], &GameFriendChatData::chatTime);
    // With five messages and the third one seen, the distance to the end is 3 and two are new. A
    // time that isn't in the list gives -1, which is raised to 0.
    return std::max(int(gameFriendChatDatas.end() - seen) - 1, 0);
}

void GameFriendshipData::OnSetLastSeenMessage(const std::string& userID, int64_t messageTime) {
    const size_t member = placeOf(*this, userID);
    // A time that belongs to no message is refused: the count would not find it and would report
    // nothing new.
    if (member < lastSeenMessageTime.size() && count(gameFriendChatDatas, messageTime, &GameFriendChatData::chatTime))
        lastSeenMessageTime[member] = messageTime;
}

// The time is moved on until no other message has it: with 100 and 101 taken, a message at 100 is
// stored under 102. The sender's mark is set after the message is in the list, since
// OnSetLastSeenMessage looks for it there.
void GameFriendshipData::append(GameFriendChatData message) {
    while (count(gameFriendChatDatas, message.chatTime, &GameFriendChatData::chatTime)) ++message.chatTime;
    gameFriendChatDatas.push_back(message);
    OnSetLastSeenMessage(message.chatUserID, message.chatTime);
    if (gameFriendChatDatas.size() <= longestChat) return;
    // Must come before the oldest message is erased. A mark left on its time would no longer be
    // found, and the count would be 0 where all 300 remaining messages are new.
    std::ranges::replace(lastSeenMessageTime, gameFriendChatDatas.front().chatTime, 0);  // all the rest are new then
    gameFriendChatDatas.erase(gameFriendChatDatas.begin());
}

// The time to a hundredth of a second, from the year on, and five digits by chance.
std::string GameFriendshipData::newId() {
    const DateTime now = GameUtilities::Now();
    const std::string at = now.text();  // "03/02/2026 10:00:00"
    std::string id;
    // For the time above the pairs are 26, 03, 02, 10, 00 and 00, which gives "260302100000".
    for (size_t pair : {8, 0, 3, 11, 14, 17}) id += at.substr(pair, 2);
    // Adding 100 and cutting the first digit keeps a leading zero: 7 hundredths become 107 and
    // then "07". The ID is 19 digits long in all.
    return id + std::to_string(100 + now.ticks / 100'000 % 100).substr(1) + std::to_string(randomInt(10'000, 99'999));
}

std::string GameFriendshipData::toText() const {
    Json chat = Json::array();
    // Each message is parsed back from its own text, so that it is nested as an object and not as
    // a quoted string.
    for (const GameFriendChatData& message : gameFriendChatDatas) chat.push_back(parseJson(message.toText()));
    return jsonText({{"friendshipUniqueID", friendshipUniqueID},
                     {"friendIds", friendIds},
                     {"friendshipStartDateTime", friendshipStartDateTime},
                     {"gameFriendChatDatas", chat},
                     {"lastSeenMessageTime", lastSeenMessageTime}});
}

std::optional<GameFriendshipData> GameFriendshipData::fromText(std::string_view text) try {
    const Json record = parseSharedJson(text);
    // The members are the one part that must be there: if they are missing or of the wrong type,
    // this throws and the result is empty.
    GameFriendshipData it{soundValue<std::string>(record, "friendshipUniqueID"), record.at("friendIds"),
                          soundValue<int64_t>(record, "friendshipStartDateTime")};
    for (const Json& entry : soundEntries<Json>(record, "gameFriendChatDatas"))
        if (auto message = GameFriendChatData::fromText(jsonText(entry))) it.gameFriendChatDatas.push_back(*message);
    it.lastSeenMessageTime = soundEntries<int64_t>(record, "lastSeenMessageTime");
    // Two marks are kept whatever the text held: a missing one becomes 0, so all messages count as
    // new, and extra ones are cut off.
    it.lastSeenMessageTime.resize(2);
    return it;
} catch (const Json::exception&) { return {}; }
