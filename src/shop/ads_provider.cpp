/*
 * Runs rewarded films, interstitials and the banner for the rest of the game, over two AdSupply
 * components and a BannerKeeper made in onWake(). Loading waits until MobileAdsInitialize() has
 * finished. A request goes from watchAd() through watch(), which checks clock, network and
 * readiness, to showRewarded(), and payReward() pays it. IsShowingAds is shared by both
 * full-screen kinds, so that only one runs at a time.
 */
#include "shop/ads_provider.h"

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/design_events.h"
#include "core/state/game_events.h"
#include "core/state/questions.h"
#include "core/state/wanted.h"
#include "platform/draw/draw.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/time_guard.h"
#include "shell/notices/toast.h"
#include "shell/scene_parts.h"
#include "shop/ads/supply.h"
#include "shop/purchases.h"

bool offersAds() { return bool(AdsProvider::Instance); }

void watchAd(Component& asker, WatchAdTypes placement, std::function<void()> reward, std::function<void(bool)> starts) {
    // The asker may be destroyed while the film runs, and its reward usually captures it. The Ref
    // is then empty and the call is dropped.
    auto ifStillThere = [asker = Ref(asker), reward = std::move(reward)] {
        if (asker) reward();
    };
    if (auto& ads = AdsProvider::Instance)
        ads->watch(placement, ifStillThere, std::move(starts));
    else if (starts)
        starts(false);
}

// ------------------------------------------------------------------ Starting

void AdsProvider::onWake() {
    const AdsIDs ids = AdsIDs::ChoosePlatformAD_IDs();
    // A second provider, or one without units, returns before its supplies exist. It must not be
    // used, which is why callers go through Instance.
    if (Instance || (ids.rewarded.empty() && ids.interstitial.empty() && ids.banner.empty())) return;
    Instance = this;
    rewarded_ = node().attach<AdSupply>(true, ids.rewarded);
    interstitials_ = node().attach<AdSupply>(false, ids.interstitial);
    banner_ = node().attach<BannerKeeper>(ids.banner);
    // The Ref is captured instead of this, so the handler may outlive the provider. It hides the
    // banner after whatever purchase is announced.
    purchaseBanked().add([banner = banner_](const Bought&) {
        if (banner) banner->hide();
    });
}

void AdsProvider::MobileAdsInitialize() { run(initialise()); }

Routine AdsProvider::initialise() {
    co_await realSeconds(1);
    const Task<> started = Ads::start();
    co_await until([&started] { return started.done(); });
    // This must come before the postponed load, or LoadRewardedAd() would merely note the request
    // once more.
    IsInitilized = true;
    if (askedTooEarly_) LoadRewardedAd(true);
}

bool AdsProvider::WantToShowAd() { return SPrefs::GetInt(DBKeys::NoAds_PurchasedKey) == 0; }

// ------------------------------------------------------------------ For a reward

static void report(AdMoment moment, std::string_view problem = {}) {
    reportAd(AdKind::RewardedVideo, moment, nameOf(AdsProvider::CurrentWatchAdType), problem);
}

bool AdsProvider::IsRewardedVideoAdReady() const { return IsInitilized && rewarded_->ready(); }

void AdsProvider::LoadRewardedAd(bool freshRetries) {
    if (freshRetries) rewarded_->retryAttempt = 0;
    askedTooEarly_ = !IsInitilized;
    if (IsInitilized) rewarded_->load();
}

void AdsProvider::WatchAdToGetReward(IAdRewardProvider& provider, std::function<void(bool)> starts,
                                     WatchAdTypes placement) {
    auto* asker = dynamic_cast<Component*>(&provider);
    watchAd(asker ? *asker : *this, placement, [&provider] { provider.GiveAdWatchReward(); }, std::move(starts));
}

void AdsProvider::watch(WatchAdTypes placement, std::function<void()> reward, std::function<void(bool)> starts) {
    if (!starts) starts = [](bool) {};
    // Refused before CurrentWatchAdType is touched, so the running film's reports keep their
    // placement.
    if (IsShowingAds) return starts(false);
    // It captures this call's parameters by reference, so it must run before watch() returns and
    // can't be kept for later.
    auto request = [&] {
        CurrentWatchAdType = placement;
        if (InternetConnection::IsInternetOff()) {
            if (auto& connection = InternetConnection::Instance) connection->OpenNoInternetConnectionPanel();
            starts(false);
            return report(AdMoment::failedToShow, "Offline");
        }
        report(AdMoment::clicked);
        if (!IsRewardedVideoAdReady()) {
            showToast("Ads Not Ready. Please try again.");
            starts(false);
            // The count of failures is kept here, so repeated taps don't prolong the retries.
            return LoadRewardedAd(false);
        }
        starts(true);
        reward_ = std::move(reward);
        run(showRewarded());
    };
    auto& guard = TimeCheck::Instance;
    guard ? guard->CheckForTimeMismatchAndOpenPopUpIfMismatch(request) : request();
}

