// Two players go on playing while tests/server/odd_writer.py sends whatever JSON it can think of as a third. Whatever
// they share must stay as they wrote it, and readable for a game; and a game may go on writing it.
#include <gtest/gtest.h>

#include <chrono>

#include "platform/doors/internal/cloud_back_end.h"
#include "platform/json.h"
#include "social/friends/records.h"
#include "team_cloud/documents/team_record.h"
#include "team_cloud/documents/user_record.h"

using namespace engine;

namespace {

// Null when the variable isn't set; the test is then not instantiated, so neither pointer is used.
const char* const server = std::getenv("BRISOLO_TEST_GATEWAY");
const char* const playTime = std::getenv("BRISOLO_ODD_SECONDS");

const std::string root = "FBLeaderBoardNew/LeaderBoard/", teamPath = root + "LBTeam/7", inbox = root + "Inbox/5",
                  room = "GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData/",
                  friendship = "UserGameFriendshipDataBase/f";

// One player with their own connection. `cloud` is made from `login`, so it must stay declared
// after it.
struct Mate {
    std::string id, login;
    std::shared_ptr<CloudBackEnd> cloud = CloudBackEnd::at(server + ("&user=" + login));
    std::string path(const std::string& collection) const { return collection + "/" + id; }
    std::string user() const { return path(root + "LBDataNewTST"); }
    std::string chat() const { return path(root + "LBChat/7/Messages"); }
    std::string friends() const { return path("UserGameFriendDataBase"); }

    // As a game does: reads, decides, and begins again if somebody has been faster.
    void change(const std::string& path, const std::function<Json(const CloudDocument&)>& decide) {
        // The commit holds only if the document still has the version that was read; otherwise all
        // is read and decided anew. `decide` may therefore run up to 50 times and must depend only
        // on the document it is given.
        for (int tries = 0; tries < 50; ++tries) {
            const CloudDocument before = cloud->get(path);
            if (cloud->commit(CloudBatch().merge(path, decide(before)), {{path, before.version}}, 0)) return;
        }
        FAIL() << path << " is never left alone";
    }
};

// One player's turn: first what only one of the two writes, in a single batch without version
// checks, then the records both write, each through change().
void write(Mate& me, const Mate& other, int turn) {
    const int64_t now = time(nullptr);
    const std::string words = std::to_string(turn);
    CloudBatch batch;
    // A merge leaves the other fields of the document alone, whereas the set below replaces the
    // whole document, so that the world's chat holds one message for each player.
    batch.merge(me.user(), {{"ReachLevel", turn}, {"LastUpdateTime", now}})
        .merge(me.chat(), {{"5", "ChatType:" + words}});
    batch.set(room + me.id,
              Json::object({{std::to_string(now), GlobalChatData{me.id, now, MessageType::ChatType, words}.toText()}}));
    if (me.id == "1") batch.update(teamPath, {{"TeamName", "Owls " + words}});
    EXPECT_TRUE(me.cloud->commit(batch, {}, 0));
    for (const Mate* owner : {&std::as_const(me), &other})
        me.change(owner->friends(), [&](const CloudDocument& before) {
            auto list = UserGameFriendsData::fromText(before.text("UserGameFriendsData"));
            const std::string& mate = owner == &me ? other.id : me.id;
            // Removing before adding keeps one entry for each friend, however many turns are
            // played. In Ann's own list the friend is Bob, and in Bob's list it is Ann.
            list.RemoveGameFriend(mate);
            list.gameFriends.push_back({mate, "f"});
            return Json{{"UserGameFriendsData", list.toText()}};
        });
    me.change(friendship, [&](const CloudDocument& before) {
        auto shared = GameFriendshipData::fromText(before.text("UserGameFriendShipData"));
        // The first turn finds no readable friendship and begins one; later turns append to what
        // is there.
        if (!shared) shared = GameFriendshipData{"f", {"1", "2"}, now};
        shared->append({me.id, now, MessageType::ChatType, words});
        return Json{{"UserGameFriendShipData", shared->toText()}};
    });
}

// Checks through one player's connection what the other wrote. Both must have written this turn
// already, as the turn's number is expected everywhere.
void read(Mate& me, const Mate& other, int turn) {
    const std::string words = std::to_string(turn);
    const auto user = LBUserDetail::from(me.cloud->get(other.user()));
    EXPECT_EQ(user->ReachLevel, turn);
    EXPECT_EQ(user->AvtarPic, 50);
    const auto team = TeamDetail::from(me.cloud->get(teamPath));
    // Joins three fields into one check: in turn 3 they give "Owls 3", "1" and "Private", so "Owls
    // 31Private".
    EXPECT_EQ(team->TeamName + team->Leader + team->TeamType, "Owls " + words + "1Private");
    EXPECT_EQ(team->TeamUserIDs, "1,2");
    const auto entries = ChatEntry::allOf(me.cloud->get(other.chat()));
    EXPECT_TRUE(std::ranges::count(entries, words, &ChatEntry::text)) << "the team's chat";
    const CloudDocument spoken = me.cloud->get(room + other.id);
    // Stops here if the document isn't as written, because the next step takes its first field.
    ASSERT_EQ(spoken.fields->size(), 1u);
    const auto message = GlobalChatData::fromText(spoken.text(spoken.fields->begin().key()));
    EXPECT_TRUE(message && message->chatMessage == words) << "the world's chat";
    const auto list = UserGameFriendsData::fromText(me.cloud->get(other.friends()).text("UserGameFriendsData"));
    EXPECT_TRUE(list.DoesGameFriendExist(me.id)) << "playmates";
    const auto shared = GameFriendshipData::fromText(me.cloud->get(friendship).text("UserGameFriendShipData"));
    ASSERT_TRUE(shared);
    EXPECT_TRUE(std::ranges::count(shared->gameFriendChatDatas, words, &GameFriendChatData::chatMessage));
    const CloudDocument gift = me.cloud->get(inbox);
    EXPECT_EQ(gift.text("messageText") + jsonText(gift.fields->at("messageRewardData")),
              R"(A gift[{"Amount":250,"SelectRewardType":1}])");
    // The news must also bring only documents that have fields, for the other player and for the
    // team.
    for (const auto& news : me.cloud->news({{{root + "LBDataNewTST"}, other.id, ""}, {{root + "LBTeam"}, "7", ""}}))
        for (const CloudDocument& document : news.documents) EXPECT_TRUE(document.fields);
}

struct OddWriter : testing::TestWithParam<int> {};

}  // namespace

TEST_P(OddWriter, SpoilsNothing) {
    Mate ann{"1", "Ann"}, bob{"2", "Bob"};
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(std::atoi(playTime));
    // Ends with the time or with the first turn that fails. A thrown refusal is turned into a
    // failure that names its turn, so it ends the loop in the same way.
    for (int turn = 1; std::chrono::steady_clock::now() < end && !HasFailure(); ++turn) try {
            write(ann, bob, turn);
            write(bob, ann, turn);
            read(ann, bob, turn);
            read(bob, ann, turn);
        } catch (const std::exception& refusal) { ADD_FAILURE() << "turn " << turn << ": " << refusal.what(); }
}
// The value 0 is never used; the vector only decides whether the test runs once or, without both
// variables, not at all. The next line keeps gtest from counting that as a failure.
INSTANTIATE_TEST_SUITE_P(Server, OddWriter, testing::ValuesIn(std::vector(server&& playTime ? 1 : 0, 0)));
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(OddWriter);
