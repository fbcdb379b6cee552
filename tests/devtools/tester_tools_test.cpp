/*
 * Tests the frame figures, which turn the durations of pictures into a rate, and the trial that
 * asks one service for an address and another for the country of that address. A local web server
 * plays both services.
 */
#include "devtools/tester/tester_tools.h"

#include "core/services/country.h"
#include "devtools/tester/figures.h"
#include "devtools/tester/trials.h"
#include "platform/doors/preferences.h"
#include "steps.h"
#include "support/web_server.h"

namespace {

struct TesterTools : testing::Test {
    TesterTools() { Preferences::open(":memory:"); }
};

TEST_F(TesterTools, TheFrameRateIsAnAverageThatRestsWithTheGame) {
    auto& forPlayers = Scenes::root().add("Figures").attach<HUDFPS>();
    step(2);
    EXPECT_EQ(forPlayers.text(), "");

    openTesterTools({});
    auto& figures = Scenes::root().add("Figures").attach<HUDFPS>();
    step();
    auto rateAfter = [&](std::initializer_list<float> pictures) {
        for (float seconds : pictures) figures.countPicture(seconds);
        step();
        const size_t start = figures.text().find("FPS: ") + 5;
        return figures.text().substr(start, figures.text().find('\n', start) - start);
    };
    EXPECT_EQ(rateAfter({.125f, .125f}), "");
    holdTime("pause");
    // Time is held, so this picture of a whole second must not count.
    EXPECT_EQ(rateAfter({1}), "");
    releaseTime("pause");
    // The mean of the single rates: (8 + 8 + 4) / 3 = 6.667. With the picture from the pause it
    // would be 21 / 4 = 5.25.
    EXPECT_EQ(rateAfter({.25f}), "6.667");
}

TEST_F(TesterTools, OnlyALiteralAddressOverASecureLineIsLookedUp) {
    WebServer server;
    GeoCountry country;
    GeoCountry::THIS = country;
    std::filesystem::create_directories(server.folder() + "/203.0.113.9/json");
    server.serve("203.0.113.9/json/index.html", R"({"country_name": "Peru"})");
    auto found = [&](const std::string& service, const std::string& answer) {
        server.serve("address", answer);
        openTesterTools({.addressService = service + "address", .placeService = server.address()});
        auto& trial = Scenes::root().add("Trial").attach<Testttt>();
        for (step(); trial.asking.running(); step()) usleep(500);
        return country.CountryName;
    };
    // On the server this path leads to the same file as the bare address, so it has to be refused
    // for its form.
    EXPECT_EQ(found(server.address(), "slow/../203.0.113.9"), "");
    EXPECT_EQ(found(server.plainAddress(), "203.0.113.9"), "");
    // Comes last because CountryName keeps what was found; the line break at the end does no harm.
    EXPECT_EQ(found(server.address(), "203.0.113.9\n"), "Peru");
}

}  // namespace
