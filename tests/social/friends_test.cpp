/*
 * Checks friends and the inbox from the stored text up to what the player is told. The record
 * tests work on text alone and show which entries survive reading; the others put documents into a
 * test cloud, start changes through the manager or the inbox handler, and step frames until the
 * answers are in. Changes started before a step overlap, which is how two devices or players
 * acting at once are played. Results are checked both in the manager's own view and in the
 * documents read back.
 */
#include "../team_cloud/world_fixture.h"
#include "social/friends/friends_manager.h"
#include "social/inbox/inbox_panel.h"
#include "social/spare/calls.h"

using enum MessageType;

TEST(FriendsRecords, KeepTheirFormAndOutliveBadEntries) {
    // The text must come back letter for letter, so the order of the fields counts too.
    const std::string text = R"({"gameFriendRequests":[{"sentFromUser":"1","sentToUser":"2","requestDateTime":5}],)"
                             R"("gameFriends":[{"userID":"3","friendshipUniqueID":"77"}]})";
    EXPECT_EQ(UserGameFriendsData::fromText(text).toText(), text);
    // Of the three friends, 7 is no object and [] is no ID, so one is left; requests that aren't a
    // list don't spoil the friends.
    EXPECT_EQ(
        UserGameFriendsData::fromText(R"({"gameFriends":[7,{"userID":[]},{"userID":"3"}],"gameFriendRequests":1})")
            .gameFriends.size(),
        1u);
    // Brackets 21 deep cost only the entry that holds them. The next ID contains a quote and a
    // bracket, which must be read as text and not as the end of the list.
    const std::string deep = std::string(21, '[') + std::string(21, ']');
    EXPECT_EQ(UserGameFriendsData::fromText(R"({"gameFriends":[{"userID":"2","friendshipUniqueID":)" + deep +
                                            R"(},{"userID":"\"]","friendshipUniqueID":"7"},{"userID":1e30}]})")
                  .toText(),
              R"({"gameFriendRequests":[],"gameFriends":[{"userID":"\"]","friendshipUniqueID":"7"}]})");
    // Unreadable text gives an empty friends record, but no friendship at all, so callers can tell
    // that there is no chat.
    for (const char* broken : {"", "[]", "7", "{", R"({"friendIds":[1]})"}) {
        EXPECT_TRUE(UserGameFriendsData::fromText(broken).gameFriends.empty());
        EXPECT_FALSE(GameFriendshipData::fromText(broken)) << broken;
    }
    // Only the third message is readable: the first has a number for its sender, the second an
    // unknown type. So player 2 has one new message, and none once time 9 is noted as seen.
    auto chat = GameFriendshipData::fromText(
        R"({"friendIds":["1","2"],"friendshipUniqueID":7,"lastSeenMessageTime":[],"gameFriendChatDatas":[{"chatUserID":1},)"
        R"({"chatUserID":"1","chatMessageType":99},{"chatUserID":"1","chatTime":9,"chatMessageType":2,"chatMessage":"hi"}]})");
    EXPECT_EQ(chat->GetNewMessagesCount("2"), 1);
    chat->OnSetLastSeenMessage("2", 9);
    EXPECT_EQ(chat->GetNewMessagesCount("2"), 0);
}

// All messages bear the time 100, so time alone can't tell new from seen. Writing counts as having
// read for the writer, whereas the other's count climbs with each message and stops at 300.
TEST(FriendsRecords, CountWhatIsNewAlsoWithinASecondAndInALongChat) {
    GameFriendshipData chat{"77", {"1", "2"}};
    chat.append({"2", 100, ChatType, "first"});
    for (int sent = 1; sent <= 400; ++sent) {
        chat.append({"1", 100, ChatType, "again"});
        ASSERT_EQ(chat.GetNewMessagesCount("1"), 0);
        ASSERT_EQ(chat.GetNewMessagesCount("2"), std::min(sent, 300));
    }
}

TEST(InboxCards, AnEventIsInTheNewsOrAmongTheRewards) {
    using enum EventStatus;
    for (auto [status, isNews, isReward] : {std::tuple{active, true, false},
                                            {activeAndCanCollect, true, true},
                                            {canCollect, false, true},
                                            {completedAndCollected, false, false}}) {
        EXPECT_EQ(IsActiveAndProgressable(status), isNews) << int(status);
        EXPECT_EQ(IsCollectable(status), isReward) << int(status);
    }
}

// The users must be in the cloud before the world loads, and the world before the template is
// copied; the manager's Instance is used only after the 60 frames. The player of this game is 17.
struct Friends : WithTeamWorld {
    Friends() {
        for (const char* id : {"17", "18", "19"}) putUser(id, 40);
        loadWorld();
        copyTemplate("Social/Friends", &TeamScreens::hub->node());
        step(60);
    }
    static GameFriendsManager& manager() { return *GameFriendsManager::Instance; }
    // A change that isn't done after 60 frames counts as refused, and result() is never asked of
    // an unfinished task.
    static bool held(Task<bool> change) {
        step(60);
        return change.done() && change.result();
    }
    void putFriends(const std::string& user, const UserGameFriendsData& data) {
        put("UserGameFriendDataBase/" + user, {{"UserGameFriendsData", data.toText()}});
    }
    // Reads the document itself, so a test sees what other players would get and not what the
    // manager remembers.
    static UserGameFriendsData stored(const std::string& user) {
        auto read = Cloud::get("UserGameFriendDataBase/" + user);
        step(30);
        return UserGameFriendsData::fromText(read.result().document.text("UserGameFriendsData"));
    }
};

