// The one table of cases that every back end of the cloud must pass.
#include "platform/doors/cloud.h"

#include <gtest/gtest.h>
#include <sqlite3.h>
#include <sys/wait.h>
#include <unistd.h>

#include <set>
#include <sstream>
#include <thread>

#include "platform/doors/device.h"
#include "platform/json.h"
#include "steps.h"
#include "temporary_folder.h"

using namespace engine;

namespace {

std::string stored(const std::string& path) {
    CloudRead read = answerOf(Cloud::get(path));
    if (read.outcome == CloudRead::found) return jsonText(*read.document.fields);
    return read.outcome == CloudRead::missing ? "missing" : "failed";
}

std::string ids(const std::vector<CloudDocument>& documents) {
    std::string all;
    for (const CloudDocument& document : documents) all += (all.empty() ? "" : " ") + document.id;
    return all;
}
std::string found(const CloudQuery& query) {
    auto documents = answerOf(Cloud::find(query));
    return documents ? ids(*documents) : "failed";
}

// "+a1" for a document "a" added with the level 1; "~" modified, "-" removed; ";" after each call.
struct Hearing {
    std::string heard;
    CloudListener listener;
    explicit Hearing(const CloudQuery& query) {
        listener = Cloud::listen(query, [this](const std::vector<CloudChange>& changes) {
            for (const CloudChange& it : changes)
                heard += "+~-"[it.kind] + it.document.id + std::to_string(it.document.number("ReachLevel"));
            heard += ";";
        });
    }
    std::string next() {
        stepUntil([this] { return !heard.empty(); });
        return std::exchange(heard, "");
    }
};

// On a crowded machine a game may wait for the others in vain. It is told so, nothing is written, and it asks again.
template <class Ask>
auto insistOn(Ask ask) {
    auto answer = answerOf(ask());
    for (int again = 0; !answer && again < 5; ++again) answer = answerOf(ask());
    return answer;
}

Json level(int reached) { return {{"ReachLevel", reached}}; }

const char* const testServer = std::getenv("BRISOLO_TEST_SERVER");  // its operator's address
void onServer(const std::string& sql) {
    ASSERT_EQ(std::system(("psql -Xq \"$BRISOLO_TEST_SERVER\" -o /dev/null -c \"" + sql + "\"").c_str()), 0);
}

enum class Behind { file, fileWithThread, server };

struct CloudDoor : testing::TestWithParam<Behind> {
    TemporaryFolder folder;
    std::string address = GetParam() == Behind::server ? testServer : folder.path + "/cloud.db";

    void SetUp() override {
        if (GetParam() == Behind::server) onServer("TRUNCATE cloud.documents");
        Cloud::steer("ready");
        open();
    }
    void TearDown() override { Cloud::close(); }
    void open() { Cloud::open(address, GetParam() != Behind::file); }

    // Other games, each a process of its own; this one's door is closed while they are made.
    void startGames(int count, const std::function<bool(int)>& play) {
        Cloud::close();
        for (int game = 0; game < count; ++game) {
            if (fork() != 0) continue;
            open();
            bool fine = play(game);
            Cloud::close();
            _exit(fine ? 0 : 1);
        }
        open();
    }
    static void expectGamesEndWell() {
        for (int status = 0; wait(&status) > 0;) EXPECT_EQ(status, 0);
    }
};

}  // namespace

