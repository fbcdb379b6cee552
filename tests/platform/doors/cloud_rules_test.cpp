// What a server lets players do to each other's documents; tests/server/hostile.py has what else a login may try. These
// cases exist only where a test server is named.
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "platform/doors/cloud_direct.h"
#include "platform/doors/internal/cloud_back_end.h"
#include "platform/json.h"

using namespace engine;

namespace {

const char* const server = std::getenv("BRISOLO_TEST_SERVER");
const char* const gateway = std::getenv("BRISOLO_TEST_GATEWAY");  // where players come through one

// Team 10 is public and team 20 private; 30 wants level 50, 40 is full and 50 has one member.
enum Player { lead = 1, deputy, mate, asker, outsider, applicant, rival, loner, newcomer };

const std::string root = "FBLeaderBoardNew/LeaderBoard/", inbox = root + "Inbox/1",
                  room = "GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData/",
                  friendship = "UserGameFriendshipDataBase/1", jackpot = "FBLeaderBoardNew/SpinRootData";

std::string id(int number) { return std::to_string(number); }
std::string user(int player) { return root + "LBDataNewTST/" + id(player); }
std::string team(int number) { return root + "LBTeam/" + id(number); }
std::string chat(int team, int sender) { return root + "LBChat/" + id(team) + "/Messages/" + id(sender); }
std::string lives(int player) { return root + "LBLivesData/" + id(player); }
std::string friends(int player) { return "UserGameFriendDataBase/" + id(player); }
std::string save(int player) { return "SaveUserDataRoot/" + id(player) + "/Data/GlobalData"; }
std::string mapping(int player) { return "UniqueIDPlatformRootNewTST/" + id(player); }
std::string telemetry(int player, const char* kind) { return "TestingData/1/Users/" + id(player) + "/" + kind + "/x"; }

CloudBatch merge(const std::string& path, const Json& fields) { return CloudBatch().merge(path, fields); }
CloudBatch drop(const std::string& path, const char* field) { return merge(path, {{field, Cloud::deleteField()}}); }
CloudBatch remove(const std::string& path) { return CloudBatch().remove(path); }
CloudBatch move(int player, const char* team) { return merge(user(player), {{"TeamID", team}, {"LastUpdateTime", 9}}); }

Json message(int sender, int kind, const char* text) {
    return {{"chatUserID", id(sender)}, {"chatTime", 5}, {"chatMessageType", kind}, {"chatMessage", text}};
}
Json privateChat(const std::vector<Json>& messages, int first = asker, int second = outsider) {
    Json data = {{"friendIds", Json::array({id(first), id(second)})}, {"gameFriendChatDatas", messages}};
    return {{"UserGameFriendShipData", jsonText(data)}};
}
Json friendList(const std::vector<int>& friends, const std::vector<int>& askers = {}, int owner = asker) {
    Json data = {{"gameFriendRequests", Json::array()}, {"gameFriends", Json::array()}};
    for (int it : friends) data["gameFriends"].push_back({{"userID", id(it)}, {"friendshipUniqueID", "1"}});
    for (int it : askers)
        data["gameFriendRequests"].push_back(
            {{"sentFromUser", id(it)}, {"sentToUser", id(owner)}, {"requestDateTime", 5}});
    return {{"UserGameFriendsData", jsonText(data)}};
}

CloudBatch world() {
    CloudBatch all;
    const char* teams[] = {"", "10", "10", "10", "10", "", "", "20", "50"};
    for (int player = lead; player <= loner; ++player)
        all.set(user(player), {{"TeamID", teams[player]}, {"ReachLevel", 20}, {"Request", 1}, {"ViewedUsers", "7"}});
    for (int player = 101; player <= 130; ++player) all.set(user(player), {{"TeamID", "40"}});
    auto addTeam = [&](int number, int leader, const char* type, int level) {
        all.set(team(number), {{"Leader", id(leader)}, {"TeamType", type}, {"RequiredLevel", level}, {"Member", 1}});
    };
    addTeam(10, lead, "Public", 0);
    addTeam(20, rival, "Private", 0);
    addTeam(30, 999, "Public", 50);
    addTeam(40, 101, "Public", 0);
    addTeam(50, loner, "Public", 0);
    Json crowd = Json::object();
    for (int time = 1000; time < 1199; ++time) crowd[id(time)] = "{}";
    return all.merge(team(10), {{"CoLeader", id(deputy)}})
        .set(chat(10, asker), {{"1", "ChatType:Hello"},
                               {"2", "RequestingHeartType:1/5/{1_1:300},"},
                               {"3", "RequestingHeartType:1/1/{1_1:300},"},
                               {"4", "CookPassType:Coin/250/4"}})
        .set(chat(10, outsider), {{"2", "RequestingHeartType:0/5/"}})
        .set(chat(20, applicant), {{"1", "RequestToJoinTeamType:wants to join"}})
        .set(chat(50, outsider), {{"1", "ChatType:Bye"}})
        .set(lives(asker), {{"1", "1:Lead"}})
        .set(room + id(asker), {{"4", jsonText(message(asker, 2, "Old"))}, {"5", jsonText(message(asker, 3, "0/3/"))}})
        .set(room + "999", crowd)
        .set(friends(asker), friendList({outsider}, {rival}))
        .set(friendship, privateChat({message(asker, 3, "0/1/")}))
        .set(inbox, {{"messageText", "A gift"}, {"claimedBy", Json::array({"1"})}})
        .set(save(asker), {{"GameTotalCoins", 5}})
        .set(mapping(asker), {{"Google", Json::array({"asker"})}});
}

std::string addressOf(int player) { return (gateway ? gateway : server) + ("&user=rules" + id(player)); }
bool runs(const std::string& address, const std::string& sql) {
    return std::system(("psql -XqAt '" + address + "' -c \"" + sql + "\" >/dev/null 2>&1").c_str()) == 0;
}

struct CloudRules : testing::TestWithParam<int> {
    DirectCloud operators{server};
    std::map<int, std::shared_ptr<CloudBackEnd>> games;

