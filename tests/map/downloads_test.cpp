// What the game makes of bundles and of the web: the check of unlocked items, the caches, the general jobs.
#include <SDL_image.h>

#include "core/services/web_cache.h"
#include "map/downloads/restaurant_content.h"
#include "map/levels/unlocked_items_check.h"
#include "map/spare/bundle_jobs.h"
#include "platform/doors/preferences.h"
#include "platform/doors/store.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "steps.h"
#include "support/web_server.h"

namespace fs = std::filesystem;

// Gives the bytes of a real PNG, `width` by 2 pixels, so that even a very wide picture stays
// small. It goes through a file because IMG_SavePNG writes to a path; the bytes are read before
// the folder goes at the end of the function.
static std::string pngOf(int width) {
    TemporaryFolder folder;
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, width, 2, 32, SDL_PIXELFORMAT_RGBA32);
    IMG_SavePNG(picture, (folder.path + "/png").c_str());
    SDL_FreeSurface(picture);
    std::ifstream stream(folder.path + "/png", std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

TEST(UnlockedItems, AnItemMayComeOneLevelLateButNotForTheFirstSubLevel) {
    Preferences::open(":memory:");
    copyTemplate("Services/Numbering");
    TemporaryFolder folder;
    fs::create_directories(folder.path + "/leveldata");
    Resources::addFolder(folder.path);
    ItemMaster sauce;
    sauce.ItemID = "sauce";
    sauce.MinimumLevelRequiredForUpgrade = 11;

    // The sauce belongs to level 11. An order in 10-2 is one level early and passes; 10-1 is the
    // first sub-level and 9-3 is two levels early, so both are reported.
    for (auto [orderedIn, tooEarly] : {std::pair("11-1", false), {"10-2", false}, {"10-1", true}, {"9-3", true}}) {
        // The folder of the case before is taken out first. Otherwise the table would be read from
        // that case's file and still hold its order, and one early order would spoil all later
        // cases.
        Resources::removeFolder(folder.path);
        Json levels = *Resources::json("leveldata/restaurant1");
        // The order {7, 2} is looked up as "72", which the map below turns into the sauce. The
        // map's other entry leads to an item that isn't in the list and must do no harm.
        levels[std::string("MyLevel-") + orderedIn]["orders"][0][0] = {7, 2};
        std::ofstream(folder.path + "/leveldata/restaurant1.json") << jsonText(levels);
        Resources::addFolder(folder.path);
        EXPECT_EQ(CheckUnlockDataMissMatch::OrdersTooEarly(1, {{"72", "sauce"}, {"1", "unknown"}}, {sauce}), tooEarly)
            << orderedIn;
    }
}

TEST(WebCache, PicturesComeOneAtATimeAndThenFromTheirFiles) {
    TemporaryFolder save;
    Preferences::open(save.path);
    WebServer server;
    server.serve("face", pngOf(8));
    server.serve("huge", pngOf(5000));
    server.serve("words", "hello");
    auto& pictures = Scenes::root().add("cache").attach<DownloadImageCacher>();
    // Asks for all addresses at once and then steps until each has answered. The signs are added
    // as the answers come in, so the string tells their order too. `results` may be captured by
    // reference because nothing is pending when the lambda returns.
    auto load = [&](std::vector<std::string> addresses) {
        std::string results;
        for (auto& address : addresses)
            pictures.OnStartDownloadImage(address, [&](auto& it) { results += it.isLoadSuccessfull ? "+" : "-"; });
        stepUntil([&] { return results.size() == addresses.size(); });
        return results;
    };
    const std::string face = server.address() + "face";
    // In turn: a picture 5000 wide is refused, one 8 wide is taken, a text is no picture, and the
    // plain address is refused though it offers the same face.
    EXPECT_EQ(load({server.address() + "huge", face, server.address() + "words", server.plainAddress() + "face"}),
              "-+--");
    // The cached file is no longer a picture, so it must not be shown or counted as a failure: the
    // picture is fetched again.
    std::ofstream(pictures.FileOf(face, {})) << "spoiled";
    EXPECT_EQ(load({face}), "+");

    std::string text;
    pictures.node().attach<DownloadTextCacher>().OnStartDownloadText(server.address() + "words",
                                                                     [&](auto& it) { text = it.text; });
    stepUntil([&] { return text == "hello"; });
    // From here on a success can only come from the file.
    server.stop();
    EXPECT_EQ(load({face}), "+");
    // A letter outside ASCII counts as a question mark in the file's name, so these two addresses
    // share one file.
    EXPECT_EQ(pictures.FileOf("caf\u00e9", {}), pictures.FileOf("caf?", {}));
    // The name is the MD5 sum of the address in capital hex digits. Another way of naming would
    // leave files that are already cached unfound.
    EXPECT_EQ(pictures.FileOf("abc", {}).filename(), "900150983CD24FB0D6963F7D28E17F72");
}

TEST(WebCache, IsClearedWhenItsPeriodHasAnotherNumber) {
    using enum ClearCacheTime;
    TemporaryFolder save;
    Preferences::open(save.path);
    steerDeviceClock(DateTime::of(2026, 3, 5, 10).unixSeconds() * 1'000'000);  // a Thursday
    // Only the number of the day, week or month is compared. The 5th of February has the same day
    // number as today and keeps the cache, and so does March of the year before by month. Sunday
    // the 1st is in the week of this Thursday, Saturday the 28th isn't. A date that can't be read
    // clears nothing.
    const std::tuple<ClearCacheTime, std::string, bool> cases[] = {
        {DAILY, "03/04/2026 23:00:00", true},    {DAILY, "02/05/2026 10:00:00", false},
        {WEEKLY, "03/01/2026 10:00:00", false},  {WEEKLY, "02/28/2026 10:00:00", true},
        {MONTHLY, "03/01/2025 10:00:00", false}, {DAILY, "nonsense", false}};
    for (auto& [period, last, clears] : cases) {
        Preferences::set(WebCacher::lastCacheClearKey, last);
        fs::create_directories(save.path + "/TextCache/kept");
        // The period is set between attach and the first step, and the check in that step goes by
        // it.
        Scenes::root().add("cache").attach<DownloadTextCacher>().clearCacheTime = period;
        step();
        EXPECT_EQ(!fs::exists(save.path + "/TextCache/kept"), clears) << last;
    }
}

TEST(Downloads, ARestaurantThatIsDamagedInTheCacheIsFetchedAnew) {
    TemporaryFolder save;
    Preferences::open(save.path);
    const std::string folder = save.path + "/bundles/truck6";
    // The bundle is taken in a child process, so this one knows nothing of it in memory and meets
    // only the files, as after a restart. _exit skips the exit handlers that the child has
    // inherited, and its code is 0 when the bundle was taken.
    if (pid_t earlierRun = fork(); earlierRun == 0)
        _exit(!Bundles::takeFromBuild("truck6"));
    else
        waitpid(earlierRun, nullptr, 0);
    // Only one file goes and the folder stays, so a check that the folder exists wouldn't notice
    // the damage.
    ASSERT_TRUE(fs::remove(folder + "/art/restaurant6/counter.svg"));

    Bundles::useCache();
    size_t items = 0;
    auto loading = Scenes::root().add("loader").attach<Component>().run(
        AssetBundleDownloader::LoadFromCacheTruckUpgrades(6, [&](auto& found) { items = found.size(); }));
    stepUntil([&] { return !loading.running(); });
    EXPECT_GT(items, 0u);
    EXPECT_TRUE(fs::exists(folder + "/art/restaurant6/counter.svg"));
}

TEST(Downloads, AJobEndsFailedUnlessItsAssetIsThereAndOfItsType) {
    TemporaryFolder save;
    Preferences::open(save.path);
    Bundles::useCache();
    stepUntil(Store::ready);
    auto& manager = Scenes::root().add("manager").attach<BundleDownloadManager>();
    // Steps until the job says it is done and gives its final state. The job is held by value, so
    // it can still be asked after the manager has dropped it.
    auto ended = [](auto job) {
        stepUntil([&] { return job->isDone; });
        return job->downloadProcessState;
    };
    const std::string address = AssetBundleDownloader::GetURL(6);
    EXPECT_EQ(ended(manager.CheckForDownloadFromURL<Json>(address, "recipes/restaurant6")),
              DownloadProcessState::SUCCESS);
    // The address is the good one again: first the asset isn't in the bundle, then it is there but
    // not of the type asked for. Both end as failed.
    EXPECT_EQ(ended(manager.CheckForDownloadFromURL<Json>(address, "recipes/nothing")), DownloadProcessState::FAILED);
    EXPECT_EQ(ended(manager.CheckForDownloadFromURL<int>(address, "recipes/restaurant6")),
              DownloadProcessState::FAILED);
    // Without an address no job is made at all, so callers have to expect an empty result.
    EXPECT_FALSE(manager.CheckForDownloadFromURL<Json>("", "recipes/restaurant6"));

    auto job = manager.CheckForDownloadMiniGame_MetaData(3);
    // A second request for the same game gets the job that is already under way.
    EXPECT_EQ(manager.CheckForDownloadMiniGame_MetaData(3), job);
    step(3);
    EXPECT_EQ(job->downloadProcessState, DownloadProcessState::FAILED);
    // An ended job leaves the list, so a later request isn't handed the failed one.
    EXPECT_TRUE(manager.bundleDownloadProcesses.empty());
}
