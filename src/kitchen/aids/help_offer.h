// Help after a failure: a sign drops beside the level's start popup and offers the recommended booster for an
// advertisement, after which the level begins at once. A level gets such help only once in a row.
#pragma once
#include "core/engine.h"
#include "shop/ads_provider.h"

class PopOpenCloseAnim;
namespace engine {
class Picture;
}

class CongratsWatchAdPlayPanel : public First<CongratsWatchAdPlayPanel>, public IAdRewardProvider {
  public:
    static constexpr const char *FirstTimeShowAdCongratePanel = "FirstTimeShowAdCongratePanel",
                                *AdsChoosenBooster = "AdsChoosenBooster",              // SelectBoosterKey + 1
                                    *LastFailedPlayedLevel = "LastFailedPlayedLevel";  // was started with help

    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;  // explains the offer
    Ref<Node> RopePanel, AdImage;
    Vec2 hidden, shown;                           // places of the sign
    Ref<Picture> BoosterImage, explainedBooster;  // on the sign and in the popup
    bool IsAlreadyAdPlayRunning = false;          // the advertisement was watched, and the level is still to begin
    bool IsTesting = false;                       // as if the last level had been lost
    int LevelFailCounter = 0;                     // help is offered from 2 on

    void OpenCongratesRopePanel();
    void CloseRopePanel();
    void OpenCongrateInfoPanel();
    void CloseCongratsInfoPanel();
    void WatchAdNow();
    void LetUsHelpBoosterReward();
    void InitChoosenBoosterSprite();

    void WatchAds() override;
    void GiveAdWatchReward() override;

    void onWake() override;

  private:
    Routine OpenRopePanel();
    Routine ChangeBoostersRepeatedly();
    void PlayGameWithChoosenBooster();
    bool isOffered_ = false;  // the sign hangs there, or is on its way
    Subscriptions listening_;
};