    void SetUp() override {
        std::string sql = "TRUNCATE cloud.documents, cloud.players;";
        for (int player = lead; player <= newcomer; ++player) {
            std::string login = "rules" + id(player);
            sql += "DROP ROLE IF EXISTS " + login + "; CREATE ROLE " + login +
                   " LOGIN PASSWORD 'only for tests' IN ROLE brisolo_player;" + "INSERT INTO cloud.players VALUES ('" +
                   login + "');";
        }
        ASSERT_TRUE(runs(server, sql));
        for (int player = lead; player <= loner; ++player)
            ASSERT_EQ(as(player).takeId("UniqueIDRoot/UniqueIDDoc", "UniqueIDDocName"), player);
        operators.commit(world());
        as(lead).commit(merge(team(10), {}).merge(team(20), {}).merge(team(50), {}), {},
                        0);  // their members are counted
    }
    CloudBackEnd& as(int player) {
        return *games.try_emplace(player, CloudBackEnd::at(addressOf(player))).first->second;
    }

    // Anything else than a refusal is a fault of the rules.
    static bool allowed(const std::function<void()>& deed) try {
        deed();
        return true;
    } catch (const std::exception& refusal) {
        EXPECT_STREQ(refusal.what(), "not allowed");
        return false;
    }
};

}  // namespace

