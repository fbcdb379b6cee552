/*
 * Picks the ad units, keeps a full-screen advertisement loaded and runs the banner.
 * AdSupply::load() starts loadInTurn(), which fills ad_; show() takes it out, and the
 * advertisement's signals write into a shared Showing that the routine watches and its caller
 * reads afterwards. BannerKeeper holds the wish for a banner apart from the loaded banner, so
 * either may come first.
 */
#include "shop/ads/supply.h"

#include "core/enum_names.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/design_events.h"
#include "core/services/tester_mode.h"
#include "core/state/game_events.h"
#include "platform/draw/draw.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/notices/connectivity.h"
#include "shell/widgets/free_place.h"

JSON_FIELDS(AdsIDs, rewarded, interstitial, banner)

AdsIDs AdsIDs::ChoosePlatformAD_IDs() {
    const char* set = PlatformDetector::CurrentPlatform() == GamePlatform::iOS ? "ios" : "android";
    // A tester gets this set on both platforms while AdToggle reads 0.
    if (CheckQOR_STORE::IsTester() && SPrefs::GetInt(DBKeys::AdToggle) == 0) set = "testers";
    AdsIDs ids;
    Resources::use("store/advertisements", [&](const Json& sets) { sets.at(set).get_to(ids); });
    return ids;
}

// ------------------------------------------------------------------ Full-screen advertisements

std::string AdSupply::placement() const {
    return std::string(rewarded_ ? nameOf(AdsProvider::CurrentWatchAdType) : "level_complete");
}

void AdSupply::load() {
    // An empty list must stop here, because loadInTurn() takes a remainder by the number of units.
    // The running() check keeps two loads from writing ad_ at once.
    if (units_.empty() || gaveUp_ || loading_.running() || ready() || InternetConnection::IsInternetOff()) return;
    loading_ = run(loadInTurn());
}

Routine AdSupply::loadInTurn() {
    constexpr float NextCheckTime = 60;
    constexpr int numberOfMaxContinueCheck = 3;
    const int count = int(units_.size());
    const AdKind kind = rewarded_ ? AdKind::RewardedVideo : AdKind::Interstitial;
    // Tested again before each attempt, so losing the connection ends the loading. Buying the
    // removal of advertisements ends it for interstitials only.
    while (!InternetConnection::IsInternetOff() && (rewarded_ || AdsProvider::WantToShowAd())) {
        const auto answer = Ads::load(units_[size_t(retryAttempt % count)], rewarded_);
        reportAd(kind, AdMoment::requested, placement());
        co_await until([&answer] { return answer.done(); });
        if ((ad_ = answer.result().ad)) {
            retryAttempt = 0;
            reportAd(kind, AdMoment::loaded, placement());
            co_return;
        }
        reportAd(kind, AdMoment::failedToLoad, placement(), rewarded_ ? answer.result().problem : "NoFill");
        // With two units the failures run 1, 2, pause, 3, 4, pause, 5, 6, and the sixth gives up
        // without a further pause.
        gaveUp_ = ++retryAttempt == count * numberOfMaxContinueCheck;
        if (gaveUp_) co_return;
        if (retryAttempt % count == 0) co_await realSeconds(NextCheckTime);
    }
}

Routine AdSupply::show(std::shared_ptr<Showing> showing) {
    constexpr double secondsToOpen = 2, secondsToClose = 120, secondsForLateReward = 1;
    const AdKind kind = rewarded_ ? AdKind::RewardedVideo : AdKind::Interstitial;
    // Emptying ad_ makes ready() false at once, so the same advertisement can't be shown twice.
    // The caller must have checked ready(), since ad is used without a test.
    const Ref<FullScreenAd> ad = std::exchange(ad_, nullptr);
    // The advertisement may outlive this flow.
    ad->opened.add([showing, kind, place = placement()] {
        showing->opened = true;
        // The placement was copied before the show, so a later change of CurrentWatchAdType
        // doesn't alter this report.
        reportAd(kind, AdMoment::opened, place);
    });
    if (!rewarded_) ad->clicked.add([kind, place = placement()] { reportAd(kind, AdMoment::clicked, place); });
    ad->earned.add([showing] {
        showing->earned = true;
        if (showing->whenEarned) showing->whenEarned();
    });
    ad->closed.add([showing] { showing->closed = true; });
    ad->failed.add([showing](const std::string& problem) { showing->problem = problem; });
    ad->show();

    const double start = realTime();
    co_await until([&] {
        // Both limits count from the same start: one that opens after 1.5 seconds has until second
        // 120 to close, not 121.5.
        const double patience = showing->opened ? secondsToClose : secondsToOpen;
        return showing->closed || !showing->problem.empty() || realTime() > start + patience;
    });
    if (rewarded_ && showing->closed) {  // the two may come in either order
        const double end = realTime() + secondsForLateReward;
        co_await until([&] { return showing->earned || realTime() > end; });
    }
    // Reached without a problem when the two seconds ran out, or when it closed without ever
    // opening. One that opened and then hung keeps an empty problem and isn't reported as failed.
    if (!showing->opened && showing->problem.empty()) showing->problem = "InternalError";
    if (!showing->problem.empty()) reportAd(kind, AdMoment::failedToShow, placement(), showing->problem);
    ad->node().setActive(false);
    ad->node().destroy();
}

