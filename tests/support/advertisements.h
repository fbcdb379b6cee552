// For tests of features that pay for an advertisement.
#pragma once
#include "platform/doors/stand_in.h"
#include "shop/ads_provider.h"
#include "steps.h"

// From now on one is ready whenever it is asked for, and is watched to its end.
inline void startAdvertisements() {
    steer("ads", "succeed");
    copyTemplate("FirstScreenObjects/AdsMaster", &Scenes::lasting());
    AdsProvider::Instance->LoadRewardedAd(true);
    for (int frame = 0; frame < 600 && !AdsProvider::Instance->IsRewardedVideoAdReady(); ++frame) step();
}

// After the tap that asks for one: goes on until its reward has been given.
inline void watchAdvertisement() {
    for (int frame = 0; frame < 600 && AdsProvider::CurrentWatchAdType != WatchAdTypes::None; ++frame) step();
}