TEST_F(Friends, ChangesAtTheSameMomentAllStand) {
    putFriends("17", {{{"19", "17"}}, {}});
    putFriends("18", {{{"5", "18"}}, {}});
    // Both are started before any frame runs, so neither can build on the other's outcome. The
    // request to 18 must also keep the one from 5, which makes two.
    Task<bool> asked = manager().SendFriendRequest("18"), accepted = manager().AcceptGameFriendRequest("19");
    EXPECT_TRUE(held(asked) && held(accepted));
    EXPECT_TRUE(manager().IsAlreadyRequestSent("18"));
    EXPECT_EQ(stored("18").gameFriendRequests.size(), 2u);
    const GameFriendshipData* shared = manager().GetGameFriendshipDataWithUser("19");
    ASSERT_TRUE(shared);
    EXPECT_EQ(shared->friendIds, (std::vector<std::string>{"19", "17"}));
    EXPECT_EQ(shared->friendshipUniqueID.size(), 19u);
    // Both friends must hold the same ID, as it leads to the one record they share.
    EXPECT_EQ(stored("19").gameFriends.at(0).friendshipUniqueID,
              manager().userGameFriendsData.gameFriends.at(0).friendshipUniqueID);
}

TEST_F(Friends, TwoWhoAskEachOtherAtOnceAreFriends) {
    putFriends("17", {{{"18", "17"}}, {}});
    putFriends("18", {{{"18", "17"}}, {}});
    // The request from 18 is already stored, so asking back makes a friendship on both sides and
    // uses the request up instead of adding a second one.
    EXPECT_TRUE(held(manager().SendFriendRequest("18"))) << "this game hasn't heard yet that 18 has asked";
    EXPECT_TRUE(manager().IsUserFriend("18"));
    EXPECT_TRUE(manager().GetGameFriendshipDataWithUser("18"));
    EXPECT_EQ(stored("18").gameFriends.size(), 1u);
    EXPECT_TRUE(stored("18").gameFriendRequests.empty());
}

TEST_F(Friends, WhatCannotBeIsRefused) {
    putFriends("17", {{{"18", "17"}}, {{"19", "../../other"}}});
    // Here the manager must first hear of the stored request and friend, or the refusals below
    // would rest on an empty list.
    step(60);
    EXPECT_FALSE(held(manager().SendFriendRequest("18"))) << "they have asked first";
    EXPECT_FALSE(held(manager().AcceptGameFriendRequest("20"))) << "nobody asked";
    EXPECT_FALSE(held(manager().SendFriendRequest("17")));
    EXPECT_FALSE(held(manager().SendFriendRequest("a/b")));
    EXPECT_FALSE(held(manager().SendChatToGameFriend(ChatType, "hi", "../../other")));
    // A friend whose friendship ID can't serve as a document name can still be removed.
    EXPECT_TRUE(held(manager().RemoveFriend("19")));
    EXPECT_FALSE(manager().IsUserFriend("19"));
}

using Inbox = WithTeamWorld;

// Of five messages two are listed: 102 has no text, 103 has a number for it, and 104 is sent to
// nobody.
TEST_F(Inbox, ListsThisPlatformsMessagesNewestFirstAndNotesAClaimOnce) {
    put(Paths::GetInboxDocument("101"), {{"messageSendTime", 101}, {"sendTo", {"Android"}}, {"messageText", "old"}});
    put(Paths::GetInboxDocument("102"), {{"sendTo", {"IOS", "Android"}}});
    put(Paths::GetInboxDocument("103"), {{"sendTo", {"Android"}}, {"messageText", 7}});
    put(Paths::GetInboxDocument("104"), {{"messageText", "for nobody"}});
    put(Paths::GetInboxDocument("105"), {{"sendTo", {"Android"}}, {"messageText", "new"}});
    // Both claims start before a frame runs, like two devices of one player. Exactly one may
    // answer true, and the player is noted once.
    auto phone = InboxHandler::MakeUserMessageRewardClaimed("17", "101");
    auto tablet = InboxHandler::MakeUserMessageRewardClaimed("17", "101");
    step(60);
    EXPECT_NE(phone.result(), tablet.result()) << "one of them pays";
    auto read = InboxHandler::LoadInboxMessages();
    step(60);
    ASSERT_EQ(read.result()->size(), 2u);
    EXPECT_EQ(read.result()->front().messageText, "new");
    EXPECT_EQ(read.result()->back().claimedBy, std::vector<std::string>{"17"});
}

TEST_F(Inbox, TellsOfARemovalWhileTheTeamMayExist) {
    putUser("17", 40);
    putTeam("5", {{"18", 40}});
    auto noticeOf = [](const char* stored) {
        CurrentUser::User().IsUserRemovedBytheLeader = stored;
        return Label(Inbox_Message::removalNotice()).plain();
    };
    // Before the world is loaded the name stored behind the colon is used, and its markup is shown
    // as typed. Afterwards the team's present name replaces it, and a team that isn't found, like
    // 6, gives no notice.
    EXPECT_EQ(noticeOf("5:Old: \\<b>"), "You have been removed from the team Old: \\<b> by the leader!");
    ASSERT_TRUE(loadWorld());
    EXPECT_EQ(noticeOf("5:Old"), "You have been removed from the team Team 5 by the leader!");
    for (const char* stored : {"", "5", "6:Gone"}) EXPECT_EQ(noticeOf(stored), "") << stored;
}
