// The small clock over everything that cooks: green until it is ready, then red until it is burnt. Stations make one
// when they start to cook and read from it how far the food is.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

class Item;
namespace engine {
class Picture;
}

class CookTimerScript : public Component {
  public:
    static constexpr const char* InstaCookPath = "TimerPrefabs/InstaCookTimer";
    static constexpr const char* NoBurnPath = "TimerPrefabs/NoBurnObject";

    enum Cook { Fry, Burn };  // cooking; ready, and on its way to burning
    Cook CookState = Fry;
    bool IsBurned = false;
    float CookTime = 5, BurnTime = 10;  // seconds, set by the station in the frame that makes it
    bool IsAutoMachineItem = false;     // of a machine: never burns
    bool NonBurningItem = false;
    bool isInstaCook = false, isNoBurn = false, IsBurnConstraint = false;
    bool isBurnAnimStarted = false, IsRedPopPlayed = false;
    bool CanIStart = false;
    int currentTruckIndex = 0;
    Ref<Component> ItemReadyScript;  // the machine that made it, for special kitchens

    Ref<Picture> GreenFiller, RedFiller, InstaCookGreenFiller;
    Ref<Node> GreenFillerObject, RedFillerObject, BurnEffectAnim, Bell, InstaCookTimerObject, NoBurnObject;

    // A new timer below `holder` with the item's times.
    static CookTimerScript* Spawn(Node& holder, const Item* times, const char* kind = "TimerPrefabs/CookTimer");

    void SetNoBurn(bool never) { NonBurningItem = never; }
    bool canBurn() const { return !IsAutoMachineItem && !NonBurningItem && !isNoBurn; }
    bool isAboutToBurn() const;
    void sizzle(std::vector<std::string> sounds);  // heard until the food is ready or gone

    void onDestroy() override { sizzle({}); }

    void onStart() override;
    void onLateFrame() override;

  protected:
    virtual void cooked();        // the green pie has run out
    virtual bool cookedAtOnce();  // in every frame under the booster; true ends the timer
    virtual void countDown();
    virtual void warn();
    virtual void loseStreak();

  private:
    void placeParts();
    void loadMissingParts();
    void UpdateItemData();
    void cookAtOnce();
    void showNoBurnBadge();
    void cook();
    void burn();
    void burnt();

    std::vector<std::string> sizzling_;
};