TEST_P(CloudRules, WhoMayWriteWhat) {
    struct Case {
        const char* deed;
        CloudBatch batch;
        std::vector<int> may, mayNot;  // what these write is refused, or ignored
    };
    const Json newTeam = {{"Leader", id(outsider)}, {"TeamType", "Private"}};
    const Case cases[] = {
        {"move the counter", merge("UniqueIDRoot/UniqueIDDoc", {{"UniqueIDDocName", 1}}), {}, {lead}},
        {"set the store's version", merge("UpdateVersionRoot/Version", {{"Ios_Version", "9"}}), {}, {lead}},
        {"write where no rule is", merge("Things/a", {}), {}, {lead}},
        {"ask the clock", merge("TestTime/TimeStore", {{"myTimestamp", 1}}), {lead, newcomer}, {}},
        {"write a mapping", merge(mapping(asker), {{"Device", "x"}}), {asker}, {lead, newcomer}},
        {"guess a save", merge(save(asker), {{"GameTotalCoins", 5}}), {asker}, {lead}},
        {"delete a save", remove(save(asker)), {asker}, {lead}},
        {"send telemetry", merge(telemetry(asker, "LevelDocRoot"), {{"a", "b"}}), {asker}, {lead}},
        {"win the jackpot", merge(jackpot, {{"UserId", id(mate)}}), {mate}, {lead}},
        {"claim a gift", merge(inbox, {{"claimedBy", Cloud::arrayUnion({id(mate)})}}), {mate}, {asker}},
        {"unclaim a gift", merge(inbox, {{"claimedBy", Json::array({id(mate)})}}), {}, {mate}},
        {"post a gift", merge(root + "Inbox/2", {{"claimedBy", Json::array({id(mate)})}}), {}, {mate}},

        {"set a level", merge(user(mate), {{"ReachLevel", 99}}), {mate}, {lead}},
        {"delete a user", remove(user(mate)), {mate}, {lead}},
        {"join a public team",
         move(outsider, "10").merge(team(10), {{"TeamScore", 5}}).merge(chat(10, outsider), {{"9", "JoinedTeamType:"}}),
         {outsider},
         {lead}},
        {"join a private team", move(applicant, "20"), {rival}, {applicant, lead}},
        {"accept who never asked", move(outsider, "20"), {}, {rival, outsider}},
        {"join above one's level", move(outsider, "30"), {}, {outsider}},
        {"join a full team", move(outsider, "40"), {}, {outsider}},
        {"join no team at all", move(outsider, "60"), {}, {outsider}},
        {"found a team",
         move(outsider, "60").set(team(60), newTeam).merge(chat(60, outsider), {{"9", "StartNewTeamType:"}}),
         {outsider},
         {lead}},
        {"found a team anew", move(outsider, "20").set(team(20), newTeam), {}, {outsider}},
        {"kick",
         move(asker, "")
             .merge(user(asker), {{"IsUserRemovedBytheLeader", "10:x"}})
             .merge(chat(10, asker), {{"9", "LeaveType:Asker has left this Team"}, {"2", Cloud::deleteField()}}),
         {lead, deputy},
         {mate, rival}},
        {"kick and demote", move(asker, "").merge(user(asker), {{"ReachLevel", 1}}), {}, {lead}},
        {"take the leader out", move(lead, "").merge(team(10), {{"Leader", id(deputy)}}), {lead}, {deputy}},
        {"help", merge(user(asker), {{"Request", Cloud::increment(1)}, {"LastUpdateTime", 9}}), {mate}, {rival}},
        {"help twice", merge(user(asker), {{"Request", Cloud::increment(2)}}), {}, {mate}},
        {"help outside a team", merge(user(applicant), {{"Request", 2}}), {}, {outsider}},
        {"view a profile", merge(user(asker), {{"ViewedUsers", "7,5"}}), {outsider}, {mate}},
        {"wipe the viewers", merge(user(asker), {{"ViewedUsers", "5"}}), {asker}, {outsider}},

        {"rename a team", merge(team(10), {{"TeamName", "x"}}), {lead}, {deputy, rival}},
        {"promote", merge(team(10), {{"CoLeader", id(mate)}}), {lead}, {deputy, mate}},
        {"seize a team", merge(team(10), {{"Leader", id(mate)}}), {lead}, {mate}},
        {"count a team's lives", merge(team(10), {{"TeamRequest", 1}, {"Help", 1}}), {mate}, {rival}},
        {"refresh a rival", merge(team(10), {{"TrmScore", 1}, {"Member", 4}}), {rival}, {newcomer}},
        {"spoil a number", merge(team(10), {{"TrmScore", "many"}}), {}, {rival}},
        {"delete a team", remove(team(10)), {}, {lead, rival}},
        {"dissolve one's own", move(loner, "").remove(team(50)).remove(root + "LBChat/50"), {loner}, {}},
        {"dissolve another's", remove(team(50)), {}, {lead}},

        {"chat", merge(chat(10, mate), {{"9", "ChatType:Hi"}}), {mate}, {lead}},
        {"chat from outside", merge(chat(10, rival), {{"9", "ChatType:Hi"}}), {}, {rival}},
        {"ask to join", merge(chat(20, outsider), {{"9", "RequestToJoinTeamType:"}}), {outsider}, {rival}},
        {"tell of a promotion",
         merge(chat(10, asker), {{"9", "PromoteType:Asker has been promoted by the Leader"}}),
         {lead},
         {deputy, rival}},
        {"reword a message", merge(chat(10, asker), {{"1", "ChatType:Boo"}}), {asker}, {lead}},
        {"delete a message", drop(chat(10, asker), "1"), {asker, lead}, {deputy, rival}},
        {"give a life",
         merge(chat(10, asker), {{"2", "RequestingHeartType:2/5/{1_1:300},{2_3:400},"}})
             .append(lives(asker), 1, "3:Mate"),
         {mate},
         {deputy, rival}},
        {"wipe the givers", merge(chat(10, asker), {{"2", "RequestingHeartType:1/5/{1_3:400},"}}), {}, {mate}},
        {"delete an open request", drop(chat(10, asker), "2"), {}, {mate}},
        {"delete a full request", drop(chat(10, asker), "3"), {mate}, {rival}},
        {"delete a leaver's request", remove(chat(10, outsider)), {mate}, {rival}},
        {"claim a pass gift", merge(chat(10, asker), {{"4", "CookPassType:Coin/250/4,3"}}), {mate}, {deputy}},
        {"raise a pass gift", merge(chat(10, asker), {{"4", "CookPassType:Coin/999/4,3"}}), {}, {mate}},

        {"send a team-mate a life, or put it back", merge(lives(asker), {{"9", "3:Mate"}}), {mate, asker}, {lead}},
        {"send a playmate a life", merge(lives(asker), {{"9", "5:Out"}}), {outsider}, {}},
        {"send a stranger a life", merge(lives(asker), {{"9", "7:Rival"}}), {}, {rival}},
        {"take lives", remove(lives(asker)), {asker}, {lead}},

        {"chat with all", merge(room + id(mate), {{"5", jsonText(message(mate, 2, "Hi"))}}), {mate}, {lead}},
        {"chat as another", merge(room + id(mate), {{"5", jsonText(message(lead, 2, "Hi"))}}), {}, {mate, lead}},
        {"help anybody",
         merge(room + id(asker), {{"5", jsonText(message(asker, 3, "1/3/{1_7:9},"))}})
             .merge(room + id(rival), {{"5", jsonText(message(rival, 5, "4"))}}),
         {rival},
         {lead}},
        {"trim the oldest", drop(room + id(asker), "4"), {rival}, {}},
        {"trim one of the newest", drop(room + id(asker), "5"), {asker}, {rival}},
        {"delete what one has said and the lives that wait",
         remove(chat(10, asker)).remove(lives(asker)).remove(room + id(asker)),
         {asker},
         {lead}},

        {"ask to be friends", merge(friends(asker), friendList({outsider}, {rival, mate})), {mate}, {lead}},
        {"ask who has no list", merge(friends(loner), friendList({}, {mate}, loner)), {mate}, {lead}},
        {"end a friendship", merge(friends(asker), friendList({}, {rival})), {outsider, asker}, {rival}},
        {"delete a list", remove(friends(asker)), {asker}, {lead}},
        {"begin a friendship", merge(friendship + "2", privateChat({}, lead, rival)), {lead, rival}, {mate}},
        {"write to a friend",
         merge(friendship, privateChat({message(asker, 3, "0/1/"), message(outsider, 2, "Hi")})),
         {outsider},
         {asker, lead}},
        {"help a friend",
         merge(friendship, privateChat({message(asker, 3, "1/1/{1_5:9},")})).append(lives(asker), 1, "5:Out"),
         {outsider},
         {lead}},
        {"change the friend", merge(friendship, privateChat({}, asker, lead)), {}, {asker, lead}},
        {"delete a friendship", remove(friendship), {asker, outsider}, {lead}},
    };
    for (const Case& it : cases) {
        SCOPED_TRACE(it.deed);
        CloudBatch undo;
        std::set<std::string> paths{team(10), team(20), team(50)};
        for (auto& write : it.batch.writes) paths.insert(write.path);
        for (const std::string& path : paths) {
            auto before = operators.get(path).fields;
            before ? undo.set(path, *before) : undo.remove(path);
        }
        auto tries = [&](int player) { return allowed([&] { as(player).commit(it.batch, {}, 0); }); };
        for (int player : it.may) {
            EXPECT_TRUE(tries(player)) << "player " << player;
            operators.commit(undo);
        }
        for (int player : it.mayNot) {
            tries(player);
            for (auto& was : undo.writes) {
                auto now = operators.get(was.path).fields;
                EXPECT_EQ(now ? *now : Json(), was.fields ? *was.fields : Json()) << "player " << player;
            }
        }
    }
}

