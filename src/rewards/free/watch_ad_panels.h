// Three small popups that offer coins or diamonds for an advertisement. The shop opens one of them when the player
// leaves it; the other two are opened from the free rewards.
#pragma once
#include <string>

#include "rewards/parts/reward_panel.h"
#include "shop/ads_provider.h"

class WatchAdOffer : public RewardPanel {
  public:
    struct Offer {
        RewardDataType reward;
        WatchAdTypes placement;
        const char* header;
        const char* picture;
    };
    explicit WatchAdOffer(Offer offer) : RewardPanel({.guarded = false, .showsBalances = true}), offer_(offer) {}
    void WatchAds();

  protected:
    virtual std::string description() const = 0;  // with a place for the amount
    virtual void adDidNotStart() {}

  private:
    void addView(Node& screen) override;
    void GiveAdWatchReward();
    Offer offer_;
};

class ShortOnCoinsControlls : public Single<ShortOnCoinsControlls, WatchAdOffer> {
  public:
    ShortOnCoinsControlls();

  private:
    std::string description() const override;
};

class SortOnDiamondsPanel : public Single<SortOnDiamondsPanel, WatchAdOffer> {
  public:
    SortOnDiamondsPanel();
    void OpenSortOnDiamondsPanel() { OpenPanel(); }

  private:
    std::string description() const override;
    void adDidNotStart() override { close(); }
};

class WatchAdMainPanel : public Single<WatchAdMainPanel, WatchAdOffer> {
  public:
    WatchAdMainPanel();

  private:
    std::string description() const override;
};