TEST_P(CloudDoor, WritesChangeWhatTheySay) {
    using Write = CloudBatch::Write;
    struct Case {
        Write::Kind kind;
        Json fields;
        bool holds;
        std::string after;
    };
    const Case cases[] = {
        {Write::update, {{"a", 1}}, false, "missing"},
        {Write::merge,
         {{"z", INT64_MAX}, {"a", INT64_MIN}},
         true,
         R"({"z":9223372036854775807,"a":-9223372036854775808})"},
        {Write::update, {{"z", Cloud::increment(1)}}, false, R"({"z":9223372036854775807,"a":-9223372036854775808})"},
        {Write::set, {{"n", 5}, {"m", {{"x", 2.5}, {"y", 1}}}}, true, R"({"n":5,"m":{"x":2.5,"y":1}})"},
        {Write::merge, {{"b.c", "é'\"\\😀"}, {"m", {{"k", true}}}}, true, R"({"n":5,"m":{"k":true},"b.c":"é'\"\\😀"})"},
        {Write::update,
         {{"n", Cloud::increment(-7)}, {"m", Cloud::increment(2)}, {"b.c", Cloud::deleteField()}},
         true,
         R"({"n":-2,"m":2})"},
        {Write::merge,
         {{"l", Cloud::arrayUnion({"q", "p"})}, {"o", Cloud::deleteField()}},
         true,
         R"({"n":-2,"m":2,"l":["q","p"]})"},
        {Write::update, {{"l", Cloud::arrayUnion({"p", "a", "a"})}}, true, R"({"n":-2,"m":2,"l":["q","p","a"]})"},
        {Write::set, {{"n", Cloud::increment(1)}, {"t", "\\u0000"}}, true, R"({"n":1,"t":"\\u0000"})"},
        {Write::set, Json::object(), true, "{}"},
        {Write::merge, {{"t", std::string("a\0b", 3)}}, false, "{}"},
        {Write::merge, {{"t", "\xed\xa0\x80"}}, false, "{}"},
        {Write::merge, {{"t", std::string(1 << 20, 'x')}}, false, "{}"},
        {Write::remove, Json::object(), true, "missing"},
        {Write::remove, Json::object(), true, "missing"},
        {Write::update, {{"a", 1}}, false, "missing"},
    };
    Cloud::set("Things/a/Below/b", {{"stays", true}});
    for (const Case& it : cases) {
        SCOPED_TRACE(&it - cases);
        EXPECT_EQ(answerOf(Cloud::commit({{{it.kind, "Things/a", std::make_shared<Json>(it.fields)}}})), it.holds);
        EXPECT_EQ(stored("Things/a"), it.after);
    }
    EXPECT_EQ(stored("Things/a/Below/b"), R"({"stays":true})");

    Cloud::set("Things/time", {{"at", Cloud::serverTime()}});
    EXPECT_NEAR(answerOf(Cloud::get("Things/time")).document.number("at"), deviceMicroseconds(), 60e6);
}

TEST_P(CloudDoor, CallsKeepTheirOrderAndBatchesAreWhole) {
    Task<bool> first = Cloud::set("Things/a", level(0));
    EXPECT_FALSE(first.done());
    for (int i = 1; i <= 30; ++i) Cloud::update("Things/a", level(i));
    EXPECT_EQ(stored("Things/a"), R"({"ReachLevel":30})");

    EXPECT_FALSE(answerOf(Cloud::commit(CloudBatch().remove("Things/a").update("Things/b", level(1)))));
    EXPECT_EQ(found({"Things"}), "a");
    EXPECT_TRUE(answerOf(
        Cloud::commit(CloudBatch().remove("Things/a").set("Things/b", level(1)).update("Things/b", {{"more", 2}}))));
    EXPECT_EQ(found({"Things"}), "b");

    Task<CloudRead> reads[] = {Cloud::get("Things/b"), Cloud::get("Things/a"), Cloud::get("Things/\xff"),
                               Cloud::get("Things/b")};
    Cloud::update("Things/b", level(2));
    EXPECT_EQ(answerOf(Cloud::get("Things/b")).document.number("ReachLevel"), 2);
    EXPECT_EQ(reads[1].result().outcome, CloudRead::missing);
    EXPECT_EQ(reads[2].result().outcome, CloudRead::failed);
    EXPECT_EQ(reads[0].result().document.number("ReachLevel") + reads[3].result().document.number("ReachLevel"), 2);

    Cloud::set("Things/last", level(1));
    open();
    EXPECT_EQ(found({"Things"}), "b last");
}

TEST_P(CloudDoor, WhatCannotBeAskedFailsAndIsNeverMissing) {
    for (const char* path : {"Things", "Things/", "Things/a/b", "Things/..", "/Things/a", "Things//a/b", ""}) {
        EXPECT_EQ(stored(path), "failed") << path;
        EXPECT_FALSE(answerOf(Cloud::set(path, level(1)))) << path;
        EXPECT_FALSE(Cloud::listen(path, [](const CloudRead&) {})) << path;
    }
    EXPECT_EQ(found({"Things/a"}), "failed");
    EXPECT_EQ(found(CloudQuery{"Things"}.descending("a') --")), "failed");
    for (auto cutOff : {+[] { Device::steer("offline"); }, +[] { Cloud::steer("fail"); }}) {
        cutOff();
        EXPECT_FALSE(answerOf(Cloud::reach()));
        EXPECT_EQ(stored("Things/a"), "failed");
        EXPECT_EQ(found({"Things"}), "failed");
        EXPECT_FALSE(answerOf(Cloud::set("Things/a", level(1))));
        Device::steer("online");
        Cloud::steer("ready");
        EXPECT_EQ(stored("Things/a"), "missing");
    }
    Cloud::steer("late 5");
    double asked = realTime();
    stored("Things/a");
    EXPECT_GT(realTime() - asked, 4.9);
}

TEST_P(CloudDoor, Queries) {
    auto user = [](const char* country, Json reached, int time) {
        return Json{{"Country", country}, {"ReachLevel", reached}, {"LastUpdateTime", time}};
    };
    Cloud::commit(CloudBatch()
                      .set("Users/9", user("Peru", 7, 100))
                      .set("Users/10", user("Peru", 7, 300))
                      .set("Users/2", user("peru", 40, 300))
                      .set("Users/B", user("Chad", 100, 200))
                      .set("Users/a", user("Peru", "99", 50))
                      .set("Users/b", {{"Country", 5}, {"ReachLevel", true}, {"Google", Json::array({"x", "y"})}})
                      .set("Users/c", {{"Google", "y"}})
                      .set("Users/9/Users/below", user("Peru", 1, 1)));
    const std::pair<CloudQuery, const char*> cases[] = {
        {{"Users"}, "10 2 9 B a b c"},
        {{"Nobody"}, ""},
        {CloudQuery{"Users"}.limit(2), "10 2"},
        {CloudQuery{"Users"}.equal("Country", "Peru"), "10 9 a"},
        {CloudQuery{"Users"}.equal("Country", "5"), ""},
        {CloudQuery{"Users"}.equal("Country", "' OR ''='"), ""},
        {CloudQuery{"Users"}.contains("Google", "y"), "b"},
        {CloudQuery{"Users"}.descending("ReachLevel"), "B 2 10 9"},
        {CloudQuery{"Users"}.descending("ReachLevel").limit(3), "B 2 10"},
        {CloudQuery{"Users"}.equal("Country", "Peru").descending("ReachLevel").limit(1), "10"},
        {CloudQuery{"Users"}.greater("LastUpdateTime", 100).descending("LastUpdateTime").descending("ReachLevel"),
         "2 10 B"},
    };
    for (auto& [query, expected] : cases) {
        EXPECT_EQ(found(query), expected);
        std::istringstream ids(expected);
        EXPECT_EQ(answerOf(Cloud::count(query)), std::distance(std::istream_iterator<std::string>(ids), {}))
            << expected;
    }
}

TEST_P(CloudDoor, ListenersHearAllAndThenWhatChanges) {
    std::string one;
    CloudListener single = Cloud::listen("Users/a", [&](const CloudRead& read) {
        one += read.outcome == CloudRead::missing ? "-" : std::to_string(read.document.number("ReachLevel"));
    });
    Hearing high(CloudQuery{"Users"}.greater("ReachLevel", 1).descending("ReachLevel"));
    Hearing best(CloudQuery{"Users"}.descending("ReachLevel").limit(1));
    EXPECT_EQ(high.next(), ";");
    const std::tuple<CloudBatch, const char*, const char*> cases[] = {
        {CloudBatch().set("Users/a", level(1)), "", ";+a1;"},
        {CloudBatch().set("Users/a", level(2)), "+a2;", "~a2;"},
        {CloudBatch().set("Users/b", level(5)), "+b5;", "+b5-a2;"},
        {CloudBatch().set("Users/a", level(3)).set("Others/a", level(9)), "~a3;", ""},
        {CloudBatch().set("Users/b", level(0)), "-b5;", "+a3-b5;"},
        {CloudBatch().remove("Users/a"), "-a3;", "+b0-a3;"},
    };
    for (auto& [batch, ofHigh, ofBest] : cases) {
        ASSERT_TRUE(answerOf(Cloud::commit(batch)));
        EXPECT_EQ(std::exchange(high.heard, ""), ofHigh);
        EXPECT_EQ(std::exchange(best.heard, ""), ofBest);
    }
    EXPECT_EQ(one, "-123-");

    single.stop();
    answerOf(Cloud::commit(CloudBatch().set("Users/a", level(4)).set("Users/c", level(8))));
    EXPECT_EQ(one, "-123-");
    EXPECT_EQ(ids(high.listener.documents()), "c a");
    EXPECT_EQ(Hearing({"Users"}).next(), "+a4+b0+c8;");
}

// However little of them has been sent.
TEST_P(CloudDoor, AListenersDocumentsAreWholeAndOnlyThoseThatMatter) {
    Cloud::set("Users/a", {{"ReachLevel", 1}, {"Name", "Ann"}});
    Cloud::set("Users/b", {{"ReachLevel", 5}, {"Name", "Ben"}, {"Gone", {{"x", 1}}}});
    CloudListener listener = Cloud::listen(
        {"Users"}, [](const std::vector<CloudChange>&) {},
        [](const CloudDocument& it) { return it.number("ReachLevel") > 2; });
    stepUntil([&] { return ids(listener.documents()) == "b"; });
    Cloud::merge("Users/b", {{"Gone", Cloud::deleteField()}, {"New", Cloud::arrayUnion({"é\""})}});
    Cloud::merge("Users/b", {{"ReachLevel", Cloud::increment(1)}, {"Name", {{"first", "Ben"}}}});
    answerOf(Cloud::merge("Users/a", level(2)));
    EXPECT_EQ(ids(listener.documents()), "b");
    Cloud::merge("Users/a", level(3));
    stepUntil([&] { return ids(listener.documents()) == "a b"; });
    for (const CloudDocument& it : listener.documents()) EXPECT_EQ(jsonText(*it.fields), stored("Users/" + it.id));
}

// A long list begins with the first ones. Others come when they matter by now, or when somebody wants them.
TEST_P(CloudDoor, AListenerWithALimitHearsOfWhoRises) {
    for (int reached = 1; reached <= 5; ++reached) Cloud::set("Users/" + std::to_string(reached), level(reached));
    std::string gone;
    CloudListener best = Cloud::listen(
        CloudQuery{"Users"}.descending("ReachLevel").limit(2),
        [&](const std::vector<CloudChange>& changes) {
            for (const CloudChange& it : changes)
                if (it.kind == CloudChange::removed) gone += it.document.id;
        },
        [](const CloudDocument& it) { return it.number("ReachLevel") >= 4 || it.id == "1"; });
    stepUntil([&] { return ids(best.documents()) == "5 4"; });
    answerOf(Cloud::merge("Users/2", level(3)));
    Cloud::merge("Users/3", level(9));
    best.want("1");
    stepUntil([&] { return ids(best.documents()) == "3 5 4 1"; });
    answerOf(Cloud::remove("Users/5"));
    EXPECT_EQ(ids(best.documents()), "3 4 1");
    EXPECT_EQ(gone, "5");
}

TEST_P(CloudDoor, AListenerLosesAndDoublesNothingOfOtherGames) {
    constexpr int games = 4, each = 50;
    startGames(games, [](int game) {
        for (int i = 0; i < each; ++i)
            if (!insistOn([&] { return Cloud::set("Users/" + std::to_string(game * each + i), level(i)); }))
                return false;
        return true;
    });
    std::multiset<std::string> heard;
    CloudListener listener = Cloud::listen(CloudQuery{"Users"}, [&](const std::vector<CloudChange>& changes) {
        for (const CloudChange& change : changes) heard.insert(change.document.id);
    });
    stepUntil([&] { return heard.size() >= each; });
    Device::steer("offline");
    step(120);
    expectGamesEndWell();
    if (GetParam() == Behind::server)
        onServer(
            "SELECT pg_terminate_backend(pid, 5000) FROM pg_stat_activity"
            " WHERE datname = current_database() AND pid <> pg_backend_pid()");
    Device::steer("online");
    stepUntil([&] { return heard.size() >= games * each; });
    answerOf(Cloud::set("Others/a", level(1)));
    EXPECT_EQ(heard.size(), games * each);
    EXPECT_EQ(std::set(heard.begin(), heard.end()).size(), games * each);
}

TEST_P(CloudDoor, TransactionsHoldOnlyOnWhatTheyRead) {
    auto countUp = [](const std::vector<CloudDocument>& read) {
        return CloudBatch().set("Things/a", level(int(read[0].number("ReachLevel")) + 1));
    };
    int tries = 0;
    EXPECT_TRUE(answerOf(Cloud::transact({"Things/a", "Things/b"}, [&](const std::vector<CloudDocument>& read) {
        if (++tries == 1) Cloud::set("Things/b", level(1));
        if (tries == 2) Cloud::set("Things/a", level(100));
        return countUp(read);
    })));
    EXPECT_EQ(tries, 3);

    startGames(4, [&](int) {
        for (int i = 0; i < 10; ++i)
            if (!insistOn([&] { return Cloud::transact({"Things/a"}, countUp); })) return false;
        return true;
    });
    expectGamesEndWell();
    EXPECT_EQ(stored("Things/a"), R"({"ReachLevel":141})");
}

TEST_P(CloudDoor, FiftyGamesGetFiftyIds) {
    startGames(50, [](int) {
        auto id = insistOn([] { return Cloud::takeId("UniqueIDRoot/UniqueIDDoc", "UniqueIDDocName"); });
        return id && insistOn([&] { return Cloud::set("Taken/" + std::to_string(*id), {}); });
    });
    expectGamesEndWell();
    EXPECT_EQ(answerOf(Cloud::find({"Taken"}))->size(), 50u);
    EXPECT_EQ(stored("UniqueIDRoot/UniqueIDDoc"), R"({"UniqueIDDocName":51})");
}

INSTANTIATE_TEST_SUITE_P(File, CloudDoor, testing::Values(Behind::file, Behind::fileWithThread),
                         [](auto& info) { return info.param == Behind::file ? "Steered" : "WithThread"; });

INSTANTIATE_TEST_SUITE_P(Server, CloudDoor, testing::ValuesIn(std::vector(testServer ? 1 : 0, Behind::server)));

// When one of its processes is killed the server ends all others, and starts again from its log.
using CloudCrash = CloudDoor;

TEST_P(CloudCrash, WhatWasAnsweredStaysBatchesAreWholeAndListenersCatchUp) {
    constexpr int games = 3, each = 60;
    startGames(games, [](int game) {
        for (int written = 0, tries = 0; written < each; std::this_thread::sleep_for(std::chrono::milliseconds(20))) {
            const std::string id = std::to_string(game * each + written);
            written += answerOf(Cloud::commit(CloudBatch().set("Users/" + id, level(1)).set("Others/" + id, level(1))));
            if (++tries > 3000) return false;
        }
        return true;
    });
    std::vector<std::string> added;
    CloudListener listener = Cloud::listen(CloudQuery{"Users"}, [&](const std::vector<CloudChange>& changes) {
        for (const CloudChange& change : changes)
            if (change.kind == CloudChange::added) added.push_back(change.document.id);
    });
    stepUntil([&] { return !added.empty(); });
    const char* kill = R"(psql -Xq "$BRISOLO_TEST_SERVER" -c "COPY (SELECT) TO PROGRAM 'kill -9 \$PPID'" 2>/dev/null)";
    ASSERT_NE(std::system(kill), 0);
    expectGamesEndWell();
    stepUntil([&] { return added.size() >= games * each && stored("Users/0") != "failed"; });
    EXPECT_EQ(added.size(), games * each);
    EXPECT_EQ(found({"Others"}), found({"Users"}));
}
INSTANTIATE_TEST_SUITE_P(Server, CloudCrash, testing::ValuesIn(std::vector(testServer ? 1 : 0, Behind::server)));
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(CloudCrash);

TEST(CloudFile, ADamagedDocumentSpoilsOnlyItself) {
    TemporaryFolder folder;
    Cloud::open(folder.path + "/cloud.db", false);
    answerOf(Cloud::commit(CloudBatch().set("Users/a", level(1)).set("Users/b", level(2)).set("Users/c", level(3))));
    sqlite3* db = nullptr;
    sqlite3_open((folder.path + "/cloud.db").c_str(), &db);
    std::string deep = std::string(500, '[') + std::string(500, ']');
    std::string damage = "UPDATE documents SET body = iif(id = 'a', '{\"Rea', '{\"x\":" + deep +
                         ",\"ReachLevel\":2,\"y\":1e30}') WHERE id != 'c'";
    EXPECT_EQ(sqlite3_exec(db, damage.c_str(), nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(db);
    EXPECT_EQ(stored("Users/a"), "failed");
    EXPECT_NE(stored("Users/b").find(R"(,"ReachLevel":2,"y":null})"), std::string::npos);  // only what is odd is lost
    EXPECT_EQ(found(CloudQuery{"Users"}.descending("ReachLevel")), "c b");
    EXPECT_EQ(Hearing({"Users"}).next(), "+b2+c3;");
    Cloud::set("Users/a", level(4));
    EXPECT_EQ(found({"Users"}), "a b c");
    Cloud::close();
}