// ------------------------------------------------------------------ The banner

static void report(AdMoment moment, std::string_view problem = {}) {
    reportAd(AdKind::Banner, moment, AdsProvider::Instance->BannerPlacement, problem);
}

static void ask(BannerAd& banner, BannerAdPoss position) {
    using enum BannerPlace;
    static constexpr BannerPlace named[] = {top, bottom, topLeft, topRight, bottomLeft, bottomRight, middle};
    // The table must keep the order of BannerAdPoss from Top on: Top is 1 and takes entry 0,
    // Center is 7 and takes entry 6. CenterLeft is 0 and has no named place.
    if (position != BannerAdPoss::CenterLeft) return banner.move(named[int(position) - 1]);
    // A visible height of 1920 pixels gives 548 after truncation, with nothing added from the
    // left.
    banner.move(Vec2{0, std::trunc(Screen::visible().y * Drawing::shape().pixelsPerUnit() / 3.5f)});
}

// Where it was asked for, or as near as it covers nothing.
static void place(BannerAd& banner, const Node& card, BannerAdPoss position) {
    ask(banner, position);
    const Rect screen = Rect::around({}, Screen::visible());
    const Rect free = freePlace(areaOf(card), screen, keptClear(card));
    // The offset is counted from the left edge and downwards from the top, while y grows upwards
    // in the scene; hence the ends are subtracted for y. It is then turned from units into pixels.
    const Vec2 corner{free.corner.x - screen.corner.x, screen.end().y - free.end().y};
    banner.move(corner * Drawing::shape().pixelsPerUnit());
}

bool BannerKeeper::allowed() const {
    return !unit_.empty() && !InternetConnection::IsInternetOff() && AdsProvider::WantToShowAd();
}

void BannerKeeper::show(BannerAdPoss position) {
    if (!allowed()) return;
    isBannerAdRunning = true;
    // The position counts only when a new banner is loaded; until the hour is over the present one
    // returns where it was asked for first. The wish is noted before this, because the loaded
    // signal looks at it.
    _bannerAdExpireTime < DateTime::device() ? LoadBannerAd(position) : showIfWanted();
}

void BannerKeeper::LoadBannerAd(BannerAdPoss position) {
    if (!allowed()) return;
    if (_bannerView) _bannerView->node().destroy();
    BannerAd& banner = Ads::addBanner(unit_, {158, 158});
    _bannerView = banner;
    Node& card = banner.node().at("Card");
    card.attach<Floating>().place = [&banner, &card, position] { place(banner, card, position); };
    banner.hide();
    banner.loaded.add([this] {
        // Only a successful load moves the expiry, so after a failure the next show() loads again.
        _bannerAdExpireTime = DateTime::device() + TimeSpan::hours(1);
        showIfWanted();
        report(AdMoment::loaded);
    });
    banner.failed.add([](const std::string& problem) { report(AdMoment::failedToLoad, problem); });
    banner.clicked.add([] { report(AdMoment::clicked); });
    // Coming back from the advertisement replaces it with a new one at the bottom left, whatever
    // position the old one had. It appears only if a banner is still wanted when it has loaded.
    banner.returned.add([this] { LoadBannerAd(BannerAdPoss::BottomLeft); });
    banner.load();
    report(AdMoment::requested);
}

void BannerKeeper::showIfWanted() {
    if (!_bannerView || !isBannerAdRunning) return;
    GameDelegates::Raise_OnBannerAdDisplay(1);
    // The place is worked out afresh at each showing, as what has to stay uncovered may have
    // changed since the last.
    _bannerView->node().at("Card").need<Floating>().place();
    _bannerView->show();
    report(AdMoment::opened);
}

void BannerKeeper::hide() {
    isBannerAdRunning = false;
    if (!_bannerView) return;
    GameDelegates::Raise_OnBannerAdDisplay(0);
    _bannerView->hide();
}

void BannerKeeper::onDestroy() {
    if (_bannerView) _bannerView->node().destroy();
}
