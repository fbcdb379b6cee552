// The panel after a won level: stars land one after another, coins count up and fly to the player's balance, and an
// advertisement can double them. In the first levels it leads on by itself. Game time stands still meanwhile.
#pragma once
#include <array>
#include <string>

#include "core/engine.h"
#include "platform/draw/draw.h"
#include "shop/ads_provider.h"

class PopOpenCloseAnim;
class TwoXCoinAddAnimation;
namespace engine {
class Button;
class Label;
}  // namespace engine

class LevelCompleteScript : public First<LevelCompleteScript>, public IAdRewardProvider {
  public:
    static inline int CurrnetStreakCount = 0;     // wins in a row before this level
    static inline std::string streakEndedBefore;  // when the row before them did
    static inline bool IsFreshInstalled = false;  // a brand-new player went straight into the first level

    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Label> levelTxt, diamondTxt, coinTxt, StreakCount;
    Ref<Node> diamondObj, coinObj;
    Ref<Node> keyObj;                            // none on a level without a key
    std::array<Ref<Node>, 3> stars, starPlaces;  // the places are numbered
    Ref<Picture> starPath;                       // from the first to the last
    Ref<Node> characterSkeleton;                 // a guest who cheers
    Ref<Node> dailyTasks;                        // a card with a row for each
    Ref<Node> levelHeader;                       // gives way to the player's coins and diamonds
    Ref<TwoXCoinAddAnimation> doubleCoins;
    Ref<Particles> confetti;
    Ref<Button> smallNextButtn, watchAdButtn, bigNextButtn;
    Ref<Node> handHintWatchAd, handHintNextBtn;
    Ref<Node> tapToGoOn;            // where there are no buttons; takes taps on the whole screen
    int handShowOnNextBtnTill = 6;  // the level up to which a hand shows the next button

    bool KeyLevel = false, IsBigNextButtonOn = false, showHand = false;
    bool IsLevelEnd = false;  // the level is over, won or lost
    int ctr = 0;              // flights to the balance that have ended

    static int wonStage();  // of the level's three; 0 for one without stages
    void LevelComplete();   // called once, on a win
    void WatchAdsToDoubleTheReward() { WatchAds(); }
    void StreakSharePanelActive();  // explains the row of wins
    void InviteClick();             // the badge of a row of wins
    void QuitGamePlay();            // the next buttons
    void goOn();                    // a tap, or the end of the time to read

    void WatchAds() override;
    void GiveAdWatchReward() override;

    void onWake() override;
    void onStart() override;
    void beginStreakAnew();  // once the level counts

  private:
    void showStreak();
    Routine SetInfo();
    Routine landStar();
    void showButtons();
    void StartRewardMoveAnimation();
    Routine showDoubledCoins(int coins);
    static bool AutoNextCondition();
    void AutoNextStep();
    Routine leadOn();
    void playSecondLevel();

    RoutineHandle leadingOn_;
    int highestBefore_ = 0;  // the highest level, before this one was won
};

void buildLevelComplete(Node& node);
