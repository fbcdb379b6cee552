// The pause of a running level with the game's switches and a late choice of boosters, the question whether to leave,
// and the offer of a booster that has run out.
#pragma once
#include <array>
#include <string>

#include "core/engine.h"
#include "core/time/date_time.h"
#include "platform/draw.h"

class MyBooterButton;
class PopOpenCloseAnim;
namespace engine {
class Label;
class Switch;
}  // namespace engine

class PauseScript : public Component {
  public:
    static inline Ref<PauseScript> instance;
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Label> levelTxt;
    Ref<Node> touchModeRect;  // how many taps throw food away
    Ref<Switch> Sound, Music, Notification, Hint;
    Ref<MyBooterButton> NoBurnBooster, TwoXBooster, InstaCookBooster, AutoServeBooster;
    Ref<Node> PauseBtn;
    bool IsTesting = false;  // the level doesn't pause when the game loses the focus

    void PauseGamePlay();        // when the level can be paused now
    void ForcedPauseGamePlay();  // always
    void OpenPanel();
    void ClosePanel();
    void ResumeGamePlay(bool applyBoosters);
    void OpenQuitConfirmation();
    void UpdateBoosters();  // the player's stock has changed
    void ChangeSound();
    void ChangeMusic();
    void ChangeNotification();
    void ChangeHint();
    void UpdateHeaderText(const std::string& text);

    void onWake() override;
    void onStart() override;
    void onFocus(bool focused) override;

  private:
    DateTime focusTime;
};

class QuitConfirmationScript : public Component {
  public:
    static inline Ref<QuitConfirmationScript> instance;
    static inline bool isQuit = false;  // the player is leaving the level
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Label> infoText;
    Ref<Picture> heartImage;
    Ref<Node> heartBeat, heartBreak;
    bool hasInfiniteHeart = false;

    void OpenPanel();
    void QuitGamePlay();
    void OpenPausePanel();
    void ClosePanel();

    void onWake() override { instance = this; }
    void onStart() override;

  private:
    bool blockInput = false;
};

class OutOfBoosterScript : public Component {
  public:
    static inline Ref<OutOfBoosterScript> instance;
    enum class Type { MagicServe, InstaServe };
    static constexpr int boosterPrice = 33;  // diamonds
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Picture> boosterImg;
    Ref<Label> boosterDefinationTxt, diamondCountTxt;
    Ref<Node> buyButton;
    Type currentTypeSelected{};

    void OpenPanel(Type type);
    void BuyBooster();
    void ClosePanel();
    void UpdateText();

    void onWake() override { instance = this; }
};
