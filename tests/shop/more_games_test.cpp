// The list of the makers' other games, from a real web server.
#include "map/map_fixture.h"
#include "platform/doors/stand_in.h"
#include "platform/draw/bitmap.h"
#include "platform/json.h"
#include "platform/ui/ui.h"
#include "shop/more_games/list.h"
#include "shop/more_games/side_panel.h"
#include "support/web_server.h"

namespace {

// Passes frames no faster than a player's, as the network doesn't go by the game's clock.
bool waitForWeb(const std::function<bool()>& holds) {
    // 1200 frames with 16 milliseconds of sleep each give the web at least 19 seconds. The
    // condition is asked before each frame and once more at the end, so an answer in the last
    // frame still counts.
    for (int frame = 0; frame < 20 * 60 && !holds(); ++frame) {
        usleep(16'000);
        step();
    }
    return holds();
}

struct MoreGames : RunningMap {
    WebServer server;

    MoreGames() {
        // Set before the map opens, so that the list is asked for from this test's server.
        MoreAppsPopup::_jsonDataUrl() = server.address() + "MoreApp.json";
        open();
    }
    Json game(const std::string& name, const Json& section, const std::string& icon = "icon.png") const {
        return {{"id", name},    {"package_name", name}, {"app_name", name}, {"app_icon_url", server.address() + icon},
                {"ios_url", ""}, {"section_id", section}};
    }
    // Joins headings and games as they stand in the list, so "Puzzle|Gems|" is one section with
    // one game.
    static std::string listed() {
        std::string text;
        Node& list = *Scenes::find("MoreGames(Clone) panel");
        for (Label* label : list.needBelow<Scroll>().node().allBelow<Label>()) text += label->plain() + "|";
        return text;
    }
};

// Two by two pixels, all orange.
const std::string icon(
    "\x89\x50\x4e\x47\x0d\x0a\x1a\x0a\x00\x00\x00\x0d\x49\x48\x44\x52\x00\x00\x00\x02\x00\x00\x00\x02\x08\x02"
    "\x00\x00\x00\xfd\xd4\x9a\x73\x00\x00\x00\x10\x49\x44\x41\x54\x78\x9c\x63\xf8\xda\xa4\x00\x44\x0c\x10\x0a"
    "\x00\x2f\xe6\x06\x5d\xaa\x70\x95\x36\x00\x00\x00\x00\x49\x45\x4e\x44\xae\x42\x60\x82",
    73);

}  // namespace

TEST_F(MoreGames, TheListIsSortedAndWhatIsBrokenIsLeftOut) {
    Json onlyForIphones = game("Apple", "1.Cooking");
    onlyForIphones["package_name"] = "";
    // A section is a number, a dot and a title: "1.Cooking.old" goes under Cooking, and the later
    // entries numbered 2 join Puzzle, the first title given for it. Entries without a number or a
    // dot, a section that is no text, the bare 17 and the game without a package are dropped.
    server.serve("MoreApp.json",
                 jsonText(Json::array({game("Gems", "2.Puzzle"), game("Soup & salt=1", "1.Cooking.old"),
                                       game("No number", "x.Odd"), game("No dot", "3"), game("No text", 4), 17,
                                       onlyForIphones, game("Slow", "2.Other", "slow/icon.png"),
                                       game("Damaged", "2.", "MoreApp.json"), game("Lost", "2.", "none.png")})));
    server.serve("icon.png", icon);
    server.serve("slow/icon.png", icon + std::string(500'000, ' '));
    MoreAppsSidePanel::instance->OpenMoreAppsPanel();
    step(30);
    picture("more_games_card");
    Scenes::find("ShowAllGames")->need<Button>().click();
    ASSERT_TRUE(waitForWeb([] { return Scenes::every<Bitmap>().size() == 2; }));
    step(5 * 60);
    picture("more_games");
    // Damaged gets the list's own text for an icon and Lost gets nothing, yet both stay listed.
    EXPECT_EQ(listed(), "Cooking|Soup & salt=1|Puzzle|Gems|Slow|Damaged|Lost|");
    EXPECT_EQ(Scenes::every<Bitmap>().size(), 2u);

    std::string opened;
    setLogHook([&](LogLevel, std::string_view line) { opened = line; });
    Scenes::find("Section")->child(0).need<Button>().clicked();
    setLogHook({});
    EXPECT_TRUE(opened.ends_with("/store/apps/details?id=Soup%20%26%20salt%3D1")) << opened;

    // With the server gone, what the second opening shows can't have come from the web.
    server.stop();
    MoreAppsPopup::instance->ClosePopup();
    step(60);
    MoreAppsPopup::instance->OpenMoreAppPanel();
    step(2);
    EXPECT_EQ(Scenes::every<Bitmap>().size(), 2u) << "list and icons are kept";
    EXPECT_EQ(errorsLogged(), 0);
}

TEST_F(MoreGames, AListThatCouldNotBeHadIsAskedForAgain) {
    MoreAppsPopup& popup = *MoreAppsPopup::instance;
    steer("device", "offline");
    popup.OpenMoreAppPanel();
    EXPECT_FALSE(popup.IsOpen());
    steer("device", "online");
    // The server has no list yet, so the popup opens with its notice, and the next call asks again
    // without closing first.
    popup.OpenMoreAppPanel();
    EXPECT_TRUE(waitForWeb([] { return listed() == "There is nothing to show just now.|"; }));
    server.serve("MoreApp.json", jsonText(Json::array({game("Gems", "2.Puzzle")})));
    popup.OpenMoreAppPanel();
    EXPECT_TRUE(waitForWeb([] { return listed() == "Puzzle|Gems|"; }));
}
