// Where advertisements come from: the ad units in assets/store/advertisements.json, a supply that keeps one full-screen
// advertisement ready, and the banner. Only AdsProvider needs this.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/time/date_time.h"
#include "platform/doors/ads.h"
#include "shop/ads_provider.h"

struct AdsIDs {
    std::vector<std::string> rewarded, interstitial;  // tiers of one placement, the best paying first
    std::string banner;
    static AdsIDs ChoosePlatformAD_IDs();
};

// A failed load goes on to the next unit, and after the last one pauses for a minute. After three such passes it gives
// up until the next launch.
class AdSupply : public Component {
  public:
    AdSupply(bool rewarded, std::vector<std::string> units) : rewarded_(rewarded), units_(std::move(units)) {}
    int retryAttempt = 0;  // failed loads in a row

    bool ready() const { return ad_ && ad_->canShow(); }
    void load();

    struct Showing {
        bool opened = false, earned = false, closed = false;
        std::string problem;                 // why it wasn't shown
        std::function<void()> whenEarned{};  // in that moment
    };
    // Shows the ready one to its end. One that doesn't open or doesn't close is taken away after a while.
    Routine show(std::shared_ptr<Showing> showing);

  private:
    Routine loadInTurn();
    std::string placement() const;
    bool rewarded_, gaveUp_ = false;
    std::vector<std::string> units_;
    Ref<FullScreenAd> ad_;
    RoutineHandle loading_;
};

// One banner is shown and hidden for an hour, then the next is loaded.
class BannerKeeper : public Component {
  public:
    explicit BannerKeeper(std::string unit) : unit_(std::move(unit)) {}
    void show(BannerAdPoss position);
    void hide();
    void onDestroy() override;

  private:
    bool allowed() const;
    void LoadBannerAd(BannerAdPoss position);
    void showIfWanted();
    std::string unit_;
    Ref<BannerAd> _bannerView;
    DateTime _bannerAdExpireTime{};
    bool isBannerAdRunning = false;  // somebody wants it to be seen
};
