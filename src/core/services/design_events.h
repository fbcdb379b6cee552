// The second analytics service, which the shop's side of the makers reads: levels, a newcomer's steps, advertisements.
// Nothing is told from testers' devices.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"

enum class AdKind { RewardedVideo, Interstitial, Banner };
enum class AdMoment { requested, loaded, failedToLoad, clicked, opened, failedToShow, earned, closed };

class GameanalyticsEvents : public First<GameanalyticsEvents> {
  public:
    static bool IsInitialized() { return bool(instance); }
    void OnLogEvent(std::string_view eventName, const std::vector<std::string>& fields);
    void OnAdEvent(AdKind kind, AdMoment moment, std::string_view placement, std::string_view error);
    void onFocus(bool focused) override;

  private:
    std::string currentRewardedVideoPlacement;
    // How long the rewarded one is watched, in real time. The clock stops when the player is back in the game.
    double secondsWatched() const;
    double watchedBefore_ = 0;
    std::optional<double> watchingSince_;
};

inline void reportAd(AdKind kind, AdMoment moment, std::string_view placement, std::string_view error = {}) {
    if (auto& events = GameanalyticsEvents::instance) events->OnAdEvent(kind, moment, placement, error);
}

// "LS" with the fields "T_01" and "02": "LS_T_01_02". Blank fields are passed over, and nothing is added to a blank
// name.
std::string eventNameWith(std::string_view eventName, const std::vector<std::string>& fields);