TEST_P(CloudRules, WhoMayReadWhat) {
    operators.commit(merge(telemetry(asker, "LevelDocRoot"), {}).merge(telemetry(asker, "AutoIncrementLevelRoot"), {}));
    const std::tuple<std::string, std::vector<int>, std::vector<int>> cases[] = {
        {"UniqueIDRoot/UniqueIDDoc", {}, {lead}},
        {mapping(asker), {asker}, {lead, newcomer}},
        {save(asker), {asker}, {lead, newcomer}},
        {telemetry(asker, "LevelDocRoot"), {}, {asker}},
        {telemetry(asker, "AutoIncrementLevelRoot"), {asker}, {lead}},
        {chat(10, asker), {mate}, {rival, outsider, newcomer}},
        {chat(20, applicant), {applicant, rival}, {outsider}},
        {lives(asker), {asker}, {mate}},
        {friendship, {asker, outsider}, {lead, newcomer}},
        {team(20), {newcomer}, {}},
        {friends(asker), {lead}, {}},
        {inbox, {lead}, {}},
    };
    for (auto& [path, may, mayNot] : cases) {
        SCOPED_TRACE(path);
        std::string collection = path.substr(0, path.rfind('/')), name = path.substr(path.rfind('/') + 1);
        auto lists = [&](int player) {
            std::vector<CloudDocument> found;
            allowed([&] { found = as(player).find({collection}); });
            return std::ranges::count(found, name, &CloudDocument::id) == 1;
        };
        // What there is, and what is written from then on.
        auto hears = [&](int player) {
            std::vector<CloudBackEnd::Watch> watches{{{collection}, "", ""}, {{collection}, name, ""}};
            const bool there = std::ranges::any_of(as(player).news(watches), [&](auto& news) {
                return std::ranges::count(news.documents, name, &CloudDocument::id) > 0;
            });
            for (CloudBackEnd::Watch& watch : watches) watch.mark = "heard";
            operators.commit(merge(path, {}));
            const bool written = std::ranges::any_of(as(player).news(watches), [&](auto& news) {
                return std::ranges::any_of(news.changes, [&](auto& it) { return it.document.id == name; });
            });
            EXPECT_EQ(there, written) << "player " << player;
            return there;
        };
        for (int player : may) EXPECT_TRUE(as(player).get(path).fields && lists(player) && hears(player)) << player;
        for (int player : mayNot)
            EXPECT_FALSE(allowed([&] { as(player).get(path); }) || lists(player) || hears(player)) << player;
    }
    EXPECT_EQ(as(lead).takeId("UniqueIDRoot/UniqueIDDoc", "UniqueIDDocName"), lead);
    EXPECT_FALSE(allowed([&] { as(newcomer).takeId(save(asker), "GameTotalCoins"); }));
    EXPECT_GT(as(newcomer).get("TestTime/TimeStore").number("myTimestamp"), 0);
    EXPECT_THROW(as(lead).find({root + "LBDataNewTST"}), std::exception);
}

TEST_P(CloudRules, AChatsListenerFollowsTheMembership) {
    CloudBackEnd::Watch watch{{root + "LBChat/10/Messages"}, "", ""};
    auto heard = [&] {
        auto news = as(outsider).news({watch}).at(0);
        watch.mark = news.mark;
        return (news.whole ? "whole " : "") + std::to_string(news.documents.size());
    };
    EXPECT_EQ(heard(), "whole 1");
    as(outsider).commit(move(outsider, "10"), {}, 0);
    EXPECT_EQ(heard(), "whole 2");
    EXPECT_EQ(heard(), "0");
    as(lead).commit(move(outsider, "").merge(chat(10, lead), {{"9", "ChatType:Gone at last"}}), {}, 0);
    EXPECT_EQ(heard(), "whole 1");
}

INSTANTIATE_TEST_SUITE_P(Server, CloudRules, testing::ValuesIn(std::vector<int>(server ? 1 : 0)));
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(CloudRules);