// Until the reward is shown the player can't close what shows it.
static Node& addShield(Node& parent) {
    return parent.build("Shield", [](Node& screen) {
        screen.attach<Screen>(screen_order::waiting);
        Node& glass = screen.add("Glass");
        glass.stretch();
        glass.attach<Plain>(Color{0, 0, 0, 0}).catchesTouch = true;
    });
}

static void UpdateDailyTaskWatchAdCount() {
    constexpr const char* key = DBKeys::DailyTaskKeyWatchAD1;  // there while it is one of today's tasks
    if (!SPrefs::HasKey(key)) return;
    MyDB::Count(key);
    GameDelegates::RaiseOnWatchedAd();
}

void AdsProvider::payReward() {
    constexpr double leastSeconds = 4;
    // A reward earned at second 3 stays in reward_, and showRewarded() calls again after the end.
    // If the film was over by second 3.5, that call is too early as well and nothing is paid.
    if (!reward_ || realTime() - timeWhenAdStarted_ < leastSeconds) return;
    // Emptied before it is called, so the second call from showRewarded() can't pay twice.
    const auto reward = std::exchange(reward_, nullptr);
    report(AdMoment::earned);
    UpdateDailyTaskWatchAdCount();  // first: what the reward opens may show the count
    guarded("the reward for an advertisement", reward);
}

Routine AdsProvider::showRewarded() {
    timeWhenAdStarted_ = realTime();
    const Ref<Node> shield = addShield(node());
    const auto showing = std::make_shared<AdSupply::Showing>();
    showing->whenEarned = [this] { payReward(); };
    IsShowingAds = true;
    co_await rewarded_->show(showing);
    if (showing->earned) payReward();  // it came too early
    // An empty reward_ means that it was paid. An unpaid one is thrown away here, so it can't be
    // paid by a later film.
    const bool watched = !std::exchange(reward_, nullptr);
    if (showing->opened) report(AdMoment::closed);
    // A film that opened proves that the supply works, so the count of failures starts again from
    // zero; otherwise it goes on.
    LoadRewardedAd(showing->opened);
    // After a paid film the shield and IsShowingAds last half a second longer, which gives the
    // reward's own display time to begin.
    if (watched) co_await realSeconds(.5f);
    IsShowingAds = false;
    shield->destroy();
    if (!showing->opened) showToast("Ads Not Ready. Please try again.");
    if (watched) CurrentWatchAdType = WatchAdTypes::None;
}

// ------------------------------------------------------------------ Between levels

bool AdsProvider::CanShow_InterstitialAd() const { return IsInitilized && interstitials_->ready() && WantToShowAd(); }

void AdsProvider::LoadInterstitialAd() {
    if (IsInitilized && WantToShowAd()) interstitials_->load();
}

void AdsProvider::ShowInterstitialAd(std::function<void()> closed) {
    // When this refuses, closed is dropped without being called.
    if (CanShow_InterstitialAd() && !IsShowingAds) run(showInterstitial(std::move(closed)));
}

Routine AdsProvider::showInterstitial(std::function<void()> closed) {
    const auto showing = std::make_shared<AdSupply::Showing>();
    IsShowingAds = true;
    co_await interstitials_->show(showing);
    IsShowingAds = false;
    // Without an opening, closed isn't called and a replacement is loaded at once. After a proper
    // showing the next load is left to the caller's callback.
    if (!showing->opened) co_return LoadInterstitialAd();
    reportAd(AdKind::Interstitial, AdMoment::closed, "level_complete");
    if (closed) closed();
}

// ------------------------------------------------------------------ Beside popups

// Like the others, a banner waits for the player's consent.
void AdsProvider::ShowBannerAd(BannerAdPoss position) {
    if (IsInitilized) banner_->show(position);
}
void AdsProvider::HideBannerAd() { banner_->hide(); }

// Both are registered as the program starts, before a provider exists, so their handlers look up
// Instance at each call. The film request passes an empty starts, which watch() replaces with one
// that does nothing.
static const Answering offered{Questions::offersAds, offersAds};
static const Listening wantedFilm = Wanted::film.add([](WatchAdTypes placement, const std::function<void()>& reward) {
    if (auto& ads = AdsProvider::Instance) ads->watch(placement, reward, {});
});
