// The running level. It loads what the level asks for, brings the customers in, counts what the player earns towards
// the target, runs the clock, and shows all that in the header.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/level_config.h"
#include "kitchen/kitchen_items.h"
#include "platform/draw/draw.h"

class CustomerMaster;
class TruckBGMusic;
struct UpgradeData;
enum class RewardType : int;
namespace engine {
class Button;
class Label;
}  // namespace engine

class GameController : public First<GameController> {
  public:
    // --- The level's data
    std::shared_ptr<const LevelConfig> MyLevel;  // none when it can't be played
    std::vector<ItemMaster> ItemsData;           // the kitchen's items with their prices
    UpgradeData* upgradeData = nullptr;          // how far the player has improved them; none until both are there
    bool asksFor(LevelTarget target) const { return MyLevel->levelTarget == target; }
    bool isTimed() const { return MyLevel->mainConstraint == MainConstraint::TIME; }  // else its customers are counted
    bool hasRule(::SpecialConstraint rule) const { return MyLevel->specialConstraint == rule; }

    // --- The header, which only shows what the level asks for
    Ref<Node> Coin, Dishes, Likes;
    Ref<Label> ProgressText;
    Ref<Picture> LevelProgress;
    Ref<Particles> progressSpark, progressShiner;  // at the end of the bar's filled part
    Ref<Node> MainConstraintCustomer, MainConstraintTime;
    Ref<Label> MainConstraintCustomerText, MainConstraintTimeText;
    Ref<Node> SpecialConstraint;  // holds the next three
    Ref<Node> SpecialConstraintNoBurn, SpecialConstraintNoDusbin, SpecialConstraintNoCustomerLeft;
    Ref<Label> MainConstrainPopUpTxt;
    Ref<Node> LowTimerRedBlink;
    Ref<Node> ClosedTruck;       // the sign for the last customer
    Ref<Node> BlockInputObject;  // keeps the finger off kitchen and header, but not off popups
    Ref<Node> TipCoinTarget;     // where coins fly to
    Ref<TruckBGMusic> BGMusic;

    struct BoosterButton {
        Ref<Button> button;
        Ref<Node> unlocked, locked;  // its two looks
        Ref<Label> count, unlockLevel;
    };
    BoosterButton CandyBooster, MagicBooster, InstaServeBooster;

    // --- Where customers stand, from left to right, and the same in this level's order: they take the first free one.
    // A free spot carries the tag "EmptySpot".
    std::vector<Ref<Node>> CustomerPositions, CustomerRandomPositions;

    // --- What has happened so far
    float TargetValue = 0;
    int AchievedTargetValue = 0, AchievedTargetValueDish = 0, AchievedTargetValueLikes = 0;
    int mainconstraintvalue = 0;  // customers or seconds left; written by SetMainConstraint
    int extraCoinEarnedByTwoXBooster = 0, earnedTips = 0;
    int totalCustomerServed = 0, totalCustomerLost = 0, totalDishServed = 0;
    int coinPrefMover = 0, likePrefMover = 0, dishPrefMover = 0;  // earned, and on their way to the header
    float gameTime = 0;                                           // seconds of play
    static inline float TestGameTime = 0;                         // the same, for testers
    bool isGameStarted = false;
    bool CanCustomerLeave = false;  // who has run out of patience stays

    // --- The boosters chosen before the level
    bool NoBurnBooster = false, InstaCookBooster = false, TwoXBooster = false, AutoServeBooster = false;

    int currentCustomerIndex = 0;                  // the first one to be handed out; lessons bring in some themselves
    int FoodID = 0, ReciepeIndex = 0;              // the dish that was ordered last
    Signal<const std::string&> onLevelTextUpdate;  // "Level : 12 - 1"

    // --- The flow of a level
    void LoadLevel(int level);
    void CountAsBegun();  // by those who count levels and rows of wins: the kitchen is there
    Routine InitializeItemPriceAndUpgades();
    void CheckForBoosters();  // the loading screen has gone
    void TurnOnBoostersIfSelected();
    void StartGame(float);  // the player may play
    Routine LoadCustomers();
    static std::string levelTitle();
    void SetHeader();
    void EndCall();

    void SetGameplayIntractable(bool interactable);
    void SetOnInputBlocker() { BlockInputObject->setActive(true); }
    void SetOffInputBlocker() { BlockInputObject->setActive(false); }
    Routine SetOffInputBlocker(float seconds);  // real time

    // --- What the player earns
    void AddCoinsToPocket(int coins);
    void AddDishesToPocket(int dishes);
    void AddLikesToPocket(int likes);
    void AddTip(int coins);
    void CustomerServed() { ++totalCustomerServed; }
    void DishServed() { ++totalDishServed; }
    int GetDiamondsValue() const { return MyLevel->gemsReward; }

    int GetCurrentAchievedValue() const;  // towards the target
    bool IsTargetReached() const { return float(GetCurrentAchievedValue()) >= TargetValue; }
    // Only the last customers are still to leave, and no rule can be broken meanwhile.
    bool IsAsGoodAsWon() const { return !isTimed() && IsTargetReached() && hasRule(SpecialConstraint::NO_CONSTRAINT); }
    int CustomersForTheRest() const;               // the fewest whose orders bring what is missing
    int AchievedTargetValueF() const;              // coins for the level
    int GetTotalCoinsWithoutTwoX() const;          // without what the double-coin booster added
    int GetExtraCoinsEarnedByTwoX() const;         // what it added
    int GetTotalCoinsAchievedAsPerTarget() const;  // as events count them

    // --- What limits the attempt
    bool IsDecided() const;                                // what happens from now on breaks no rule
    bool IsSettled() const;                                // time runs, and all that was served has been paid
    void SetMainConstraint(int left);                      // and shows it
    Routine MainConstraintTimeCount();                     // the clock, until it or the level ends
    void ShowMainConstrainPopUp(const std::string& text);  // once a level
    void HideMainConstrainPopUp();
    void OpenClosedRestaurant();

    void SetGameplayBoosters();  // the buttons' counts and locks

    void onWake() override;
    void onFrame() override;
    void onDestroy() override;
    void onQuit() override { stopRoutines(); }

  private:
    std::shared_ptr<UpgradeData> upgrades_;  // the level's own: the save's may be read anew meanwhile
    void showTarget();
    void showLimits();
    void showProgress();
    void shuffleSpots();
    bool hasFreeSpot() const;
    Routine waitForFreeSpot();
    const Order& nextOrder(int customer, int& reused) const;
    int worthOf(const Order& order) const;  // towards the target
    void giveOrder(CustomerMaster& customer, const Order& order);
    Routine fillProgress();
    void warnOfTime();
    Routine endInTime();

    bool IsProgressRunning = false, isMainConstarinPopUpAnimStarted = false;
};
