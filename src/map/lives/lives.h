// The player's lives. A level costs one, and a won level gives it back. They come back by themselves, one every quarter
// of an hour, also while the game is closed. The tab in the map's header shows them; its panel offers more for an
// advertisement, for diamonds or for money. While unlimited lives run, levels cost none.
#pragma once

#include "core/engine.h"
#include "core/state/reward.h"
#include "core/time/date_time.h"
#include "platform/draw/draw.h"
#include "shop/ads_provider.h"

struct Bought;
class EventButtonTimer;
class PopOpenCloseAnim;
namespace engine {
class Button;
class Label;
}  // namespace engine

class HeartRefillTimer : public Component, public IAdRewardProvider {
  public:
    static inline Ref<HeartRefillTimer> instance;  // once it has started
    static constexpr int minutesNeededForOneLife = 15;
    int GemAmoutForLife = 25;  // diamonds for all that are missing
    static constexpr const char* packageProduct = "brisolo.pack.lives";
    Ref<EventButtonTimer> heartTimer;  // until the next life

    // --- The tab in the header
    Ref<Label> TextOnHeart, TimerTextInTab;
    Ref<Picture> HearImage;
    Ref<Node> plusIcon, ButtonObject;
    Ref<Particles> HeartParticles;

    // --- The panel that offers more
    Ref<PopOpenCloseAnim> MainHeartPanel;
    Ref<Label> TimerTextInPanel, LivesInPanel;
    Ref<Node> nextLifeIn;             // the words above the time
    Ref<Picture> HeartMoveFramesOBJ;  // fills while the next life is on its way
    Ref<Node> watchADPos;             // the offer of an advertisement; its life flies from here
    Ref<Button> InboxLivesBtn;        // lives that team mates sent
    Ref<Label> mailLifeCountText;

    int GetLife() const;
    void SetLife(int value);
    void SetLifeAmount(int amount);  // and shows it
    void TopupLife();                // shows full lives; they are already saved
    static int maxLifeCanHold();
    void SetMaxLife(bool refillUptoMaxLives);  // after it has changed

    void StartConditions();
    void GotUnlimitedHeartReward();
    void OnTimer30MinCompleted();
    static void tellReminders();  // after a life has gone or come
    void UpdatePanelHeartFill(DateTime current, DateTime target);

    void OpenMainHeartPanel();
    void CloseMainHeartPanel();
    void UpdateHeartPanelFreeLivesView(int count);
    void AddLifesWithGems();
    void WatchAdsForEnergy();
    void WatchAds() override;
    void GiveAdWatchReward() override;
    void PurchaseCompletedWithPayment(const Bought& bought);

    void onStart() override;

  private:
    void StartCoundownTimer();
    void ActionOnTimerCompleteFound(int lives);
    void MakeLifeFullSilently();
    void countDown(float minutes);
    void stopCountdown();
    void showLives(int lives);
    void showFilmsLife(int lives);
    void showFull();
    void celebrate();
    Subscriptions returns_;
};

// Unlimited lives for a while. Everybody else only asks whether "UnlimitedPlayTime" is in the save.
class HeartInfiniteTimer : public First<HeartInfiniteTimer> {
  public:
    static inline bool startedLevelWithUnlimitedLife = false;  // the level that is being played
    Ref<EventButtonTimer> unlimitedHeartTimeTimer;

    void ReCheckTimer();
    void UnlimitedHeartTimerRun();
    void UnlimitedHeartTimerRunOut();
    void onWake() override;
};
