// The panel after a won level: stars land, coins count up and fly to the player's balance, and an advertisement can
// double them. In the first levels it leads on by itself.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "platform/draw.h"
#include "shop/ads_provider.h"

class PopOpenCloseAnim;
namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

class LevelCompleteScript : public Component, public IAdRewardProvider {
  public:
    static inline Ref<LevelCompleteScript> instance;
    static inline int CurrnetStreakCount = 0;  // wins in a row before this level

    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Label> levelTxt, diamondTxt, coinTxt, StreakCount;
    Ref<Node> keyObj, diamondObj, coinObj, EventRewardsParent, handHintWatchAd, handHintNextBtn, StreakBtn;
    Ref<Animator> CenterObjectParent;  // plays "KeyIn"
    Ref<Button> smallNextButtn, watchAdButtn, bigNextButtn;
    int handShowOnNextBtnTill = 6;  // level up to which a hand shows the next button
    bool KeyLevel = false, IsBigNextButtonOn = false, showHand = false, isStreakBtnActive = false;
    bool IsLevelEnd = false;  // the level is over, won or lost
    bool isPanelSet = false;
    int ctr = 0;  // flights to the balance that have ended

    bool IsKeyLevel() const { return KeyLevel; }
    void LevelComplete();  // called once, on a win
    void KeyAnimationCompeleted();
    void WatchAdsToDoubleTheReward() { WatchAds(); }
    void QuitGamePlay();  // the next buttons
    void InviteClick();
    void UpdateHeaderText(const std::string& text);

    void WatchAds() override;
    void GiveAdWatchReward() override;

    void onWake() override;
    void onStart() override;
};
