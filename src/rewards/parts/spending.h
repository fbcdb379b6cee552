// The two things that players give for a reward: diamonds, and the time of an advertisement.
#pragma once
#include <functional>

#include "core/engine.h"
#include "shop/ads_provider.h"

// Takes them from the balance; they fly to `button`. With too few, `makeWay` is called and the player is told so.
bool spendDiamonds(int price, const Node& button, const std::function<void()>& makeWay);

// `starts` hears whether one is shown.
void watchAd(IAdRewardProvider& feature, WatchAdTypes placement, std::function<void(bool)> starts = {});
