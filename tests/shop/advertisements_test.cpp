// Advertisements: who is paid, what happens when they fail or hang, how often they come, and the consent before them.
#include "support/advertisements.h"

#include <fstream>

#include "core/services/design_events.h"
#include "core/services/utilities.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/lessons/tutorial.h"
#include "map/map_fixture.h"
#include "platform/audio/audio.h"
#include "platform/doors/ads.h"
#include "platform/doors/preferences.h"
#include "shop/ads/consent.h"
#include "shop/ads/pacing.h"
#include "shop/offers/no_ads.h"
#include "shop/spare/ad_controllers.h"
#include "temporary_folder.h"

namespace {

// Plays advertisements on the running map and checks what the player gets out of the ways they can
// end. The words given to steer decide how the provider behaves, watch asks for a film on behalf
// of asker and counts its rewards, and wait passes sixty frames for each second. Steering for a
// single film follows startAdvertisements, while the tests of loading and consent steer before
// AdsMaster is copied in, since they watch what happens from the start.
struct Advertising : RunningMap {
    static void wait(double seconds) { step(int(seconds * 60)); }
    static AdsProvider& ads() { return *AdsProvider::Instance; }
    Component& asker = Scenes::root().add("Asker").attach<Component>();
    int rewards = 0;
    void watch() {
        watchAd(asker, WatchAdTypes::EnergyRefill, [this] { ++rewards; });
    }
};

// One way for a film to end: the suffix of the test's name, the words steered in beforehand and
// the payments expected. No words mean an undisturbed film.
struct Ending {
    const char* name;
    std::vector<const char*> words;
    int rewards;
};
struct RewardedAd : Advertising, testing::WithParamInterface<Ending> {};

}  // namespace

TEST_P(RewardedAd, PaysOnlyWhenWatchedAndGivesTheGameBack) {
    // The counter is raised where its key exists already. Without this line it would stay missing,
    // as another test here finds after a paid film.
    put({{"DailyTaskKeyWatchAD1", 0}});
    startAdvertisements();
    for (const char* words : GetParam().words) steer("ads", words);
    watch();
    watch();  // a second tap
    // Long enough for the films that hang to be given up, so one set of checks serves all five
    // endings.
    wait(125);
    EXPECT_EQ(rewards, GetParam().rewards);
    EXPECT_EQ(saved("DailyTaskKeyWatchAD1"), rewards);
    EXPECT_FALSE(ads().IsShowingAds || timeHeld() || Scenes::find("Shield") || Scenes::find("Curtain"));
    EXPECT_TRUE(ads().IsRewardedVideoAdReady()) << "the next one";
}
INSTANTIATE_TEST_SUITE_P(, RewardedAd,
                         testing::Values(Ending{"Watched", {}, 1}, Ending{"CutShort", {"cancel"}, 0},
                                         Ending{"Failed", {"fail"}, 0}, Ending{"NeverOpens", {"silent"}, 0},
                                         Ending{"NeverCloses", {"stuck"}, 1}),
                         [](auto& it) { return it.param.name; });

TEST_F(Advertising, WhatDoesntOpenSoonLetsThePlayerGoOn) {
    startAdvertisements();
    steer("ads", "silent");
    watch();
    wait(1);
    EXPECT_TRUE(Scenes::find("Shield"));
    wait(1.5);
    EXPECT_FALSE(Scenes::find("Shield"));
}

TEST_F(Advertising, AFilmIsHeardInsteadOfTheGame) {
    startAdvertisements();
    if (!SoundManager::instance) copyTemplate("FirstScreenObjects/SoundManager");
    Audio::begun();
    watch();
    wait(1);
    const std::vector<std::string> begun = Audio::begun();
    EXPECT_TRUE(std::ranges::any_of(begun, [](auto& clip) { return clip.ends_with("Music"); }));
    EXPECT_TRUE(Scenes::first<FullScreenAd>());
}

TEST_F(Advertising, TheRewardMayComeAfterTheCloseButNotTooSoon) {
    startAdvertisements();
    // Closed after 4.2 seconds, the film still pays when the reward comes .3 seconds later; closed
    // after 2 it doesn't. The count isn't reset, so 1 in the second round means that nothing was
    // added.
    for (double seconds : {4.2, 2.}) {
        FullScreenAd& ad = *Scenes::first<FullScreenAd>();
        watch();
        wait(seconds);
        ad.closed();
        wait(.3);
        ad.earned();
        wait(2);
        EXPECT_EQ(rewards, 1) << seconds;
    }
    EXPECT_FALSE(SPrefs::HasKey("DailyTaskKeyWatchAD1"));
}

