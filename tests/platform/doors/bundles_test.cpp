// Bundles from a real web server, and all that can go wrong on their way.
#include "platform/doors/bundles.h"

#include <openssl/sha.h>
#include <zip.h>

#include <random>

#include "full_disk.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "platform/log.h"
#include "platform/resources.h"
#include "steps.h"
#include "support/web_server.h"

using namespace engine;
namespace fs = std::filesystem;
using Fetched = BundleFetch::Outcome;

namespace {

std::string zipOf(const std::map<std::string, std::string>& files) {
    TemporaryFolder folder;
    zip_t* zip = zip_open((folder.path + "/zip").c_str(), ZIP_CREATE, nullptr);
    for (auto& [name, content] : files)
        zip_file_add(zip, name.c_str(), zip_source_buffer(zip, content.data(), content.size(), 0), 0);
    zip_close(zip);
    std::ifstream stream(folder.path + "/zip", std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

std::string together(const std::string& archive) { return zipOf({{"all.zip", archive}}); }

std::string noise(size_t length) {
    std::string bytes(length, 0);
    std::ranges::generate(bytes, std::minstd_rand());
    return bytes;
}

Json entryFor(const std::string& archive) {
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(archive.data()), archive.size(), digest);
    std::string hash;
    for (unsigned char byte : digest) hash += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
    return {{"size", archive.size()}, {"sha256", hash}, {"package", "none"}};
}

// The cache holds an older "soup" than the one that is listed.
struct BundlesTest : testing::Test {
    TemporaryFolder assets, save;
    WebServer server;
    const std::string soup = together(zipOf({{"menu/soup.json", "2"}, {"noise.txt", noise(60'000)}}));

    BundlesTest() {
        const std::map<std::string, std::string> archives{{"soup", soup},
                                                          {"climber", zipOf({{"../../escaped.json", "1"}})},
                                                          {"rooted", zipOf({{save.path + "/escaped.json", "1"}})},
                                                          {"program", zipOf({{"run.sh", "true"}})},
                                                          {"hidden", together(zipOf({{"../../escaped.json", "1"}}))},
                                                          {"deep", together(soup)},
                                                          {"nonsense", "no archive"}};
        Json manifest;
        for (auto& [name, archive] : archives) manifest[name] = entryFor(archive), server.serve(name, archive);
        server.serve("slow/soup", soup);
        std::ofstream(assets.path + "/bundles.json") << jsonText(manifest);
        fs::create_directories(save.path + "/bundles/soup/menu");
        std::ofstream(save.path + "/bundles/soup/menu/soup.json") << "1";
        Resources::setFolder(assets.path);
        Preferences::open(save.path);
        setLogHook([](LogLevel, std::string_view) {});
    }

    static Fetched outcomeOf(const BundleFetch& fetch) {
        stepUntil([&] { return fetch.ended(); });
        return fetch.outcome();
    }
    static Fetched fetch(const std::string& address) { return outcomeOf(BundleFetch(address)); }
    static bool isWhole(const std::string& name) { return answerOf(Bundles::isWhole(name)); }
    static int soupVersion() { return Resources::exists("menu/soup") ? Resources::json("menu/soup")->get<int>() : 0; }
    void expectAsBefore() const {
        Resources::forget();
        EXPECT_EQ(soupVersion(), 1);
        const std::string unfinished = save.path + "/bundles/unfinished";
        EXPECT_TRUE(!fs::exists(unfinished) || fs::is_empty(unfinished));
    }
};

}  // namespace

TEST_F(BundlesTest, ANewOneTakesTheOldOnesPlace) {
    Bundles::useCache();
    EXPECT_TRUE(Bundles::outdated("soup"));
    EXPECT_FALSE(Bundles::cached("climber"));
    auto size = Bundles::askSize(server.address() + "soup")->answer();
    stepUntil([&] { return size.done(); });
    EXPECT_EQ(size.result()->contentLength(), Bundles::size("soup"));

    EXPECT_EQ(fetch(server.address() + "soup"), Fetched::done);
    EXPECT_EQ(soupVersion(), 2);
    EXPECT_FALSE(Bundles::outdated("soup"));
    Bundles::dropAll();
    EXPECT_EQ(soupVersion(), 0);
}

TEST_F(BundlesTest, WhatIsWrongIsRefusedAndCanBeTriedAgain) {
    Bundles::useCache();
    for (std::string address :
         {"file://" + assets.path + "/soup", server.address() + "unlisted", server.address() + "climber",
          server.address() + "rooted", server.address() + "program", server.address() + "hidden",
          server.address() + "deep", server.address() + "nonsense"}) {
        EXPECT_EQ(fetch(address), Fetched::failed) << address;
        expectAsBefore();
    }
    EXPECT_FALSE(fs::exists(save.path + "/escaped.json") || fs::exists(save.path + "/bundles/escaped.json"));

    for (std::string wrong : {soup.substr(0, 1000), soup + "more", "X" + soup.substr(1)}) {
        server.serve("soup", wrong);
        EXPECT_EQ(fetch(server.plainAddress() + "soup"), Fetched::failed);
        expectAsBefore();
    }
    server.serve("soup", soup);
    EXPECT_EQ(fetch(server.plainAddress() + "soup"), Fetched::done);
}

TEST_F(BundlesTest, AServerThatNobodyVouchesForIsRefused) {
    Bundles::useCache();
    unsetenv("SSL_CERT_FILE");
    EXPECT_EQ(fetch(server.address() + "soup"), Fetched::failed);
}

TEST_F(BundlesTest, OneThatIsCancelledOrCutOffLeavesNothing) {
    Bundles::useCache();
    for (Fetched outcome : {Fetched::cancelled, Fetched::failed}) {
        BundleFetch slow(server.address() + "slow/soup");
        stepUntil([&] { return slow.progress() > 0; });
        EXPECT_LT(slow.progress(), 1);
        outcome == Fetched::cancelled ? slow.cancel() : server.stop();
        EXPECT_EQ(outcomeOf(slow), outcome);
        expectAsBefore();
    }
}

TEST_F(BundlesTest, AFullDiskIsToldAsSuch) {
    Bundles::useCache();
    {
        const FullDisk disk(20'000);
        EXPECT_EQ(fetch(server.address() + "soup"), Fetched::noRoom);
    }
    expectAsBefore();
}

TEST_F(BundlesTest, AfterAKillAtTheWorstMomentTheOldOneIsBack) {
    const std::string unfinished = save.path + "/bundles/unfinished/";
    fs::create_directories(unfinished + "1/menu");
    std::ofstream(unfinished + "2.zip.part") << "half";
    fs::rename(save.path + "/bundles/soup", unfinished + "soup.old");
    Bundles::useCache();
    expectAsBefore();
}

TEST_F(BundlesTest, ADamagedOneIsDropped) {
    Bundles::useCache();
    EXPECT_FALSE(isWhole("soup"));  // the fixture's has no seal
    EXPECT_FALSE(Bundles::cached("soup"));
    EXPECT_EQ(soupVersion(), 0);
}
