// The pause of a running level with the game's switches and a late choice of boosters, the question whether to leave,
// and the offer of a booster that has run out.
#pragma once
#include <string>

#include "core/engine.h"
#include "core/time/date_time.h"
#include "platform/draw/draw.h"

class MyBooterButton;
class PopOpenCloseAnim;
namespace engine {
class Label;
}

class PauseScript : public First<PauseScript> {
  public:
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Label> levelTxt;
    Ref<Node> touchModeRect;  // how many taps throw food away
    Vec2 touchModePlace;
    Ref<MyBooterButton> NoBurnBooster, TwoXBooster, InstaCookBooster, AutoServeBooster;
    Ref<Node> PauseBtn;      // in the header
    Ref<Node> goalNote;      // the level only has to be finished
    bool IsTesting = false;  // the level doesn't pause when the game loses the focus

    void PauseGamePlay();        // if the level can be paused now
    void ForcedPauseGamePlay();  // in any case
    void OpenPanel();
    void ClosePanel();
    void ResumeGamePlay(bool applyBoosters);
    void OpenQuitConfirmation();
    void UpdateBoosters();  // the player's stock has changed

    void onStart() override;
    void onFocus(bool focused) override;

  private:
    void dropTouchMode();
    void showBoostersInForce();
    void applyBoosters();
    bool canPauseByItself() const;
    void pauseAfterAbsence();
    DateTime focusTime;  // when the game lost the focus
    Subscriptions listening_;
};

class QuitConfirmationScript : public First<QuitConfirmationScript> {
  public:
    static inline bool isQuit = false;  // the player is leaving the level
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Label> infoText;
    Ref<Node> goalNote;
    Ref<Picture> heartImage;
    bool hasInfiniteHeart = false;

    void OpenPanel();
    void QuitGamePlay();
    void OpenPausePanel();  // the player stays

    void onWake() override { isQuit = false; }
    void onStart() override;

  private:
    void showStakes();
    Routine breakHeart();
    Ref<Node> stakes_;
};

// A booster for the hand was tapped, and there is none left.
class OutOfBoosterScript : public First<OutOfBoosterScript> {
  public:
    enum class Type { MagicServe, InstaServe };
    static constexpr int boosterPrice = 33;  // diamonds
    Type currentTypeSelected{};
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Picture> boosterImg;
    Ref<Label> boosterDefinationTxt;
    Ref<Node> buyButton;

    void OpenPanel(Type type);
    void BuyBooster();  // as often as the player wants
    void ClosePanel();
};

void buildPauseMenus(Node& node);
