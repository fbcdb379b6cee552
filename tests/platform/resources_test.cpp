/*
 * Reads small files from a temporary folder through `Resources` and compares what comes back and
 * what is logged. The fixture points `Resources` at a folder of its own and gathers log lines in
 * `logged`, so a test can demand silence or exactly one complaint. Paths lead from that folder,
 * and those for JSON go without `.json`.
 */
#include "platform/resources.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "platform/json.h"
#include "platform/log.h"
#include "platform/scene/clock.h"
#include "temporary_folder.h"

using namespace engine;

namespace {

struct ResourcesTest : testing::Test {
    TemporaryFolder folder;
    std::vector<std::string> logged;
    ResourcesTest() {
        Resources::setFolder(folder.path);
        setLogHook([this](LogLevel, std::string_view line) { logged.emplace_back(line); });
    }
    // The stream is a temporary, so the file is closed and complete when this returns and can be
    // read at once.
    void write(const std::string& path, const std::string& text) {
        std::filesystem::path file = folder.path + "/" + path;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
};

}  // namespace

TEST_F(ResourcesTest, FindsFilesByPath) {
    write("items/truck1/b.json", R"({"z": 1, "a": 2})");
    write("items/a.json", "[]");
    write("items/notes.txt", "hello");
    // An escaped quote and then 100 brackets, all inside one string: a check of depth must neither
    // count them nor take the string for ended at that quote.
    write("brackets.json", "[\"\\\"" + std::string(100, '[') + "\"]");
    EXPECT_EQ(Resources::below("items"), (std::vector<std::string>{"items/a", "items/truck1/b"}));
    EXPECT_TRUE(Resources::below("nothing").empty());
    EXPECT_TRUE(Resources::exists("items/a"));
    EXPECT_FALSE(Resources::exists("items"));
    EXPECT_EQ(Resources::text("items/notes.txt"), "hello");
    auto b = Resources::json("items/truck1/b");
    // Keys keep the order of the file; sorted ones would put `a` before `z`.
    EXPECT_EQ(b->dump(), R"({"z":1,"a":2})");
    EXPECT_EQ(Resources::json("items/truck1/b"), b);
    EXPECT_TRUE(Resources::json("brackets"));
    write("numbers.json", "[1e12, 0.5]");
    EXPECT_EQ(Resources::json("numbers")->dump(), "[1000000000000,0.5]");  // what is large is whole
    EXPECT_TRUE(logged.empty());
}

TEST_F(ResourcesTest, NamesWhatIsWrongWithAFileOnce) {
    write("empty.json", "\n");
    write("broken.json", "{\n  \"price\": 12,,\n}");
    // The brackets match, so depth is the only thing wrong here.
    write("deep.json", std::string(100'000, '[') + std::string(100'000, ']'));
    // 1e100 fits a `double`, so the limit tested is a narrower one.
    write("large.json", "[1e100]");
    struct Case {
        const char *path, *told;
    } cases[] = {{"missing", "missing.json"},
                 {"empty", "empty.json is empty"},
                 {"broken", "broken.json: parse error at line 2"},
                 {"deep", "deep.json: parse error: it is nested too deep"},
                 {"large", "large.json: a number is too large"}};
    for (auto& [path, told] : cases) {
        logged.clear();
        EXPECT_FALSE(Resources::json(path));
        // The second call fails as well but adds no line.
        EXPECT_FALSE(Resources::json(path));
        ASSERT_EQ(logged.size(), 1u);
        EXPECT_NE(logged[0].find(told), std::string::npos) << logged[0];
    }
    EXPECT_FALSE(Resources::text("missing.txt"));

    write("prices.json", R"({"coins": 12})");
    logged.clear();
    int coins = 0;
    EXPECT_TRUE(Resources::use("prices", [&](const Json& prices) { prices.at("coins").get_to(coins); }));
    EXPECT_EQ(coins, 12);
    // `at` throws for a key that isn't there; `use` turns that into false, with one line for both
    // rounds.
    for (int i = 0; i < 2; ++i)
        EXPECT_FALSE(Resources::use("prices", [&](const Json& prices) { prices.at("diamonds").get_to(coins); }));
    ASSERT_EQ(logged.size(), 1u);
    EXPECT_TRUE(logged[0].ends_with("prices.json doesn't hold what it should: key 'diamonds' not found")) << logged[0];
}

TEST_F(ResourcesTest, ReadsInTheBackground) {
    write("level.json", "[1]");
    auto level = Resources::jsonSoon("level"), missing = Resources::jsonSoon("missing");
    // Not even a file this small is there at once: the answers arrive while the loop below turns
    // the clocks and the posted work.
    EXPECT_FALSE(level.done());
    while (!level.done() || !missing.done()) {
        advanceClocks();
        Routines::runPosted();
    }
    EXPECT_EQ(level.result(), Resources::json("level"));
    EXPECT_FALSE(missing.result());
}
