// The four boosters that a player can take along into a level: burn-proof, double coins, instant cooking and serving by
// itself. The same button stands on a level's start popup and in the pause menu.
#pragma once
#include <string>

#include "core/engine.h"
#include "core/save/save_keys.h"
#include "platform/draw/draw.h"

class EventButtonTimer;
enum class RewardType : int;
namespace engine {
class Label;
}

class MyBooterButton : public Component {
  public:
    enum BoosterState { Locked, Available, NeedToPurchase };
    SelectBoosterKey BoosterType{};
    BoosterState MyBoosterState = Locked;
    bool IsBoosterSelected = false;
    bool isGift = false;  // an event gave it away when the start popup opened, and takes it back no more
    int AvailableBoosterCounter = 0, BoosterUnlockAt = 0;
    bool isUnlockedEffectComming = false;  // once the loading screen has gone
    Ref<EventButtonTimer> buttonTimer;     // while it runs the booster costs nothing

    Ref<Node> clockObject, StateCounterObject;  // the time left; the count's badge
    Ref<Frame> BackImage;
    Ref<Node> plusButton;
    Ref<Picture> BoosterImage, GreenTickImage, LockImage;
    Ref<Label> CounterText, UnlockLevel;
    Ref<Particles> BoosterSelectionParticle, BoosterUnlockedParticle;

    void Initialize();
    bool BoosterDeductCondition() const;  // starting the level takes one from the player's stock
    void SelectUnselectBooster();         // a tap
    void ChangeBoosterSettings();
    void countForTasks() const;  // the level begins, or goes on, with it
    bool IsTimerActive() const;
    bool IsBoosterHuntAvailable() const;  // an event gives it away now
    bool IsBoosterSelectedInGamePlay() const;
    bool CheckIsUlockedNow() const;
    RewardType GetRewardType() const;
    std::string GetTimeInMin() const;  // left of the free use: "12 min"
    void UnlockedEffect();
    void followOtherDevices();
    void OnTimerRunsOut();

    void onEnable() override;

    static std::string shownKey(SelectBoosterKey booster);  // names the three that come when it unlocks

  private:
    void show();
    Routine ActiveUnlockedEffect();
};

// One with its look, 122 x 112, at its place in a row of four: in the order in which they unlock.
MyBooterButton& addBoosterButton(Node& parent, SelectBoosterKey booster, float y);