TEST_F(Advertising, IsReportedWithItsPlacementAndTheTimeUntilThePlayerIsBack) {
    TemporaryFolder folder;
    Preferences::open(folder.path);
    MyDB::ResetDatabase();
    copyTemplate("FirstScreenObjects/AnalyticsManager");
    startAdvertisements();
    watch();
    // The player is back after 2.8 seconds, and the duration looked for starts with 2, so it must
    // not be rounded up to 3.
    wait(2.8);
    GameanalyticsEvents::instance->onFocus(true);
    watchAdvertisement();
    std::ifstream file(folder.path + "/reports.txt");
    const std::string reports(std::istreambuf_iterator<char>(file), {});
    const std::string ofThisOne = ", type: RewardedVideo, network: local, placement: EnergyRefill";
    for (const std::string& told :
         {"Clicked" + ofThisOne, "RewardReceived" + ofThisOne, "Show" + ofThisOne + ", duration: 2"})
        EXPECT_NE(reports.find(told), reports.npos) << told << " isn't in\n" << reports;
}

TEST_F(Advertising, AnAskerThatIsGoneIsNotCalled) {
    startAdvertisements();
    watch();
    asker.node().destroy();
    // Seven seconds are enough for a reward in the tests that pay, so the zero isn't a matter of
    // waiting too briefly.
    wait(7);
    EXPECT_EQ(rewards, 0);
}

TEST_F(Advertising, LoadingPausesAfterEachPassAndGivesUpAfterThree) {
    steer("ads", "none");
    copyTemplate("FirstScreenObjects/AdsMaster", &Scenes::lasting());
    ads().LoadRewardedAd(true);
    const AdSupply& supply = ads().node().need<AdSupply>();
    // Each pair is a further wait and the failures counted by its end. Three come within 10
    // seconds and it is still three at 55; the next pass is done by 70, the third by 130, and at
    // 250 there are still nine.
    for (auto [seconds, failures] : {std::pair{10, 3}, {45, 3}, {15, 6}, {60, 9}, {120, 9}}) {
        wait(seconds);
        EXPECT_EQ(supply.retryAttempt, failures);
    }
    steer("ads", "ready");
    ads().LoadRewardedAd(true);
    wait(2);
    EXPECT_FALSE(ads().IsRewardedVideoAdReady());
}

TEST_F(Advertising, BetweenLevelsOneComesEveryTenMinutesUntilThePlayerPays) {
    startAdvertisements();
    auto shownAfter = [](double seconds) {
        wait(seconds);
        LevelCompleteAds::OnLevelWin(5);
        return ads().IsShowingAds;
    };
    EXPECT_FALSE(shownAfter(590));
    EXPECT_FALSE(NoAdsPopupController::HasAutoOpen());
    // 590 and 10 make the ten minutes. The film is still open as the next wait begins, so those
    // 600 seconds fall short when counted from its close.
    EXPECT_TRUE(shownAfter(10));
    EXPECT_TRUE(NoAdsPopupController::HasAutoOpen());
    EXPECT_FALSE(shownAfter(600)) << "counted from its close";
    put({{"NoAds_PurchasedKey", 1}});
    // Another one would be due by now, but the purchase stops it. Films the player asks for still
    // pay.
    EXPECT_FALSE(shownAfter(20));
    watch();
    wait(7);
    EXPECT_EQ(rewards, 1);
}

TEST_F(Advertising, ABannerThatIsHiddenWhileItLoadsStaysHiddenAndServesAgain) {
    startAdvertisements();
    GameUtilities::ShowBannerAD();
    GameUtilities::HideBannerAD();
    wait(1);
    const Ref<Node> card = Scenes::first<BannerAd>()->node().find("Card");
    EXPECT_FALSE(card->active());
    GameUtilities::ShowBannerAD();
    EXPECT_TRUE(card->active());
}

TEST_F(Advertising, APopupWithinALessonGetsNoBanner) {
    startAdvertisements();
    auto& lessons = Scenes::root().add("Lessons").attach<TutorialManager>();
    wait(.1f);
    // The lesson comes first, as the round without one leaves a banner behind that would spoil the
    // check.
    for (bool taught : {true, false}) {
        lessons.tutorialRunning = taught;
        GameUtilities::ShowBannerAD();
        EXPECT_EQ(bool(Scenes::first<BannerAd>()), !taught);
    }
}

TEST_F(Advertising, NothingStartsWithoutConsent) {
    steer("ads", "consent");
    steer("ads", "fail");
    copyTemplate("FirstScreenObjects/AdsMaster", &Scenes::lasting());
    wait(10);
    GameUtilities::ShowBannerAD();
    EXPECT_FALSE(ads().IsInitilized || Scenes::first<BannerAd>());
    EXPECT_FALSE(Preferences::has(GoogleMobileAdsConsentController::ConsentFormOpenOnce));
    EXPECT_TRUE(Scenes::find("Notice"));
}

TEST_F(Advertising, AControllerOfItsOwnPaysToo) {
    steer("ads", "succeed");
    auto& controller = Scenes::root().add("Controller").attach<AdmobController>();
    wait(2);
    controller.RequestRewardedVideoAds();
    wait(1);
    controller.ShowRewardVideo([this] { ++rewards; });
    wait(7);
    EXPECT_EQ(rewards, 1);
    EXPECT_FALSE(controller.IsAdRunning());
}
